#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Text.h"
#include "engine/math/Color.h"

namespace core {

enum class StringComparison { Ordinal, OrdinalIgnoreCase };

/// What screens, analytics and records do with texts. Lengths count UTF-16 units, as peers and servers do.
class StringExtensions {
public:
    static bool EqualsIgnoringCase(const engine::Text& str1, const engine::Text& str2);
    static bool Contains(const engine::Text& text, std::string_view textToSearchFor, StringComparison comparison);

    /// "gEAR" gives "Gear".
    static std::string ToFirstLetterUpper(std::string_view str);
    static std::string ToFirstLetterLower(std::string_view str);

    /// Between min and max, both included, and always the same for the same text.
    static int HashToInt(std::string_view ctString, int min, int max);

    /// The first characters and "..." or another ending.
    static std::string GetTruncatedString(std::string_view str, int length, std::string_view postFix = "");
    /// Both ends and what stands between them: "ABC...FGH".
    static std::string GetTruncatedString(std::string_view str, int frontLength, int backLength,
                                          std::string_view separator);

    // Markup of the text renderer.

    /// An empty name leaves the text as it is.
    static std::string FormatUsingFont(std::string_view text, std::string_view font);
    static std::string InsertTag(std::string_view tagName, std::string_view tagContents, std::string_view message);
    static std::string WrapWithSizeFormat(std::string_view message, float fontSizePercentage,
                                          bool shouldCloseBeforeOpen = false);
    static std::string ToColor(std::string_view text, engine::Color color);
    static std::string ToColor(std::string_view text, std::string_view hexCode);
    static std::string ForceInlineHeight(std::string_view text, int inlineHeightPercentage);
    static std::string ToFontSize(std::string_view text, float percentage);
    static std::string ToBold(std::string_view text);
    static std::string ReplaceOldBoldWithNewBoldFormat(std::string_view text);

    // Lists and endings.

    static std::string AddBulletDot(std::string_view text);
    static std::string AddNewline(std::string_view text);
    static std::string ApplyPluralFormat(std::string_view text, int amount, bool uppercase = false,
                                         StringComparison comparison = StringComparison::Ordinal);
    static std::string BuildBulletedList(std::string_view text, char seperatorCharacter,
                                         std::string_view bulletItemFormat, float indentPercentage);
    /// One line for each item that isn't empty; the empty ones count in the numbers.
    static std::string BuildBulletedList(const std::vector<std::string>& data, std::string_view bulletItemFormat,
                                         float indentPercentage, float doubleDigitIndentPercentage);
    static std::string FormatBulletItemText(std::string_view bulletText, std::string_view bulletFormatting,
                                            int bulletNumber, int totalBullets, float indentPercentage,
                                            float doubleDigitIndentPercentage);
};

}
