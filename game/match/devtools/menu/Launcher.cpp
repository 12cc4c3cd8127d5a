/*
 * Hands the start of a normal match to the game manager.
 */
#include "game/match/devtools/menu/Launcher.h"

#include "game/match/scene/GameManager.h"

namespace match {

void Launcher::GameReady() { (*GameManager::Instance)->PlayersReady(GameMode::Normal, {}); }

}
