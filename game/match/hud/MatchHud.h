#pragma once

#include "engine/scene/SceneObject.h"

namespace match {

class EncouragingText;
class GameManager;
class PlayerHUD;

/// Adds what tells the player of a match to the scene: both sides, the umpire's calls, the score and the countdowns.
void MakeMatchHud(GameManager& scene);

/// The picture, texts and bars of one side.
void FillHud(PlayerHUD& hud);

/// Texts that pop up above a champ.
engine::Ref<EncouragingText> MakeEncouragingText(engine::SceneObject& champ, const char* name);

/// Displays let the player's swipes through, but for buttons that work.
void LetTouchesThrough(const engine::SceneObject& display);

}
