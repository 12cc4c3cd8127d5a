#pragma once

#include <string>

#include "game/Namespaces.h"

namespace match {

/// Carries a match's result into the next scene.
class RalvantoMatchInfo : public Component {
public:
    bool won = false;
    std::string scoreText;

    /// In place of an earlier result.
    static void Leave(bool won, std::string scoreText);
};

}
