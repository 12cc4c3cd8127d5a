#pragma once

#include "engine/ui/Shadow.h"

namespace engine {

/// A shadow to all sides.
class Outline : public Shadow {};

}
