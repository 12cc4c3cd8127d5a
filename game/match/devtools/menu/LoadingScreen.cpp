/*
 * Builds a page of loading dots along with a camera, and takes both out of sight again in Hide.
 */
#include "game/match/devtools/menu/LoadingScreen.h"

#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"
#include "game/ui/build/Build.h"

namespace match {

Ref<LoadingScreen> LoadingScreen::Make() {
    Page page = MakePage("HarnessLoading", {.order = SortingOrder::Loading});
    Spacer(page.body);
    LoadingDots(Centered(page.body));
    Spacer(page.body);
    auto camera = SceneObject::Make("LoadingCamera");
    // With a mask of 0 the camera draws no layer of the scene.
    camera->Add<Camera>([](Camera& made) { made.cullingMask = 0; });
    return page.root.Add<LoadingScreen>([&](LoadingScreen& screen) {
        screen.camera = camera;
        screen.canvasGroup = page.root.Add<CanvasGroup>();
    });
}

void LoadingScreen::Hide() {
    camera->SetActive(false);
    // The page outlives the camera by the fade's 0.2 seconds, and is destroyed only then.
    Tween::Fade(canvasGroup, 0, 0.2).OnComplete(WhileAlive(this, [this] { Destroy(&Owner()); }));
}

}
