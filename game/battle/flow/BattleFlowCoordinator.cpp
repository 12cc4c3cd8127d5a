/*
 * Leads the player from the lobby through fee, download, search and match to the result, and back.
 * HandleBattleStateUpdate records the step and calls its handler; the view models of the steps are
 * given this object, and methods such as OnMatchmakingNextStep start the step that follows.
 * battleSession holds the match at hand and is replaced for each new one, so a slow answer can
 * compare its session with the current one to see whether it still matters. ShowLaunchPad ends the
 * flow together with its object, and work that has to outlast it runs on RoutineRunner.
 */
#include "game/battle/flow/BattleFlowCoordinator.h"

#include "engine/device/Device.h"
#include "engine/routine/Calls.h"
#include "game/battle/bi/GameBattleBi.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/flow/FlowPanels.h"
#include "game/battle/flow/SinglePlayViewLoadModel.h"
#include "game/battle/flow/download/GameDowloadPanel.h"
#include "game/battle/flow/tutorial/TutorialPanel.h"
#include "game/battle/gameplay/GamePlayViewModel.h"
#include "game/battle/gameplay/LateResult.h"
#include "game/battle/gameplay/screen/GamePlayPanel.h"
#include "game/battle/matchmaking/MatchMakingPanel.h"
#include "game/battle/matchmaking/VoMatchMakingViewModel.h"
#include "game/battle/results/MultiPlayerGameResultViewModel.h"
#include "game/battle/results/ResultPanels.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/bi/DepositsBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/MatchData.h"
#include "game/common/gameInteraction/GameLoader.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/GameDownloadUtility.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/match/bullseye/BullseyeGoals.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "game/tournament/TournamentSessionUseCase.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"
#include "game/wallet_and_xp/location/LocationAndAgeHelper.h"

namespace battle {

using gameContent::BattleEvent;
using tournament::BattleSessionResult;
using wallet_and_xp::DeductResourceRequest;
using wallet_and_xp::ResourceType;
using wallet_and_xp::UserXPResponse;
using Step = BattleState;

namespace {

constexpr double SecondsToReachTheShop = 0.5;

bool IsMoney(const std::shared_ptr<DeductResourceRequest>& request) {
    return request->resourceType == ResourceType::money || request->resourceType == ResourceType::qelCoin;
}

// A fee in "SLAM" never asks for the check, whatever its resource type or reward. Otherwise a
// money fee does, and so does a fee of another kind when the reward is in real currency.
bool NeedsAgeAndLocation(const std::shared_ptr<DeductResourceRequest>& request) {
    return request->currencyCode != "SLAM" && (request->isRealCurrencyReward || IsMoney(request));
}

void CountDailyPlay(const BattleEvent& event, const std::string& gameSessionId) {
    std::string key = event.DailyLimitId();
    // Reads, adds one and writes back, so each call uses up one play: it must run once for a
    // match.
    ReaderWriter::SetInt(key, ReaderWriter::GetInt(key) + 1);
    event.SaveGameSessionData(gameSessionId);
}

/// So that the result can tell what the match has done for the champ, also when that is nothing.
void RememberChampsProgress() {
    if (const character::Item& champ = *character::CharacterDataHandler::SelectedCharacter) {
        champ->PreviousTier = static_cast<int>(champ->GetAbsoluteCurrentTier(false));
        champ->previousXp = champ->xp;
    }
    // An update that was queued before this match would otherwise still lie there afterwards and
    // could pass for one that the match has brought.
    messaging::GlobalMessageReceiver::Instance()->RemoveDataFromQueue("CHARACTER_AUTO_UPDATE");
}

/// No ad may come that would take the spinner away.
Routine SpinUntilLobbyShows() {
    LoadingScreen::ShowSpinner();
    co_await Until([] { return Scenes::Active().index == launchpad::LobbyHooks::SceneIndex; });
    LoadingScreen::HideSpinner();
}

// The result panel stays in place for as long as a scene is loading, and goes only then.
Routine HideResultWhenNoGameLoads() {
    co_await Until([] { return !*gameInteraction::GameLoader::IsSceneLoading; });
    LeavePanel(PanelType::ResultsScreenPanel);
}

}

// ---- the module

void BattleFlowCoordinator::Load(std::function<void(bool)> OnComplete) {
    PanelManager::LoadPanels(std::move(OnComplete), {}, {PanelType::MatchMakingPanel, PanelType::GamePlayPanel});
}

bool BattleFlowCoordinator::IsUnderWay() const {
    // The range needs BattleState to keep the steps from download to match in this order. While
    // the fee is checked or a result is shown the flow doesn't count as under way, so another
    // event may be started then.
    return isLeavingLobby_ || (state_ >= Step::DownloadAssets && state_ <= Step::GamePlay);
}

void BattleFlowCoordinator::ShowModule(const ModuleArgs& args) {
    // A second start during a match would replace the session that the match is using.
    if (IsUnderWay()) return;
    CustomLogger::Log("BattleFlowCoordinator.ShowModule");
    // The arguments go by position: the dependencies, the trigger and, if given, the wish for a
    // custom popup. A missing one of the first two, or one of another type, throws.
    battleDependencies = std::any_cast<BattleDependencies>(args.at(0));
    TriggerSource = std::any_cast<TriggerInfo>(args.at(1)).trigger;
    if (args.size() > 2) showCustomPopup = std::any_cast<bool>(args[2]);
    NewSession();
    battleSession->TournamentBiData.TriggerSource = TriggerSource;

    const auto& event = battleDependencies.battleEvent;
    if (event && !event->isAsyncTournament())
        GameBattleBi().SendGameSelectedClick(TriggerSource, battleSession->battleBiData);
    // Without a fee there is nothing to deduct, so the step WalletDeduction is left out. A flow
    // without an event does go through it.
    if (event && event->IsFreeBattle()) return CheckDownload();
    HandleBattleStateUpdate(Step::WalletDeduction);
}

// Takes the flow down with the object that carries it. Callbacks that may come later are therefore
// wrapped in WhileAlive.
void BattleFlowCoordinator::Unload() { PersistentObjectManager::DestroyObject(&Owner()); }

void BattleFlowCoordinator::NewSession() {
    // The listeners of the last match go first, so that a late result or XP change of that match
    // can't be written into the new session.
    lateResult_ = nullptr;
    UnsubscribeToXPUpdateEvent();
    // He may have got other gear or a new grade since he was chosen.
    character::WriteMatchData(*character::CharacterDataHandler::SelectedCharacter);
    // Always a new object, never the old one reset: callbacks hold on to their session and compare
    // pointers to find out whether it is still the current one. The cast hands over null if the
    // wallet service is of another class.
    battleSession = std::make_shared<BattleSession>(
        battleDependencies.battleEvent, battleDependencies.gameData,
        std::dynamic_pointer_cast<wallet_and_xp::UserWalletService>(battleDependencies.userWalletService));
}

bool BattleFlowCoordinator::IsSinglePlayer() const {
    return battleSession->battleEvent && battleSession->battleEvent->IsSinglePlayerBattleEvent();
}

void BattleFlowCoordinator::HandleBattleStateUpdate(Step state) {
    // Set before the listeners and the handler run, because a handler may go on to a further step
    // within this very call.
    state_ = state;
    // Cleared before the switch and not after it: with no fee to pay, CheckFee gets as far as
    // CheckDownload within this call, and that sets the flag again.
    isLeavingLobby_ = false;
    LogUtil::Instance()->SendLog("BattleFlowCoordinator::HandleBattleStateUpdate::" + std::string(EnumName(state)));
    OnBattleStateUpdated(state);
    switch (state) {
        case Step::None:
            return CustomLogger::Log("None handled");
        case Step::WalletDeduction:
            return CheckFee();
        case Step::DownloadAssets:
            return ShowGameDownloadScreen();
        case Step::Tutorial:
            return ShowTutorialScreen();
        case Step::Matchmaking:
            return ShowMatchmakingScreen();
        case Step::GamePlay:
            return ShowGamePlayScreen();
        case Step::Result:
            return ShowResultScreen();
    }
}

/// The step's view model is made only now: one that ends before its panel has come could not hide it.
template <class T>
void BattleFlowCoordinator::ShowStep(PanelType type, bool hidePrevious, std::function<void(T&)> bind) {
    // The panel may come later than this call, hence WhileAlive. If none comes, the flow ends in
    // the lobby with an error popup.
    PanelManager::GetOrInstantiatePanel<T>(type, WhileAlive(this, [=, this](Ref<T> panel) {
                                               if (!panel) return GiveUp();
                                               // The view model is bound before the panel is shown,
                                               // so the panel never appears without one.
                                               bind(*panel);
                                               PanelManager::ShowPanel(type, hidePrevious);
                                           }));
}

void BattleFlowCoordinator::GiveUp() {
    // The popup may have to wait for its turn, by when the flow is gone; so the function captures
    // nothing.
    PopUp::WhenFree([] { CommonPopUps::ShowSomethingWentWrong(); });
    ShowLaunchPad();
}

void BattleFlowCoordinator::ShowLaunchPad() {
    UnsubscribeToXPUpdateEvent();
    LogUtil::Instance()->SendLog("BattleFlowCoordinator::ShowLaunchPad");
    // These outlive the scene, and would cover the lobby.
    for (PanelType type : {PanelType::GamePlayPanel, PanelType::MatchMakingPanel})
        if (Ref<Panel> panel = PanelManager::GetRegisteredPanel(type); panel && panel->IsShowing) LeavePanel(type);
    (*launchpad::LobbyHooks::OnLobbyWanted)();
    // Last, since it destroys this object.
    Unload();
}

void BattleFlowCoordinator::SubscribeToXPUpdateEvent() {
    // Keeps the subscription there is, so asking again for a late result adds no second one.
    if (xpChanges_) return;
    xpChanges_ =
        wallet_and_xp::XP::OnXPChangedEvent->Add([this](const UserXPResponse& change) { UpdateUserXPData(change); });
}

void BattleFlowCoordinator::UpdateUserXPData(const UserXPResponse& change) {
    // Only XP that a finished match has brought belongs to the session; changes for other reasons
    // are passed over.
    if (battleSession && change.trigger == wallet_and_xp::UserXPUpdateReason::GAME_END)
        battleSession->StoreUserLatestXP(change);
}

// ---- the fee

void BattleFlowCoordinator::CheckFee() {
    Requests requests = BattleUtility::GetDeductionRequest(battleSession);
    // This also holds for an empty list, which VerifyRequests then takes straight to the download
    // check. Below this line there is at least one request, so front() is valid.
    if (std::ranges::none_of(requests, NeedsAgeAndLocation)) return VerifyRequests(requests);
    // The check is made for one request only, preferably one paid in money. If just the reward is
    // in real currency, as with a coin fee for a cash prize, there is none and the first request
    // stands in.
    auto money = std::ranges::find_if(requests, IsMoney);
    UiManager::SetUiPage(UiPage::AgeAndLocation);
    // The check takes time, in which the player may have chosen another event.
    auto verify = [this, requests, session = battleSession] {
        if (session == battleSession) VerifyRequests(requests);
    };
    splash::LocationAndAgeHelper::CheckAgeAndLocation(WhileAlive(this, verify),
                                                      money != requests.end() ? *money : requests.front(),
                                                      WhileAlive(this, [this] { OnShowPopup(); }));
}

void BattleFlowCoordinator::VerifyRequests(const Requests& requests) {
    if (requests.empty()) return CheckDownload();
    // Counts the fees that have been found payable. It is shared, as the callbacks and the loop
    // below both use it and the callbacks may outlive this call.
    auto payable = std::make_shared<size_t>(0);
    wallet_and_xp::DeductionCallbacks callbacks;
    callbacks.completion = WhileAlive(this, [this, payable, all = requests.size()] {
        // Only the last fee lets the flow go on. With two requests the first completion makes the
        // count 1, which isn't 2, and returns; the second makes it 2, closes the popup and starts
        // the download check.
        if (++*payable != all) return;
        // The flag tells that the fees are covered; onClose passes false when the player turns
        // away.
        OnPopClose(true);
        CheckDownload();
    });
    callbacks.onClose = WhileAlive(this, [this] { OnPopClose(false); });
    // Reports the close with a short delay after the click.
    callbacks.walletRechargeClicked = WhileAlive(
        this, [this, onClose = callbacks.onClose] { StartRoutine(CallAfter(SecondsToReachTheShop, onClose)); });
    callbacks.onShow = WhileAlive(this, [this] { OnShowPopup(); });
    // Set only when the caller asked for it and somebody listens; otherwise the callback stays
    // empty.
    if (showCustomPopup && OnCustomPopup.HasListeners())
        callbacks.onCustomPopup =
            WhileAlive(this, [this](Decimal lacking, const std::string& sprite) { OnCustomPopup(lacking, sprite); });

    // Goes on only while each fee so far has completed. If the first of two isn't, the count is
    // still 0 when next is 1, and the loop stops, so the player isn't asked about two fees at
    // once.
    for (size_t next = 0; next < requests.size() && next == *payable; ++next)
        battleDependencies.userWalletService->CheckDeductionRequest(*requests[next], callbacks);
}

// ---- download and tutorial

void BattleFlowCoordinator::CheckDownload() {
    // The state changes only when the check has its answer. Until then this flag makes IsUnderWay
    // hold, so a second tap can't start another flow.
    isLeavingLobby_ = true;
    if (PanelManager::CheckAvailability(PanelType::LaunchpadPanel)) PanelManager::HidePanel(PanelType::LaunchpadPanel);
    StartRoutine(DecideOnDownload());
}

Routine BattleFlowCoordinator::DecideOnDownload() {
    // The lobby is hidden already, and the answer may take long.
    Running spinner;
    // Delayed, so that a quick answer brings no flicker of a spinner.
    StartRoutine(spinner, CallAfter(0.3, [] { LoadingScreen::ShowSpinner(); }));
    // Stays empty if the check throws, which sets a failure apart from the answer "no": false
    // leads on to the search, empty to GiveUp.
    std::optional<bool> isNeeded;
    try {
        isNeeded = co_await gameContent::GameDownloadUtility::ShouldDownloadGame(battleDependencies.gameData);
    } catch (const std::exception& failure) {
        CustomLogger::LogError(Fill("The download check failed: {0}", failure.what()));
    }
    // Stopped before hiding, or a spinner that was still due would appear after the hiding and
    // stay.
    spinner.Stop();
    LoadingScreen::HideSpinner();
    if (!isNeeded) co_return GiveUp();
    *isNeeded ? HandleBattleStateUpdate(Step::DownloadAssets) : WaitForMatchmakingPanel();
}

void BattleFlowCoordinator::ShowGameDownloadScreen() {
    CustomLogger::Log("ShowGameDownloadScreen Called");
    ShowStep<GameDowloadPanel>(PanelType::GameDowloadPanel, false, [this](GameDowloadPanel& panel) {
        panel.SetViewModel(std::make_shared<GameDownloadViewModel>(battleDependencies.gameData, this));
    });
}

void BattleFlowCoordinator::OnAssetsDownloadNext() {
    LeavePanel(PanelType::GameDowloadPanel);
    WaitForMatchmakingPanel();
}

// Closing the download gives up the whole flow, not just this step.
void BattleFlowCoordinator::HandleClose() {
    LeavePanel(PanelType::GameDowloadPanel);
    ShowLaunchPad();
}

void BattleFlowCoordinator::ShowTutorialScreen() {
    CustomLogger::Log("ShowTutorialScreen Called");
    ShowStep<TutorialPanel>(PanelType::TutorialPanel, false, [this](TutorialPanel& panel) {
        panel.SetViewModel(std::make_shared<TutorialViewModel>(battleDependencies.gameData, this));
    });
}

void BattleFlowCoordinator::OnTutorialsNextStep(std::shared_ptr<EmbeddedGameHandler> embeddedHandler) {
    // The practice match after the tutorial can be switched off by remote config; the tutorial
    // then ends in the lobby, as it does without a session.
    if (!battleSession || !GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_PRACTICE_MATCH_ENABLED))
        return ShowLaunchPad();
    // A null handler leaves the present one in place, unlike in OnMatchmakingNextStep, which takes
    // over whatever it is given.
    if (embeddedHandler) embeddedGameHandler_ = std::move(embeddedHandler);
    HandleBattleStateUpdate(Step::Matchmaking);
}

// ---- the search

void BattleFlowCoordinator::WaitForMatchmakingPanel() {
    LoadingScreen::ShowMmLoading(false);
    // In a later frame: the story marks the session as its own only after the flow has started.
    auto search = WhileAlive(this, [this] { HandleBattleStateUpdate(Step::Matchmaking); });
    Load(WhileAlive(this, [this, search](bool) {
        // The flag that Load reports is ignored: all that counts here is whether the search panel
        // can be had.
        if (!PanelManager::CheckAvailability(PanelType::MatchMakingPanel)) return GiveUp();
        StartRoutine(CallAfter(0, search));
    }));
}

void BattleFlowCoordinator::ShowMatchmakingScreen() {
    CustomLogger::Log("ShowMatchmakingScreen Called");
    auto event = battleSession->battleEvent;
    // Answers questions for the current event with a copy of its id, which doesn't depend on the
    // session. Each search replaces the answer of the one before, and without an event there is
    // none.
    currentEvent_ = event ? match::BullseyeGoals::CurrentEvent->Add([id = event->id] { return id; }) : Subscription();
    LoadingScreen::ShowMmLoading(event && event->GetGameMode() == "racket_battle");
    // A match played alone shows no search panel. Its view model is kept in a member, as
    // ShowGamePlayScreen hands it on to the match.
    if (IsSinglePlayer()) {
        LeavePanel(PanelType::EventModeSelectPanel);
        singlePlayViewModel_ =
            std::make_shared<SinglePlayViewLoadModel>(battleDependencies.gameData, battleSession, this, this);
        return;
    }
    if (battleSession->IsStoryMode) {
        LeavePanel(PanelType::StoryDialogPanel);
        // The hook may go unanswered or answer with null; value_or makes both the same, and either
        // gives up.
        storyViewModel_ = (*LoadStoryModeGame)(battleSession, this).value_or(nullptr);
        if (!storyViewModel_) GiveUp();
        return;
    }
    ShowStep<MatchMakingPanel>(PanelType::MatchMakingPanel, true, [this](MatchMakingPanel& panel) {
        panel.SetViewModel(std::make_shared<VoMatchMakingViewModel>(battleDependencies.gameData, battleSession,
                                                                    battleDependencies.messageService, this));
    });
    if (event && event->isFue == true) LoadingScreen::HideMmLoading();
}

void BattleFlowCoordinator::OnMatchmakingNextStep(std::shared_ptr<EmbeddedGameHandler> embeddedHandler) {
    // Replaces the handler even with null, so none from an earlier match is carried into this one.
    embeddedGameHandler_ = std::move(embeddedHandler);
    HandleBattleStateUpdate(Step::GamePlay);
}

// ---- the match

void BattleFlowCoordinator::ShowGamePlayScreen() {
    LoadingScreen::HideMmLoading();
    CustomLogger::Log("ShowGamePlayScreen Called");
    // Before the panel and its view model are made, so that the start of the match can't be
    // missed.
    FollowDailyContest();
    ShowStep<GamePlayPanel>(PanelType::GamePlayPanel, false, [this](GamePlayPanel& panel) {
        auto play = std::make_shared<GamePlayViewModel>(battleDependencies.gameData, battleSession,
                                                        battleDependencies.messageService, this, embeddedGameHandler_);
        // The view model is told its mode before the panel gets it.
        if (IsSinglePlayer()) play->SetViewModelForBullsEyeSolo(singlePlayViewModel_);
        if (battleSession->IsStoryMode) play->SetViewModelForStoryMode();
        panel.SetViewModel(play);
    });
    RememberChampsProgress();
}

/// A match that is called off before its start is no play: the server gives the entry back. One that is played alone
/// has started by now.
void BattleFlowCoordinator::FollowDailyContest() {
    // Drops the listener of the match before, which would otherwise count its own session again
    // when this match starts.
    dailyPlay_ = {};
    if (!battleSession->battleEvent || !battleSession->battleEvent->IsDailyContest) return;
    // Holds on to this session, but reads its id only when it runs, since the id may not be known
    // before the match starts.
    auto count = [session = battleSession] { CountDailyPlay(*session->battleEvent, session->gameSessionId); };
    if (IsSinglePlayer()) return count();
    dailyPlay_ = GamePlayViewModel::OnMatchStart->Add(count);
}

void BattleFlowCoordinator::OnGameNextStep() {
    // Does nothing unless the match is on top. A second call therefore finds the panel gone and
    // can't open the result twice.
    if (PanelManager::TopPanel() != PanelType::GamePlayPanel) return;
    LeavePanel(PanelType::GamePlayPanel);
    HandleBattleStateUpdate(Step::Result);
}

void BattleFlowCoordinator::OnMatchFailed() {
    // A failure may come during the search or during the match, so both panels are taken away.
    LeavePanel(PanelType::MatchMakingPanel);
    LeavePanel(PanelType::GamePlayPanel);
    ShowLaunchPad();
}

void BattleFlowCoordinator::OnGameAbandon(const Text& lastUserId) {
    Text opponent = lastUserId; // hiding the panel may end its owner
    LeavePanel(PanelType::GamePlayPanel);
    OnNewGame(opponent, false);
}

// ---- the result

void BattleFlowCoordinator::ShowResultScreen() {
    CustomLogger::Log("ShowResultScreen Called");
    if (embeddedGameHandler_) embeddedGameHandler_->OnResultScreenShown();
    // The result of an asynchronous tournament depends on the other players, so the standings are
    // asked for first. Any other match shows at once what the session knows.
    if (battleSession->IsAsyncTournament())
        FetchStandings();
    else
        ShowResultPanel(nullptr);
    (*OnPendingMatchesChanged)();
}

// Builds a new view model on each call, so a late result is read afresh from the session and the
// standings.
std::shared_ptr<MultiPlayerGameResultViewModel> BattleFlowCoordinator::MakeResult(
    std::shared_ptr<BattleSessionResult> standings) {
    auto result = std::make_shared<MultiPlayerGameResultViewModel>(
        battleDependencies.gameData, battleSession, std::nullopt, standings, battleDependencies.messageService,
        battleDependencies.userWalletService, this);
    if (battleSession->battleEvent) result->BattleId = ToText(battleSession->battleEvent->id);
    return result;
}

void BattleFlowCoordinator::ShowResultPanel(std::shared_ptr<BattleSessionResult> standings) {
    auto result = MakeResult(standings);
    GameResult known = result->MyResult();
    // Without a final result the panel shows what is known, and the listener replaces it later.
    // With standings this is left to FetchStandings, which has its own way of waiting.
    if (!standings && (known == GameResult::AWAITING_RESULT || known == GameResult::INTERNET_DISCONNECTED))
        AwaitLateResult([this] { ShowLateResult(nullptr); });
    // Whether there are standings decides the panel; ShowLateResult chooses by the same rule and
    // so finds the panel that was opened here.
    ShowResult(standings ? PanelType::TournamentResultsPanel : PanelType::ResultsScreenPanel, result,
               standings != nullptr);
}

void BattleFlowCoordinator::AwaitLateResult(std::function<void()> onResult) {
    SubscribeToXPUpdateEvent(); // before `LateResult` listens, too
    // Takes the place of an earlier listener, so one late result at most is awaited at a time.
    lateResult_ = std::make_shared<LateResult>(battleSession, battleDependencies.messageService,
                                               WhileAlive(this, std::move(onResult)));
}

/// In place of one that was made on the phone, while the player still looks at it. Later he finds it in his history.
void BattleFlowCoordinator::ShowLateResult(std::shared_ptr<BattleSessionResult> standings) {
    (*OnPendingMatchesChanged)();
    auto panel = PanelManager::GetRegisteredPanel<ResultScreenPanelBase>(standings ? PanelType::TournamentResultsPanel
                                                                                   : PanelType::ResultsScreenPanel);
    // Nothing happens if the panel is gone, has no view model yet or already shows another match:
    // a late result must not cover that of a newer one.
    if (!panel || !panel->gameResultViewModel || panel->gameResultViewModel->battleSession != battleSession) return;
    panel->SetViewModel(MakeResult(standings));
    panel->Show();
}

/// The server has the player's score only now.
void BattleFlowCoordinator::FetchLateStandings() {
    auto session = battleSession;
    // If this fails or brings no standings, the result on screen stays as it is.
    tournament::TournamentSessionUseCase::Instance()->FetchResultSessionData(
        session->gameSessionGroupId,
        WhileAlive(this,
                   [this, session](const tournament::TournamentSessionResponse& answer) {
                       if (answer.BattleSessionResult && session == battleSession)
                           ShowLateResult(answer.BattleSessionResult);
                   }),
        [] {});
}

/// Whoever waits for too long sees his own result, and the standings in their time.
void BattleFlowCoordinator::FetchStandings() {
    auto session = battleSession;
    // Shared by the answer, the failure and the timer below; whichever comes first sets it and
    // opens the panel, and the others find it set.
    auto isShown = std::make_shared<bool>();
    auto showWithout = [=, this](GameResult own, int rank) {
        if (std::exchange(*isShown, true)) return;
        auto standings = BattleSessionResultForInternetDisconnected(*session);
        standings->PlayerResultDataList.front().GameResult = own;
        standings->PlayerResultDataList.front().Rank = rank;
        ShowResultPanel(standings);
    };
    std::function<void()> showOffline = WhileAlive(this, [=, this] {
        // A failure that belongs to an earlier match must not start listening for a late result in
        // this one.
        if (session != battleSession) return;
        showWithout(GameResult::INTERNET_DISCONNECTED, 1);
        // Also when the timer has already opened the panel: showWithout then does nothing, but the
        // standings are still fetched once the late result is in.
        AwaitLateResult([this] { FetchLateStandings(); });
    });
    std::string gameId = BattleUtility::GetGameIdFrom(session->gameSessionGroupId.Or(session->gameSessionId));
    // Without game data for this id, or without a network, no request is made and the player's own
    // result comes at once.
    if (!BattleUtility::GetGameData(gameId, gameContent::GameMode::BATTLE) ||
        Device::Current->reachability == Reachability::NotReachable)
        return showOffline();
    auto show = WhileAlive(this, [=, this](const tournament::TournamentSessionResponse& answer) {
        if (!answer.BattleSessionResult) return showOffline();
        // Stored before a panel is opened, because the figures of the tournament's analytics
        // events are read from here.
        session->TournamentBiData.SessionResult = answer.BattleSessionResult;
        // If the answer comes first, it opens the panel and the timer later finds isShown set. If
        // the timer comes first, the player already sees his own line, and the answer goes through
        // ShowLateResult to replace it.
        if (!std::exchange(*isShown, true)) return ShowResultPanel(answer.BattleSessionResult);
        if (session == battleSession) ShowLateResult(answer.BattleSessionResult);
    });
    // The timer starts before the request, so the wait includes the time that the request takes.
    // Its result is marked as awaiting and has no rank yet.
    StartRoutine(CallAfter(GamePlayPanel::kWaitForResultScreenTime, [showWithout] {
        showWithout(GameResult::ASYNC_AWAITING, tournament::AsyncTournamentResult::NoRank);
    }));
    tournament::TournamentSessionUseCase::Instance()->FetchResultSessionData(session->gameSessionGroupId, show,
                                                                             showOffline);
}

std::shared_ptr<BattleSessionResult> BattleFlowCoordinator::BattleSessionResultForInternetDisconnected(
    const BattleSession& session) {
    // Made on the phone from the session alone. The list must keep its single line, as
    // FetchStandings writes into the first one.
    auto standings = std::make_shared<BattleSessionResult>();
    standings->ForcedAsyncPlayerCount = 3;
    standings->MetaData.emplace();
    standings->PlayerResultDataList = {{.UserModel = session.selfLeanModel,
                                        .State = PlayerState::ABANDONED,
                                        .GameResult = GameResult::INTERNET_DISCONNECTED,
                                        .Rank = 1}};
    return standings;
}

void BattleFlowCoordinator::OnNewGame(const Text& lastUserId, bool isStoryMode) {
    Text opponent = lastUserId; // it may lie in the old session
    NewSession();
    // Set only now, since NewSession has just replaced the session. battleDependencies are
    // unchanged, so the new match is for the same event, and it starts at the search without the
    // steps for fee and download.
    battleSession->lastOpponentId = opponent;
    battleSession->IsStoryMode = isStoryMode;
    if (embeddedGameHandler_) embeddedGameHandler_->OnNewMatchClicked();
    if (battleSession->IsAsyncTournament()) LoadingScreen::ShowGenericLoading("Loading..");
    // Either panel may have shown the last result, depending on whether there were standings.
    for (PanelType result : {PanelType::ResultsScreenPanel, PanelType::TournamentResultsPanel}) LeavePanel(result);
    if (*launchpad::EventModeSelectHooks::LastSelectedBattle)
        PanelManager::PushPanels({PanelType::TournamentLobbyPanel});
    HandleBattleStateUpdate(Step::Matchmaking);
}

void BattleFlowCoordinator::OnBattleClose() {
    embeddedGameHandler_ = nullptr;
    ShowLaunchPad();
    // On RoutineRunner, because ShowLaunchPad has just ended this object and a routine of its own
    // would end with it.
    RoutineRunner::IStartRoutine(HideResultWhenNoGameLoads());
}

void BattleFlowCoordinator::OnAddFundClicked(const std::string&) {
    // For a cash battle the wallet opens and the flow stays where it is, so the player can come
    // back to his result.
    if (const auto& event = battleSession->battleEvent; event && event->IsCashEntryBattle())
        return PanelManager::ShowContentPanel(PanelType::WalletPanel, false);
    // A finished ad allows this way out once: OnWatchAdComplete sets the flag, the first click
    // takes it back, and a second click without another ad does nothing.
    if (!std::exchange(isAdsAllowed_, false)) return;
    LeavePanel(PanelType::ResultsScreenPanel);
    ShowLaunchPad();
    // The spinner must last until the lobby's scene is active, which is after this flow has ended.
    RoutineRunner::IStartRoutine(SpinUntilLobbyShows());
    DepositsBi::Instance->SendWatchAdEvent("add_funds");
}

void BattleFlowCoordinator::OnWatchAdComplete() {
    isAdsAllowed_ = true;
    CustomLogger::Log("Ad Completed...");
}

void BattleFlowCoordinator::OnVisitShopClicked() {
    embeddedGameHandler_ = nullptr;
    LeavePanel(PanelType::ResultsScreenPanel);
    // The wallet page is asked for only when the lobby panel has come. The function captures
    // nothing, so it doesn't depend on this object.
    PanelManager::ShowContentPanel(PanelType::LaunchpadPanel, true, {}, PanelManager::LastSibling,
                                   [](Ref<Panel>) { (*OnLobbyPageWanted)(UiPage::Wallet, "wallet_view"); });
}

}
