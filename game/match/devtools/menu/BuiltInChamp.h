#pragma once

#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace match {

/// A champ for matches without an account. Each call makes another record.
character::Item MakeBuiltInChamp();

}
