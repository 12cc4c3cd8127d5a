/*
 * Hashes and formats text, and answers a few questions about the player's progress from stored
 * flags and the offer timer.
 */
#include "game/core/utilities/Utility.h"

#include "engine/crypto/Bytes.h"
#include "engine/crypto/Hash.h"
#include "engine/text/Strings.h"
#include "engine/text/Unicode.h"
#include "game/core/storage/ReaderWriter.h"

namespace core {

std::string Utility::ComputeSha256Hash(std::string_view rawData) { return HexLower(Sha256(rawData)); }

std::string Utility::CreateMD5(std::string_view input) {
    std::string ascii;
    // Counted in UTF-16 units: "é" gives one "?", an emoji outside the basic plane gives two.
    for (char16_t unit : ToUtf16(input)) ascii += unit < 128 ? static_cast<char>(unit) : '?';
    return HexUpper(Md5(ascii));
}

std::string Utility::GetOrdinalString(int num) {
    std::string text = std::to_string(num);
    if (num < 1) return text;
    int lastTwo = num % 100;
    // The teens come first: 111 ends in 1 but is "111th", while 121 becomes "121st".
    if (lastTwo >= 11 && lastTwo <= 13) return text + "th";
    constexpr const char* endings[] = {"th", "st", "nd", "rd"};
    return text + (num % 10 <= 3 ? endings[num % 10] : "th");
}

std::string Utility::GetJoinedString(const std::vector<std::string>& parts, std::string_view seperators) {
    return Join(parts, seperators);
}

std::string Utility::CreateRandomString(int stringLength) {
    // The lower-case "l" is left out, which makes 61 characters.
    constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz0123456789";
    std::string text;
    for (int i = 0; i < stringLength; ++i) text += Chance().Pick(alphabet);
    return text;
}

bool Utility::IsFueMatchCompleted() { return ReaderWriter::GetBool("FUEMatchCompleted", false); }
void Utility::SetFueMatchCompleted() { ReaderWriter::SetBool("FUEMatchCompleted", true); }

bool Utility::IsStarterPackShown() {
    // An unanswered query counts as 0 seconds, so without a running offer the pack passes for
    // shown.
    return (*GetOfferTimerValue)().value_or(0) <= 0 || ReaderWriter::GetBool("SHOWN_STARTER_POPUP", false);
}

}
