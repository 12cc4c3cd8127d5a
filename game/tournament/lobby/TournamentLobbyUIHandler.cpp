/*
 * Fills a tournament's lobby from its event and guards the Play button. Initialize keeps the event
 * and the start callback, writes the texts, fees and rules and builds the prize rows; for an event
 * with several players and rewards, PopulateData adds the pool, the totals and the countdown. From
 * then on, ticks of the countdown and changes of the entry fee index go through ShowPlay, which
 * rewrites the button. PlayNow blocks the button, listens to the battle flow and then hands the
 * event to the callback; SetStarting frees the button again. OnDisabled drops the callback, so
 * Initialize has to run again before Play does anything.
 */
#include "game/tournament/lobby/TournamentLobbyUIHandler.h"

#include "engine/text/Strings.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/api/AppModule.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/NewEntries.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/prizes/PrizeSums.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/screens/StarterPackPopup.h"

namespace tournament {

using battle::BattleUtility;
using gameContent::BattleEvent;
using gameContent::EventDisplayStatus;
using wallet_and_xp::WalletUtility;
using Handler = TournamentLobbyUIHandler;

namespace {

constexpr const char* NoEntriesLeft = "No Entries Left";
constexpr const char* Free = "FREE";

// True when the event carries a win qualification for the running game. Missing parameters, an
// unknown game id and an empty qualification all count as no.
bool CanEverybodyWin(const BattleEvent& event) {
    if (!event.additionalParams) return false;
    const auto* game = event.additionalParams->gameIdToGameDataMap.Find(api::AppModule::GetGameId());
    return game && !game->winQualificationJson.IsNone();
}

std::string VirtualText(Decimal amount) {
    return WalletUtility::ConvertPrizeToString(amount, false, WalletUtility::USD_CURRENCY, true, true);
}

// Empty parts don't use up a number: "Aim||||Shoot" becomes "1. Aim" and "2. Shoot", each ended by
// a line break.
std::string NumberedRules(const std::string& description) {
    std::string rules;
    for (int number = 0; const std::string& rule : Split(description, "||"))
        if (!rule.empty()) rules += fmt::format("{}. {}\n", ++number, rule);
    return rules;
}

}

void Handler::Initialize(std::shared_ptr<BattleEvent> event, launchpad::ITournamentLobby::OnStart onStart) {
    // Comes before the event is replaced: it clears isTimedEvent, which SetStarting reads below
    // through CanBeEntered, and stops a countdown that still belongs to the previous event.
    EndTimer();
    tournamentEvent = std::move(event);
    onEventStartClicked = std::move(onStart);
    // SetData chooses titles and visible parts by this flag, so it is set first.
    isSinglePlayerEvent = tournamentEvent->IsSinglePlayerBattleEvent();
    isFilled_ = true;
    FollowEntries();
    SetData();
    SetStarting(false);
    ShowRows(*tournamentEvent);
    ForceRebuild(Ref<SceneObject>(&Owner()));
    if (auto table = rewardItemHolder->GetInParents<ScrollView>()) table->SetVerticalPosition(1);
    // Hidden in case an earlier event left them showing. PopulateData brings the pool text back,
    // and SetPrizeTotals the totals if coins or tickets are won.
    SetVisible(prizePoolText, false);
    SetVisible(totalsHolder, false);
    if (isSinglePlayerEvent) return;
    if (!tournamentEvent->playerCountToRewardList.IsEmpty()) PopulateData();
    GameSpecificSetup(*tournamentEvent);
}

// Without the callback PlayNow returns at once. The event is kept, since ShowPlay may still be
// called by the countdown or the fee subscription and reads it.
void Handler::Clear() {
    ClearRows();
    onEventStartClicked = nullptr;
    isFilled_ = false;
}

void Handler::OnEnabled() {
    for (const auto& layout : rebuildLayouts) {
        SetVisible(layout, false);
        SetVisible(layout, true);
        ForceRebuild(layout);
    }
    starterClosed_ = wallet_and_xp::StarterPackPopup::OnHideAction->Add([this](bool hid) { OnStarterClose(hid); });
    // OnDisabled clears both flags, so they are set here when Initialize ran while the object was
    // switched off. FollowEntries could not start its routine then and does so now.
    if (isTimedEvent) SetTimer();
    if (isFilled_) FollowEntries();
    StartRoutine(SetTextUI());
}

void Handler::OnDisabled() {
    onEventStartClicked = nullptr;
    isFilled_ = false;
    for (Subscription* listening : {&popupShown_, &popupClosed_, &starterClosed_, &entryChanges_}) *listening = {};
    EndTimer();
}

// ---- texts

void Handler::SetData() {
    const BattleEvent& event = *tournamentEvent;
    bool isAsyncWin = CanEverybodyWin(event);
    tournamentName->text = event.displayName;
    // Single player is tested first and so wins over "Everybody wins".
    SetText(tournamentTitle, isSinglePlayerEvent ? "Points" : isAsyncWin ? "Everybody wins" : "Highest Score Wins");
    SetVisible(tournamentSubTitle, isAsyncWin);
    SetFees();
    playerCountText->text = (event.forcedAsyncPlayerCount ? ToText(*event.forcedAsyncPlayerCount) : "") + " Players";
    SetRules();
    // After SetFees, because the caption takes the fee from entryFeesText; the other way round it
    // would show the previous event's fee.
    SetPlayButtonText();
    SetVisible(playerCountHolder, !isSinglePlayerEvent);
    SetVisible(singlePlayerRewardsTitle, isSinglePlayerEvent);
    SetText(prizePoolTitleText, isSinglePlayerEvent ? "Max. Prize" : "Prize Pool");
}

// The virtual fees are sorted into tickets and coins by PrizeSums; the cash fee is read separately
// and counts as 0 when the event has none. Once no fee step is open, the fee gives way to
// NoEntriesLeft.
void Handler::SetFees() {
    const BattleEvent& event = *tournamentEvent;
    PrizeSums fee = PrizeSums::Of({}, event.virtualEntryFees());
    Decimal cash = event.entryFee() ? event.entryFee()->AmountValue() : 0;
    bool isCrypto = GameConfigManager::Instance->IsCryptoApp();
    entryFeesText->text =
        tournamentEvent->HasOpenFeeStep()
            ? BattleUtility::GetEntryFeeText(cash, fee.tickets, fee.coins, isCrypto, 0, &currencySpriteData)
            : NoEntriesLeft;
    SetVisible(entryFeesText, true);

    // A currency the event takes shows its amount, or FREE at 0. For one it doesn't take, the
    // holder and top label are hidden and the label on the button keeps its old text.
    auto show = [](bool isTaken, Decimal amount, Ref<Label> onPlay, Ref<Label> onTop, Ref<SceneObject> holder) {
        SetVisible(holder, isTaken);
        SetVisible(onTop, isTaken);
        if (!isTaken) return;
        for (const auto& label : {onPlay, onTop}) SetText(label, amount == 0 ? Free : VirtualText(amount));
    };
    show(event.IsTicketEntryBattle(), fee.tickets, playTicketCurrencyText, topTicketCurrencyText, topTicketHolder);
    show(event.IsCoinEntryBattle(), fee.coins, playVirtualCurrencyText, topVirtualCurrencyText, topVirtualHolder);
}

// The first case that fits wins: the time to the start, then the lack of entries, then the fee. A
// fee text of "$2" gives "PLAY NOW $2", while "FREE" is replaced by nothing.
void Handler::SetPlayButtonText() {
    if (tournamentEvent->GetEventStatus() == EventDisplayStatus::beforeStart)
        playNowFeesText->text = "STARTS IN : " + tournamentEvent->GetRemainingTime();
    else if (!tournamentEvent->HasOpenFeeStep())
        playNowFeesText->text = NoEntriesLeft;
    else
        playNowFeesText->text = Fill(PLAY_NOW_MESSAGE, entryFeesText->text == Free ? "" : entryFeesText->text);
}

void Handler::SetRules() {
    const auto* game = tournamentEvent->gameIdToGameDataMap.Find(api::AppModule::GetGameId());
    // Kept as a copy for InfoButtonPressed. Without rules for this game it becomes empty, which
    // also clears those of the previous event.
    bannerRulesText = game ? game->bannerRulesText : std::nullopt;
    rulesHeadline->text = bannerRulesText ? bannerRulesText->subtitle.Str() : "";
    rulesText->text = bannerRulesText ? NumberedRules(bannerRulesText->smallDescription) : "";
    SetVisible(rulesHolder, bannerRulesText.has_value());
}

void Handler::InfoButtonPressed() {
    CustomLogger::LogWarning("Info button pressed");
    if (!bannerRulesText) return;
    CommonPopUps::ShowGenericPopup(bannerRulesText->title, bannerRulesText->ListRules(), nullptr, PopUpSize::Medium,
                                   PopupTextAlignment::Left, bannerRulesText->messageTextSize.value_or(26), false);
}

// ---- prizes

void Handler::PopulateData() {
    // The pool text is summed by EachRangeOnce, the totals in SetPrizeTotals by AllPlaces, so the
    // two amounts need not agree.
    PrizeSums sum = PrizeSums::EachRangeOnce(tournamentEvent->RewardList());
    prizePoolText->text = BattleUtility::GetRewardText(sum.cash, sum.tickets, sum.coins, sum.bonus, true, " + ", "",
                                                       &currencySpriteData, true);
    // Bonus isn't counted: cash 10 with bonus 5 makes 1 and is centred, cash 10 with 3 tickets
    // makes 2 and is set left.
    int currencies = (sum.cash > 0) + (sum.tickets > 0) + (sum.coins > 0);
    prizePoolText->alignment = currencies >= 2 ? Align::MiddleLeft : Align::Center;
    SetVisible(prizePoolText, true);
    SetPrizeTotals();
    SetTimer();
}

// Coins and tickets are shown by the event's reward flags, not by their sums, so a flagged
// currency appears even at 0.
void Handler::SetPrizeTotals() {
    const BattleEvent& event = *tournamentEvent;
    PrizeSums total = PrizeSums::AllPlaces(event.RewardList());
    bool cash = event.IsCashRewardBattle(), tickets = event.IsTicketRewardBattle(), coins = event.IsCoinRewardBattle();
    SetText(virtualPrizePoolText, VirtualText(total.coins));
    SetText(ticketPrizePoolText, VirtualText(total.tickets));
    SetVisible(totalsHolder, coins || tickets);
    SetVisible(cashPlusTicketReward, cash && tickets);
    // The two plus signs stand for cash + tickets + coins. With cash and coins but no tickets, the
    // first is hidden and this one joins the two.
    SetVisible(ticketPlusCoinReward, coins && (tickets || cash));
    SetVisible(pricePoolVirtualHolder, coins);
    SetVisible(pricePoolTicketHolder, tickets);
    SetVisible(ticketPrizePoolText, tickets);
    bool isBonusAlone = total.bonus > 0 && total.cash <= 0 && !coins && !tickets;
    SetVisible(bonusText, total.bonus > 0);
    SetText(bonusText, isBonusAlone ? " <size=30>Bonus Cash</size>" : "<size=16>Bonus\nCash</size>");
}

// Waits for the end of the frame, then aligns the rows to the first one. With no rows the loop
// body doesn't run, so front() isn't reached on an empty list.
Routine Handler::SetTextUI() {
    co_await EndOfFrame();
    for (const auto& row : addedEntries) row->SetRewardItemPosition(*addedEntries.front());
}

// ---- the countdown

void Handler::SetTimer() {
    std::string text = tournamentEvent->GetRemainingTimeText(false);
    // Such an event stays untimed: no countdown is started, and CanBeEntered doesn't look at its
    // fee steps.
    if (tournamentEvent->extraTimeBeforeStart < 1 || text.empty()) return;
    isTimedEvent = true;
    SetText(timeDisplay, text);
    SetVisible(timeHolder, true);
    countdown_.Start(*this, tournamentEvent, [this](const auto& tick) { CheckTimer(tick); });
}

// Play is judged anew on each tick, so the button opens or closes when the event's status changes.
// A tick without text leaves the last time standing.
void Handler::CheckTimer(const launchpad::EventCountdown::Tick& tick) {
    ShowPlay();
    if (!tick.text.empty()) SetText(timeDisplay, tick.text);
}

// The exchange makes a second call do nothing, so Initialize and OnDisabled can both call it
// without checking.
void Handler::EndTimer() {
    if (!std::exchange(isTimedEvent, false)) return;
    countdown_.Stop();
    SetVisible(timeHolder, false);
    SetText(timeDisplay, "");
}

// ---- entries

void Handler::FollowEntries() {
    entryChanges_ = tournamentEvent->OnEntryFeeIndexChanged.Add([this] {
        // SetFees first, as ShowPlay builds the caption from the fee label.
        SetFees();
        ShowPlay();
    });
    if (Owner().ActiveInHierarchy()) StartRoutine(awaitingEntries_, AwaitNewEntries(tournamentEvent));
}

// Runs until it is stopped. The event is taken by value, so the routine keeps its own hold on it
// when tournamentEvent is replaced. The labels follow through OnEntryFeeIndexChanged, not from
// here.
Routine Handler::AwaitNewEntries(std::shared_ptr<BattleEvent> event) {
    for (;;) co_await gameContent::UntilNewEntries({event});
}

void Handler::ShowPlay() {
    if (PlayButton) PlayButton->SetInteractable(!isStarting_ && CanBeEntered());
    SetPlayButtonText();
}

// ---- Play

void Handler::PlayNow() {
    // A copy, because the callback may switch the lobby off, and OnDisabled would then clear the
    // function while it runs.
    auto start = onEventStartClicked;
    if (!start || isStarting_) return;
    SetStarting(true);
    // Before the call, so that a popup the flow shows straight away is already heard.
    FollowBattleFlow();
    start(tournamentEvent);
}

// Each battle has a flow of its own. It says nothing when the check of age and place refuses the player, or when he
// leaves the download: so Play is free behind whatever the flow shows, and when the flow is gone.
void Handler::FollowBattleFlow() {
    Ref<battle::BattleFlowCoordinator> flow = battle::BattleFlowCoordinator::Instance();
    popupShown_ = flow->OnShowPopup.Add([this] { SetStarting(false); });
    // A confirmed popup blocks Play again, since the start goes on; a declined one leaves it free.
    popupClosed_ = flow->OnClosePopup.Add([this](bool confirmed) { OnPopupClose(confirmed); });
    StartRoutine(flowWatch_, FreeWhenGone(flow));
}

Routine Handler::FreeWhenGone(Ref<Component> flow) {
    co_await Until([flow] { return !flow; });
    SetStarting(false);
}

void Handler::SetStarting(bool starting) {
    isStarting_ = starting;
    SetVisible(backButton, !starting);
    // The starter pack popup can close before Initialize has run, when there is no event for
    // CanBeEntered to read.
    if (!PlayButton || !tournamentEvent) return;
    PlayButton->ShowLoading(starting);
    PlayButton->SetInteractable(!starting && CanBeEntered());
}

// Needs an event. Used-up fee steps block just a timed event; for the others MaxAttemptExpired
// decides.
bool Handler::CanBeEntered() const {
    BattleEvent& event = *tournamentEvent;
    bool isUsedUp = event.MaxAttemptExpired() || (isTimedEvent && !tournamentEvent->HasOpenFeeStep());
    return event.GetEventStatus() == EventDisplayStatus::live && !isUsedUp && !event.IsEventLocked();
}

void Handler::ShowLoadingSymbol() { SetStarting(false); }

}
