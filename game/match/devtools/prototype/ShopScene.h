#pragma once

namespace match {

/// Where the old game's players are bought and chosen.
void FillMannequinShop();

}
