/*
 * Keeps trajectoryConfig and the text fields in step: each setter changes the config and then
 * rewrites the fields from it.
 */
#include "game/match/devtools/playground/TrajectoryPlayground.h"

#include "engine/text/Parse.h"
#include "game/match/devtools/playground/PlaygroundPlayer.h"
#include "game/match/scene/FingerTrail.h"

namespace match {

void TrajectoryPlayground::OnCreated() {
    fingerTrail->SetEnabled(true);
    UpdateInputs();
}

void TrajectoryPlayground::SetServing(bool serving) {
    // Switching serves off again leaves the height at 2 until another is typed.
    if (serving) trajectoryConfig.BallHeight = 2;
    trajectoryConfig.Serving = serving;
    UpdateInputs();
}

void TrajectoryPlayground::UpdateInputs() {
    swipeDistance->SetTextSilently(ToText(trajectoryConfig.DragDistance));
    swipeTime->SetTextSilently(ToText(trajectoryConfig.DragTime));
    ballHeight->SetTextSilently(ToText(trajectoryConfig.BallHeight));
    handedStat->SetTextSilently(ToText(trajectoryConfig.HandedStat));
    trajectoryConfig.Target = target->transform.Position();
}

void TrajectoryPlayground::Read(const std::string& text, float& figure) {
    // Text that doesn't parse keeps the old figure, which UpdateInputs then puts back into the
    // field.
    figure = Parse<float>(text).value_or(figure);
    UpdateInputs();
}

void TrajectoryPlayground::Simulate() {
    // The marker may have moved since the fields were last written.
    trajectoryConfig.Target = target->transform.Position();
    player->Simulate();
}

}
