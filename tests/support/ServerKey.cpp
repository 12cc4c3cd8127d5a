/*
 * Undoes the app's wrapping of a session key: RSA first, then a shift of each character by the key
 * id, then Base64.
 */
#include "tests/support/ServerKey.h"

#include "engine/text/Unicode.h"

using namespace engine;

std::string ServerKey::PublicKey() const { return Base64Encode(key_.PublicKey()); }

std::string ServerKey::Unwrap(const std::string& key, const std::string& keyId) const {
    std::string text = AsText(key_.Decrypt(Base64Decode(key))), sessionKey;
    std::string_view scrambled = text;
    for (size_t i = 0; !scrambled.empty(); ++i) {
        char32_t character = TakeCodePoint(scrambled);
        // With a key id "A1" the first character loses 65 and the second 49 + 1 = 50, so 170
        // becomes 105, an "i". Characters beyond the id's length stay as they are.
        if (i < keyId.size()) character -= static_cast<uint8_t>(keyId[i]) + i;
        sessionKey += static_cast<char>(character);
    }
    return AsText(Base64Decode(sessionKey));
}
