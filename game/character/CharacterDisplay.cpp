/*
 * Works out picture addresses from a champ's thumbnail. For a card, patterns are tried in turn to
 * find an id in the address; the id then decides between the game's own folder and the thumbnail's
 * folder, and without an id the default card is used. The profile picture is the first web address
 * in the text.
 */
#include "game/character/CharacterDisplay.h"

#include <regex>

#include "game/common/remoteconfig/Constant.h"

namespace character {
namespace {

constexpr std::string_view DefaultCharacterDescription = "Duvavude Dadiz";
constexpr std::string_view DefaultCard = "DefaultCharacter";

/// Matching takes stack for every character, and another player can have written the text, so one too long for an
/// address holds none.
std::string FirstCapture(const std::string& text, const char* pattern,
                         std::regex::flag_type options = std::regex::ECMAScript) {
    constexpr size_t longestAddress = 2048;
    std::smatch match;
    // Patterns passed here need a capture group, as the result is the first group and not the
    // whole match.
    bool found = text.size() <= longestAddress && std::regex_search(text, match, std::regex(pattern, options));
    return found ? match[1].str() : "";
}

// Empty text passes as a number, so callers must rule it out first.
bool IsNumber(std::string_view text) { return text.find_first_not_of("0123456789") == text.npos; }

std::string Unquoted(const std::string& text) {
    size_t first = text.find_first_not_of('"');
    // For a text of ab between two quotes, `first` is 1 and the last other character is at 2,
    // which gives length 2. Quotes inside the text stay.
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of('"') + 1 - first);
}

const char* CardEnding(bool transparent) { return transparent ? "_Inventory_T" : "_Inventory"; }

std::string GameCard(std::string_view name, bool transparent) {
    return fmt::format("{}/assets/ralvanto/Inventory/{}{}.png", Constant::STATIC_CONTENT_URL(), name,
                       CardEnding(transparent));
}

}

std::string CharacterDisplay::DefaultCardBgUrl() { return GameCard(DefaultCard, false); }
std::string CharacterDisplay::DefaultTransparentCardBgUrl() { return GameCard(DefaultCard, true); }

// A numbered card lies with the game's pictures, any other beside the thumbnail; "_T" is the transparent one.
std::string CharacterDisplay::GetNFTCardUrl(bool useTransparentImage) const {
    const char* ending = CardEnding(useTransparentImage);
    if (Description == DefaultCharacterDescription) return GameCard(DefaultCard, useTransparentImage);

    CustomLogger::Log("CharacterOptions", "Parsing thumbnail: " + thumbnail);
    std::string address = Unquoted(thumbnail);
    std::string id;
    try {
        id = FirstCapture(address, R"(/(\w+)_Profile\.png)");
        if (id.empty()) id = FirstCapture(address, R"(Bots/(\d+)\.png)");
        if (id.empty()) {
            // Already a card's address, so only the ending is exchanged and the folder stays, even
            // for a number.
            if (address.ends_with("_Inventory.png")) return Replace(address, "_Inventory", ending);
            id = FirstCapture(address, useTransparentImage ? R"(/(\w+)_Inventory_T\.png)" : R"(/(\w+)_Inventory\.png)");
        }
    } catch (const std::regex_error&) {
        CustomLogger::LogError("Failed finding _Profile.png from thumbnail: " + thumbnail + " for " + Name.Str());
    }
    // Also reached after a failed match, which leaves `id` empty.
    if (id.empty()) return GameCard(DefaultCard, useTransparentImage);
    if (IsNumber(id)) return GameCard(id, useTransparentImage);
    // For example, a/Rex_Profile.png becomes a/Rex_Inventory.png, or a/Rex_Inventory_T.png when
    // transparent.
    return fmt::format("{}/{}{}.png", address.substr(0, address.rfind('/')), id, ending);
}

std::string CharacterDisplay::profile_url() const {
    // The closing word boundary drops quotes and punctuation after the address, so the thumbnail
    // needn't be unquoted first.
    std::string url = FirstCapture(thumbnail, R"(\b((?:https?://|www\.)\S+)\b)", std::regex::icase);
    return url.ends_with("_Inventory.png") ? Replace(url, "_Inventory", "_Profile") : url;
}

}
