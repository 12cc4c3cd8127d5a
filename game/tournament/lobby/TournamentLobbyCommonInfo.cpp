/*
 * Keeps the Play button, its fee icon and the count of entries left in step with one tournament,
 * and turns a tap into an entry or a look at the result. Initialize stores the event and
 * standings; UpdatePlayButtonStatus then reads the event's phase, lets PlayState choose caption
 * and fee, and draws them. Later updates return early while the phase is unchanged, unless the
 * event hasn't begun or the player can pay at last. The drawing methods read phase_ and state_, so
 * both must be set first. PlayNow locks the button and the screen until
 * SetPlayButtonLoading(false).
 */
#include "game/tournament/lobby/TournamentLobbyCommonInfo.h"

#include "engine/ui/Layout.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/PreTourneyScreenHooks.h"
#include "game/tournament/results/TournamentCompleteInfoPopup.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace tournament {

using gameContent::EventDisplayStatus;
using gameContent::RewardType;
using launchpad::EventRequirements;

// The choice between result and match is made at the tap, from the state_ of that moment, so the
// subscription needn't be renewed when the tournament ends.
void TournamentLobbyCommonInfo::OnEnabled() {
    if (auto button = playButton ? playButton->Get<Button>() : nullptr)
        taps_ = button->onClick.Add([this] { state_.showsResult ? LoadTournamentCompleteInfoPopup() : PlayNow(); });
}

void TournamentLobbyCommonInfo::OnDisabled() {
    if (playerLoadoutInfo) playerLoadoutInfo->Reset();
    taps_ = {};
}

void TournamentLobbyCommonInfo::Initialize(std::shared_ptr<launchpad::EventModeSelectData> data,
                                           Ref<TournamentLobbyRequirementsInfo> lobbyRequirementsInfo,
                                           OnEventStart onEventStartClicked,
                                           std::optional<TournamentSessionResponse> tournamentSessionResponse) {
    // Without this, a new event in the same phase as the last one would be taken for unchanged and
    // keep the old caption and fee.
    phase_.reset();
    battleEvent_ = data->CurrentBattleEvent;
    requirementsInfo_ = lobbyRequirementsInfo;
    requirementsInfo_->Initialize(data);
    onEventStartClicked_ = std::move(onEventStartClicked);
    tournamentSessionResponse_ = std::move(tournamentSessionResponse);
    // The first state for an event is thus never blocked by funds; ShowPlayState finds out right
    // after whether the player can pay.
    insufficientFunds_ = false;
    InitializePlayButton();
    playerLoadoutInfo->Initialize(data);
}

// ---- what the button says

void TournamentLobbyCommonInfo::InitializePlayButton() {
    // Loading must end before the update, since ShowPlayState leaves the button locked while
    // isLoading_ is set.
    SetPlayButtonLoading(false);
    UpdatePlayButtonStatus();
}

void TournamentLobbyCommonInfo::UpdatePlayButtonStatus() {
    if (!battleEvent_) return;
    // The coins may have come meanwhile.
    if (insufficientFunds_ && CanPay()) {
        // An emptied phase_ equals no phase, so the check below can't return early and the red
        // caption is redrawn.
        insufficientFunds_ = false;
        phase_.reset();
    }
    // An entry paid meanwhile counts as a change too: when entryFeeIndex goes from 0 to 1, the
    // phases differ, and the fee and the entries left are worked out anew.
    Phase now{battleEvent_->GetEventStatus(), battleEvent_->IsTournamentFull(), battleEvent_->entryFeeIndex};
    // Before the start the caption counts down.
    if (std::exchange(phase_, now) == now && now.status != EventDisplayStatus::beforeStart) return;
    // Comes before ShowPlayState, because CanPay judges the fee that is in state_.
    state_ = PlayState::Of(*battleEvent_, Facts(now.status));
    ShowPlayState();
    ShowAttempts();
    requirementsInfo_->ShowPlayerCount();
}

// Gathers what PlayState can't read from the event itself. insufficientFunds_ is still the finding
// of the last draw here, and it blocks the button only while the insufficiency flow is switched
// off in the remote config.
PlayState::Facts TournamentLobbyCommonInfo::Facts(EventDisplayStatus status) const {
    bool isTooLow = EventRequirements::IsLockedByLevel(*battleEvent_);
    return {.status = status,
            .requirementsMet = requirementsInfo_->RequirementsMet(),
            .lackingLevel = isTooLow ? EventRequirements::LevelText(*battleEvent_) : "",
            .isBlockedByFunds =
                insufficientFunds_ && !GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW),
            .completion = IsTournamentComplete()};
}

void TournamentLobbyCommonInfo::ShowPlayState() {
    if (phase_->status == EventDisplayStatus::live || phase_->status == EventDisplayStatus::concluded)
        playerLoadoutInfo->EnableCard();
    // Set before the colour and the fee icon, which both show it.
    insufficientFunds_ = !CanPay();
    playButtonText->text = state_.caption;
    playButtonText->color = insufficientFunds_ ? Color{1, 0, 0} : Color{0, 0, 0};
    SetPlayButtonInteractable(state_.isFree && !isLoading_);

    // The old copy goes first, or each redraw would add another icon. The holder stays hidden
    // unless CreateEntryFeeIcon finds an amount above zero.
    DestroyChildren(entryFeeIconHolder);
    entryFeeIconHolder->SetActive(false);
    if (state_.fee && !battleEvent_->IsFreeBattle()) CreateEntryFeeIcon(*state_.fee);
}

// A state without a fee counts as payable. A fee without a real part passes null for it, and the
// virtual parts are checked in the same call.
bool TournamentLobbyCommonInfo::CanPay() const {
    const auto& fee = state_.fee;
    return !fee || wallet_and_xp::WalletBalanceVerification::HasSufficientBalance(
                       fee->realAmount ? &*fee->realAmount : nullptr, fee->virtualAmountList);
}

// Shows one icon at most: the real amount if it is above zero, otherwise the first virtual part
// above zero. With a real amount of 0 and virtual parts of 0 and 50, the icon says 50.
void TournamentLobbyCommonInfo::CreateEntryFeeIcon(const gameContent::EntryFeeList& fee) {
    auto create = [this](RewardType type, const Text& currency, Decimal amount, Vec2 size) {
        entryFeeIconHolder->SetActive(true);
        Ref<CurrencyIconWithValue> icon = Clone(entryFeeIcon, entryFeeIconHolder);
        SetVisible(icon, true);
        icon->Initialize(type, currency, amount, insufficientFunds_, size);
        MarkForRebuild(entryFeeIconHolder);
    };
    if (fee.realAmount && fee.realAmount->AmountValue() > 0)
        return create(RewardType::DepositCurrency, fee.realAmount->Currency, fee.realAmount->AmountValue(), {0, 0});
    for (const gameContent::VirtualEntryFee& part : fee.virtualAmountList)
        if (part.AmountValue() > 0)
            return create(RewardType::VirtualCurrency, part.CurrencyType, part.AmountValue(), {55, 48});
}

// A maxEntryCount of 0 means no limit, and then the badge is hidden and its text left alone. With
// a limit, 2 entries left give the normal colour, 1 or 0 the low one.
void TournamentLobbyCommonInfo::ShowAttempts() {
    bool isLimited = battleEvent_->maxEntryCount != 0;
    SetVisible(attemptsBg, isLimited && phase_->status != EventDisplayStatus::beforeStart && !phase_->isFull);
    if (!isLimited) return;
    int left = battleEvent_->GetAttemptsLeft();
    attemptsText->text = Fill("RE-ENTRIES LEFT: {0}", left);
    attemptsBg->color = left < 2 ? attemptsLowBgColor : attemptsBgColor;
}

std::shared_ptr<BattleSessionResult> TournamentLobbyCommonInfo::Standings() const {
    return tournamentSessionResponse_ ? tournamentSessionResponse_->BattleSessionResult : nullptr;
}

Completion TournamentLobbyCommonInfo::IsTournamentComplete() const {
    return battleEvent_ ? Completion::Of(*battleEvent_, Standings().get()) : Completion();
}

// ---- what it does

void TournamentLobbyCommonInfo::PlayNow() {
    // The event may have ended within the last second.
    UpdatePlayButtonStatus();
    // The refresh above may have closed the event or turned the button into one that shows the
    // result; the tap then starts nothing.
    if (!state_.isFree || state_.showsResult) return;
    // A player who can't pay gets the insufficiency flow and no lock. The start handler is called
    // in both cases and learns which it was from its last argument.
    if (insufficientFunds_) {
        wallet_and_xp::InsufficiencyHelper::Instance()->CheckAndStartFlow(std::nullopt);
    } else {
        SetPlayButtonLoading(true);
        PreTourneyScreenHooks::SetGraphicRaycaster(false);
    }
    // The handler is copied before the call, so it survives if it leads back to Initialize, which
    // replaces the member.
    if (OnEventStart start = onEventStartClicked_) start(Standings(), battleEvent_, insufficientFunds_);
}

void TournamentLobbyCommonInfo::LoadTournamentCompleteInfoPopup() {
    if (tournamentSessionResponse_)
        TournamentCompleteInfoPopup::Make()->Initialise(*tournamentSessionResponse_, *battleEvent_);
}

// Starting only shows the loading state. Ending also restores the button from state_.isFree and
// lets the screen take touches, which PlayNow had switched off.
void TournamentLobbyCommonInfo::SetPlayButtonLoading(bool isLoading) {
    if (!playButton) return;
    isLoading_ = isLoading;
    playButton->ShowLoading(isLoading);
    if (isLoading) return;
    SetPlayButtonInteractable(state_.isFree);
    PreTourneyScreenHooks::SetGraphicRaycaster(true);
}

void TournamentLobbyCommonInfo::SetPlayButtonInteractable(bool interactable) {
    if (playButton) playButton->SetInteractable(interactable);
}

}
