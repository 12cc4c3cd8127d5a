#pragma once

#include "game/gameContent/data/GameModeData.h"
#include "game/gameContent/events/EventCountdown.h"
#include "game/tournament/lobby/ITournamentLobby.h"
#include "game/tournament/prizes/PrizeTable.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"
#include "game/ui/widgets/LoadingButton.h"

namespace tournament {

/// Tells what a tournament costs and pays and how it is won, and hands it back to its opener on Play. It asks the
/// server only how many entries the player has left when the tournament is held again meanwhile.
class TournamentLobbyUIHandler : public Component, public PrizeTable {
public:
    static constexpr const char* PLAY_NOW_MESSAGE = "PLAY NOW {0}";
    static constexpr const char* TriggerSource = "contest";

    Ref<Label> tournamentName, entryFeesText, playNowFeesText, prizePoolText, playerCountText, rulesText, rulesHeadline;
    Ref<SceneObject> backButton;
    CurrencyTextSpriteData currencySpriteData;
    std::vector<Ref<SceneObject>> rebuildLayouts;
    // These may be absent.
    Ref<LoadingButton> PlayButton;
    Ref<Label> tournamentTitle, tournamentSubTitle, timeDisplay, singlePlayerRewardsTitle, prizePoolTitleText;
    Ref<Label> playVirtualCurrencyText, topVirtualCurrencyText, playTicketCurrencyText, topTicketCurrencyText;
    Ref<Label> virtualPrizePoolText, ticketPrizePoolText, bonusText;
    Ref<SceneObject> timeHolder, playerCountHolder, rulesHolder, topVirtualHolder, topTicketHolder;
    Ref<SceneObject> totalsHolder, pricePoolVirtualHolder, pricePoolTicketHolder;
    Ref<SceneObject> cashPlusTicketReward, ticketPlusCoinReward;

    void Initialize(std::shared_ptr<gameContent::BattleEvent> event, launchpad::ITournamentLobby::OnStart onStart);
    /// Until it is cleared or switched off.
    bool IsFilled() const { return isFilled_; }
    /// Play was tapped; there is no way back then.
    bool IsStarting() const { return isStarting_; }
    void Clear();
    /// Ends the spinner; Play is free while the event is live and open to the player.
    void ShowLoadingSymbol();
    void OnPopupClose(bool confirmed) { SetStarting(confirmed); }
    void OnStarterClose(bool) { SetStarting(false); }

    // For controls.
    void PlayNow();
    void InfoButtonPressed();

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    /// After the prizes of a tournament for many.
    virtual void GameSpecificSetup(const gameContent::BattleEvent&) {}

private:
    void SetData();
    void SetFees();
    void SetRules();
    void SetPlayButtonText();
    void PopulateData();
    void SetPrizeTotals();
    Routine SetTextUI();

    void SetTimer();
    void CheckTimer(const launchpad::EventCountdown::Tick& tick);
    void EndTimer();

    void FollowEntries();
    Routine AwaitNewEntries(std::shared_ptr<gameContent::BattleEvent> event);
    void ShowPlay();

    void SetStarting(bool starting);
    void FollowBattleFlow();
    Routine FreeWhenGone(Ref<Component> flow);
    bool CanBeEntered() const;

    std::shared_ptr<gameContent::BattleEvent> tournamentEvent;
    std::optional<gameContent::BannerRulesText> bannerRulesText;
    launchpad::ITournamentLobby::OnStart onEventStartClicked;
    bool isSinglePlayerEvent = false, isTimedEvent = false;
    bool isFilled_ = false, isStarting_ = false;
    launchpad::EventCountdown countdown_;
    Running flowWatch_, awaitingEntries_;
    Subscription popupShown_, popupClosed_, starterClosed_, entryChanges_;
};

}

namespace tournament::scripts {

/// The game adds nothing to it.
class TournamentLobbyUIHandler : public tournament::TournamentLobbyUIHandler {
public:
    void ShowBotDetails() {}
};

}
