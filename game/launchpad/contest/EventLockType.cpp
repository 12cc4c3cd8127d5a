/*
 * Shows one condition for unlocking an event and tracks whether it is met. Level and arena-win
 * conditions are counted against the JSON rule and checked again on each change until met, while a
 * condition on an owned category is checked once. Each path ends in UpdateUI, which sets the icon
 * and the tick.
 */
#include "game/launchpad/contest/EventLockType.h"

#include "engine/text/Parse.h"
#include "game/character/CharacterModelInfo.h"
#include "game/core/jsonlogic/JsonLogic.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/gameContent/data/EventLockData.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/XP.h"

namespace launchpad {

using gameContent::LockRule;
using wallet_and_xp::XP;

namespace {

/// Empty when the rule has none.
std::string ThresholdOf(const Json& rule) {
    try {
        return LockRule::FirstValue(rule);
    } catch (const JsonError&) {
        return "";
    }
}

// Keeps the first two words, so "Gold Lion" breaks between them; a single word comes back
// unchanged.
std::string OnTwoLines(const std::string& text) {
    std::vector<std::string> words = Split(text, " ");
    std::erase(words, "");
    return words.size() < 2 ? text : words[0] + "\n" + words[1];
}

// The first arena season that has started, or null. The pointer is borrowed from the static data's
// list, so don't keep it.
const gameContent::ChallengeDataEvent* RunningArenaSeason() {
    for (const auto& season : gameContent::StaticDataUseCase::Instance()->ChallengeEvents)
        if (season->SeasonChallengeType == "arenaChallenge" && season->nextStartAt < TimeUtility::GetServerTime())
            return season.get();
    return nullptr;
}

}

void EventLockType::Initialize() {
    // Listening begins before the first Evaluate, so that a condition already met can drop the
    // subscription right there.
    auto evaluate = WhileAlive(this, &EventLockType::Evaluate);
    if (lockType == LockType::XP) {
        listening_ = XP::OnXPChangedEvent->Add([evaluate](const auto&) mutable { evaluate(); });
        InitializeCount("LVL ");
    } else if (lockType == LockType::ACADEMY) {
        listening_ = OnArenaProgressUpdated->Add(evaluate);
        InitializeCount("");
    } else if (lockType != LockType::NFT_TRAIT) {
        InitializeChamp();
    }
}

void EventLockType::InitializeCount(const std::string& prefix) {
    std::optional<int32_t> threshold = Parse<int32_t>(ThresholdOf(UnlockLogic));
    bool isExclusive = threshold && JsonLogic::ExtractOpSymbol(UnlockLogic) == ">";
    // Shows the lowest count that passes: "> 4" and ">= 5" both read "LVL 5". The sum is 64 bits
    // wide, so adding one to the largest threshold can't overflow. Without a numeric threshold the
    // text is empty.
    SetText(unlockText, threshold ? prefix + ToText(int64_t(*threshold) + isExclusive) : "");
    Evaluate();
}

void EventLockType::InitializeChamp() {
    std::string category = ThresholdOf(UnlockLogic);
    auto collection = character::CharacterModelInfo::Instance();
    // Without a category or a collection the condition stays locked.
    isUnlocked = !category.empty() && collection && collection->OwnNFTByCategory(category);
    OnUnlockStatusChange();
    SetText(unlockText, OnTwoLines(category));
    UpdateUI();
}

void EventLockType::Evaluate() {
    int count = lockType == LockType::XP ? XP::Level() : GetAcademyWinCount();
    bool isMet = LockRule::Allows(UnlockLogic, count);
    // Reports only a real change, not each new count.
    if (std::exchange(isUnlocked, isMet) != isMet) OnUnlockStatusChange();
    UpdateUI();
    // Once met, it stops listening, so a later drop in the count doesn't lock it again.
    if (isMet) listening_ = {};
}

// Finds the challenge by the rule's tournament id, then asks for wins by that challenge's event
// name. With no season, id, match or answer the count is 0.
int EventLockType::GetAcademyWinCount() const {
    std::string tournamentId = LockRule::ArenaEvent(UnlockLogic);
    const auto* season = RunningArenaSeason();
    if (!season || tournamentId.empty()) return 0;
    for (const gameContent::ChallengeList& challenge : season->seasonChallengeList)
        if (challenge.challengeKey && challenge.challengeKey->tournamentNameId == tournamentId)
            return (*ArenaWins)(challenge.eventName.Str()).value_or(0);
    return 0;
}

void EventLockType::UpdateUI() {
    // The first sprite is for locked, the second for unlocked; if the list is too short, the icon
    // stays as it is.
    if (size_t look = isUnlocked; look < iconSprites.size()) SetSprite(iconImage, iconSprites[look]);
    SetVisible(tickObj, isUnlocked);
    // Passes on the present visibility, so only the alignment changes.
    if (isUnlocked) Enable(Owner().ActiveSelf(), Align::MiddleLeft);
}

void EventLockType::Enable(bool visible, Align alignment) {
    if (auto layout = Get<HorizontalLayout>()) layout->childAlignment = alignment;
    Owner().SetActive(visible);
}

}
