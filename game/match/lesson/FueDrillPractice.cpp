/*
 * Shows a message when a new player's first real match starts and, unless End comes first, points
 * a hand at an ability button after a couple of points. Run starts WaitForGameToStart, which
 * starts two side routines once play is on. They share the message; the click handler's count lets
 * the main routine finish, and End stops whatever still waits.
 */
#include "game/match/lesson/FueDrillPractice.h"

#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/lesson/AbilityButtons.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace fue {

namespace {

/// The new player's first real match; null in any other one, and before it has its players.
Ref<match::GameInstance> FirstMatch() {
    Ref<match::GameInstance> match = match::GameManager::CurrentGame();
    bool isFirst = match && !match->tutorialGame() && match->player && match->ball;
    return isFirst && (*match::NetworkManager::ConnectionToken).isFue ? match : nullptr;
}

bool IsPlayed() { return FirstMatch() && FirstMatch()->matchInProgress; }

Ref<match::GearAbilityUIManager> Buttons() {
    return (*match::GameManager::Instance)->gearAbilityUi.As<match::GearAbilityUIManager>();
}

/// Above the first button that lets an ability work; its height is kept.
void PointAtAbility(PointingHand& hand) {
    if (!Buttons()) return;
    for (const auto& button : Buttons()->abilityButtons)
        if (button->ActivatableGear && !button->IsLocked() && button->RemainingShots() > 0)
            return hand.PointAt({button->Place().Position().x, hand.Place().Position().y});
}

}

// Replaces LessonStep::Init, whose game() accepts tutorial matches and would be null here. Outside
// a first match it returns before OnFueStepInitialized, so the step stays uninitialized.
void FueDrillPractice::Init(const FueStepData& data) {
    if (!FirstMatch()) return;
    StepData = data;
    IsInitialized = true;
    OnFueStepInitialized(*this);
}

void FueDrillPractice::Run() {
    if (BeginRun()) StartRoutine(WaitForGameToStart());
}

Routine FueDrillPractice::WaitForGameToStart() {
    // Set before the first wait, so that BeginRun turns away a second Run while this one still
    // waits for the reveal.
    IsRunning = true;
    if (auto buttons = Buttons())
        buttons->OnActiveAbilityButtonClicked.Add(this, &FueDrillPractice::OnActiveAbilityButtonClicked);
    co_await Until([] { return *match::PellmarRalvanto::MatchmakingRevealComplete; });
    (*OnPracticeBegun)(Dialog().Description, Name);
    co_await Until(&IsPlayed);
    ShowFeedbackMessage(Dialog().Description, -1);
    StartRoutine(CheckForSwipeUsed());
    StartRoutine(CheckForNoAbilitiesUsed());
    // The end of play also ends the wait, so a player who uses no ability doesn't hold the step
    // up.
    co_await Until([this] { return abilitiesActivated > 0 || !IsPlayed(); });
    HidePlayerMessage();
    CompleteRun();
}

Routine FueDrillPractice::CheckForSwipeUsed() {
    co_await Seconds(2);
    // A missing match ends the wait too; that test comes first because the ball is read through
    // the match.
    co_await Until([] { return !FirstMatch() || FirstMatch()->ball->ballState != match::BallState::UNSERVED; });
    HidePlayerMessage();
}

Routine FueDrillPractice::CheckForNoAbilitiesUsed() {
    auto isNextServe = [] {
        auto match = FirstMatch();
        // Two points in all, whoever won them: 1-1 and 2-0 both pass, 1-0 doesn't. Then the next
        // serve is awaited.
        return match && match->player->points() + match->opponent->points() >= 2 && match->serving;
    };
    co_await Until(isNextServe);
    co_await Seconds(2);
    if (!HasAbilities()) co_return;
    const std::string* nudge = Setting("powerplay_nudge");
    ShowFeedbackMessage(nudge ? *nudge : "Tap the below buttons to boost your gear", 2.5);
    PointAtAbility(*handIcon);
    handIcon->Hop(25, 0.75);
}

void FueDrillPractice::OnActiveAbilityButtonClicked(Ref<match::GearAbilityUIButton>, const std::string&) {
    ++abilitiesActivated;
    handIcon->Hide();
}

void FueDrillPractice::End() {
    Log("End called");
    HidePlayerMessage();
    StopAllRoutines();
    if (auto buttons = Buttons())
        buttons->OnActiveAbilityButtonClicked.Remove(this, &FueDrillPractice::OnActiveAbilityButtonClicked);
    handIcon->Hide();
    OnFueStepEnd(*this);
}

}
