/*
 * Builds server addresses from Settings and the running environment, which is looked up at each
 * call. Paths are joined to the base URLs as plain text, and IsOwnServer compares with those same
 * URLs.
 */
#include "game/api/AppModule.h"

#include "game/core/configuration/GameConfigManager.h"

namespace api {

namespace {

const ServerHosts& RunningHosts() { return AppModule::GetHosts(Config::GetEnvironment()); }

std::string_view Origin(std::string_view url) {
    size_t scheme = url.find("://");
    return scheme == url.npos ? "" : url.substr(0, url.find_first_of("/?#", scheme + 3));
}

}

const ServerHosts& AppModule::GetHosts(Environment environment) {
    const auto& environments = Settings->environments;
    const ServerHosts* found = environments.Find(environment);
    return found ? *found : environments.At(Environment::EnvTypeQa);
}

std::string AppModule::GetBaseUrl() { return RunningHosts().baseUrl; }
std::string AppModule::GetStaticUrl() { return RunningHosts().staticUrl; }
std::string AppModule::GetLSUrl() { return RunningHosts().realTimeUrl; }

std::string AppModule::GetBaseAPIUrl(std::string_view endPoint) { return fmt::format("{}/{}", GetBaseUrl(), endPoint); }
std::string AppModule::GetBaseStaticAPIUrl(std::string_view endPoint) {
    return fmt::format("{}/{}", GetStaticUrl(), endPoint);
}
std::string AppModule::GetBaseUrlWithoutTrailingSlash(std::string_view endPoint) {
    return GetBaseUrl().append(endPoint);
}

std::string AppModule::GetAssetUrl(std::string_view path) {
    return fmt::format("{}/{}/{}/{}", Settings->assetUrl, GetAppId(), Config::GetEnvironmentName(), path);
}

std::string AppModule::GetAppId() { return GameConfigManager::Instance->GetAppId(); }

std::string AppModule::GetGameId() {
    std::vector<std::string> parts = Split(GetAppId(), ".");
    // An id of "a.Bcd.e" gives "bcd"; one without a dot gives an empty string.
    return parts.size() > 1 ? ToLower(parts[1]) : "";
}

bool AppModule::IsOwnServer(std::string_view url) {
    std::string_view origin = Origin(url);
    // Whole origins are compared, so a host that merely begins with ours doesn't match. A base URL
    // set with a path or a final slash would match nothing.
    return !origin.empty() && (origin == GetBaseUrl() || origin == GetStaticUrl());
}

}
