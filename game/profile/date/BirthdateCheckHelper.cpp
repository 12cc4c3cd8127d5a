/*
 * Answers at once when the stored user is old enough, and otherwise opens the date selector with a
 * helper as its interactor. The helper keeps the caller's callback until the player confirms or
 * cancels.
 */
#include "game/profile/date/BirthdateCheckHelper.h"

#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/profile/date/DateSelector.h"
#include "game/ui/panel/PanelManager.h"

namespace profile {

namespace {

// Keeps the helper alive while the selector is open, since the selector is given only a plain
// pointer to it.
Global<std::shared_ptr<BirthdateCheckHelper>> latest;

authentication::User StoredUser() {
    auto user = authentication::UserService::RetrieveUser();
    return user ? *user : authentication::User();
}

}

int BirthdateCheckHelper::MinimumAge() { return GameServices::RemoteConfig().GetInt(RemoteConfig::CASH_GAME_MIN_AGE); }

bool BirthdateCheckHelper::IsOldEnough() {
    std::optional<int> age = StoredUser().GetAge();
    // The limit itself counts: with a minimum of 18, an age of 18 passes. An unknown age doesn't.
    return age && *age >= MinimumAge();
}

bool BirthdateCheckHelper::IsTooYoung() { return StoredUser().GetAge() && !IsOldEnough(); }

void BirthdateCheckHelper::CheckAgeRequirement(std::function<void(bool)> OnComplete, const std::string& triggerSource) {
    if (IsOldEnough()) return OnComplete(true);
    // Replacing the helper also drops the callback of an earlier check that is still waiting.
    latest = std::make_shared<BirthdateCheckHelper>();
    latest->OnComplete = std::move(OnComplete);
    auto prepare = [triggerSource](Ref<DateSelector> selector) {
        selector->InitializeForBirthDate(StoredUser().GetDOB().value_or(DateSelector::ProposedDate()), true,
                                         (*latest).get(), triggerSource);
    };
    PanelManager::ShowContentPanel<DateSelector>(PanelType::DateSelectorPanel, false, {}, PanelManager::LastSibling,
                                                 prepare);
}

void BirthdateCheckHelper::OnConfirm(std::optional<DateTime> date, std::function<void()> CloseAction) {
    // Without a date the selector stays open and the callback is kept for a later confirm.
    if (!date) return;
    // Taken out before anything else runs, so a second confirm finds no callback and can't answer
    // twice.
    auto answer = std::exchange(OnComplete, nullptr);
    if (CloseAction) CloseAction();
    // Comes after closing, so the caller goes on without the selector in its way. The age is read
    // from the stored user, not from `date`.
    if (answer) answer(!IsTooYoung());
}

void BirthdateCheckHelper::OnCancel(std::function<void()> CloseAction) {
    // Dropped first, so a cancelled check can't answer later.
    OnComplete = nullptr;
    if (CloseAction) CloseAction();
}

}
