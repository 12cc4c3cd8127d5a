#pragma once

#include <vector>

#include "game/bi/StrellBi.h"

namespace bi {

/// Stands in for the analytics library and remembers what it was told. Its time is the clock's `analytics`.
///
///     auto analytics = FakeStrellBi::Use();
///     shareButton->onClick();
///     EXPECT_THAT(analytics->Sent(), ElementsAre("share str_field0=click str_field1=AB12 int_field0=3"));
class FakeStrellBi : public StrellBi {
public:
    /// The current app's, for a test to read.
    static std::shared_ptr<FakeStrellBi> Use();

    /// The latest ones.
    std::vector<Event> events;
    /// The events as lines: the name, then the texts, whole numbers and fractions, each by key.
    std::vector<std::string> Sent() const;

    struct CommonParam {
        std::string value;
        bool sendToServer = false;
        bool operator==(const CommonParam&) const = default;
    };
    std::map<std::string, CommonParam> commonParams;
    std::string appId, identifier, userId, partnerDeviceId;
    bool logsEnabled = false;

    void Initialise(const std::string& id, const std::string&, bool, bool) override { appId = id; }
    void SetAppSpecificIdentifier(const std::string& id) override { identifier = id; }
    void SetStrellUserId(const std::string& id) override { userId = id; }
    void SetPartnerDeviceId(const std::string& id) override { partnerDeviceId = id; }
    void AddCommonParam(const std::string& key, const std::string& value, bool sendToServer) override {
        commonParams[key] = {value, sendToServer};
    }
    void LogCustomEvent(const Event& event) override;
    int64_t GetCurrentTime() override;
    void EnableLogs(bool enabled) override { logsEnabled = enabled; }
};

}
