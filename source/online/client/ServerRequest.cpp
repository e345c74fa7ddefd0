/*
 * Turns the "error" object of a server answer into a ServerErrorData and prints it as one line of
 * text.
 */
#include "online/client/ServerRequest.h"

#include <fmt/format.h>

#include "core/document/DataElement.h"
#include "core/document/JsonText.h"

namespace game {

// A std::exception thrown on the way, as by a text that doesn't parse, isn't passed on: its text
// becomes the message.
ServerErrorData ServerErrorData::Of(const std::string& answer) {
    ServerErrorData error;
    try {
        const std::string problems =
            FromJson(DataElement::Parse(answer)[keyError].ToString(), error);
        // What FromJson reports is added to the server's message, not put in its place.
        if (!problems.empty()) error.message += " (" + problems + ")";
    } catch (const std::exception& problem) {
        error.message = problem.what();
    }
    return error;
}

void ServerErrorData::Describe(Fields& fields) {
    fields("message", message);
    fields("type", type);
    fields("code", code);
    fields("title", title);
    fields("when", when);
}

std::string ServerErrorData::ToString() const {
    return fmt::format("ServerErrorData: message={} type={} code={} title={} when={}", message,
                       type, code, title, when);
}

}  // namespace game
