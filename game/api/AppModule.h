#pragma once

#include <string>
#include <string_view>

#include "engine/app/Global.h"
#include "game/api/ServerSettings.h"

namespace api {

/// The addresses of the running environment's servers, and who the app is to them.
///
///     AppModule::GetBaseAPIUrl("user-management/users")
class AppModule {
public:
    static inline Global<ServerSettings> Settings{&ServerSettings::Load};

    static std::string GetBaseUrl();
    static std::string GetStaticUrl();
    /// The real-time server, with a slash at the end.
    static std::string GetLSUrl();

    static std::string GetBaseAPIUrl(std::string_view endPoint);
    static std::string GetBaseStaticAPIUrl(std::string_view endPoint);
    /// For a path that begins with its own slash.
    static std::string GetBaseUrlWithoutTrailingSlash(std::string_view endPoint);

    /// A picture that the content names by its path.
    static std::string GetAssetUrl(std::string_view path);

    static std::string GetAppId();
    /// The second part of the app id, in lower case.
    static std::string GetGameId();

    /// An environment without servers of its own uses those of the QA environment.
    static const ServerHosts& GetHosts(Environment environment);
    /// Our API or static-content server: only they may see who is signed in.
    static bool IsOwnServer(std::string_view url);
};

}
