/*
 * Hands --play with one argument to PlaySession, and otherwise runs the googletest tests.
 */
#include <gtest/gtest.h>

#include <string_view>

#include "online/PlaySession.h"

int main(int count, char** arguments) {
    if (count == 3 && std::string_view(arguments[1]) == "--play")
        return game::PlaySession::Run(arguments[2]);
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
