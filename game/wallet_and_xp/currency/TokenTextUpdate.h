#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// In the token app, writes the real currency's name into the label on its object.
class TokenTextUpdate : public Component {
public:
    bool _useFullName = false;
    /// The label keeps its text, and the name takes the place of "{0}".
    bool _findAndReplace = false;

    void OnStart() override;
};

}
