#pragma once
// Ownership and failures of OpenSSL, for the source files of this folder only.

#include <openssl/err.h>

#include <memory>

#include "engine/crypto/Bytes.h"

namespace engine {

template <auto Free>
struct FreeWith {
    template <class T>
    void operator()(T* pointer) const {
        Free(pointer);
    }
};

template <class T, auto Free>
using Owned = std::unique_ptr<T, FreeWith<Free>>;

/// Leaves no error behind for the next user of the library on this thread.
inline void Require(bool success, const char* message) {
    if (success) return;
    ERR_clear_error();
    throw CryptoError(message);
}

}
