// What the shop's cards are made of.

#include "engine/ui/Widgets.h"
#include "game/rewards/Glitter.h"
#include "game/shop/cards/ContentsRow.h"
#include "game/shop/cards/GearFacts.h"
#include "game/shop/cards/ShopGearItem.h"
#include "game/shop/cards/ShopItem.h"
#include "game/shop/cards/ShopItemBanner.h"
#include "game/shop/cards/ShopItemImageLoader.h"
#include "game/shop/cards/ShopSpecialGearItem.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/build/Build.h"

namespace shop {

namespace {

// The frames are 20 larger than the pictures in them: 170 high on a small card, 290 wide on a
// large one.
constexpr float SmallPicture = 150, LargePicture = 270, InfoButton = 64;
constexpr Color Veil{0.01f, 0.02f, 0.06f, 0.62f};

/// Its end stands on the picture's lower edge.
void AddPicture(ShopItemBase& card, SceneObject& frame, float size) {
    // Neither the frame, the light nor the timer's strip takes touches, so a tap on the picture
    // counts as one on the card. The info button is the exception.
    frame.Get<Image>()->catchesTouches = false;
    auto light = MakeWidget<Image>("Light", frame, Vec2(size * 1.2f));
    light->sprite = rewards::Glow(Tone::Accent());
    light->catchesTouches = false;
    Pin(light->Owner(), Vec2(0.5f), Vec2(size * 1.2f));
    // The loader starts with an empty icon; `ShopItemBase::Initialize` has it load the item's
    // picture, and for gear `ShowGear` then sets another one.
    card.imageLoader =
        frame.Add<ShopItemImageLoader>([&](ShopItemImageLoader& loader) { loader.image = Icon(frame, "", size); });
    SceneObject& end = Pin(Row(frame, {.color = Tone::Shade, .align = Align::Center}), {0.5f, 0}, {0, 36});
    // The strip is pinned with a width of 0. Spreading its anchors from 0 to 1 is what makes it as
    // wide as the frame.
    end.Get<Rect>()->anchorMin.x = 0, end.Get<Rect>()->anchorMax.x = 1;
    end.Get<Image>()->catchesTouches = false;
    card.timer = frame.Add<TimerStatusDisplay>([&](TimerStatusDisplay& timer) {
        timer.timerStatusParent = &end;
        timer.timerStatusText = Share(WriteLine(end, "", Small - 2));
        timer.timerStatusText->alignment = Align::Center;
        timer.showWithTimerIcon = true;
    });
    // It is made for any card, but `Initialize` shows it only for chests that have a banner
    // picture.
    card.infoButton = SignButton(frame, "?", Tone::Quiet());
    LabelOf(card.infoButton)->fontSize = 44;
    Pin(card.infoButton->Owner(), {1, 1}, Vec2(InfoButton), {-4, -4});
}

// The button is made without text and price icon. `ItemPrice::ShowOn` fills in both later and
// repaints the ground, so the gold here is only a start.
void AddBuyButton(ShopItemBase& card, SceneObject& box) {
    card.buyButton = Tappable(box, "", Tone::Gold());
    SceneObject& button = card.buyButton->Owner();
    button.name = "Buy";
    card.buyButtonBg = button.Get<Image>();
    card.buyAmountText = LabelOf(card.buyButton);
    card.buyAmountText->fontSizeMax = Large - 4;
    card.buyAmountText->fontSizeMin = Small - 4;
    // A long price shrinks between the two sizes instead of running out of the button.
    card.buyAmountText->autoSize = true;
    card.buyCurrencyImage = Icon(button, "", 48);
    // The label was made together with the button, so the icon has to be moved to stand before it.
    card.buyCurrencyImage->Owner().SetAsFirstSibling();
}

/// What lies over the rest of the card. Why it isn't for sale stands on its picture: see `Pin`.
void AddMarks(ShopItemBase& card, SceneObject& box, Vec2 reasonPlace, Vec2 reasonOffset) {
    // The veil is made after the card's contents and so covers them, while the banner and the
    // badge come after the veil and stay bright.
    auto veil = RoundGround(Stretch(MakeWidget<Rect>("Veil", box)->Owner()), Veil);
    SceneObject& reason = Pin(Row(veil->Owner(), {.align = Align::Center}), reasonPlace, {220, 60}, reasonOffset);
    card.disabledText = Pill(reason, "", Tone::Quiet());
    card.disabledUi = &veil->Owner();
    // It starts hidden. `SetDisabledUiVisibility` shows it and hides the buy button in the same
    // step.
    veil->Owner().SetActive(false);
    card.newItemBanner = ShopItemBanner::Make(box);
    card.newNotificationUI = launchpad::MakeBadgeView(box);
}

/// Two lines, or more that are smaller.
Ref<Label> WriteInto(SceneObject& parent, float height, float size) {
    // The height is fixed, so a long text can't push the rest of the card down; its letters shrink
    // to 18 at the least.
    auto text = FixSize(Write(parent, "", size), {-1, height});
    text->autoSize = true;
    text->fontSizeMin = 18;
    text->fontSizeMax = size;
    return text;
}

// Builds the card from top to bottom, so the order of the calls is the order of the parts. The
// details, if there are any, come between the title and the purchase limit.
template <class CardClass>
void FillSmall(SceneObject& box, const std::function<void(CardClass&)>& fillDetails = nullptr) {
    Ref<Button> whole = MakeTappable(box);
    // The parts must be set in this function: `OnCreated` subscribes to the buttons and the timer
    // without checking that they exist.
    box.Add<CardClass>([&](CardClass& card) {
        card.cardButton = whole;
        AddPicture(card, FixSize(Row(box, {.color = Tone::Back(), .align = Align::Center}), {-1, SmallPicture + 20}),
                   SmallPicture);
        card.titleText = WriteInto(box, 76, Large - 4);
        card.titleText->bold = true;
        card.titleText->alignment = Align::Center;
        if (fillDetails) fillDetails(card);
        card.purchaseLimitText = WriteLine(box, "", Small);
        // It takes up the free height, so the buy button stands at the bottom however much is
        // above it.
        Spacer(box);
        AddBuyButton(card, box);
        // The plate is 60 high and begins 67 below the top, so its middle is at 97, well within
        // the picture's frame of 170.
        AddMarks(card, box, {0.5f, 1}, {0, -67});
    });
}

// Sets the picture beside a column of texts. Unlike in the small card, `fillDetails` is called
// without a check and has to be given.
template <class CardClass>
void FillLarge(SceneObject& box, Align align, const std::function<void(CardClass&, SceneObject&)>& fillDetails) {
    Ref<Button> whole = MakeTappable(box);
    box.Add<CardClass>([&](CardClass& card) {
        card.cardButton = whole;
        AddPicture(card, FixSize(Row(box, {.color = Tone::Back(), .align = Align::Center}), {LargePicture + 20, -1}),
                   LargePicture);
        SceneObject& texts = Share(Column(box, {.gap = 8, .align = align}));
        card.titleText = WriteInto(texts, 92, Large);
        card.subtitleText = WriteInto(texts, 60, Small);
        fillDetails(card, texts);
        card.purchaseLimitText = WriteLine(texts, "", Small);
        Spacer(texts);
        AddBuyButton(card, texts);
        // The plate is 220 wide and begins 47 from the left, so its middle is at 157, over the
        // picture's frame of 290.
        AddMarks(card, box, {0, 0.5f}, {47, 0});
    });
}

}

void ShopItem::Fill(SceneObject& box) { FillSmall<ShopItem>(box); }

// Small letters and the narrow form make the facts fit the card's width.
void ShopGearItem::Fill(SceneObject& box) {
    FillSmall<ShopGearItem>(box, [&](ShopGearItem& card) { card.gearFacts = GearFacts::Make(box, 18, true); });
}

void ShopSpecialItem::Fill(SceneObject& box) {
    FillLarge<ShopSpecialItem>(box, Align::MiddleLeft, [](ShopSpecialItem& card, SceneObject& texts) {
        card.contents = ContentsRow::Make(texts);
    });
}

void ShopSpecialGearItem::Fill(SceneObject& box) {
    FillLarge<ShopSpecialGearItem>(box, Align::Center, [](ShopSpecialGearItem& card, SceneObject& texts) {
        card.gearFacts = GearFacts::Make(texts);
    });
}

}
