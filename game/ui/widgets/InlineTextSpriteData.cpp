/*
 * Builds the rich-text tags that put a sprite into a label's text. Both GetFormat overloads and
 * ConvertStringToFormat end in the string overload, which stores the name, wraps the sprite tag in
 * its offsets and, if formatWithSize is set, in its size. The stored name outlives the call, so a
 * later call without a name shows the same sprite again.
 */
#include "game/ui/widgets/InlineTextSpriteData.h"

#include "engine/text/Fill.h"
#include "engine/text/Parse.h"
#include "engine/ui/Label.h"
#include "game/core/configuration/GameConfigManager.h"

namespace ui {

std::string InlineTextSpriteData::GetSpriteFormat(bool changeColor) const {
    // Text that parses as a number gives an index tag, other text a quoted name tag: "3" becomes
    // index=3, "gem" becomes name="gem".
    auto index = Parse<int32_t>(spriteIndexOrName);
    std::string color = changeColor ? " color=#" + spriteColor.ToHtmlRgb() : "";
    return index ? Fill("<sprite index={0}{1}>", *index, color)
                 : Fill("<sprite name=\"{0}\"{1}>", spriteIndexOrName, color);
}

std::string InlineTextSpriteData::WrapWithPositioningFormat(const std::string& contents) const {
    // The offset x is applied after the picture with its sign turned: 4 gives a space of -4, which
    // draws the following text closer. Subtracting from 0 keeps an offset of 0 from becoming
    // negative zero. The last voffset is left open on purpose of the text that follows, which
    // takes verticalOffset.
    return Fill("<voffset={0}><space={1}>{2}<space={3}><voffset={4}>", positionOffset.y, spaceBeforeSprite, contents,
                0 - positionOffset.x, verticalOffset);
}

std::string InlineTextSpriteData::WrapWithSizeFormat(const std::string& contents) {
    // The default is stored, not just used once, as an empty size would leave the tag without a
    // value.
    if (spriteSize.empty()) spriteSize = "100%";
    return Fill("<size={0}>{1}<size=100%>", spriteSize, contents);
}

std::string InlineTextSpriteData::GetFormat(const std::string& indexOrName) {
    SetSpriteIndexOrName(indexOrName);
    // No name was given now and none is stored from before.
    if (spriteIndexOrName.empty()) return "";
    std::string placed = WrapWithPositioningFormat(GetSpriteFormat(formatWithColor));
    return formatWithSize ? WrapWithSizeFormat(placed) : placed;
}

std::string InlineTextSpriteData::SpriteOf(CurrencyType currencyType) {
    auto& settings = *GameConfigManager::Instance;
    if (currencyType == CurrencyType::VirtualCurrency) return settings->GetVirtualCurrencyName();
    if (currencyType == CurrencyType::RealCurrency) return settings->GetRealCurrencyCode();
    if (currencyType == CurrencyType::TicketCurrency) return settings->GetTicketCurrencyDisplayName();
    return "";
}

std::string InlineTextSpriteData::GetFormat(CurrencyType currencyType) {
    // Relies on the order of the enum: values after TicketCurrency are the ones that get logged.
    if (currencyType > CurrencyType::TicketCurrency)
        CustomLogger::LogError(
            Fill("CurrencyType ({0}) is not yet supported with this method. Please use the "
                 "GetFormat(string) method instead",
                 EnumName(currencyType)));
    return GetFormat(SpriteOf(currencyType));
}

std::string InlineTextSpriteData::ConvertStringToFormat(const std::string& type) {
    auto& settings = *GameConfigManager::Instance;
    if (type == settings->GetVirtualCurrency()) return GetFormat(CurrencyType::VirtualCurrency);
    if (type == settings->GetTicketCurrency()) return GetFormat(CurrencyType::TicketCurrency);
    if (type == settings->GetRealCurrencyDisplayName(false)) return GetFormat(CurrencyType::RealCurrency);
    return GetFormat();
}

void InlineTextSpriteData::SetSpriteIndexOrName(const std::string& indexOrName) {
    if (!indexOrName.empty()) spriteIndexOrName = indexOrName;
}

void InlineTextSpriteData::SetSpriteAsset(const Ref<Label>& text) const {
    if (text && !spriteAsset.empty()) text->spriteAsset = spriteAsset;
}

}
