#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/Json.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace core {

/// In which variant of a test the player is.
struct ServerABTestVariantData {
    /// The test's key.
    std::string VariantName;
    /// 0 plays as everybody did before.
    int32_t VariantNo = 0;
    /// What the features under test read.
    OrderedMap<std::string, Json> Data;
    /// The test is decided: the player no longer takes part.
    bool Winner = false;
};
RECORD(ServerABTestVariantData, VariantName, VariantNo, Data, Winner)

struct ServerABTestVariantDataList {
    std::vector<ServerABTestVariantData> VariantDataList;
};
RECORD(ServerABTestVariantDataList, VariantDataList)

}
