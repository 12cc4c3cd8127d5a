/*
 * Implements the scripted side of the cloud fakes: requests are counted or stored at once, and
 * their callbacks go through the app's job queue with a copy of the scripted answer.
 */
#include "game/core/platform/FakeCloudPlatform.h"

namespace core {

namespace {

void Keep(std::vector<std::string>& latest, std::string_view text) {
    constexpr size_t most = 1000;
    // At 1000 entries the oldest is dropped first, so the list never grows beyond that.
    if (latest.size() == most) latest.erase(latest.begin());
    latest.emplace_back(text);
}

}

std::shared_ptr<FakeCloudPlatform> FakeCloudPlatform::Use() {
    auto fake = std::dynamic_pointer_cast<FakeCloudPlatform>(*CloudPlatform::Current);
    // A fake that is already in place is kept, with all that was scripted and recorded in it.
    if (!fake) CloudPlatform::Current = fake = std::make_shared<FakeCloudPlatform>();
    return fake;
}

void FakeCloudPlatform::CheckDependencies(std::function<void(DependencyStatus)> done) {
    ++checks;
    App::Current().jobs.Post([done, status = status] { done(status); });
}

void FakeCloudPlatform::FakeSettings::Answer(std::function<void()> done) {
    // While `silent` is set the callback is dropped, not postponed: clearing the flag later
    // doesn't bring it back.
    if (!silent) App::Current().jobs.Post(std::move(done));
}

void FakeCloudPlatform::FakeSettings::SetDefaults(const Values& values, std::function<void()> done) {
    defaults = values;
    Answer(std::move(done));
}

void FakeCloudPlatform::FakeSettings::Fetch(std::function<void(Outcome)> done) {
    ++fetches;
    Answer([done, outcome = outcome] { done(outcome); });
}

void FakeCloudPlatform::FakeSettings::Activate(std::function<void()> done) {
    // Takes effect at once, even when `silent` withholds the callback. The whole set is replaced,
    // so a key missing from `fetched` falls back to its default.
    active = fetched;
    Answer(std::move(done));
}

std::string FakeCloudPlatform::FakeSettings::Value(std::string_view key) const {
    const std::string* value = active.Find(key);
    return value ? *value : defaults.Get(key);
}

void FakeCloudPlatform::FakeCrashReporter::Log(std::string_view line) { Keep(lines, line); }

void FakeCloudPlatform::FakeCrashReporter::Record(std::string_view exception) { Keep(exceptions, exception); }

}
