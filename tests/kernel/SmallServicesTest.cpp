#include <gtest/gtest.h>

#include "kernel/services/PermissionRequestResult.h"
#include "kernel/utilities/StringLoggingExtensions.h"

namespace game {
namespace {

TEST(SmallServices, DecorateLogTags) {
    using Text = StringLoggingExtensions;
    EXPECT_EQ(Text::Bold(Text::Colored("ModelSync", Colors::teal)),
              "<b><color=teal>ModelSync</color></b>");
    EXPECT_EQ(Text::Colored("x", "#FF8FB8"), "<color=#FF8FB8>x</color>");
    EXPECT_EQ(Text::Italics(Text::Sized("x", 14)), "<i><size=14>x</size></i>");
}

TEST(SmallServices, TellWhichPermissionsWereGranted) {
    const auto result =
        PermissionRequestResult::Create({"a", "b", "a", "unanswered"}, {true, false, false});
    EXPECT_TRUE(result.IsGranted("a"));
    for (const char* name : {"b", "A", "unanswered", "never asked for"})
        EXPECT_FALSE(result.IsGranted(name)) << name;
}

}  // namespace
}  // namespace game
