/*
 * Talks to a server over a non-blocking IPv4 socket, with poll to limit how long each wait may
 * take. Connect first drops an earlier connection and stores the time-out that Send uses later.
 * The descriptor is also the state: -1 means not connected, and Close puts it back to that.
 */
#include "engine/device/TcpClient.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <utility>

namespace engine {
namespace {

bool WaitToWrite(int socket, int milliseconds) {
    pollfd wanted{socket, POLLOUT, 0};
    int ready = 0;
    do ready = poll(&wanted, 1, milliseconds);
    while (ready < 0 && errno == EINTR);
    return ready == 1 && (wanted.revents & POLLOUT);
}

}  // namespace

bool TcpClient::Connect(const std::string& address, int port, int timeoutMilliseconds) {
    Close();
    m_timeout = timeoutMilliseconds;
    sockaddr_in target{};
    target.sin_family = AF_INET;
    if (port < 1 || port > 65535) return false;
    target.sin_port = htons(static_cast<std::uint16_t>(port));
    if (inet_pton(AF_INET, address.c_str(), &target.sin_addr) != 1) return false;

    m_socket = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (m_socket < 0) return false;
    if (connect(m_socket, reinterpret_cast<const sockaddr*>(&target), sizeof(target)) == 0)
        return true;
    int error = errno;
    // EINPROGRESS is the usual answer of a non-blocking connect. Once the socket is writable,
    // SO_ERROR holds the outcome, 0 for a connection. After a time-out error is still EINPROGRESS,
    // so the socket is closed below.
    if (error == EINPROGRESS && WaitToWrite(m_socket, m_timeout)) {
        socklen_t size = sizeof(error);
        getsockopt(m_socket, SOL_SOCKET, SO_ERROR, &error, &size);
    }
    if (error != 0) Close();
    return IsConnected();
}

bool TcpClient::Send(std::string_view bytes) {
    while (IsConnected() && !bytes.empty()) {
        // MSG_NOSIGNAL turns a vanished peer into an error such as EPIPE; otherwise SIGPIPE could
        // end the program.
        const ssize_t sent = send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (sent >= 0)
            bytes.remove_prefix(static_cast<std::size_t>(sent));
        else if (errno == EAGAIN && !WaitToWrite(m_socket, m_timeout))
            return false;
        else if (errno != EAGAIN && errno != EINTR)
            Close();
    }
    return IsConnected();
}

void TcpClient::Close() {
    if (m_socket >= 0) close(std::exchange(m_socket, -1));
}

}  // namespace engine
