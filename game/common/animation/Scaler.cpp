/*
 * Brings its object to `finalScale` over `duration`, first ending the object's running tweens;
 * rewinding sets the start scale at once.
 */
#include "game/common/animation/Scaler.h"

#include "engine/tween/Tween.h"

namespace common {

void Scaler::Play() {
    Tween::Kill(&Owner());
    Tween::Scale(this, finalScale, duration).Ease(ease);
}

void Scaler::Rewind() { Place().SetLocalScale(intialScale); }

}
