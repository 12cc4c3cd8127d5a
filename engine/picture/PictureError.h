#pragma once

#include <stdexcept>

namespace engine {

/// A picture that is damaged, cut off, of an unknown kind or too large.
struct PictureError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}
