#pragma once

#include <array>
#include <compare>
#include <optional>
#include <string_view>

namespace core {

/// A version of two to four numbers. A missing part counts below any present one.
class Version {
public:
    static std::optional<Version> Parse(std::string_view text);

    auto operator<=>(const Version&) const = default;

private:
    std::array<int, 4> parts_{-1, -1, -1, -1};
};

}
