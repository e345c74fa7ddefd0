#pragma once

namespace engine {}

// Everything above the engine lives in one namespace, which sees the engine's names.
namespace game {
using namespace engine;
}
