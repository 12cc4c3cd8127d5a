#pragma once

#include "game/backend/Stored.h"
#include "game/backend/users/Accounts.h"

namespace backend {

class ItemKinds;

/// A champ, a piece of gear or a pass.
struct OwnedItem {
    std::string owner;
    /// A `character::CharacterModelInfoData`.
    Json record;
    /// What a simulated seller got for it; 0 when none has sold it.
    Decimal soldFor;
};
RECORD(OwnedItem, owner, record, soldFor)

/// Where counting has come to.
struct ItemNumbers {
    int64_t lastId = 0;
    /// Champs have numbers of their own, by which a bot's level names one.
    int32_t lastChamp = 0;
    OrderedMap<std::string, int32_t> champsOfKind;
};
RECORD(ItemNumbers, lastId, lastChamp, champsOfKind)

/// Every user's champs, gear and passes, with ids that no other item has.
class Collections : public Service {
public:
    explicit Collections(Backend& backend);

    /// The oldest first, to read. A new user gets copies of the collection that ships with the app.
    std::vector<const Json*> Of(const std::string& userId);
    /// Null when he has no such item.
    Json* Find(const std::string& userId, std::string_view characterId);
    /// Refuses a call about an item that the user doesn't have.
    Json& Get(const std::string& userId, std::string_view characterId);
    /// Whoever has it; null when nobody does.
    const OwnedItem* FindAnywhere(std::string_view characterId) const { return items_.Find(characterId); }
    /// The champ that wears the gear, or null.
    Json* WearerOf(const std::string& userId, const Json& gear);

    /// Copies of these for him, under new ids and wearing one another as they did. Champs get names of their own.
    std::vector<Json*> Give(const std::string& userId, const std::vector<Json>& items);
    Json& Give(const std::string& userId, const Json& item) { return *Give(userId, std::vector{item}).front(); }
    /// Gives it to another user.
    Json& Move(const std::string& characterId, const std::string& to);
    void NoteSoldFor(const std::string& characterId, const Decimal& amount) { items_[characterId].soldFor = amount; }
    void Remove(std::string_view characterId) { items_.Erase(characterId); }

    /// What is for sale stays as its buyers see it.
    static void RefuseIfListed(const Json& item);
    static void TakeOff(Json* champ, Json& gear);
    static bool IsChamp(const Json& item) {
        return item["characterType"] == "DEFAULT" || item["characterType"] == "NFT";
    }
    /// A champ whose play style nobody knows yet.
    static bool IsSecret(const Json& item) { return !ConfigOf(item)["RevealTimestamp"].IsNull(); }
    static constexpr int64_t SecretSeconds = 2 * 24 * 3600;
    /// The metadata of any kind of item.
    static const Json& ConfigOf(const Json& item) {
        return item["nft"].IsNull() ? item["defaultCharacter"] : item["nft"];
    }
    static Json& EditConfigOf(Json& item) {
        return item.EditMembers()[item["nft"].IsNull() ? "defaultCharacter" : "nft"];
    }

    /// As an answer or a push tells it.
    Json Shown(const Json& item) const { return backend_.WithOwnAssets(item); }

private:
    std::vector<Json*> Make(const std::string& userId, const std::vector<Json>& items);
    static void SetOwner(Json& item, const std::string& userId);
    void NameAndNumber(Json& champ);
    /// Those whose time has come turn out to be somebody.
    void RevealSecrets(const std::string& userId);
    /// Gear from an older back end gets what its kind has got since: its abilities, and perhaps its pictures.
    void CompleteGear(const std::string& userId);
    void TakeOver(const Json& old);

    Backend& backend_;
    Accounts& accounts_;
    ItemKinds& kinds_;
    std::vector<Json> first_;
    Stored<OwnedItem> items_{"items", {{"owner", [](const OwnedItem& item) { return item.owner; }}}};
    Stored<ItemNumbers> numbers_{"itemNumbers"};
};

}
