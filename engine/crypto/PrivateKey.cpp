/*
 * Makes, reads, writes and uses a private key held by OpenSSL. New and parsed keys alike pass
 * through the private constructor, which takes ownership and turns a null pointer into a
 * CryptoError. Copies of a PrivateKey share one OpenSSL key.
 */
#include "engine/crypto/PrivateKey.h"

#include <openssl/pem.h>
#include <openssl/rsa.h>

#include "engine/crypto/OpenSsl.h"

namespace engine {

PrivateKey::PrivateKey(EVP_PKEY* key) : key_(key, EVP_PKEY_free) { Require(key, "There is no private key"); }

PrivateKey PrivateKey::NewRsa() { return PrivateKey(EVP_RSA_gen(2048)); }

PrivateKey PrivateKey::NewEllipticCurve() { return PrivateKey(EVP_EC_gen("P-256")); }

PrivateKey PrivateKey::FromPem(std::string_view pem) {
    // The stream reads straight from `pem` without copying it, so it must not outlive the text.
    Owned<BIO, BIO_free> text(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())));
    return PrivateKey(text ? PEM_read_bio_PrivateKey(text.get(), nullptr, nullptr, nullptr) : nullptr);
}

std::string PrivateKey::ToPem() const {
    // No cipher is passed, so the PEM text is not encrypted.
    return WrittenText(
        [&](BIO* text) { return PEM_write_bio_PrivateKey(text, Native(), nullptr, nullptr, 0, nullptr, nullptr); });
}

Bytes PrivateKey::PublicKey() const { return ToDer(i2d_PublicKey, Native()); }

Bytes PrivateKey::Decrypt(ByteView cipher) const {
    Owned<EVP_PKEY_CTX, EVP_PKEY_CTX_free> context(EVP_PKEY_CTX_new(Native(), nullptr));
    // Room for the longest possible result, 256 bytes for a 2048-bit key. Decrypting sets `size`
    // to the true length, to which the buffer is then cut.
    Bytes plain(EVP_PKEY_get_size(Native()));
    size_t size = plain.size();
    Require(context && cipher.size() == size && EVP_PKEY_decrypt_init(context.get()) > 0 &&
                EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) > 0 &&
                EVP_PKEY_decrypt(context.get(), plain.data(), &size, cipher.data(), cipher.size()) > 0,
            "RSA could not decrypt: another key or broken data");
    plain.resize(size);
    return plain;
}

}
