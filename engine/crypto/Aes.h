#pragma once
// AES encryption. Everything throws CryptoError when it fails.

#include "engine/crypto/Bytes.h"

namespace engine {

/// CBC with PKCS#7 padding, as peers ask for it: a key of 16, 24 or 32 bytes and a vector of 16.
Bytes AesCbcEncrypt(ByteView plain, ByteView key, ByteView vector);
Bytes AesCbcDecrypt(ByteView cipher, ByteView key, ByteView vector);

/// For what the app stores itself: encrypts under a key of 32 bytes so that any change is noticed when it is opened.
/// Opens only for the purpose (a name, for example) that it was sealed for. The result starts with its random nonce.
inline constexpr size_t SealNonceSize = 12;
Bytes Seal(ByteView plain, ByteView key, ByteView purpose = {});
Bytes Open(ByteView sealed, ByteView key, ByteView purpose = {});

}
