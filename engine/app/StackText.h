#pragma once

#include <string>

namespace engine {

/// The calls that led here, one a line, for logs.
std::string StackText();

}
