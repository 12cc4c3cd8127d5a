#pragma once

#include <string>

#include "game/splash/IProgressUpdater.h"
#include "game/ui/panel/Panel.h"

namespace engine {
class Animator;
class Label;
class Slider;
}

namespace splash {

/// What the player sees while the app starts: one look until the data has come, another while the content downloads.
class SplashPanel : public Panel, public IProgressUpdater {
public:
    /// Of the part below the emblem.
    static constexpr float ProgressHeight = 300;

    Ref<SceneObject> firstSplashGO, secondSplashGO;
    Ref<Slider> progressSlider;
    Ref<Label> firstProgressText, secondProgressText;
    Ref<Label> progressInfoText;
    Ref<Animator> splashAnimator;
    std::string firstSplashAnimationTrigger = "FirstSplash";
    std::string secondSplashAnimationTrigger = "SecondSplash";
    std::string defaultLoadingText = "App Initializing";
    std::string loadingText = "Loading...";
    /// Names the build, outside production.
    Ref<Label> debugInfoText;

    /// Its template.
    static void Register();
    /// The app's picture and name, in the middle of the room that the column has left.
    static void ShowEmblem(SceneObject& column);

    void Show() override;
    void Hide() override { Owner().SetActive(false); }
    void UpdateProgress(float value) override;

    void SetFirstSplash();
    void SetSecondSplash();
    /// Only whether the running task has something to say counts.
    void UpdateInfo(std::string_view value);

private:
    void ShowBuild();
    void Animate(const std::string& trigger, const char* caller);
};

}
