#pragma once

#include <functional>
#include <string>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Above a list of champs that is filtered for an event: names the play style that the event demands.
class CharacterFilterHeaderController : public Component {
public:
    static constexpr const char* INFO_TEXT = "{0} is required to play this event.";

    Ref<Label> infoText;

    void Show(const std::string& style, bool triggeredFromQuickPlayButton);
    void Hide();
    /// It gets the flag of the last `Show`.
    void SetOnHideCallback(std::function<void(bool)> callback) { onHide_ = std::move(callback); }

private:
    std::function<void(bool)> onHide_;
    bool triggeredFromQuickPlayButton_ = false;
};

}
