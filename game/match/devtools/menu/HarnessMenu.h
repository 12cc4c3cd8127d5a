#pragma once

#include "game/Namespaces.h"

namespace match {

class CharacterSelector;
class GameOverScreen;
class HarnessControls;
class Launcher;
class Preloader;

// The screens of the harness. Both are inactive at first.

/// `preloader` is for the button that makes this app a match server.
Ref<CharacterSelector> MakeHarnessMenu(const Ref<Launcher>& launcher, const Ref<Preloader>& preloader);
Ref<GameOverScreen> MakeGameOver(const Ref<Launcher>& launcher, const Ref<HarnessControls>& controls);

}
