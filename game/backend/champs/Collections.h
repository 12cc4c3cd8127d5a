#pragma once

#include "game/backend/Backend.h"
#include "game/backend/StoredFile.h"

namespace backend {

struct OwnedItems {
    int64_t lastId = 0;
    OrderedMap<std::string, std::vector<Json>> byUser;
};
RECORD(OwnedItems, lastId, byUser)

/// Every user's champs, gear and passes, each a `character::CharacterModelInfoData` with ids that no other item has.
class Collections : public Service {
public:
    explicit Collections(Backend& backend);

    /// A new user gets copies of the collection that ships with the app.
    std::vector<Json>& Of(const std::string& userId);
    /// Copies of these items for him, under new ids and wearing one another as they did.
    std::vector<Json> CopyFor(const std::string& userId, std::vector<Json> items);
    void Save() { items_.Save(); }

private:
    std::vector<Json> first_;
    StoredFile<OwnedItems> items_{"items.json"};
};

}
