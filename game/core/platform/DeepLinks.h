#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/OrderedMap.h"
#include "game/Namespaces.h"

namespace core {

/// The outside service that tells which links brought a player here, and registers those that he shares.
class DeepLinks {
public:
    using Values = OrderedMap<std::string, std::string>;
    struct Link {
        /// What the link's maker wrote into it.
        Values metadata;
        /// How it was opened; none when the service has nothing about that.
        std::optional<Values> controlParameters;
    };
    /// A link that a player shares.
    struct NewLink {
        std::string canonicalIdentifier;
        Values metadata;
        std::string alias, feature, channel;
    };
    /// Arrives on the main thread; the error is empty when there was none.
    using OnLink = std::function<void(const Link& link, const std::string& error)>;

    virtual ~DeepLinks() = default;
    /// Reports the links that arrive later.
    virtual void Start(OnLink onLink) = 0;
    virtual Link LatestReferringLink() const = 0;
    virtual Link FirstReferringLink() const = 0;
    virtual void RequestShortUrl(const NewLink& link, std::function<void(const std::string& url)> done) = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<DeepLinks>> Current;
};

}
