#pragma once

#include <optional>

#include "engine/app/Global.h"
#include "game/bi/BiEvent.h"

namespace profile {

/// What a player does on his own profile, and on those of others.
class ProfileViewBi : public BiEvent {
public:
    ProfileViewBi() : BiEvent("profile_view") {}
    static inline Global<ProfileViewBi> Instance;

    void SendSelfProfileOpenEvent(const Text& triggerSource, int32_t winCount, int32_t matchHistoryCount);
    void SendSelfProfileCameraClickEvent(const Text& triggerSource, int32_t winCount, int32_t matchHistoryCount);
    /// Counts that aren't known yet are left out.
    void SendCompleteProfileClickEvent(const Text& triggerSource, std::optional<int32_t> winCount = {},
                                       std::optional<int32_t> matchHistoryCount = {});
    void SendOthersProfileOpenEvent(const Text& triggerSource, bool hasProfilePicture, const Text& userId);
    void SendOthersProfileCloseEvent(const Text& triggerSource, bool hasProfilePicture, const Text& userId);

    // These name the `UiManager`'s trigger.
    void SendTryAgainClickEvent(const Text& triggerSource, const Text& gameResult, const Text& gameSessionId);
    void SendEarnSectionFreeSpinClickEvent(const Text& title, const Text& subTitle);
    void SendEarnSectionClaimClickEvent(const Text& rewardCurrency, float rewardAmount, const Text& title,
                                        const Text& subTitle);
};

}
