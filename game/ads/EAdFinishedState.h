#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace ads {

/// How the request for a video ended. The server books the reward; only `Finished` means that one comes.
ENUM(EAdFinishedState, AdsNotInitialized, AdsNotAvailable, AdsNotAvailableRewarded, NoContent, Interrupted, Finished,
     AdsFailedToLoad)

/// Seconds that the server may take to book what a watched video pays.
constexpr double BookingTime = 10;

}
