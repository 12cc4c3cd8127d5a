/*
 * Prepares a test app for API tests: services, a signed-in user with made-up tokens, a server key
 * and remote settings. The fixture's constructor starts the services after its members exist, so
 * the app is ready by then.
 */
#include "tests/support/ApiTest.h"

#include "engine/crypto/Bytes.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/JwtUser.h"
#include "game/authentication/Register.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/authentication/UserService.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/time/TimeUtility.h"

using namespace engine;
using namespace core;
using namespace authentication;

void StartServices() {
    GameServices::Init();
    Register();
    SceneObject::Make()->Add<GameConfigManager>();
    SceneObject::Make()->Add<api::NetworkManager>();
}

std::string MakeToken(int64_t seconds, bool isRefreshToken, std::string mark) {
    JwtUser user{.userId = "42", .rt = isRefreshToken};
    Json payload = Json().Set("exp", TimeUtility::GetServerTime() + seconds).Set("jwtUser", WriteJson(user));
    // Only the middle part carries data; head and signature are fixed text. Negative seconds make
    // an expired token: -60 sets exp a minute ago. The mark tells apart tokens that are otherwise
    // equal.
    return "head." + Base64UrlEncode(payload.ToString()) + ".signature" + mark;
}

NewJwtDto MakeTokens(int64_t seconds, std::string mark) {
    return {"access" + mark, MakeToken(seconds, false, mark), MakeToken(1'000'000, true, mark)};
}

void SignIn(const NewJwtDto& tokens) {
    auto appUser = std::make_shared<AppUser>();
    appUser->user->id = "42";
    // One day ago, in milliseconds, whereas token times are in seconds.
    appUser->createdAt = (TimeUtility::GetServerTime() - 86'400) * 1000;
    UserService::SaveUser(appUser);
    UserService::SaveRenewedJwtDto(tokens);
}

ApiTest::ApiTest() {
    StartServices();
    // The lambda holds its own copy of the key, so it doesn't refer to the fixture.
    UserEncryptedKey::GetServerPublicKey = [key = serverKey] { return key.PublicKey(); };
}

size_t ApiTest::CountCalls(std::string_view url) const {
    // Matches part of the URL, so "/user" also counts "/user/1".
    return std::ranges::count_if(app.web.requests,
                                 [&](const WebRequest& request) { return Contains(request.url, url); });
}

void ApiTest::LoadRemoteSettings(const OrderedMap<std::string, std::string>& values) {
    // The values must be in place before Initialize; the app then steps after each request to let
    // its work run.
    FakeCloudPlatform::Use()->settings.fetched = values;
    FirebaseManager::Instance()->Initialize();
    app.Step(0.01);
    GameServices::RemoteConfig().LoadRemoteConfig({}, {});
    app.Step(0.01);
}
