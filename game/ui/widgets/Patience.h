#pragma once

namespace ui {

/// Seconds after which a server that doesn't answer holds the player no longer. What he has paid for comes all the
/// same.
constexpr float Patience = 10;

}
