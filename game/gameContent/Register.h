#pragma once

namespace gameContent {

/// Lets the static data answer those who ask for versions, the server's key and the season's values. The program says
/// it once, before the first scene.
void Register();

}
