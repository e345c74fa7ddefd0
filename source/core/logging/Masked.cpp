/*
 * Copies a text with stars in place of personal values. Masking walks it once from left to right:
 * m_result holds the outcome for all that lies before m_at, and CopyTo and Hide move both on. Run
 * takes whole words. After a personal key with a colon or equals sign it hides the value, whose
 * end depends on its form: quoted, in brackets or plain. In a path it hides the part after
 * "players/".
 */
#include "core/logging/Masked.h"

#include <algorithm>
#include <array>
#include <cctype>

namespace game {
namespace {

constexpr std::string_view Mask = "***";

// In small letters.
constexpr std::array PersonalKeys = {"id",
                                     "name",
                                     "image",
                                     "email",
                                     "token",
                                     "playerid",
                                     "playername",
                                     "playeremail",
                                     "playerimage",
                                     "profileimage",
                                     "userid",
                                     "username",
                                     "usertoken",
                                     "socialtoken",
                                     "photourl",
                                     "facebookid",
                                     "facebookname",
                                     "gamecenterid",
                                     "googleplayid",
                                     "googleplayeid",
                                     "registertoken",
                                     "sender",
                                     "receiver",
                                     "requestnetworkid",
                                     "socialnetworks"};

// The underscore belongs to the word, so "my_id" doesn't match the key "id". Without the cast a
// negative char would be undefined for isalnum.
bool IsWordLetter(char c) {
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_';
}

bool IsPersonal(std::string_view word) {
    return std::any_of(PersonalKeys.begin(), PersonalKeys.end(), [&](std::string_view key) {
        // Only the word is put in small letters, so a key with a capital would never match. The
        // lengths must be equal too.
        return std::equal(word.begin(), word.end(), key.begin(), key.end(), [](char a, char b) {
            return std::tolower(static_cast<unsigned char>(a)) == b;
        });
    });
}

// Holds only a view, so the text must outlive it. Run moves the result out and serves once.
class Masking {
public:
    explicit Masking(std::string_view text) : m_text(text) {}

    std::string Run() {
        while (m_at < m_text.size()) {
            if (!IsWordLetter(m_text[m_at])) {
                m_result += m_text[m_at++];
                continue;
            }
            const std::size_t end = EndOfWord(m_at);
            const std::string_view word = m_text.substr(m_at, end - m_at);
            CopyTo(end);
            if (word == "players" && At(end) == '/')
                HidePlayerInPath(end + 1);
            else if (const std::size_t value = IsPersonal(word) ? ValueAfter(end) : 0)
                HideValue(value);
        }
        return std::move(m_result);
    }

private:
    // Past the end this gives a zero character, neither word letter nor separator, so the scans
    // stop there.
    char At(std::size_t place) const { return place < m_text.size() ? m_text[place] : '\0'; }
    void CopyTo(std::size_t end) {
        m_result += m_text.substr(m_at, end - m_at);
        m_at = end;
    }
    std::size_t Skip(std::size_t place, std::string_view letters) const {
        return std::min(m_text.find_first_not_of(letters, place), m_text.size());
    }
    std::size_t EndOfWord(std::size_t place) const {
        while (IsWordLetter(At(place))) ++place;
        return place;
    }

    // Where the value of a key begins that ends here; 0 when it is no key.
    std::size_t ValueAfter(std::size_t endOfKey) const {
        // Passes over the closing quote of a key, escaped or not. A value can't begin at 0, since
        // key and separator come before it.
        const std::size_t separator = Skip(endOfKey, "\\\" ");
        if (At(separator) != ':' && At(separator) != '=') return 0;
        return Skip(separator + 1, " ");
    }

    void HidePlayerInPath(std::size_t begin) {
        const std::size_t end = std::min(m_text.find_first_of("/?& \n\"", begin), m_text.size());
        CopyTo(begin);
        if (m_text.substr(begin, end - begin) == "login") return;
        Hide(end);
    }
    void HideValue(std::size_t begin) {
        CopyTo(begin);
        // The backslashes before the opening quote tell how deeply the text is nested. The quotes
        // go with the value: "name":"Ann" becomes "name":***.
        const std::size_t quote = Skip(begin, "\\");
        if (At(quote) == '"')
            Hide(EndOfQuoted(quote, quote - begin));
        else if (At(begin) == '{' || At(begin) == '[')
            Hide(EndOfContainer(begin));
        else
            Hide(EndOfPlain(begin));
    }
    void Hide(std::size_t end) {
        // An empty value gets no stars.
        if (end > m_at) m_result += Mask;
        m_at = end;
    }

    // A text inside a text has its quotes escaped, once more for each level.
    std::size_t EndOfQuoted(std::size_t quote, std::size_t escapes) const {
        for (std::size_t end = m_text.find('"', quote + 1); end != m_text.npos;
             end = m_text.find('"', end + 1)) {
            std::size_t before = 0;
            while (m_text[end - 1 - before] == '\\') ++before;
            // Without escapes, an even number of backslashes closes the text, so the quote in a\"b
            // is passed over. With one escape the divisor is 4: 1 or 5 backslashes close it, 3
            // don't.
            if (before % (2 * (escapes + 1)) == escapes) return end + 1;
        }
        return m_text.size();
    }
    std::size_t EndOfContainer(std::size_t begin) const {
        // Both kinds of brackets share one depth: {"a":[1]} goes 1, 2, 1, 0. If it never comes
        // back to 0, all the rest is hidden.
        int depth = 0;
        for (std::size_t place = begin; place < m_text.size(); ++place) {
            const char c = m_text[place];
            if (c == '{' || c == '[') ++depth;
            if ((c == '}' || c == ']') && --depth == 0) return place + 1;
        }
        return m_text.size();
    }
    // Without quotes a value may hold blanks and commas: it ends where the next key begins.
    std::size_t EndOfPlain(std::size_t begin) const {
        for (std::size_t place = begin; place < m_text.size(); ++place) {
            const char c = m_text[place];
            if (c == '&' || c == '\n' || c == '}' || c == ']') return place;
            if (c != ',' && c != ' ') continue;
            const std::size_t word = Skip(place, ", \\\"(");
            const std::size_t end = EndOfWord(word);
            // Any word with a separator counts as a key, personal or not. In "name: Ann Lee,
            // score=5" the blank leads to Lee, which has none, so the walk goes on; the comma
            // leads to score, and the value ends before that comma.
            if (end > word && ValueAfter(end)) return place;
            place = end - 1;  // what was passed over leads to the same word
        }
        return m_text.size();
    }

    std::string_view m_text;
    std::size_t m_at = 0;
    std::string m_result;
};

}  // namespace

std::string Masked(std::string_view text) {
    return Masking(text).Run();
}

}  // namespace game
