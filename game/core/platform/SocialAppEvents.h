#pragma once

#include <functional>
#include <memory>
#include <string>
#include <variant>

#include "engine/app/Global.h"
#include "engine/data/OrderedMap.h"
#include "game/Namespaces.h"

namespace core {

/// The social network's service that counts what players do who came by its advertisements.
class SocialAppEvents {
public:
    using Params = OrderedMap<std::string, std::variant<std::string, float, int>>;

    virtual ~SocialAppEvents() = default;
    virtual bool IsInitialized() const = 0;
    virtual void Initialize(std::function<void()> done) = 0;
    virtual void ActivateApp() = 0;
    virtual void LogAppEvent(const std::string& name, const Params& params) = 0;
    virtual void LogPurchase(float amount, const std::string& currency, const Params& params) = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<SocialAppEvents>> Current;
};

}
