/*
 * Keeps one event's card up to date. Initialize ties it to the event, whose status and fee changes
 * then call back into the card; derived cards supply the click and further contents through the
 * virtual methods. When the event is over the card clears its saved data, hides itself and has the
 * tab reconsider the band's header and, for an event that comes at intervals, its return. A
 * separate routine in tutorialCheck_ ends the guided highlight and plays the daily contest's
 * reminder, and closing the starter offer stops it.
 */
#include "game/launchpad/contest/ContestTabEvent.h"

#include "engine/ui/LayoutElement.h"
#include "game/api/ConnectionManager.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/text/StringExtensions.h"
#include "game/launchpad/contest/ContestTab.h"
#include "game/launchpad/contest/EventMission.h"
#include "game/launchpad/contest/EventUnlockHandler.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/SortingOrder.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/screens/StarterPackPopup.h"

namespace launchpad {

namespace {

constexpr int LongestName = 15;
constexpr float SecondPrizeScale = 0.6f;
constexpr int Reminders = 5;

void ResetScale(const Ref<Component>& part) {
    if (part) part->Place().SetLocalScale(1);
}

}

void ContestTabEvent::OnCreated() {
    if (playButton) playButton->onClick.Add(this, &ContestTabEvent::OnClick);
}

// The event must be stored before anything else here, since PopulateData and the handlers read it.
// A second call would add the handlers twice.
void ContestTabEvent::Initialize(std::shared_ptr<BattleEvent> event, int index, OnSelected onSelected,
                                 Ref<ContestTab> contestTab) {
    eventData = std::move(event);
    eventIndex_ = index;
    onSelected_ = std::move(onSelected);
    contestTab_ = contestTab;
    eventData->OnEventStatusChanged.Add(this, &ContestTabEvent::EventStatusChangesHandler);
    eventData->OnEntryFeeIndexChanged.Add(this, &ContestTabEvent::UpdateUIEntryFee);
    PopulateData();
    if (unlockHandler) unlockHandler->Initialize(eventData, contestTab);
    // OnEnabled skips this routine while the card has no event yet, so it is started here for a
    // card that is already active.
    if (ActiveAndEnabled()) StartRoutine(tutorialCheck_, CheckForTutorialUI());
}

// Offline, the popup is all that happens and the tab isn't told.
void ContestTabEvent::Select(std::shared_ptr<BattleEvent> event) {
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    if (onSelected_) onSelected_(std::move(event), eventIndex_);
}

// ---- what it says

std::string ContestTabEvent::ShortName() const {
    return StringExtensions::GetTruncatedString(eventData->displayName.Str(), LongestName, "...");
}

void ContestTabEvent::PopulateData() {
    Owner().name = ShortName();
    SetText(title, Owner().name);
    UpdateUIEntryFee();
    UpdatePlayerCount();
    // Comes before ArrangePrizes, which looks at whether the bonus prize is active; a derived card
    // can settle that here.
    SetPriceAndBonusPool();
    // Up to four characters get the larger size: "1000" may grow to 48, "10000" only to 36.
    if (QelPrizeText) QelPrizeText->fontSizeMax = QelPrizeText->CharacterCount() <= 4 ? 48 : 36;
    ArrangePrizes();
    Owner().SetActive(true);
}

// Picks at most one prize for the smaller second slot. Coins go there beside cash or tickets, and
// tickets only beside cash without coins. With cash, coins and tickets together, the coins move
// and the tickets keep their place.
void ContestTabEvent::ArrangePrizes() {
    bool cash = eventData->IsCashRewardBattle(), token = eventData->IsCryptoRewardBattle();
    bool coins = eventData->IsCoinRewardBattle(), tickets = eventData->IsTicketRewardBattle();
    Ref<SceneObject> second;
    if (coins && (cash || tickets))
        second = virtualPrizePoolLayout;
    else if (cash && tickets)
        second = ticketPrizePoolLayout;
    if (second && secondaryPrizePlaceHolder) {
        second->SetParent(secondaryPrizePlaceHolder);
        second->Get<Rect>()->FillParent();
        second->transform.SetLocalScale(SecondPrizeScale);
        SetVisible(secondaryPrizePlaceHolder, true);
        SetVisible(prizePoolTextObj, false);
    }
    // The caption gives way only when a bonus prize is showing and the event also pays tickets or
    // coins.
    SetVisible(winText, !bonusPrize || !bonusPrize->Owner().ActiveSelf() || (!tickets && !coins));
    // A token prize replaces the cash label even if the event pays cash as well.
    SetVisible(prizePool, cash && !token);
    SetVisible(QelPrizePoolLayout, token);
    SetVisible(virtualPrizePoolLayout, coins);
    SetVisible(ticketPrizePoolLayout, tickets);
}

void ContestTabEvent::UpdateUIEntryFee() {
    bool hasAttempts = eventData->HasOpenFeeStep();
    SetInteractable(playButton, hasAttempts);
    SetVisible(entryFeeTitle, hasAttempts);
    // Returns early, so the last fee's bonus note stays as it was.
    if (!hasAttempts) return SetText(cost, "No Attempts Left");
    const gameContent::EntryFee* cash = eventData->entryFee();
    SetText(cost, battle::BattleUtility::GetEntryFeeText(cash, eventData->virtualEntryFees(), &currencySpriteData));
    SetVisible(cost, true);
    // Shown from 100 percent up, when bonus money can cover the whole fee; at 50 it is hidden.
    // Without a cash fee the note isn't touched.
    if (cash) SetVisible(bonusCash, eventData->IsRealCurrencyEntry() && cash->MaxBonusCutPercentage >= 100);
}

// ---- time

void ContestTabEvent::SetTimer() {
    // Read before ShowCountdown raises the height, because every later height is reckoned from
    // this value. Call it while the countdown hasn't been added yet.
    originalHeight_ = Owner().GetOrAdd<LayoutElement>()->preferredHeight;
    ShowCountdown();
    // Applies the present status at once, so a card made for an event that is already over retires
    // without waiting for a change.
    EventStatusChangesHandler(eventData->GetEventStatus(), false);
}

void ContestTabEvent::ShowCountdown() {
    std::string text = eventData->GetRemainingTimeText(false);
    if (text.empty()) return;
    // With hideEndTime set, "Ends in 2h" hides the countdown, while "Starts in 2h" still shows it.
    // An empty text changes nothing.
    isTimerWidget_ = !(eventData->hideEndTime == true && Contains(text, "End"));
    if (!timeDisplay || !timeHolder) return;
    timeDisplay->text = timeDisplayIconData.GetFormat() + text;
    timeHolder->SetActive(isTimerWidget_);
    UpdateWidgetWidth(isTimerWidget_);
}

// Changes the height, not the width. From 200 and a 40 high timer it gives 240 with the countdown
// and 200 without; starting from the original height keeps repeated calls from adding up.
void ContestTabEvent::UpdateWidgetWidth(bool showsTimer) {
    Owner().GetOrAdd<LayoutElement>()->preferredHeight = originalHeight_ + (showsTimer ? timeHolderWidgetHeight : 0);
}

// Asking for the text is also what lets the event notice that it has begun or ended.
void ContestTabEvent::OnFrame() {
    if (!isTimerWidget_) return;
    // Colons become spaces, so "2:05:09" reads "2 05 09".
    SetText(timeDisplay, timeDisplayIconData.GetFormat() + Replace(eventData->GetRemainingTimeText(false), ":", " "));
}

void ContestTabEvent::EventStatusChangesHandler(Status status, bool) {
    bool isOver = status == Status::result || status == Status::concluded || status == Status::notToDisplay;
    // Retire makes the card inactive, so a further status that also means "over" doesn't retire it
    // twice.
    if (isOver && Owner().ActiveSelf()) Retire();
    if (status == Status::beforeStart) {
        eventData->ClearSavedData();
        if (Mission) Mission->ShowEventMission(false);
    }
    ShowCountdown();
    if (contestTab_) contestTab_->OnRefreshLayout();
}

void ContestTabEvent::UncoverUnlessPlayed() {
    // Once the event has been played, the mission stays as it is.
    if (!Mission || ReaderWriter::GetInt(eventData->DailyLimitId()) > 0) return;
    Mission->ShowEventMission(false);
    ShowCountdown();
}

void ContestTabEvent::Retire() {
    eventData->ClearSavedData();
    // The card is hidden first; then the tab decides about the header of the event's first
    // placement and sets the timer for a next occurrence.
    Owner().SetActive(false);
    if (!contestTab_) return;
    if (!eventData->placementDataList.empty())
        contestTab_->ShowEventHeader(eventData->placementDataList.front().placementLocation);
    if (eventData->IsIntervalBasedEvent()) contestTab_->CheckForIntervalBasedEvents();
}

// ---- drawing the eye

void ContestTabEvent::OnEnabled() {
    // Subscribed on each enabling and dropped in OnDisabled, so a hidden card doesn't react to the
    // offer.
    offerHidden_ = wallet_and_xp::StarterPackPopup::OnHideAction->Add([this](bool) { OnClose(); });
    EndTutorialHighlight();
    if (eventData) StartRoutine(tutorialCheck_, CheckForTutorialUI());
    RebuildAtEndOfFrame(*this, {virtualPrizePoolLayout, ticketPrizePoolLayout, QelPrizePoolLayout, entryPoolRect});
}

void ContestTabEvent::EndTutorialHighlight() {
    if (canvas) {
        canvas->overrideSorting = false;
        canvas->sortingOrder = SortingOrder::Guide + 1;
        SetVisible(dialogueBox, false);
    }
    SetPartEnabled(animator, false);
}

// Needs eventData, which both callers make sure of. The highlight is ended before the reminder
// plays, because ending it switches off the same animator.
Routine ContestTabEvent::CheckForTutorialUI() {
    if (GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED, false)) {
        co_await Seconds(1);
        EndTutorialHighlight();
    }
    if (eventData->IsDailyContest) co_await PlayDailyContestAnimation();
}

Routine ContestTabEvent::PlayDailyContestAnimation() {
    int32_t plays = ReaderWriter::GetInt(eventData->DailyLimitId());
    // With a limit of 3, the third play hides the timer and there is no more reminder.
    if (plays >= GameServices::RemoteConfig().GetInt(Constant::EVENT_DAILY_LIMIT)) {
        SetVisible(timeHolder, false);
    } else if (animator) {
        animator->SetEnabled(true);
        // Five rounds of the clip: one of 0.8 seconds runs for 4. Without a clip the wait is zero.
        co_await Seconds((animator->Clip() ? animator->Clip()->length : 0) * Reminders);
        animator->SetEnabled(false);
        ResetScale(canvasGroup);
    }
}

void ContestTabEvent::OnClose() {
    // Stopped first, or the routine could go on after the highlight is gone. Stopping it midway
    // skips its own clean-up, so opacity and scale are put back here.
    tutorialCheck_.Stop();
    if (canvasGroup) canvasGroup->alpha = 1;
    EndTutorialHighlight();
    ResetScale(canvas);
}

}
