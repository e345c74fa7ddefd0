#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/routine/Operation.h"

namespace engine {

struct HttpRequest {
    std::string url;
    std::string method = "GET";
    std::map<std::string, std::string> headers;
    std::string body;
    double timeout = 30;  // seconds for the whole exchange
    std::size_t sizeLimit = 64u << 20;
    double connectTimeout = 10;  // seconds of these until there is a connection
    bool followsRedirects = true;
};

// An exchange on its way; a routine can wait for it. Letting go of the last pointer ends it.
class HttpCall : public Operation {
public:
    // Header names in lower case.
    using Headers = std::map<std::string, std::string>;

    ~HttpCall() override;
    bool IsDone() const override { return m_done; }
    float Progress() const override { return m_progress; }
    // Empty when an answer came, whatever its status.
    const std::string& Error() const { return m_error; }
    int Status() const { return m_status; }
    const Headers& ResponseHeaders() const { return m_headers; }
    const std::string& Body() const { return m_body; }
    bool IsOk() const { return m_done && m_error.empty() && m_status >= 200 && m_status < 300; }

private:
    friend class Http;
    struct Transfer;

    HttpCall();

    std::unique_ptr<Transfer> m_transfer;
    bool m_done = false;
    float m_progress = 0;
    int m_status = 0;
    std::string m_error;
    Headers m_headers;
    std::string m_body;
};

// Exchanges with web servers. They move on with the frames, and none holds the game up.
class Http {
public:
    static std::shared_ptr<HttpCall> Send(HttpRequest request);
    // Text made safe for one part of an address or a query.
    static std::string Escape(std::string_view text);

    // The frame loop's step: moves every exchange on.
    static void Poll();
    static void Reset();
};

}  // namespace engine
