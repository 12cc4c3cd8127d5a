#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace shop {

/// What a chest may hold, and its chance, both as they are shown.
struct DropRateDto {
    Text Name, DropRate;
};
RECORD(DropRateDto, (Name, "name"), (DropRate, "dropRate"))

}
