#include "core/document/JsonText.h"

#include "engine/object/JsonFields.h"

namespace game {
namespace {

// Whoever writes a deeper document wants to exhaust the stack.
constexpr int DeepestNesting = 500;

// Hands the described members to JSON and back.
struct Root {
    const std::function<void(Fields& fields)>& describe;
    void Describe(Fields& fields) { describe(fields); }
};

class StoredReader : public JsonReader {
public:
    using JsonReader::JsonReader;

protected:
    bool Open(std::string_view name) override {
        if (!JsonReader::Open(name)) return false;
        if (!IsNull()) return true;
        Close();
        return false;
    }
    // Another version of the game may have written more.
    void ReportUnread() override {}
};

}  // namespace

std::string WriteJson(const std::function<void(Fields& fields)>& describe) {
    // A text with broken UTF-8 must not cost the rest of the document.
    return JsonWriter().Write(Root{describe}).dump(-1, ' ', false, Json::error_handler_t::replace);
}

std::string ReadJson(const std::string& text, const std::function<void(Fields& fields)>& describe) {
    Json document;
    try {
        document = Json::parse(text, [](int depth, Json::parse_event_t, Json&) {
            if (depth > DeepestNesting) throw JsonTextError("the document is nested too deeply");
            return true;
        });
    } catch (const Json::exception& error) {
        throw JsonTextError(error.what());
    }
    if (!document.is_object()) throw JsonTextError("a JSON object is expected");
    std::string problems;
    StoredReader reader(document, [&](const std::string& field, std::string_view problem) {
        problems += (problems.empty() ? "" : "; ") + field + ": " + std::string(problem);
    });
    Root root{describe};
    reader.Read(root);
    return problems;
}

}  // namespace game
