/*
 * Turns events and purchases into lines of text, kept in `told` in the order of the calls, so a
 * test can compare plain strings.
 */
#pragma once

#include <vector>

#include "game/core/platform/SocialAppEvents.h"

namespace core {

/// Stands in for the service and writes down what it is told, a line each.
class FakeSocialAppEvents : public SocialAppEvents {
public:
    bool initialized = false;
    std::vector<std::string> told;

    bool IsInitialized() const override { return initialized; }
    // Calls `done` before it returns, so the caller must be ready for the answer when it asks.
    // `done` must not be empty.
    void Initialize(std::function<void()> done) override {
        initialized = true;
        done();
    }
    void ActivateApp() override { told.push_back("activated"); }
    void LogAppEvent(const std::string& name, const Params& params) override { Note(name, params); }
    // An amount of 4.5 in "EUR" with the parameter item set to "gems" is noted as "purchase of 4.5
    // EUR item=gems".
    void LogPurchase(float amount, const std::string& currency, const Params& params) override {
        Note(fmt::format("purchase of {} {}", amount, currency), params);
    }

private:
    void Note(std::string line, const Params& params) {
        for (const auto& [key, value] : params)
            std::visit([&](const auto& held) { line += fmt::format(" {}={}", key, held); }, value);
        told.push_back(std::move(line));
    }
};

}
