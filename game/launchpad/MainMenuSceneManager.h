#pragma once

#include <functional>

#include "game/Namespaces.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace launchpad {

/// Decides where the player goes whenever the main-menu scene opens: to the sign-in or to the lobby. It is also the way
/// back to the lobby from everywhere else.
class MainMenuSceneManager : public PersistentComponentSingleton<MainMenuSceneManager> {
public:
    static constexpr int SceneIndex = 1;

    /// Somebody is signed in, and the server has let him in.
    static bool MayUserPlay();

    /// After a sign-in: fetches the user's data, then goes on, also when that failed.
    void InitializeAndShowLaunchpad(std::function<void()> onLoaded = nullptr);
    /// For a signed-in user who may play.
    void OnboardingFlowCompleted();
    /// Opens the main-menu scene first when another one is open.
    void ShowLaunchPad();

    void OnCreated() override;
    void OnStart() override;

private:
    Routine FetchUserData(std::function<void()> onLoaded);
    Routine WaitAndLoadLaunchPad();
};

}
