#pragma once

#include <string>

#include "engine/object/SceneObject.h"

// A component that tells when its hooks run: its object's name and the hook, "door.create ".
class Teller : public engine::Component {
public:
    static inline std::string told;
    static std::string Take() { return std::exchange(told, {}); }

    void OnCreate() override { Tell("create"); }
    void OnEnable() override { Tell("enable"); }
    void OnFirstFrame() override { Tell("start"); }
    void OnFrame() override { Tell("frame"); }
    void OnDisable() override { Tell("disable"); }
    void OnDestroy() override { Tell("destroy"); }
    void Tell(const std::string& what) { told += GetName() + "." + what + " "; }
};
