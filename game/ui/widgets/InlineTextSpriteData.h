#pragma once

#include <string>

#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "game/Namespaces.h"

namespace ui {

/// How a small picture, mostly of a currency, stands inside a text.
struct InlineTextSpriteData {
    /// A number is an index.
    std::string spriteIndexOrName;
    std::string spriteSize = "100%";
    Color spriteColor;
    float spaceBeforeSprite = 0;
    /// For the text that follows.
    float verticalOffset = 0;
    Vec2 positionOffset{0, 0};
    bool formatWithSize = true;
    bool formatWithColor = false;

    /// The tags that show the picture. A name that is given is kept; empty text without any.
    std::string GetFormat(const std::string& indexOrName = "");

private:
    std::string SpriteTag() const;
};

}
