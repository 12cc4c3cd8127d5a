/*
 * Compares, shortens and decorates text for display, and turns text into repeatable numbers. The
 * functions share no state, so markup calls can be nested in whatever order the result needs. The
 * tag functions insert their arguments unescaped, so markup inside a text stays active. The list
 * functions form a chain: the overload with a separator splits the text and hands the pieces to
 * the vector overload, which has FormatBulletItemText build each line.
 */
#include "game/core/text/StringExtensions.h"

#include "engine/crypto/Hash.h"
#include "engine/text/Strings.h"
#include "engine/text/Unicode.h"

namespace core {

namespace {

// Serves the plural rule below; every comparison other than Ordinal ignores case.
bool EndsWith(std::string_view text, std::string_view ending, StringComparison comparison) {
    return comparison == StringComparison::Ordinal ? text.ends_with(ending) : EndsWithIgnoreCase(text, ending);
}

/// The first character and the rest.
std::pair<std::string_view, std::string_view> CutFirst(std::string_view text) {
    // The length is at least 1, so the first part is never empty. Callers rule out empty text
    // beforehand, because cutting an empty view at 1 would throw std::out_of_range.
    size_t length = std::max<size_t>(Utf8Length(text), 1);
    return {text.substr(0, length), text.substr(length)};
}

}

bool StringExtensions::EqualsIgnoringCase(const engine::Text& str1, const engine::Text& str2) {
    // The none flags are compared first, so none and an empty text count as different.
    return str1.IsNone() == str2.IsNone() && EqualsIgnoreCase(str1.Str(), str2.Str());
}

bool StringExtensions::Contains(const engine::Text& text, std::string_view textToSearchFor,
                                StringComparison comparison) {
    // None contains nothing, not even an empty search text.
    if (text.IsNone()) return false;
    return comparison == StringComparison::Ordinal ? engine::Contains(text.Str(), textToSearchFor)
                                                   : ContainsIgnoreCase(text.Str(), textToSearchFor);
}

std::string StringExtensions::ToFirstLetterUpper(std::string_view str) {
    if (str.empty()) return "";
    auto [first, rest] = CutFirst(str);
    return ToUpper(first) + ToLower(rest);
}

// Only the first character changes, whereas ToFirstLetterUpper also lowers the rest: "GEAR" gives
// "gEAR" here.
std::string StringExtensions::ToFirstLetterLower(std::string_view str) {
    if (str.empty()) return "";
    auto [first, rest] = CutFirst(str);
    return ToLower(first) + std::string(rest);
}

// The result depends on the digest, the byte order and the signed remainder together; a change to
// one of them gives existing texts other numbers. `max` must not be below `min`, since a count of
// 0 would divide by zero.
int StringExtensions::HashToInt(std::string_view ctString, int min, int max) {
    Bytes digest = Md5(ctString);
    uint32_t bits = 0;
    // Puts the first four digest bytes together with the lowest byte first: 01 02 00 00 becomes
    // 0x0201, or 513.
    for (int i = 3; i >= 0; --i) bits = bits << 8 | digest[static_cast<size_t>(i)];
    // Counted in 64 bits, because the full int range has more values than an int can hold.
    int64_t count = static_cast<int64_t>(max) - min + 1;
    int64_t remainder = static_cast<int32_t>(bits) % count;
    // In C++ the remainder takes the sign of the dividend, so a negative one is counted back from
    // the top. With min 1 and max 10, a remainder of 3 gives 4 and -3 gives 8.
    return static_cast<int>(remainder >= 0 ? remainder + min : remainder + max + 1);
}

// With a back length of 0, only the beginning is kept and the postfix ends the text.
std::string StringExtensions::GetTruncatedString(std::string_view str, int length, std::string_view postFix) {
    return GetTruncatedString(str, length, 0, postFix);
}

std::string StringExtensions::GetTruncatedString(std::string_view str, int frontLength, int backLength,
                                                 std::string_view separator) {
    std::u16string units = ToUtf16(str);
    // Negative lengths count as 0; converted to size_t as they are, they would become huge.
    auto front = static_cast<size_t>(std::max(frontLength, 0)), back = static_cast<size_t>(std::max(backLength, 0));
    // The separator isn't counted: with 3 and 3, "ABCDEF" comes back whole, while "ABCDEFGH"
    // becomes "ABC...FGH". This return also keeps the two ends from overlapping and the
    // subtraction below from wrapping around.
    if (front + back >= units.size()) return std::string(str);
    return ToUtf8(units.substr(0, front)) + std::string(separator.empty() ? "..." : separator) +
           ToUtf8(units.substr(units.size() - back));
}

std::string StringExtensions::FormatUsingFont(std::string_view text, std::string_view font) {
    return font.empty() ? std::string(text) : fmt::format("<font=\"{}\">{}</font>", font, text);
}

// A space is put on both sides of the message, inside the tag, and becomes part of the text.
std::string StringExtensions::InsertTag(std::string_view tagName, std::string_view tagContents,
                                        std::string_view message) {
    return fmt::format("<{0}={1}> {2} </{0}>", tagName, tagContents, message);
}

std::string StringExtensions::WrapWithSizeFormat(std::string_view message, float fontSizePercentage,
                                                 bool shouldCloseBeforeOpen) {
    if (message.empty()) return "";
    // The optional closing tag ends a size that the preceding text left open, so the new size
    // replaces it instead of nesting in it.
    return (shouldCloseBeforeOpen ? "</size>" : "") +
           InsertTag("size", RoundTripText(fontSizePercentage) + "%", message);
}

std::string StringExtensions::ToColor(std::string_view text, engine::Color color) {
    return ToColor(text, color.ToHtmlRgb());
}

// The hash sign is added here, so `hexCode` has to come without one.
std::string StringExtensions::ToColor(std::string_view text, std::string_view hexCode) {
    return fmt::format("<color=#{}>{}</color>", hexCode, text);
}

std::string StringExtensions::ForceInlineHeight(std::string_view text, int inlineHeightPercentage) {
    return fmt::format("<line-height={}%>{}</line-height>", inlineHeightPercentage, text);
}

std::string StringExtensions::ToFontSize(std::string_view text, float percentage) {
    return fmt::format("<size={}>{}</size>", RoundTripText(percentage), text);
}

std::string StringExtensions::ToBold(std::string_view text) { return fmt::format("<b>{}</b>", text); }

std::string StringExtensions::ReplaceOldBoldWithNewBoldFormat(std::string_view text) {
    return Replace(Replace(text, "<bold>", "<b>"), "</bold>", "</b>");
}

std::string StringExtensions::AddBulletDot(std::string_view text) { return "• " + std::string(text); }
std::string StringExtensions::AddNewline(std::string_view text) { return std::string(text) + "\n"; }

std::string StringExtensions::ApplyPluralFormat(std::string_view text, int amount, bool uppercase,
                                                StringComparison comparison) {
    // Zero and negative amounts keep the singular too.
    if (amount < 2) return std::string(text);
    constexpr std::string_view hissing[] = {"s", "z", "ch", "sh", "x"};
    // "box" becomes "boxes" and "gem" becomes "gems". An upper-case text needs OrdinalIgnoreCase
    // for its ending to be found: "BOX" then gives "BOXES" with `uppercase` set.
    bool hisses = std::any_of(std::begin(hissing), std::end(hissing),
                              [&](std::string_view ending) { return EndsWith(text, ending, comparison); });
    std::string_view suffix = hisses ? (uppercase ? "ES" : "es") : (uppercase ? "S" : "s");
    return std::string(text) + std::string(suffix);
}

std::string StringExtensions::BuildBulletedList(std::string_view text, char seperatorCharacter,
                                                std::string_view bulletItemFormat, float indentPercentage) {
    // The 10 is the indent percentage for numbered lists of ten or more pieces; this overload
    // doesn't let the caller choose it.
    return BuildBulletedList(Split(text, std::string(1, seperatorCharacter)), bulletItemFormat, indentPercentage, 10);
}

std::string StringExtensions::BuildBulletedList(const std::vector<std::string>& data, std::string_view bulletItemFormat,
                                                float indentPercentage, float doubleDigitIndentPercentage) {
    std::string list;
    int count = static_cast<int>(data.size()), position = 0;
    for (const std::string& item : data) {
        // Advanced before the empty check, so "a", "" and "c" are numbered 1 and 3. The total
        // includes empty items as well, and it decides the indent.
        ++position;
        if (item.empty()) continue;
        list += FormatBulletItemText(item, bulletItemFormat, position, count, indentPercentage,
                                     doubleDigitIndentPercentage) +
                "\n";
    }
    return list;
}

std::string StringExtensions::FormatBulletItemText(std::string_view bulletText, std::string_view bulletFormatting,
                                                   int bulletNumber, int totalBullets, float indentPercentage,
                                                   float doubleDigitIndentPercentage) {
    bool isNumbered = engine::Contains(bulletFormatting, "{0}");
    // The total decides, not the item's own number, so in a list of 12 items 1 to 9 get the wider
    // indent too and all texts line up.
    float indent = isNumbered && totalBullets > 9 ? doubleDigitIndentPercentage : indentPercentage;
    return fmt::format("{}<indent={}%>{}</indent>", Replace(bulletFormatting, "{0}", std::to_string(bulletNumber)),
                       RoundTripText(indent), bulletText);
}

}
