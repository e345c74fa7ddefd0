/*
 * Describes the messages of the game's phone as plain data. A PhoneMsgContent holds the type, the
 * object on the screen and the lines, and each line carries its own sender, scene and button
 * texts. Both structs list their members by name through Describe, so a Fields object reaches the
 * lines by way of their message's content. The numbers of the types are ranks as well as
 * identities, so a changed number also changes which message gives way to which.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/object/Transform.h"
#include "game/ids/GameSceneID.h"

namespace game {

// Messages on the game's phone. Higher numbers are more important.
enum class PhoneMsgType {
    None = 0,
    Idle = 1,
    LoseMain = 100,
    EndDress = 102,
    EndMakeUp = 103,
    EndSpa = 104,
    WinMain = 200,
    FirstMainFinish = 900,
    DailyInviation = 901,
    FirstPlay = 1000,
    FirstPlayNext = 1001,
    FirstPlayNextTwo = 1002,
};
enum class PhoneSenderType {
    None = 0,
    BoyDesigner = 1,
    GirlDesigner = 2,
    Designer = 3,
    Friends = 4
};

// One line of a message.
struct PhoneContentItem {
    std::string contentLocalization;
    GameSceneID btnSceneId = GameSceneID::None;
    PhoneSenderType sender = PhoneSenderType::None;
    std::vector<std::string> btnLocalization;

    void Describe(Fields& fields) {
        fields("contentLocalization", contentLocalization);
        fields("btnSceneId", btnSceneId);
        fields("sender", sender);
        fields("btnLocalization", btnLocalization);
    }
};

// A message with its object on the screen.
struct PhoneMsgContent {
    std::string name;
    PhoneMsgType type = PhoneMsgType::None;
    Ref<Transform> trans;
    std::vector<PhoneContentItem> content;

    void Describe(Fields& fields) {
        fields("name", name);
        fields("type", type);
        fields("trans", trans);
        fields("content", content);
    }
};

}  // namespace game

// The numbers have wide gaps, so the used stretches are listed with both ends included: {100, 104}
// runs from LoseMain to EndSpa, though 101 has no name. A new type outside them needs its range
// here.
template <>
inline constexpr auto engine::EnumRanges<game::PhoneMsgType> =
    std::array{engine::EnumRange{0, 1}, engine::EnumRange{100, 104}, engine::EnumRange{200, 200},
               engine::EnumRange{900, 901}, engine::EnumRange{1000, 1002}};
