/*
 * Builds the currency popup and its cards in code and registers them as templates.
 * RegisterCurrencyRewardTemplates registers a factory that makes the popup through FillPopup,
 * which puts the built widgets into the fields that CurrencyRewardPopup reads later. It also goes
 * through the reward catalogue and registers a flying icon under the template name of an entry
 * that has one.
 */
#include "game/rewards/CurrencyRewardTemplates.h"

#include "engine/ui/LayoutElement.h"
#include "game/core/content/BuiltIn.h"
#include "game/rewards/CurrencyRewardPopup.h"
#include "game/rewards/Glitter.h"
#include "game/rewards/collection/RewardRig.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/TokenIconUpdate.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace rewards {

namespace {

/// One reward alone is what the popup is about.
Ref<UpgradeRewardsUITemplate> MakeSoleReward(SceneObject& parent) {
    SceneObject& column = Column(parent, {.gap = 4, .align = Align::Center});
    return column.Add<UpgradeRewardsUITemplate>([&](UpgradeRewardsUITemplate& view) {
        view.RewardTypeIcon = ShiningIcon(column, "gift", 220, Tone::Gold().WithAlpha(0.6f));
        view.rewardAmount = WriteLine(column, "", 84, Tone::Gold());
    });
}

void FillPopup(CurrencyRewardPopup& popup, PopupCard& card) {
    const Box row{.gap = 16, .align = Align::Center};
    Celebration(card.content, 0.5f).SetSiblingIndex(1); // above the shade
    popup.titleText = card.title;
    // This text stays unless Show is given a label of its own.
    popup.popupLabelText = Write(card.body, "You have earned", Normal, Tone::Dim());
    popup.rewardHolderRow1 = &Row(card.body, row);
    popup.rewardHolderRow2 = &Row(card.body, row);
    popup.currencyTemplate = MakeRewardCard(card.body);
    popup.soleTemplate = MakeSoleReward(card.body);
    // Both serve only as patterns to copy from; AddCard switches its copy on.
    for (const auto& view : {popup.currencyTemplate, popup.soleTemplate}) view->Owner().SetActive(false);
    popup.rectTransformToReBuild = {card.card.Get<Rect>()};
    popup.popUpCanvas = card.root.Get<Canvas>();
    popup.collectButton = Share(Tappable(card.buttons, "Collect", Tone::Good()));
    popup.rewardCollectionManager = AddRewardCollection(card.root, popup.collectButton->Get<Rect>());
}

Ref<SceneObject> MakeFlyingIcon(const spinner::RewardData& reward) {
    auto icon = SceneObject::Make(reward.displayName);
    icon->Add<Image>([&](Image& image) {
        image.sprite = reward.icon;
        image.catchesTouches = false;
    });
    if (reward.rewardType == gameContent::RewardType::DepositCurrency) icon->Add<TokenIconUpdate>();
    return &Pin(*icon, Vec2(0.5f), Vec2(72));
}

}

Ref<UpgradeRewardsUITemplate> MakeRewardCard(SceneObject& parent) {
    SceneObject& card = Column(parent, {.gap = 12, .inset = 18, .color = Tone::Back(), .align = Align::Center});
    // The preferred width doesn't depend on the amount, so cards with short and long numbers ask
    // for the same room.
    card.Add<LayoutElement>([](LayoutElement& wish) { wish.preferredWidth = 184; });
    return card.Add<UpgradeRewardsUITemplate>([&](UpgradeRewardsUITemplate& view) {
        view.background = card.Get<Image>();
        view.RewardTypeIcon = Icon(Centered(card), "gift", 104);
        view.rewardAmount = WriteLine(card, "", Large, Tone::Gold());
    });
}

void RegisterCurrencyRewardTemplates() {
    RegisterRewardRig();
    Templates::Register(CurrencyRewardPopup::Template, [] {
        auto popup = MakeFeaturePopup<CurrencyRewardPopup>("CurrencyRewardPopup",
                                                           {.title = CurrencyRewardPopup::CURRENCY_TITLE}, FillPopup);
        return Ref<SceneObject>(&popup->Owner());
    });
    // If the table yields nothing, a default-constructed catalogue takes its place, so the loop
    // below needs no check of its own.
    auto catalogue = BuiltIn::Table<spinner::RewardsConfig>("settings/rewards").value_or(spinner::RewardsConfig());
    // The factory holds its own copy of the reward, because the catalogue is local to this
    // function and gone when the icon is made. Entries without a template name are left out, so
    // nothing is registered under an empty one.
    for (const spinner::RewardData& reward : catalogue.m_RewardsData)
        if (!reward.rewardCollectionAnimTemplate.empty())
            Templates::Register(reward.rewardCollectionAnimTemplate, [reward] { return MakeFlyingIcon(reward); });
}

}
