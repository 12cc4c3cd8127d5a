/*
 * Decides whether pointing hands appear over quick play, from the remote settings, the number of
 * matches played and the state of the player's guide. Refresh counts the matches and starts a
 * check; the check waits for the guide to be ready, applies the limits, pauses, and then decides
 * again before it shows anything. An offer popup hides the hands while it is open, and closing it
 * starts a new check.
 */
#include "game/launchpad/lobby/QuickPlayHint.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"

namespace launchpad {

using fue::FueManager;

namespace {

RemoteConfig::TappyFingerData ReadSettings() {
    RemoteConfig::TappyFingerData data;
    const char* key = RemoteConfig::TAPPY_FINGER_DATA;
    Guarded(key, [&] { data = GameServices::RemoteConfig().GetData<RemoteConfig::TappyFingerData>(key); });
    return data;
}

// Only the first event counts. With quick play switched off, or with no event for it, the answer
// is false: that is not treated as locked.
bool IsQuickPlayLocked() {
    auto events =
        gameContent::StaticDataUseCase::Instance()->GetGameEventsFor(gameContent::PlacementLocation::QuickPlay);
    return GameServices::RemoteConfig().GetBool(Constant::ENABLE_QUICK_PLAY) && !events.empty() &&
           !events.front()->CheckIfEventIsUnlocked();
}

}

void QuickPlayHint::OnCreated() {
    SwitchHands(false);
    LobbyHooks::OnMerchandizeOfferPopupShown->Add(this, &QuickPlayHint::OnMerchandizePopupShown);
    LobbyHooks::OnMerchandizeOfferPopupClose->Add(this, &QuickPlayHint::OnMerchandizePopupClose);
}

void QuickPlayHint::Refresh() {
    const auto& statistics = wallet_and_xp::UserXpSummaryUseCase::Instance()->UserStatistics;
    // Missing statistics count as no matches, so such a player is treated as a beginner.
    matchesPlayed_ = statistics ? statistics->matchesPlayed : 0;
    (*LobbyHooks::OnNudgeTriggerValue)("no_of_matches", matchesPlayed_);
    Check();
}

void QuickPlayHint::OnPageChanged(UiPage current, UiPage previous) {
    if (previous == UiPage::Playground && tappyFingerVisible_) return SetShown(false);
    if (current == UiPage::Playground) Refresh();
}

void QuickPlayHint::Check() {
    if (Owner().ActiveInHierarchy()) StartRoutine(checking_, CheckAndShowTappyFingerOnQuickPlay());
}

Routine QuickPlayHint::CheckAndShowTappyFingerOnQuickPlay() {
    co_await Until([] { return FueManager::Instance()->IsInitialized(); });
    RemoteConfig::TappyFingerData data = ReadSettings();
    bool isGuided = FueManager::Instance()->IsAnyFueStepRunning();
    LogLine("CheckAndShowTappyFingerOnQuickPlay {} matchesPlayed :{} GamesPlayed:{}  isAnyFueStepRunning : {}",
            data.Placement, matchesPlayed_, data.GamesPlayed, ToText(isGuided));
    // The limit itself still qualifies: with GamesPlayed at 3, a player with 3 matches gets the
    // hint and one with 4 does not.
    if (IsQuickPlayLocked() || isGuided || data.Placement != "quick_play" || matchesPlayed_ > data.GamesPlayed)
        co_return SetShown(false);
    co_await Seconds(data.NagWaitTime);
    // A guide step or a popup may have started during the wait, so the conditions are asked anew
    // here.
    SetShown(ShowTappyFingerOnPlay());
    // A guide that comes later has a finger of its own.
    co_await Until([] { return FueManager::Instance()->IsAnyFueStepRunning(); });
    SetShown(false);
}

bool QuickPlayHint::ShowTappyFingerOnPlay() const {
    const FueManager& steps = *FueManager::Instance();
    if (steps.IsAnyFueStepRunning() || merchandizePopupVisible_) return false;
    // One of the three is enough. With practice matches off and the quest step completed, the hint
    // depends on the gear step being completed.
    return GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_PRACTICE_MATCH_ENABLED) ||
           !steps.IsFueStepCompleted(Constant::FUE_QUEST_CLOSE_FINGER_TAP_STEP) ||
           steps.IsFueStepCompleted(Constant::FUE_PLAYGROUND_GEAR_STEP);
}

void QuickPlayHint::SetShown(bool shown) {
    tappyFingerVisible_ = shown;
    SwitchHands(shown);
}

void QuickPlayHint::SwitchHands(bool on) {
    for (const Ref<SceneObject>& hand : handIcon) SetVisible(hand, on);
}

void QuickPlayHint::OnMerchandizePopupShown() {
    merchandizePopupVisible_ = true;
    // Only the hands are switched; tappyFingerVisible_ keeps its value until the check after
    // closing decides anew.
    SwitchHands(false);
}

void QuickPlayHint::OnMerchandizePopupClose() {
    merchandizePopupVisible_ = false;
    Check();
}

}
