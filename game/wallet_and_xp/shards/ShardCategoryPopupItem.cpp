/*
 * Fills one category of the tooltip. Initialize names it and then either clones an item for each
 * active type or, for a dynamic category, leaves the season's countdown in the second title. When
 * that countdown ends, the clock is looked at again a second later, which leads to EndSeason or to
 * a new countdown.
 */
#include "game/wallet_and_xp/shards/ShardCategoryPopupItem.h"

#include "game/common/lifetime/GlobalEvents.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/time/ServerCountdown.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/shards/ShardTypePopupItem.h"

namespace wallet_and_xp {

void ShardCategoryPopupItem::OnCreated() {
    if (timerStatusDisplay) timerStatusDisplay->OnTimerEnded.Add(this, &ShardCategoryPopupItem::OnCountdownEnded);
}

void ShardCategoryPopupItem::Initialize(const ShardCategoryData& category) {
    categoryData = category;
    bool isSeasonal = category.ShardCategory == ShardCategory::Seasonal;
    titleText->text =
        isSeasonal ? GameConfigManager::Instance->GetSeasonalCurrencyDisplayName() : category.ShardCategoryName;
    Owner().name = titleText->text + " Item";
    SetUpSecondaryTitle();

    // Comes before the return for dynamic categories, so that an item used again keeps no types of
    // its former category.
    Reset();
    if (category.IsDynamic()) return;
    for (const ShardTypeData& type : category.shardTypes) {
        if (!type.IsTypeActive) continue;
        Ref<SceneObject> item = Clone(shardTypeItemTemplate, parent);
        item->SetActive(true);
        item->Get<ShardTypePopupItem>()->Initialize(category, type);
        currentShardTypeItems.push_back(item);
    }
}

void ShardCategoryPopupItem::Reset() {
    // The list is emptied before the items are destroyed, so it never holds a destroyed one.
    for (const Ref<SceneObject>& item : std::exchange(currentShardTypeItems, {})) Destroy(item);
}

void ShardCategoryPopupItem::SetUpSecondaryTitle() {
    constexpr int EndingSoonMinutes = 60;
    const auto& season = gameContent::StaticDataUseCase::Instance()->SeasonalCurrencyData;
    if (!secondaryTitleText || !categoryData.IsDynamic() || !season) return;
    SetVisible(secondaryTitleText, true);
    secondaryTitleText->color = secondaryTitleTextColor;
    // With less than a second left no countdown is started; the season is ended directly.
    if (SecondsUntil(season->ResetEpochTime) < 1) return EndSeason();
    timerStatusDisplay->UpdateTimerUI(season->ResetEpochTime, 0, 0, "Starts in {0}", EXPIRES_IN_FORMAT,
                                      EndingSoonMinutes);
}

// The countdown ends a little early, and one that is started in those last seconds ends inside the call. So the next
// look at the clock waits.
void ShardCategoryPopupItem::OnCountdownEnded() { RoutineRunner::IStartRoutine(settingUp_, SetUpAgain()); }

Routine ShardCategoryPopupItem::SetUpAgain() {
    // After this second SetUpSecondaryTitle decides anew from the season's reset time, so a reset
    // time that has moved on starts another countdown.
    co_await Seconds(1);
    SetUpSecondaryTitle();
}

void ShardCategoryPopupItem::EndSeason() {
    secondaryTitleText->text = EXPIRED;
    // Only the currency's key is filled in, so the wallet's entry for it is replaced by one with
    // default values, before listeners hear that the season has ended.
    Wallet::Instance()->SetVirtualWallet({.CurrencyType = GameConfigManager::Instance->GetSeasonalCurrencyKey()}, true);
    (*GlobalEvents::OnSeasonalCurrencyTimerEnded)();
    if (canvasGroup) canvasGroup->alpha = DISABLED_ALPHA;
}

}
