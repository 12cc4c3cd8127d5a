/*
 * Lets features join the start-up without the start-up knowing them, through global slots. The
 * fetch slots hold a function that must answer with an HTTP status, and they begin with one that
 * succeeds at once, so a slot nobody fills doesn't hold anything up. The event slots only announce
 * a moment to whoever listens.
 */
#pragma once

#include <cstdint>
#include <functional>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace splash {

/// Where other features take their turn in the start-up.
class StartupHooks {
public:
    /// Answers once, with an HTTP status.
    using Fetch = std::function<void(std::function<void(int64_t)> onAnswer)>;
    // Answers 200 within the call itself, so code that uses a slot must be ready for an answer
    // before its own call returns.
    static Fetch NothingToFetch() {
        return [](const auto& onAnswer) { onAnswer(200); };
    }

    // The start-up waits for these.
    static inline Global<Fetch> LoadStoryMissionData{&NothingToFetch};
    static inline Global<Fetch> FetchUserXpSummary{&NothingToFetch};
    static inline Global<Fetch> FetchUserWalletSummary{&NothingToFetch};
    static inline Global<Fetch> FetchUserTrueSkill{&NothingToFetch};
    static inline Global<Fetch> FetchUserChallengeData{&NothingToFetch};
    static inline Global<Fetch> FetchCharacterFeeRewardConfigs{&NothingToFetch};
    static inline Global<Fetch> LoadProfilePic{&NothingToFetch};

    // Nobody waits for these.
    static inline Global<Event<>> FetchUser;
    // These events carry no arguments and no callback, so whoever raises one isn't told the result
    // of the work it starts.
    static inline Global<Event<>> FetchUsersAdMetaData;
    static inline Global<Event<>> FetchUserStats;
    static inline Global<Event<>> FetchStoryProgression;
    static inline Global<Event<>> SetUpLiveOps;
    static inline Global<Event<>> OnChampDataReceived;
    static inline Global<Event<>> InitFueStepData;
};

}
