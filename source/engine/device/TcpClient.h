#pragma once

#include <string>
#include <string_view>

namespace engine {

// A connection to a server that takes text. Nothing here waits longer than the time-out.
class TcpClient {
public:
    TcpClient() = default;
    TcpClient(const TcpClient&) = delete;
    TcpClient& operator=(const TcpClient&) = delete;
    ~TcpClient() { Close(); }

    // A numeric address; false when it is none, or when nobody answers in time.
    bool Connect(const std::string& address, int port, int timeoutMilliseconds);
    bool IsConnected() const { return m_socket >= 0; }
    // Sends all of it; false when the server doesn't take it in time, or has gone. One that is only
    // slow stays connected: what is sent next may reach it again.
    bool Send(std::string_view bytes);
    void Close();

private:
    int m_socket = -1;
    int m_timeout = 0;
};

}  // namespace engine
