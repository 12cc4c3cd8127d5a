#pragma once
// How progress towards a target is shown.

#include <algorithm>
#include <string>

#include "engine/text/Fill.h"
#include "game/Namespaces.h"

namespace challenges {

/// Not capped at 1. Without a target it is 0.
inline float PartOf(float progress, float target) { return target > 0 ? progress / target : 0; }

/// The same for a bar, on which any progress at all can be seen.
inline float VisiblePartOf(float progress, float target) {
    float part = PartOf(progress, target);
    return part > 0 ? std::max(part, 0.1f) : part;
}

/// "2.5/5", and never more than the target.
inline std::string ProgressText(double progress, int target) {
    return progress >= target ? Fill("{0}/{0}", target) : Fill("{0}/{1}", static_cast<float>(progress), target);
}

}
