#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A file name for a text from outside: letters, digits, ".", "_" and "-" stay, anything else and leading dots become
/// "_". Never empty and at most 100 characters long.
std::string SafeFileName(std::string_view text);

}
