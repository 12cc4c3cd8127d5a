/*
 * Switches between the full court and the two service boxes so that at most one area counts,
 * answers whether a point lies in it, and reports the ball's arrival to GameManager.
 */
#include "game/match/scene/BoundsTrigger.h"

#include "game/match/scene/GameManager.h"
#include "game/ui/OptionalParts.h"

namespace match {

void BoundsTrigger::UpdateServeReceive(bool receivingServe, bool left) {
    auto enable = [](const Ref<Collider>& area, bool on) { SetPartEnabled(area, on); };
    enable(fullRange, !receivingServe);
    enable(leftReceive, receivingServe && left);
    enable(rightReceive, receivingServe && !left);
}

bool BoundsTrigger::IsInBounds(Vec3 position) const {
    // The first enabled area decides alone; with none enabled, everything is out.
    for (const Ref<Collider>& area : {fullRange, leftReceive, rightReceive})
        if (area && area->Enabled()) return area->GetBounds().Contains(position);
    return false;
}

void BoundsTrigger::OnTriggerEntered(Collider& other) {
    if (other.Owner().tag == "Ball" && *GameManager::Instance) (*GameManager::Instance)->PlayerBoundsHit();
}

}
