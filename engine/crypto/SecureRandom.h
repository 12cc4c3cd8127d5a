#pragma once
// Random values that nobody can guess, for keys, ids and credentials. Chance in the game comes from elsewhere.

#include "engine/crypto/Bytes.h"

namespace engine {

Bytes SecureBytes(size_t count);

/// Each character drawn uniformly from the alphabet (1 to 256 one-byte characters).
std::string SecureText(size_t length, std::string_view alphabet);

/// Version 4, such as 3f2b8c1e-0d4a-4f6b-9c27-5a1e8d7b6c90.
std::string NewGuid();

}
