#pragma once

#include <functional>
#include <string>

#include "engine/app/Global.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Label;
class Slider;
}
namespace core {
class HourGlass;
}

namespace ui {

/// Covers the screen while the app waits. While a loader without an exit is up, the phone's back key does nothing.
class LoadingScreen : public Component {
public:
    static constexpr int scriptOrder = -650;

    static inline Global<Ref<LoadingScreen>> Instance;
    static inline Global<bool> showingFirstTime{[] { return true; }};
    static constexpr const char* FirstMessage = "App Initializing";

    /// Holds the generic, bar and logo parts.
    Ref<SceneObject> loadingGO;
    Ref<SceneObject> genericLoadingGO;
    Ref<Label> genericLoadingText;
    Ref<SceneObject> loadingGIF;
    Ref<SceneObject> matchMakingBG;
    Ref<SceneObject> battleBG;
    Ref<SceneObject> loadingLogo;
    Ref<SceneObject> barLoadingGO;
    Ref<Slider> barSlider;
    Ref<Label> barLoadingTest;
    Ref<SceneObject> spinnerGO;
    Ref<SceneObject> blockerScreen;
    Ref<SceneObject> unicornLoading;
    Ref<HourGlass> hourGlass;
    Ref<SceneObject> mmTransitionLoading;
    /// Each a ‹ above its loader, for a `LoaderWithExit`.
    Ref<SceneObject> genericExit, unicornExit;

    /// False when it was up already; the text changes all the same.
    static bool ShowGenericLoading(const std::string& message);
    static void HideGenericLoading();

    static void ShowSpinner();
    static void HideSpinner();

    static void ShowUnicornLoading();
    static void HideUnicornLoading();

    static void ShowMmLoading(bool isBattleMatch);
    static void HideMmLoading();

    static void ShowScreenBlocker();
    static void HideBlocker();

    /// In place of the open scenes, behind the overlay.
    static void LoadScene(int sceneIndex, const std::string& message);

    /// Answers what moves the bar, from 0 to 1.
    static std::function<void(float)> LoadBarLoading(const std::string& message);
    static void HideBarLoading() { HideGenericLoading(); }

    static bool IsLoadingActive();
    /// A loader without an exit is up.
    static bool HoldsPlayer();
    static bool IsActive();

    void OnCreated() override;

private:
    /// The generic part up to its text.
    void OpenGenericPart();
    static Routine LoadSceneBehind(int sceneIndex);
};

}
