/*
 * Decides which buttons the result panel shows after a match, what they say and whether they take
 * taps. SetUpActionButtons first undoes what an earlier result left, sets the general state from
 * the view model, and then lets the mission and the practice set-up overwrite parts of it, so the
 * later call wins. RememberButtons has to run before that, as its stored texts and position are
 * what gets put back. NewGameClick gives up the view model, or enters the shop flow when the entry
 * can't be paid.
 */
#include "game/battle/flow/BattleSession.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Controls.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace battle {

using gameContent::BattleEvent;
using gameContent::EventDisplayStatus;

namespace {

constexpr const char *NEXT = "NEXT MISSION", *REMATCH = "REMATCH", *DONE = "DONE", *HOME = "HOME";
constexpr const char* ATTEMPTS_FORMAT_TEXT = "RE-ENTRIES LEFT: {0}";
constexpr float BalanceShiftAfterLostMission = 170;

bool LeadsToShop() { return GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW); }
bool IsLive(BattleEvent& event) { return event.GetEventStatus() == EventDisplayStatus::live; }
Ref<Label> TextOn(const Ref<Button>& button) { return button ? LabelOf(button) : Ref<Label>(); }

bool MayEnterAgain(BattleEvent& event, bool hasResult) {
    // A multi-entry tournament may be entered again while its result is still out; other events
    // need a result first.
    return !event.MaxAttemptExpired() && !event.isFue && IsLive(event) && (hasResult || event.IsMultiEntryTournament());
}

/// After one that was won: another stage of the story, or another of the events that are missions.
bool HasNextMission(bool isStory) {
    Ref<IStoryMission> story = *ResultNeighbours::Story;
    // With no story at hand a next stage is taken to exist.
    if (isStory) return !story || !story->SwitchToHomeScreen();
    auto events = gameContent::StaticDataUseCase::Instance();
    // With 5 mission events, a progress of 4 leaves one to play and a progress of 5 leaves none.
    return events->GetMissionEventProgress() < std::ssize(events->GetMissionEvents());
}

}

void ResultScreenPanelBase::RememberButtons() {
    if (auto label = TextOn(newMatchButton)) atRest_.newMatchText = label->text;
    if (auto label = TextOn(doneButton)) atRest_.doneText = label->text;
    if (insufficientBalanceUI) atRest_.balancePlace = insufficientBalanceUI->GetRect().anchoredPosition;
}

void ResultScreenPanelBase::RestoreButtons() {
    SetText(TextOn(newMatchButton), atRest_.newMatchText);
    SetText(TextOn(doneButton), atRest_.doneText);
    if (insufficientBalanceUI) insufficientBalanceUI->GetRect().anchoredPosition = atRest_.balancePlace;
}

void ResultScreenPanelBase::SetUpActionButtons() {
    const ResultViewModelBase& model = *gameResultViewModel;
    RestoreButtons();
    SetAttemptsText();
    SetInteractable(homeButton, true);
    bool cannotPay = model.InsufficientBalance();
    auto event = model.PlayedEvent();
    SetVisible(insufficientBalanceUI, cannotPay && !LeadsToShop());
    // Someone who can't pay keeps a working button only if it leads to the shop; attempts and
    // event status don't count then. Without an event InsufficientBalance is false and the button
    // goes dead, until SetUpButtonForMission revives it for a story match.
    EnableButtonsInteraction(cannotPay ? LeadsToShop() : event && MayEnterAgain(*event, model.GotResultSuccessfully()));
    EnableButtons(!model.IsResultOnlyView());
    if (model.IsStoryMode() || (event && event->IsMissionEvent())) SetUpButtonForMission();
    if (event && event->isFue) SetUpButtonForPracticeMatch();
}

void ResultScreenPanelBase::SetAttemptsText() {
    auto event = gameResultViewModel->IsStoryMode() ? nullptr : gameResultViewModel->PlayedEvent();
    bool isLimited = event && event->maxEntryCount != 0;
    SetVisible(attemptsBg, isLimited && event->GetEventStatus() != EventDisplayStatus::beforeStart);
    if (!isLimited) return;
    SetText(attemptsText, Fill(ATTEMPTS_FORMAT_TEXT, event->GetAttemptsLeft()));
    // The low colour starts at the last re-entry: 2 left keeps the normal one, 1 or 0 gets the
    // other.
    SetColor(attemptsBg, event->GetAttemptsLeft() < 2 ? attemptsLowBgColor : attemptsBgColor);
}

void ResultScreenPanelBase::SetUpButtonForMission() {
    bool hasWon = gameResultViewModel->MyResult() == GameResult::WIN;
    ShowDoneButton(HOME);
    SetText(TextOn(newMatchButton), hasWon ? NEXT : REMATCH);
    // Overrides the general set-up, which may have turned the button off for want of money,
    // attempts or a result.
    SetNewMatchButtonInteractable(true);
    EnableButtons(!hasWon || HasNextMission(gameResultViewModel->IsStoryMode()));
    SetVisible(insufficientBalanceUI, !hasWon && gameResultViewModel->InsufficientBalance());
    // Counted from the remembered place and not from the present one, so repeated calls don't add
    // up: a rest at 40 gives -130 each time.
    if (!hasWon && insufficientBalanceUI)
        insufficientBalanceUI->GetRect().anchoredPosition.x = atRest_.balancePlace.x - BalanceShiftAfterLostMission;
}

void ResultScreenPanelBase::SetUpButtonForPracticeMatch() {
    ShowDoneButton(GameServices::RemoteConfig().GetBool(Constant::SWITCH_TO_HOME_SCREEN) ? HOME : DONE);
    EnableButtons(false);
    SetVisible(insufficientBalanceUI, false);
}

void ResultScreenPanelBase::ShowDoneButton(const std::string& text) {
    SetVisible(doneButton, true);
    SetText(TextOn(doneButton), text);
}

void ResultScreenPanelBase::SetNewMatchButtonInteractable(bool interactable) {
    SetColor(TextOn(newMatchButton), {0, 0, 0, interactable ? 0.94f : 0.6f});
    SetInteractable(newMatchButton, interactable);
}

void ResultScreenPanelBase::VerifyEventStatus() {
    SetNewMatchButtonInteractable(IsLive(*gameResultViewModel->PlayedEvent()));
}

void ResultScreenPanelBase::EnableButtonsInteraction(bool enable) {
    SetNewMatchButtonInteractable(enable);
    // Out of use whatever is passed; a rematch is offered by the text on newMatchButton instead.
    SetInteractable(rematchButton, false);
}

void ResultScreenPanelBase::EnableButtons(bool enable) {
    SetVisible(newMatchButton, enable);
    SetVisible(rematchButton, false);
}

void ResultScreenPanelBase::NewGameClick() {
    auto hideToast = [] { (*ResultNeighbours::OnHideToast)(); };
    // The lobby that has the shop hides this panel, which closes the battle.
    if (gameResultViewModel->InsufficientBalance() && LeadsToShop())
        return wallet_and_xp::InsufficiencyHelper::Instance()->CheckAndStartFlow(std::nullopt, hideToast);
    hideToast();
    StopIntro();
    // Without its view model the clean-up that follows leaves the battle open.
    std::exchange(gameResultViewModel, nullptr)->OnNewGame();
    // Touches only the button, so it can run with the view model already given up.
    SetNewMatchButtonInteractable(false);
}

}
