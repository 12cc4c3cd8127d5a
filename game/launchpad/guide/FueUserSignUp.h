#pragma once

#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Opens the sign-up at the moment that the step's settings name: before or after the lesson, after the first match, or
/// after so many matches.
class FueUserSignUp : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_user_signup";

    FueUserSignUp() : LobbyStep(StepName, {.shows = Shows::Nothing}) {}

protected:
    bool IsWanted() override;
    void OnSilentRun() override;

private:
    bool HasPlayedEnough();

    std::string triggerCondition_;
    int64_t totalMatchesPlayed_ = 0;
    /// When to ask for them again.
    double nextRequest_ = 0;
};

}
