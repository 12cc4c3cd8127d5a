/*
 * Shows a tournament's standings as podium and list, and tells the player's progress beside them.
 * Initialize resets the screen, subscribes to the progress views and starts a chain from champ
 * points through XP and level to the challenges. A step's subscription is dropped when that step
 * is done, so it isn't told twice. The chain ends in OnChallengesDone, which sets up the buttons
 * and the countdown; both a tap and the countdown lead to startAutoProcess, the function that
 * begins the next match.
 */
#include "game/challenges/spare/results/TournamentResultsUIHandler.h"

#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/battle/bi/NftGamePlayBi.h"
#include "game/battle/flow/BattleSession.h"
#include "game/character/CharacterDataHandler.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/Standings.h"
#include "game/tournament/spare/StandingsRows.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"

namespace tournament {

using character::CharacterDataHandler;
using Handler = TournamentResultsUIHandler;

namespace {

constexpr const char* NewMatch = "NEW MATCH";

bool IsFirstUserMatch() {
    // Both are needed: the player hasn't completed it yet, and the remote switch is on; without a
    // remote value it counts as off.
    return !Utility::IsFueCompleted() && GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED, false);
}

bool IsUsedUpForToday(const gameContent::BattleEvent& event) {
    // Plays are looked up for daily contests only; other events count 0 and so are never used up.
    int32_t plays = event.IsDailyContest ? ReaderWriter::GetInt(event.DailyLimitId()) : 0;
    // With a limit of 3, two plays give false and three give true. The first test keeps a limit of
    // 0 from locking an event that hasn't been played.
    return plays > 0 && plays >= GameServices::RemoteConfig().GetInt(Constant::EVENT_DAILY_LIMIT);
}

void MakePodium(Handler& screen, SceneObject& column) {
    screen.podium = &FixSize(Row(column, {.gap = 8}), {-1, 340});
    screen.podium->Get<HorizontalLayout>()->expandHeight = true;
    // Index 0 is created second and so stands between the other two, while the array keeps the
    // places by index.
    for (int index : {1, 0, 2}) screen.podiumPlaceHolders[index] = scripts::MakePodiumPlace(*screen.podium, index);
}

void MakeButtons(Handler& screen, SceneObject& column) {
    screen.insufficientFundsNote = &Write(column, "Insufficient balance", Normal, Tone::Bad())->Owner();
    screen.newMatchView = battle::MakeNewMatchView(column);
    screen.newMatchView.button->onClick.Add(&screen, &Handler::AutoProceedToNextGame);
    screen.newMatchButtonText = screen.newMatchView.text;
    screen.nextButtonImage = screen.newMatchView.buttonFillSlider->fill->Get<Image>();
    screen.newMatchButton = WithLoading(screen.newMatchView.button);
    Pin(*screen.newMatchButton->loadingGO, {1, 0.5f}, {120, 40});
    // On this screen the view named for funds is the way home, in its label as in its handler.
    screen.addFunds = battle::MakeButtonView(column, "HOME", Tone::Quiet());
    screen.addFunds.button->onClick.Add(&screen, &Handler::Close);
}

}

Ref<Handler> Handler::Make(Page& page) {
    return page.root.Add<Handler>([&](Handler& screen) {
        SceneObject& room = Grow(FixSize(MakeWidget<Rect>("Progress", page.header)->Owner(), {-1, 150}));
        screen.resultProgressView = battle::MakeProgressView(room);
        // Cleanup of the progress view returns the label to this value, so it must agree with the
        // position pinned in the next line.
        screen.resultProgressView->resultTextAnchoredPosition = {0, 60};
        Pin(screen.resultProgressView->resultLabel->Owner(), Vec2(0.5f), {520, 150}, {0, 60});
        screen.challengeProgressView = battle::MakeChallengeView(room);
        auto close = SignButton(room, "×", Tone::Quiet());
        close->onClick.Add(&screen, &Handler::Close);
        screen.closeButton = &Pin(close->Owner(), {1, 1}, Vec2(Touchable));
        MakePodium(screen, page.body);
        screen.tournamentResultScroller = TournamentScroller::Make(page.body);
        MakeButtons(screen, Grow(Column(page.footer, {.align = Align::Center})));
    });
}

void Handler::Initialize(battle::AutoProceedCountdown::Model multiPlayerGameResultView, bool showNewMatch) {
    viewModel = std::move(multiPlayerGameResultView);
    shouldShowNewMatch = showNewMatch;
    // Ends the timers of an earlier result before the new one is told.
    CleanUp();
    // The subscriptions come before StartProgress, which runs through to the buttons at once when
    // there is neither XP nor a challenge to tell.
    champPointsUpdated_ = resultProgressView->OnChampPointsUpdated.Add([this] { OnChampPointsUpdated(); });
    levelUpDone_ = resultProgressView->levelupDone.Add([this] { OnLevelUpDone(); });
    challengeDone_ = challengeProgressView->challengeDone.Add([this](bool showNext) { OnChallengesDone(showNext); });
    if (const auto& session = viewModel->battleSession)
        battle::NftGamePlayBi().SendNftGameEndBi(*session, *CharacterDataHandler::SelectedCharacter,
                                                 *CharacterDataHandler::OpponentCharacter);
    ShowStandings();
    StartProgress();
}

void Handler::CleanUp() {
    newMatchView.Show(false);
    newMatchView.text->text = NewMatch;
    addFunds.Show(false);
    SetNewMatchLoading(false);
    // Must follow SetNewMatchLoading(false), which makes the close button visible.
    for (const auto& part : {insufficientFundsNote, closeButton}) SetVisible(part, false);
    challengeProgressView->CleanUp();
    PauseNewGameTimer();
    countdown_.Rewind();
    delay_.End();
    for (const auto& place : podiumPlaceHolders) {
        place->CleanUp();
        SetVisible(place, false);
    }
}

void Handler::ShowStandings() {
    // The mark is set before the standings are copied below, so that the copy can carry it.
    if (AsyncTournamentResult* own = viewModel->OwnStanding(); own && viewModel->ResultText() == "Match Abandoned")
        own->State = battle::PlayerState::ABANDONED;
    BattleSessionResult standings =
        viewModel->battleSessionResult ? *viewModel->battleSessionResult : BattleSessionResult();
    // Moves out of the local copy, so the model keeps its own list.
    playerResults = std::move(standings.PlayerResultDataList);
    // Sorts by rank, and within a rank puts the player's own line first, because false sorts
    // before true. Of three lines with ranks 1, 2 and 2, the last being his own, his moves to
    // second; the others keep their order.
    std::ranges::stable_sort(playerResults, {}, [](const auto& line) { return std::pair(line.Rank, !IsOwn(line)); });

    // The places are those the tournament has, the lines those that have a result.
    int places = standings.ForcedAsyncPlayerCount, lines = static_cast<int>(playerResults.size());
    bool isAsyncWin = standings.MetaData && !standings.MetaData->WinQualificationJson.IsNone();
    SetVisible(podium, !isAsyncWin);
    // A place without a result is still set up, with a null line: three places and two lines leave
    // index 2 empty. An asynchronous win has no podium at all.
    for (int index = 0; !isAsyncWin && index < std::min(places, TournamentResultListItem::MAX_PODIUM_PLAYER); ++index)
        podiumPlaceHolders[index]->Initialize(index < lines ? &playerResults[index] : nullptr, index, {}, false, true);
    tournamentResultScroller->PopulateData(playerResults, places, isAsyncWin);
    if (lines == places) SetText(newMatchButtonText, NewMatch);
    if (IsFirstUserMatch()) SetText(newMatchButtonText, "Next");
}

// ---- champ points, then XP and level, then challenges

void Handler::StartProgress() {
    resultProgressView->UpdateResultText(viewModel->ResultText(), viewModel->ResultTextMode());
    // Without an XP response the points and the level are skipped, and the chain goes on with the
    // challenges.
    if (!viewModel->MyXpResponse()) return OnLevelUpDone();
    const battle::BattleSession& session = *viewModel->battleSession;
    const auto& standings = viewModel->battleSessionResult;
    resultProgressView->RequestId = session.gameSessionId;
    resultProgressView->InstanceId = standings ? standings->BattleSessionGroupId : Text();
    auto champ = session.selfLeanModel ? session.selfLeanModel->CharacterModel : nullptr;
    resultProgressView->UpdateChampPoints(champ ? champ->characterId : Text::None());
}

void Handler::OnChampPointsUpdated() {
    champPointsUpdated_ = {};
    resultProgressView->UpdateXpResponseAndAddAnimation(*viewModel->MyXpResponse());
}

void Handler::OnLevelUpDone() {
    levelUpDone_ = {};
    challengeViewCount = 0;
    mostProgressedChallengeList.clear();
    // Challenges are asked for only where a new match may be offered. An answer without a value
    // counts as an empty list.
    if (shouldShowNewMatch)
        mostProgressedChallengeList = (*GetMostProgressedChallenges)(2, true).value_or(std::vector<Challenge>());
    mostProgressedChallengeList.empty() || IsFirstUserMatch() ? OnChallengesDone(false) : ShowChallenge();
}

void Handler::ShowChallenge() {
    // The headline makes room for the challenge; OnChallengesDone brings it back through
    // UpdateResultText.
    SetVisible(resultProgressView->resultLabelHolder, false);
    challengeProgressView->UpdateChallengeProgress(mostProgressedChallengeList[challengeViewCount],
                                                   challengeViewCount + 1 == mostProgressedChallengeList.size());
}

void Handler::OnChallengesDone(bool showNext) {
    // With two challenges, the end of the first raises the count to 1, which shows the second and
    // marks it as the last; the next call reaches 2 and falls through to the buttons. The count
    // rises even when showNext is false.
    if (++challengeViewCount < mostProgressedChallengeList.size() && showNext) return ShowChallenge();
    challengeDone_ = {};
    SetUpActionButtons();
    challengeProgressView->NoChallengesToShow();
    challengeProgressView->FadeProgress(0, 0.25);
    resultProgressView->UpdateResultText(viewModel->ResultText(), viewModel->ResultTextMode());
    SetVisible(closeButton, !IsFirstUserMatch());
    // A first match leaves no choice: the close button stays hidden, and the next match starts
    // without a tap.
    if (IsFirstUserMatch()) StartNextMatch();
    // Resuming still begins at the start here, since CleanUp has rewound the countdown.
    CheckAndStartAutoProceedTimer(true);
}

void Handler::OnDisabled() {
    champPointsUpdated_ = {};
    levelUpDone_ = {};
    // Keeps a waiting start or a waiting hide from taking effect once the screen is disabled.
    delay_.End();
}

// ---- the buttons

void Handler::SetUpActionButtons() {
    bool isOffline = !playerResults.empty() && playerResults[0].GameResult == battle::GameResult::INTERNET_DISCONNECTED;
    // No button is added for a lost connection, read from the first line of the standings, or for
    // a result-only view.
    if (isOffline || viewModel->IsResultOnlyView()) return;
    if (viewModel->InsufficientBalance()) {
        addFunds.text->text = "HOME";
        addFunds.Show(true);
        newMatchView.Show(true);
        return SetVisible(insufficientFundsNote, true);
    }
    // A contest used up for today gets no new match button, and without that the countdown doesn't
    // start either.
    if (auto event = viewModel->PlayedEvent(); event && IsUsedUpForToday(*event)) return;
    newMatchButton->SetInteractable(!IsFirstUserMatch());
    newMatchView.Show(shouldShowNewMatch);
}

void Handler::CheckAndStartAutoProceedTimer(bool resume) {
    newMatchView.SetFill(0);
    if (!newMatchView.sceneObject->ActiveInHierarchy()) return;
    if (!resume) countdown_.Rewind();
    countdown_.Start(*this, newMatchView, viewModel, [this] { AutoProceedToNextGame(); });
}

void Handler::StopAutoProceed() {
    PauseNewGameTimer();
    newMatchView.text->text = "";
    challengeProgressView->CleanUp();
}

void Handler::AutoProceedToNextGame() {
    CustomLogger::LogWarning("AutoProceedToNextGame - disable button");
    // A tap can come while the countdown runs, which would otherwise call this method a second
    // time.
    PauseNewGameTimer();
    newMatchView.text->text = "Starting New Match";
    newMatchButton->SetInteractable(false);
    delay_.After(1, WhileAlive(this, [this] { StartNextMatch(); }));
}

void Handler::StartNextMatch() {
    // The copy keeps the function alive while it runs, even if the call replaces the member.
    if (auto start = startAutoProcess) start();
}

void Handler::SetNewMatchFailed() {
    CustomLogger::LogWarning("Failed to start new match");
    newMatchView.text->text = "Match failed...";
    newMatchButton->SetInteractable(false);
    // Hides the panel by its type and captures nothing, so it doesn't depend on this object.
    delay_.After(2, [] { PanelManager::HidePanel(PanelType::TournamentResultsPanel); });
}

void Handler::SetNewMatchLoading(bool showLoading) {
    newMatchButton->ShowLoading(showLoading);
    // The label stays visible in both states, while the close button is withdrawn as long as a
    // match loads.
    SetVisible(newMatchView.text, true);
    SetColor(nextButtonImage, showLoading ? Color{0.5f, 0.5f, 0.5f, 1} : Color{1, 1, 1, 1});
    SetVisible(closeButton, !showLoading);
}

void Handler::Close() {
    PauseNewGameTimer();
    delay_.End();
    // The local copy holds the model until the call has returned, whatever closing does to the
    // member.
    if (auto model = viewModel) model->CloseClicked();
}

}
