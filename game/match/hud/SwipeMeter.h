#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace match {

/// Rings around the finger while it swipes: the outer one runs out with the swipe's time, the inner one grows with the
/// champ's inaccuracy.
class SwipeMeter : public Component {
public:
    /// Shown while its "Active" is true.
    Ref<Animator> indicator;
    Ref<Image> timeLeft, inaccuracy;

    static Ref<SwipeMeter> Make();

    void OnLateFrame() override;
};

}
