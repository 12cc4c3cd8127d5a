/*
 * Keeps one full-screen image at hand and, on request, shows it at full alpha and fades it out,
 * catching touches until the fade is over.
 */
#include "game/ui/widgets/ScreenTransition.h"

#include "engine/tween/Tween.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/ui/widgets/ImageExtensions.h"

namespace ui {

void ScreenTransition::OnCreated() {
    Instance = this;
    if (transitionImage) transitionImage->catchesTouches = false;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
}

void ScreenTransition::ShowTransition() {
    if (!*Instance || !Instance->transitionImage) return;
    Ref<Image> image = Instance->transitionImage;
    // Ending an earlier fade runs its OnKill, which releases touches, so it must come before they
    // are caught again.
    Tween::Kill(image);
    ImageExtensions::SetAlpha(image, 1);
    image->catchesTouches = true;
    Tween::Fade(image, 0, Instance->transitionTime).Unscaled().OnKill([image] { image->catchesTouches = false; });
}

}
