#pragma once

#include <optional>
#include <string>

#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace gameContent {

struct DataVersionsDto {
    using Versions = OrderedMap<std::string, int64_t>;

    /// By the names of `StaticDataTypes`.
    std::optional<Versions> staticDataVersions;
    /// The server's RSA key, Base64 of its DER form.
    std::string publicKey;
};
RECORD(DataVersionsDto, staticDataVersions, publicKey)

}
