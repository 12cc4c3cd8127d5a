#pragma once

#include "game/inventory/champ/info/CharacterInfo.h"

namespace character {

/// Builds the "Info" tab into a column, and what covers the screen with it into `screen`.
Ref<CharacterInfo> MakeInfoTab(SceneObject& column, SceneObject& screen);

}
