/*
 * Opens the screen before a tournament for an entry of the match history and lets the player start
 * from there. PlayTournamentAgain looks the event up and fills the panel when the panel manager
 * hands it over; StartFrom makes the function that the panel gets for the start.
 * LastSelectedBattle is shared with the event selection: it is set as the panel is filled and
 * cleared when the player goes back.
 */
#include "game/profile/history/PlayAgain.h"

#include "game/battle/bi/PreTourneyBi.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/flow/UserMatchHistoryResponse.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/tournament/pre/PreTourneyScreenPanel.h"
#include "game/tournament/pre/PreTourneyUiHandler.h"
#include "game/ui/panel/PanelManager.h"

namespace profile {

using battle::BattleUtility;
using tournament::PreTourneyScreenPanel;

namespace {

tournament::OnEventStart StartFrom(Ref<tournament::PreTourneyUiHandler> screen) {
    return [screen](auto standings, auto event, bool cannotPay) {
        // A player who can't pay starts nothing, and no click is reported.
        if (cannotPay) return;
        BattleUtility::StartTournament(standings, event);
        // The report takes TournamentBiData from the session as it stands after StartTournament.
        battle::PreTourneyBi("tournament_battle")
            .SendTournamentPreTourneyBi("click", "continue", "tournament_info", "history",
                                        battle::BattleFlowCoordinator::Instance()->battleSession->TournamentBiData,
                                        screen->GetPreTourneyDisplayedInfoBiJsonData());
    };
}

}

void PlayTournamentAgain(const UserMatchHistoryResponse& entry, std::function<void()> onBack,
                         std::function<void()> onOpened) {
    // An entry without a session id, or one whose event isn't found, ends here: no panel opens and
    // neither callback runs.
    auto event = entry.GameSessionId.IsEmpty() ? nullptr : BattleUtility::GetBattleData(ToText(entry.EventId));
    if (!event) return;
    // The event and both callbacks are captured by value, so they still exist if the panel comes
    // after this function has returned.
    auto fill = [event, onBack, onOpened](Ref<PreTourneyScreenPanel> panel) {
        if (!panel) return;
        launchpad::EventModeSelectHooks::LastSelectedBattle = event;
        auto data = std::make_shared<launchpad::EventModeSelectData>(
            gameContent::EventSelectModeType::BullseyeMultiEntry, nullptr, event);
        panel->Initialize(data, StartFrom(panel->preTourneyUiHandler), true);
        // This is one static slot, so each opening replaces the handler of the one before. The
        // selection is cleared before onBack runs.
        PreTourneyScreenPanel::OnPreTourneyBackClicked = [onBack] {
            launchpad::EventModeSelectHooks::LastSelectedBattle = nullptr;
            if (onBack) onBack();
        };
        if (onOpened) onOpened();
    };
    PanelManager::ShowContentPanel<PreTourneyScreenPanel>(PanelType::TournamentLobbyPanel, false, {},
                                                          PanelManager::LastSibling, fill, true);
}

}
