#pragma once

#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/OrderedMap.h"
#include "game/Namespaces.h"

namespace core {

/// The outside service that tells which advertisement an installation came from.
class Attribution {
public:
    struct Settings {
        std::string appToken;
        bool sandbox = false;
        std::string facebookAppId;
        /// Sent with every session.
        OrderedMap<std::string, std::string> sessionParameters;
    };

    virtual ~Attribution() = default;
    virtual void Start(const Settings& settings) = 0;
    virtual bool IsEnabled() const = 0;
    /// Empty while the service has none.
    virtual std::string DeviceId() const = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<Attribution>> Current;
};

}
