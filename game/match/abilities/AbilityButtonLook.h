#pragma once

#include "game/Namespaces.h"

namespace match {

/// Dims an ability's button whose slot is empty or locked, and shows its badge only behind a number.
class AbilityButtonLook : public Component {
public:
    void OnLateFrame() override;
};

}
