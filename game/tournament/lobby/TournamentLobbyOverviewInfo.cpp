/*
 * Ties the prizes, the requirements and the Play button of the overview tab to one event, and
 * listens for the popups that can interrupt an entry. Initialize drops the old subscriptions,
 * fills the parts and wraps the start handler so that each start listens to the current battle
 * flow. A closed popup ends up in OnPopupClose, which keeps Play and back locked or frees them
 * together.
 */
#include "game/tournament/lobby/TournamentLobbyOverviewInfo.h"

#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/screens/StarterPackPopup.h"

namespace tournament {

namespace {

// A free roll in the first placement rules prizes out, whatever the reward list holds. Otherwise a
// reward list that isn't empty is enough, and a single-player event counts even without one.
bool HasPrizePool(const gameContent::BattleEvent& event) {
    const auto& placements = event.placementDataList;
    if (!placements.empty() && placements.front().placementLocation == gameContent::PlacementLocation::FreeRoll)
        return false;
    return !event.playerCountToRewardList.IsEmpty() || event.IsSinglePlayerBattleEvent();
}

}

void TournamentLobbyOverviewInfo::Initialize(std::shared_ptr<launchpad::EventModeSelectData> data,
                                             OnEventStart onEventStartClicked,
                                             std::optional<TournamentSessionResponse> tournamentSessionResponse) {
    Reset();
    eventData_ = std::move(data);
    FollowBattleFlow();
    starterClosed_ = wallet_and_xp::StarterPackPopup::OnHideAction->Add([this](bool flag) { OnStarterClose(flag); });

    bool hasPrizes = HasPrizePool(*eventData_->CurrentBattleEvent);
    SetVisible(prizePoolInfo, hasPrizes);
    if (hasPrizes) prizePoolInfo->Initialize(eventData_->CurrentBattleEvent);

    // Opened by a result, the screen outlives the flow that it first listened to.
    auto start = [this, start = std::move(onEventStartClicked)](auto standings, auto event, bool cannotPay) {
        // Comes before the handler, so that a popup closed while it runs is already heard.
        FollowBattleFlow();
        if (start) start(standings, event, cannotPay);
    };
    // This also initializes requirementsInfo, which is why there is no separate call for it here.
    PreTourneyCommonInfo->Initialize(eventData_, requirementsInfo, start, std::move(tournamentSessionResponse));
    SetInteractable(backButton, true);
}

// Assigning popupClosed_ replaces the former subscription, so a repeated call doesn't make one
// popup count twice.
void TournamentLobbyOverviewInfo::FollowBattleFlow() {
    popupClosed_ = battle::BattleFlowCoordinator::Instance()->OnClosePopup.Add(
        [this](bool confirmed) { OnPopupClose(confirmed); });
}

void TournamentLobbyOverviewInfo::Reset() {
    if (prizePoolInfo) prizePoolInfo->Reset();
    popupClosed_ = {};
    starterClosed_ = {};
}

// Only locks the way back; the entry itself is started by PreTourneyCommonInfo.
// OnPopupClose(false) or a new Initialize unlocks it.
void TournamentLobbyOverviewInfo::PlayNow() { SetInteractable(backButton, false); }

void TournamentLobbyOverviewInfo::InitializeRequirements() {
    if (eventData_) requirementsInfo->Initialize(eventData_);
}

std::string TournamentLobbyOverviewInfo::GetPreTourneyRequirementBiJsonData() const {
    return WriteJson(requirementsInfo->eventRequirementsView->GetPreTourneyRequirementBiData());
}

void TournamentLobbyOverviewInfo::OnPopupClose(bool confirmed) {
    // The loading state is set first, because the update reads it when it decides whether the
    // button can be tapped.
    PreTourneyCommonInfo->SetPlayButtonLoading(confirmed);
    PreTourneyCommonInfo->UpdatePlayButtonStatus();
    SetInteractable(backButton, !confirmed);
}

}
