/*
 * Gives Current its starting value, a FakeVideoNetwork built by the lambda.
 */
#include "game/ads/video/VideoNetwork.h"

#include "game/ads/video/FakeVideoNetwork.h"

namespace ads {

Global<std::shared_ptr<VideoNetwork>> VideoNetwork::Current{
    []() -> std::shared_ptr<VideoNetwork> { return std::make_shared<FakeVideoNetwork>(); }};

}
