#include "engine/crypto/Hash.h"

#include <openssl/evp.h>

#include "engine/crypto/OpenSsl.h"

namespace engine {

namespace {

Bytes Digest(ByteView data, const EVP_MD* kind) {
    Bytes digest(EVP_MD_get_size(kind));
    Require(EVP_Digest(data.data(), data.size(), digest.data(), nullptr, kind, nullptr), "The digest failed");
    return digest;
}

}

Bytes Md5(ByteView data) { return Digest(data, EVP_md5()); }
Bytes Sha256(ByteView data) { return Digest(data, EVP_sha256()); }

}
