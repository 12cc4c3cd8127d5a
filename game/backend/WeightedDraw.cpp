/*
 * Draws an index by counting a random part of the total weight down, place by place, until it
 * falls below zero.
 */
#include "game/backend/WeightedDraw.h"

#include <numeric>

#include "game/Namespaces.h"

namespace backend {

int DrawByWeight(const std::vector<float>& weights) {
    float left = Chance().Range(0.0f, std::accumulate(weights.begin(), weights.end(), 0.0f));
    int drawn = 0;
    for (int i = 0; i < std::ssize(weights) && left >= 0; ++i) {
        // A place without weight is passed over: with weights 1, 0, 3 and a draw of 1.0, left is 0
        // after the first and the result is 2. If no weight is positive, or the list is empty, it
        // is 0.
        if (weights[i] > 0) drawn = i;
        left -= weights[i];
    }
    return drawn;
}

}
