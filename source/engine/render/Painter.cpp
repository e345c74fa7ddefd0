#include "engine/render/Painter.h"

namespace engine {

void Painter::Draw(Camera&) {}
void Painter::DrawFrame() {}

}  // namespace engine
