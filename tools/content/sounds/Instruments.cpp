/*
 * Makes the samples of one tone from an instrument's name, a pitch, an end pitch and a length.
 * PlayTone picks the function: the struck instruments share Strike, which sums fading partials,
 * the noisy ones share Air, which filters noise, and those with a moving pitch hand Make a
 * function of time. Phases are counted in whole turns, which Sine makes into values. Random
 * numbers are seeded from the tone itself, so the same tone gives the same samples each time.
 */
#include "Instruments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <random>
#include <stdexcept>

#include "Ogg.h"

namespace {

constexpr double Rate = Samples::Rate;
constexpr double Turn = 2 * 3.14159265358979;

// Slide, Voice and Air glide from pitch to the pitch in "to"; the others ignore it. Gliding takes
// powers of to / pitch, so both must be above zero there.
struct Tone {
    double pitch, to, seconds;
};

// A quick sine: a table is enough for sound.
float Sine(double turns) {
    // The last of the 4097 values closes the turn, so that index + 1 exists for the last step too.
    // A quarter turn falls on place 1024, the top of the wave.
    static const auto table = [] {
        std::array<float, 4097> values{};
        for (std::size_t i = 0; i < values.size(); ++i)
            values[i] = static_cast<float>(std::sin(Turn * static_cast<double>(i) / 4096));
        return values;
    }();
    const double place = (turns - std::floor(turns)) * 4096;
    const auto index = static_cast<std::size_t>(place);
    const float rest = static_cast<float>(place - static_cast<double>(index));
    return table[index] + (table[index + 1] - table[index]) * rest;
}

// Calls value once per sample and in order of time; functions that carry a running phase or filter
// rely on it.
std::vector<float> Make(double seconds, const std::function<double(double t)>& value) {
    std::vector<float> samples(static_cast<std::size_t>(seconds * Rate));
    for (std::size_t i = 0; i < samples.size(); ++i) {
        // No tone may end in a click.
        const double t = static_cast<double>(i) / Rate;
        const double end = std::min(1.0, (seconds - t) / 0.01);
        samples[i] = static_cast<float>(value(t) * end);
    }
    return samples;
}

struct Partial {
    double ratio, level, decay;  // decay: the seconds until it has fallen to about a third
};

// What is struck: each partial rings by itself.
std::vector<float> Strike(const Tone& tone, std::initializer_list<Partial> partials,
                          double attack) {
    std::vector<float> samples(static_cast<std::size_t>(tone.seconds * Rate));
    for (const Partial& partial : partials) {
        const double step = tone.pitch * partial.ratio / Rate;
        // Half a turn per sample is the most that sampling can carry; a partial above that would
        // come back as a wrong, lower tone.
        if (step > 0.45) continue;
        // High tones ring shorter, as on the real thing.
        const double decay = partial.decay * std::clamp(std::sqrt(700 / tone.pitch), 0.5, 1.6);
        // Multiplied in at every sample, this leaves 1/e of the level, about 0.37, after decay
        // seconds.
        const double fall = std::exp(-1 / (decay * Rate));
        double level = partial.level;
        for (std::size_t i = 0; i < samples.size(); ++i, level *= fall)
            samples[i] += static_cast<float>(level) * Sine(step * static_cast<double>(i));
    }
    // What still rings at its end is damped by a soft hand: cut short, it would click.
    const double release = std::max(0.03, tone.seconds * 0.3);
    // A tone of 1 second fades over its last 0.3. attack is a divisor and must be above zero.
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double t = static_cast<double>(i) / Rate;
        samples[i] *= static_cast<float>(std::min(1.0, t / attack) *
                                         std::min(1.0, (tone.seconds - t) / release));
    }
    return samples;
}

// In the tables given to Strike the levels add up to about 1, which keeps the sum near the range
// from -1 to 1; raise one and another should fall.
std::vector<float> Box(const Tone& tone) {
    return Strike(tone, {{1, 0.62, 0.55}, {2.0, 0.12, 0.3}, {3.98, 0.16, 0.12}, {6.3, 0.1, 0.05}},
                  0.002);
}

std::vector<float> Bell(const Tone& tone) {
    return Strike(
        tone,
        {{1, 0.5, 0.6}, {2.0, 0.22, 0.45}, {2.99, 0.16, 0.3}, {4.16, 0.1, 0.2}, {5.43, 0.06, 0.12}},
        0.003);
}

std::vector<float> Wood(const Tone& tone) {
    return Strike(tone, {{1, 0.75, 0.07}, {3.93, 0.2, 0.025}, {9.2, 0.08, 0.01}}, 0.0015);
}

std::vector<float> Harp(const Tone& tone) {
    return Strike(tone, {{1, 0.6, 0.4}, {2, 0.25, 0.25}, {3, 0.12, 0.16}, {4, 0.06, 0.1}}, 0.004);
}

std::vector<float> Bass(const Tone& tone) {
    return Strike(tone, {{1, 0.75, 0.5}, {2, 0.22, 0.25}, {3, 0.06, 0.1}}, 0.012);
}

std::vector<float> Pop(const Tone& tone) {
    double turns = 0;
    return Make(tone.seconds, [&, turns](double t) mutable {
        // The pitch climbs from 0.6 to 1.7 times its value in the first 0.05 seconds. While it
        // moves, the phase has to be added up sample by sample; pitch times t would run ahead of
        // it.
        turns += tone.pitch * (0.6 + 1.1 * std::min(1.0, t / 0.05)) / Rate;
        return Sine(turns) * std::min(1.0, t / 0.003) * std::exp(-t / (tone.seconds * 0.28));
    });
}

std::vector<float> Slide(const Tone& tone) {
    return Make(tone.seconds, [&, turns = 0.0](double t) mutable {
        const double share = t / tone.seconds;
        // Equal times give equal musical steps: from 200 to 800 the middle is 400, not 500.
        turns += tone.pitch * std::pow(tone.to / tone.pitch, share) / Rate;
        return (Sine(turns) * 0.8 + Sine(2 * turns) * 0.12) * std::min(1.0, t / 0.02) *
               std::pow(std::sin(Turn / 4 * (1 - share)), 0.7);
    });
}

// Several players, each a little off, behind a soft attack.
std::vector<float> Strings(const Tone& tone) {
    std::vector<float> samples(static_cast<std::size_t>(tone.seconds * Rate));
    for (const double off : {0.9975, 1.0, 1.0028}) {
        for (int harmonic = 1; harmonic <= 6; ++harmonic) {
            const double step = tone.pitch * off * harmonic / Rate;
            if (step > 0.2) break;
            const float level = static_cast<float>(0.3 / std::pow(harmonic, 1.7));
            // The players start a few hundredths of a turn apart, about 0.07, 0 and 0.04 for the
            // first harmonic, so that their waves don't rise as one.
            const double start = off * 371 * harmonic;
            for (std::size_t i = 0; i < samples.size(); ++i)
                samples[i] += level * Sine(start + step * static_cast<double>(i));
        }
    }
    const double attack = std::min(0.35, tone.seconds * 0.3), release = tone.seconds * 0.25;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double t = static_cast<double>(i) / Rate;
        const double swell = std::min({1.0, t / attack, (tone.seconds - t) / release});
        // This curve is level at both ends, so the swell sets in and stops without a corner: 0.5
        // stays 0.5, but 0.1 becomes 0.028.
        samples[i] *= static_cast<float>(swell * swell * (3 - 2 * swell));
    }
    return samples;
}

// Soft and round, with a little breath; its tremble comes late.
std::vector<float> Flute(const Tone& tone) {
    std::mt19937 random(static_cast<unsigned>(tone.pitch * 3));
    double turns = 0, air = 0;
    return Make(tone.seconds, [&](double t) {
        // Nothing until 0.35 seconds, full from 0.85; it then moves the pitch by 0.3 percent and
        // the loudness by 8.
        const double tremble = std::clamp((t - 0.35) / 0.5, 0.0, 1.0) * std::sin(Turn * 4.8 * t);
        turns += tone.pitch * (1 + 0.003 * tremble) / Rate;
        air += 0.2 * (static_cast<double>(random()) / 2147483648.0 - 1 - air);
        const double swell = std::min({1.0, t / 0.09, (tone.seconds - t) / 0.16});
        const double value =
            Sine(turns) * 0.55 + Sine(2 * turns) * 0.1 + Sine(3 * turns) * 0.035 + air * 0.02;
        return value * (1 + 0.08 * tremble) * swell * swell * (3 - 2 * swell);
    });
}

// Soft hammers on strings.
std::vector<float> Felt(const Tone& tone) {
    return Strike(tone,
                  {{1, 0.66, 0.75}, {2.001, 0.17, 0.45}, {3.004, 0.07, 0.25}, {4.01, 0.025, 0.15}},
                  0.009);
}

// A doll humming: the tones of a throat, the loudest where "ah" has them.
std::vector<float> Voice(const Tone& tone) {
    // Weighs a harmonic by its real frequency, so the vowel stays put while the pitch glides. At
    // 350 the first harmonic weighs about 0.4 and the second, on 700, about 1.04, which makes it
    // the louder one.
    const auto mouth = [](double pitch) {
        const auto hill = [&](double middle, double width) {
            return std::exp(-std::pow((pitch - middle) / width, 2));
        };
        return hill(700, 350) + 0.55 * hill(1300, 300) + 0.16 * hill(3000, 600) + 0.03;
    };
    double turns = 0;
    return Make(tone.seconds, [&, turns](double t) mutable {
        const double share = t / tone.seconds;
        const double pitch = tone.pitch * std::pow(tone.to / tone.pitch, share) *
                             (1 + 0.008 * std::sin(Turn * 5.5 * t));
        turns += pitch / Rate;
        double value = 0;
        for (int harmonic = 1; harmonic <= 8; ++harmonic)
            value += Sine(turns * harmonic) * mouth(pitch * harmonic) / std::sqrt(harmonic);
        const double swell = std::min({1.0, t / 0.05, (1 - share) / 0.35});
        return 0.6 * value * swell * swell * (3 - 2 * swell);
    });
}

// Noise around a pitch that runs from one to the other; wide lets more of it through.
std::vector<float> Air(const Tone& tone, double wide,
                       const std::function<double(double share)>& loudness) {
    std::mt19937 random(static_cast<unsigned>(tone.pitch * 7 + tone.seconds * 1000));
    double low = 0, band = 0;
    std::vector<float> samples = Make(tone.seconds, [&](double t) {
        const double share = t / tone.seconds;
        const double pitch = tone.pitch * std::pow(tone.to / tone.pitch, share);
        // The cap at a seventh of the rate keeps f below 0.87, where this filter stays stable.
        // Below, low is updated first because band works with its new value.
        const double f = 2 * std::sin(Turn / 2 * std::min(pitch, Rate / 7) / Rate);
        const double noise = static_cast<double>(random()) / 2147483648.0 - 1;
        low += f * band;
        band += f * (noise - low - wide * band);
        return band * loudness(share);
    });
    const float peak = *std::max_element(samples.begin(), samples.end());
    // Brings the highest sample to 0.8, however much the filter let through; the floor keeps
    // silence from dividing by zero.
    for (float& sample : samples) sample *= 0.8f / std::max(peak, 0.001f);
    return samples;
}

std::vector<float> Hiss(const Tone& tone) {
    return Air(tone, 0.9, [](double share) {
        return std::min({1.0, share / 0.15, (1 - share) / 0.4});
    });
}

std::vector<float> Swish(const Tone& tone) {
    return Air(tone, 0.5, [](double share) { return std::pow(std::sin(Turn / 2 * share), 2); });
}

std::vector<float> Shaker(const Tone& tone) {
    return Air(tone, 0.8,
               [](double share) { return std::min(1.0, share / 0.12) * std::exp(-share * 5); });
}

std::vector<float> Tick(const Tone& tone) {
    // Loudest at the very start, with no rise; the small 0.25 lets a hint of the pitch be heard.
    return Air(tone, 0.25, [](double share) { return std::exp(-share * 9); });
}

// Many small pops at pitches around the given one.
std::vector<float> Bubbles(const Tone& tone) {
    std::mt19937 random(static_cast<unsigned>(tone.pitch + tone.seconds * 100));
    std::vector<float> samples(static_cast<std::size_t>(tone.seconds * Rate));
    const auto draw = [&] { return static_cast<double>(random() % 10000) / 10000; };
    // Pops start 0.025 to 0.085 seconds apart and last 0.1, so stopping 0.12 before the end lets
    // the last one ring out. A tone of 0.12 seconds or less stays silent.
    for (double at = 0; at < tone.seconds - 0.12; at += 0.025 + 0.06 * draw()) {
        const std::vector<float> pop = Pop({tone.pitch * std::pow(2.0, draw() * 1.6), 0, 0.1});
        const double level = 0.35 + 0.5 * draw();
        const auto first = static_cast<std::size_t>(at * Rate);
        for (std::size_t i = 0; i < pop.size() && first + i < samples.size(); ++i)
            samples[first + i] += pop[i] * static_cast<float>(level);
    }
    return samples;
}

}  // namespace

std::vector<float> PlayTone(const std::string& instrument, double pitch, double to,
                            double seconds) {
    static const std::map<std::string, std::vector<float> (*)(const Tone&)> instruments = {
        {"box", Box},         {"bell", Bell},   {"wood", Wood},   {"harp", Harp},
        {"bass", Bass},       {"pop", Pop},     {"slide", Slide}, {"strings", Strings},
        {"hiss", Hiss},       {"swish", Swish}, {"tick", Tick},   {"shaker", Shaker},
        {"bubbles", Bubbles}, {"voice", Voice}, {"flute", Flute}, {"felt", Felt},
    };
    const auto found = instruments.find(instrument);
    if (found == instruments.end()) throw std::runtime_error("no instrument " + instrument);
    return found->second({pitch, to, seconds});
}

double ReadPitch(const std::string& word) {
    // A letter's position is its distance from c in half tones: e is 4 and f is 5, with no blank
    // between them.
    static const std::string letters = "c d ef g a b";
    const auto step = word.empty() ? std::string::npos : letters.find(word[0]);
    // A blank would be found in letters too, so it is ruled out here. What doesn't begin with a
    // note's letter is read as a plain number.
    if (step == std::string::npos || word[0] == ' ') return std::stod(word);
    const bool sharp = word.size() > 2 && word[1] == '#';
    const int octave = std::stoi(word.substr(sharp ? 2 : 1));
    // Counted from a4 at 440: "c4" gives -9 / 12, about 261.6, and "f#5" gives (6 - 9) / 12 + 1 =
    // 0.75, about 740.
    return 440 * std::pow(2.0, (static_cast<double>(step) + (sharp ? 1 : 0) - 9) / 12 + octave - 4);
}
