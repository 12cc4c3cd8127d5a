#pragma once

#include "game/Namespaces.h"

namespace match {

/// Gives a racket a bright colour and a pale one by chance: its first two materials.
class RacketRandomizer : public Component {
public:
    void OnCreated() override;
};

}
