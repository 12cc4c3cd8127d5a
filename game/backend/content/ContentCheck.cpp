#include "game/backend/content/ContentCheck.h"

#include <set>

#include "engine/text/Strings.h"
#include "game/backend/content/Assets.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/core/content/BuiltIn.h"
#include "game/core/data/Attribute.h"

namespace backend {

using character::NFTAttributeMapping;
using character::TraitType;

namespace {

Global<std::set<std::string>> currencies{[] {
    std::set<std::string> listed;
    Json catalogue = BuiltIn::Table<Json>("settings/rewards").value_or(Json());
    for (const Json& reward : catalogue["rewards"].Items()) listed.insert(reward["currencyType"].AsText());
    return listed;
}};

std::string MistakeAt(std::string_view name, const Json& value) {
    std::string lower = ToLower(name);
    if (lower.ends_with("amount") && value.AsDouble() < 0) return " is below 0";
    // Remote settings may add collectibles.
    if (lower == "currencytype" && !currencies->contains(value.AsText()) && !value.AsText().starts_with("COLLECT_"))
        return fmt::format(": there is no currency \"{}\"", value.AsText());
    return FindMistake(value);
}

Global<std::string> shippedAssets{
    [] { return BuiltIn::Table<Json>("settings/servers").value_or(Json())["assetUrl"].AsText() + "/"; }};
Global<NFTAttributeMapping> looks{
    [] { return BuiltIn::Table<NFTAttributeMapping>("Champs/NFTAttributeMapping").value_or(NFTAttributeMapping()); }};
Global<std::set<std::string>> knownPictures;

/// One of this back end: others have an address of their own. Each is looked for, and missed, once.
bool IsLostPicture(std::string_view text) {
    if (!text.ends_with(".png") && !text.ends_with(".jpg")) return false;
    if (text.starts_with(*shippedAssets)) text.remove_prefix(shippedAssets->size());
    std::string file(text);
    return !Contains(file, "://") && knownPictures->insert(file).second && !Assets::Has(file);
}

/// A phone shows such a champ in the first skin of his body.
std::string LostSkin(const Json& traits) {
    std::map<std::string, std::string> values;
    for (const Json& trait : traits.Items()) values[trait["name"].AsText()] = trait["value"].AsText();
    const std::string &body = values[TraitType::Character], &mood = values[TraitType::Color];
    if (body.empty()) return "";
    std::string model = NFTAttributeMapping::ValueOf(looks->CharacterMapping, body);
    for (const auto& skins : looks->CharacterColorMappings)
        if (skins.id == model && std::ranges::count(skins.value, mood, &character::NFTMappingEntry::id) > 0) return "";
    return fmt::format(": {} has no skin for the mood \"{}\"", body, mood);
}

}

std::string FindMistake(const Json& document) {
    for (const auto& [name, value] : document.Members())
        if (std::string mistake = MistakeAt(name, value); !mistake.empty()) return "." + name + mistake;
    std::set<std::string> ids;
    for (size_t i = 0; i < document.Items().size(); ++i) {
        const Json& item = document[i];
        std::string mistake = FindMistake(item);
        if (!item["id"].IsNull() && !ids.insert(item["id"].AsText()).second)
            mistake = fmt::format(": the id {} comes twice", item["id"].AsText());
        if (!mistake.empty()) return fmt::format("[{}]{}", i, mistake);
    }
    return "";
}

// A champ travels as JSON within a text.
std::vector<std::string> FindGaps(const Json& document, std::string_view name) {
    std::vector<std::string> gaps;
    if (document.IsText() && (name == "customGameData" || name == "character")) return FindGaps(document.AsJson());
    if (std::string text = document.AsText(); IsLostPicture(text))
        gaps.push_back(fmt::format(": there is no picture \"{}\"", text));
    if (std::string skin = name == "traits" ? LostSkin(document) : ""; !skin.empty()) gaps.push_back(skin);
    for (const auto& [member, value] : document.Members())
        for (const std::string& gap : FindGaps(value, member)) gaps.push_back("." + member + gap);
    for (size_t i = 0; i < document.Items().size(); ++i)
        for (const std::string& gap : FindGaps(document[i])) gaps.push_back(fmt::format("[{}]{}", i, gap));
    return gaps;
}

}
