#include "core/document/JsonText.h"

#include "engine/object/JsonFields.h"

namespace game {
namespace {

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
    std::string problem;
    const Json document = ParseJson(text, &problem);
    if (document.is_discarded()) throw JsonTextError(problem);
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
