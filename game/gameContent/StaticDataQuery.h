#pragma once

#include <string>

#include "game/api/QueryUtil.h"
#include "game/gameContent/DataVersions.h"

namespace gameContent {

/// What every request for one of the server's tables says: who asks, and which version the device has.
api::QueryUtil::Pairs StaticDataQuery(StaticDataTypes table, const std::string& countryCode);

}
