#pragma once

#include <memory>

#include "engine/crypto/Bytes.h"

struct evp_pkey_st;

namespace engine {

/// A server's key pair. Everything throws CryptoError when it fails.
class PrivateKey {
public:
    /// 2048 bits. Takes some tenths of a second.
    static PrivateKey NewRsa();
    /// For certificates only, and made at once.
    static PrivateKey NewEllipticCurve();
    static PrivateKey FromPem(std::string_view pem);

    /// The secret itself.
    std::string ToPem() const;
    /// DER; PKCS#1 for an RSA key.
    Bytes PublicKey() const;
    /// Undoes `RsaEncrypt`.
    Bytes Decrypt(ByteView cipher) const;

    evp_pkey_st* Native() const { return key_.get(); }

private:
    explicit PrivateKey(evp_pkey_st* key);

    std::shared_ptr<evp_pkey_st> key_;
};

}
