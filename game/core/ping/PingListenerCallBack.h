#pragma once

#include "engine/net/Pinger.h"
#include "game/Namespaces.h"
#include "game/core/ping/CustomPingResponse.h"

namespace core {

/// Sums up a series of pings and fills in its record.
class PingListenerCallBack : public PingListener {
public:
    PingListenerCallBack(int totalCount, std::shared_ptr<CustomPingResponse> customPingResponse)
        : totalCount_(totalCount), customPingResponse_(std::move(customPingResponse)) {}

    void onPing(int64_t timeMs, int count) override;
    /// Ends the series without a time.
    void onPingException(const std::string& exception, int count) override;

private:
    void Finish(int32_t time);

    int64_t sumServerPingTime_ = 0;
    int countGotValidPing_ = 0;
    const int totalCount_;
    const std::shared_ptr<CustomPingResponse> customPingResponse_;
};

}
