/*
 * Writes bytes as hexadecimal or Base64 text and reads Base64 back. The public functions pick an
 * alphabet and leave the work to the loops Hex, Encode and Decode, which keep no state between
 * calls. Encode never pads; Base64Encode adds the padding afterwards.
 */
#include "engine/crypto/Bytes.h"

namespace engine {

namespace {

constexpr std::string_view base64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr std::string_view base64Url = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";

std::string Hex(ByteView bytes, std::string_view digits) {
    std::string text;
    text.reserve(bytes.size() * 2);
    for (uint8_t byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

std::string Encode(ByteView bytes, std::string_view alphabet) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    uint32_t buffer = 0;
    int bits = 0;
    for (uint8_t byte : bytes) {
        // Older bits run out at the top of the buffer, which is harmless: only the lowest `bits`
        // bits still count, and the mask cuts off the rest.
        buffer = buffer << 8 | byte;
        for (bits += 8; bits >= 6; bits -= 6) text += alphabet[buffer >> (bits - 6) & 63];
    }
    // The last 2 or 4 bits are filled up with zeros on the right: the single byte FF gives "/w".
    if (bits > 0) text += alphabet[buffer << (6 - bits) & 63];
    return text;
}

Bytes Decode(std::string_view text, std::string_view alphabet) {
    Bytes bytes;
    bytes.reserve(text.size() / 4 * 3 + 2);
    uint32_t buffer = 0;
    size_t digits = 0;
    bool ended = false;
    for (char c : text) {
        if (c == ' ' || (c >= '\t' && c <= '\r')) continue;
        ended |= c == '=';
        if (c == '=') continue;
        size_t value = alphabet.find(c);
        if (ended || value == alphabet.npos) throw CryptoError("The text is not Base64");
        buffer = buffer << 6 | static_cast<uint32_t>(value);
        // Digits 2, 3 and 4 of a group leave 4, 2 and 0 bits over and complete a byte each; the
        // first brings only six bits, too few for one.
        size_t spare = ++digits % 4 * 6 % 8; // bits that wait for the next digit
        if (digits % 4 != 1) bytes.push_back(static_cast<uint8_t>(buffer >> spare));
    }
    if (digits % 4 == 1) throw CryptoError("The Base64 text is cut off");
    return bytes;
}

}

std::string AsText(ByteView bytes) { return {bytes.begin(), bytes.end()}; }

std::string HexLower(ByteView bytes) { return Hex(bytes, "0123456789abcdef"); }
std::string HexUpper(ByteView bytes) { return Hex(bytes, "0123456789ABCDEF"); }

std::string Base64Encode(ByteView bytes) {
    std::string text = Encode(bytes, base64);
    // Rounds up to whole groups of four, so "/w" becomes "/w==".
    text.resize((text.size() + 3) / 4 * 4, '=');
    return text;
}

std::string Base64UrlEncode(ByteView bytes) { return Encode(bytes, base64Url); }

Bytes Base64Decode(std::string_view text) { return Decode(text, base64); }
Bytes Base64UrlDecode(std::string_view text) { return Decode(text, base64Url); }

}
