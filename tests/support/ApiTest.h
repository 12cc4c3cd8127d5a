#pragma once

#include "engine/web/FakeWebClient.h"
#include "game/authentication/NewJwtDto.h"
#include "game/bi/FakeStrellBi.h"
#include "tests/support/ServerKey.h"
#include "tests/support/Test.h"

/// What a program has ready before it calls a server: in the current app.
void StartServices();

/// A token that lives so many seconds from now.
std::string MakeToken(int64_t seconds, bool isRefreshToken = false, std::string mark = "");
authentication::NewJwtDto MakeTokens(int64_t seconds, std::string mark = "");

/// Signs the user "42" in, a guest unless something is changed.
void SignIn(const authentication::NewJwtDto& tokens = MakeTokens(3600));

/// A phone with its services, a scripted server and the server's key.
class ApiTest : public testing::Test {
protected:
    ApiTest();

    size_t CountCalls(std::string_view url) const;
    /// Keys are in lower case.
    void LoadRemoteSettings(const engine::OrderedMap<std::string, std::string>& values);

    engine::TestApp app;
    std::shared_ptr<bi::FakeStrellBi> analytics = bi::FakeStrellBi::Use();
    ServerKey serverKey;
};
