/*
 * Forks a process for an action and follows its system calls with ptrace, so that it can be killed
 * just before a chosen change to a file. The child asks to be traced and stops itself; the parent
 * then sets its options and lets it run from stop to stop. ChangesFile picks the calls that count,
 * on their entry alone, so that none is counted again on its exit.
 */
#include "data/KilledProcess.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/ptrace.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <stdexcept>

namespace game {
namespace {

bool ChangesFile(const __ptrace_syscall_info& call) {
    if (call.op != PTRACE_SYSCALL_INFO_ENTRY) return false;
    switch (call.entry.nr) {
        case SYS_write:
            return call.entry.args[0] > STDERR_FILENO;
        case SYS_pwrite64:
            // Single bytes make room in the memory that SQLite's connections share.
            return call.entry.args[2] > 1;
        case SYS_openat:
            // The flags follow the folder and the path; an open that can neither create nor empty
            // a file doesn't count.
            return call.entry.args[2] & (O_CREAT | O_TRUNC);
        case SYS_ftruncate:
        case SYS_fallocate:
        case SYS_fsync:
        case SYS_fdatasync:
        case SYS_renameat:
        case SYS_renameat2:
        case SYS_unlinkat:
        case SYS_mkdirat:
#ifdef SYS_rename
        case SYS_rename:
        case SYS_unlink:
        case SYS_mkdir:
#endif
            return true;
        default:
            return false;
    }
}

}  // namespace

bool IsKilledAtFileStep(int step, const std::function<void()>& action) {
    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("no process can be started");
    if (child == 0) {
        ptrace(PTRACE_TRACEME, 0, nullptr, nullptr);
        raise(SIGSTOP);
        action();
        // Skips the exit handlers and the unwritten output that the child has copied from its
        // parent.
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    if (!WIFSTOPPED(status) ||
        ptrace(PTRACE_SETOPTIONS, child, nullptr, PTRACE_O_TRACESYSGOOD | PTRACE_O_EXITKILL) != 0)
        throw std::runtime_error("the process can't be watched");
    int signal = 0;
    for (;;) {
        ptrace(PTRACE_SYSCALL, child, nullptr, signal);
        waitpid(child, &status, 0);
        if (WIFEXITED(status) && WEXITSTATUS(status) == 0) return false;
        if (!WIFSTOPPED(status)) throw std::runtime_error("the process broke down");
        const bool isCall = WSTOPSIG(status) == (SIGTRAP | 0x80);
        // A signal of the child's own is handed on when it resumes; the stop for a system call is
        // ptrace's and must not be delivered.
        signal = isCall ? 0 : WSTOPSIG(status);
        __ptrace_syscall_info call{};
        if (!isCall || ptrace(PTRACE_GET_SYSCALL_INFO, child, sizeof(call), &call) <= 0) continue;
        // With step 2, the first change lowers it to 1 and goes on, and the second lowers it to 0
        // and never gets to run.
        if (!ChangesFile(call) || --step > 0) continue;
        kill(child, SIGKILL);
        waitpid(child, &status, 0);
        return true;
    }
}

}  // namespace game
