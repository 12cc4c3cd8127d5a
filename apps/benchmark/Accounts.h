#pragma once

/// What the back end's books cost with few accounts and with many.
void MeasureAccounts();
