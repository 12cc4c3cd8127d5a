#pragma once

#include <functional>

#include "game/battle/flow/tutorial/TutorialViewModel.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/ui/lobby/LobbyHooks.h"

namespace launchpad {

/// Decides where the player goes whenever the main-menu scene opens: to the sign-in, the tutorial or the lobby. It is
/// also the way back to the lobby from everywhere else.
class MainMenuSceneManager : public PersistentComponentSingleton<MainMenuSceneManager>,
                             public battle::ITutorialsClosure {
public:
    static constexpr int SceneIndex = LobbyHooks::SceneIndex;

    /// Since the app has last started: the tutorial was opened, and it has ended.
    static inline Global<bool> IsTutorialLoaded, IsTutorialClosed;
    /// Asks a user without a name for one, and calls back when he has it. Without a listener he goes on as he is.
    static inline Global<Event<std::function<void()>>> OnUserNameWanted;

    /// After a sign-in: fetches the user's data, then goes on, also when that failed.
    void InitializeAndShowLaunchpad(std::function<void()> onLoaded = nullptr);
    /// For a signed-in user who may play.
    void OnboardingFlowCompleted();
    /// Opens the main-menu scene first when another one is open.
    void ShowLaunchPad();
    /// Once; after that, or without its panel, the lobby comes.
    void ShowTutorialScreen(std::shared_ptr<gameContent::GameData> gameData);
    void OnTutorialsNextStep(std::shared_ptr<battle::EmbeddedGameHandler>) override;

    void OnCreated() override;
    void OnStart() override;

protected:
    void Init() override { *IsTutorialLoaded = *IsTutorialClosed = false; }

private:
    Routine FetchUserData(std::function<void()> onLoaded);
    Routine WaitAndLoadLaunchPad();
};

}
