#include "game/backend/games/EventLocks.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/common/remoteconfig/Constant.h"

namespace backend {

using character::Item;
using gameContent::EventCandidate;
using gameContent::LockRule;

namespace {

/// A phone hears of other locks when its app starts anew.
constexpr int64_t SecondsUntilPhonesKnow = 24 * 3600;

bool IsOnlyInArena(const BattleEvent& event) {
    return !event.placementDataList.empty() && std::ranges::all_of(event.placementDataList, [](const auto& place) {
        return place.placementLocation == gameContent::PlacementLocation::Arena;
    });
}

}

EventLocks::EventLocks(Backend& backend)
    : events_(backend.Get<Events>()),
      players_(backend.Get<Players>()),
      collections_(backend.Get<Collections>()),
      progress_(backend.Get<Progress>()),
      arena_(backend.Get<Arena>()),
      eventsReplaced_(events_.OnReplaced.Add([this] { NoteVersions(); })) {
    NoteVersions();
}

void EventLocks::NoteVersions() {
    int64_t now = NowInSeconds();
    for (const auto& event : events_.All()) {
        std::vector<LockVersion> versions = versions_.Get(ToText(event->id));
        if (!versions.empty() && versions.back().unlockLogic == event->unlockLogic.Str()) continue;
        while (versions.size() > 1 && versions[1].since < now - SecondsUntilPhonesKnow)
            versions.erase(versions.begin());
        versions.push_back({event->unlockLogic.Str(), now});
        versions_[ToText(event->id)] = versions;
    }
}

std::vector<std::string> EventLocks::VersionsThatPhonesKnow(const BattleEvent& event) const {
    std::vector<std::string> known{event.unlockLogic.Str()};
    std::vector<LockVersion> versions = versions_.Get(ToText(event.id));
    for (size_t next = 1; next < versions.size(); ++next)
        if (NowInSeconds() - versions[next].since < SecondsUntilPhonesKnow)
            known.push_back(versions[next - 1].unlockLogic);
    return known;
}

bool EventLocks::AreOpenTo(const LeanUser& person, const BattleEvent& event) {
    std::vector<std::string> versions = VersionsThatPhonesKnow(event);
    if (std::ranges::any_of(versions, &std::string::empty)) return true;

    character::Items champs, gear;
    for (const Json* item : collections_.Of(person.UserId)) {
        if (Collections::IsChamp(*item) && !Collections::IsSecret(*item)) champs.push_back(FromJson<Item>(*item));
        if ((*item)["characterType"] == "GEAR") gear.push_back(FromJson<Item>(*item));
    }
    const Json* named = players_.ChampOf(person);
    Item champ = named ? FromJson<Item>(*named) : nullptr;
    EventCandidate player{progress_.Of(person.UserId).xp.level, champs, gear, champ};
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
        return champ->nft && champ->GetCategory() == LockRule::FirstValue(rule);
    };
    if (LockRule::Mentions(rule, BattleEvent::MIN_XP_LEVEL) && !LockRule::Allows(rule, *player.level)) return false;
    if (LockRule::Mentions(rule, "academy") &&
        !LockRule::Allows(rule, arena_.WinsIn(userId, LockRule::ArenaEvent(rule))))
        return false;
    bool asksForChamp = LockRule::Mentions(rule, Constant::GENESIS_NFT) || LockRule::Mentions(rule, Constant::NFT);
    return !asksForChamp || std::ranges::any_of(player.champs, isOfCategory);
}

}
