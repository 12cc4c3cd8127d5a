/*
 * Owns the items of the players, stored by characterId with an index on the owner. Make copies
 * templates into new items with ids of their own, and Of creates the starting set for an account
 * that has nothing, so functions that add an item call Of first. Reading goes through Of, while
 * changes fetch the item again by Find or Get. Before the phone gets its collection, RevealSecrets
 * and CompleteGear bring the stored items up to date.
 */
#include "game/backend/champs/Collections.h"

#include "engine/crypto/Hash.h"
#include "game/backend/champs/ItemKinds.h"

namespace backend {

namespace {

/// "gear-2" becomes "gear-14".
std::string Renamed(const Json& characterId, int64_t id) {
    // Without a dash the whole old text is kept in front of the new id.
    std::string old = characterId.AsText();
    return fmt::format("{}-{}", old.substr(0, old.rfind('-')), id);
}

/// The new ids of items, by their old ones.
struct Renumbering {
    std::map<int64_t, int64_t> ids;
    std::map<std::string, std::string> characterIds;

    // Gear names its wearer by number, while a champ's slots name gear by characterId, so both
    // maps are needed. `at` throws for an id outside the batch: a champ and what he wears must be
    // given together.
    void Apply(Json& item) const {
        int64_t id = ids.at(item["id"].AsInt64());
        item.Set("id", id).Set("characterId", characterIds.at(item["characterId"].AsText()));
        if (Json* nft = item.EditMembers().Find("nft"))
            nft->Set("id", id).Set("nftIndex", id).Set("nftId", std::to_string(id));
        // A parent of 0 means that nobody wears it.
        if (int64_t wearer = item["gearParentId"].AsInt64()) item.Set("gearParentId", ids.at(wearer));
        if (Json* slots = item.EditMembers().Find("gearSlots"))
            for (Json& slot : slots->EditItems())
                for (Json& gear : slot.EditMembers()["gears"].EditItems()) gear = characterIds.at(gear.AsText());
    }
};

/// There is no chain here. It is too short for a real one, so that nobody can send anything to it.
std::string MadeUpAddress(const std::string& userId) { return "0x" + HexLower(Sha256(userId)).substr(0, 32); }

}

Collections::Collections(Backend& backend)
    : backend_(backend),
      accounts_(backend.Get<Accounts>()),
      kinds_(backend.Get<ItemKinds>()),
      first_(Backend::ReadContent("StaticData/Collection.json").Items()) {
    items_.TakeOver("items.json", [this](const Json& old) { TakeOver(old); });
    // The phone replaces its collection with either answer, so both tell everything.
    for (std::string name : {"fetchUserCharactersMetadata", "fetchUserCharacters"})
        backend.Routes().Add("GET", "character/apps/{app}/users/{user}/" + name, [this](const Call& call) {
            // Both may change records, so they run before the answer is gathered.
            RevealSecrets(call.session.userId);
            CompleteGear(call.session.userId);
            Json all = Json::Array();
            for (const Json* item : Of(call.session.userId)) all.Add(*item);
            WebResponse answer = Reply(all);
            answer.body = backend_.WithOwnAssets(answer.body);
            return answer;
        });
}

void Collections::TakeOver(const Json& old) {
    // New ids go on after the old ones, so none is given twice.
    numbers_["all"].lastId = old["lastId"].AsInt64();
    for (const auto& [userId, items] : old["byUser"].Members())
        for (const Json& item : items.Items()) items_[item["characterId"].AsText()] = {userId, item};
}

std::vector<const Json*> Collections::Of(const std::string& userId) {
    // Of reads through const, so listing a collection doesn't hand out items for change.
    std::vector<const OwnedItem*> owned = std::as_const(items_).AllBy("owner", userId);
    // A simulated seller has only what he was given.
    if (owned.empty() && accounts_.Find(userId)) {
        Make(userId, first_);
        owned = std::as_const(items_).AllBy("owner", userId);
    }
    std::vector<const Json*> items;
    for (const OwnedItem* item : owned) items.push_back(&item->record);
    // Stable, so items added in the same millisecond keep their order.
    std::ranges::stable_sort(items, {}, [](const Json* item) { return (*item)["addedAt"].AsInt64(); });
    return items;
}

Json* Collections::Find(const std::string& userId, std::string_view characterId) {
    OwnedItem* item = items_.Find(characterId);
    // An item of somebody else looks the same as a missing one.
    return item && item->owner == userId ? &item->record : nullptr;
}

Json& Collections::Get(const std::string& userId, std::string_view characterId) {
    if (Json* item = Find(userId, characterId)) return *item;
    throw Refusal{404, "unknown_item", "You don't have this any more."};
}

// Searches the wearer by number in the read-only list, then fetches him by characterId so that the
// caller may change him. Null when nobody wears the gear or the user doesn't own the wearer.
Json* Collections::WearerOf(const std::string& userId, const Json& gear) {
    if (int64_t id = gear["gearParentId"].AsInt64())
        for (const Json* item : Of(userId))
            if ((*item)["id"] == id) return Find(userId, (*item)["characterId"].AsText());
    return nullptr;
}

std::vector<Json*> Collections::Give(const std::string& userId, const std::vector<Json>& items) {
    // Makes the starting set first. Once the player owned the gift, Of wouldn't find his
    // collection empty and he would never get that set.
    Of(userId);
    return Make(userId, items);
}

std::vector<Json*> Collections::Make(const std::string& userId, const std::vector<Json>& items) {
    Renumbering numbers;
    // A first pass over the batch gives out the ids, because an item may refer to one that comes
    // later. With a last id of 20, two items become 21 and 22.
    for (const Json& item : items) {
        int64_t id = numbers.ids[item["id"].AsInt64()] = ++numbers_["all"].lastId;
        numbers.characterIds[item["characterId"].AsText()] = Renamed(item["characterId"], id);
    }
    std::vector<Json*> made;
    // Copies, so the templates in `first_` stay as they are.
    for (Json item : items) {
        numbers.Apply(item);
        if (item["characterType"] == "NFT") NameAndNumber(item);
        if (Contains(item["nft"]["traits"].ToString(), "Secret..."))
            EditConfigOf(item).Set("RevealTimestamp", NowInSeconds() + SecretSeconds);
        // What ships with the phone has no pictures.
        if (item["characterType"] == "GEAR" && item["nft"]["media"].Items().empty())
            EditConfigOf(item).Set("media", kinds_.Gear(item["nftTemplateName"].AsText())["nft"]["media"]);
        for (const char* time : {"createdAt", "addedAt"})
            if (item[time].IsNull()) item.Set(time, NowInMilliseconds());
        SetOwner(item, userId);
        OwnedItem& row = items_[item["characterId"].AsText()];
        // `row` was looked up by the item's characterId, so the item may be moved only now.
        row = {userId, std::move(item)};
        made.push_back(&row.record);
    }
    return made;
}

// The display name must still be that of the kind, for it picks the counter. Running this twice on
// one champ would take his own name for a kind, so RevealSecrets puts a new display in first.
void Collections::NameAndNumber(Json& champ) {
    ItemNumbers& numbers = numbers_["all"];
    Json& display = EditConfigOf(champ).Set("nftIndex", ++numbers.lastChamp).EditMembers()["display"];
    std::string kind = display["name"].AsText();
    // Passes the count from before the increase, so the first champ of a kind gets 0.
    display.Set("name", kinds_.NameOfChamp(kind, numbers.champsOfKind[kind]++));
}

void Collections::RevealSecrets(const std::string& userId) {
    for (const Json* item : Of(userId)) {
        if (!IsSecret(*item) || ConfigOf(*item)["RevealTimestamp"].AsInt64() > NowInSeconds()) continue;
        // Fetched again for change; champs that aren't due yet are left unwatched.
        Json& champ = Get(userId, (*item)["characterId"].AsText());
        const Json& kind = kinds_.AnyChamp();
        Json& config = EditConfigOf(champ);
        config.EditMembers().Erase("RevealTimestamp");
        for (const char* part : {"rarity", "traits", "display"}) config.Set(part, kind["nft"][part]);
        champ.Set("currentattributes", kind["currentattributes"]);
        // The display now carries the name of the drawn kind, so he needs a name and number again.
        NameAndNumber(champ);
    }
}

void Collections::CompleteGear(const std::string& userId) {
    for (const Json* item : Of(userId)) {
        if ((*item)["characterType"] != "GEAR") continue;
        const Json* kind = kinds_.FindGear((*item)["nftTemplateName"].AsText());
        // Abilities equal to those of the kind mark gear as complete, and then nothing else of it
        // is compared.
        if (!kind || (*item)["abilities"] == (*kind)["abilities"]) continue;
        Json& gear = Get(userId, (*item)["characterId"].AsText());
        gear.Set("abilities", (*kind)["abilities"]);
        // Fills in what is missing and leaves the values that the gear has of its own.
        for (const auto& [name, value] : kind->Members())
            if (gear[name].IsNull()) gear.Set(name, value);
        if (ConfigOf(gear)["media"].Items().empty()) EditConfigOf(gear).Set("media", ConfigOf(*kind)["media"]);
    }
}

// A champ of the first generation is held by whoever has it now, and only he may sell it.
void Collections::SetOwner(Json& item, const std::string& userId) {
    item.Set("userId", userId);
    if (item["characterType"] == "DEFAULT") return;
    Json& config = EditConfigOf(item);
    config.Set("ownerUserId", userId).Set("ownerAddress", MadeUpAddress(userId));
    if (config["blockchain"] == "ETHEREUM") config.Set("tempOwnerUserId", userId);
}

Json& Collections::Move(const std::string& characterId, const std::string& to) {
    // As in Give, the receiver's starting set has to exist before he owns something else.
    Of(to);
    // The caller must know that the item exists, since Make uses the same brackets to add one.
    OwnedItem& item = items_[characterId];
    item.owner = to;
    // The new time puts the item at the end of the receiver's list, which Of sorts by it.
    SetOwner(item.record.Set("addedAt", NowInMilliseconds()), to);
    return item.record;
}

void Collections::RefuseIfListed(const Json& item) {
    if (item["listed"].AsBool()) throw Refusal{400, "item_listed", "This is for sale. End the sale first."};
}

// Clears the link on both sides. Without a champ only the gear's side is left to clear.
void Collections::TakeOff(Json* champ, Json& gear) {
    gear.Set("gearParentId", 0);
    if (!champ) return;
    for (Json& slot : champ->EditMembers()["gearSlots"].EditItems())
        std::erase(slot.EditMembers()["gears"].EditItems(), gear["characterId"]);
}

}
