#pragma once

#include <array>
#include <string>
#include <vector>

/// What a recording holds, by its seconds.
class Heard {
public:
    static constexpr int Rate = 44100;

    explicit Heard(const std::string& waveFile);

    double Seconds() const { return static_cast<double>(samples_.size()) / Rate; }
    /// 1 is as far as a loudspeaker goes.
    float Peak(double from = 0, double to = 1e9) const;
    /// How many samples stand at the loudspeaker's end beside another one.
    int Clipped() const;
    /// In decibels, as an ear judges it (ITU-R BS.1770): the mean, without the quiet moments.
    double Loudness() const;

private:
    std::vector<std::array<float, 2>> samples_;
};
