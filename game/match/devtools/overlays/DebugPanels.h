/*
 * Declares components that have no behaviour of their own; DebugBotConfigUI already keeps a list
 * of DebugBotMetricUI.
 */
#pragma once

#include "game/Namespaces.h"

namespace match {

// Reserved for developers' panels to come.

class DebugBotMetricUI : public Component {};
class DebugGearUI : public Component {};
class DebugHiddenModifierUI : public Component {};
class DebugHiddenModifierUIController : public Component {};
class DebugPlayerStatsUI : public Component {};
class DebugPlaytestMenuUIController : public Component {};

}
