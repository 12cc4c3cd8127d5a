#pragma once

#include "engine/ui/Button.h"
#include "game/Namespaces.h"

namespace match {

class CheatHUD;
class DebugBotConfigUI;
class DebugOptions;

// The developers' displays over a match.

Ref<CheatHUD> MakeCheats();
/// Opened by this button.
Ref<DebugBotConfigUI> MakeBotChoice(const Ref<Button>& openButton);
/// Below a button that shows and hides them.
Ref<DebugOptions> MakeStats(SceneObject& parent, const Ref<Button>& toggle);

}
