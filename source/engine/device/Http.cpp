/*
 * Sends HTTP requests through libcurl, loaded at the first Send, without waiting for the answer.
 * Send fills a Transfer, adds it to the shared pool and returns the call. The exchange moves on
 * when Poll runs, which lets ReadBody and ReadHeader fill the answer and marks finished calls. The
 * list of calls holds weak pointers, so whoever asked owns the call, and letting go of it drops
 * the exchange. Reset ends the calls that are left and gives up the pool.
 */
#include "engine/device/Http.h"

#include <curl/curl.h>
#include <dlfcn.h>

#include <algorithm>
#include <cctype>
#include <vector>

#include "engine/device/Application.h"

namespace engine {
namespace {

// The library that does the work. With all that it needs itself it takes long to load, and most
// games never send anything: it comes with the first request.
struct Curl {
    // A function of whatever type is wanted.
    struct Function {
        void* address;
        template <class F>
        operator F*() const {
            return reinterpret_cast<F*>(address);
        }
    };
    Function Find(const char* name) const { return {file ? dlsym(file, name) : nullptr}; }

    // Comes first because fields are set in their order and Find needs it. Without the library all
    // the functions are null.
    void* file = dlopen("libcurl.so.4", RTLD_LAZY | RTLD_LOCAL);
    decltype(&::curl_global_init) global_init = Find("curl_global_init");
    decltype(&::curl_multi_init) multi_init = Find("curl_multi_init");
    decltype(&::curl_multi_add_handle) multi_add_handle = Find("curl_multi_add_handle");
    decltype(&::curl_multi_remove_handle) multi_remove_handle = Find("curl_multi_remove_handle");
    decltype(&::curl_multi_perform) multi_perform = Find("curl_multi_perform");
    decltype(&::curl_multi_info_read) multi_info_read = Find("curl_multi_info_read");
    decltype(&::curl_multi_cleanup) multi_cleanup = Find("curl_multi_cleanup");
    decltype(&::curl_easy_init) easy_init = Find("curl_easy_init");
    decltype(&::curl_easy_setopt) easy_setopt = Find("curl_easy_setopt");
    decltype(&::curl_easy_getinfo) easy_getinfo = Find("curl_easy_getinfo");
    decltype(&::curl_easy_cleanup) easy_cleanup = Find("curl_easy_cleanup");
    decltype(&::curl_easy_strerror) easy_strerror = Find("curl_easy_strerror");
    decltype(&::curl_slist_append) slist_append = Find("curl_slist_append");
    decltype(&::curl_slist_free_all) slist_free_all = Find("curl_slist_free_all");
};

const Curl& TheCurl() {
    static const Curl curl;
    return curl;
}

}  // namespace

struct HttpCall::Transfer {
    HttpRequest request;
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;
    CURLM* pool = nullptr;

    // The handle must leave the pool before it is freed, and the headers go last because the
    // handle uses them. The pool is null until Send sets it.
    ~Transfer() {
        const Curl& curl = TheCurl();
        if (pool) curl.multi_remove_handle(pool, handle);
        curl.easy_cleanup(handle);
        curl.slist_free_all(headers);
    }

    void DescribeRequest();
    void AnswerTo(HttpCall& call);
    // The library calls these for each piece that arrives. Another count than it gave ends the
    // exchange.
    static std::size_t ReadBody(char* bytes, std::size_t size, std::size_t count, void* to);
    static std::size_t ReadHeader(char* bytes, std::size_t size, std::size_t count, void* to);
};

namespace {

// A header as it is sent. Nothing in a value can begin another one, and an empty one goes out too.
std::string HeaderLine(const std::string& name, std::string value) {
    std::erase_if(value, [](unsigned char c) { return c < ' '; });
    // libcurl sends "Name;" as a header without a value, while "Name:" would remove the header.
    return value.empty() ? name + ";" : name + ": " + value;
}

struct State {
    CURLM* pool = nullptr;
    std::vector<std::weak_ptr<HttpCall>> calls;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

HttpCall::HttpCall() = default;
HttpCall::~HttpCall() = default;

void HttpCall::Transfer::DescribeRequest() {
    const Curl& curl = TheCurl();
    for (const auto& [name, value] : request.headers)
        headers = curl.slist_append(headers, HeaderLine(name, value).c_str());
    curl.easy_setopt(handle, CURLOPT_URL, request.url.c_str());
    curl.easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    // A request that began with https can't be redirected to plain http.
    curl.easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR,
                     request.url.starts_with("https:") ? "https" : "http,https");
    curl.easy_setopt(handle, CURLOPT_FOLLOWLOCATION, request.followsRedirects ? 1L : 0L);
    curl.easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
    curl.easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    // From seconds: 2.5 becomes 2500 milliseconds. For libcurl 0 means no limit here.
    curl.easy_setopt(handle, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
    curl.easy_setopt(handle, CURLOPT_CONNECTTIMEOUT_MS,
                     static_cast<long>(request.connectTimeout * 1000));
    curl.easy_setopt(handle, CURLOPT_USERAGENT, Application::Facts().bundleId.c_str());
    curl.easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
    // A body makes libcurl send POST, and no body GET. Another method, except HEAD, only replaces
    // that word: PUT with a body goes out as a POST renamed PUT, and DELETE without one as a GET
    // renamed DELETE.
    const bool hasBody = request.method == "POST" || !request.body.empty();
    if (hasBody) {
        // The size is given so that zero bytes in the body don't end it early. libcurl doesn't
        // copy the body but reads it from request, which therefore stays in the Transfer.
        curl.easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE,
                         static_cast<curl_off_t>(request.body.size()));
        curl.easy_setopt(handle, CURLOPT_POSTFIELDS, request.body.c_str());
    }
    if (request.method == "HEAD")
        curl.easy_setopt(handle, CURLOPT_NOBODY, 1L);
    else if (request.method != (hasBody ? "POST" : "GET"))
        curl.easy_setopt(handle, CURLOPT_CUSTOMREQUEST, request.method.c_str());
}

void HttpCall::Transfer::AnswerTo(HttpCall& call) {
    const Curl& curl = TheCurl();
    curl.easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Transfer::ReadBody);
    curl.easy_setopt(handle, CURLOPT_WRITEDATA, &call);
    curl.easy_setopt(handle, CURLOPT_HEADERFUNCTION, &Transfer::ReadHeader);
    curl.easy_setopt(handle, CURLOPT_HEADERDATA, &call);
}

std::size_t HttpCall::Transfer::ReadBody(char* bytes, std::size_t size, std::size_t count,
                                         void* to) {
    auto& answer = *static_cast<HttpCall*>(to);
    // A piece that would pass the limit is refused whole: with 900 bytes there and a limit of
    // 1000, 200 more return 0 and libcurl ends with an error.
    if (answer.m_body.size() + size * count > answer.m_transfer->request.sizeLimit) return 0;
    answer.m_body.append(bytes, size * count);
    return size * count;
}

// Gets one header line at a time and stores it under its name in lower case: "Content-Type:
// text/html" becomes "text/html" under "content-type". A name that comes again replaces the
// earlier value.
std::size_t HttpCall::Transfer::ReadHeader(char* bytes, std::size_t size, std::size_t count,
                                           void* to) {
    Headers& known = static_cast<HttpCall*>(to)->m_headers;
    const std::string line(bytes, size * count);
    if (line.starts_with("HTTP/")) known.clear();  // of a redirection
    const std::size_t colon = line.find(':');
    // Such as the empty line at the end of the headers. It still has to count as read, or the
    // exchange would end.
    if (colon == std::string::npos) return size * count;
    std::string name = line.substr(0, colon);
    std::transform(name.begin(), name.end(), name.begin(),
                   [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    const std::size_t begin = line.find_first_not_of(" \t", colon + 1);
    const std::size_t end = line.find_last_not_of(" \t\r\n");
    // With nothing but blanks after the colon, end falls on the colon itself, before begin.
    known[name] =
        begin == std::string::npos || end < begin ? "" : line.substr(begin, end - begin + 1);
    return size * count;
}

std::shared_ptr<HttpCall> Http::Send(HttpRequest request) {
    State& state = The();
    const Curl& curl = TheCurl();
    std::shared_ptr<HttpCall> call(new HttpCall());
    // The call comes back finished and isn't listed, so Poll and Reset never reach the missing
    // functions for it.
    if (!curl.file) {
        call->m_error = "The library libcurl.so.4 is missing.";
        call->m_done = true;
        return call;
    }
    if (!state.pool) {
        curl.global_init(CURL_GLOBAL_DEFAULT);
        state.pool = curl.multi_init();
    }
    call->m_transfer = std::make_unique<HttpCall::Transfer>();
    HttpCall::Transfer& transfer = *call->m_transfer;
    transfer.request = std::move(request);
    transfer.handle = curl.easy_init();
    transfer.DescribeRequest();
    transfer.AnswerTo(*call);
    transfer.pool = state.pool;
    curl.multi_add_handle(state.pool, transfer.handle);
    state.calls.push_back(call);
    return call;
}

void Http::Poll() {
    State& state = The();
    std::erase_if(state.calls, [](const auto& call) { return call.expired(); });
    if (state.calls.empty()) return;
    const Curl& curl = TheCurl();
    int running = 0;
    // Does what can be done now and returns without waiting; the callbacks run inside this call.
    curl.multi_perform(state.pool, &running);
    for (const auto& weak : state.calls)
        if (const auto call = weak.lock(); call && call->m_transfer) {
            curl_off_t total = 0, now = 0;
            curl.easy_getinfo(call->m_transfer->handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
            curl.easy_getinfo(call->m_transfer->handle, CURLINFO_SIZE_DOWNLOAD_T, &now);
            // The total is -1 when the server doesn't tell it; progress then stays as it is until
            // the end. 250 of 1000 bytes give 0.25.
            if (total > 0) call->m_progress = static_cast<float>(now) / static_cast<float>(total);
        }
    int left = 0;
    while (CURLMsg* message = curl.multi_info_read(state.pool, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        // Copied out because the message is no longer valid once the handle leaves the pool.
        const CURLcode result = message->data.result;
        for (const auto& weak : state.calls) {
            const auto call = weak.lock();
            if (!call || !call->m_transfer || call->m_transfer->handle != message->easy_handle)
                continue;
            long status = 0;
            curl.easy_getinfo(call->m_transfer->handle, CURLINFO_RESPONSE_CODE, &status);
            call->m_status = static_cast<int>(status);
            // Only failures of the exchange itself are errors here: an answer of 404 leaves
            // m_error alone and shows in m_status.
            if (result != CURLE_OK) call->m_error = curl.easy_strerror(result);
            call->m_progress = 1;
            call->m_done = true;
            // Takes the handle out of the pool and frees it, so the status had to be read before.
            call->m_transfer.reset();
            break;
        }
    }
    std::erase_if(state.calls,
                  [](const auto& call) { return call.expired() || call.lock()->m_done; });
}

std::string Http::Escape(std::string_view text) {
    static const char* digits = "0123456789ABCDEF";
    std::string escaped;
    for (const char c : text) {
        // Unsigned, as a negative char would give a wrong index into digits. A space, 32, is 2
        // times 16 plus 0 and becomes %20.
        const auto byte = static_cast<unsigned char>(c);
        if (std::isalnum(byte) || c == '-' || c == '_' || c == '.' || c == '~')
            escaped += c;
        else
            escaped.append({'%', digits[byte >> 4], digits[byte & 15]});
    }
    return escaped;
}

void Http::Reset() {
    State& state = The();
    for (const auto& weak : state.calls)
        if (const auto call = weak.lock()) {
            // The transfers must leave the pool before it is cleaned up below. Calls that someone
            // still holds are marked done, so nobody waits for them without end.
            call->m_transfer.reset();
            call->m_error = "The application has ended.";
            call->m_done = true;
        }
    state.calls.clear();
    if (state.pool) TheCurl().multi_cleanup(std::exchange(state.pool, nullptr));
}

}  // namespace engine
