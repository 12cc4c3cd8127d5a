/*
 * Checks the crypto helpers against fixed vectors, against OpenSSL and against their own inverses.
 * Encoding, digest and AES cases are tables or literals, with hex turned into bytes by a small
 * helper. The RSA cases share a fixture that makes a key pair, encrypts through the engine and
 * decrypts with OpenSSL directly, so both sides must agree on key format and padding. Sealing and
 * random output have no fixed answer, so those tests check properties instead: round trips,
 * refusals, distribution and shape. Refused input must surface as CryptoError.
 */
#include <openssl/evp.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

#include <set>

#include "engine/crypto/Aes.h"
#include "engine/crypto/Hash.h"
#include "engine/crypto/Rsa.h"
#include "engine/crypto/SecureRandom.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

// Expects an even number of digits: each step takes two, so "0aff" gives 0x0a, 0xff. A pair that
// does not start with a hex digit makes stoi throw.
Bytes FromHex(std::string_view hex) {
    Bytes bytes;
    for (size_t i = 0; i < hex.size(); i += 2) bytes.push_back(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

TEST(Base64, EncodesAndDecodes) {
    struct {
        std::string_view plain, encoded;
    } cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}, {"~~~", "fn5+"}};
    for (const auto& [plain, encoded] : cases) {
        EXPECT_EQ(Base64Encode(plain), encoded);
        EXPECT_EQ(AsText(Base64Decode(encoded)), plain);
    }
    // Missing padding and line breaks are accepted on decoding. The URL form writes '-' where the
    // plain one has '+' and drops the padding, so "fn5+Zg==" becomes "fn5-Zg".
    EXPECT_EQ(AsText(Base64Decode("Zm8")), "fo");
    EXPECT_EQ(AsText(Base64Decode("Zm9v\r\nYmFy\n")), "foobar");
    EXPECT_EQ(Base64UrlEncode("~~~f"), "fn5-Zg");
    EXPECT_EQ(AsText(Base64UrlDecode("fn5-Zg")), "~~~f");
    // A single character left over after full groups of four carries six bits, too few for a byte.
    // The others have data after the padding, a character outside the alphabet, and the URL
    // alphabet given to the plain decoder.
    for (auto text : {"Z", "Zm9vY", "Zg==Zg==", "Zm9*", "fn5-"}) EXPECT_THROW(Base64Decode(text), CryptoError) << text;
    EXPECT_THROW(Base64UrlDecode("fn5+"), CryptoError);
}

TEST(Hash, MatchesKnownDigests) {
    EXPECT_EQ(HexUpper(Md5("abc")), "900150983CD24FB0D6963F7D28E17F72");
    EXPECT_EQ(HexLower(Sha256("")), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
}

TEST(AesCbc, MatchesKnownVectors) {
    struct {
        std::string_view key, firstBlock;
    } cases[] = {
        {"2b7e151628aed2a6abf7158809cf4f3c", "7649abac8119b246cee98e9b12e9197d"},
        {"8e73b0f7da0e6452c810f32b809079e562f8ead2522c6b7b", "4f021db243bc633d7178183a9fa071e8"},
        {"603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4", "f58c4c04d6e5f1ba779eabfb5f7bfbd6"},
    };
    Bytes vector = FromHex("000102030405060708090a0b0c0d0e0f");
    Bytes plain = FromHex("6bc1bee22e409f96e93d7e117393172a");
    for (const auto& [keyHex, firstBlock] : cases) {
        Bytes key = FromHex(keyHex);
        // The 16 plain bytes fill a block exactly, so padding adds a whole second block and the
        // result has 32. The table holds just the first block, hence the comparison of 32 hex
        // digits.
        Bytes cipher = AesCbcEncrypt(plain, key, vector);
        EXPECT_EQ(cipher.size(), 32u);
        EXPECT_EQ(HexLower(cipher).substr(0, 32), firstBlock);
        EXPECT_EQ(AesCbcDecrypt(cipher, key, vector), plain);
    }
}

TEST(AesCbc, RefusesWhatItCannotDecrypt) {
    std::string_view key = "0123456789abcdef", vector = "fedcba9876543210";
    Bytes cipher = AesCbcEncrypt("", key, vector);
    EXPECT_EQ(cipher.size(), 16u);
    EXPECT_TRUE(AesCbcDecrypt(cipher, key, vector).empty());
    // This key has a valid length, so the refusal has to come from the padding check after
    // decryption. Some wrong keys yield bytes that happen to look like valid padding; the fixed
    // texts keep the outcome the same on each run, so recheck it when changing them.
    EXPECT_THROW(AesCbcDecrypt(cipher, "another key here", vector), CryptoError);
    EXPECT_THROW(AesCbcDecrypt(ByteView(cipher).first(15), key, vector), CryptoError);
    EXPECT_THROW(AesCbcDecrypt("", key, vector), CryptoError);
    EXPECT_THROW(AesCbcEncrypt("x", "short", vector), CryptoError);
    EXPECT_THROW(AesCbcEncrypt("x", key, "short"), CryptoError);
}

TEST(Seal, OpensOnlyUnchangedAndForItsPurpose) {
    Bytes key = SecureBytes(32);
    for (auto text : {"", "a secret"}) EXPECT_EQ(AsText(Open(Seal(text, key, "pin"), key, "pin")), text);
    Bytes sealed = Seal("a secret", key, "pin");
    // Sealing the same text twice must give different bytes, so a sealed value can't be compared
    // or looked up by equality.
    EXPECT_NE(sealed, Seal("a secret", key, "pin"));
    EXPECT_THROW(Open(sealed, key, "token"), CryptoError);
    EXPECT_THROW(Open(sealed, SecureBytes(32), "pin"), CryptoError);
    EXPECT_THROW(Open(ByteView(sealed).first(20), key, "pin"), CryptoError);
    // Flips the lowest bit of one byte at a time, so no position in the sealed data may go
    // unchecked.
    for (size_t i = 0; i < sealed.size(); ++i) {
        Bytes changed = sealed;
        changed[i] ^= 1;
        EXPECT_THROW(Open(changed, key, "pin"), CryptoError) << "byte " << i;
    }
}

class Rsa : public testing::Test {
protected:
    template <class T>
    static Bytes ToDer(int (*write)(T*, unsigned char**), std::type_identity_t<T>* object) {
        unsigned char* data = nullptr;
        int size = write(object, &data);
        Bytes der(data, data + size);
        OPENSSL_free(data);
        return der;
    }

    std::string Decrypt(const Bytes& cipher) {
        std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> context(EVP_PKEY_CTX_new(key.get(), nullptr),
                                                                            EVP_PKEY_CTX_free);
        EVP_PKEY_decrypt_init(context.get());
        EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING);
        // A 2048-bit key yields at most 256 bytes. EVP_PKEY_decrypt reads size as the room
        // available and overwrites it with the length of the plain text, which the resize then
        // applies.
        std::string plain(256, '\0');
        size_t size = plain.size();
        auto* output = reinterpret_cast<unsigned char*>(plain.data());
        EXPECT_GT(EVP_PKEY_decrypt(context.get(), output, &size, cipher.data(), cipher.size()), 0);
        plain.resize(size);
        return plain;
    }

    // Must stay declared before the two encodings, because members are initialised in order and
    // both read the key. GoogleTest builds a fixture per test, so each RSA test gets a fresh key.
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key{EVP_RSA_gen(2048), EVP_PKEY_free};
    // The bare form holds just modulus and exponent; the full one wraps them with an algorithm
    // identifier. ReadRsaPublicKey has to take both.
    Bytes bareDer = ToDer<const EVP_PKEY>(i2d_PublicKey, key.get());
    Bytes fullDer = ToDer<const EVP_PKEY>(i2d_PUBKEY, key.get());
};

TEST_F(Rsa, EncryptsForTheOwnerOfTheKey) {
    for (const Bytes& der : {bareDer, fullDer}) {
        Bytes cipher = RsaEncrypt("session key", ReadRsaPublicKey(der));
        EXPECT_EQ(cipher.size(), 256u);
        EXPECT_EQ(Decrypt(cipher), "session key");
    }
    // The bare encoding ends with the 256 modulus bytes, two bytes of tag and length, and the
    // three exponent bytes of 65537. That gives the modulus from 261 to 5 bytes before the end,
    // and the exponent in the last 3.
    RsaPublicKey parts{Bytes(bareDer.end() - 261, bareDer.end() - 5), Bytes(bareDer.end() - 3, bareDer.end())};
    EXPECT_EQ(Decrypt(RsaEncrypt("from its numbers", parts)), "from its numbers");
}

TEST_F(Rsa, RefusesBrokenKeysAndTooMuchData) {
    EXPECT_THROW(ReadRsaPublicKey(""), CryptoError);
    EXPECT_THROW(ReadRsaPublicKey(ByteView(fullDer).first(100)), CryptoError);
    EXPECT_THROW(RsaEncrypt("x", RsaPublicKey{}), CryptoError);
    // PKCS #1 padding takes at least 11 of the 256 bytes, so 245 is the longest text that fits and
    // 246 the first that must fail.
    EXPECT_THROW(RsaEncrypt(Bytes(246), ReadRsaPublicKey(fullDer)), CryptoError);
}

TEST_F(Rsa, ReadsTheKeyOfACertificate) {
    std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 60);
    // The key has to be in place before signing, since the signature covers it. Reading it back
    // must give the bare encoding in upper-case hex, while a full public key alone is no
    // certificate.
    X509_set_pubkey(certificate.get(), key.get());
    X509_sign(certificate.get(), key.get(), EVP_sha256());
    EXPECT_EQ(CertificatePublicKey(ToDer<const X509>(i2d_X509, certificate.get())), HexUpper(bareDer));
    EXPECT_THROW(CertificatePublicKey(fullDer), CryptoError);
}

TEST(SecureRandom, DrawsEveryCharacterAboutEquallyOften) {
    std::string alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789!#$%&";
    std::map<char, int> counts;
    // The alphabet has 67 characters, so 67,000 draws give an average of 1000 each. Change the two
    // together, or the expected count no longer holds.
    for (char c : SecureText(67'000, alphabet)) ++counts[c];
    EXPECT_EQ(counts.size(), alphabet.size());
    for (auto [c, count] : counts) EXPECT_NEAR(count, 1000, 250) << c; // eight standard deviations
    EXPECT_EQ(SecureText(0, "a"), "");
    EXPECT_THROW(SecureText(1, ""), CryptoError);
}

TEST(SecureRandom, MakesVersionFourGuids) {
    std::set<std::string> guids;
    for (int i = 0; i < 100; ++i) guids.insert(NewGuid());
    EXPECT_EQ(guids.size(), 100u);
    // The set has already dropped duplicates. The fixed 4 is the version digit, and 8, 9, a or b
    // are the digits whose top two bits are 10, the standard variant.
    EXPECT_THAT(
        guids,
        testing::Each(testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}")));
}

}
