#pragma once

#include <string_view>

namespace settings {

/// "ann.lee@mail.example". Capital letters fail.
bool IsEmailAddress(std::string_view text);
/// An address, or a plain id such as "ann-pays". Capital letters are as good.
bool IsPayPalId(std::string_view text);

}
