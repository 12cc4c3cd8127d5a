#pragma once

namespace engine {

/// Of the letters of western European languages; others stay as they are.
constexpr char32_t Capital(char32_t code) {
    bool isSmall = (code >= U'a' && code <= U'z') || (code >= U'à' && code <= U'þ' && code != U'÷');
    return isSmall ? code - 32 : code;
}

}
