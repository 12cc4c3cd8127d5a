#pragma once

namespace settings {

/// Makes the settings' and wallets' panels known to the app.
void Register();

}
