#pragma once

#include "apps/phone/ScriptedPhone.h"

/// Prints what it costs to scroll through 200 champs on the market.
void MeasureMarket();

/// From any page of the lobby. It then has 200 champs.
void OpenLargeMarket(ScriptedPhone& phone);
void ScrollThroughMarket(ScriptedPhone& phone);
