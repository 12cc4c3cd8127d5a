#pragma once
// What the screens for developers have in common.

#include <string>

#include "engine/scene/Scenes.h"
#include "game/ui/build/Build.h"

namespace match {

/// Their hue, see `AreaHue`.
constexpr float ToolHue = -95;
/// A touch on this layer is none on the court.
constexpr int ToolLayer = 9;

/// For a button.
template <const char* const& name>
void OpenScene() {
    Scenes::Load(name);
}

/// A page whose arrow leads back to the harness. Without a ground what lies behind it is seen.
Page MakeToolPage(std::string title, bool ground = true);

/// A card at the lower edge of the screen, over a match.
struct ToolCard {
    SceneObject &root, &body;
    Ref<Button> close;
};
ToolCard MakeToolCard(std::string title);

}
