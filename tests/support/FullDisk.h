/*
 * Sets this process's limit on file size to zero for as long as the object lives, then restores
 * the old limit and signal handler.
 */
#pragma once

#include <sys/resource.h>

#include <csignal>

// While one exists, no file can hold anything new.
class FullDisk {
public:
    // The signal comes first: by default SIGXFSZ ends the process, while ignored it leaves the
    // write to fail with an error.
    FullDisk() : m_oldHandler(std::signal(SIGXFSZ, SIG_IGN)) {
        getrlimit(RLIMIT_FSIZE, &m_old);
        // Keeps the hard limit, since an ordinary process could not raise it again afterwards.
        const rlimit none{0, m_old.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &m_old);
        std::signal(SIGXFSZ, m_oldHandler);
    }
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    rlimit m_old{};
    void (*m_oldHandler)(int);
};
