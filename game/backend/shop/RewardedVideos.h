#pragma once

#include "game/ads/video/WatchedVideo.h"
#include "game/backend/Backend.h"

namespace backend {

class AdLadder;
class LiveSales;
class Shop;
class Spinner;

/// Pays for watched videos, once for each, by the parameters that the phone has given them.
class RewardedVideos : public Service {
public:
    explicit RewardedVideos(Backend& backend);

private:
    void Pay(const std::string& userId, const ads::WatchedVideo& video);

    Shop& shop_;
    AdLadder& ladder_;
    Spinner& spinner_;
    LiveSales& liveSales_;
};

}
