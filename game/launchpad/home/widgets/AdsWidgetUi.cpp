/*
 * Shows the picture for the player's current ad level and opens the reward popup on a tap.
 * Everything outside is reached through `WidgetHooks`, whose answers may be missing. New ad data,
 * a finished countdown and a refresh from outside all lead through `RefreshData` to `UpdateUi`,
 * which decides whether the widget is blocked.
 */
#include "game/launchpad/home/widgets/AdsWidgetUi.h"

#include "game/ads/ladder/WidgetHooks.h"
#include "game/fue/FueManager.h"
#include "game/shop/bi/HomeWidgetsBi.h"

namespace launchpad {

void AdsWidgetUi::Initialize(const WidgetDto& dto) {
    UpdateTimerVisibility(false);
    // No answer from the hook and an empty answer are treated alike: the widget hides and is not
    // set up.
    variantDto_ = (*WidgetHooks::GetAdVariantDto)().value_or(std::nullopt);
    if (!variantDto_) return UpdateVisibility(false);
    WidgetSlotUi::Initialize(dto);
    UpdateUi();
    // Who has just signed in has none yet.
    if (!(*WidgetHooks::AdsLadderStatus)().value_or(std::nullopt))
        (*WidgetHooks::FetchUsersAdMetaData)(WhileAlive(this, &AdsWidgetUi::RefreshData));
    RebuildLayouts();
}

void AdsWidgetUi::RefreshData() {
    // A widget that was hidden for want of a variant can still be refreshed, and `UpdateImage`
    // needs the variant.
    if (!variantDto_) return;
    WidgetSlotUi::RefreshData();
    UpdateUi();
}

void AdsWidgetUi::UpdateUi() {
    auto status = (*WidgetHooks::AdsLadderStatus)().value_or(std::nullopt);
    if (!status) return;
    UpdateImage(status->CurrentLevel());
    // The countdown ends so much early, and no second one would lift the block.
    constexpr int Early = 2;
    // At server time 100 an end at 102 no longer blocks, while one at 103 does. A missing end
    // counts as 0.
    if (!status->claimedAllLevels || status->endTime.value_or(0) <= TimeUtility::GetServerTime() + Early) return;
    CountDownTo(*status->endTime);
    UpdateBlockerVisibility(true);
}

void AdsWidgetUi::UpdateImage(int level) {
    if (const auto* look = variantDto_->UiMetaData(level)) LoadImage(look->WidgetImageUrl);
}

void AdsWidgetUi::OnWidgetClicked() {
    if (fue::FueManager::Instance()->IsAnyFueStepRunning()) return;
    // Keeps a second tap from opening another popup; closing it without a completed ad turns the
    // button on again.
    EnableButton(false);
    HomeWidgetsBi().AdWidgetClickEvent("active");
    (*WidgetHooks::ShowAdRewardInfoPopup)(*variantDto_, WhileAlive(this, &AdsWidgetUi::OnAdRewardPopupClose));
}

void AdsWidgetUi::OnAdRewardPopupClose(bool adCompleted) {
    if (!adCompleted) return EnableButton(true);
    (*WidgetHooks::FetchUsersAdMetaData)(WhileAlive(this, &AdsWidgetUi::RefreshData));
}

void AdsWidgetUi::OnTimerEnded() {
    EnableButton(true);
    WidgetSlotUi::OnTimerEnded();
    // Comes last, since it may start a new countdown and block the widget again.
    RefreshData();
}

}
