#pragma once

#include <memory>
#include <string>

#include "engine/object/Event.h"
#include "engine/routine/Operation.h"

namespace engine {

class Template;

// One level load on its way. It is done when the new objects have been created and the
// notifications have gone out.
class LevelLoad : public Operation {
public:
    bool IsDone() const override { return m_state == State::Done; }
    // 0 to 0.9 while loading, where a load with held-back activation waits; 1 when done.
    float Progress() const override;
    // False when there was no such level, or its file could not be read: the old one stays.
    bool HasFailed() const { return m_failed; }
    const std::string& LevelName() const { return m_name; }

    // With false, the level waits after loading until it is allowed to appear.
    void AllowActivation(bool allow) { m_allowed = allow; }

private:
    friend class Levels;
    enum class State { Waiting, Loaded, Done };

    std::string m_name;
    std::shared_ptr<Template> m_level;
    bool m_additive = false;
    bool m_allowed = true;
    bool m_failed = false;
    State m_state = State::Waiting;
};

// The levels of the game, by name. A load never happens inside the call that asks for it, but at
// the start of the next frame.
class Levels {
public:
    // Replaces the current level.
    static std::shared_ptr<LevelLoad> Load(const std::string& name);
    // Puts the level beside what is there.
    static std::shared_ptr<LevelLoad> LoadAdditive(const std::string& name);

    // Reads what the level will need, a little at each frame, so that it opens without a long one.
    // It is kept until the next level opens.
    static void Prepare(const std::string& name);
    // The same at once: before there is a window, other cores can unpack all of it meanwhile.
    static void PrepareNow(const std::string& name);

    static bool Exists(const std::string& name);
    static bool IsLoading();
    // The level that was loaded last to replace another; empty before the first.
    static const std::string& CurrentName();
    // After every level load, additive ones too: the level's index and name.
    static Event<int, const std::string&>& Loaded();

    // The frame loop's step: loads that are due.
    static void RunLoads();
    static void Reset();

private:
    static void ReadAhead();
    static void Open(LevelLoad& load);
    static void ReportMissing(LevelLoad& load);
};

}  // namespace engine
