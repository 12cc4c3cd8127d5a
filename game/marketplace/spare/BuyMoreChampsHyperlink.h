#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace marketplace {

/// A link to the champs on the marketplace outside the game. It writes itself into the `OpenTextHyperlink` beside it.
class BuyMoreChampsHyperlink : public Component {
public:
    static constexpr const char *LINK_TEXT = "Buy more\nRalvanto from\n", *LINK_DESC = "OpenSea";

    void OnCreated() override;
};

}
