#pragma once

/// Prints what it costs to scroll through 200 champs on the market.
void MeasureMarket();
