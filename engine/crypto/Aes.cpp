#include "engine/crypto/Aes.h"

#include <openssl/evp.h>

#include <limits>

#include "engine/crypto/OpenSsl.h"
#include "engine/crypto/SecureRandom.h"

namespace engine {

namespace {

constexpr size_t blockSize = 16, tagSize = 16, sealKeySize = 32;

using Context = Owned<EVP_CIPHER_CTX, EVP_CIPHER_CTX_free>;
enum Direction { Decrypting, Encrypting };

const EVP_CIPHER* CbcFor(ByteView key) {
    if (key.size() == 16) return EVP_aes_128_cbc();
    if (key.size() == 24) return EVP_aes_192_cbc();
    if (key.size() == 32) return EVP_aes_256_cbc();
    throw CryptoError("The AES key must have 16, 24 or 32 bytes");
}

Context Start(const EVP_CIPHER* cipher, ByteView key, const uint8_t* vector, Direction direction) {
    Context context(EVP_CIPHER_CTX_new());
    Require(context && EVP_CipherInit_ex(context.get(), cipher, nullptr, key.data(), vector, direction),
            "AES could not start");
    return context;
}

Bytes Run(const Context& context, ByteView input, const char* failure) {
    Require(input.size() <= std::numeric_limits<int>::max() - blockSize, "The data is too large for AES");
    Bytes output(input.size() + blockSize);
    int size = 0, rest = 0;
    Require(EVP_CipherUpdate(context.get(), output.data(), &size, input.data(), static_cast<int>(input.size())) &&
                EVP_CipherFinal_ex(context.get(), output.data() + size, &rest),
            failure);
    output.resize(size + rest);
    return output;
}

Bytes Cbc(ByteView input, ByteView key, ByteView vector, Direction direction) {
    if (vector.size() != blockSize) throw CryptoError("The AES vector must have 16 bytes");
    return Run(Start(CbcFor(key), key, vector.data(), direction), input, "The data can't be decrypted with this key");
}

Context StartGcm(const uint8_t* nonce, ByteView key, ByteView purpose, Direction direction) {
    if (key.size() != sealKeySize) throw CryptoError("The sealing key must have 32 bytes");
    Context context = Start(EVP_aes_256_gcm(), key, nonce, direction);
    int size = 0;
    Require(purpose.empty() ||
                EVP_CipherUpdate(context.get(), nullptr, &size, purpose.data(), static_cast<int>(purpose.size())),
            "AES could not start");
    return context;
}

}

Bytes AesCbcEncrypt(ByteView plain, ByteView key, ByteView vector) { return Cbc(plain, key, vector, Encrypting); }
Bytes AesCbcDecrypt(ByteView cipher, ByteView key, ByteView vector) { return Cbc(cipher, key, vector, Decrypting); }

// AES-256-GCM: nonce, cipher text, tag.
Bytes Seal(ByteView plain, ByteView key, ByteView purpose) {
    Bytes sealed = SecureBytes(SealNonceSize);
    Context context = StartGcm(sealed.data(), key, purpose, Encrypting);
    Bytes cipher = Run(context, plain, "The data can't be sealed");
    uint8_t tag[tagSize];
    Require(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, tagSize, tag), "The data can't be sealed");
    sealed.insert(sealed.end(), cipher.begin(), cipher.end());
    sealed.insert(sealed.end(), tag, tag + tagSize);
    return sealed;
}

Bytes Open(ByteView sealed, ByteView key, ByteView purpose) {
    if (sealed.size() < SealNonceSize + tagSize) throw CryptoError("The sealed data is cut off");
    Context context = StartGcm(sealed.data(), key, purpose, Decrypting);
    Bytes tag(sealed.end() - tagSize, sealed.end());
    Require(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, tagSize, tag.data()), "The tag can't be checked");
    ByteView cipher = sealed.subspan(SealNonceSize, sealed.size() - SealNonceSize - tagSize);
    return Run(context, cipher, "The sealed data was changed, or it was sealed otherwise");
}

}
