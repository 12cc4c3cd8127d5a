#pragma once

#include <vector>

namespace backend {

/// A place in the list, each as often as its weight says against the others.
int DrawByWeight(const std::vector<float>& weights);

}
