/*
 * Puts a log server in front of the logger's present provider. OnCreate saves the sinks of that
 * provider, installs its own by way of ProviderOfSinks, and then connects. From then on a log line
 * runs through a sink made by To, which sends it while the connection is held and hands it on if
 * passthrough was set. The sinks share the Connection with the component, so they don't need the
 * component itself. Connect may be called again: it closes the old socket first, and a failure
 * ends in Fail, which stops the sending.
 */
#include "kernel/services/ServerLoggerProvider.h"

#include <fmt/format.h>

#include "core/logging/CoreLogger.h"
#include "core/utilities/StringExtensions.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/device/TcpClient.h"
#include "engine/resource/Preferences.h"
#include "engine/routine/Clock.h"
#include "kernel/boot/GameApplication.h"

namespace game {
namespace {

constexpr const char* Module = "ServerLoggerProvider";
constexpr const char* Source = "MorvaneLog";

// The logger keeps a provider by shared pointer, while a component belongs to its object: this
// stands in for it, and still has the sinks when the component has gone.
class ProviderOfSinks : public ILoggerProvider {
public:
    // Asks the source for each sink once, here, so the source must have its connection and its
    // previous sinks before this runs.
    explicit ProviderOfSinks(ILoggerProvider& source)
        : m_trace(source.LogTrace()),
          m_info(source.LogInfo()),
          m_debug(source.LogDebug()),
          m_notice(source.LogNotice()),
          m_warning(source.LogWarning()),
          m_error(source.LogError()),
          m_critical(source.LogCritical()) {}

    LogSink LogTrace() override { return m_trace; }
    LogSink LogInfo() override { return m_info; }
    LogSink LogDebug() override { return m_debug; }
    LogSink LogNotice() override { return m_notice; }
    LogSink LogWarning() override { return m_warning; }
    LogSink LogError() override { return m_error; }
    LogSink LogCritical() override { return m_critical; }

private:
    LogSink m_trace, m_info, m_debug, m_notice, m_warning, m_error, m_critical;
};

}  // namespace

struct ServerLoggerProvider::Connection {
    TcpClient socket;
    bool isHeld = false;  // also while the server doesn't take anything
};

void ServerAddress::Describe(Fields& fields) {
    fields("ip", ip);
    fields("port", port);
}

void ServerLoggerProvider::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("defaultServer", defaultServer);
    fields("sendTimeout", sendTimeout);
    fields("passthrough", passthrough);
}

void ServerLoggerProvider::OnCreate() {
    // In other builds the logger keeps its provider and m_connection stays null, which Connect and
    // IsConnected test for.
    if (!Application::Facts().isDebugBuild) return;
    GetObject().Persist();
    m_connection = std::make_shared<Connection>();
    m_previous = CoreLogger::Provider();
    // Must be filled before the new provider is built, because To copies the fallback into each
    // sink; later changes to these members would not reach the sinks.
    m_previousSinks = {m_previous->LogTrace(),   m_previous->LogInfo(),    m_previous->LogDebug(),
                       m_previous->LogNotice(),  m_previous->LogWarning(), m_previous->LogError(),
                       m_previous->LogCritical()};
    CoreLogger::Provider(std::make_shared<ProviderOfSinks>(*this));
    Connect();
    // Captures the connection and not the component, so it can still close the socket when the
    // component has gone.
    Application::Quitting().Add([connection = m_connection] {
        connection->socket.Close();
        connection->isHeld = false;
    });
}

// The value of passthrough is copied into the sink, so changing the field later has no effect on
// sinks already installed. The severity is kept as a bare pointer and must outlive the sink, as
// the string literals below do.
LogSink ServerLoggerProvider::To(const char* severity, const LogSink& fallback) const {
    return [connection = m_connection, passes = passthrough, severity, fallback](
               std::string_view module, std::string_view message) {
        if (connection->isHeld) {
            // Module "Shop", severity "info", time 12.5 and message "open" give
            // "+log|MorvaneLog|Shop|info|12.5:open" and a line end.
            const std::string line = StringExtensions::ToByteArray(
                fmt::format("+log|{}|{}|{}|{:.7g}:{}\r\n", Source, module, severity,
                            static_cast<float>(Clock::Time()), message));
            // The failure goes to the console, because a call to the logger would come back into
            // this sink and fail again. The number tells what becomes of the line: 1 when it still
            // goes on to the fallback, 2 when it doesn't.
            if (!connection->socket.Send(line))
                Console::Log(fmt::format("{}: socket.Send fail {} the server takes nothing", Module,
                                         passes ? 1 : 2));
        }
        if (passes) fallback(module, message);
    };
}

LogSink ServerLoggerProvider::LogTrace() {
    return To("trace", m_previousSinks.trace);
}
LogSink ServerLoggerProvider::LogInfo() {
    return To("info", m_previousSinks.info);
}
LogSink ServerLoggerProvider::LogDebug() {
    return To("debug", m_previousSinks.debug);
}
LogSink ServerLoggerProvider::LogNotice() {
    return To("notice", m_previousSinks.notice);
}
LogSink ServerLoggerProvider::LogWarning() {
    return To("warning", m_previousSinks.warning);
}
LogSink ServerLoggerProvider::LogError() {
    return To("error", m_previousSinks.error);
}
LogSink ServerLoggerProvider::LogCritical() {
    return To("critical", m_previousSinks.critical);
}

// Both keys must be there, with an ip that isn't empty and a port other than 0. Saving an empty ip
// or port 0 therefore brings back the configured address.
bool ServerLoggerProvider::HasSavedServerAddress() const {
    return Preferences::HasKey(IP_KEY) && Preferences::HasKey(PORT_KEY) &&
           !Preferences::GetString(IP_KEY).empty() && Preferences::GetInt(PORT_KEY) != 0;
}

ServerAddress ServerLoggerProvider::GetServerAddress() const {
    if (HasSavedServerAddress())
        return {Preferences::GetString(IP_KEY), Preferences::GetInt(PORT_KEY)};
    // The configuration counts as a whole: once the document is there, defaultServer fills no
    // gaps. A port that isn't a number, such as the text "28777", becomes 0.
    const DataElement configured = GameApplication::GetConfiguration("serverLogger");
    if (configured.IsNull()) return defaultServer;
    const DataElement port = configured["port"];
    return {configured["ip"].ToString(), port.GetDataType() == DataType::Number ? port.ToInt() : 0};
}

// Leaves the present connection alone; a call of Connect afterwards already uses the new address.
void ServerLoggerProvider::SetServerAddress(const std::string& ip, int port) {
    Preferences::SetString(IP_KEY, ip);
    Preferences::SetInt(PORT_KEY, port);
}

bool ServerLoggerProvider::IsConnected() const {
    return m_connection && m_connection->isHeld && m_connection->socket.IsConnected();
}

// Needs a connection object; Connect has tested for it before it calls this.
void ServerLoggerProvider::Fail(const std::string& text) {
    CoreLogger::LogWarning(Module, text);
    m_connection->socket.Close();
    m_connection->isHeld = false;
}

void ServerLoggerProvider::Connect() {
    if (!m_connection) return;  // not a debug build
    // Dropping the old connection first means that the lines logged while connecting skip the
    // server and reach only the fallback.
    m_connection->socket.Close();
    m_connection->isHeld = false;
    CoreLogger::LogDebug(Module, "creating socket...");
    ServerAddress server;
    // An exception while the address is read ends as a warning and doesn't leave OnCreate.
    try {
        server = GetServerAddress();
    } catch (const std::exception& error) {
        return Fail(std::string("failed to connect to socket: ") + error.what());
    }
    CoreLogger::LogInfo(Module, "server is in " + server.ToString());
    // A connection that takes longer than a line may take would hold up the start of the game.
    const bool isConnected = m_connection->socket.Connect(server.ip, server.port, sendTimeout);
    if (isConnected) CoreLogger::LogInfo(Module, "socket created");
    m_connection->isHeld = true;
    if (!isConnected)
        return Fail("failed to connect to socket: nobody answers at " + server.ToString());
    // Registers the known modules before the first line of this method goes to the server. A
    // failure is told to the previous sink directly, so that it isn't sent over the same socket.
    for (const std::string& module : CoreLogger::Modules())
        if (!m_connection->socket.Send(
                StringExtensions::ToByteArray(fmt::format("+node|{}|{}\r\n", module, Source))))
            m_previousSinks.warning(Module, "failed to send registraion of module " + module);
    // Uses this class's own sink, so the line also goes to the server.
    LogDebug()(Module, "provider set");
}

}  // namespace game
