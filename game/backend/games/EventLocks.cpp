/*
 * Decides whether a user meets the lock of an event. ShownContent supplies the versions of the
 * lock that phones may know, and meeting one of them is enough. The user's champs, gear, level and
 * named champ are gathered into a candidate, against which each version is tried. Events placed
 * only in the arena are judged rule by rule in IsArenaOpenTo, others by BattleEvent itself.
 */
#include "game/backend/games/EventLocks.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/common/remoteconfig/Constant.h"

namespace backend {

using character::Item;
using gameContent::EventCandidate;
using gameContent::LockRule;

namespace {

bool IsOnlyInArena(const BattleEvent& event) {
    // Without the first test an event with no placement would count as one of the arena, since
    // all_of is true for an empty list.
    return !event.placementDataList.empty() && std::ranges::all_of(event.placementDataList, [](const auto& place) {
        return place.placementLocation == gameContent::PlacementLocation::Arena;
    });
}

}

EventLocks::EventLocks(Backend& backend)
    : shown_(backend.Get<ShownContent>()),
      events_(backend.Get<Events>()),
      players_(backend.Get<Players>()),
      collections_(backend.Get<Collections>()),
      progress_(backend.Get<Progress>()),
      arena_(backend.Get<Arena>()),
      eventsReplaced_(events_.OnReplaced.Add([this] { NoteVersions(); })) {
    // Events fills itself in its own constructor, before this subscription exists, so its first
    // list has to be noted here.
    NoteVersions();
}

void EventLocks::NoteVersions() {
    // The returned versions are dropped; the calls are made so that ShownContent hears of the
    // present locks.
    for (const auto& event : events_.All()) VersionsThatPhonesKnow(*event);
}

std::vector<std::string> EventLocks::VersionsThatPhonesKnow(const BattleEvent& event) {
    return shown_.VersionsOf(fmt::format("locks {}", event.id), event.unlockLogic.Str());
}

bool EventLocks::AreOpenTo(const LeanUser& person, const BattleEvent& event) {
    std::vector<std::string> versions = VersionsThatPhonesKnow(event);
    // An empty version is no lock at all, and then the collection needn't be read.
    if (std::ranges::any_of(versions, &std::string::empty)) return true;

    character::Items champs, gear;
    for (const Json* item : collections_.Of(person.UserId)) {
        // A secret champ doesn't help to open a lock.
        if (Collections::IsChamp(*item) && !Collections::IsSecret(*item)) champs.push_back(FromJson<Item>(*item));
        if ((*item)["characterType"] == "GEAR") gear.push_back(FromJson<Item>(*item));
    }
    const Json* named = players_.ChampOf(person);
    Item champ = named ? FromJson<Item>(*named) : nullptr;
    EventCandidate player{progress_.Of(person.UserId).xp.level, champs, gear, champ};
    // Each version is set into a blank event that carries nothing but this lock. For the arena all
    // rules of one version must hold; rules met in different versions don't add up.
    return std::ranges::any_of(versions, [&](const std::string& unlockLogic) {
        BattleEvent locked;
        locked.unlockLogic = unlockLogic;
        locked.InitLockCondition();
        if (!IsOnlyInArena(event)) return locked.IsOpenTo(player);
        return std::ranges::all_of(locked.GetUnlockLogic(),
                                   [&](const Json& rule) { return IsArenaOpenTo(person.UserId, rule, player); });
    });
}

bool EventLocks::IsArenaOpenTo(const std::string& userId, const Json& rule, const EventCandidate& player) {
    auto isOfCategory = [&](const Item& champ) {
        // A champ without an nft has no category to compare and never fits.
        return champ->nft && champ->GetCategory() == LockRule::FirstValue(rule);
    };
    if (LockRule::Mentions(rule, BattleEvent::MIN_XP_LEVEL) && !LockRule::Allows(rule, *player.level)) return false;
    // The rule names an arena event, and his wins in that one are compared, not those in the event
    // he wants to enter.
    if (LockRule::Mentions(rule, "academy") &&
        !LockRule::Allows(rule, arena_.WinsIn(userId, LockRule::ArenaEvent(rule))))
        return false;
    // Any champ he owns will do, not just the named one. A rule that mentions neither level,
    // academy nor champs lets him in.
    bool asksForChamp = LockRule::Mentions(rule, Constant::GENESIS_NFT) || LockRule::Mentions(rule, Constant::NFT);
    return !asksForChamp || std::ranges::any_of(player.champs, isOfCategory);
}

}
