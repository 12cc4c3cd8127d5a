/*
 * Keeps the local and remote versions of the static data in two maps that a test can fill and read
 * directly. Once it is installed as the current one, the code under test asks it whether to fetch
 * and tells it what was saved.
 */
#pragma once

#include <map>
#include <memory>
#include <string>

#include "game/gameContent/DataVersions.h"

/// Knows the versions as the static data service will.
class KnownVersions : public gameContent::DataVersions {
public:
    std::map<gameContent::StaticDataTypes, int64_t> local, remote;

    // Replaces the current versions with an empty set, so that nothing known from before keeps a
    // fetch from happening.
    static std::shared_ptr<KnownVersions> Use() {
        auto versions = std::make_shared<KnownVersions>();
        Current = versions;
        return versions;
    }
    bool ShouldFetchFromRemote(gameContent::StaticDataTypes type) const override {
        // A version missing on either side means a fetch, as does any difference, even an older
        // remote one.
        return !local.contains(type) || !remote.contains(type) || local.at(type) != remote.at(type);
    }
    std::string GetLocalVersion(gameContent::StaticDataTypes type) override {
        // An unknown local version reads differently from an unknown remote one, which is "0".
        return local.contains(type) ? std::to_string(local.at(type)) : "-1";
    }
    std::string GetRemoteVersion(gameContent::StaticDataTypes type) const override {
        return remote.contains(type) ? std::to_string(remote.at(type)) : "0";
    }
    void SaveVersionToDisk(gameContent::StaticDataTypes type, int64_t version) override { local[type] = version; }
};
