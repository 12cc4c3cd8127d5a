#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/battle/flow/BattleDependencies.h"
#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"
#include "game/common/threading/Observable.h"

namespace common {
class Timer;
}

namespace battle {

ENUM(InGameTutorialStatus, LOADING, TUTORIALLOADED)

/// Goes on after the tutorial, however that has ended.
class ITutorialsClosure {
public:
    virtual ~ITutorialsClosure() = default;
    /// Slides need no game, and have no handler.
    virtual void OnTutorialsNextStep(std::shared_ptr<EmbeddedGameHandler> embeddedHandler) = 0;
};

/// A load of the game that somebody else has begun.
struct GameLoadTask {
    /// It has ended.
    bool gameLoadStatusUpdated = false;
    bool gameLoaded = false;
};

/// Teaches a game: with slides that the player pages through, or by letting the game play its own tutorial.
class TutorialViewModel : public Object, public IEmbeddedGameStateListener {
public:
    static constexpr float SecondsPerSlide = 30;

    Observable<int> currentIndex{0};
    /// None for slides.
    std::optional<Observable<battle::InGameTutorialStatus>> InGameTutorialStatus;
    CommonBiInfo commonBiInfo;

    TutorialViewModel(std::shared_ptr<gameContent::GameData> gameData, Ref<ITutorialsClosure> closure,
                      CommonBiInfo biInfo = {}, std::optional<TriggerInfo> triggerInfo = {},
                      std::shared_ptr<EmbeddedGameHandler> embeddedHandler = {},
                      std::shared_ptr<const GameLoadTask> gameLoadTask = {});

    const std::shared_ptr<gameContent::GameData>& GameData() const { return gameData_; }
    const std::vector<std::string>& ImageUrls() const;
    /// "next, skip", "prev, skip, next" or "prev, done".
    std::string GetVisibleButtons() const;

    void ViewDidLoad();
    void OnNextClicked();
    void OnPrevClicked();
    void OnDoneClicked();
    void OnSkipButtonClicked() { OnDoneClicked(); }
    void UpdateCurrentIndex(int index);
    /// Only the first call counts.
    void CloseTutorial();
    void OnTutorialFailToLoad() { CloseTutorial(); }

    void OnGameStateUpdated(const GamePlayUpdate& update) override;
    void OnGameTutorialUpdate(TutorialUpdate update) override;

private:
    static Routine AwaitGame(Ref<TutorialViewModel> tutorial, std::shared_ptr<const GameLoadTask> gameLoadTask);
    void AttachHandler();
    void LoadTutorial();
    bool HasNextSlide() const;
    void StartSlideTimer();

    std::shared_ptr<gameContent::GameData> gameData_;
    std::shared_ptr<EmbeddedGameHandler> embeddedGameHandler_;
    Ref<ITutorialsClosure> closure_;
    std::shared_ptr<Timer> timer_;
    std::optional<TriggerInfo> triggerInfo_;
    bool isClosed_ = false;
};

}
