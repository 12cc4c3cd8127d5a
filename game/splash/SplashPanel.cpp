/*
 * Builds the start-up panel and switches it between its two looks. FillPanel creates the widgets
 * and stores them in the panel's fields; after that, showing the panel picks the first look, and
 * the start-up code moves it to the second and feeds it progress. The animator and the slider are
 * checked before use, so a panel without them still works and at most logs a warning.
 */
#include "game/splash/SplashPanel.h"

#include "engine/animation/Animator.h"
#include "engine/text/Strings.h"
#include "engine/ui/Slider.h"
#include "game/core/configuration/Config.h"
#include "game/core/device/DeviceUtils.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace splash {

namespace {

constexpr const char* EngineVersion = "1";

void FillPanel(SplashPanel& panel, Page& page) {
    panel.isBackAllowed = false;
    SplashPanel::ShowEmblem(page.body);

    // The height is fixed, so the emblem above keeps its place whatever the rows in here show.
    SceneObject& progress =
        FixSize(Column(page.body, {.gap = 20, .inset = 40, .align = Align::Center}), {-1, SplashPanel::ProgressHeight});
    SceneObject& first = Column(progress, {.align = Align::Center});
    panel.firstSplashGO = &first;
    // Both looks give their text the same fixed height, so the bar below doesn't jump when a text
    // is empty or the looks change.
    panel.firstProgressText = FixSize(Write(first, "", Large), {-1, 56});
    SceneObject& second = Column(progress, {.align = Align::Center});
    panel.secondSplashGO = &second;
    panel.secondProgressText = FixSize(Write(second, "", Large, Tone::Gold()), {-1, 56});
    panel.progressSlider = ProgressBar(progress, Tone::Gold(), 36);
    panel.progressInfoText = Write(progress, panel.defaultLoadingText, Normal, Tone::Dim());
    panel.debugInfoText = Write(progress, "", Small, Tone::Dim());

    panel.splashAnimator = page.root.Add<Animator>();
    // The clips bear the names of the triggers that Animate fires, so the two have to change
    // together.
    panel.splashAnimator->controller = std::make_shared<AnimatorController>(
        AnimatorController{.name = "Splash",
                           .clips = {{.name = panel.firstSplashAnimationTrigger, .loop = true},
                                     {.name = panel.secondSplashAnimationTrigger, .loop = true}}});
}

}

void SplashPanel::Register() { RegisterPanel<SplashPanel>(PanelType::SplashPanel, "panels/splash", {}, &FillPanel); }

// The spacers above and below share the free height equally, which centres the emblem.
void SplashPanel::ShowEmblem(SceneObject& column) {
    Spacer(column);
    SceneObject& emblem = Column(column, {.gap = 24, .align = Align::Center});
    FixSize(Icon(Centered(emblem), ""), {680, 447})->sprite = PackagedPicture("scenes/welcome.png");
    Write(emblem, "DARIZE", 2 * Title);
    Write(emblem, "One court. Two champs.", Normal, Tone::Dim());
    Spacer(column);
}

void SplashPanel::Show() {
    Owner().SetActive(true);
    if (debugInfoText) ShowBuild();
    SetFirstSplash();
}

void SplashPanel::ShowBuild() {
    std::string environment = Config::GetEnvironmentName();
    // A part of the name is enough: whatever contains "prod" counts as production and shows no
    // build line.
    if (Contains(environment, "prod")) {
        debugInfoText->text = "";
        debugInfoText->SetEnabled(false);
        return;
    }
    debugInfoText->text =
        fmt::format("v{} - {} - {}", DeviceUtils::GetAppVersion(), ToUpper(environment), EngineVersion);
}

void SplashPanel::SetFirstSplash() {
    Animate(firstSplashAnimationTrigger, "SetFirstSplash");
    SetVisible(firstSplashGO, true);
    SetVisible(secondSplashGO, false);
}

void SplashPanel::SetSecondSplash() {
    Animate(secondSplashAnimationTrigger, "SetSecondSplash");
    SetVisible(secondSplashGO, true);
    SetVisible(firstSplashGO, false);
    // The look has already changed by now; without a slider only the reset of the bar is left out.
    if (!progressSlider) return CustomLogger::LogWarning("SetSecondSplash- progressImage not assigned.");
    progressSlider->Set(0);
}

void SplashPanel::Animate(const std::string& trigger, const char* caller) {
    // Only the animation is skipped. The caller goes on and still swaps the two looks.
    if (!splashAnimator) return CustomLogger::LogWarning(fmt::format("{}- splashAnimator not assigned.", caller));
    Trigger(splashAnimator, trigger);
}

// Writes the texts of both looks, whichever is visible, so a switch doesn't bring up an old
// number. 0.456 shows as "46%". The value -1 blanks the texts, and the exact comparison works
// because callers pass -1 itself and not a computed number.
void SplashPanel::UpdateProgress(float value) {
    std::string percent = fmt::format("{}%", std::lrint(value * 100));
    SetText(firstProgressText, value == -1 ? "" : percent);
    SetText(secondProgressText, value == -1 ? "" : "Downloading assets..." + percent);
    if (progressSlider) progressSlider->Set(value);
}

void SplashPanel::UpdateInfo(std::string_view value) {
    SetText(progressInfoText, value.empty() ? defaultLoadingText : loadingText);
}

}
