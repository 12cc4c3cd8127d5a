/*
 * Sums lengths in a binary indexed (Fenwick) tree. Resize rebuilds the whole tree in one pass; the
 * other walks move by lowest set bits or by halving steps.
 */
#include "engine/ui/list/Lengths.h"

#include <algorithm>
#include <bit>
#include <utility>

namespace engine {

namespace {

size_t LowestBit(size_t number) { return number & (~number + 1); }

}

void Lengths::Resize(int count, float newOnes) {
    lengths_.resize(static_cast<size_t>(std::max(0, count)), newOnes);
    sums_.assign(lengths_.size() + 1, 0);
    for (size_t i = 1; i < sums_.size(); ++i) {
        sums_[i] += static_cast<double>(lengths_[i - 1]);
        // The next entry that covers this one: 6 (binary 110) hands its finished sum to 6 + 2 = 8.
        size_t next = i + LowestBit(i);
        if (next < sums_.size()) sums_[next] += sums_[i];
    }
}

void Lengths::Set(int index, float length) {
    auto place = static_cast<size_t>(index);
    double change = static_cast<double>(length) - static_cast<double>(std::exchange(lengths_[place], length));
    for (size_t i = place + 1; i < sums_.size(); i += LowestBit(i)) sums_[i] += change;
}

double Lengths::StartOf(int index) const {
    double sum = 0;
    for (auto i = static_cast<size_t>(index); i > 0; i -= LowestBit(i)) sum += sums_[i];
    return sum;
}

int Lengths::At(double place) const {
    size_t before = 0;
    // With lengths 10, 20, 30 and place 35, step 2 takes 30 and leaves 5, step 1 finds 30 too
    // much, so the answer is 2.
    for (size_t step = std::bit_floor(lengths_.size()); step > 0; step /= 2) {
        if (before + step >= sums_.size() || sums_[before + step] > place) continue;
        before += step;
        place -= sums_[before];
    }
    return std::clamp(static_cast<int>(before), 0, std::max(0, Count() - 1));
}

}
