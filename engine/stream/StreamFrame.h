#pragma once
// What both ends of a stream agree on. docs/backend.md lists the frames.

#include <optional>
#include <string_view>

#include "engine/data/Json.h"

namespace engine {

inline constexpr size_t MaxStreamFrameBytes = 1 << 20;
/// For so long after a loss a connection can be taken up again.
inline constexpr double StreamResumeSeconds = 30;

inline Json StreamFrame(std::string_view type) { return Json().Set("type", type); }

/// None unless the text is a JSON object of an allowed size.
std::optional<Json> ReadStreamFrame(std::string_view text);

}
