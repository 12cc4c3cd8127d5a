/*
 * Keeps the settings, crash and sign-in fakes as public members and hands out the same objects
 * through the interface, so a test scripts and inspects exactly what the game uses. Values travel
 * from `fetched` to `active` when the game activates them, and `Value` falls back to `defaults`.
 * `Settings` and `Crashes` return references into this object, so they must not outlive it.
 */
#pragma once

#include <string>
#include <vector>

#include "game/Namespaces.h"
#include "game/core/platform/CloudPlatform.h"
#include "game/core/platform/CloudSettings.h"
#include "game/core/platform/CrashReporter.h"
#include "game/core/platform/FakeCloudAuth.h"

namespace core {

/// Stands in for the cloud platform: answers by script in the next frame and remembers what it was told.
///
///     FakeCloudPlatform::Use()->settings.fetched["fue_enabled"] = "true";
class FakeCloudPlatform : public CloudPlatform {
public:
    // `Fetch` only counts and reports `outcome`; it moves no values. With a default of "1" and a
    // fetched "2" for a key, `Value` gives "1" until `Activate` is called and "2" from then on.
    class FakeSettings : public CloudSettings {
    public:
        using Values = OrderedMap<std::string, std::string>;
        /// What the next fetch brings.
        Values fetched;
        Outcome outcome = Outcome::Completed;
        // Independent of `outcome`: a test that plays a failed fetch sets both, or the two
        // disagree.
        FetchInfo info{.status = FetchStatus::Success};
        /// Never answers.
        bool silent = false;
        // Silent fetches count as well, so a test can see that one was asked for though no answer
        // comes.
        int fetches = 0;
        Values defaults;
        // Empty until the first `Activate`; until then `Value` reads `defaults`.
        Values active;

        void SetDefaults(const Values& values, std::function<void()> done) override;
        void Fetch(std::function<void(Outcome)> done) override;
        FetchInfo LastFetch() const override { return info; }
        void Activate(std::function<void()> done) override;
        std::string Value(std::string_view key) const override;

    private:
        void Answer(std::function<void()> done);
    };
    class FakeCrashReporter : public CrashReporter {
    public:
        std::string userId;
        OrderedMap<std::string, std::string> metadata;
        /// The latest ones.
        std::vector<std::string> lines, exceptions;

        void SetUserId(std::string_view id) override { userId = id; }
        // A repeated key keeps only its latest value.
        void SetMetadata(std::string_view key, std::string_view value) override { metadata[std::string(key)] = value; }
        void Log(std::string_view line) override;
        void Record(std::string_view exception) override;
    };

    /// The current app's, for a test to script.
    static std::shared_ptr<FakeCloudPlatform> Use();

    // Copied when `CheckDependencies` is called, so set it before that call.
    DependencyStatus status = DependencyStatus::Available;
    int checks = 0;
    // Only a note that `Shutdown` was called; the fake goes on answering.
    bool isDown = false;
    std::string configuration;
    FakeSettings settings;
    FakeCrashReporter crashes;
    // A test may set it to null to play a platform that can't sign anybody in.
    std::shared_ptr<FakeCloudAuth> auth = std::make_shared<FakeCloudAuth>();

    void LogEverything() override {}
    void CreateApp(std::string_view projectConfiguration) override { configuration = projectConfiguration; }
    void CheckDependencies(std::function<void(DependencyStatus)> done) override;
    CloudSettings& Settings() override { return settings; }
    CrashReporter& Crashes() override { return crashes; }
    std::shared_ptr<CloudAuth> Auth() override { return auth; }
    void Shutdown() override { isDown = true; }
};

}
