#pragma once

#include "game/Namespaces.h"

namespace liveops {

/// Joins the start-up, and tells live-ops what happens in other features. Once in an app.
void Register();

}
