/*
 * Switches colliders so that taps count only where the moment allows. UpdateTouchable works out
 * the zones and records them. DisableMovement and SetBullseyeMode apply an empty set without
 * touching the record, so EnableMovementOnUnpause can put the last recorded zones back.
 */
#include "game/match/scene/PlayerMoveAcceptor.h"

#include "game/ui/OptionalParts.h"

namespace match {

namespace {

void Switch(const Ref<Collider>& zone, bool on) { SetPartEnabled(zone, on); }

}

void PlayerMoveAcceptor::Apply(Zones zones) {
    Switch(fullRange, zones.full);
    Switch(serveRight, zones.right);
    Switch(serveLeft, zones.left);
    Switch(serveReceive, zones.receive);
}

void PlayerMoveAcceptor::UpdateTouchable(bool serving, bool left, bool receivingServe) {
    recorded_ = {!serving && !receivingServe, serving && !left, serving && left, receivingServe && !serving};
    Apply(recorded_);
    Switch(bullseyeMode, false);
}

void PlayerMoveAcceptor::DisableMovement() { Apply({}); }
void PlayerMoveAcceptor::EnableMovementOnUnpause() { Apply(recorded_); }

void PlayerMoveAcceptor::SetBullseyeMode() {
    Apply({});
    Switch(bullseyeMode, true);
}

}
