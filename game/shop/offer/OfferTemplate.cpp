/*
 * Builds the offer popup and fills in its rewards. `Make` passes `FillPopup` to the popup's
 * factory; it dresses the card as a gift box, lays out the body and stores the widgets in the
 * popup's fields, with most texts still empty. `ShowRewards` comes later: it needs `itemData_` and
 * those fields, and puts either one large line or rows of cards into `contents`. It adds to
 * `contents` without emptying it first, so another call would append more rows.
 */
#include "engine/ui/Widgets.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/rewards/Glitter.h"
#include "game/rewards/RewardHelper.h"
#include "game/shop/offer/MerchandizeOfferPopup.h"
#include "game/shop/page/DarizeShopTab.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/Figure.h"
#include "game/ui/widgets/Turning.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace shop {

using gameContent::Reward;
using gameContent::RewardType;
using spinner::RewardsConfig;

namespace {

// The picture's size (30 less) and the place of the light behind it are both derived from this
// height.
constexpr float StageHeight = 330;

/// Two loops, two tails and a knot.
std::shared_ptr<Sprite> DrawBow() {
    const Color silk = Tone::Gold(), fold{silk.r * 0.78f, silk.g * 0.66f, silk.b * 0.4f};
    std::vector<Stroke> strokes;
    // Adds each stroke with its mirror image about x = 160, the middle of the 320 wide figure: a
    // start at x = 150 gets a twin at 170.
    auto both = [&](Vec2 from, Vec2 to, float radius, Color color) {
        strokes.push_back({from, to, radius, color});
        strokes.push_back({{320 - from.x, from.y}, {320 - to.x, to.y}, radius, color});
    };
    both({150, 96}, {112, 178}, 16, fold);
    // A fan of strokes makes a loop. Their ends follow a curve: x is 44 at turn 0 and 70 at turns
    // -1 and 1, while y runs from 32 to 112. Neighbours end about 4 to 7 apart, far less than the
    // radius of 22, so they merge into one shape.
    for (float turn = -1; turn <= 1; turn += 0.1f) both({146, 84}, {44 + 26 * turn * turn, 72 + 40 * turn}, 22, silk);
    both({140, 84}, {78, 72}, 13, fold);
    strokes.push_back({{160, 78}, {160, 92}, 29, silk});
    return std::make_shared<Sprite>(DrawFigure("Bow", 320, 200, strokes, silk.WithAlpha(0)));
}

Global<std::shared_ptr<Sprite>> bowPicture{&DrawBow};

// Decoration that lets touches through, so that it can't take a press meant for something beneath
// it.
Ref<Image> Paint(const char* name, SceneObject& parent) {
    auto image = MakeWidget<Image>(name, parent);
    image->catchesTouches = false;
    return image;
}

/// The card is a box, whose lid is its title, with a bow. Light comes out of it, from behind the lid.
void WrapUp(PopupCard& card) {
    auto light = rewards::Sunburst(card.header, 760, Tone::Gold().WithAlpha(0.55f));
    light->Owner().Add<Turning>()->degreesPerSecond = 8;
    // -330 / 2 - 40 = -205 moves the light from the header down towards the middle of the stage.
    Pin(light->Owner(), {0.5f, 0}, Vec2(760), {0, -StageHeight / 2 - 40});
    // Set after `Pin`, so that the middle has the last word as the pivot: the light turns in place
    // instead of swinging about its edge.
    light->Get<Rect>()->pivot = Vec2(0.5f);
    auto lid = Paint("Lid", card.header);
    RoundGround(Stretch(lid->Owner()), Tone::Accent());
    lid->Get<Rect>()->SetOffsets({-56, -18}, {56, 46});
    // The lid was added to the header after the title and would cover it, so the title moves to
    // the end.
    card.title->Owner().SetAsLastSibling();
    auto bow = Paint("Bow", card.card);
    bow->sprite = *bowPicture;
    Pin(bow->Owner(), {0.5f, 1}, {256, 160}, {0, 126});
}

// Parts are added to the body in the order in which they stand below each other: picture, banner,
// subtitle, rewards, countdown.
void FillPopup(MerchandizeOfferPopup& popup, PopupCard& card) {
    WrapUp(card);
    popup.bundleName = card.title;
    popup.closeButton = card.close;

    SceneObject& stage = FixSize(Centered(card.body), {-1, StageHeight});
    popup.bundleImage = Icon(stage, "gift", StageHeight - 30);
    popup.infoButton = SignButton(stage, "?", Tone::Quiet());
    Pin(popup.infoButton->Owner(), {1, 0}, Vec2(Touchable));

    popup.itemBanner = card.card.Add<ShopItemBanner>([&](ShopItemBanner& banner) {
        SceneObject& line = Centered(card.body);
        banner.newBanner = &line;
        banner.bannerText = WriteLine(Row(line, {.inset = 10, .color = Tone::Bad(), .align = Align::Center}), "");
        banner.bannerText->bold = true;
        banner.bannerText->margins.left = banner.bannerText->margins.right = 8;
    });
    popup.subtitle = Write(card.body, "");
    popup.contents = &Column(card.body, {.gap = 16});
    SceneObject& time = Centered(card.body);
    popup.timer = time.Add<TimerStatusDisplay>([&](TimerStatusDisplay& timer) {
        timer.timerStatusText = Pill(time, "", Tone::Back());
        timer.timerStatusParent = &time;
        timer.showWithTimerIcon = true;
    });

    popup.buyButton = Share(Tappable(card.buttons, "", Tone::Gold()));
    popup.buyButtonBg = popup.buyButton->Get<Image>();
    popup.buyButtonText = LabelOf(popup.buyButton);
    popup.buyButtonText->fontSize = Large;
    popup.buyCurrencyImage = Icon(popup.buyButton->Owner(), "coin", 52);
    // The icon is made after the button's label, and the first place among the siblings puts it in
    // front of the text.
    popup.buyCurrencyImage->Owner().SetSiblingIndex(0);
}

/// A single chest, piece of gear or pass does.
bool ReadsAsName(const Reward& reward) {
    using enum RewardType;
    // Amounts of 0 and 1 both pass, so a chest without a count still shows its name. With 2 the
    // amount is shown instead.
    bool hasName = reward.RewardType == LootBox || reward.RewardType == NFT || reward.RewardType == BattlePass;
    return hasName && reward.Amount <= 1;
}

// Gives the number for countable rewards, else a name. A chest takes the text of its view data
// when there is some; other named rewards, and a chest without it, take the display name or, if
// that is empty, `Name`.
std::string AmountOf(const Reward& reward) {
    using enum RewardType;
    if (!ReadsAsName(reward)) return rewards::RewardHelper::AmountText(static_cast<float>(reward.Amount));
    auto look = RewardsConfig::Shared()->GetFinalRewardViewData(EnumName(reward.RewardType), "", reward);
    if (reward.RewardType == LootBox && look) return look->text;
    return reward.DisplayName.IsEmpty() ? reward.Name : reward.DisplayName;
}

}

Ref<MerchandizeOfferPopup> MerchandizeOfferPopup::Make() {
    // A named local, so that it lives until the popup has been built below.
    AreaHue hue(DarizeShopTab::Hue);
    return MakeFeaturePopup<MerchandizeOfferPopup>("Offer", {.title = "Offer", .close = true}, FillPopup);
}

// A sole reward also replaces the big picture. With an empty list no row is added and the picture
// stays the gift.
void MerchandizeOfferPopup::ShowRewards() {
    AreaHue hue(DarizeShopTab::Hue);
    const auto& list = itemData_->RewardsList;
    const auto& icons = *wallet_and_xp::CurrencyIconConfig::Instance();
    if (list.size() == 1) {
        Reward sole = list.front();
        icons.LoadCurrencyIcon(sole, bundleImage);
        SceneObject& line = Row(*contents, {.gap = 16, .align = Align::Center});
        icons.LoadCurrencyIcon(sole, Icon(line, "gift", 80));
        WriteLine(line, AmountOf(sole), 76, Tone::Gold());
        return;
    }
    // Two rows of them leave less room for the picture.
    if (list.size() > 3) FixSize(*bundleImage->Owner().Parent(), {-1, 170}), FixSize(bundleImage, Vec2(170));
    // Four make two rows of two rather than three and a lone one. Otherwise rows hold up to three:
    // five rewards give 3 and 2.
    const size_t inRow = list.size() == 4 ? 2 : 3;
    SceneObject* row = nullptr;
    for (size_t i = 0; i < list.size(); ++i) {
        // True at the first reward too, so `row` is set before a card needs it.
        if (i % inRow == 0) row = &Row(*contents, {.gap = 16, .align = Align::Center});
        auto card = rewards::MakeRewardCard(*row);
        Reward reward = list[i];
        card->SetRewardText(AmountOf(reward));
        FixSize(card->rewardAmount, {-1, 2.5f * Small}); // all cards have room for a name of two lines
        if (ReadsAsName(reward)) {
            Label& name = *card->rewardAmount;
            // Turned off so that the small size below holds and a long name wraps instead of being
            // fitted to one line. Amounts keep the card's own sizing.
            name.autoSize = false;
            name.wrapping = true;
            name.fontSize = Small;
        }
        icons.LoadCurrencyIcon(reward, card->RewardTypeIcon);
    }
}

}
