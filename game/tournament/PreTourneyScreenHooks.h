#pragma once

#include <functional>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/ui/TouchReceiver.h"
#include "game/ui/panel/UiPage.h"

namespace tournament {

/// The statics of the screen before a tournament, which derives from this: what it shares with its tabs and with the
/// champ screens that are opened from it.
struct PreTourneyScreenHooks {
    /// Set by whoever wants the player back; going back runs it once.
    static inline Global<std::function<void()>> OnPreTourneyBackClicked;
    /// The lobby opens the champ screen without the event's filter: the page, what runs when it opens and closes, a
    /// flag.
    static inline Global<Event<UiPage, const std::function<void()>&, const std::function<void(bool)>&, bool>>
        OnShowUnFilteredCharacterInfoPanel;
    static inline Global<Event<>> OnUnFilteredCharacterInfoPanelOpen, OnFilteredCharacterInfoPanelOpen;
    static inline Global<Event<bool>> OnUnFilteredCharacterInfoPanelClose, OnFilteredCharacterInfoPanelClosed;
    static inline Global<Event<>> OnLoadoutClicked;
    /// The screen's, once it has started.
    static inline Global<Ref<TouchReceiver>> graphicRaycaster;

    /// The screen takes touches until a champ screen really opens.
    static void PlayerLoadoutClicked() { (*OnLoadoutClicked)(); }
    static void SetGraphicRaycaster(bool enabled) {
        if (*graphicRaycaster) (*graphicRaycaster)->SetEnabled(enabled);
    }
};

}
