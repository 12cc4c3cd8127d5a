/*
 * Shows a search for an opponent, from its countdown to the found animation or an error.
 * SetViewModel drops what belonged to the last search, sets up the banner and the player slots,
 * and binds time, players and status to the new model; ShowStatus turns a status into texts,
 * timer, close button and animation. GamePlayPanel also calls in directly with the match's
 * updates, so both paths write the same two labels and the later one stays. The model has to be
 * set before Show, which does nothing without one.
 */
#include "game/battle/matchmaking/MatchMakingPanel.h"

#include "engine/device/Device.h"
#include "engine/routine/Calls.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/battle/flow/BattleSession.h"
#include "game/common/images/Pixvane.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/utilities/Utility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace battle {

namespace {

constexpr const char* FOUND_A_WORTHY_OPPONENT = "Found a Worthy Opponent";
constexpr const char* CONNECTING = "Connecting…";
constexpr const char* RETRYING = "Retrying…";
constexpr const char* WAITING_FOR_OPPONENT = "Waiting for opponent…";
constexpr const char* STARTING_MATCH = "Starting Match…";
constexpr const char* EXITING_MATCHMAKING = "Exiting Matchmaking...";
constexpr const char* MATCHING_WITH_ANOTHER_PLAYER = "Opponent failed to connect, matching with another player…";
constexpr const char* UNABLE_TO_FIND_AN_OPPONENT = "Unable to Find an Opponent";
constexpr const char* TRY_AGAIN_IN_SOME_TIME = "Try again in some time…";
constexpr const char* MAX_LIMIT_REACHED = "Max entries for event reached";
constexpr const char* TRY_OTHER_EVENTS_LATER = "Do try out other events or Quick Play";
constexpr const char* PLAY_NOW_WHILE_WE_FIND_AN_OPPONENT = "Play now while we find an opponent of similar skill";
constexpr const char* INTERNET_DISCONNECTED = "Internet Disconnected";
constexpr float TITLE_TEXT_WITH_TIMER_WIDTH = 550, TITLE_TEXT_WITHOUT_TIMER_WIDTH = 654;
constexpr double GlowSeconds = 2 / 3.0;

bool IsOnline() { return Device::Current->reachability != Reachability::NotReachable; }

// Null means no line at all: the label is hidden and keeps its old words.
void ShowText(const Ref<Label>& label, const char* text) {
    if (text) label->text = text;
    SetVisible(label, text != nullptr);
}

}

void MatchMakingPanel::OnCreated() {
    Panel::OnCreated();
    // Taken before an animation can move the content or fade the glow; ResetMatchFound returns
    // both to these values.
    centerContentOriginalPosition_ = centerContent->transform.LocalPosition();
    centerGlowOriginalColor_ = centerContentGlow->color;
}

// Hide just switches the object off and leaves the animation and the back key to be let go here.
void MatchMakingPanel::OnDisabled() {
    ResetMatchFound();
    ListenToBackKey(false);
}

void MatchMakingPanel::SetViewModel(std::shared_ptr<VoMatchMakingViewModel> search) {
    // The old bindings go before viewModel is replaced. Their lambdas read that member, so late
    // news of the old search would be mixed with the new model.
    bindings_.clear();
    playersUIUpdater.reset();
    delayedDisplayWaitMesage_.Stop();
    ResetMatchFound();
    // Must not be null, as it is used at once and by the steps below.
    viewModel = std::move(search);
    viewModel->OnViewDidAppear();
    SetUpView();
    BindView();
}

bool MatchMakingPanel::IsBattleSessionAnAsyncTournament() const {
    return viewModel && viewModel->battleSession->IsAsyncTournament();
}

void MatchMakingPanel::SetUpView() {
    Owner().SetActive(true);
    if (!viewModel->GameBannerUrlString.empty())
        Pixvane::Get()
            .load(viewModel->GameBannerUrlString)
            .into(gameBanner)
            .setLoadingPlaceholder(bannerPlaceholderTexture)
            .setCached(false)
            .start();
    SetUpPlayers();
    // After the slots are set up, so that the container is laid out with them.
    ForceRebuild(playerContainer);
}

void MatchMakingPanel::SetUpPlayers() {
    const gameContent::GameData& game = *viewModel->GameData;
    playersUIUpdater = {matchProfileEntities,
                        game.Is2PlayerGame() ? twoPlayerProfileGroupInfo : nPlayerProfileGroupInfo, gridLayoutGroup,
                        playersScrollRT};
    playersUIUpdater->SetUpView(game.GetMaxPlayer());
    UpdatePlayers(viewModel->PlayersArray.Value(), game.GetMaxPlayer(), false);
}

void MatchMakingPanel::BindView() {
    // FadeOut ends with a label's alpha at 0, so it is raised again for the new search.
    statusText->SetAlpha(1);
    auto showTime = [this](int32_t seconds) { timerText->text = std::to_string(seconds); };
    bindings_.push_back(viewModel->RemainingTime.OnChangedEvent().Add(showTime));
    bindings_.push_back(
        viewModel->PlayersArray.OnChangedEvent().Add([this](const Players& players) { UpdatePlayersView(players); }));
    bindings_.push_back(
        viewModel->MatchStatusObservable.OnChangedEvent().Add([this](MatchStatus status) { ShowStatus(status); }));
    // The first values may have been announced already, and the last search has left its texts.
    showTime(viewModel->RemainingTime.Value());
    ShowStatus(MatchStatus::Running);
}

// ---- coming and going

void MatchMakingPanel::Show() {
    if (!viewModel) return;
    AudioManager::Instance()->FadeOutMusic();
    UiManager::SetUiPage(UiPage::Matchmaking);
    bool isSearching = viewModel->MatchStatusObservable.Value() == MatchStatus::Running;
    // In any other state these parts stay as ShowStatus has set them.
    if (isSearching) {
        // Both flags have to hold before the player may leave a running search. A failed search
        // can be closed regardless.
        AllowClosing(Utility::IsFueMatchCompleted() && Utility::IsStarterPackShown());
        matchMakingHolder->SetActive(true);
        errorHolder->SetActive(false);
        // MatchFound fades the banner to 0, and ResetMatchFound doesn't bring it back.
        gameBanner->SetAlpha(1);
    }
    ListenToBackKey(Owner().ActiveInHierarchy());
    (*OnMatchMakingScreenOpen)();
    const BattleSession& session = *viewModel->battleSession;
    if (session.battleEvent->IsPvpMatch() || session.IsSyncTournamentMode())
        StartPersistent(hidingLoader_, CallAfter(1, &LoadingScreen::HideMmLoading));
}

void MatchMakingPanel::Hide() {
    ShowText(statusText, EXITING_MATCHMAKING);
    Owner().SetActive(false);
}

void MatchMakingPanel::OnBack() {
    // The close button doubles as the permission to leave: while it is hidden, the device's back
    // key does nothing either. The first press hides it, so a second one has no effect.
    if (!viewModel || !closeBtn->Owner().ActiveSelf()) return;
    // Otherwise the hiding that Show scheduled a second ahead could take away the loader shown
    // below.
    hidingLoader_.Stop();
    AllowClosing(false);
    errorHolder->SetActive(false);
    // First, so that the lobby can take it away again.
    LoadingScreen::ShowMmLoading(false);
    viewModel->CloseClicked();
}

bool MatchMakingPanel::OnDeviceBack() {
    OnBack();
    // True even when OnBack refused, so the key counts as used while this screen listens.
    return true;
}

void MatchMakingPanel::TryAgain() { viewModel->RetryClicked(); }

void MatchMakingPanel::AllowClosing(bool allowed) {
    SetVisible(closeBtn, allowed);
    SetIsBackAllowed(allowed);
}

void MatchMakingPanel::ListenToBackKey(bool listen) {
    // Registers and unregisters on a change only, so repeated calls of Show add no second
    // listener.
    if (std::exchange(listensToBackKey_, listen) == listen) return;
    listen ? DeviceBackManager::RegisterListener(this) : DeviceBackManager::UnregisterListener(this);
}

// ---- the search

void MatchMakingPanel::ShowStatus(MatchStatus status) {
    if (status == MatchStatus::Failed || status == MatchStatus::LimitReached) return ShowSearchFailed(status);
    errorHolder->SetActive(false);
    SetVisible(timerText, status == MatchStatus::Running);
    if (status == MatchStatus::Running) {
        matchMakingHolder->SetActive(true);
        return Say(nullptr, nullptr);
    }
    if (status == MatchStatus::Found)
        Say(FOUND_A_WORTHY_OPPONENT, CONNECTING);
    else
        Say(STARTING_MATCH, PLAY_NOW_WHILE_WE_FIND_AN_OPPONENT);
    // Found and every status that is neither running nor failed end up here, with the same leap
    // and no way to close.
    MatchFound();
    AllowClosing(false);
}

void MatchMakingPanel::ShowSearchFailed(MatchStatus status) {
    UpdateUIOnSearchFailed();
    if (status == MatchStatus::LimitReached)
        Say(MAX_LIMIT_REACHED, TRY_OTHER_EVENTS_LATER);
    else if (IsOnline())
        Say(UNABLE_TO_FIND_AN_OPPONENT, TRY_AGAIN_IN_SOME_TIME);
    else
        Say(INTERNET_DISCONNECTED, UNABLE_TO_FIND_AN_OPPONENT);
    // A failure also settles one of the two flags that Show asks for before it allows closing.
    if (status == MatchStatus::Failed) Utility::SetFueMatchCompleted();
    // At the entry limit the texts alone tell the outcome.
    errorHolder->SetActive(status == MatchStatus::Failed);
    SetVisible(timerText, false);
    if (playersUIUpdater)
        playersUIUpdater->UpdatePlayers(viewModel->PlayersArray.Value(), viewModel->GameData->GetMaxPlayer(), false,
                                        true);
    AllowClosing(true);
}

void MatchMakingPanel::UpdatePlayersView(const Players& players) {
    UpdatePlayers(players, viewModel->GameData->GetMaxPlayer(),
                  viewModel->MatchStatusObservable.Value() == MatchStatus::Found);
    UpdateTitleTextLayout(false);
}

void MatchMakingPanel::UpdatePlayers(const Players& players, int maxPlayer, bool matchFound) {
    if (playersUIUpdater) playersUIUpdater->UpdatePlayers(players, maxPlayer, matchFound, false);
}

void MatchMakingPanel::MatchFound() {
    // A second status can arrive while the first leap still runs, so the old tweens are killed and
    // the content starts again from its place.
    ResetMatchFound();
    TweenSequence leap;
    // The steps run one after another. With a banner they take 1/6 + 1/6 + 1/2 = 5/6 of a second;
    // without one 2/3, which is as long as the glow fades beside them. The countdown appears when
    // the last step ends.
    leap.Append(Tween::MoveLocalY(centerContent, -150, 1 / 6.0));
    if (gameBanner->Owner().ActiveSelf()) leap.Append(Tween::Fade(gameBanner, 0, 1 / 6.0));
    leap.Append(Tween::MoveLocalY(centerContent, 550, 0.5));
    leap.OnComplete(WhileAlive(this, [this] { countDown->SetActive(true); }));
    foundTweens_ = {leap, Tween::Fade(centerContentGlow, 0, GlowSeconds)
                              .OnComplete(WhileAlive(this, &MatchMakingPanel::FadeInCountDownBG))};
}

void MatchMakingPanel::FadeInCountDownBG() {
    countDownGlow->color = {1, 1, 1, 0};
    // Joins the same list, so that ResetMatchFound stops this fade too.
    foundTweens_.push_back(Tween::Fade(countDownGlow, 1, GlowSeconds));
}

void MatchMakingPanel::ResetMatchFound() {
    // The list is taken out before the loop, so a callback that adds a tween can't change what is
    // being walked.
    for (TweenHandle& tween : std::exchange(foundTweens_, {})) tween.Kill();
    SetColor(centerContentGlow, centerGlowOriginalColor_);
    if (centerContent) centerContent->transform.SetLocalPosition(centerContentOriginalPosition_);
    SetVisible(countDown, false);
}

// ---- getting ready

void MatchMakingPanel::UpdateToWaitingMessage() {
    if (!viewModel || viewModel->battleSession->isAsyncSession) return;
    viewModel->RemainingTime.SetValue(Constant::GAMEREADY_EXPIRED_WAIT_TIME);
    // The text waits two seconds, and OnGameStart stops the call, so a match that starts quickly
    // doesn't flash it.
    StartPersistent(delayedDisplayWaitMesage_,
                    CallAfter(2, WhileAlive(this, [this] { SayStatus(WAITING_FOR_OPPONENT, true); })));
}

void MatchMakingPanel::UpdateWaitCountDown() {
    if (!viewModel) return;
    int32_t left = viewModel->RemainingTime.Value() - 1;
    // Set through the model, whose binding writes the number into timerText.
    viewModel->RemainingTime.SetValue(left);
    // If the wait began at N, the first tick gives N - 1 and returns here; the second gives N - 2
    // and shows the timer. At one tick a second this falls in with the delay of the waiting text.
    if (left >= Constant::GAMEREADY_EXPIRED_WAIT_TIME - 1) return;
    if (!IsOnline()) UpdateInternetDisconnected();
    SetVisible(timerText, true);
}

void MatchMakingPanel::StopWaitCountDown() { SetVisible(timerText, false); }

void MatchMakingPanel::UpdateInternetDisconnected() {
    ShowText(titleText, INTERNET_DISCONNECTED);
    SayStatus(RETRYING, true);
}

void MatchMakingPanel::OnGameStart() {
    delayedDisplayWaitMesage_.Stop();
    SayStatus(STARTING_MATCH, false);
}

void MatchMakingPanel::ShowOpponentFailedToConnect() { Say(nullptr, MATCHING_WITH_ANOTHER_PLAYER); }

void MatchMakingPanel::StartMatchMaking(const Players& players, int maxPlayer) {
    CustomLogger::Log("MatchMakingPanel", "StartMatchMaking called");
    // Online, a new search is explained by the opponent's failure to connect; offline, by the lost
    // internet.
    IsOnline() ? ShowOpponentFailedToConnect() : Say(INTERNET_DISCONNECTED, EXITING_MATCHMAKING);
    UpdatePlayers(players, maxPlayer, false);
}

// ---- texts

void MatchMakingPanel::Say(const char* title, const char* status) {
    ShowText(titleText, title);
    SayStatus(status, false);
}

// Leaves the title's words alone, so a status can change under a title that stays.
void MatchMakingPanel::SayStatus(const char* status, bool isTimerDisplays) {
    ShowText(statusText, status);
    UpdateTitleTextLayout(isTimerDisplays);
}

void MatchMakingPanel::UpdateTitleTextLayout(bool isTimerDisplays) {
    // Makes room and no more: the title gives up 654 - 550 = 104 for the timer, whose visibility
    // is set separately.
    titleTextParent->sizeDelta.x = isTimerDisplays ? TITLE_TEXT_WITH_TIMER_WIDTH : TITLE_TEXT_WITHOUT_TIMER_WIDTH;
}

void MatchMakingPanel::FadeOut(Ref<Label> text) {
    // Hidden only once the fade is done, as hiding it at once would cut the fade off.
    Tween::Fade(text, 0, 0.1).OnComplete([text] { SetVisible(text, false); });
}

}
