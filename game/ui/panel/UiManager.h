#pragma once

#include "engine/app/Global.h"
#include "engine/data/Text.h"
#include "engine/event/Event.h"
#include "game/ui/panel/UiPage.h"

namespace ui {

/// Which page the player is on and where they came from. Screens write it; analytics and the header read it.
class UiManager {
public:
    static inline Global<UiPage> CurrentUiPage;
    static inline Global<UiPage> PreviousUiPage;
    /// What opened the current screen, in its own words.
    static inline Global<Text> TriggerSource;
    /// With the current page, then the previous one.
    static inline Global<Event<UiPage, UiPage>> OnCurrentPageChangedEvent;
    static inline Global<bool> IsPopupActive;

    static void SetUiPage(UiPage pageId);
    static void SetPopupActive(bool isActive) { IsPopupActive = isActive; }
};

}
