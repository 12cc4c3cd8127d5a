#pragma once
// Raw bytes, and how they are written as text.

#include <concepts>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

using Bytes = std::vector<uint8_t>;

/// Bytes to look at; a text gives its UTF-8 bytes.
class ByteView : public std::span<const uint8_t> {
public:
    using span::span;
    ByteView(std::span<const uint8_t> bytes) : span(bytes) {}
    ByteView(const Bytes& bytes) : span(bytes) {}
    template <class T>
        requires std::convertible_to<const T&, std::string_view>
    ByteView(const T& text) : ByteView(FromText(text)) {}

private:
    static ByteView FromText(std::string_view text) {
        return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
    }
};

/// What cryptography reports when it can't do its work. The message never holds a key or plain text.
class CryptoError : public std::runtime_error {
public:
    using runtime_error::runtime_error;
};

/// The bytes taken as a text.
std::string AsText(ByteView bytes);

std::string HexLower(ByteView bytes);
std::string HexUpper(ByteView bytes);

std::string Base64Encode(ByteView bytes);

/// Padding may be missing and white space is skipped; any other character throws CryptoError.
Bytes Base64Decode(std::string_view text);

/// The alphabet of web tokens ("-" and "_").
Bytes Base64UrlDecode(std::string_view text);

/// Without padding.
std::string Base64UrlEncode(ByteView bytes);

}
