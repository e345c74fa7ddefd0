#include "data/database/ChangeNotes.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <forward_list>
#include <unordered_map>
#include <utility>
#include <vector>

#include "data/database/DocumentValues.h"

namespace game {
namespace {

// A piece of a JSON text; an empty one stands for no value.
using Piece = std::string_view;

std::size_t SkipBetween(Piece text, std::size_t at) {
    return std::min(text.find_first_not_of(" \t\r\n,:", at), text.size());
}

// Where the value ends that begins there.
std::size_t EndOfValue(Piece text, std::size_t at) {
    int depth = 0;
    do {
        const char first = text[at++];
        if (first == '"') {
            while (at < text.size() && text[at] != '"') at += text[at] == '\\' ? 2 : 1;
            ++at;
        } else if (first == '{' || first == '[') {
            ++depth;
        } else if (first == '}' || first == ']') {
            --depth;
        } else if (depth == 0) {
            at = text.find_first_of(" \t\r\n,:]}", at);
        }
    } while (depth > 0 && at < text.size());
    return std::min(at, text.size());
}

DocumentValue Parse(Piece value) {
    return value.empty() ? std::nullopt : DocumentValues::Parse(std::string(value));
}

// The text that a quoted one stands for.
std::string Unquote(Piece quoted) {
    if (quoted.find("\\u") != quoted.npos) {
        const DocumentValue text = Parse(quoted);  // none in a damaged document
        return text ? text->ToString() : "";
    }
    constexpr Piece Escapes = "bfnrt", Meant = "\b\f\n\r\t";
    std::string text;
    text.reserve(quoted.size());
    for (std::size_t i = 1; i + 1 < quoted.size(); ++i) {
        if (quoted[i] != '\\') {
            text += quoted[i];
            continue;
        }
        const std::size_t escape = Escapes.find(quoted[++i]);
        text += escape == Escapes.npos ? quoted[i] : Meant[escape];
    }
    return text;
}

// What a value consists of, by keys that are still quoted.
class Parts {
public:
    explicit Parts(Piece value) {
        if (value.starts_with("\"{") || value.starts_with("\"[")) value = m_text = Unquote(value);
        if (value.starts_with('{')) ReadMembers(value);
        if (value.starts_with('[')) ReadEntries(value);
    }
    Parts(const Parts&) = delete;
    Parts& operator=(const Parts&) = delete;

    // A single value has none.
    bool AreThere() const { return m_areThere; }
    auto begin() const { return m_all.begin(); }
    auto end() const { return m_all.end(); }
    Piece operator[](Piece key) const {
        // Mostly they are asked for in their order.
        for (std::size_t i = 0; i < std::min(m_all.size(), Few); ++i) {
            const std::size_t next = (m_last + 1 + i) % m_all.size();
            if (m_all[next].first == key) return m_all[m_last = next].second;
        }
        if (m_all.size() <= Few) return {};
        for (; m_indexed < m_all.size(); ++m_indexed)
            m_index.emplace(m_all[m_indexed].first, m_indexed);
        const auto found = m_index.find(key);
        return found == m_index.end() ? Piece() : m_all[m_last = found->second].second;
    }
    void AddMissing(const Parts& others) {
        for (const auto& [key, value] : others)
            if ((*this)[key].empty()) m_all.emplace_back(key, value);
    }

private:
    void ReadMembers(Piece object) {
        m_all.reserve(32);
        std::size_t at = SkipBetween(object, 1);
        while (at < object.size() && object[at] == '"') {
            const std::size_t keyEnd = EndOfValue(object, at);
            const std::size_t value = SkipBetween(object, keyEnd);
            if (value == object.size()) break;
            const std::size_t end = EndOfValue(object, value);
            m_all.emplace_back(object.substr(at, keyEnd - at), object.substr(value, end - value));
            at = SkipBetween(object, end);
        }
        m_areThere = object.substr(at) == "}";
        if (!m_areThere) m_all.clear();
    }

    // Only of a list whose entries can be told from each other.
    void ReadEntries(Piece list) {
        for (std::size_t at = SkipBetween(list, 1); at < list.size() && list[at] != ']';) {
            const std::size_t end = EndOfValue(list, at);
            const Piece entry = list.substr(at, end - at);
            const std::string id = IdOf(entry);
            m_areThere = !id.empty() && (*this)[id].empty();
            if (!m_areThere) return m_all.clear();
            m_all.emplace_back(m_ids.emplace_front(id), entry);
            at = SkipBetween(list, end);
        }
    }

    // The same as DocumentValues::ById, quoted.
    static std::string IdOf(Piece entry) {
        if (entry.starts_with('"')) {
            const std::size_t begin = entry.find('|'), end = entry.find('|', begin + 1);
            if (end == entry.npos) return {};
            return fmt::format("\"{}\"", entry.substr(begin + 1, end - begin - 1));
        }
        if (!entry.starts_with('{')) return {};
        const Parts members(entry);
        for (const char* key : {R"("ID")", R"("id")", R"("itemConfigId")", R"("key")"})
            if (const Piece id = members[key]; id.starts_with('"') && id != R"("")") {
                Piece type = members[R"("type")"];
                if (type.starts_with('"')) type = type.substr(1, type.size() - 2);
                return fmt::format("\"{}:{}", type, id.substr(1));
            }
        return {};
    }

    static constexpr std::size_t Few = 64;  // are found fast enough without an index

    std::string m_text;
    std::forward_list<std::string> m_ids;
    std::vector<std::pair<Piece, Piece>> m_all;
    bool m_areThere = false;
    mutable std::size_t m_last = 0;
    mutable std::unordered_map<Piece, std::size_t> m_index;  // of so many of them
    mutable std::size_t m_indexed = 0;
};

// Writes the new notes.
class Noting {
public:
    // An empty time keeps the earlier ones.
    Noting(std::string& notes, std::string time) : m_text(notes), m_time(std::move(time)) {}

    void AddParts(const Parts& before, const Parts& after, Piece notes) {
        const Parts known(notes);
        const auto noteOf = [&](Piece key) { return known.AreThere() ? known[key] : notes; };
        const std::size_t start = m_text.size();
        const auto add = [&](Piece key, Piece from, Piece to, Piece note) {
            const std::size_t length = m_text.size();
            m_text.append(length == start ? "{" : ",").append(key).append(":");
            const std::size_t begin = m_text.size();
            Add(from, to, note);
            if (m_text.size() == begin) m_text.resize(length);
        };
        for (const auto& [key, value] : after) add(key, before[key], value, noteOf(key));
        // Also what was taken out, now or earlier.
        for (const auto& [key, value] : before)
            if (after[key].empty()) add(key, value, {}, noteOf(key));
        for (const auto& [key, note] : known)
            if (after[key].empty() && before[key].empty()) add(key, {}, {}, note);
        if (m_text.size() > start) m_text += '}';
    }

private:
    void Add(Piece before, Piece after, Piece notes) {
        if (before == after) {
            m_text += notes;
            return;
        }
        const Parts parts(after);
        if (parts.AreThere()) {
            const std::size_t start = m_text.size();
            AddParts(Parts(before), parts, notes);
            if (m_text.size() > start || !before.empty()) return;
        }
        if (IsSame(before, after))
            m_text += notes;
        else if (!m_time.empty())
            m_text += m_time;
        else
            m_text += notes.empty() ? Piece("0") : notes;
    }

    // However they are written.
    static bool IsSame(Piece one, Piece other) {
        // Nothing else can be written in several ways.
        const auto isPlain = [](Piece value) {
            return !value.starts_with('[') && value.find('\\') == value.npos;
        };
        if (isPlain(one) && isPlain(other)) return false;
        return DocumentValues::IsSame(Parse(one), Parse(other));
    }

    std::string& m_text;
    const std::string m_time;
};

}  // namespace

ChangeNotes::Time::Time(const std::string& note) {
    const Date::rep time = std::strtoll(note.c_str(), nullptr, 10);
    date = Date(Date::duration(std::abs(time)));
    isClockBehind = time < 0;
}

std::string ChangeNotes::Add(std::string_view notes, const Save& save, std::optional<Date> time,
                             bool isClockBehind) {
    Parts before(save.before);
    const Parts fresh(save.fresh);
    before.AddMissing(fresh);
    std::string changed;
    changed.reserve(notes.size() + 100);
    std::string text;
    if (time) text = (isClockBehind ? "-" : "") + std::to_string(time->time_since_epoch().count());
    Noting(changed, text).AddParts(before, Parts(save.after), notes);
    return changed.empty() ? "{}" : changed;
}

}  // namespace game
