#pragma once

#include "apps/phone/Steps.h"

namespace launchpad {
class EventModeSelectCard;
}

/// From the home page: opens the list, and scrolls until the card of this event is in sight.
engine::Ref<launchpad::EventModeSelectCard> FindInList(ScriptedPhone& phone, const std::string& name);
/// The same, and taps its button.
void PlayFromList(ScriptedPhone& phone, const std::string& name);
