#pragma once

#include "apps/phone/ScriptedPhone.h"

/// Prints the longest frames while the event selection opens with 200 events and is scrolled through, and the memory
/// after it has been opened again and again.
void MeasureEventList();

constexpr int ManyEvents = 200;
/// Once the event selection is open.
void ScrollThroughEvents(ScriptedPhone& phone);
