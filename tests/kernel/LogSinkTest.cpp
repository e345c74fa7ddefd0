/*
 * Checks the log provider that sends lines over TCP, with a real listening socket on the local
 * machine at the other end. The address goes into the preferences before the component is added,
 * since adding it makes the connection. Adding it also replaces the static CoreLogger provider, so
 * the connecting tests keep the previous one and put it back.
 */
#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/resource/Preferences.h"
#include "kernel/KernelFixture.h"
#include "kernel/services/ServerLoggerProvider.h"

namespace game {
namespace {

// A log server that takes one connection.
class Listener {
public:
    Listener() : m_socket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        // The port is still 0 here, which lets the system choose a free one. The call to
        // getsockname then reads which one it was.
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
        // From now on the system completes a connection by itself, so the sink can connect before
        // Accept is called and one thread is enough.
        listen(m_socket, 1);
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~Listener() { close(m_socket); }
    void Accept() { m_client = accept(m_socket, nullptr, nullptr); }
    // Takes what a single receive delivers, at most 65536 bytes, and waits if nothing has come
    // yet. An error gives -1, which becomes an empty text.
    std::string Read() {
        std::string text(1 << 16, '\0');
        text.resize(static_cast<std::size_t>(
            std::max<ssize_t>(0, recv(m_client, text.data(), text.size(), 0))));
        return text;
    }
    void GoAway() { close(m_client); }
    int port = 0;

private:
    int m_socket, m_client = -1;
};

TEST_F(KernelTest, SendsLinesToTheLogServerAndToTheConsole) {
    const auto before = CoreLogger::Provider();
    Listener server;
    StartEngine();
    Preferences::SetString(ServerLoggerProvider::IP_KEY, "127.0.0.1");
    Preferences::SetInt(ServerLoggerProvider::PORT_KEY, server.port);
    const Ref<ServerLoggerProvider> sink =
        &SceneObject::Create("log").AddComponent<ServerLoggerProvider>();
    ASSERT_TRUE(sink->IsConnected());
    server.Accept();
    // The bar stays as it is, while the two bytes of the UTF-8 letter arrive as one question mark.
    CoreLogger::LogWarning("Kitchen", "a|\xC3\xA4");
    const std::string received = server.Read();
    EXPECT_TRUE(received.starts_with("+node|Default|MorvaneLog\r\n"));
    EXPECT_NE(received.find("+log|MorvaneLog|ServerLoggerProvider|debug|0:provider set\r\n"),
              std::string::npos);
    EXPECT_TRUE(received.ends_with("+log|MorvaneLog|Kitchen|warning|0:a|?\r\n"));

    // The server goes: the game goes on, and every line still reaches the console.
    server.GoAway();
    // More than one line, because the first send after the other side has closed can still succeed
    // and only a later one fails.
    for (int i = 0; i < 3; ++i) CoreLogger::LogWarning("Kitchen", "line " + std::to_string(i));
    EXPECT_TRUE(Saw("Warning:Kitchen:line 0") && Saw("Warning:Kitchen:line 2"));
    CoreLogger::Provider(before);
}

TEST_F(KernelTest, GoesOnWithoutALogServer) {
    const auto before = CoreLogger::Provider();
    StartEngine();
    Preferences::SetString(ServerLoggerProvider::IP_KEY, "no address");
    Preferences::SetInt(ServerLoggerProvider::PORT_KEY, 1);
    EXPECT_FALSE(SceneObject::Create("log").AddComponent<ServerLoggerProvider>().IsConnected());
    EXPECT_TRUE(Saw("failed to connect to socket"));
    CoreLogger::Provider(before);

    // What players have sends nothing anywhere.
    ApplicationFacts facts = Application::Facts();
    // The fixture starts a debug build. Without that flag, adding the component must leave the
    // provider as it was.
    facts.isDebugBuild = false;
    Application::SetFacts(facts);
    SceneObject::Create("log").AddComponent<ServerLoggerProvider>();
    EXPECT_EQ(CoreLogger::Provider(), before);
}

TEST_F(KernelTest, FindsTheLogServersAddress) {
    ServerLoggerProvider sink;
    StartEngine();
    EXPECT_EQ(sink.GetServerAddress().ToString(), "127.0.0.1:28777");
    engine.reset();
    // The port is no number and reads as 0. The 5 from the preferences is not mixed with the
    // address from the file.
    WriteFile("Framework/Config/serverLogger.json", R"({"ip": "10.0.0.7", "port": true})");
    StartEngine();
    Preferences::SetString(ServerLoggerProvider::IP_KEY, "");
    Preferences::SetInt(ServerLoggerProvider::PORT_KEY, 5);
    EXPECT_EQ(sink.GetServerAddress().ToString(), "10.0.0.7:0");
    // An address set by hand goes before the one in the file.
    sink.SetServerAddress("10.0.0.8", 5);
    EXPECT_EQ(sink.GetServerAddress().ToString(), "10.0.0.8:5");
}

}  // namespace
}  // namespace game
