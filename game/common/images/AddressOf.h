#pragma once

#include <string>

#include "engine/text/Strings.h"

namespace common {

/// What a picture loader takes for a place that may be the full path of a file, as a champ's portrait is.
inline std::string AddressOf(const std::string& place) {
    return place.starts_with('/') ? "file://" + engine::Replace(engine::Replace(place, "%", "%25"), " ", "%20") : place;
}

}
