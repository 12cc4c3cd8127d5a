/*
 * Opens the sign-up panel, without pointing at anything, when the condition named in the settings
 * is met. IsWanted() keeps that condition, and OnSilentRun() uses it again to tell the panel where
 * the login was triggered. The condition on played matches relies on a count that is fetched and
 * arrives between calls.
 */
#include "game/launchpad/guide/FueUserSignUp.h"

#include "engine/text/Parse.h"
#include "game/core/utilities/Utility.h"
#include "game/fue/FueManager.h"
#include "game/profile/name/UserSignUpPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"

namespace fue {

namespace {

constexpr const char* BeforeLesson = "login_before_fue";
constexpr double SecondsBetweenRequests = 10;

}

bool FueUserSignUp::IsWanted() {
    if (triggerCondition_.empty()) triggerCondition_ = Setting("trigger_condition");
    const FueManager& manager = *FueManager::Instance();
    const bool isHome = *UiManager::CurrentUiPage == UiPage::Playground;
    // This condition and the next hold on any page; the two after them need the home page. An
    // unknown or empty name is never met.
    if (triggerCondition_ == BeforeLesson) return true;
    if (triggerCondition_ == "login_after_fue") return manager.IsLastGameplayStepCompleted();
    if (triggerCondition_ == "login_after_fue_match") return isHome && Utility::IsFueMatchCompleted();
    return triggerCondition_ == "login_after_fue_x_matches" && isHome && HasPlayedEnough();
}

bool FueUserSignUp::HasPlayedEnough() {
    const std::string count = Setting("no_of_matches");
    // An empty setting counts as 0 and passes at once; text that isn't a number never passes.
    const std::optional<int64_t> wanted = count.empty() ? 0 : Parse<int64_t>(count);
    if (!wanted) return false;
    // Asks only while the known count is too low, and at most every 10 seconds. With 5 wanted and
    // 3 known, a request at second 100 puts the next off to second 110.
    if (totalMatchesPlayed_ < *wanted && Time().realTime >= nextRequest_) {
        nextRequest_ = Time().realTime + SecondsBetweenRequests;
        wallet_and_xp::UserXpSummaryUseCase::Instance()->FetchUserStats(WhileAlive(
            this, [this](const wallet_and_xp::UserStats& stats) { totalMatchesPlayed_ = stats.matchesPlayed; }));
    }
    return totalMatchesPlayed_ >= *wanted;
}

void FueUserSignUp::OnSilentRun() {
    profile::LoginTriggerInfo info{"launchpad_view", "post practice match"};
    if (triggerCondition_ == BeforeLesson) info = {"onboarding", "onboarding"};
    PanelManager::ShowContentPanel<profile::UserSignUpPanel>(
        PanelType::UserSignUpPanel, false, nullptr, PanelManager::LastSibling,
        [info](Ref<profile::UserSignUpPanel> panel) { panel->SetLoginTriggerInfo(info); });
}

}
