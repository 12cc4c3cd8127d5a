/*
 * Shows, hides and moves the round target, and finds the ring a ball lands in by its distance from
 * the target's present position.
 */
#include "game/match/bullseye/BullseyeDisplay.h"

#include "engine/tween/Tween.h"

namespace match {

void BullseyeDisplay::Initialize() {
    // From scale 0 the rings can grow when AnimateCircle shows them.
    for (const auto& ring : regions)
        if (ring) ring->transform.SetLocalScale(0);
}

void BullseyeDisplay::AnimateCircle(bool show) {
    constexpr std::array fullSizes{0.333f, 0.666f, 1.0f};
    Owner().SetActive(true);
    for (size_t ring = 0; ring < regions.size(); ++ring)
        Tween::Scale(regions[ring], show ? fullSizes[ring] : 0, 0.5).Ease(show ? Ease::OutBack : Ease::InBack);
}

float BullseyeDisplay::SetTarget(Vec3 position, float speed) {
    // Stopped before the early return, so a speed of 0 halts a move under way.
    moveTween_.Kill();
    float distance = glm::distance(Place().Position(), position);
    if (speed <= 0 || distance <= 0) return 0;
    float seconds = distance / speed;
    moveTween_ = Tween::Move(this, position, seconds).Ease(Ease::Linear);
    return seconds;
}

int BullseyeDisplay::GetHitPosition(Vec3 landingPosition) {
    constexpr std::array radii{0.83f, 1.665f, 2.5f};
    float distance = glm::distance(Place().Position(), landingPosition);
    for (size_t ring = 0; ring < radii.size(); ++ring) {
        // The smallest ring that holds the point wins: 1.2 is past 0.83 and gives ring 1, and 2.5
        // exactly still gives 2.
        if (distance > radii[ring]) continue;
        if (const auto& effect = hitVfx[ring]) {
            effect->SetActive(false); // or a second hit wouldn't show
            effect->SetActive(true);
        }
        return static_cast<int>(ring);
    }
    return -1;
}

}
