#pragma once

#include "game/profile/name/UserNameScreen.h"

namespace profile {

/// Asks a signed-in player who has no user name of his own yet.
class UserNameSelectionPopup : public UserNameScreen {
public:
    /// After every name that it has saved.
    static inline Global<Event<>> OnUsernameUpdate;

    UserNameSelectionPopup() { loginTriggerInfo = {"profile_view", "login"}; }

    void Show() override;

private:
    void Dress(const FueExperienceData& experience) override;
    void Finish() override;
};

}
