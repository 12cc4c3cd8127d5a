#pragma once

#include "apps/phone/ScriptedPhone.h"

/// Before the launch: the back end's events are so many copies of the shipped ones that have one of these placements.
void ServeManyEvents(ScriptedPhone& phone, int count, const std::vector<std::string>& placements);
