#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/OrderedMap.h"
#include "engine/date/DateTime.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace core {

/// The cloud platform's remote settings. All callbacks arrive on the main thread.
class CloudSettings {
public:
    enum class Outcome { Completed, Faulted, Cancelled };
    enum class FetchStatus { Success, Failure, Pending };
    enum class FailureReason { None, Throttled, Error };
    struct FetchInfo {
        FetchStatus status = FetchStatus::Pending;
        FailureReason reason = FailureReason::None;
        DateTime time;
        DateTime throttledUntil;
    };
    struct Change {
        /// 0 when there was none.
        int error = 0;
        std::string errorName;
        std::vector<std::string> updatedKeys;
    };

    virtual ~CloudSettings() = default;

    virtual void SetDefaults(const OrderedMap<std::string, std::string>& values, std::function<void()> done) = 0;
    /// Past any cache. `LastFetch` tells how it went.
    virtual void Fetch(std::function<void(Outcome)> done) = 0;
    virtual FetchInfo LastFetch() const = 0;
    /// From now on the fetched values are read.
    virtual void Activate(std::function<void()> done) = 0;
    /// The activated value, else the default, else empty.
    virtual std::string Value(std::string_view key) const = 0;

    /// The service has newer values, ready to be activated.
    Event<const Change&> OnChange;
};

}
