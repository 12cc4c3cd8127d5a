#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/app/Global.h"
#include "engine/crypto/Bytes.h"
#include "game/Namespaces.h"

namespace authentication {

/// The session key that app and server share: made here, kept encrypted on the device, handed to the server under the
/// server's public key, and then used for the messages on the real-time channel. Never log any of it.
class UserEncryptedKey {
public:
    struct WrappedKey {
        std::string key;
        std::string keyId;
    };

    static constexpr int ENCRYPTED_KEY_LENGTH = 16;
    static constexpr int BASE64_ENCODED_KEY_LENGTH = 10;

    /// The server's RSA public key, Base64 of its DER form; empty while it isn't known.
    static inline Global<std::function<std::string()>> GetServerPublicKey{
        [] { return std::function<std::string()>([] { return std::string(); }); }};

    /// Makes the session key when there is none yet. Throws when the public key is missing or broken.
    static WrappedKey GetEncryptedKeyAndId(const std::string& publicKey);

    /// In its Base64 form; empty while there is none.
    static std::string SessionKey();

    static std::string CreateRandomString(int length);
    /// Keeps the Base64 form as the session key.
    static std::string CreateBase64Key(const std::string& keyMsg);
    static std::string GetBase64EncodedKeyId();
    static std::string EncryptStringInPellmarFashion(std::string_view stringToBeEncoded,
                                                     std::string_view encryptionHelpingKey);
    static std::string EncryptRsaPellmarString(const std::string& plainText, const std::string& publicKey);
    static std::string Base64Encode(ByteView bytes) { return engine::Base64Encode(bytes); }
    /// AES in CBC mode with PKCS#7 padding.
    static Bytes Encrypt(std::string_view plainText, ByteView Key, ByteView IV);
};

}
