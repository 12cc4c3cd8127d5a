#include "game/ui/widgets/InlineTextSpriteData.h"

#include "engine/text/Fill.h"
#include "engine/text/Parse.h"

namespace ui {

std::string InlineTextSpriteData::SpriteTag() const {
    auto index = Parse<int32_t>(spriteIndexOrName);
    std::string color = formatWithColor ? " color=#" + spriteColor.ToHtmlRgb() : "";
    return index ? Fill("<sprite index={0}{1}>", *index, color)
                 : Fill("<sprite name=\"{0}\"{1}>", spriteIndexOrName, color);
}

std::string InlineTextSpriteData::GetFormat(const std::string& indexOrName) {
    if (!indexOrName.empty()) spriteIndexOrName = indexOrName;
    if (spriteIndexOrName.empty()) return "";
    std::string placed = Fill("<voffset={0}><space={1}>{2}<space={3}><voffset={4}>", positionOffset.y,
                              spaceBeforeSprite, SpriteTag(), 0 - positionOffset.x, verticalOffset);
    if (!formatWithSize) return placed;
    if (spriteSize.empty()) spriteSize = "100%";
    return Fill("<size={0}>{1}<size=100%>", spriteSize, placed);
}

}
