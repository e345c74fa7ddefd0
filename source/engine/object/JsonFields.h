#pragma once

#include <nlohmann/json.hpp>

#include <functional>
#include <string>
#include <vector>

#include "engine/object/SettingFields.h"

// Only for .cpp files: the JSON library is heavy.
namespace engine {

using Json = nlohmann::ordered_json;

// Whether a JSON text is nested so deeply that only using what it says would exhaust the stack.
bool IsTooDeep(std::string_view json);
// The value of a JSON text, which may hold comments. Discarded, with the reason, for what is none
// and for what is nested too deeply.
Json ParseJson(std::string_view text, std::string* problem = nullptr);

// What a JSON value says, for the objects and components that lie so many levels below the place
// where its paths of names begin.
Setting ToSetting(const Json& json, std::string name = {}, std::uint32_t up = 0);

// Reads described values from a JSON document. References in it lead to nothing.
class JsonReader : public SettingReader {
public:
    using Reporter = std::function<void(const std::string& field, std::string_view problem)>;

    // Problems go to the reporter, each with the path of its field.
    JsonReader(const Json& document, Reporter reporter)
        : m_document(ToSetting(document)), m_reporter(std::move(reporter)) {}

    template <class T>
    void Read(T& value) {
        SettingReader::Read(value, m_document, true);
    }

protected:
    Object* Find(const Setting&, bool (*)(Object&)) override { return nullptr; }
    void Report(const std::string& field, std::string_view problem) override {
        m_reporter(field, problem);
    }

private:
    Setting m_document;
    Reporter m_reporter;
};

// Writes described values to a JSON document.
class JsonWriter : public Fields {
public:
    // Without it, references are written as empty.
    using Namer = std::function<Json(const Ref<Object>& object)>;

    explicit JsonWriter(Namer namer = nullptr) : m_namer(std::move(namer)) {
        m_values.push_back(&m_document);
        m_document = Json::object();
    }

    template <class T>
    Json Write(const T& value) {
        // Describe reads and writes through one function, so it isn't const; writing changes
        // nothing.
        const_cast<T&>(value).Describe(*this);
        return std::move(m_document);
    }

    bool IsReading() const override { return false; }
    void Value(bool& value) override { *m_values.back() = value; }
    void Value(std::int64_t& value) override { *m_values.back() = value; }
    void Value(double& value) override { *m_values.back() = value; }
    void Value(std::string& value) override { *m_values.back() = value; }
    using Fields::Value;
    void Fail(std::string_view) override {}

protected:
    bool Open(std::string_view name) override;
    void Close() override { m_values.pop_back(); }
    void OpenObject() override { *m_values.back() = Json::object(); }
    void CloseObject() override {}
    std::size_t OpenList(std::size_t size) override;
    void OpenItem(std::size_t index) override;
    void CloseItem() override { m_values.pop_back(); }
    void CloseList() override {}
    std::vector<std::string> Names() override { return {}; }
    bool IsNull() override { return false; }
    void SetNull() override { *m_values.back() = nullptr; }
    void Reference(Ref<Object>& object, const std::type_info& type,
                   bool (*fits)(Object& object)) override;
    void ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info& type) override;

private:
    Json m_document;
    std::vector<Json*> m_values;
    Namer m_namer;
};

}  // namespace engine
