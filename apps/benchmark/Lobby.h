#pragma once

/// Prints the longest frames while the lobby opens, and while its contest page builds 50 cards.
void MeasureLobby();
