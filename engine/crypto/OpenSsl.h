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

/// What one of the library's "i2d" functions writes.
template <class T>
Bytes ToDer(int (*write)(const T*, unsigned char**), const T* value) {
    int size = write(value, nullptr);
    Require(size > 0, "A key or certificate could not be written");
    Bytes der(size);
    unsigned char* data = der.data();
    write(value, &data);
    return der;
}

/// What `write` puts into the stream that it is given.
template <class F>
std::string WrittenText(F write) {
    Owned<BIO, BIO_free> stream(BIO_new(BIO_s_mem()));
    Require(stream && write(stream.get()), "A key or certificate could not be written");
    char* data = nullptr;
    long size = BIO_get_mem_data(stream.get(), &data);
    return {data, static_cast<size_t>(size)};
}

}
