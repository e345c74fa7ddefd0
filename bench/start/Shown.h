#pragma once

#include <GLES3/gl3.h>
#include <unistd.h>

// The file through which a program of this benchmark tells that its picture is there.
constexpr int ShownFile = 3;

inline void TellShown() {
    glFinish();
    close(ShownFile);
}
