/*
 * Turns points and pending damage into two fill edges and a marker between them. The points at
 * Initialize become the full scale, and later updates are shown as fractions of it.
 */
#include "game/match/hud/UI_BattleMode_Controller_StaminaBar.h"

#include "engine/tween/Tween.h"
#include "game/match/simulation/DarizePlayer.h"

namespace match {

void UI_BattleMode_Controller_StaminaBar::Initialize(const DarizePlayer& player) {
    maxPoints_ = static_cast<float>(player.points());
    if (positionerContainer) positionerContainer->Initialize(0, maxPoints_);
    if (positionerContainerArrow) positionerContainerArrow->Initialize(0, 1);
    initialized_ = true;
    // Comes last, because an update returns early until the scale and the flag are set.
    UpdateBarData(player.points(), 0, false);
}

void UI_BattleMode_Controller_StaminaBar::UpdateBarData(int playerPoints, int pointDamage, bool animate) {
    if (!initialized_ || maxPoints_ <= 0) return;
    float lost = 1 - static_cast<float>(playerPoints) / maxPoints_;
    float taken = Clamp01(lost);
    float atStake = Clamp01(static_cast<float>(pointDamage) / maxPoints_ + lost);
    // With 60 of 100 points left and 20 at stake, taken is 0.4 and atStake 0.6, so the marker
    // stands at 0.5. With nothing lost or at stake it is at -0.23.
    float position = Lerp(-dmgBufferMax, 1 + dmgBufferMax, (taken + atStake) / 2);
    if (positionerContainer) positionerContainer->SetCurrentValue(position * maxPoints_);
    if (positionerContainerArrow) positionerContainerArrow->SetCurrentValue(Arrow(position));
    MoveEdge(StaminaFill, staminaMove_, atStake, animate);
    MoveEdge(DamageTakenFill, damageMove_, taken, animate);
}

/// In the middle as long as the marker itself can move.
float UI_BattleMode_Controller_StaminaBar::Arrow(float position) const {
    // Half way into the buffer, at -0.115, the arrow stands at 0.25.
    if (position < 0) return Lerp(0.5f, 0, std::abs(position / dmgBufferMax));
    if (position > 1) return Lerp(0.5f, 1, std::abs((position - 1) / dmgBufferMin));
    return 0.5f;
}

void UI_BattleMode_Controller_StaminaBar::MoveEdge(const Ref<Rect>& fill, TweenHandle& move, float lost, bool animate) {
    if (!fill) return;
    Vec2 edge(Lerp(MinMaxFill.x, MinMaxFill.y, lost), fill->anchorMin.y);
    // An earlier tween would go on writing the same anchor, over the new edge.
    move.Kill();
    if (animate)
        move = Tween::AnchorMin(fill, edge, 0.5).Ease(Ease::InOutExpo);
    else
        fill->anchorMin = edge;
}

}
