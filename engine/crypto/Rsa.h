#pragma once
// RSA with the public keys of servers.

#include "engine/crypto/Bytes.h"

namespace engine {

struct RsaPublicKey {
    Bytes modulus, exponent; // highest byte first
};

/// From DER, either the bare key (PKCS#1) or with its algorithm in front. Throws CryptoError for anything else.
RsaPublicKey ReadRsaPublicKey(ByteView der);

/// PKCS#1 v1.5 padding. Throws CryptoError for a broken key and for data that doesn't fit.
Bytes RsaEncrypt(ByteView plain, const RsaPublicKey& key);

/// The public key inside an X.509 certificate (DER) as upper-case hexadecimal text, the form in which keys are pinned.
std::string CertificatePublicKey(ByteView certificate);

}
