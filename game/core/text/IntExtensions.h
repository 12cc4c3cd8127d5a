#pragma once

#include <cstdint>
#include <string>

namespace core {

class IntExtensions {
public:
    /// "1,234" below the start value, then "1.50K", "12K", "2.50M", "3B".
    static std::string FormatUsingAbbrevation(int64_t value, int64_t startValue);
};

}
