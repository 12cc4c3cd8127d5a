#pragma once

#include <string>

#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/object/Ref.h"
#include "game/ui/popup/CurrencyType.h"

namespace engine {
class Label;
}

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
    /// The sheet in which a text finds the picture; empty leaves the text its own.
    std::string spriteAsset;

    /// The tags that show the picture. A name that is given is kept; empty text without any.
    std::string GetFormat(const std::string& indexOrName = "");
    /// Shards and the seasonal currency have no picture here: they are logged and get the last one used.
    std::string GetFormat(CurrencyType currencyType);
    /// By a currency's id; any other gets the last picture used.
    std::string ConvertStringToFormat(const std::string& type);
    /// An empty one changes nothing.
    void SetSpriteIndexOrName(const std::string& indexOrName);
    void SetSpriteAsset(const Ref<Label>& text) const;

    /// The name that the configuration gives a currency's picture; empty for those without one.
    static std::string SpriteOf(CurrencyType currencyType);

private:
    std::string GetSpriteFormat(bool changeColor) const;
    std::string WrapWithPositioningFormat(const std::string& contents) const;
    std::string WrapWithSizeFormat(const std::string& contents);
};

}
