#pragma once

#include "game/backend/champs/Collections.h"
#include "tests/game/backend/MatchCalls.h"

/// What a player does with his champs and gear, call by call.
class ChampCalls : public MatchCalls {
protected:
    /// The path's query comes as "key=value&key=value".
    engine::WebResponse Post(const Phone& phone, const std::string& call, const std::string& query,
                             std::string body = "") {
        return Ask(phone.player, "POST", "character/apps/{app}/users/{user}/" + call + "?" + query, std::move(body));
    }
    Json Get(const Phone& phone, const std::string& call) {
        return Read(Ask(phone.player, "GET", "character/apps/{app}/users/{user}/" + call));
    }
    /// The player's items of this display name, or else the first one whose name begins so.
    Json Item(const Phone& phone, const std::string& name) {
        for (const Json& item : Get(phone, "fetchUserCharacters").Items())
            if (backend::Collections::ConfigOf(item)["display"]["name"].AsText().starts_with(name)) return item;
        return nullptr;
    }
    std::string Id(const Phone& phone, const std::string& name) {
        return "characterId=" + Item(phone, name)["characterId"].AsText();
    }
    int CountItems(const Phone& phone) { return int(Get(phone, "fetchUserCharacters").Items().size()); }

    /// Without a match or a purchase.
    void Pay(const Phone& phone, const std::string& rewards);
};
