/*
 * Sways the sign by 0.07 around a height of 2.4 and hides it as long as a ball exists.
 */
#include "game/match/players/ServeSign.h"

#include "engine/render/MeshRenderer.h"
#include "game/match/scene/Ball.h"

namespace match {

void ServeSign::OnLateFrame() {
    constexpr float height = 2.4f, sway = 0.07f, speed = 5;
    Get<MeshRenderer>()->SetEnabled(!*Ball::Instance);
    Place().SetLocalPosition({0, height + sway * std::sin(speed * static_cast<float>(Time().GameTime())), 0});
}

}
