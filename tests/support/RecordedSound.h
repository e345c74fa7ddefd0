#pragma once

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

// The sound device writes down what it plays, so that tests can hear it. The device is opened once
// for a program: each of its tests that plays sounds makes one of these before the first.
class RecordedSound {
public:
    RecordedSound() {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", ("/proc/self/fd/" + std::to_string(File())).c_str(), 1);
    }

    // Whether there is anything but silence in the next tenth of a second.
    static bool IsHeard() {
        constexpr off_t Piece = 4096;
        const off_t from = Size() + 3 * Piece;  // what was mixed before doesn't count
        for (int i = 0; Size() < from + 4 * Piece; ++i) {
            if (i == 1000) throw std::runtime_error("The sound device doesn't write.");
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        std::vector<char> samples(4 * Piece);
        const auto count = pread(File(), samples.data(), samples.size(), from);
        return std::any_of(samples.begin(), samples.begin() + count, [](char one) { return one; });
    }

private:
    static int File() {
        static const int file = memfd_create("sound", 0);
        return file;
    }
    static off_t Size() {
        struct stat facts {};
        fstat(File(), &facts);
        return facts.st_size;
    }
};
