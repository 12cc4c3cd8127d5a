#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/battle/flow/BattleDependencies.h"
#include "game/battle/flow/IGameResultClosure.h"
#include "game/battle/flow/download/GameDownloadViewModel.h"
#include "game/battle/flow/tutorial/TutorialViewModel.h"
#include "game/battle/gameplay/IGamePlayClosure.h"
#include "game/battle/matchmaking/IMatchmakingClosure.h"
#include "game/common/lifetime/ModuleBase.h"
#include "game/ui/panel/PanelType.h"
#include "game/ui/panel/UiPage.h"

namespace tournament {
struct BattleSessionResult;
}
namespace wallet_and_xp {
class DeductResourceRequest;
struct UserXPResponse;
}

namespace battle {

class BattleSession;
class LateResult;
class MultiPlayerGameResultViewModel;
class SinglePlayViewLoadModel;

ENUM(BattleState, None, WalletDeduction, DownloadAssets, Tutorial, Matchmaking, GamePlay, Result)

/// Leads from the tap on an event through its fee, the download, the search and the match to the result. Each step
/// answers through its closure; only this moves between them. It ends with the return to the lobby.
class BattleFlowCoordinator : public ModuleBase<BattleFlowCoordinator>,
                              public IAssetsDownloadClosure,
                              public IMatchmakingClosure,
                              public IGamePlayClosure,
                              public IGameResultClosure,
                              public ITutorialsClosure {
public:
    /// Answered by the story with what leads through its mission, in place of the search.
    static inline Global<Query<std::shared_ptr<Object>, std::shared_ptr<BattleSession>, Ref<IMatchmakingClosure>>>
        LoadStoryModeGame;
    /// For the lobby: the page to snap to, with the trigger; and that its badge of pending matches is out of date.
    static inline Global<Event<UiPage, const std::string&>> OnLobbyPageWanted;
    static inline Global<Event<>> OnPendingMatchesChanged;

    BattleDependencies battleDependencies;
    std::shared_ptr<BattleSession> battleSession;
    /// True when the fee can be paid; false when the player has closed its popup or has gone to the shop.
    Event<bool> OnClosePopup;
    /// A check of the fee, the age or the place covers the screen.
    Event<> OnShowPopup;
    /// In place of the usual popup, with `showCustomPopup`: what is lacking, and the number of its sprite.
    Event<Decimal, const std::string&> OnCustomPopup;
    Event<battle::BattleState> OnBattleStateUpdated;
    bool showCustomPopup = false;
    std::string TriggerSource;

    battle::BattleState BattleState() const { return state_; }
    /// From the accepted fee to the end of the match. No other flow starts meanwhile.
    bool IsUnderWay() const;

    /// The panels of the search and of the match.
    void Load(std::function<void(bool)> OnComplete) override;
    /// With the `BattleDependencies`, the `TriggerInfo` and perhaps `showCustomPopup`.
    void ShowModule(const ModuleArgs& args) override;
    void Unload() override;
    void HandleBattleStateUpdate(battle::BattleState state);
    void ShowLaunchPad();

    void SubscribeToXPUpdateEvent() override;
    void UnsubscribeToXPUpdateEvent() { xpChanges_ = {}; }
    void UpdateUserXPData(const wallet_and_xp::UserXPResponse& change);
    void OnPopClose(bool yesClicked) { OnClosePopup(yesClicked); }
    void OnWatchAdComplete();
    static std::shared_ptr<tournament::BattleSessionResult> BattleSessionResultForInternetDisconnected(
        const BattleSession& session);

    void OnAssetsDownloadNext() override;
    void HandleClose() override;
    void OnMatchmakingNextStep(std::shared_ptr<EmbeddedGameHandler> embeddedHandler) override;
    void OnMatchmakingClosed() override { ShowLaunchPad(); }
    void OnGameNextStep() override;
    void OnMatchFailed() override;
    void OnGameAbandon(const Text& lastUserId) override;
    void OnRematch() override { HandleBattleStateUpdate(battle::BattleState::GamePlay); }
    void OnNewGame(const Text& lastUserId, bool isStoryMode) override;
    void OnBattleClose() override;
    void OnAddFundClicked(const std::string& trigger) override;
    void OnVisitShopClicked() override;
    void OnTutorialsNextStep(std::shared_ptr<EmbeddedGameHandler> embeddedHandler) override;

private:
    using Requests = std::vector<std::shared_ptr<wallet_and_xp::DeductResourceRequest>>;

    void NewSession();
    bool IsSinglePlayer() const;

    void CheckFee();
    void VerifyRequests(const Requests& requests);
    void CheckDownload();
    Routine DecideOnDownload();
    void WaitForMatchmakingPanel();
    void ShowGameDownloadScreen();
    void ShowTutorialScreen();
    void ShowMatchmakingScreen();
    void ShowGamePlayScreen();
    void FollowDailyContest();
    void ShowResultScreen();
    void FetchStandings();
    /// With the standings of a tournament, or none.
    void ShowResultPanel(std::shared_ptr<tournament::BattleSessionResult> standings);
    std::shared_ptr<MultiPlayerGameResultViewModel> MakeResult(
        std::shared_ptr<tournament::BattleSessionResult> standings);
    void AwaitLateResult(std::function<void()> onResult);
    void ShowLateResult(std::shared_ptr<tournament::BattleSessionResult> standings);
    void FetchLateStandings();

    /// Loads the panel, lets `bind` fill it and shows it.
    template <class T>
    void ShowStep(PanelType type, bool hidePrevious, std::function<void(T&)> bind);
    void GiveUp();

    battle::BattleState state_ = battle::BattleState::None;
    bool isLeavingLobby_ = false;
    std::shared_ptr<EmbeddedGameHandler> embeddedGameHandler_;
    std::shared_ptr<SinglePlayViewLoadModel> singlePlayViewModel_;
    std::shared_ptr<Object> storyViewModel_;
    /// While the result is one that was made on the phone.
    std::shared_ptr<LateResult> lateResult_;
    std::optional<Subscription> xpChanges_;
    /// Tells the match which event it belongs to.
    Subscription currentEvent_;
    /// Counts a daily contest's play when its match starts.
    Subscription dailyPlay_;
    bool isAdsAllowed_ = true;
};

}
