#include "game/authentication/UserEncryptedKey.h"

#include "engine/crypto/Aes.h"
#include "engine/crypto/Rsa.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/text/Unicode.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"

namespace authentication {

namespace {

constexpr std::string_view allowedChars = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789!@#$*";
static_assert(allowedChars.size() == 67);

constexpr auto Place = Constant::ENCRYPTED_PELLMAR_KEY;

/// A session key that the device has no room for lasts as long as the app runs.
Global<std::string> unkept;

}

std::string UserEncryptedKey::SessionKey() {
    return unkept->empty() ? DeviceUtils::GetSensitiveCredentialForKey(Place, Place).Str() : *unkept;
}

UserEncryptedKey::WrappedKey UserEncryptedKey::GetEncryptedKeyAndId(const std::string& publicKey) {
    std::string key = SessionKey();
    if (key.empty()) key = CreateBase64Key(CreateRandomString(ENCRYPTED_KEY_LENGTH));
    std::string keyId = GetBase64EncodedKeyId();
    return {EncryptRsaPellmarString(EncryptStringInPellmarFashion(key, keyId), publicKey), keyId};
}

std::string UserEncryptedKey::CreateRandomString(int length) { return SecureText(length, allowedChars); }

std::string UserEncryptedKey::CreateBase64Key(const std::string& keyMsg) {
    std::string key = Base64Encode(keyMsg);
    DeviceUtils::SaveSensitiveCredentialForKey(Place, key, Place);
    bool isKept = DeviceUtils::GetSensitiveCredentialForKey(Place, Place) == key;
    unkept = isKept ? "" : key;
    return key;
}

std::string UserEncryptedKey::GetBase64EncodedKeyId() {
    return Base64Encode(CreateRandomString(BASE64_ENCODED_KEY_LENGTH));
}

// Each character moves up by its place and by the key id's character there; the server moves it back.
std::string UserEncryptedKey::EncryptStringInPellmarFashion(std::string_view stringToBeEncoded,
                                                            std::string_view encryptionHelpingKey) {
    std::string scrambled;
    for (size_t i = 0; i < stringToBeEncoded.size(); ++i) {
        char32_t character = static_cast<uint8_t>(stringToBeEncoded[i]);
        if (i < encryptionHelpingKey.size()) character += static_cast<uint8_t>(encryptionHelpingKey[i]) + i;
        AppendUtf8(scrambled, character);
    }
    return scrambled;
}

std::string UserEncryptedKey::EncryptRsaPellmarString(const std::string& plainText, const std::string& publicKey) {
    if (plainText.empty()) throw std::invalid_argument("key is empty");
    if (publicKey.empty()) throw std::invalid_argument("Certificate Public Key is empty");
    return Base64Encode(RsaEncrypt(plainText, ReadRsaPublicKey(Base64Decode(publicKey))));
}

Bytes UserEncryptedKey::Encrypt(std::string_view plainText, ByteView Key, ByteView IV) {
    return AesCbcEncrypt(plainText, Key, IV);
}

}
