/*
 * Reads RSA public keys into plain numbers, encrypts with them, and extracts the key bits of a
 * certificate. ReadRsaPublicKey yields the modulus and exponent as bytes; RsaEncrypt builds a
 * fresh OpenSSL key from such a pair on each call. CertificatePublicKey works apart from these two
 * and takes keys of other kinds as well.
 */
#include "engine/crypto/Rsa.h"

#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/param_build.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

#include "engine/crypto/OpenSsl.h"

namespace engine {

namespace {

using Number = Owned<BIGNUM, BN_free>;
using Key = Owned<EVP_PKEY, EVP_PKEY_free>;
using KeyContext = Owned<EVP_PKEY_CTX, EVP_PKEY_CTX_free>;

Number ToNumber(ByteView bytes) { return Number(BN_bin2bn(bytes.data(), static_cast<int>(bytes.size()), nullptr)); }

Bytes ReadNumber(const Key& key, const char* name) {
    BIGNUM* found = nullptr;
    Require(EVP_PKEY_get_bn_param(key.get(), name, &found), "The RSA public key is incomplete");
    // OpenSSL allocated this number because `found` was null, so it must be freed here.
    Number number(found);
    // Counts no leading zero bytes: the exponent 65537 becomes 01 00 01.
    Bytes bytes(BN_num_bytes(number.get()));
    BN_bn2bin(number.get(), bytes.data());
    return bytes;
}

Key MakeKey(const RsaPublicKey& parts) {
    constexpr auto broken = "The RSA public key is broken";
    // The builder only keeps pointers to these numbers, so they must live until
    // OSSL_PARAM_BLD_to_param has copied them.
    Number modulus = ToNumber(parts.modulus), exponent = ToNumber(parts.exponent);
    Owned<OSSL_PARAM_BLD, OSSL_PARAM_BLD_free> builder(OSSL_PARAM_BLD_new());
    Require(builder && OSSL_PARAM_BLD_push_BN(builder.get(), OSSL_PKEY_PARAM_RSA_N, modulus.get()) &&
                OSSL_PARAM_BLD_push_BN(builder.get(), OSSL_PKEY_PARAM_RSA_E, exponent.get()),
            broken);
    Owned<OSSL_PARAM, OSSL_PARAM_free> params(OSSL_PARAM_BLD_to_param(builder.get()));
    KeyContext context(EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr));
    EVP_PKEY* key = nullptr;
    Require(params && context && EVP_PKEY_fromdata_init(context.get()) > 0 &&
                EVP_PKEY_fromdata(context.get(), &key, EVP_PKEY_PUBLIC_KEY, params.get()) > 0,
            broken);
    return Key(key);
}

}

RsaPublicKey ReadRsaPublicKey(ByteView der) {
    const uint8_t* data = der.data();
    // Tries the form with the algorithm in front first, then the bare PKCS#1 key. Parsing can move
    // `data`, hence the return to the start before the second try.
    Key key(d2i_PUBKEY(nullptr, &data, static_cast<long>(der.size())));
    if (!key) {
        data = der.data();
        key.reset(d2i_PublicKey(EVP_PKEY_RSA, nullptr, &data, static_cast<long>(der.size())));
    }
    // The first form can also hold other kinds of key, such as elliptic curve ones, which have no
    // modulus to read.
    Require(key && EVP_PKEY_is_a(key.get(), "RSA"), "The data is no RSA public key");
    // A failed first try leaves its errors in the thread's queue even when the second succeeds.
    ERR_clear_error();
    return {ReadNumber(key, OSSL_PKEY_PARAM_RSA_N), ReadNumber(key, OSSL_PKEY_PARAM_RSA_E)};
}

Bytes RsaEncrypt(ByteView plain, const RsaPublicKey& parts) {
    constexpr auto failure = "RSA could not encrypt: broken key or too much data";
    Key key = MakeKey(parts);
    KeyContext context(EVP_PKEY_CTX_new(key.get(), nullptr));
    size_t size = 0;
    // Without an output buffer the last call only reports the size needed, 256 bytes for a
    // 2048-bit key. The padding takes at least 11 of them, so at most 245 bytes of plain text fit.
    Require(context && EVP_PKEY_encrypt_init(context.get()) > 0 &&
                EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) > 0 &&
                EVP_PKEY_encrypt(context.get(), nullptr, &size, plain.data(), plain.size()) > 0,
            failure);
    Bytes cipher(size);
    Require(EVP_PKEY_encrypt(context.get(), cipher.data(), &size, plain.data(), plain.size()) > 0, failure);
    cipher.resize(size);
    return cipher;
}

std::string CertificatePublicKey(ByteView certificate) {
    const uint8_t* data = certificate.data();
    Owned<X509, X509_free> parsed(d2i_X509(nullptr, &data, static_cast<long>(certificate.size())));
    Require(parsed != nullptr, "The data is no X.509 certificate");
    // Borrowed from `parsed`, so it is turned into text before that is freed. For an RSA key these
    // bits are the PKCS#1 form, without the algorithm.
    const ASN1_BIT_STRING* key = X509_get0_pubkey_bitstr(parsed.get());
    return HexUpper({ASN1_STRING_get0_data(key), static_cast<size_t>(ASN1_STRING_length(key))});
}

}
