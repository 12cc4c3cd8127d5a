#pragma once

#include "apps/phone/ScriptedPhone.h"

/// Prints the longest frames while a shop of 300 items opens and is scrolled through, and the memory of 20 visits.
void MeasureShop();

/// With 300 copies of the items that the back end sells. Before it opens.
void FillShop();
void ScrollThroughShop(ScriptedPhone& phone);
