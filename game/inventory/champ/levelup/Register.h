#pragma once

namespace character {

/// The templates of a champ's upgrade, and what results tell of it.
void RegisterUpgrade();

}
