#pragma once
// The query part of web addresses.

#include <string>
#include <string_view>

#include "engine/text/ToText.h"

namespace engine {

/// Percent-encodes all but letters, digits and "-._~".
std::string EncodeQuery(std::string_view value);
/// Undoes it. A "%" without its two digits stays, and so does "+".
std::string DecodeQuery(std::string_view text);

/// The address with one more `key=value`, both encoded.
std::string AddQuery(std::string_view url, std::string_view key, const TextArg& value);

}
