#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/core/configuration/Config.h"

namespace api {

/// The servers of one environment: HTTPS origins, the real-time one with a slash at its end.
struct ServerHosts {
    std::string baseUrl;
    std::string staticUrl;
    std::string realTimeUrl;
};
RECORD(ServerHosts, baseUrl, staticUrl, realTimeUrl)

/// Where the servers are and how the app recognises them. Ships in the file "settings/servers.json".
struct ServerSettings {
    OrderedMap<Environment, ServerHosts> environments;
    /// The HTTPS origin of the content's pictures, for all environments.
    std::string assetUrl;
    /// Servers whose address contains this must own one of the keys below.
    std::string pinnedDomain;
    /// RSA public keys (PKCS#1, DER) as upper-case hexadecimal text.
    std::vector<std::string> pinnedKeys;

    static ServerSettings Load();
};
RECORD(ServerSettings, environments, assetUrl, pinnedDomain, pinnedKeys)

}
