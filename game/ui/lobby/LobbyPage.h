#pragma once

#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace launchpad {

/// An empty page of the lobby's strip. Whoever fills it adds a `LaunchpadtabBase` to its root.
struct LobbyPage {
    /// What the lobby's header and footer cover of the safe area.
    static constexpr float HeaderHeight = 200, FooterHeight = 140;

    /// It fills the screen.
    SceneObject& root;
    /// A column between header and footer.
    SceneObject& body;
    /// Behind the page. The champs are seen where it is clear.
    Ref<Image> ground;

    // For the page to set.

    /// Where a tap reaches the champ, and a drag spins him.
    Ref<Rect> champArea;
    /// The hands that point at quick play; the lobby switches them on and off.
    std::vector<Ref<SceneObject>> hintHands;
};

/// Below something that fills the screen.
LobbyPage MakeLobbyPage(SceneObject& parent, std::string name);

}
