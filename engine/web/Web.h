#pragma once

#include <memory>

#include "engine/app/Global.h"
#include "engine/web/WebClient.h"

namespace engine {

/// The app's network, set by the program or the test at its start: `Web->Send({.url = address}, ...)`.
inline Global<std::unique_ptr<WebClient>> Web;

}
