#include "app/OnlyGame.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>

namespace game {
namespace {

volatile std::sig_atomic_t wasCalled = 0;

}  // namespace

OnlyGame::OnlyGame(const std::filesystem::path& folder) {
    // Before the folder is taken, since whoever finds it taken calls at once.
    std::signal(SIGUSR1, [](int) { wasCalled = 1; });
    m_file = open((folder / "game.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    struct flock lock = {};
    lock.l_type = F_WRLCK;
    lock.l_whence = SEEK_SET;
    // Where files can't be locked there is nothing to find out.
    if (m_file < 0 || fcntl(m_file, F_SETLK, &lock) == 0) return;
    if (errno != EACCES && errno != EAGAIN) return;
    m_isFirst = false;
    if (fcntl(m_file, F_GETLK, &lock) == 0 && lock.l_type != F_UNLCK && lock.l_pid > 0)
        kill(lock.l_pid, SIGUSR1);
}

OnlyGame::~OnlyGame() {
    if (m_file >= 0) close(m_file);
}

bool OnlyGame::TakeCall() {
    const bool called = wasCalled;
    wasCalled = 0;
    return called;
}

}  // namespace game
