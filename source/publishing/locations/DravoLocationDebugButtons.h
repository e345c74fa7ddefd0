#pragma once

#include <string>

#include "publishing/sdk/DravoSingleton.h"

namespace game {

// Stands for the SDK's content in the developers' tools: a button over the whole screen, which
// closes it.
class DravoLocationDebugButtons : public DravoSingleton<DravoLocationDebugButtons> {
public:
    void OnEnable() override;
    void OnDisable() override;

    void Show(const std::string& location);
    void Hide();
    bool IsVisible() const { return _visible; }
    // What a press of the button does.
    void Close();

private:
    void Draw();
    void Send(const std::string& message) const;

    bool _visible = false;
    std::string _location;
    bool _bannersWereActive = false;
};

}  // namespace game
