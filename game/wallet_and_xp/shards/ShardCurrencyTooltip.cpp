/*
 * Builds the shard tooltip below a counter and switches it between two pages, the balances and an
 * explanation. currentState says which page is due, and ShowPage shows the parts that fit it.
 * TurnTo animates the old page out, swaps the parts in the callback and animates the new one in;
 * transitioningState is true for that time and holds off Hide. The category items are built anew
 * at each Show and destroyed through the callback given to Close.
 */
#include "game/wallet_and_xp/shards/ShardCurrencyTooltip.h"

#include "engine/ui/Layout.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/text/StringExtensions.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/HeaderTooltipCard.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/shards/ShardCategoryPopupItem.h"
#include "game/wallet_and_xp/shards/ShardTypePopupItem.h"

namespace wallet_and_xp {

namespace {

SceneObject& MakeTypeItem(SceneObject& parent) {
    SceneObject& row = Row(parent, {.inset = 12, .color = Tone::Card()});
    // The row is a template and stays inactive; ShardCategoryPopupItem activates each copy.
    row.SetActive(false);
    row.Add<ShardTypePopupItem>([&](ShardTypePopupItem& item) {
        item.icon = Icon(row, "gem", 52);
        item.valueText = Grow(WriteLine(row, ""));
        item.timerIcon = &Icon(row, "clock", 32)->Owner();
    });
    return row;
}

SceneObject& MakeCategoryItem(SceneObject& parent) {
    SceneObject& column = Column(parent, {.gap = 8});
    column.SetActive(false);
    column.Add<ShardCategoryPopupItem>([&](ShardCategoryPopupItem& item) {
        item.canvasGroup = column.Add<CanvasGroup>();
        item.titleText = WriteLine(column, "");
        item.titleText->bold = true;
        item.secondaryTitleText = WriteLine(column, "", Small + 2);
        item.secondaryTitleTextColor = Tone::Gold();
        // Hidden until SetUpSecondaryTitle shows it, which happens just for a dynamic category
        // while there is season data.
        SetVisible(item.secondaryTitleText, false);
        item.timerStatusDisplay = column.Add<TimerStatusDisplay>([&](TimerStatusDisplay& timer) {
            // The countdown writes into the same label that EndSeason later sets to "Expired".
            timer.timerStatusText = item.secondaryTitleText;
            timer.showWithTimerIcon = true;
        });
        item.parent = &Grid(column, {244, 76});
        // The template hangs in the column and not in the grid, so the grid holds nothing but the
        // copies.
        item.shardTypeItemTemplate = &MakeTypeItem(column);
    });
    return column;
}

}

Ref<ShardCurrencyTooltip> ShardCurrencyTooltip::Make(SceneObject& counter, float side) {
    SceneObject& card = MakeHeaderTooltipCard(counter, side);
    return card.Add<ShardCurrencyTooltip>([&](ShardCurrencyTooltip& tooltip) {
        SceneObject& header = Row(card);
        Grow(Write(header, "Shards", Large));
        tooltip.infoButton = SignButton(header, "?");

        SceneObject& balances = Column(card);
        tooltip.shardsGroupParent = &balances;
        tooltip.dynamicShardsParent = &Column(balances, {.gap = 24});
        // The template stands beside dynamicShardsParent, which receives the copies, and so isn't
        // among the items that are cleared.
        tooltip.shardCategoryItemTemplate = &MakeCategoryItem(balances);

        SceneObject& texts = Column(card, {.gap = 20});
        tooltip.descriptionGroupParent = &texts;
        tooltip.descriptionSummaryText = Write(texts, "");
        tooltip.descriptionUsageText = Write(texts, "", Small + 2, Tone::Dim());
        tooltip.descriptionHowToGetText = Write(texts, "", Small + 2);
        tooltip.viewShardsButton = Tappable(texts, "View shards");
    });
}

void ShardCurrencyTooltip::OnCreated() {
    constexpr float IndentPercentage = 4;
    HeaderTooltip::OnCreated();
    // The texts are read once, when the tooltip is created; Show doesn't read them again.
    auto texts = ReadTexts<ShardToolTipData>(RemoteConfig::SHARD_TOOLTIP_DATA);
    descriptionSummaryText->text = Prepare(texts.shardSummary);
    descriptionUsageText->text = Prepare(texts.shardUsage);
    // The tips become one text: the title, a line break, and then a list with a dash for each tip,
    // split at the line breaks of the configured text.
    descriptionHowToGetText->text =
        Prepare(texts.shardLockTipsTitle) + "\n" +
        StringExtensions::BuildBulletedList(Prepare(texts.shardsLockTips), '\n', "-", IndentPercentage);
    infoButton->onClick.Add(this, &ShardCurrencyTooltip::TurnToInfo);
    viewShardsButton->onClick.Add(this, &ShardCurrencyTooltip::TurnToShards);
}

void ShardCurrencyTooltip::Show() {
    Open();
    // Set before ShowPage, which reads it. This also takes the tooltip out of Closing, the state
    // in which TurnTo does nothing.
    currentState = ShardTooltipState::Shards;
    ShowPage();
    BuildCategoryItems();
}

void ShardCurrencyTooltip::Hide() {
    // A call during a page turn is dropped, not put off. Otherwise the callback of AnimateOut
    // could bring a page into a tooltip that is closing.
    if (transitioningState) return;
    currentState = ShardTooltipState::Closing;
    // The items are left in place until Close calls back, so the balances aren't taken away at the
    // moment the closing starts.
    Close([this] { ClearCategoryItems(); });
}

void ShardCurrencyTooltip::TurnTo(ShardTooltipState state) {
    if (currentState == ShardTooltipState::Closing) return;
    currentState = state;
    transitioningState = true;
    // The parts are swapped in the callback, so the old page keeps its content while it is
    // animated out.
    AnimateOut([this] { ShowPage(); });
}

void ShardCurrencyTooltip::ShowPage() {
    bool isInfo = currentState == ShardTooltipState::Info;
    SetVisible(descriptionGroupParent, isInfo);
    SetVisible(shardsGroupParent, !isInfo);
    // The info button leads away from the balances, so it is hidden while the explanation is open.
    SetVisible(infoButton, !isInfo);
    AnimateIn([this] {
        // From here on Hide works again. The layout is marked because the two pages hold different
        // parts and may need different room.
        transitioningState = false;
        MarkForRebuild(rectTransform);
    });
}

void ShardCurrencyTooltip::BuildCategoryItems() {
    // Show may be called again before the items of the last time are gone; without this they would
    // appear twice.
    ClearCategoryItems();
    auto categories =
        CurrencyIconConfig::Instance()->ShardsConfig->GetAllActiveShardCategoriesDataExcept(ShardCategory::PlayStyle);
    SetVisible(dynamicShardsParent, std::ranges::any_of(categories, &ShardCategoryData::IsDynamic));
    for (const ShardCategoryData& category : categories) {
        Ref<SceneObject> item = Clone(shardCategoryItemTemplate, dynamicShardsParent);
        // The template is inactive, and so is its copy until this line.
        item->SetActive(true);
        item->Get<ShardCategoryPopupItem>()->Initialize(category);
        currentShardCategoryItems.push_back(item);
    }
}

void ShardCurrencyTooltip::ClearCategoryItems() {
    // The member is already empty while the items are destroyed, so a second call finds nothing to
    // destroy.
    for (const Ref<SceneObject>& item : std::exchange(currentShardCategoryItems, {})) Destroy(item);
}

}
