#pragma once

#include "game/ui/layout/SafeAreaManager.h"

namespace match {

/// Keeps the match's panels clear of notches and rounded corners. It leaves the strip beside them empty.
class SafeAreaManager : public ui::SafeAreaManager {};

}
