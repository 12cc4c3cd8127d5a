#pragma once

#include <functional>
#include <memory>

#include "engine/event/Event.h"
#include "game/ads/EAdFinishedState.h"
#include "game/ads/video/ISAdPlacementData.h"

namespace ads {

/// Whoever brings videos: from one network, or from the best of several.
class IAdMediatorService {
public:
    using Callback = std::function<void(EAdFinishedState)>;

    virtual ~IAdMediatorService() = default;

    virtual bool IsSupported() const = 0;
    virtual bool IsInitialised() const = 0;
    virtual void Init() = 0;
    virtual bool IsAdReady() const = 0;
    virtual void reloadAd() = 0;
    /// One outcome for each call.
    virtual void ShowAdd(std::shared_ptr<ISAdPlacementData> placementData, Callback callback,
                         VideoNetwork::Parameters extraParams) = 0;

    Event<> onAdsReady;
};

}
