/*
 * Fades the court's highlights in and out. ShowService turns the service highlight to the right
 * box before it shows it, and does nothing in a practice game. Every change of visibility ends in
 * Fade, while ShowOpponentBounds starts a routine that shows front and back, waits and hides them
 * again.
 */
#include "game/match/scene/ServiceCourt.h"

#include "engine/tween/Tween.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

void ServiceCourt::ShowService(bool playerServing, bool servingFromLeft) {
    Ref<GameInstance> match = GameManager::CurrentGame();
    if (match && match->practiceGame()) return;
    SetServing(playerServing, servingFromLeft);
    Show(true);
}

void ServiceCourt::SetServing(bool playerServing, bool servingFromLeft) {
    // A depth of -1 flips the highlight to the other half when the opponent serves. The player
    // serving from the left gives (-1, 1, 1), the opponent from the left (1, 1, -1).
    Place().SetLocalScale({playerServing == servingFromLeft ? -1 : 1, 1, playerServing ? 1 : -1});
}

void ServiceCourt::Show(bool show) {
    // Stores the new state and skips the fade if nothing changes.
    if (std::exchange(isVisible_, show) != show) Fade(serviceBox, show);
}

void ServiceCourt::ShowBounds(bool inFront, bool show) { Fade(inFront ? front : back, show); }

/// A later fade begins where the one that runs would have ended.
void ServiceCourt::Fade(Highlight& highlight, bool show) {
    Ref<MeshRenderer> renderer = highlight.renderer;
    Ref<SceneObject> holder = highlight.holder;
    auto setActive = [renderer, holder](bool active) {
        SetVisible(holder, active);
        SetVisible(renderer, active);
    };
    // Fading in needs the parts active from the start; fading out switches them off only on
    // completion.
    if (show) setActive(true);
    if (!renderer) return;
    for (size_t slot = 0; slot < renderer->materials.size(); ++slot) {
        auto material = renderer->OwnMaterial(slot);
        if (!material) continue;
        Tween::Kill(material);
        float alpha = show ? 1 : 0;
        auto fade = Tween::Fade(material, alpha, 0.5).OnKill([material, alpha] {
            material->SetColor(material->GetColor().WithAlpha(alpha));
        });
        if (!show) fade.OnComplete([setActive] { setActive(false); });
    }
}

void ServiceCourt::ShowOpponentBounds(float length) { StartRoutine(ShowOpponentBoundsFor(length)); }

Routine ServiceCourt::ShowOpponentBoundsFor(float length) {
    SetServing(false, true);
    ShowBounds(true, true);
    ShowBounds(false, true);
    co_await Seconds(length);
    ShowBounds(true, false);
    ShowBounds(false, false);
}

}
