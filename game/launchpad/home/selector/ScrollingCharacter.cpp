/*
 * Turns a champ's sideways distance from the middle of the row into his scale, height and depth,
 * anew in each frame. The same distance, kept from the frame before, tells when he crosses the
 * middle and a sound is due.
 */
#include "game/launchpad/home/selector/ScrollingCharacter.h"

#include "engine/physics/BoxCollider.h"
#include "engine/ui/HitTest.h"
#include "game/character/model/CharacterModel.h"
#include "game/core/audio/AudioManager.h"

namespace launchpad {

void ScrollingCharacter::OnStart() {
    Ref<BoxCollider> tapArea = Owner().GetOrAdd<BoxCollider>();
    tapArea->center = {0.02f, 0.2f, 0.03f};
    tapArea->size = {0.2f, 0.4f, 0.3f};
}

void ScrollingCharacter::CharacterTapped() {
    if (!PointerOverUi()) OnTapped(FilterCharacterIndex);
}

// Adds up the local x of the object and at most two ancestors, whichever of them does the
// scrolling.
float ScrollingCharacter::OffsetFromCentre() const {
    float x = 0;
    Ref<SceneObject> object = &Owner();
    for (int level = 0; level < 3 && object; ++level, object = object->Parent())
        x += object->transform.LocalPosition().x;
    return x;
}

void ScrollingCharacter::OnFrame() {
    float x = OffsetFromCentre();
    // A previous 0 keeps the first frame silent, and also the frame after a stop exactly at the
    // middle, so one crossing sounds once.
    if (prevDistance_ != 0 && Sign(x) != Sign(prevDistance_)) AudioManager::Instance()->PlaySFX("Character_Scroll");
    prevDistance_ = x;

    // At distance 0 this is 1, at 0.25 it is 0.5 (scale 1.4), and from 0.5 on it is 0.
    float nearness = std::clamp((kDistance - std::abs(x)) * 2, 0.0f, 1.0f);
    Place().SetLocalScale(Vec3(std::lerp(kMinScale, kMaxScale, nearness)));
    Place().SetLocalPosition(
        {Place().LocalPosition().x, std::lerp(kMaxYPos, kMinYPos, nearness), std::lerp(kMaxZPos, kMinZPos, nearness)});
}

void ScrollingCharacter::Highlight(bool playAnimation, bool initialSnap) {
    auto model = Get<character::CharacterModel>();
    if (initialSnap) return model->InitialCharacterSelected();
    if (playAnimation && Owner().ActiveInHierarchy()) model->PlayAnimation();
}

}
