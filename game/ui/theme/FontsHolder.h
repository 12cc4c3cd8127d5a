#pragma once

#include <string>

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace ui {

ENUM_WITH_TEXTS(FontType, (REGULAR, "FontAssets/Regular"), (BOLD, "FontAssets/Bold"), (DEMIBOLD, "FontAssets/DemiBold"),
                (MEDIUM, "FontAssets/Medium"), (EXTRABOLD, "FontAssets/ExtraBold"),
                (BOLDOBLIQUE, "FontAssets/BoldOblique"), (DIGITAL, "FontAssets/Digital"))

/// The game's fonts by weight, under the names that labels take.
class FontsHolder {
public:
    static std::string GetFontAsset(FontType type) { return std::string(EnumText(type)); }
};

}
