#pragma once
// What nearly every file of the game uses, precompiled. Each feature has a namespace of its own and sees the engine,
// the common kit, the core services, analytics and the widgets without naming them.

#include "engine/Engine.h"
#include "engine/data/Decimal.h"
#include "engine/data/Enum.h"
#include "engine/data/Json.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "engine/text/Fill.h"
#include "game/Namespaces.h"
#include "game/common/logging/CustomLogger.h"
