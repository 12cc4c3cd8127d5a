#include "game/character/CharacterDisplay.h"

#include <regex>

#include "game/common/remoteconfig/Constant.h"

namespace character {
namespace {

constexpr std::string_view DefaultCharacterDescription = "Duvavude Dadiz";

/// Matching takes stack for every character, and another player can have written the text, so one too long for an
/// address holds none.
std::string FirstCapture(const std::string& text, const char* pattern,
                         std::regex::flag_type options = std::regex::ECMAScript) {
    constexpr size_t longestAddress = 2048;
    std::smatch match;
    bool found = text.size() <= longestAddress && std::regex_search(text, match, std::regex(pattern, options));
    return found ? match[1].str() : "";
}

bool IsNumber(std::string_view text) { return text.find_first_not_of("0123456789") == text.npos; }

}

// A numbered card lies with the game's pictures, any other beside the thumbnail; "_T" is the transparent one.
std::string CharacterDisplay::GetNFTCardUrl(bool useTransparentImage) const {
    const char* ending = useTransparentImage ? "_Inventory_T" : "_Inventory";
    auto gameCard = [&](std::string_view name) {
        return fmt::format("{}/assets/ralvanto/Inventory/{}{}.png", Constant::STATIC_CONTENT_URL(), name, ending);
    };
    if (Description == DefaultCharacterDescription) return gameCard("DefaultCharacter");

    CustomLogger::Log("CharacterOptions", "Parsing thumbnail: " + thumbnail);
    std::string id;
    try {
        id = FirstCapture(thumbnail, R"(/(\w+)_Profile\.png)");
        if (id.empty()) id = FirstCapture(thumbnail, R"(Bots/(\d+)\.png)");
        if (id.empty()) {
            if (thumbnail->ends_with("_Inventory.png")) return Replace(thumbnail, "_Inventory", ending);
            id = FirstCapture(thumbnail,
                              useTransparentImage ? R"(/(\w+)_Inventory_T\.png)" : R"(/(\w+)_Inventory\.png)");
        }
    } catch (const std::regex_error&) {
        CustomLogger::LogError("Failed finding _Profile.png from thumbnail: " + thumbnail + " for " + Name.Str());
    }
    if (id.empty()) return gameCard("DefaultCharacter");
    if (IsNumber(id)) return gameCard(id);
    return fmt::format("{}/{}{}.png", thumbnail->substr(0, thumbnail->rfind('/')), id, ending);
}

std::string CharacterDisplay::profile_url() const {
    std::string url = FirstCapture(thumbnail, R"(\b((?:https?://|www\.)\S+)\b)", std::regex::icase);
    return url.ends_with("_Inventory.png") ? Replace(url, "_Inventory", "_Profile") : url;
}

}
