#pragma once

#include "game/Namespaces.h"

namespace match {

/// Starts a match of two harnesses, through a match server.
class Launcher : public Component {
public:
    void Connect() { GameReady(); }
    void GameReady();
};

}
