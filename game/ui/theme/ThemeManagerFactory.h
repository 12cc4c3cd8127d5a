#pragma once

#include "engine/app/Global.h"
#include "engine/object/Ref.h"
#include "game/ui/theme/IThemeManager.h"

namespace ui {

class ThemeManagerFactory {
public:
    /// The one in use, or none.
    static inline Global<Ref<IThemeManager>> Default;
};

}
