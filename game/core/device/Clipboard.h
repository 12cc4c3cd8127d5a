#pragma once

#include <functional>
#include <string>

#include "engine/app/Global.h"
#include "game/Namespaces.h"

namespace core {

/// What the player has copied, in any app. It may be a password: never log it.
class Clipboard {
public:
    /// Whoever stands for the device sets it; until then the clipboard is empty.
    static inline Global<std::function<std::string()>> Read;

    static std::string GetText() { return *Read ? (*Read)() : std::string(); }
    static void SetText(const std::string& text) {
        Read = [text] { return text; };
    }
};

}
