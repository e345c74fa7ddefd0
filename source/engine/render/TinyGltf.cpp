#pragma GCC diagnostic ignored "-Wunused-function"
#define TINYGLTF_IMPLEMENTATION
#include "engine/render/TinyGltf.h"
