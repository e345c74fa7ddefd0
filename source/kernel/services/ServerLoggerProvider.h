#pragma once

#include <memory>
#include <string>

#include "core/logging/ILoggerProvider.h"
#include "engine/object/Component.h"

namespace game {

// The numeric address of a server.
struct ServerAddress {
    std::string ip = "127.0.0.1";
    int port = 0;

    void Describe(Fields& fields);
    std::string ToString() const { return ip + ":" + std::to_string(port); }
};

// A developers' tool: sends every log line to a log server over TCP, and on to the provider that
// was there before. The lines go out as plain text, so it works in debug builds only, and no
// shipped template carries it.
class ServerLoggerProvider : public Component, public ILoggerProvider {
public:
    static constexpr const char* IP_KEY = "ServerLoggerProvider_IP_KEY";
    static constexpr const char* PORT_KEY = "ServerLoggerProvider_PORT_KEY";

    void Describe(Fields& fields) override;
    void OnCreate() override;

    LogSink LogTrace() override;
    LogSink LogInfo() override;
    LogSink LogDebug() override;
    LogSink LogNotice() override;
    LogSink LogWarning() override;
    LogSink LogError() override;
    LogSink LogCritical() override;

    bool HasSavedServerAddress() const;
    // The saved one, else that of the configuration document "serverLogger", else the default.
    ServerAddress GetServerAddress() const;
    // For the next start.
    void SetServerAddress(const std::string& ip, int port);
    void Connect();
    bool IsConnected() const;

    ServerAddress defaultServer{"127.0.0.1", 28777};
    int sendTimeout = 1000;  // milliseconds, also for the connection
    bool passthrough = true;

private:
    struct Connection;
    LogSink To(const char* severity, const LogSink& fallback) const;
    void Fail(const std::string& text);

    struct Sinks {
        LogSink trace, info, debug, notice, warning, error, critical;
    };
    std::shared_ptr<ILoggerProvider> m_previous;
    Sinks m_previousSinks;
    std::shared_ptr<Connection> m_connection;  // shared with the sinks, which stay for ever
};

}  // namespace game
