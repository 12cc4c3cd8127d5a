#pragma once

#include "engine/math/Math.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Rect.h"
#include "game/match/stage/UI_Container_Positioner_Horizontal.h"

namespace match {

class DarizePlayer;

/// The health of one side in a battle: what is lost, what is at stake, and a marker between the two.
class UI_BattleMode_Controller_StaminaBar : public engine::Component {
public:
    // Set by the scene. The fills begin at their lower anchor.

    engine::Ref<engine::Rect> DamageTakenFill, StaminaFill;
    /// The anchor for no loss and for all lost.
    engine::Vec2 MinMaxFill{0, 1};
    engine::Ref<UI_Container_Positioner_Horizontal> positionerContainer, positionerContainerArrow;
    /// How far the marker goes beyond either end; then only its arrow moves on.
    float dmgBufferMax = 0.23f, dmgBufferMin = 0.25f;

    /// The side has its full health now.
    void Initialize(const DarizePlayer& player);
    /// Nothing before `Initialize`.
    void UpdateBarData(int playerPoints, int pointDamage, bool animate);

private:
    void MoveEdge(const engine::Ref<engine::Rect>& fill, engine::TweenHandle& move, float lost, bool animate);
    float Arrow(float position) const;

    bool initialized_ = false;
    float maxPoints_ = 0;
    engine::TweenHandle damageMove_, staminaMove_;
};

}
