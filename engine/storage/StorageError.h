#pragma once

#include <stdexcept>

namespace engine {

/// A file or folder that the system won't read or write, or a name that must not be written.
struct StorageError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}
