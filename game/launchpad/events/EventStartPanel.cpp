/*
 * Leads from a chosen event into the battle flow and handles what can interrupt the way.
 * `EnterBattle` listens to the current flow, keeps the caller's callback and then starts the
 * battle. The flow answers through the two subscriptions, or through `OnCustomPopup` when the
 * balance is too low. The callback waits in a field until the player presses that popup's button.
 * `AllowsTokenMatch` is a separate check that `EnterBattle` doesn't make itself.
 */
#include "game/launchpad/events/EventStartPanel.h"

#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/WalletUtility.h"

namespace launchpad {

using wallet_and_xp::WalletUtility;

bool EventStartPanel::AllowsTokenMatch(const gameContent::BattleEvent& event) {
    if (!event.IsCryptoRewardBattle() && !event.IsCryptoEntry()) return true;
    std::optional<RemoteConfig::TokenMatchMaintenanceData> maintenance;
    // The value stays empty when the config holds none, and an empty value lets the match go
    // ahead.
    Guarded(RemoteConfig::TOKEN_MATCH_MAINTENANCE_DATA, [&] {
        maintenance =
            GameServices::RemoteConfig().GetData<decltype(maintenance)>(RemoteConfig::TOKEN_MATCH_MAINTENANCE_DATA);
    });
    if (!maintenance || maintenance->AllowTokenMatch) return true;
    const auto& texts = *RemoteConfig::TokenMaintenanceData;
    CommonPopUps::ShowGenericPopup(texts.Title, texts.Message, texts.Cta);
    return false;
}

// The sprite's size, its shift and the spaces around it differ for tickets: size 150 with spaces
// 35 and 30, against 160 with 30 and 20.
std::string EventStartPanel::InsufficientBalanceText(Decimal lacking, const std::string& spriteIndex,
                                                     bool isTicketEntry) {
    return Fill(
        "You need {0} more <space=+{1}><voffset=10><size={2}%><sprite={3}><size=100%><voffset=0><space=-{4}> to play "
        "this match. Choose another contest to play instead.",
        WalletUtility::ConvertPrizeToString(lacking, true, WalletUtility::USD_CURRENCY, false, true),
        isTicketEntry ? 35 : 30, isTicketEntry ? 150 : 160, spriteIndex, isTicketEntry ? 30 : 20);
}

void EventStartPanel::OnCustomPopup(Decimal cashValue, const std::string& spriteIndex) {
    // The event may be null; the text is then laid out as for an entry without tickets.
    auto event = SavedEvent();
    PopUp::Show({.type = PopUpTypes::YES,
                 .heading = "Insufficient Balance",
                 .message = InsufficientBalanceText(cashValue, spriteIndex, event && event->IsTicketEntryBattle()),
                 .yesString = "Choose Contest",
                 .hasCloseButton = true,
                 .noString = "",
                 .yesCallBack = WhileAlive(this, [this] {
                     // The field is emptied before the call, so the callback runs once at most,
                     // and may itself enter another battle and store a new one.
                     if (Callback launched = std::exchange(eventLaunchCallback_, nullptr)) launched();
                 })});
}

void EventStartPanel::EnterBattle(const std::shared_ptr<gameContent::BattleEvent>& event, Callback onEventLaunched) {
    // Listening and storing come before the start, so a popup that the start raises at once
    // already finds both in place.
    FollowBattleFlow();
    eventLaunchCallback_ = std::move(onEventLaunched);
    battle::BattleUtility::StartBattle(event, !Owner().ActiveInHierarchy(),
                                       WhileAlive(this, &EventStartPanel::OnCustomPopup));
}

void EventStartPanel::FollowBattleFlow() {
    battle::BattleFlowCoordinator& flow = *battle::BattleFlowCoordinator::Instance();
    // The same two fields are assigned each time, so the handles for an earlier flow are replaced,
    // not collected.
    popupShown_ = flow.OnShowPopup.Add([this] { OnShowPopup(); });
    popupClosed_ = flow.OnClosePopup.Add([this](bool yesClicked) { OnBattleRequirementSuccess(yesClicked); });
}

void EventStartPanel::OnShowPopup() { UiManager::SetUiPage(*UiManager::PreviousUiPage); }

}
