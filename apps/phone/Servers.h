#pragma once

#include "game/backend/LocalBackend.h"

/// A back end in this process, and on request a match server. Unless it shows its whole log, the back end prints only
/// what is wrong, such as an unknown path.
class Servers : public backend::LocalBackend {
public:
    Servers(std::string folder, bool showLog, std::function<void(const backend::Sms&)> sendSms = nullptr);

    /// For phones that connect afterwards. It tells the points of its match.
    void StartMatchServer();
    /// Points the current app, a phone, at both.
    void Connect() const;
    void Step(double seconds);

private:
    std::optional<engine::App> matchServer_;
    uint16_t matchPort_ = 0;
    engine::Subscription listening_;
};
