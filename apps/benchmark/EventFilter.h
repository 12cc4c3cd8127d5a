#pragma once

/// Prints how long it takes to find a player's events among 500 that each have a rule and a lock.
void MeasureEventFilter();
