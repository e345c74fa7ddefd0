/*
 * Reads text files of sketches and paints them onto an Easel. The constructor runs each file
 * through Read, ReadLine and Add, which shelve a sketch by its name: with a slash it is a picture,
 * without one a part for others to use. The lines stay raw text until Draw fills in the "$" words
 * and lets ReadStep turn each into a Step, because the words can differ from one use to the next.
 * Paint prepares the easel, its layers and its rim, then calls Draw, which calls itself for a
 * sketch that uses another.
 */
#include "Sketchbook.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <random>
#include <set>
#include <sstream>
#include <stdexcept>

#include "Shapes.h"

namespace {

using Words = std::vector<std::string>;

Words Split(const std::string& text) {
    std::istringstream stream(text);
    Words words;
    for (std::string word; stream >> word;) words.push_back(word);
    return words;
}

std::string Trim(const std::string& text) {
    const auto from = text.find_first_not_of(" \t"), to = text.find_last_not_of(" \t");
    return from == std::string::npos ? "" : text.substr(from, to - from + 1);
}

// "$2" becomes the second word; a word that isn't there is left as it is.
std::string Fill(std::string text, const Words& words) {
    for (std::size_t at = 0; (at = text.find('$', at)) != std::string::npos; ++at) {
        // One character is read after "$", so "$12" is the first word followed by a 2. A character
        // before '1', as in "$0", wraps to a huge index and is left as it is.
        const std::size_t index = static_cast<std::size_t>(text.at(at + 1) - '1');
        if (index < words.size()) text.replace(at, 2, words[index]);
    }
    return text;
}

double Number(const std::string& word) {
    std::size_t end = 0;
    double value = 0;
    try {
        // stod stops at the first character it can't read, so "12px" is caught by comparing end
        // with the size. A word it throws on leaves end at 0, which is why the empty word needs a
        // test of its own. The exception must not escape: Draw would take a std::out_of_range for
        // missing words.
        value = std::stod(word, &end);
    } catch (const std::exception&) {
    }
    if (end != word.size() || word.empty()) throw std::runtime_error("not a number: " + word);
    return value;
}

Colour NamedColour(const std::string& name) {
    static const std::map<std::string, Colour> names = {
        {"white", palette::White},
        {"pale", palette::PinkPale},
        {"pink", palette::Pink},
        {"deep", palette::PinkDeep},
        {"leaf", palette::Leaf},
        {"sky", palette::Sky},
        {"lilac", palette::Lilac},
        {"sun", palette::Sun},
        {"peach", palette::Peach},
        {"ink", palette::Ink},
        {"panel", palette::Panel},
        {"shade", palette::SkinShadow},
        {"skin", palette::Skins[0]},
        {"skin2", palette::Skins[1]},
        {"skin3", palette::Skins[2]},
        {"skin4", palette::Skins[3]},
        {"brown", palette::Skins[3].Mix(palette::Ink, 0.25f)},
    };
    if (name.size() == 7 && name[0] == '#')
        return Colour::Hex(static_cast<std::uint32_t>(std::stoul(name.substr(1), nullptr, 16)));
    const auto found = names.find(name);
    if (found == names.end()) throw std::runtime_error("unknown word: " + name);
    return found->second;
}

// "pink", "pink+white" (half and half), "pink+white:80" (80 parts of white), "pink@50" (half
// clear). More can be mixed in, one after the other.
Colour ReadColour(const std::string& text) {
    // Cut off first, as the clearness belongs to the whole mix: "pink+white:80@50" mixes in 0.8 of
    // white and then sets a to 0.5.
    const auto at = text.find('@');
    std::istringstream parts(text.substr(0, at));
    std::string part;
    std::getline(parts, part, '+');
    Colour colour = NamedColour(part);
    while (std::getline(parts, part, '+')) {
        const auto colon = part.find(':');
        const double share = colon == std::string::npos ? 50 : Number(part.substr(colon + 1));
        colour = colour.Mix(NamedColour(part.substr(0, colon)), static_cast<float>(share / 100));
    }
    if (at != std::string::npos) colour.a = static_cast<float>(Number(text.substr(at + 1)) / 100);
    return colour;
}

// cairo applies the step added last first: a point is moved by -x -y, turned, then moved back, so
// that x y itself stays where it is.
cairo_matrix_t Around(double x, double y, double degrees) {
    cairo_matrix_t matrix;
    cairo_matrix_init_translate(&matrix, x, y);
    cairo_matrix_rotate(&matrix, degrees * 3.14159265358979 / 180);
    cairo_matrix_translate(&matrix, -x, -y);
    return matrix;
}

cairo_matrix_t Shift(double x, double y) {
    cairo_matrix_t matrix;
    cairo_matrix_init_translate(&matrix, x, y);
    return matrix;
}

// One line of a sketch, understood.
struct Step {
    std::vector<cairo_matrix_t> places;
    Easel::Paste paste;
    Easel::Path path;
    std::string used;  // or another sketch
    Words words;
};

// Every place becomes several. What is written first comes last: "mirror turn" mirrors what is
// turned.
void Multiply(std::vector<cairo_matrix_t>& places, const std::vector<cairo_matrix_t>& by) {
    std::vector<cairo_matrix_t> all;
    for (const auto& outer : places)
        for (const auto& inner : by) {
            cairo_matrix_t both;
            // cairo applies the first factor first, so inner works on the shape and outer on the
            // result. Two places from "mirror" and three from "repeat" make six.
            cairo_matrix_multiply(&both, &inner, &outer);
            all.push_back(both);
        }
    places = all;
}

// The words before a shape that say where, and how often, it is drawn. Tells how many it took.
std::size_t ReadPlace(const Words& words, std::size_t i, double width, Step& step) {
    const auto number = [&](std::size_t offset) { return Number(words.at(i + offset)); };
    std::vector<cairo_matrix_t> places;
    if (words[i] == "turn") {  // degrees x y
        Multiply(step.places, {Around(number(2), number(3), number(1))});
        return 4;
    }
    if (words[i] == "repeat") {  // times dx dy
        // k starts at 0, so the first copy stays where it is: "repeat 3 10 0" shifts by 0, 10 and
        // 20.
        for (int k = 0; k < number(1); ++k) places.push_back(Shift(k * number(2), k * number(3)));
        Multiply(step.places, places);
        return 4;
    }
    if (words[i] == "around") {  // times x y
        for (int k = 0; k < number(1); ++k)
            places.push_back(Around(number(2), number(3), k * 360 / number(1)));
        Multiply(step.places, places);
        return 4;
    }
    if (words[i] == "scatter") {  // times seed x y width height, for shapes around 0 0
        // The seed fixes the drawing: the standard lays down what std::mt19937 yields, and a plain
        // remainder doesn't vary between libraries as the standard distributions may. The order of
        // the draws counts too, first the turn and then the height of each copy.
        std::mt19937 random(static_cast<unsigned>(number(2)));
        const auto draw = [&] { return static_cast<double>(random() % 10000) / 10000; };
        for (int k = 0; k < number(1); ++k) {
            // Even columns in mixed order, so that nothing lies on one heap.
            const double column = std::fmod(k * 0.618034, 1.0);
            cairo_matrix_t turn = Around(0, 0, draw() * 360), place;
            const cairo_matrix_t shift =
                Shift(number(3) + column * number(5), number(4) + draw() * number(6));
            // The turn comes first, about the shape's own 0 0; after the shift it would swing the
            // shape out of its place.
            cairo_matrix_multiply(&place, &turn, &shift);
            places.push_back(place);
        }
        Multiply(step.places, places);
        return 7;
    }
    if (words[i] == "mirror" || words[i] == "flip") {
        if (words[i] == "mirror") places.push_back(Shift(0, 0));
        cairo_matrix_t flipped;
        // x becomes width - x: in a sketch 100 wide, 20 goes to 80. "mirror" keeps the original
        // beside it, "flip" does not.
        cairo_matrix_init(&flipped, -1, 0, 0, 1, width, 0);
        places.push_back(flipped);
        Multiply(step.places, places);
        return 1;
    }
    return 0;
}

Step ReadStep(const std::string& line, double width) {
    const Words words = Split(line);
    Step step;
    step.places = {Shift(0, 0)};
    // The words before the shape may come in any order; the first "use", "text" or shape word
    // takes the rest of the line and ends it. Colours are tried last, because ReadColour throws
    // for whatever it doesn't know.
    for (std::size_t i = 0; i < words.size();) {
        const std::string& word = words[i];
        if (const std::size_t taken = ReadPlace(words, i, width, step)) {
            i += taken;
        } else if (word == "use") {
            step.used = words.at(i + 1);
            step.words.assign(words.begin() + static_cast<std::ptrdiff_t>(i) + 2, words.end());
            return step;
        } else if (word == "text") {  // size x y letters
            // Taking the last of the four with at() first proves that the other three exist. Lines
            // are split at blanks, so a text has to write them as "_".
            std::string text = words.at(i + 4);
            std::replace(text.begin(), text.end(), '_', ' ');
            step.path =
                MakeText(Number(words[i + 1]), Number(words[i + 2]), Number(words[i + 3]), text);
            return step;
        } else if (IsShape(word)) {
            std::vector<double> numbers;
            while (++i < words.size()) numbers.push_back(Number(words[i]));
            step.path = MakeShape(word, numbers, step.paste);
            return step;
        } else if (word == "flat" || word == "bare" || word == "in") {
            (word == "flat"   ? step.paste.flat
             : word == "bare" ? step.paste.bare
                              : step.paste.inside) = true;
            ++i;
        } else if (word == "blur") {
            step.paste.blur = Number(words.at(i + 1));
            i += 2;
        } else {
            // "pink>white" runs from top to bottom; a single colour serves as both.
            const auto run = word.find('>');
            step.paste.top = ReadColour(word.substr(0, run));
            step.paste.bottom =
                run == std::string::npos ? step.paste.top : ReadColour(word.substr(run + 1));
            ++i;
        }
    }
    throw std::runtime_error("no shape");
}

// The words that "use" hands on: those after its four numbers, then what the other sketch has
// itself.
Words HandOn(const Words& use, const Sketchbook::Sketch& other) {
    // With "use tree 10 20 1 0 pink" and a tree whose own words are "leaf sun", the result is
    // "pink sun". Scale and turn must be written out before a word can be handed on.
    Words given(use.begin() + std::min<std::ptrdiff_t>(4, std::ssize(use)), use.end());
    for (std::size_t i = given.size(); i < other.words.size(); ++i) given.push_back(other.words[i]);
    return given;
}

double Option(const Sketchbook::Sketch& sketch, const std::string& name, double otherwise) {
    const auto found = sketch.options.find(name);
    return found == sketch.options.end() ? otherwise : Number(found->second);
}

// The words before the first stroke "|"; the shapes after it are added to the lines.
Words SplitBody(const Sketchbook::Line& line, std::vector<Sketchbook::Line>& lines) {
    std::istringstream parts(line.text);
    std::string words, part;
    std::getline(parts, words, '|');
    while (std::getline(parts, part, '|')) lines.push_back({Trim(part), line.place});
    return Split(words);
}

Sketchbook::Entry ReadHeading(const Sketchbook::Line& line) {
    Sketchbook::Entry entry;
    const Words words = SplitBody(line, entry.sketch.lines);
    if (words.size() < 3) throw std::runtime_error("a heading has a name, a width and a height");
    entry.name = words[0];
    entry.sketch.width = Number(words[1]);
    entry.sketch.height = Number(words[2]);
    for (std::size_t i = 3; i < words.size(); ++i) {
        const auto equals = words[i].find('=');
        if (equals == std::string::npos)
            entry.sketch.words.push_back(words[i]);
        else
            entry.sketch.options[words[i].substr(0, equals)] = words[i].substr(equals + 1);
    }
    return entry;
}

// A row of a table: its first word completes the name, the others stand for $1, $2 ...
Sketchbook::Entry ReadRow(const Sketchbook::Line& line, const Sketchbook::Entry& heading) {
    Sketchbook::Entry entry = heading;
    const Words words = SplitBody(line, entry.sketch.lines);
    entry.name.replace(entry.name.find('*'), 1, words.at(0));
    Words& own = entry.sketch.words;
    // Under the heading "cup-* 40 40 pink white" the row "tea sky" becomes cup-tea with the words
    // "sky white": what a row leaves out keeps the heading's word. For a row without words at(0)
    // has already thrown, so size() - 1 can't wrap.
    own.resize(std::max(own.size(), words.size() - 1));
    std::copy(words.begin() + 1, words.end(), own.begin());
    return entry;
}

}  // namespace

Sketchbook::Sketchbook(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".txt") files.push_back(entry.path());
    // The iterator has no fixed order; sorting makes the reading, and the place named for a
    // duplicate, the same everywhere.
    std::sort(files.begin(), files.end());
    for (const auto& file : files) Read(file);
}

void Sketchbook::Add(const std::string& name, const Sketch& sketch) {
    auto& shelf = name.find('/') == std::string::npos ? m_Sketches : m_Pictures;
    const auto [place, isNew] = shelf.emplace(name, sketch);
    if (!isNew) throw std::runtime_error("there are two " + name);
    // A std::map doesn't move its entries, so the pointer holds while others are added.
    m_Last = &place->second;
}

void Sketchbook::ReadLine(const Line& line, Entry& heading) {
    // Only a space marks a line as belonging to the heading above. A table's heading isn't shelved
    // itself, just its rows.
    if (line.text[0] != ' ') {
        heading = ReadHeading(line);
        if (!heading.IsTable()) Add(heading.name, heading.sketch);
    } else if (heading.IsTable()) {
        const Entry row = ReadRow(line, heading);
        Add(row.name, row.sketch);
    } else if (m_Last) {
        m_Last->lines.push_back({Trim(line.text), line.place});
    }
}

void Sketchbook::Read(const std::filesystem::path& path) {
    std::ifstream file(path);
    Entry heading;
    int number = 0;
    for (std::string text; std::getline(file, text);) {
        // Skipped lines count too, so that place matches the file.
        ++number;
        if (Trim(text).empty() || text[0] == '-') continue;
        const std::string place = path.filename().string() + ":" + std::to_string(number);
        try {
            ReadLine({text, place}, heading);
        } catch (const std::exception& error) {
            throw std::runtime_error(place + ": " + error.what());
        }
    }
}

const Sketchbook::Sketch& Sketchbook::Find(const std::string& name) const {
    const auto found = m_Sketches.find(name);
    if (found == m_Sketches.end()) throw std::runtime_error("no sketch " + name);
    return found->second;
}

std::vector<std::string> Sketchbook::Layers(const Sketch& sketch) {
    std::vector<std::string> layers;
    const auto found = sketch.options.find("layers");
    std::istringstream names(found == sketch.options.end() ? "" : found->second);
    for (std::string name; std::getline(names, name, ',');) layers.push_back(name);
    return layers;
}

std::string Sketchbook::Text(const Sketch& sketch) const {
    std::string text;
    for (const std::string& layer : Layers(sketch)) text += Text(m_Pictures.at(layer));
    std::set<std::string> seen;
    const auto add = [&](const auto& self, const Sketch& part, const Words& words) -> void {
        text += std::to_string(part.width) + ' ' + std::to_string(part.height) + '\n';
        for (const auto& [name, value] : part.options) text += name + '=' + value + ' ';
        for (const Line& raw : part.lines) {
            const std::string line = Fill(raw.text, words);
            text += line + '\n';
            const Words parts = Split(line);
            const auto use = std::find(parts.begin(), parts.end(), "use");
            // Less than 2 covers both a line without "use" and a "use" without a name. The same
            // filled line leads to the same sketch with the same words, so it is followed once;
            // this also stops a ring of sketches as soon as a line repeats.
            if (parts.end() - use < 2 || !seen.insert(line).second) continue;
            // An unknown name is passed over here; Draw is what reports it.
            if (const auto found = m_Sketches.find(*(use + 1)); found != m_Sketches.end())
                self(self, found->second, HandOn({use + 2, parts.end()}, found->second));
        }
    };
    add(add, sketch, sketch.words);
    return text;
}

void Sketchbook::Draw(Easel& easel, const Sketch& sketch, const Words& words,
                      const Layer& layer) const {
    std::vector<Step> steps;
    for (const Line& line : sketch.lines) {
        const std::string filled = Fill(line.text, words);
        const auto fail = [&](const char* why) {
            throw std::runtime_error(line.place + ": " + why + " in: " + filled);
        };
        try {
            steps.push_back(ReadStep(filled, sketch.width));
            // Looked up just to fail inside the try, so that an unknown sketch is reported with
            // the place of the line that uses it.
            if (!steps.back().used.empty()) Find(steps.back().used);
        } catch (const std::out_of_range&) {
            // Comes from at() when a line ends too early. This catch must stand before the wider
            // one, which would pass on the library's own message.
            fail("words are missing");
        } catch (const std::exception& error) {
            fail(error.what());
        }
    }
    cairo_t* pen = easel.Pen();
    const auto everywhere = [&](const Step& step, const auto& draw) {
        for (const cairo_matrix_t& place : step.places) {
            cairo_save(pen);
            cairo_transform(pen, &place);
            draw();
            cairo_restore(pen);
        }
    };
    // All lines are read by now, and all outlines of this sketch come before its first shape, so
    // none of them lies on top of a neighbour. A used sketch does the same when its turn comes.
    // With a layer there is no outline pass.
    for (const Step& step : steps)
        if (step.path && !layer) everywhere(step, [&] { easel.Outline(step.path, step.paste); });
    for (const Step& step : steps) {
        if (step.path) {
            everywhere(step, [&] {
                layer ? layer(step.path, step.paste) : easel.Shape(step.path, step.paste);
            });
            continue;
        }
        // use NAME x y [scale] [turn] [words]: the middle of the other sketch comes to x y.
        const Sketch& other = Find(step.used);
        const auto number = [&](std::size_t i, double otherwise) {
            return i < step.words.size() ? Number(step.words[i]) : otherwise;
        };
        const Words given = HandOn(step.words, other);
        everywhere(step, [&] {
            // cairo applies the last call first: middle to 0 0, scale, turn, move. A sketch of 40
            // by 20 used at 100 50 with scale 2 has its corner 0 0 at 60 30.
            cairo_translate(pen, number(0, 0), number(1, 0));
            cairo_rotate(pen, number(3, 0) * 3.14159265358979 / 180);
            cairo_scale(pen, number(2, 1), number(2, 1));
            cairo_translate(pen, -other.width / 2, -other.height / 2);
            Draw(easel, other, given, layer);
        });
    }
}

void Sketchbook::Make(const std::string& name, const std::filesystem::path& target) const {
    Paint(m_Pictures.at(name))->Write(target);
}

std::unique_ptr<Easel> Sketchbook::Paint(const Sketch& sketch) const {
    // Room added on both sides: with width 100 and wide 10 the easel is 120 across and the shift
    // below puts x 0 at 10, while "mirror" still reckons with 100.
    const double wide = Option(sketch, "wide", 0);
    auto made =
        std::make_unique<Easel>(sketch.width + 2 * wide, sketch.height, Option(sketch, "px", 2),
                                Option(sketch, "ink", 2.2), Option(sketch, "fade", 0) / 100);
    Easel& easel = *made;
    for (const std::string& layer : Layers(sketch)) easel.Lay(*Paint(m_Pictures.at(layer)));
    cairo_translate(easel.Pen(), wide, 0);
    if (const double rim = Option(sketch, "rim", 0); rim > 0) {
        const auto band = [&](double width, Colour colour) {
            Draw(easel, sketch, sketch.words,
                 [&, width, colour](const auto& path, const auto& paste) {
                     easel.Rim(path, paste, width, colour);
                 });
        };
        // The pink band goes first and is 1.2 wider, so that it shows as an edge around the white
        // one; the picture itself follows on top.
        band(rim + 1.2, palette::Pink);
        band(rim, palette::White);
    }
    Draw(easel, sketch, sketch.words);
    return made;
}
