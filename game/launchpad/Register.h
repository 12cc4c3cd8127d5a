#pragma once

namespace launchpad {

/// Makes the main-menu scene and its panels known to the app.
void Register();

}
