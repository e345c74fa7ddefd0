/*
 * Tests the engine's HTTP calls and its TCP client against real servers on the loopback address,
 * so no outside network is needed. The HTTP tests start a small server on a thread, send requests
 * through a running Engine and poll the shared call object until it is done, then read its status,
 * body or error. The TCP test plays the server by hand with plain sockets, to control when it
 * accepts, reads and closes. In both, what counts is that failures are reported in bounded time.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include <chrono>
#include <thread>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/Engine.h"
#include "engine/device/Http.h"
#include "engine/device/TcpClient.h"
#include "engine/routine/FrameLoop.h"
#include "support/Eventually.h"

using namespace engine;

namespace {

// Serves fixed answers for as long as it lives. The handlers are registered before the thread
// starts, as they must not change while requests are being served.
class Server {
public:
    Server() {
        server.Get("/hello", [](const httplib::Request& request, httplib::Response& response) {
            response.set_header("X-Kind", "sweet");
            // Body text joins a query value and a header, so a single comparison proves that both
            // arrived: name "Ana & Bo" and X-Id 7 give "hi Ana & Bo7".
            response.set_content(
                "hi " + request.get_param_value("name") + request.get_header_value("X-Id"),
                "text/plain");
        });
        const auto echo = [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(request.method + " " + request.body, "text/plain");
        };
        server.Post("/echo", echo);
        server.Put("/echo", echo);
        server.Get("/moved", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("/hello?name=again");
        });
        server.Get("/large", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(std::string(100000, 'x'), "text/plain");
        });
        server.Get("/slow", [](const httplib::Request&, httplib::Response&) {
            std::this_thread::sleep_for(std::chrono::milliseconds(400));
        });
        // The system picks a free port, so runs side by side don't collide. Binding here, not on
        // the thread, means the port is known before Address can be asked for.
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
    }
    ~Server() {
        // Stopping must come first: listen_after_bind returns only then, and the join would
        // otherwise wait for ever.
        server.stop();
        thread.join();
    }
    std::string Address(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(port) + path;
    }

    httplib::Server server;
    int port = 0;
    std::thread thread;
};

// Sends a request and waits for its end, good or bad. If that doesn't come, the test is marked as
// failed but the call is still returned, so later checks run on an unfinished one.
std::shared_ptr<HttpCall> Finish(HttpRequest request) {
    const auto call = Http::Send(std::move(request));
    EXPECT_TRUE(Eventually([&] { return call->IsDone(); }));
    return call;
}

}  // namespace

TEST(Http, ExchangesWithAServer) {
    const Server server;
    Engine engine(EngineOptions{});
    const struct {
        // Parts left out of a request take their defaults: "/moved" names no method and is fetched
        // with GET, the only one the server answers there.
        HttpRequest request;
        int status;
        std::string body;
    } cases[] = {
        {{server.Address("/hello?name=" + Http::Escape("Ana & Bo")), "GET", {{"X-Id", "7"}}},
         200,
         "hi Ana & Bo7"},
        {{server.Address("/echo"), "POST", {}, "a=1"}, 200, "POST a=1"},
        {{server.Address("/echo"), "POST"}, 200, "POST "},
        {{server.Address("/echo"), "PUT", {}, "b"}, 200, "PUT b"},
        {{server.Address("/moved")}, 200, "hi again"},
        {{server.Address("/nothing")}, 404, ""},
    };
    for (const auto& one : cases) {
        const auto call = Finish(one.request);
        // A 404 is an answer, not an error: Error stays empty and only IsOk turns false.
        EXPECT_EQ(call->Error(), "") << one.request.url;
        EXPECT_EQ(call->Status(), one.status) << one.request.url;
        EXPECT_EQ(call->Body(), one.body) << one.request.url;
        EXPECT_EQ(call->IsOk(), one.status == 200);
    }
    // The server wrote "X-Kind"; the header is found under its lower-case name.
    EXPECT_EQ(Finish({server.Address("/hello")})->ResponseHeaders().at("x-kind"), "sweet");
}

TEST(Http, ReportsWhatFails) {
    const Server server;
    std::shared_ptr<HttpCall> unfinished;
    {
        // The engine lives in this inner block so that it ends while the server still runs and a
        // call is still open.
        Engine engine(EngineOptions{});
        HttpRequest slow{server.Address("/slow")}, large{server.Address("/large")};
        // A tenth of a second is less than the 400 ms the server sleeps, and the limit of 1000
        // bytes is less than the 100000 it sends.
        slow.timeout = 0.1;
        large.sizeLimit = 1000;
        for (const HttpRequest& request :
             {slow, large, HttpRequest{"http://127.0.0.1:1/"}, HttpRequest{"file:///etc/passwd"},
              HttpRequest{"no address"}}) {
            const auto call = Finish(request);
            EXPECT_FALSE(call->IsOk()) << request.url;
            EXPECT_NE(call->Error(), "") << request.url;
        }
        Http::Send({server.Address("/slow")});  // let go of at once
        FrameLoop::Step(0.03);
        // Still under way when the engine goes, yet its holder must find it done and failed, not
        // pending for ever.
        unfinished = Http::Send({server.Address("/slow")});
    }
    EXPECT_TRUE(unfinished->IsDone() && !unfinished->IsOk());
}

TEST(TcpClient, NeverWaitsLongerThanItsTimeOut) {
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(address);
    ASSERT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size), 0);
    ASSERT_EQ(listen(listener, 1), 0);
    // The port was left at 0, so bind chose one; this reads it back.
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    const int port = ntohs(address.sin_port);

    TcpClient client;
    EXPECT_FALSE(client.Connect("localhost", port, 100));  // not a numeric address
    // Ports end at 65535.
    EXPECT_FALSE(client.Connect("127.0.0.1", 99999, 100));
    EXPECT_FALSE(client.Send("x"));
    // Succeeds before accept is called, because the system completes the connection and queues it
    // for the listener.
    ASSERT_TRUE(client.Connect("127.0.0.1", port, 100));
    const int server = accept(listener, nullptr, nullptr);
    EXPECT_TRUE(client.Send("hello"));
    // The sixth byte stays zero and ends the string for the comparison.
    char text[6] = {};
    EXPECT_EQ(recv(server, text, 5, MSG_WAITALL), 5);
    EXPECT_STREQ(text, "hello");
    // A server that doesn't read: the line fills up, and the client waits no longer.
    EXPECT_FALSE(client.Send(std::string(64 << 20, 'x')));
    // When it reads on, it gets what is sent then.
    const timeval second{1, 0};
    // Lets the blocking reads below give up after a second, so a lost "again" fails the test
    // instead of hanging it.
    setsockopt(server, SOL_SOCKET, SO_RCVTIMEO, &second, sizeof(second));
    std::string part(1 << 20, '\0');
    // The view points into part and holds only until the next read. An error, a time-out and a
    // closed connection all come back as empty.
    const auto read = [&](int flags) {
        const ssize_t count = recv(server, part.data(), part.size(), flags);
        return std::string_view(part).substr(0, count > 0 ? static_cast<std::size_t>(count) : 0);
    };
    // Empties what is queued without waiting, which makes room for the next send.
    while (!read(MSG_DONTWAIT).empty()) {
    }
    EXPECT_TRUE(client.Send("again"));
    std::string_view last;
    do last = read(0);
    while (!last.empty() && !last.ends_with("again"));
    EXPECT_FALSE(last.empty());
    // One that has gone.
    close(server);
    // The first send after the close can still succeed, since the other end's refusal comes back
    // only afterwards; hence several.
    for (int i = 0; i < 3; ++i) client.Send("x");
    EXPECT_FALSE(client.IsConnected());
    close(listener);
    EXPECT_FALSE(client.Connect("127.0.0.1", port, 100));
}
