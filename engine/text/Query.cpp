#include "engine/text/Query.h"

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
            result += fmt::format("%{:02X}", static_cast<unsigned char>(c));
        }
    }
    return result;
}

std::string AddQuery(std::string_view url, std::string_view key, const TextArg& value) {
    return fmt::format("{}{}{}={}", url, Contains(url, "?") ? '&' : '?', EncodeQuery(key), EncodeQuery(value.text));
}

}
