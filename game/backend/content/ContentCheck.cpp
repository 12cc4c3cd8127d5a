/*
 * Reads JSON from the packaged content and looks for what is wrong in it. FindMistake and FindGaps
 * walk a document recursively and put the place together from the inside out, as in
 * ".rewards[2].amount is below 0"; the first stops at one mistake, the second gathers all gaps.
 * TellOfUnread walks two documents side by side and logs what the second lacks. Sets shared by all
 * calls remember which pictures and members have been dealt with, so a second walk over the same
 * document can report less than the first.
 */
#include "game/backend/content/ContentCheck.h"

#include <set>

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/text/Strings.h"
#include "game/backend/content/Assets.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/core/data/Attribute.h"

namespace backend {

using character::NFTAttributeMapping;
using character::TraitType;

namespace {

// The catalogue of rewards decides which currencies exist. A name that is missing there makes
// MistakeAt reject each document that uses it, unless it starts with "COLLECT_".
Global<std::set<std::string>> currencies{[] {
    std::set<std::string> listed;
    Json catalogue = ParseContent("settings/rewards.json");
    for (const Json& reward : catalogue["rewards"].Items()) listed.insert(reward["currencyType"].AsText());
    return listed;
}};

// Judges a member by its name, then looks inside its value. The name is compared in lower case and
// amounts by their ending, so "minAmount" is checked like "amount".
std::string MistakeAt(std::string_view name, const Json& value) {
    std::string lower = ToLower(name);
    if (lower.ends_with("amount") && value.AsDouble() < 0) return " is below 0";
    // Remote settings may add collectibles.
    if (lower == "currencytype" && !currencies->contains(value.AsText()) && !value.AsText().starts_with("COLLECT_"))
        return fmt::format(": there is no currency \"{}\"", value.AsText());
    return FindMistake(value);
}

Global<std::string> shippedAssets{[] { return ParseContent("settings/servers.json")["assetUrl"].AsText() + "/"; }};
Global<NFTAttributeMapping> looks{
    [] { return FromJson<NFTAttributeMapping>(ParseContent("Champs/NFTAttributeMapping.json")); }};
Global<std::set<std::string>> knownPictures;
/// Each is told once: what all events share comes with every one.
Global<std::set<std::string>> unreadMembers;

/// One of this back end: others have an address of their own. Each is looked for, and missed, once.
bool IsLostPicture(std::string_view text) {
    if (!text.ends_with(".png") && !text.ends_with(".jpg")) return false;
    // Cuts off the back end's own address, so that "<assetUrl>/a.png" is looked for as "a.png". If
    // "://" is still in the text after that, the picture lies elsewhere.
    if (text.starts_with(*shippedAssets)) text.remove_prefix(shippedAssets->size());
    std::string file(text);
    // The order matters: addresses elsewhere are never noted, and a name noted before ends the
    // test without another look at the files.
    return !Contains(file, "://") && knownPictures->insert(file).second && !Assets::Has(file);
}

/// A phone shows such a champ in the first skin of his body.
std::string LostSkin(const Json& traits) {
    std::map<std::string, std::string> values;
    for (const Json& trait : traits.Items()) values[trait["name"].AsText()] = trait["value"].AsText();
    // A missing trait becomes an empty text here. The first reference outlasts the second lookup,
    // even if that inserts, because a std::map doesn't move its entries.
    const std::string &body = values[TraitType::Character], &mood = values[TraitType::Color];
    if (body.empty()) return "";
    // Skins are listed by model, not by body, so the body has to be translated first. The champ is
    // fine once an entry with this model's id lists his mood.
    std::string model = NFTAttributeMapping::ValueOf(looks->CharacterMapping, body);
    for (const auto& skins : looks->CharacterColorMappings)
        if (skins.id == model && std::ranges::count(skins.value, mood, &character::NFTMappingEntry::id) > 0) return "";
    return fmt::format(": {} has no skin for the mood \"{}\"", body, mood);
}

}

std::runtime_error ContentError(std::string_view file, std::string_view mistake) {
    return std::runtime_error(fmt::format("\"{}\" can't be used. {}", file, mistake));
}

Json ParseContent(std::string_view file) {
    std::optional<std::string> text = Packaged().ReadText(file);
    if (!text) throw std::runtime_error(fmt::format("The content lacks {}/{}", Packaged().Path(), file));
    try {
        return Json::Parse(*text);
    } catch (const JsonError& error) {
        auto line = 1 + std::count(text->begin(), text->begin() + ptrdiff_t(error.offset), '\n');
        throw ContentError(file, fmt::format("Line {}: {}", line, error.what()));
    }
}

std::string FindMistake(const Json& document) {
    for (const auto& [name, value] : document.Members())
        if (std::string mistake = MistakeAt(name, value); !mistake.empty()) return "." + name + mistake;
    // Ids need to differ only within one list. The key is put before the id, so an "id" of 7 and
    // an "eventName" of 7 become "id7" and "eventName7" and don't clash. Empty ids aren't
    // compared.
    std::set<std::string> ids;
    for (size_t i = 0; i < document.Items().size(); ++i) {
        const Json& item = document[i];
        std::string mistake = FindMistake(item);
        for (const char* key : {"id", "eventName"})
            if (std::string id = item[key].AsText(); !id.empty() && !ids.insert(key + id).second)
                mistake = fmt::format(": the {} {} comes twice", key, id);
        // A doubled id has replaced any mistake found inside the item by now, so one message is
        // given for each call.
        if (!mistake.empty()) return fmt::format("[{}]{}", i, mistake);
    }
    return "";
}

// A champ travels as JSON within a text.
std::vector<std::string> FindGaps(const Json& document, std::string_view name) {
    std::vector<std::string> gaps;
    // The text is parsed and walked like any other document. Its places read on as if its members
    // lay directly in this one.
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

// Members are matched by name in any case, list items by their position. What the second document
// lacks is logged without going deeper into it. A name is told once, even if it is missing at
// several places or in several files.
void TellOfUnread(std::string_view file, const std::string& place, const Json& document, const Json& read) {
    for (const auto& [name, value] : document.Members()) {
        if (const Json* found = read.FindAnyCase(name))
            TellOfUnread(file, place + "." + name, value, *found);
        else if (unreadMembers->insert(name).second)
            LogWarning("\"{}\" {}.{}: there is no such member", file, place, name);
    }
    for (size_t i = 0; i < document.Items().size(); ++i)
        TellOfUnread(file, fmt::format("{}[{}]", place, i), document[i], read[i]);
}

}
