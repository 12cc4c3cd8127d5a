/*
 * Wraps OpenSSL's digests and HMAC, turning failures into CryptoError, and compares secrets
 * without revealing where they differ.
 */
#include "engine/crypto/Hash.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>

#include "engine/crypto/OpenSsl.h"

namespace engine {

namespace {

Bytes Digest(ByteView data, const EVP_MD* kind) {
    // The size comes from the algorithm: 16 bytes for MD5, 32 for SHA-256.
    Bytes digest(EVP_MD_get_size(kind));
    Require(EVP_Digest(data.data(), data.size(), digest.data(), nullptr, kind, nullptr), "The digest failed");
    return digest;
}

}

Bytes Md5(ByteView data) { return Digest(data, EVP_md5()); }
Bytes Sha256(ByteView data) { return Digest(data, EVP_sha256()); }

Bytes HmacSha256(ByteView data, ByteView key) {
    // HMAC isn't told how much room there is, so this must match SHA-256's 32 bytes.
    Bytes signature(32);
    Require(HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), data.data(), data.size(), signature.data(),
                 nullptr),
            "The signature could not be made");
    return signature;
}

bool IsSameSecret(ByteView a, ByteView b) {
    // The sizes must be compared first, since CRYPTO_memcmp reads the same count from both.
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

}
