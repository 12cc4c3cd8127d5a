#pragma once

/// Prints how long the inventory's frames take with 100 champs: when it opens, and while the player scrolls.
void MeasureInventory();
