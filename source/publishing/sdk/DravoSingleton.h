#pragma once

#include "core/Namespace.h"
#include "engine/device/Console.h"
#include "engine/object/World.h"

namespace game {

// Which run of the game this is, among those within one program.
class DravoRun {
public:
    static int Number() { return number; }
    static void Begin() { ++number; }

private:
    static inline int number = 0;
};

// The base of a component that exists once, on an object of its own that outlives all scenes. It is
// made when it is first asked for. Once it has been destroyed there is none for the rest of the
// run.
template <class T>
class DravoSingleton : public Component {
public:
    static Ref<T> Instance() {
        if (endedRun == DravoRun::Number()) return nullptr;
        if (instance) return instance;
        const auto found = World::FindComponents<T>();
        if (found.size() > 1)
            Console::Error(
                "[DravoSingleton] Something went really wrong  - there should never be more than 1 "
                "singleton! Reopenning the scene might fix it.");
        if (found.empty())
            SceneObject::Create(NameOf<T>()).template AddComponent<T>();
        else
            instance = found.front();
        return instance;
    }

    // A second one takes itself away.
    void OnCreate() override {
        if (instance && instance != static_cast<T*>(this)) return GetObject().Destroy();
        GetObject().Persist();
        instance = static_cast<T*>(this);
        m_isTheOne = true;
    }
    void OnDestroy() override {
        if (m_isTheOne) endedRun = DravoRun::Number();
    }

private:
    static inline Ref<T> instance;
    static inline int endedRun = -1;
    bool m_isTheOne = false;
};

}  // namespace game
