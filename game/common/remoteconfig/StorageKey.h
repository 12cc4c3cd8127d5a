#pragma once

#include <string>
#include <string_view>

namespace common {

/// Names of stored values that know their form: the store refuses to read or write one in the other form, which would
/// find nothing. A key of unknown form is a plain text.
struct StorageKey {
    std::string_view name;

    constexpr operator std::string_view() const { return name; }
    friend std::string operator+(std::string prefix, StorageKey key) { return prefix.append(key.name); }
};

/// A whole number; also a flag, as 1 or 0.
struct StoredNumber : StorageKey {};
/// Any value as JSON text; also a flag, as true or false.
struct StoredJson : StorageKey {};

}
