#pragma once

#include <vector>

namespace engine {

/// The lengths of things that stand one after another. Finding one by its place, and its place by its number, takes
/// the same few steps however many there are.
class Lengths {
public:
    /// Those that are kept stay as long as they were.
    void Resize(int count, float newOnes);
    void Set(int index, float length);

    int Count() const { return static_cast<int>(lengths_.size()); }
    float operator[](int index) const { return lengths_[static_cast<size_t>(index)]; }
    /// Where it begins; for the count itself, where the last one ends.
    double StartOf(int index) const;
    /// What lies at a place; the first or last one for places outside.
    int At(double place) const;

private:
    std::vector<float> lengths_;
    /// Entry i, counted from 1, has the sum of the (lowest set bit of i) lengths that end with the i-th.
    std::vector<double> sums_;
};

}
