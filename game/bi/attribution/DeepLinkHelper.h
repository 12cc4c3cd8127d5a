#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/Namespaces.h"

namespace bi {

/// Makes the links with which players invite friends, and reports the one through which the app was installed.
class DeepLinkHelper {
public:
    /// Tells the analytics server of the stored campaign, when there is one and the device has its id.
    static void SendUTMData();

    /// The whole text to share. Without `referMsg` it has the usual message; without remaining seconds it tells for how
    /// long a code may be entered.
    static std::string GetInviteLink(const std::string& userid, const std::string& username,
                                     const std::string& referMsg, int64_t challengeTimeRemaining, bool shareAccessCode,
                                     const std::string& accessCode);
    /// "3 days!", "72 hours!", "5 mins!" or "9 secs!"
    static std::string getDayOrHourString(int64_t remainingTime);

    /// Registers a link and answers its address, without waiting for the service.
    static std::string GetBranchLink(const std::string& feature, const std::string& campaign,
                                     const std::string& content, const std::string& channel, const std::string& userid,
                                     const std::string& username);
    /// A link's alias: five digits that follow from the texts, and a number by chance.
    static std::string CreateCanonicalString(const std::vector<std::string>& parts, const std::string& userid);
    static std::string CreateBranchLink(const std::string& alias);
    static std::string CreateMD5(const std::string& input);
};

}
