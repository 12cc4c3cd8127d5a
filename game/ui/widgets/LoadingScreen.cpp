/*
 * Shows and hides the parts of one shared overlay. OnCreated registers the instance, and the
 * static methods reach the parts through it. The generic and the bar loader both open loadingGO,
 * so one hide call serves them both, while the spinner, the blocker and the unicorn loader are
 * switched on their own. IsLoadingActive and HoldsPlayer keep no flags: they read the state from
 * which parts are visible.
 */
#include "game/ui/widgets/LoadingScreen.h"

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/presentation/HourGlass.h"
#include "game/ui/OptionalParts.h"

namespace ui {

namespace {

// A part that is switched on below a hidden parent doesn't count as seen.
bool IsSeen(const Ref<SceneObject>& part) { return part && part->ActiveInHierarchy(); }

// Takes a pointer to member, so that the part is read only once the instance is known to exist.
void SetPart(Ref<SceneObject> LoadingScreen::* part, bool active) {
    if (*LoadingScreen::Instance) SetVisible((**LoadingScreen::Instance).*part, active);
}

}

void LoadingScreen::OnCreated() {
    Instance = this;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
}

bool LoadingScreen::ShowGenericLoading(const std::string& message) {
    if (!*Instance) return false;
    // A loader starts without an exit; LoaderWithExit switches it on after this call.
    SetVisible(Instance->genericExit, false);
    // The exchange clears the flag, so FirstMessage replaces only the first message and later
    // calls show their own. This stands before the IsActive check so that a loader already up gets
    // the new text too.
    SetText(Instance->genericLoadingText, std::exchange(*showingFirstTime, false) ? FirstMessage : message);
    if (IsActive()) return false;
    Instance->OpenGenericPart();
    SetVisible(Instance->battleBG, false);
    return true;
}

void LoadingScreen::OpenGenericPart() {
    for (auto& part : {loadingGO, genericLoadingGO, loadingGIF}) SetVisible(part, true);
    for (auto& part : {loadingLogo, barLoadingGO}) SetVisible(part, false);
    // Has to follow the switching above, since it asks whether the GIF is seen by now. Without a
    // GIF the background is hidden as well.
    SetVisible(matchMakingBG, IsSeen(loadingGIF));
}

void LoadingScreen::HideGenericLoading() { SetPart(&LoadingScreen::loadingGO, false); }

void LoadingScreen::ShowSpinner() { SetPart(&LoadingScreen::spinnerGO, true); }
void LoadingScreen::HideSpinner() { SetPart(&LoadingScreen::spinnerGO, false); }

void LoadingScreen::ShowUnicornLoading() {
    if (!*Instance) return;
    SetVisible(Instance->unicornExit, false);
    if (auto& loader = Instance->unicornLoading) {
        loader->SetAsLastSibling();
        loader->SetActive(true);
    }
    if (Instance->hourGlass) Instance->hourGlass->Show(true);
}
void LoadingScreen::HideUnicornLoading() {
    SetPart(&LoadingScreen::unicornLoading, false);
    if (*Instance && Instance->hourGlass) Instance->hourGlass->Show(false);
}

void LoadingScreen::ShowMmLoading(bool isBattleMatch) {
    SetPart(&LoadingScreen::mmTransitionLoading, true);
    SetPart(&LoadingScreen::battleBG, isBattleMatch);
}
void LoadingScreen::HideMmLoading() {
    SetPart(&LoadingScreen::mmTransitionLoading, false);
    SetPart(&LoadingScreen::battleBG, false);
}

void LoadingScreen::ShowScreenBlocker() { SetPart(&LoadingScreen::blockerScreen, true); }
void LoadingScreen::HideBlocker() { SetPart(&LoadingScreen::blockerScreen, false); }

void LoadingScreen::LoadScene(int sceneIndex, const std::string& message) {
    if (*Instance) {
        Instance->OpenGenericPart();
        SetVisible(Instance->genericExit, false);
        // The text shows only where no GIF is seen.
        if (auto& text = Instance->genericLoadingText) text->Owner().SetActive(!IsSeen(Instance->loadingGIF));
        SetText(Instance->genericLoadingText, message);
    }
    // Stands outside the check above, so the scene loads even when there is no overlay.
    RoutineRunner::IStartRoutine(LoadSceneBehind(sceneIndex));
}

Routine LoadingScreen::LoadSceneBehind(int sceneIndex) {
    co_await Scenes::Load(sceneIndex);
    HideGenericLoading();
}

std::function<void(float)> LoadingScreen::LoadBarLoading(const std::string& message) {
    // The caller always gets a function that it can call; without an overlay it does nothing.
    if (!*Instance) return [](float) {};
    SetVisible(Instance->loadingGO, true);
    SetVisible(Instance->barLoadingGO, true);
    SetVisible(Instance->genericLoadingGO, false);
    SetText(Instance->barLoadingTest, message);
    // Holds the slider rather than the screen and tests it on each call, as the caller may keep
    // the function longer than the slider exists.
    return [slider = Instance->barSlider](float progress) {
        if (slider) slider->Set(progress);
    };
}

// blockerScreen, battleBG and mmTransitionLoading don't count as loading here.
bool LoadingScreen::IsLoadingActive() {
    if (!*Instance) return false;
    const LoadingScreen& screen = **Instance;
    bool hourGlassSeen = screen.hourGlass && screen.hourGlass->Owner().ActiveInHierarchy();
    return hourGlassSeen ||
           std::ranges::any_of(
               std::array{screen.loadingGO, screen.genericLoadingGO, screen.loadingGIF, screen.matchMakingBG,
                          screen.loadingLogo, screen.barLoadingGO, screen.spinnerGO, screen.unicornLoading},
               IsSeen);
}

bool LoadingScreen::HoldsPlayer() {
    // Past this line the instance exists, which the dereference below needs.
    if (!IsLoadingActive()) return false;
    const LoadingScreen& screen = **Instance;
    // A loader and its exit cancel out: both seen gives true != true, so the player isn't held,
    // while a loader without its exit gives true != false. One such loader is enough, even if the
    // other has its exit. The spinner has no exit and so holds the player whenever it is seen.
    return IsSeen(screen.spinnerGO) || IsSeen(screen.loadingGO) != IsSeen(screen.genericExit) ||
           IsSeen(screen.unicornLoading) != IsSeen(screen.unicornExit);
}

// True for the bar loader too, as that also opens loadingGO.
bool LoadingScreen::IsActive() { return *Instance && Instance->loadingGO && Instance->loadingGO->ActiveSelf(); }

}
