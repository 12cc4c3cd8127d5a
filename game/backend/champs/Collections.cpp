#include "game/backend/champs/Collections.h"

namespace backend {

namespace {

/// "gear-2" becomes "gear-14".
std::string Renamed(const Json& characterId, int64_t id) {
    std::string old = characterId.AsText();
    return fmt::format("{}-{}", old.substr(0, old.rfind('-')), id);
}

/// The new ids of items, by their old ones.
struct Renumbering {
    std::map<int64_t, int64_t> ids;
    std::map<std::string, std::string> characterIds;

    void Apply(Json& item) const {
        int64_t id = ids.at(item["id"].AsInt64());
        item.Set("id", id).Set("characterId", characterIds.at(item["characterId"].AsText()));
        if (Json* nft = item.EditMembers().Find("nft"))
            nft->Set("id", id).Set("nftIndex", id).Set("nftId", std::to_string(id));
        if (int64_t wearer = item["gearParentId"].AsInt64()) item.Set("gearParentId", ids.at(wearer));
        if (Json* slots = item.EditMembers().Find("gearSlots"))
            for (Json& slot : slots->EditItems())
                for (Json& gear : slot.EditMembers()["gears"].EditItems()) gear = characterIds.at(gear.AsText());
    }
};

}

Collections::Collections(Backend& backend) : first_(Backend::ReadContent("StaticData/Collection.json").Items()) {
    // The phone replaces its collection with either answer, so both tell everything.
    for (std::string name : {"fetchUserCharactersMetadata", "fetchUserCharacters"})
        backend.Routes().Add("GET", "character/apps/{app}/users/{user}/" + name, [this, &backend](const Call& call) {
            return Reply(backend.WithOwnAssets(Of(call.session.userId)));
        });
    // Nothing can be sold yet.
    backend.Routes().Add("GET", "character/apps/{app}/users/{user}/soldCharacters",
                         [](const Call&) { return Reply(Json(Json::Array())); });
}

std::vector<Json>& Collections::Of(const std::string& userId) {
    if (!items_->byUser.Contains(userId)) {
        items_->byUser[userId] = CopyFor(userId, first_);
        Save();
    }
    return items_->byUser[userId];
}

std::vector<Json> Collections::CopyFor(const std::string& userId, std::vector<Json> items) {
    Renumbering numbers;
    for (const Json& item : items) {
        int64_t id = numbers.ids[item["id"].AsInt64()] = ++items_->lastId;
        numbers.characterIds[item["characterId"].AsText()] = Renamed(item["characterId"], id);
    }
    for (Json& item : items) numbers.Apply(item.Set("userId", userId));
    return items;
}

}
