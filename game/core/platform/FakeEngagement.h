/*
 * Sends all profile setters through `SetText` into one map, so a test checks a single place.
 * Nothing here raises the campaign events; a test does that itself.
 */
#pragma once

#include "engine/data/OrderedMap.h"
#include "game/core/platform/Engagement.h"

namespace core {

/// Stands in for the service and keeps the profile as texts.
class FakeEngagement : public Engagement {
public:
    // Fixed and custom names share this map and the latest value wins: `SetText("email", ...)`
    // replaces what `SetEmail` stored.
    OrderedMap<std::string, Text> profile;
    bool isEnabled = false;
    // The places of the latest `ShowInApp` only, since each call replaces the list.
    std::vector<std::string> inAppContexts;

    void SetUniqueId(const Text& id) override { SetText("id", id); }
    void SetLastName(const Text& name) override { SetText("last name", name); }
    void SetFirstName(const Text& name) override { SetText("first name", name); }
    void SetEmail(const Text& email) override { SetText("email", email); }
    void SetPhoneNumber(const Text& phone) override { SetText("phone", phone); }
    void SetGender(bool isMale) override { SetText("gender", isMale ? "male" : "female"); }
    void SetText(const std::string& name, const Text& value) override { profile[name] = value; }
    // The number is kept as text, so 2.5 is found as "2.5".
    void SetNumber(const std::string& name, float value) override { SetText(name, fmt::format("{}", value)); }
    void Enable() override { isEnabled = true; }
    void ShowInApp(const std::vector<std::string>& contexts) override { inAppContexts = contexts; }
};

}
