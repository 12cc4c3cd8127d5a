#include "tests/support/ServerKey.h"

#include <openssl/evp.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

#include "engine/crypto/Bytes.h"
#include "engine/text/Unicode.h"

using namespace engine;

ServerKey::ServerKey() : key_(EVP_RSA_gen(2048), EVP_PKEY_free) {}

std::string ServerKey::PublicKey() const {
    Bytes der(i2d_PublicKey(key_.get(), nullptr));
    unsigned char* data = der.data();
    i2d_PublicKey(key_.get(), &data);
    return Base64Encode(der);
}

std::string ServerKey::Unwrap(const std::string& key, const std::string& keyId) const {
    Bytes cipher = Base64Decode(key), plain(256);
    size_t size = plain.size();
    std::shared_ptr<EVP_PKEY_CTX> context(EVP_PKEY_CTX_new(key_.get(), nullptr), EVP_PKEY_CTX_free);
    EVP_PKEY_decrypt_init(context.get());
    EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING);
    if (EVP_PKEY_decrypt(context.get(), plain.data(), &size, cipher.data(), cipher.size()) <= 0) return "";
    plain.resize(size);

    std::string text = AsText(plain), sessionKey;
    std::string_view scrambled = text;
    for (size_t i = 0; !scrambled.empty(); ++i) {
        char32_t character = TakeCodePoint(scrambled);
        if (i < keyId.size()) character -= static_cast<uint8_t>(keyId[i]) + i;
        sessionKey += static_cast<char>(character);
    }
    return AsText(Base64Decode(sessionKey));
}
