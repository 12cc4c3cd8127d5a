#pragma once

#include <string_view>

namespace settings {

/// "ann.lee@mail.example". Capital letters fail.
bool IsEmailAddress(std::string_view text);

}
