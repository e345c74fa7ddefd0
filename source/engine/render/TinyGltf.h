#pragma once

// The library that reads glTF files, without its own ways with pictures. It takes long to build, so
// TinyGltf.cpp holds its code.
#define TINYGLTF_NO_STB_IMAGE
#define TINYGLTF_NO_STB_IMAGE_WRITE
#define TINYGLTF_NO_EXTERNAL_IMAGE
#include <tiny_gltf.h>
