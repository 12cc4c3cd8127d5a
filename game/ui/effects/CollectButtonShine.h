#pragma once

#include "engine/ui/Button.h"
#include "game/Namespaces.h"
#include "game/ui/effects/ButtonEffects_JumpStretchSqueeze.h"
#include "game/ui/effects/ButtonShine.h"

namespace ui {

/// Lets a button hop while there is something to collect, and gleam if there is from the start.
class CollectButtonShine : public ButtonShine {
public:
    Ref<Button> collectButton;
    Ref<ButtonEffects_JumpStretchSqueeze> buttonEffectsJumpStretchSqueeze;
    Ref<SceneObject> disabledBg;

    void OnStart() override;
    void OnFrame() override;

private:
    bool ShouldStartToHop() const;

    bool jumpAnimPlaying_ = false;
};

}
