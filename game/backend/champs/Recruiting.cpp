/*
 * Answers the call by which a champ recruits another: it checks the champ, takes the fee, uses up
 * a slot and gives the user a champ drawn by chance. The checks and the fee come before the slot
 * is marked, so a refusal leaves the champ as he was. The finished answer is kept under user and
 * request, and a repeated request gets it back without paying or drawing again.
 */
#include "game/backend/champs/Recruiting.h"

#include "game/backend/champs/ItemKinds.h"
#include "game/backend/realtime/RealTime.h"
#include "game/messaging/LSMessageConstants.h"

namespace backend {

Recruiting::Recruiting(Backend& backend)
    : realTime_(backend.Get<RealTime>()),
      collections_(backend.Get<Collections>()),
      kinds_(backend.Get<ItemKinds>()),
      prices_(backend.Get<Prices>()),
      treasury_(backend.Get<Treasury>()) {
    backend.Routes().Add("POST", "character/apps/{app}/users/{user}/craft", std::bind_front(&Recruiting::Craft, this));
}

WebResponse Recruiting::Craft(const Call& call) {
    const std::string& userId = call.session.userId;
    std::string request = userId + " " + call.RequestId();
    if (const Json* answer = std::as_const(answers_).Find(request)) return Reply(*answer);
    Json& champ = collections_.Get(userId, call.Query("characterId"));
    if (champ["nft"]["blockchain"] != "ETHEREUM" || champ["listed"].AsBool())
        throw Refusal{400, "cannot_recruit", "This champ can't recruit now."};
    auto& slots = champ.EditMembers()["slots"].EditItems();
    // The first free one in the list. A champ without any slots ends up at the refusal below, too.
    auto slot = std::ranges::find_if(slots, [](const Json& one) { return !one["isUsed"].AsBool(); });
    auto fee = prices_.Recruit(champ);
    if (slot == slots.end() || !fee) throw Refusal{400, "no_recruit_slot", "This champ has no free recruit slot."};

    std::vector<std::string> usedPasses;
    std::string reason = fmt::format("recruit {} {}", champ["characterId"].AsText(), (*slot)["slotId"].AsInt());
    if (!treasury_.TakeFee(userId, reason, *fee, &usedPasses)) throw Treasury::TooLittle();
    slot->Set("isUsed", true);
    Json& recruit = collections_.Give(userId, kinds_.AnyChamp());
    realTime_.PushCommand(userId, messaging::LSMessageConstants::FLOW_BLOCKCHAIN_CALLBACK, collections_.Shown(recruit));
    // Put together after the slot was marked, so that the answer shows it as used.
    return Reply(
        answers_[request] = collections_.Shown(
            Json().Set("craftedNft", recruit).Set("currentNft", champ).Set("usedMintPassIds", ToJson(usedPasses))));
}

}
