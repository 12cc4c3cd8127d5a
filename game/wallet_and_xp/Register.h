#pragma once

namespace wallet_and_xp {

/// Gives the wallet, the level and the ratings their place in the start-up, and answers what other features ask about
/// them. The program says it once, before the first scene.
void Register();

}
