#pragma once

namespace character {

/// The popups in which champs and gear are scrapped.
void RegisterScrapPopups();

}
