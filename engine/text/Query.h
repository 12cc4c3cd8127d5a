#pragma once
// The query part of web addresses.

#include <string>
#include <string_view>

#include "engine/text/ToText.h"

namespace engine {

/// Percent-encodes all but letters, digits and "-._~".
std::string EncodeQuery(std::string_view value);

/// The address with one more `key=value`, both encoded.
std::string AddQuery(std::string_view url, std::string_view key, const TextArg& value);

}
