/*
 * Reads shader descriptions and keeps a GPU program for each set of keywords they are drawn with.
 * Parse builds a shader from JSON, starting from another one if "like" names it, and GetGpu makes
 * programs only when they are asked for. Property names are turned into small numbers by a table
 * that all shaders share.
 */
#include "engine/render/Shader.h"

#include <fmt/format.h>

#include <algorithm>
#include <deque>
#include <unordered_map>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/render/GpuProgram.h"
#include "engine/render/PropertyReader.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

// The keys of ids are views into the strings in names. A deque leaves its elements in place when
// it grows at the end; a vector would move them and break the views.
struct Names {
    std::unordered_map<std::string_view, int> ids;
    std::deque<std::string> names;
};

Names& TheNames() {
    static Names names;
    return names;
}

// Ways of mixing by the words that descriptions use.
struct Blending {
    const char* word;
    BlendFactor source, target;
};
constexpr Blending Blendings[] = {
    {"none", BlendFactor::One, BlendFactor::Zero},
    {"alpha", BlendFactor::SourceAlpha, BlendFactor::OneMinusSourceAlpha},
    {"premultiplied", BlendFactor::One, BlendFactor::OneMinusSourceAlpha},
    {"add", BlendFactor::SourceAlpha, BlendFactor::One},
};

}  // namespace

int PropertyId(std::string_view name) {
    Names& all = TheNames();
    const auto known = all.ids.find(name);
    if (known != all.ids.end()) return known->second;
    // The name is stored first so that the key views the stored copy, not the caller's text, which
    // may go away. The number is its position: the first name gets 0, the third 2.
    all.names.emplace_back(name);
    const int id = static_cast<int>(all.names.size()) - 1;
    all.ids.emplace(all.names.back(), id);
    return id;
}

// Both are defined here, where GpuProgram is a complete type, as the pointers in m_gpu need.
Shader::Shader() = default;
Shader::~Shader() = default;

std::shared_ptr<Shader> Shader::Find(const std::string& name) {
    auto found = Resources::Load<Shader>("Shaders/" + name);
    if (!found) Console::Error(fmt::format("there is no shader \"{}\"", name));
    return found;
}

// Made once and kept, so the reference stays valid.
const std::shared_ptr<Shader>& Shader::Fallback() {
    static const auto fallback = std::make_shared<Shader>();
    return fallback;
}

// Broken JSON gives null; a single wrong field is only reported, and the shader is returned with
// the rest.
std::shared_ptr<Shader> Shader::Parse(std::string_view text, const std::string& path) {
    const auto report = [&](const std::string& field, std::string_view problem) {
        Console::Error(fmt::format("{}.shader.json, {}: {}", path, field, problem));
    };
    std::string problem;
    Json json = ParseJson(text, &problem);
    if (json.is_discarded()) {
        Console::Error(fmt::format("{}.shader.json can't be read: {}", path, problem));
        return nullptr;
    }
    auto shader = std::make_shared<Shader>();
    struct Form {
        Shader& shader;
        std::string like, blend;
        void Describe(Fields& fields) {
            fields("like", like);
            // Must come right after "like" and before the other fields, so that what this file
            // says itself replaces what is taken over.
            if (const auto other = like.empty() ? nullptr : Find(like)) {
                shader.m_state = other->m_state;
                shader.m_program = other->m_program;
                shader.m_keywords = other->m_keywords;
                shader.m_properties = other->m_properties;
            }
            State& state = shader.m_state;
            fields("program", shader.m_program);
            fields("keywords", shader.m_keywords);
            fields("queue", state.queue);
            fields("blend", blend);
            fields("writesDepth", state.writesDepth);
            fields("testsDepth", state.testsDepth);
            fields("writesColor", state.writesColor);
            fields("bothSides", state.bothSides);
            fields("outline", state.hasOutline);
            fields("hidesItself", state.hidesItself);
        }
    } form{*shader, "", ""};
    Json properties = Json::object();
    if (const auto found = json.find("properties"); found != json.end()) {
        // Property names are free and Form has no field for them, so they are taken out before the
        // reader sees the object.
        properties = std::move(*found);
        json.erase(found);
    }
    JsonReader(json, report).Read(form);

    for (const auto& [name, value] : properties.items()) {
        // A property of the same name from "like" is replaced; the others stay.
        if (const auto read = ReadProperty(value))
            shader->m_properties[name] = *read;
        else
            report(name, "a number, a colour, a list of numbers or a text is expected");
    }
    // Without the word, the factors taken over from "like" or the defaults remain.
    if (form.blend.empty()) return shader;
    const auto way = std::find_if(std::begin(Blendings), std::end(Blendings),
                                  [&](const Blending& one) { return form.blend == one.word; });
    if (way == std::end(Blendings)) {
        report("blend", "there is no way of mixing named \"" + form.blend + "\"");
        return shader;
    }
    shader->m_state.sourceBlend = static_cast<int>(way->source);
    shader->m_state.targetBlend = static_cast<int>(way->target);
    return shader;
}

const GpuProgram& Shader::GetGpu(const std::vector<std::string>& keywords, bool outline) const {
    // With the outline and the keywords A and B the key is "OUTLINE A B". Order counts: B and A
    // make another entry. The shader's own keywords aren't in the key, as they are the same for
    // all its programs.
    std::string key = outline ? "OUTLINE" : "";
    for (const std::string& keyword : keywords) key += " " + keyword;
    auto& program = m_gpu[key];
    // A program that is no longer current is replaced in its place, so references to it from
    // earlier calls end here.
    if (!program || !program->IsCurrent()) {
        std::vector<std::string> words = m_keywords;
        words.insert(words.end(), keywords.begin(), keywords.end());
        if (outline) words.push_back("OUTLINE");
        program = std::make_unique<GpuProgram>(m_program, words, m_properties);
    }
    return *program;
}

}  // namespace engine
