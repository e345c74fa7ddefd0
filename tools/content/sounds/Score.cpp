/*
 * Mixes tones from PlayTone into effects and music. An effect is a one-channel buffer that grows
 * as its tones are added. A tune gets a Loop whose length is fixed beforehand by its count of
 * chords; Accompany and Sing add to it part by part, and Finish puts the echo on once the last
 * tone is in. Level then scales either result to its peak.
 */
#include "Score.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>
#include <stdexcept>

#include "Instruments.h"

namespace {

constexpr double Rate = Samples::Rate;

// How loud the loudest sample of every effect is, and of all music.
// Little voices are heard again and again, and stay in the background.
constexpr float EffectPeak = 0.7f, VoicePeak = 0.35f, MusicPeak = 0.34f;

// Raises quiet sound as well as lowering loud sound: with a loudest sample of 1.4 and a peak of
// 0.7, each value is halved. The floor of 0.0001 keeps silence from dividing by zero.
void Level(Samples& samples, float peak) {
    float loudest = 0.0001f;
    for (const float value : samples.values) loudest = std::max(loudest, std::abs(value));
    for (float& value : samples.values) value *= peak / loudest;
}

// Two channels that end where they begin: what rings on past the end is heard at the start.
class Loop {
public:
    explicit Loop(double seconds) : m_Frames(static_cast<std::size_t>(seconds * Rate)) {
        m_Dry.assign(m_Frames * 2, 0);
    }

    // side: 0 is left, 1 right
    void Play(const char* instrument, double pitch, double at, double seconds, double level,
              double side) {
        const std::vector<float> tone = PlayTone(instrument, pitch, pitch, seconds);
        // The square roots keep the summed power the same wherever the tone sits: side 0.5 gives
        // both channels 0.71 of the level. The side must stay within 0 to 1.
        const float left = static_cast<float>(level * std::sqrt(1 - side));
        const float right = static_cast<float>(level * std::sqrt(side));
        std::size_t frame = static_cast<std::size_t>(at * Rate) % m_Frames;
        for (const float value : tone) {
            m_Dry[frame * 2] += value * left;
            m_Dry[frame * 2 + 1] += value * right;
            // A tone longer than the loop goes round more than once and adds to itself.
            if (++frame == m_Frames) frame = 0;
        }
    }

    // With the sound of a small hall, which has to know the end already when the start comes.
    Samples Finish() const {
        struct Echo {
            std::size_t delay;
            float keep;
            std::vector<float> line;
            float soft = 0;
        };
        Samples result{2, m_Dry};
        for (std::size_t side = 0; side < 2; ++side) {
            std::vector<Echo> echoes;
            // These are about 38 to 58 milliseconds. Unequal lengths keep the repeats from falling
            // together, and 37 more frames on the right make the two sides differ.
            for (const std::size_t delay : {1687u, 1931u, 2213u, 2579u})
                echoes.push_back({delay + side * 37, 0.74f, {}, 0});
            for (Echo& echo : echoes) echo.line.assign(echo.delay, 0);
            // The first pass only fills the lines; the second is heard, so its start carries the
            // echo of the end. The count i runs on through both passes, because restarting it
            // would break the order in which the lines are read.
            for (std::size_t pass = 0, i = 0; pass < 2; ++pass) {
                for (std::size_t frame = 0; frame < m_Frames; ++frame, ++i) {
                    float wet = 0;
                    for (Echo& echo : echoes) {
                        // The slot still holds what went in delay frames ago, so it is read before
                        // it is replaced. Moving soft only 45% of the way dulls each repeat: a
                        // single 1 comes back as 1, and the next time begins at 0.45 * 0.74 =
                        // 0.33. With keep below 1 the echo dies away.
                        float& slot = echo.line[i % echo.delay];
                        echo.soft += 0.45f * (slot - echo.soft);
                        wet += slot;
                        slot = m_Dry[frame * 2 + side] + echo.soft * echo.keep;
                    }
                    if (pass == 1) result.values[frame * 2 + side] += wet * 0.09f;
                }
            }
        }
        return result;
    }

private:
    std::size_t m_Frames;
    std::vector<float> m_Dry;
};

double Key(double halfTones) {
    // 69 is the a at 440, and 12 more doubles it: 60 gives about 261.6.
    return 440 * std::pow(2.0, (halfTones - 69) / 12);
}

// The half tones of "Am" or "F", counted from the middle c = 60.
std::vector<int> ReadChord(const std::string& name) {
    // F to B lie below the middle c, so the grounds stay within 53 to 64 and chords don't leap
    // far.
    static const std::map<char, int> roots = {{'C', 60}, {'D', 62}, {'E', 64}, {'F', 53},
                                              {'G', 55}, {'A', 57}, {'B', 59}};
    const auto root = roots.find(name.at(0));
    if (root == roots.end()) throw std::runtime_error("no chord " + name);
    const std::string kind = name.substr(1);
    // "maj7" starts with m as well and must be kept from the minor third. "Am7" gives 57, 60, 64,
    // 67. For "F" the kind is empty, kind[0] is the closing zero, and the third is 4.
    const int third = kind[0] == 'm' && kind != "maj7" ? 3 : kind == "sus" ? 5 : 4;
    std::vector<int> keys = {root->second, root->second + third, root->second + 7};
    if (kind == "7" || kind == "m7") keys.push_back(root->second + 10);
    if (kind == "maj7") keys.push_back(root->second + 11);
    return keys;
}

struct Note {
    int key;  // 0: a rest
    double eighths;
};

std::vector<Note> ReadMelody(const std::string& text) {
    // The place of a letter is its distance from C in half tones: E stands at 4, F at 5.
    static const std::string letters = "C D EF G A B";
    std::vector<Note> notes;
    for (std::size_t i = 0; i < text.size();) {
        const char letter = text[i];
        if (letter == ' ') {
            ++i;
            continue;
        }
        Note note{0, 1};
        int shift = 0;
        // A sharp or flat holds for this one note, not for the rest of the bar as in ABC. "^f2"
        // gives 72 + 5 + 1 + 12 = 90 for 2 eighths.
        if (letter == '^') shift = 1, ++i;
        if (letter == '_') shift = -1, ++i;
        const char name = text.at(i++);
        if (name != 'z') {
            const auto step = letters.find(static_cast<char>(std::toupper(name)));
            if (step == std::string::npos)
                throw std::runtime_error("no note " + text.substr(i - 1));
            note.key = 72 + static_cast<int>(step) + shift + (std::islower(name) ? 12 : 0);
        }
        for (; i < text.size() && (text[i] == '\'' || text[i] == ','); ++i)
            note.key += text[i] == ',' ? -12 : 12;
        std::size_t taken = 0;
        if (i < text.size() && std::isdigit(text[i])) {
            // At most two characters are read, so that in "c4e2" the text "4e2" isn't taken for
            // 400.
            note.eighths = std::stod(text.substr(i, 2), &taken);
            i += taken;
        }
        // "c3/" lasts 1.5 eighths, "c/" half of one.
        if (i < text.size() && text[i] == '/') note.eighths /= 2, ++i;
        notes.push_back(note);
    }
    return notes;
}

// What the harp, the bass and the small drum do in a bar: which tone of the chord in which eighth.
struct Style {
    // Accompany reads one character of each text for every eighth of the bar, so a style has to be
    // as long as the tune's bar: eight for four quarters, six for three.
    const char* harp;  // 1 to 4 name the chord's tones, 5 is the first an octave up, "." is silence
    const char* bass;  // 1 the chord's ground, 5 its fifth
    const char* drum;  // x a shaker, w a tap on wood
    double strings;
};

const Style& FindStyle(const std::string& name) {
    static const std::map<std::string, Style> styles = {
        {"still", {"........", "1.......", "........", 0.15}},
        {"drops", {"1...5...", "........", "........", 0.12}},
        {"flow", {"12353532", "1.......", "........", 0.1}},
        {"soft", {"1.325.32", "1.......", "........", 0.11}},
        {"merry", {"1.3.5.3.", "1...5...", "..x...x.", 0.07}},
        {"skip", {"..3...3.", "1...5...", "x.w.x.ww", 0.06}},
        {"dance", {"1.2351.3", "1..15...", "x.xwx.xw", 0.07}},
        {"waltz", {"..3.3.", "1.....", "......", 0.10}},
        {"lilt", {"123532", "1.....", "..x.x.", 0.08}},
    };
    const auto found = styles.find(name);
    if (found == styles.end()) throw std::runtime_error("no style " + name);
    return found->second;
}

void Accompany(Loop& loop, const Tune::Part& part, double start, double eighth, std::size_t slots) {
    const Style& style = FindStyle(part.style);
    const double bar = eighth * static_cast<double>(slots);
    for (const std::string& name : part.chords) {
        const std::vector<int> chord = ReadChord(name);
        // Lasting 1.2 bars, each chord overlaps the next. The tones spread from side 0.25 to 0.76
        // when there are four.
        for (std::size_t k = 0; k < chord.size(); ++k)
            loop.Play("strings", Key(chord[k]), start, bar * 1.2, style.strings * part.level,
                      0.25 + 0.17 * static_cast<double>(k));
        for (std::size_t k = 0; k < slots; ++k) {
            const double at = start + eighth * static_cast<double>(k);
            if (const char tone = style.harp[k]; tone != '.') {
                const std::size_t index = static_cast<std::size_t>(tone - '1');
                // A chord of three tones has no fourth, so "4" gives the octave there, as "5"
                // does.
                const int key = index < chord.size() ? chord[index] : chord[0] + 12;
                loop.Play("harp", Key(key + 12), at, 0.9, 0.15 * part.level, 0.7);
            }
            // The fifth is taken below the ground, not above: over C it is 60 - 12 - 5 = 43, a G.
            if (const char tone = style.bass[k]; tone != '.')
                loop.Play("bass", Key(chord[0] - 12 - (tone == '5' ? 5 : 0)), at, 1.1,
                          0.3 * part.level, 0.45);
            // The drum keeps its loudness whatever the part's level is.
            if (style.drum[k] == 'x') loop.Play("shaker", 7000, at, 0.08, 0.035, 0.6);
            if (style.drum[k] == 'w') loop.Play("wood", 880, at, 0.15, 0.05, 0.35);
        }
        start += bar;
    }
}

// The melody. What is blown lasts as long as its note, the rest rings on.
void Sing(Loop& loop, const Tune::Part& part, double start, double eighth, std::size_t slots) {
    const bool isBlown = part.lead == "flute" || part.lead == "strings";
    std::size_t bars = 0;
    for (const std::string& line : part.melody) {
        std::istringstream parts(line);
        // A line may end in "|", as getline gives no empty text after it.
        for (std::string text; std::getline(parts, text, '|'); ++bars) {
            double place = 0;
            for (const Note& note : ReadMelody(text)) {
                // Counted from the start of the part: with 8 slots, the third eighth of the second
                // bar is 8 + 2 = 10 eighths in.
                const double at = start + eighth * (static_cast<double>(bars * slots) + place);
                // The first beat of a bar is a little stronger, as a hand would play it.
                if (note.key)
                    loop.Play(part.lead.c_str(), Key(note.key), at,
                              isBlown ? note.eighths * eighth + 0.12 : 1.6,
                              (place > 0 ? 0.4 : 0.46) * part.level, 0.5);
                place += note.eighths;
            }
            if (std::abs(place - static_cast<double>(slots)) > 0.01)
                throw std::runtime_error("not a whole bar: " + text);
        }
    }
    // Holds for a part with a silent lead too, which needs bars of rests such as "z8".
    if (bars != part.chords.size())
        throw std::runtime_error(std::to_string(bars) + " bars of melody over " +
                                 std::to_string(part.chords.size()) + " of chords");
}

}  // namespace

Samples PlayEffect(const std::vector<std::string>& tones, bool loops) {
    Samples result;
    float peak = EffectPeak;
    for (const std::string& text : tones) {
        std::istringstream stream(text);
        std::string instrument, pitchName;
        stream >> instrument >> pitchName;
        // One voice among the tones is enough to lower the whole effect.
        if (instrument == "voice") peak = VoicePeak;
        const double pitch = ReadPitch(pitchName);
        std::map<std::string, double> facts = {{"at", 0}, {"for", 0.4}, {"vol", 1}, {"to", pitch}};
        for (std::string word; stream >> word;) {
            const auto equals = word.find('=');
            const std::string name = word.substr(0, equals);
            if (!facts.count(name)) throw std::runtime_error("unknown word " + word);
            // ReadPitch serves for all facts, since it takes plain numbers as they are and notes
            // as in "to=e6".
            facts[name] = ReadPitch(word.substr(equals + 1));
        }
        const std::vector<float> tone = PlayTone(instrument, pitch, facts["to"], facts["for"]);
        const auto first = static_cast<std::size_t>(facts["at"] * Rate);
        // Tones may overlap and come in any order, so the buffer grows when needed and never
        // shrinks here.
        result.values.resize(std::max(result.values.size(), first + tone.size()), 0);
        for (std::size_t i = 0; i < tone.size(); ++i)
            result.values[first + i] += tone[i] * static_cast<float>(facts["vol"]);
    }
    if (loops) {
        // Of 50000 samples 30000 stay, and the last 20000 are added to the first. Sample 30000
        // lands on 0, so the jump back to the start carries straight on.
        const std::size_t length = result.values.size() * 3 / 5;
        for (std::size_t i = length; i < result.values.size(); ++i)
            result.values[i - length] += result.values[i];
        result.values.resize(length);
    }
    // Has to follow the folding, which can make the start louder. It also means that "vol" only
    // weighs tones against each other.
    Level(result, peak);
    return result;
}

Samples PlayTune(const Tune& tune) {
    // At tempo 100 an eighth lasts 0.3 seconds, and a bar of four quarters 2.4.
    const double eighth = 30 / tune.tempo, bar = eighth * 2 * tune.quarters;
    std::size_t bars = 0;
    for (const Tune::Part& part : tune.parts) bars += part.chords.size();
    Loop loop(bar * static_cast<double>(bars));
    double start = 0;
    for (const Tune::Part& part : tune.parts) {
        Accompany(loop, part, start, eighth, static_cast<std::size_t>(2 * tune.quarters));
        Sing(loop, part, start, eighth, static_cast<std::size_t>(2 * tune.quarters));
        start += bar * static_cast<double>(part.chords.size());
    }
    Samples result = loop.Finish();
    Level(result, MusicPeak);
    return result;
}
