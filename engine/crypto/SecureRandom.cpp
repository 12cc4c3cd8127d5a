/*
 * Draws bytes from OpenSSL's random generator and shapes them into texts and GUIDs. SecureBytes is
 * the single source for both and throws rather than return weak bytes.
 */
#include "engine/crypto/SecureRandom.h"

#include <openssl/rand.h>

#include "engine/crypto/OpenSsl.h"

namespace engine {

Bytes SecureBytes(size_t count) {
    Bytes bytes(count);
    Require(RAND_bytes_ex(nullptr, bytes.data(), count, 0) == 1, "The system has no secure random source");
    return bytes;
}

// Bytes above the last whole multiple of the alphabet's size are drawn anew: they would favour its first characters.
std::string SecureText(size_t length, std::string_view alphabet) {
    if (alphabet.empty() || alphabet.size() > 256) throw CryptoError("The alphabet must have 1 to 256 characters");
    // With 62 characters the limit is 248, and bytes 248 to 255 are dropped; with 256 characters
    // no byte is. Each further round draws just as many bytes as are still missing.
    size_t limit = 256 - 256 % alphabet.size();
    std::string text;
    while (text.size() < length) {
        for (uint8_t byte : SecureBytes(length - text.size())) {
            if (byte < limit) text += alphabet[byte % alphabet.size()];
        }
    }
    return text;
}

std::string NewGuid() {
    Bytes bytes = SecureBytes(16);
    bytes[6] = (bytes[6] & 0x0F) | 0x40; // version 4
    // Sets the top two bits to 10, the standard variant, so this group starts with 8, 9, a or b.
    bytes[8] = (bytes[8] & 0x3F) | 0x80;
    std::string text = HexLower(bytes);
    // Goes from back to front, so that a dash doesn't shift the places still to come.
    for (size_t dash : {20, 16, 12, 8}) text.insert(dash, 1, '-');
    return text;
}

}
