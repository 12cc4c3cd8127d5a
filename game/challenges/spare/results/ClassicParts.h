#pragma once
// What the platform's result screens are put together from.

#include "game/challenges/spare/results/ButtonView.h"
#include "game/challenges/spare/results/ChallengeProgressView.h"
#include "game/challenges/spare/results/ResultProgressView.h"

namespace battle {

// Both around the middle of the room, which they take in turn.
Ref<ResultProgressView> MakeProgressView(SceneObject& room);
Ref<results::ChallengeProgressView> MakeChallengeView(SceneObject& room);

ButtonView MakeButtonView(SceneObject& parent, const char* text, Color color);
/// With the bar of its countdown.
ButtonView MakeNewMatchView(SceneObject& column);

}
