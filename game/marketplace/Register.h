#pragma once

namespace marketplace {

/// Makes the market's popups known.
void Register();

}
