/*
 * Sets up what the app's services need for a player with the id 42, and lets a test set remote
 * values and read the last request. The remote settings are registered before the managers are
 * made.
 */
#include "tests/support/SignedInPlayer.h"

#include "game/api/NetworkManager.h"
#include "game/authentication/UserService.h"
#include "game/common/lifetime/ServiceLocator.h"
#include "game/common/remoteconfig/EngineRemoteConfigService.h"
#include "game/core/configuration/GameConfigManager.h"

using namespace engine;

SignedInPlayer::SignedInPlayer() {
    common::ServiceLocator::Instance().Register<common::IRemoteConfigService>(
        std::make_shared<common::EngineRemoteConfigService>());
    SceneObject::Make()->Add<core::GameConfigManager>();
    SceneObject::Make()->Add<api::NetworkManager>();
    auto appUser = std::make_shared<authentication::AppUser>();
    appUser->user->id = "42";
    authentication::UserService::SaveUser(appUser);
}

void SignedInPlayer::SetRemote(std::string_view key, std::string_view json) {
    // Takes JSON, so a text needs its own quotes.
    common::EngineSettings::Current->values.Set(key, Json::Parse(json));
}

std::string SignedInPlayer::LastCall() const {
    // Needs at least one request.
    const WebRequest& request = app.web.requests.back();
    size_t at = request.url.find("/users/42/");
    // The 10 is the length of "/users/42/": a GET to ".../users/42/friends" reads "GET friends".
    // Other addresses stay whole.
    return request.method + " " + (at == std::string::npos ? request.url : request.url.substr(at + 10));
}
