#pragma once

#include "presentation/debug/TestSuite.h"

namespace game {

// Shows how the checks of requests look, good and bad.
class RequestsTestSuite : public TestSuite {
public:
    void OnInjected() override;
};

}  // namespace game
