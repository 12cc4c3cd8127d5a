#pragma once
// The precompiled header: what nearly every file of the game uses. Keep it small and stable.

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include <fmt/format.h>

#include "engine/app/App.h"
#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "engine/event/WhileAlive.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/routine/Operation.h"
#include "engine/routine/Routines.h"
#include "engine/routine/Waits.h"
#include "engine/scene/Clone.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
