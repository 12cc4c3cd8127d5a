/*
 * Turns a champ or a piece of gear into the rewards that Prices names for it: the item leaves
 * Collections, and Treasury pays. Scrap finds the item and hands it to ScrapChamp or ScrapGear,
 * which make their own checks before they change anything. Each answer is kept under user and
 * item. A second route only tells what a champ with the given keys would bring, and scraps
 * nothing.
 */
#include "game/backend/champs/Scrapyard.h"

#include "game/inventory/champ/panel/ChampTabRules.h"

namespace backend {

using character::CharacterRewardConfigKeyMap;

namespace {

Refusal NotToBeScrapped(const char* why) { return {400, "not_scrappable", why}; }

// The three keys by which ScrappedChamp chooses its entry. The level goes in as text, as the table
// has it.
CharacterRewardConfigKeyMap KeysOf(const Json& champ) {
    auto record = FromJson<character::Item>(champ);
    return {.LEVEL = ToText(record->level),
            .PLAY_STYLE = record->GetNftPlayStyle(),
            .RARITY = record->CharacterConfig()->GetNFTRarity()};
}

}

Scrapyard::Scrapyard(Backend& backend)
    : collections_(backend.Get<Collections>()), prices_(backend.Get<Prices>()), treasury_(backend.Get<Treasury>()) {
    const std::string user = "character/apps/{app}/users/{user}/";
    backend.Routes().Add("POST", user + "scrap", std::bind_front(&Scrapyard::Scrap, this));
    backend.Routes().Add("POST", user + "getFeeRewardConfig", [this](const Call& call) {
        return Reply(prices_.ScrappedChamp(call.Body<character::CharacterRewardConfigData>().configKeyMap));
    });
}

WebResponse Scrapyard::Scrap(const Call& call) {
    const std::string& userId = call.session.userId;
    std::string id = call.Query("characterId"), key = userId + " " + id;
    // Has to come before Get, which would refuse the repeated call because the item is gone by
    // then.
    if (const Json* answer = std::as_const(scrapped_).Find(key)) return Reply(*answer);
    Json& item = collections_.Get(userId, id);
    if (item["listed"].AsBool()) throw NotToBeScrapped("This is for sale. End the sale first.");
    Json answer = Collections::IsChamp(item) ? ScrapChamp(userId, item) : ScrapGear(userId, item);
    scrapped_[key] = answer;
    return Reply(answer);
}

// His gear stays.
Json Scrapyard::ScrapChamp(const std::string& userId, Json& champ) {
    if (!character::ChampTabRules::CanScrap(*FromJson<character::Item>(champ)))
        throw NotToBeScrapped("This champ can't be scrapped.");
    Json gears = Json::Array();
    for (const Json* item : collections_.Of(userId)) {
        if ((*item)["gearParentId"] != champ["id"]) continue;
        // Of gives items only to read, so the one to change is fetched again by its id.
        Json& gear = collections_.Get(userId, (*item)["characterId"].AsText());
        Collections::TakeOff(&champ, gear);
        // Added after TakeOff, so that the answer shows the gear as it is without its champ.
        gears.Add(gear);
    }
    // The champ is the stored record itself, so his rewards, his id and the answer have to be
    // taken from him before Remove.
    gameContent::Costs rewards = prices_.ScrappedChamp(KeysOf(champ));
    std::string id = champ["characterId"].AsText();
    Json answer = Json().Set("champ", champ).Set("gears", gears).Set("rewards", ToJson(rewards));
    collections_.Remove(id);
    treasury_.Pay(userId, "scrap " + id, rewards, "Scrapped");
    return collections_.Shown(answer);
}

Json Scrapyard::ScrapGear(const std::string& userId, const Json& gear) {
    // Whatever isn't a champ comes here, passes included, and they are refused.
    if (gear["characterType"] != "GEAR") throw NotToBeScrapped("This can't be scrapped.");
    if (gear["gearParentId"].AsInt64()) throw NotToBeScrapped("A champ wears this. Take it off first.");
    gameContent::Costs rewards = prices_.ScrappedGear(gear);
    std::string id = gear["characterId"].AsText();
    Json answer = Json().Set("gears", Json::Array{gear}).Set("rewards", ToJson(rewards));
    collections_.Remove(id);
    treasury_.Pay(userId, "scrap " + id, rewards, "Scrapped");
    return collections_.Shown(answer);
}

}
