/*
 * Runs a back end inside an app of its own, which can be stopped and started again. Start makes
 * both anew, while home, content, settings and the recorded messages stay in members.
 */
#include "game/backend/LocalBackend.h"

#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "game/backend/UseBackend.h"

namespace backend {

LocalBackend::LocalBackend(std::string home, Backend::Settings settings, std::string content)
    : home_(std::move(home)), content_(std::move(content)), settings_(std::move(settings)) {
    // Captures the caller's own sendSms before replacing it, so a message is recorded and then
    // still passed on.
    settings_.sendSms = [this, send = settings_.sendSms](const Sms& message) {
        sms.push_back(message);
        if (send) send(message);
    };
    Start(App::Find());
}

LocalBackend::~LocalBackend() { Kill(); }

void LocalBackend::Connect() const { UseBackend(dataFolder_); }

void LocalBackend::Kill() {
    if (!backend_) return;
    // Start builds the next back end from settings_, so rules changed while this one ran must be
    // copied back.
    settings_.rules = backend_->GetRules();
    (*app_)([&] { backend_.reset(); });
}

void LocalBackend::Restart() {
    Kill();
    Start(app_.get());
}

void LocalBackend::Start(const App* timeKeeper) {
    auto app = std::make_unique<App>();
    // On a restart timeKeeper is the app that app_ still owns, so its time has to be read before
    // app_ is replaced.
    if (timeKeeper) app->clock.utc = timeKeeper->clock.utc;
    app_ = std::move(app);
    (*app_)([&] {
        Device::Current->home = home_;
        Device::Current->packaged = content_;
        dataFolder_ = Data().Path();
        // Keeps the port the server really got, so that a restart asks for the same one.
        settings_.port = backend_.emplace(settings_).Server().Port();
    });
}

}
