#pragma once

#include "game/tournament/lobby/TournamentLobbyCommonInfo.h"
#include "game/tournament/prizes/TournamentLobbyPrizePoolInfo.h"
#include "game/ui/tabs/ITabInfoChanger.h"

namespace tournament {

/// The first tab of the screen before a match: prizes, requirements and Play. It follows the popups on the way in.
class TournamentLobbyOverviewInfo : public Component, public launchpad::ITabInfo {
public:
    /// The header's; may be absent.
    Ref<Button> backButton;
    Ref<TournamentLobbyPrizePoolInfo> prizePoolInfo;
    Ref<TournamentLobbyRequirementsInfo> requirementsInfo;
    Ref<TournamentLobbyCommonInfo> PreTourneyCommonInfo;

    void Initialize(std::shared_ptr<launchpad::EventModeSelectData> data, OnEventStart onEventStartClicked,
                    std::optional<TournamentSessionResponse> tournamentSessionResponse);
    void Reset() override;
    void PlayNow();
    void InitializeRequirements();
    std::string GetPreTourneyRequirementBiJsonData() const;

    /// True when the fee can be paid, false when the player has left its popup.
    void OnPopupClose(bool confirmed);
    /// However the offer was closed, Play and back are free again.
    void OnStarterClose(bool) { OnPopupClose(false); }

private:
    void FollowBattleFlow();

    std::shared_ptr<launchpad::EventModeSelectData> eventData_;
    Subscription popupClosed_, starterClosed_;
};

}
