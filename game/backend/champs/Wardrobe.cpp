/*
 * Answers four POST calls about a champ's gear: opening a slot, putting gear on, taking it off and
 * raising its grade. The handlers fetch items by reference from Collections, check them, take any
 * fee through Treasury, then edit the JSON in place and reply with the items in their shown form.
 * Checks come before the fee and the fee before the edit, so a refusal leaves slot and grade as
 * they were. What is worn stands in two places, the slot's "gears" and the gear's "gearParentId",
 * and both must change together.
 */
#include "game/backend/champs/Wardrobe.h"

namespace backend {

namespace {

// An empty price counts as free too, since all_of holds for a list without lines.
bool IsFree(const gameContent::Costs& fee) {
    return std::ranges::all_of(fee, [](const auto& line) { return line.amount == 0; });
}

}

Wardrobe::Wardrobe(Backend& backend)
    : collections_(backend.Get<Collections>()), prices_(backend.Get<Prices>()), treasury_(backend.Get<Treasury>()) {
    const std::string user = "character/apps/{app}/users/{user}/";
    Router& routes = backend.Routes();
    routes.Add("POST", user + "unlockGearSlot", std::bind_front(&Wardrobe::Unlock, this));
    routes.Add("POST", user + "equip", std::bind_front(&Wardrobe::Equip, this));
    routes.Add("POST", user + "unEquip", std::bind_front(&Wardrobe::Unequip, this));
    routes.Add("POST", user + "gears/upgrade", std::bind_front(&Wardrobe::Upgrade, this));
}

Json& Wardrobe::ChampOf(const Call& call) {
    Json& champ = collections_.Get(call.session.userId, call.Query("characterId"));
    if (!Collections::IsChamp(champ)) throw Refusal{400, "no_champ", "This isn't a champ."};
    Collections::RefuseIfListed(champ);
    return champ;
}

Json& Wardrobe::SlotFor(Json& champ, const std::string& gearSubType) const {
    // The champ's grade is raised by one for the comparison: with a "grade" of 2 he may use a slot
    // of grade 3, but not one of grade 4.
    if (champ["grade"].AsInt() + 1 < prices_.GradeOfSlot(champ, gearSubType))
        throw Refusal{400, "grade_too_low", "Your champ needs a higher grade for this slot."};
    // Goes by reference into the champ himself, because the callers write to the slot they get. A
    // copy would lose what they set.
    for (Json& slot : champ.EditMembers()["gearSlots"].EditItems())
        if (slot["gearSubType"] == gearSubType) return slot;
    throw Refusal{400, "unknown_slot", "Your champ has no such slot."};
}

WebResponse Wardrobe::Changed(const std::vector<const Json*>& items) const {
    Json list = Json::Array();
    for (const Json* item : items)
        if (item) list.Add(*item);
    return Reply(collections_.Shown(list));
}

WebResponse Wardrobe::Unlock(const Call& call) {
    Json& champ = ChampOf(call);
    std::string subType = call.Query("gearSubType");
    Json& slot = SlotFor(champ, subType);
    // A slot that is open already costs nothing more and gets the same answer.
    if (!slot["slotUnlock"].AsBool()) {
        // The reason names champ and slot but no request, for a slot is opened once. Upgrade can
        // happen again and adds the request's id.
        std::string reason = fmt::format("slot {} {}", champ["characterId"].AsText(), subType);
        if (!treasury_.TakeFee(call.session.userId, reason, prices_.GearSlot(champ, subType).value_or(Prices::Costs())))
            throw Treasury::TooLittle();
        slot.Set("slotUnlock", true);
    }
    return Reply(collections_.Shown(champ));
}

// Gear comes off whoever wears it, and what lies in the slot makes room.
WebResponse Wardrobe::Equip(const Call& call) {
    const std::string& userId = call.session.userId;
    Json& champ = ChampOf(call);
    Json& gear = collections_.Get(userId, call.Query("gearId"));
    Collections::RefuseIfListed(gear);
    std::string subType = gear["gearSubType"].AsText();
    Json& slot = SlotFor(champ, subType);
    // A free slot takes gear even if nobody has unlocked it.
    if (!slot["slotUnlock"].AsBool() && !IsFree(prices_.GearSlot(champ, subType).value_or(Prices::Costs())))
        throw Refusal{400, "slot_locked", "Unlock this slot first."};

    Json* wearer = collections_.WearerOf(userId, gear);
    Collections::TakeOff(wearer, gear);
    // If the champ himself wore this gear, in whatever slot, null takes the wearer's place and
    // Changed skips it. Otherwise he would be in the answer twice.
    std::vector<const Json*> changed{&champ, &gear, wearer == &champ ? nullptr : wearer};
    // Runs over a copy of the list, so that TakeOff can change the slot's own meanwhile.
    for (const Json& worn : Json::Array(slot["gears"].Items()))
        if (Json* former = collections_.Find(userId, worn.AsText())) {
            Collections::TakeOff(&champ, *former);
            changed.push_back(former);
        }
    // Replaces the whole list: afterwards the slot holds this one piece, and ids whose gear wasn't
    // found are gone as well.
    slot.Set("gears", Json::Array{gear["characterId"]});
    gear.Set("gearParentId", champ["id"]);
    return Changed(changed);
}

WebResponse Wardrobe::Unequip(const Call& call) {
    Json& champ = ChampOf(call);
    Json& gear = collections_.Get(call.session.userId, call.Query("gearId"));
    // Gear that another champ wears, or nobody, stays as it is, and the call still succeeds.
    if (gear["gearParentId"] == champ["id"]) Collections::TakeOff(&champ, gear);
    return Changed({&champ, &gear});
}

WebResponse Wardrobe::Upgrade(const Call& call) {
    const std::string& userId = call.session.userId;
    Json& gear = collections_.Get(userId, call.Query("gearId"));
    std::string reason = fmt::format("gear {} {}", gear["characterId"].AsText(), call.RequestId());
    // The same request sent again gets the gear as it is now, not a second grade. This must come
    // before the price is asked for, else repeating the call that reached the highest grade would
    // be refused.
    if (treasury_.HasTakenFee(userId, reason)) return Reply(collections_.Shown(gear));
    Collections::RefuseIfListed(gear);
    auto fee = prices_.GearUpgrade(gear);
    if (!fee) throw Refusal{400, "highest_grade", "This has reached its highest grade."};
    if (!treasury_.TakeFee(userId, reason, *fee)) throw Treasury::TooLittle();
    return Reply(collections_.Shown(gear.Set("grade", gear["grade"].AsInt() + 1)));
}

}
