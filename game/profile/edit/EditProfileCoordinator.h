#pragma once

#include "game/profile/date/IDateSelectorInteractor.h"
#include "game/ui/panel/PanelType.h"

namespace profile {

/// Asks the player for what his profile lacks, one thing after the other, and shows the reward when all is there. Made
/// with std::make_shared; the open step keeps it alive.
class EditProfileCoordinator : public Object, public IDateSelectorInteractor {
public:
    static constexpr const char* RewardShownKey = "PROFILE_REWARD_AWARDED";

    /// In the order in which they are asked.
    static std::vector<PanelType> MissingSteps();
    /// Calls back once the name is saved.
    static void ShowUserNameSelectionPopup(std::function<void()> callback);

    void EditProfile();
    /// The callback takes the place of the profile page's refresh.
    void EditProfile(std::function<void()> callback);

    void OnConfirm(std::optional<DateTime> date, std::function<void()> CloseAction) override;
    void OnCancel(std::function<void()> CloseAction) override;

private:
    void Open(PanelType step);
    void ShowReward();
    void OnCompleteEditProfileStep();
    void BirthdateCheck();
    void OnEditProfileCompletion();

    std::function<void()> mCallback;
};

}
