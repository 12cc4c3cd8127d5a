#pragma once

#include <vector>

namespace engine {

/// A line through keys, drawn by a designer. Before the first and after the last key it stays level.
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        /// Slopes before and after the key; an infinite one holds the earlier value until the next key.
        float in = 0;
        float out = 0;
    };

    Curve() = default;
    /// In any order.
    Curve(std::vector<Key> keys);
    static Curve Line(float fromTime, float fromValue, float toTime, float toValue);

    /// 0 without keys.
    float At(float time) const;
    /// The last key's time; 0 without keys.
    float Length() const { return keys_.empty() ? 0 : keys_.back().time; }
    const std::vector<Key>& Keys() const { return keys_; }
    explicit operator bool() const { return !keys_.empty(); }

private:
    std::vector<Key> keys_;
};

}
