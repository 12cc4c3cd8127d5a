#pragma once

#include <cstdint>
#include <set>
#include <string>

namespace backend {

/// What whoever runs the back end may change, also while it runs.
struct Rules {
    int64_t accessTokenSeconds = 3600;
    int64_t refreshTokenSeconds = 30 * 24 * 3600;

    /// Only who is whitelisted or has used an invite code may play.
    bool inviteOnly = false;
    /// User ids and phone numbers.
    std::set<std::string> whitelisted, bannedUsers;
    /// Devices count from 1, in the order in which they were registered.
    std::set<int32_t> bannedDevices;

    /// So many new ones may come from one address.
    int64_t guestsPerHour = 1000;

    /// Anybody may sign in under any phone number, as builds for testers ask to.
    bool allowsSignInWithoutCode = false;

    /// Who signs in with a new number has no user name until he has chosen one; else he gets the suggested one.
    bool asksForUserName = false;

    /// Phones may say themselves that they have watched a video. Anybody can do that: it is for tests and for this
    /// machine only.
    bool believesVideos = false;

    /// Simulated people sell and buy on the market. They pay with money that nobody has: for tests and for this machine
    /// only.
    bool hasTraders = false;

    /// Where two phones meet for their match: a host without a port.
    std::string matchServer = "127.0.0.1";
    /// How long a search waits for a person.
    double secondsUntilBot = 5;
    /// When a simulated buyer takes what a player sells, at the earliest.
    int64_t secondsUntilBuyer = 30;
};

}
