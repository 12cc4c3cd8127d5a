/*
 * Reads a stereo recording of 16-bit samples into floats and measures it. Peak and clipping look
 * at the samples as they are. The loudness sends each side through two filters in a row, sums the
 * power in windows of 0.4 seconds, and averages the windows that are loud enough.
 */
#include "tests/support/Heard.h"

#include <cmath>
#include <cstdint>
#include <cstring>
#include <fstream>
#include <iterator>
#include <numeric>

namespace {

/// One of the two filters that stand for head and ear.
struct Filter {
    std::array<double, 5> weights;
    std::array<double, 4> last{};

    // Each result depends on the two inputs and two outputs before it, so a filter serves one side
    // of one recording, in order. The braces build a new array before `last` is overwritten, so
    // `x1` and `y1` still give the old values there.
    double operator()(double in) {
        const auto& [b0, b1, b2, a1, a2] = weights;
        auto& [x1, x2, y1, y2] = last;
        double out = b0 * in + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        last = {in, x1, out, y1};
        return out;
    }
};

// Weights like these hold for one sample rate: with another `Rate` they would have to change.
constexpr Filter Head{{1.530841, -2.650980, 1.169079, -1.663655, 0.712595}};
constexpr Filter Ear{{1, -2, 1, -1.989170, 0.989199}};

// The tiny addend keeps silence finite: a power of 0 gives -120.691, not minus infinity.
double Decibels(double power) { return 10 * std::log10(power + 1e-12) - 0.691; }

// Averages powers, not decibels, and returns 0 when no window is loud enough.
double MeanAbove(const std::vector<double>& powers, double least) {
    double total = 0, count = 0;
    for (double power : powers)
        if (Decibels(power) > least) total += power, ++count;
    return count > 0 ? total / count : 0;
}

}

Heard::Heard(const std::string& waveFile) {
    std::ifstream file(waveFile, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(file), {});
    constexpr size_t head = 44;
    // Four bytes are one sample for each side; an incomplete group at the end is dropped.
    for (size_t at = head; at + 4 <= bytes.size(); at += 4) {
        std::array<int16_t, 2> pair;
        std::memcpy(pair.data(), &bytes[at], 4);
        samples_.push_back({pair[0] / 32768.0f, pair[1] / 32768.0f});
    }
}

float Heard::Peak(double from, double to) const {
    float peak = 0;
    size_t end = std::min(samples_.size(), static_cast<size_t>(to * Rate));
    for (size_t i = static_cast<size_t>(from * Rate); i < end; ++i)
        peak = std::max({peak, std::abs(samples_[i][0]), std::abs(samples_[i][1])});
    return peak;
}

int Heard::Clipped() const {
    int count = 0;
    // At 0.9999 a 16-bit value counts from 32765 on, in both directions.
    auto isAtEnd = [](float sample) { return std::abs(sample) > 0.9999f; };
    // Counts neighbours on the same side: one full sample alone gives 0, three in a row give 2.
    for (size_t i = 1; i < samples_.size(); ++i)
        for (size_t side : {0, 1}) count += isAtEnd(samples_[i - 1][side]) && isAtEnd(samples_[i][side]);
    return count;
}

double Heard::Loudness() const {
    constexpr size_t window = Rate * 2 / 5;
    std::vector<double> powers;
    std::array<Filter, 2> heads{Head, Head}, ears{Ear, Ear};
    double power = 0;
    for (size_t i = 0; i < samples_.size(); ++i) {
        for (size_t side : {0, 1}) power += std::pow(ears[side](heads[side](samples_[i][side])), 2) / window;
        // Stores a full window and starts the next at 0. A rest shorter than 17640 samples is left
        // out.
        if (i % window == window - 1) powers.push_back(std::exchange(power, 0));
    }
    // Two passes: the first drops near silence, the second what lies over 10 decibels below the
    // mean of the rest. With a first mean of -20, windows at -30 or less no longer count.
    double all = MeanAbove(powers, -70);
    return Decibels(MeanAbove(powers, Decibels(all) - 10));
}
