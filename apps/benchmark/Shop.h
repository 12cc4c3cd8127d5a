#pragma once

/// Prints the longest frames while a shop of 300 items opens and is scrolled through, and the memory of 20 visits.
void MeasureShop();
