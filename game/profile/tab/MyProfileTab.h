#pragma once

#include "game/ui/badges/INotification.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace engine {
class Button;
class Label;
class ScrollView;
class Slider;
}
namespace ui {
class SizeSlider;
}
namespace launchpad {
class LaunchpadHeaderBase;
}
namespace wallet_and_xp {
struct UserStats;
struct UserXPResponse;
struct VirtualWallet;
}

namespace profile {

class MatchHistoryUIHandler;
class StatsGraph;

/// The player's own page of the lobby: who he is, how he has done, and the matches that he has played.
class MyProfileTab : public launchpad::LaunchpadtabBase, public launchpad::INotification {
public:
    /// From its first showing on; none before.
    static inline Global<Ref<MyProfileTab>> InScene;

    Ref<launchpad::LaunchpadHeaderBase> launchpadHeader;
    Ref<Label> fullNameText, userNameText, levelText, levelTitleText, xpRangeText;
    Ref<Button> userIdButton;
    // Each may be absent.
    Ref<Slider> xpSlider;
    Ref<SizeSlider> xpSizeSlider;
    Ref<SceneObject> xpGreenBar;
    /// The running streak of wins, and the longest.
    Ref<Label> winsText, allTimeWinsText;
    Ref<Label> totalWinsText, totalMatchesText;
    Ref<StatsGraph> statsGraph;
    Ref<MatchHistoryUIHandler> matchHistoryUIHandler;
    Ref<SceneObject> editProfileGO;
    Ref<Label> editProfileRewardText;
    Ref<ScrollView> scrollRect;
    Ref<SceneObject> bottomSectionRT, contentRT;
    Ref<Label> ticketBalance;
    Ref<Button> ticketInfoButton;
    Ref<SceneObject> ticketValueHolder;
    Ref<Button> loginButton, customizeProfileButton;

    /// What was missing when the player last began to complete his profile, and how much of it he has given since.
    int32_t TotalStepsOfEditProfile = 0, StepsCompletedOfEditProfile = 0;

    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab3; }
    UiPage GetUiPage() const override { return UiPage::Profile; }
    void ShowTab(const std::string& triggerSource) override;
    void ResetTab() override;
    void HideTab() override;
    virtual void ShowHeaderFooter(bool /*enable*/) {}

    /// Also brings the lobby back.
    void UpdateUserName();
    void UpdateEditProfile();
    void UpdateCompletedEditProfileSteps();
    /// Once the statistics and the history's first page are both there.
    void SendEventOnSelfProfileOpen();

    void EditProfile();
    void ChangeProfilePic();

    void SendNotification(launchpad::NewNotificationId id, bool show, const std::string& message, int value,
                          launchpad::NewNotificationType type, bool animate) override;
    static void SendStaticNotification(launchpad::NewNotificationId id, bool show, const std::string& message,
                                       int value, launchpad::NewNotificationType type);
    static void SendStaticFreeNotification(launchpad::NewNotificationId id, bool show, const std::string& message);

    void OnCreated() override;
    void OnEnabled() override;

private:
    void InitView();
    void ShowNames();
    void ShowLoginButton(bool isGuest);
    void Refresh();
    void ShowStreaks(const wallet_and_xp::UserStats& stats);
    void UpdateStats();
    int32_t WinStreak() const;
    void OnXPUpdated(const wallet_and_xp::UserXPResponse& xp);
    void ShowLevel(const wallet_and_xp::UserXPResponse* xp);
    void UpdateEditProfileProgress();
    void OnUserIdTapped();
    void OnLoginClicked();
    void OnRegistrationCompleted(bool isSuccess);
    void AskForUserName();
    void OnSignOut();
    void HandleLayoutRebuild();
    void ResetHistory();

    void CheckTicketInfoButtonStatus(bool available);
    void HandleTicketInfoButtonClicked();
    void HandleVirtualWalletUpdate(const wallet_and_xp::VirtualWallet&) { UpdateTicketBalance(); }
    void HandleVirtualWallets(const std::vector<wallet_and_xp::VirtualWallet>&) { UpdateTicketBalance(); }
    void UpdateTicketBalance();
    void HandleTicketTimerExpire();

    bool isInitialised = false, winCountFetched = false;
    /// Counts up whenever answers that are on their way are no longer wanted.
    int showing_ = 0;
    /// A match has ended since the figures were fetched.
    bool isStale_ = false;
};

}
