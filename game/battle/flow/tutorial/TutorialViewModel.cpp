/*
 * Runs a tutorial of either kind up to a single end. For slides it keeps the current index, turns
 * the page by itself after SecondsPerSlide and tells which buttons fit. For a game with its own
 * tutorial it waits for the load, asks for the tutorial and maps the game's updates to the same
 * ends as the buttons. Skip, done and failure all arrive in CloseTutorial, which stops the timer,
 * leaves the panel and hands the handler to the closure.
 */
#include "game/battle/flow/tutorial/TutorialViewModel.h"

#include "engine/device/Device.h"
#include "game/api/AppModule.h"
#include "game/authentication/LeanUser.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/FlowPanels.h"
#include "game/battle/flow/GameOnUtility.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/common/threading/Timer.h"
#include "game/fue/bi/TutorialBi.h"
#include "game/gameContent/data/GameData.h"

namespace battle {

using gameContent::TutorialType;

TutorialViewModel::TutorialViewModel(std::shared_ptr<gameContent::GameData> gameData, Ref<ITutorialsClosure> closure,
                                     CommonBiInfo biInfo, std::optional<TriggerInfo> triggerInfo,
                                     std::shared_ptr<EmbeddedGameHandler> embeddedHandler,
                                     std::shared_ptr<const GameLoadTask> gameLoadTask)
    : commonBiInfo(std::move(biInfo)),
      gameData_(std::move(gameData)),
      closure_(closure),
      timer_(Timer::Get()),
      triggerInfo_(std::move(triggerInfo)) {
    // Slides stop here: the status stays empty and a handler passed in is not kept, so the closure
    // later gets a null one.
    if (gameData_->GetTutorialType() != TutorialType::InGame) return;
    embeddedGameHandler_ = std::move(embeddedHandler);
    InGameTutorialStatus.emplace(battle::InGameTutorialStatus::LOADING);
    if (gameLoadTask) {
        RoutineRunner::IStartRoutine(AwaitGame(this, std::move(gameLoadTask)));
        return;
    }
    // The listener has to be in place before the load, whose outcome comes back through
    // OnGameStateUpdated.
    AttachHandler();
    embeddedGameHandler_->LoadGame();
}

// ---- the game's own tutorial

Routine TutorialViewModel::AwaitGame(Ref<TutorialViewModel> tutorial,
                                     std::shared_ptr<const GameLoadTask> gameLoadTask) {
    co_await Until([gameLoadTask] { return gameLoadTask->gameLoadStatusUpdated; });
    // The wait may outlast the view model, so the Ref is checked before it is used.
    if (!tutorial) co_return;
    if (!gameLoadTask->gameLoaded) co_return tutorial->CloseTutorial();
    tutorial->AttachHandler();
    tutorial->LoadTutorial();
}

void TutorialViewModel::AttachHandler() {
    if (embeddedGameHandler_) return embeddedGameHandler_->SetupListener(this);
    embeddedGameHandler_ = std::make_shared<EmbeddedGameHandler>(gameData_, this);
}

void TutorialViewModel::LoadTutorial() {
    auto user = authentication::UserService::RetrieveUser();
    embeddedGameHandler_->LoadTutorial(
        {.userInfo = user ? authentication::LeanUser(*user).GetUserInfo() : gameInteraction::UserInfo(),
         .gameId = gameData_->gameID,
         .triggerSource = triggerInfo_ ? triggerInfo_->trigger : "",
         .appID = api::AppModule::GetAppId()});
}

void TutorialViewModel::OnGameStateUpdated(const GamePlayUpdate& update) {
    // A load that ends after the tutorial has closed must not start it again.
    if (isClosed_) return;
    if (update.update == GameUpdate::gameLoaded) LoadTutorial();
    if (update.update == GameUpdate::gameLoadFailed) CloseTutorial();
}

void TutorialViewModel::OnGameTutorialUpdate(TutorialUpdate update) {
    switch (update) {
        case TutorialUpdate::skipped:
            return OnSkipButtonClicked();
        case TutorialUpdate::completed:
            return OnDoneClicked();
        case TutorialUpdate::loaded:
            // The status is filled by now, since the constructor does that before it attaches a
            // handler.
            return InGameTutorialStatus->SetValue(battle::InGameTutorialStatus::TUTORIALLOADED);
        case TutorialUpdate::loadingFailed:
            return CloseTutorial();
        case TutorialUpdate::action:
            return;
    }
}

// ---- slides

const std::vector<std::string>& TutorialViewModel::ImageUrls() const {
    return gameData_->gameControlParams.tutorialData.slideUrls;
}

bool TutorialViewModel::HasNextSlide() const { return currentIndex.Value() + 1 < std::ssize(ImageUrls()); }

// With three slides, index 0 gives "next, skip", index 1 "prev, skip, next" and index 2 "prev,
// done". Index 0 is tested first, so a lone slide offers no done button, but skip ends it the same
// way.
std::string TutorialViewModel::GetVisibleButtons() const {
    if (currentIndex.Value() == 0) return "next, skip";
    return HasNextSlide() ? "prev, skip, next" : "prev, done";
}

void TutorialViewModel::ViewDidLoad() {
    if (gameData_->GetTutorialType() == TutorialType::Slide) StartSlideTimer();
    GameOnUtility::SetViewCountForGame(gameData_->gameID, GameOnUtility::GetViewCountForGame(gameData_->gameID) + 1);
    Device::Current->Save(); // or one that ends the app would be shown for ever
}

void TutorialViewModel::OnNextClicked() {
    if (HasNextSlide()) UpdateCurrentIndex(currentIndex.Value() + 1);
}

void TutorialViewModel::OnPrevClicked() {
    if (currentIndex.Value() > 0) UpdateCurrentIndex(currentIndex.Value() - 1);
}

void TutorialViewModel::UpdateCurrentIndex(int index) {
    currentIndex.SetValue(index);
    StartSlideTimer();
}

void TutorialViewModel::StartSlideTimer() {
    // Turning a page by hand ends the old delay, so the new slide gets its full 30 seconds. On the
    // last slide the timer still fires, but OnNextClicked then finds no next slide.
    timer_->EndDelayedExecuteTimer();
    timer_ = Timer::Get()->DelayedExecuteWithRef(SecondsPerSlide, WhileAlive(this, &TutorialViewModel::OnNextClicked));
}

// ---- the end

void TutorialViewModel::OnDoneClicked() {
    // Skip comes through here too and counts as seen; a failed load goes straight to CloseTutorial
    // and does not.
    GameOnUtility::UpdateTutorialSeenStatus(gameData_->gameID);
    CloseTutorial();
}

void TutorialViewModel::CloseTutorial() {
    // A button and an update from the game can both end the tutorial; the first sets the flag, so
    // the closure goes on once.
    if (std::exchange(isClosed_, true)) return;
    timer_->EndDelayedExecuteTimer();
    fue::TutorialBi::Instance->SendTutorialViewEnd();
    LeavePanel(PanelType::TutorialPanel);
    if (closure_) closure_->OnTutorialsNextStep(embeddedGameHandler_);
}

}
