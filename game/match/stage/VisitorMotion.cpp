/*
 * Sets the figure's height each frame by its animation number: 1 to 3 jump, 4 sways, and the rest
 * sink.
 */
#include "game/match/stage/VisitorMotion.h"

namespace match {

void VisitorMotion::OnFrame() {
    constexpr int firstHappy = 1, lastHappy = 3, idle = 4;
    constexpr float jump = 0.4f, sway = 0.03f, slump = -0.15f;
    int animation = figure_->Animation();
    float beat = static_cast<float>(Time().GameTime()) * figure_->speed; // each has a speed of its own
    float height = slump;
    if (animation == idle) height = sway * std::sin(2 * beat);
    // The absolute value turns the wave into hops that start from the seat.
    if (animation >= firstHappy && animation <= lastHappy) height = jump * std::abs(std::sin(7 * beat));
    Place().SetLocalPosition({0, height, 0});
}

}
