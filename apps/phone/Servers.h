#pragma once

#include "game/backend/LocalBackend.h"

/// A back end in this process. Unless it shows its whole log, it prints only what is wrong, such as an unknown path.
class Servers : public backend::LocalBackend {
public:
    Servers(std::string folder, bool showLog, std::function<void(const backend::Sms&)> sendSms = nullptr);

private:
    engine::Subscription listening_;
};
