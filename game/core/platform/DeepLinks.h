#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/OrderedMap.h"
#include "game/Namespaces.h"

namespace core {

/// The outside service that tells which links brought a player here.
class DeepLinks {
public:
    using Values = OrderedMap<std::string, std::string>;
    struct Link {
        /// What the link's maker wrote into it.
        Values metadata;
        /// How it was opened; none when the service has nothing about that.
        std::optional<Values> controlParameters;
    };
    /// Arrives on the main thread; the error is empty when there was none.
    using OnLink = std::function<void(const Link& link, const std::string& error)>;

    virtual ~DeepLinks() = default;
    /// Reports the links that arrive later.
    virtual void Start(OnLink onLink) = 0;
    virtual Link LatestReferringLink() const = 0;
    virtual Link FirstReferringLink() const = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<DeepLinks>> Current;
};

}
