#pragma once
// Fills templates that come from servers and scenes: "Ends in {0}", "{0:0 min} {1:0 sec}", "{0:n0}".

#include <array>
#include <span>
#include <string>
#include <string_view>

#include "engine/text/ToText.h"

namespace engine {

/// `{{` and `}}` stand for single braces. Never throws: what can't be filled stays as it is.
std::string FillAll(std::string_view format, std::span<const TextArg> args);

template <class... Args>
std::string Fill(std::string_view format, const Args&... args) {
    return FillAll(format, std::array<TextArg, sizeof...(Args)>{TextArg(args)...});
}

}
