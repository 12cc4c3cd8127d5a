#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace match {

/// Starts a match server in this app, and says where it is.
class HarnessServer : public Component {
public:
    Ref<Label> sign;

    void OnStart() override;
};

}
