#pragma once

#include "game/Namespaces.h"

namespace match {

class EnvironmentManager;
class Referees;
class VisitorSpawner;

/// The ground, the lines, the net and the boards, and how each kind of court colours them.
void FillCourt(EnvironmentManager& environment);
/// Behind both baselines: an upright phone sees little to the sides.
void FillStands(VisitorSpawner& crowd);
void FillReferees(Referees& team);

}
