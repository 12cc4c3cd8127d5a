#pragma once

#include "game/Namespaces.h"
#include "game/common/gameInteraction/NullPellmarGameMessageListener.h"

namespace match {

class GameOverScreen;
class HarnessControls;

/// Stands for the app that hosts a match: names the players, hears how it ended, and shows that.
class HarnessHost : public Component, public gameInteraction::NullPellmarGameMessageListener {
public:
    Ref<GameOverScreen> gameOver;

    void OnCreated() override;
    void OnGamePlayEnded(int score) override;
};

}
