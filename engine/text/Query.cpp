/*
 * Encodes and decodes query texts byte by byte, so a UTF-8 letter becomes one escape for each of
 * its bytes, and appends encoded pairs to an address.
 */
#include "engine/text/Query.h"

#include <charconv>

#include <fmt/format.h>

#include "engine/text/Strings.h"

namespace engine {

std::string EncodeQuery(std::string_view value) {
    static constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    std::string result;
    for (char c : value) {
        if (Contains(plain, {&c, 1})) {
            result += c;
        } else {
            // Without the cast, bytes above 127 could be negative; "é" in UTF-8 gives "%C3%A9".
            result += fmt::format("%{:02X}", static_cast<unsigned char>(c));
        }
    }
    return result;
}

std::string DecodeQuery(std::string_view text) {
    std::string value;
    for (size_t i = 0; i < text.size(); ++i) {
        uint8_t byte = 0;
        const char* digits = text.data() + i + 1;
        // The length is checked before the digits are read, and both must be hexadecimal: "%41"
        // gives "A", "%4G" stays.
        bool isEncoded =
            text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
        value += isEncoded ? static_cast<char>(byte) : text[i];
        if (isEncoded) i += 2;
    }
    return value;
}

std::string AddQuery(std::string_view url, std::string_view key, const TextArg& value) {
    return fmt::format("{}{}{}={}", url, Contains(url, "?") ? '&' : '?', EncodeQuery(key), EncodeQuery(value.text));
}

}
