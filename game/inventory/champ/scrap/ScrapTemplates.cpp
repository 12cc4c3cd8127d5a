// How scrapping looks.

#include "engine/ui/Widgets.h"
#include "game/inventory/champ/scrap/ChampScrapAnimationHandler.h"
#include "game/inventory/champ/scrap/ChampScrapPopup.h"
#include "game/inventory/champ/scrap/GearScrapAnimationHandler.h"
#include "game/inventory/champ/scrap/GearScrapPopup.h"
#include "game/inventory/champ/scrap/GearScrapRewardPopup.h"
#include "game/inventory/champ/scrap/ScrapPopups.h"
#include "game/inventory/gear/GearReward.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/rewards/Glitter.h"
#include "game/rewards/UpgradeRewardsUITemplate.h"
#include "game/rewards/collection/RewardCollectionManager.h"
#include "game/rewards/collection/RewardRig.h"
#include "game/ui/build/Build.h"
#include "game/ui/theme/CollectionHue.h"

namespace character {

namespace {

// The picture on the card and its copy in the animation are both laid out at this size.
constexpr float PictureSize = 260;

// The rows start empty. AddAnimation copies the two pointers of the reward popup, so they have to
// be set before it runs.
void AddRows(SceneObject& column, rewards::RewardRows& rows) {
    const Box row{.gap = 16, .align = Align::Center};
    rows.row1 = &Row(column, row);
    rows.row2 = &Row(column, row);
}

// Given to MakeFeaturePopup by FillPopup, for the second popup, which shows what was really won.
void FillRewards(GearScrapRewardPopup& popup, PopupCard& card) {
    popup.transparentBGColor = Tone::None; // The shade of the popup around it is there.
    Write(card.body, "You have got", Normal, Tone::Dim());
    AddRows(card.body, popup.rows);
    popup.scrapRewardTemplate = rewards::MakeRewardCard(card.body);
    // Only a pattern: left active, it would show as an empty card below the rows.
    popup.scrapRewardTemplate->Owner().SetActive(false);
    popup.collectButton = Share(Tappable(card.buttons, "Collect", Tone::Good()));
    // Takes the rectangle of the collect button, so the button has to be made first.
    popup.rewardCollectionManager = rewards::AddRewardCollection(card.root, popup.collectButton->Get<Rect>());
}

/// What both popups show. Answers the place for the picture, and the template of a reward's card.
struct Face {
    SceneObject& picture;
    Ref<rewards::UpgradeRewardsUITemplate> reward;
};
// Children of the body stand in the order in which they are made: picture, sentence, "nothing",
// rewards. The picture's box and the hidden reward card are handed back because champs and gear
// fill them differently.
Face FillPopup(ScrapPopup& popup, PopupCard& card) {
    popup.closeButton = card.close;
    SceneObject& picture = FixSize(Centered(Centered(card.body)), Vec2(PictureSize));
    Write(card.body, "It breaks up for good. You may get", Normal, Tone::Dim());
    popup.noRewardsText = Write(card.body, "nothing", Normal);
    // Both rows hang under one object, so that they can be shown or hidden together.
    SceneObject& rewards = Column(card.body, {.gap = 16});
    popup.rewardsContainer = &rewards;
    AddRows(rewards, popup.rows);
    auto reward = rewards::MakeRewardCard(card.body);
    reward->Owner().SetActive(false);
    popup.confirmButton = Share(Tappable(card.buttons, "Scrap", Tone::Bad()));
    // Has to exist before AddAnimation, which reads its rows and its owner.
    popup.scrapRewardCollectionPopup = MakeFeaturePopup<GearScrapRewardPopup>(
        "ScrapRewards", {.title = "REWARDS", .order = SortingOrder::FeaturePopup + 1}, FillRewards);
    popup.scrapRewardCollectionPopup->Owner().SetParent(&card.content);
    return {picture, reward};
}

// An empty object that fills its parent. Layers made later lie above earlier ones.
SceneObject& Layer(SceneObject& parent, const char* name) { return Stretch(MakeWidget<Rect>(name, parent)->Owner()); }

Ref<Image> Picture(SceneObject& box, const char* picture = "") {
    auto image = Icon(box, picture, PictureSize);
    // The image takes the size of its box from here on, whatever size the icon was made with.
    Stretch(image->Owner());
    return image;
}

/// The stage of the animation, above the card. `fill` sets what only one kind of item has, given the layer on which the
/// icons of the rewards stand.
template <class Handler>
void AddAnimation(ScrapPopup& popup, PopupCard& card, const std::function<void(Handler&, SceneObject& icons)>& fill) {
    // The order of making is the order of drawing: the breaking item lowest, then the sparks, then
    // the icons of the rewards, and the blocker over them all.
    SceneObject& breaking = Layer(card.content, "Breaking");
    const Spray pieces{.count = 36, .size = 34, .speed = 900, .rise = 250, .gravity = 700, .motley = true};
    auto burst = rewards::Sparks(card.content, "shard_crystal", pieces, 1.4f);
    SceneObject& icons = Layer(card.content, "Icons");
    // Lets the icons be faded as one.
    icons.Add<CanvasGroup>();
    auto icon = Icon(card.content, "", 60);
    // A pattern for the icons, so it isn't shown itself.
    icon->Owner().SetActive(false);
    // Made last to lie above the card's content, and without colour so that it isn't seen.
    Ref<SceneObject> blocker = &Cover(card.content, Tone::None, "Blocker")->Owner();
    popup.scrapAnimationHandler = card.content.Add<Handler>([&](Handler& handler) {
        handler.scrapPopup = &popup;
        handler.animationBlockerImage = blocker;
        handler.scrapItemImageAnimHolder = &breaking;
        handler.scrapItemAnimImageScale = 2.2f;
        handler.scrapParticleEffect = &burst->Owner();
        handler.scrapEffectDuration = 1;
        // One layer plays both parts: whatever is done to one holder happens to the other too.
        handler.shardAnimationHolder = handler.shardsHolder = &icons;
        handler.shardIconTemplate = icon;
        handler.scrapPopupHolder = &card.card;
        handler.rewardCollectionPopup = &popup.scrapRewardCollectionPopup->Owner();
        // These are the rows of the popup with the real rewards, not `popup.rows`, which hold the
        // promised ones.
        handler.scrapRewardHolderRow1 = popup.scrapRewardCollectionPopup->rows.row1;
        handler.scrapRewardHolderRow2 = popup.scrapRewardCollectionPopup->rows.row2;
        // Runs last because both kinds of `fill` read scrapItemImageAnimHolder, which is set
        // above.
        fill(handler, icons);
    });
}

// ---- champs

void FillChamp(ChampScrapPopup& popup, PopupCard& card) {
    popup.titleText = card.title;
    // Comes before AddAnimation, which needs the reward popup made in here.
    Face face = FillPopup(popup, card);
    popup.rewardTemplate = face.reward;
    popup.useTransparentChampImage = true;
    // The ground is made before the picture, so that the picture lies on it.
    popup.champBG = RoundGround(face.picture, Tone::Quiet());
    popup.champImage = Picture(face.picture, "champs");
    // The shade around the card can be tapped as well.
    popup.blockerButton = MakeTappable(card.shade->Owner());
    AddAnimation<ChampScrapAnimationHandler>(popup, card, [&](ChampScrapAnimationHandler& handler, SceneObject& icons) {
        // Ground and picture of the copy share one object inside the breaking layer, so they move
        // as one.
        SceneObject& copy = Pin(Layer(*handler.scrapItemImageAnimHolder, "Copy"), Vec2(0.5f), Vec2(PictureSize));
        handler.champBg = popup.champBG;
        handler.champAnimBg = RoundGround(copy, Tone::Quiet());
        handler.scrapItemImage = popup.champImage;
        handler.scrapItemAnimImage = Picture(copy);
        // The cells are as large as the icon template, 60, so at most ten fit across the width of
        // 620.
        SceneObject& grid = Pin(Grid(icons, Vec2(60), 0), Vec2(0.5f), {620, 620});
        handler.shardsGridLayout = grid.Get<GridLayout>();
        handler.shardsGridLayout->childAlignment = Align::Center;
    });
}

// ---- gear

void FillGear(GearScrapPopup& popup, PopupCard& card) {
    Face face = FillPopup(popup, card);
    popup.gearImage = Picture(face.picture);
    // Sits on the same object as the common reward card and borrows its icon and amount, so both
    // components write to the same two widgets.
    popup.gearRewardTemplate = face.reward->Owner().Add<inventory::GearReward>([&](inventory::GearReward& reward) {
        reward.rewardIcon = face.reward->RewardTypeIcon;
        reward.rewardValue = face.reward->rewardAmount;
    });
    AddAnimation<GearScrapAnimationHandler>(popup, card, [&](GearScrapAnimationHandler& handler, SceneObject& icons) {
        handler.scrapItemImage = popup.gearImage;
        // Gear has no ground behind it, so the icon hangs in the breaking layer directly and needs
        // no object around it.
        handler.scrapItemAnimImage = Icon(*handler.scrapItemImageAnimHolder, "", PictureSize);
        Pin(handler.scrapItemAnimImage->Owner(), Vec2(0.5f), Vec2(PictureSize));
        // Stacks the two rows made below; for champs a grid does this work.
        handler.shardsLayout = icons.Add<VerticalLayout>([](VerticalLayout& layout) {
            layout.childAlignment = Align::Center;
            layout.controlWidth = layout.controlHeight = true;
        });
        auto addRow = [&] { return MakeWidget<HorizontalLayout>("IconRow", icons); };
        handler.shardsRow1Layout = addRow();
        handler.shardsRow2Layout = addRow();
        // The loop runs over copies of the references, but they point to the same layouts, so the
        // setting lands there.
        for (const auto& row : {handler.shardsRow1Layout, handler.shardsRow2Layout})
            row->childAlignment = Align::Center;
    });
}

// The popup's type decides the key of the template, the name of the object and which `fill` fits.
template <class Popup>
void RegisterPopup(const char* title, void (*fill)(Popup&, PopupCard&)) {
    // The lambda outlives this call and keeps `title` as a bare pointer, so it must be text that
    // lasts, such as a literal.
    Templates::Register(Popup::Template, [title, fill] {
        // Stays alive until the popup is built, so that `fill` picks its tones under this hue.
        // Gear takes the hue of the champs too.
        AreaHue hue(inventory::CollectionHue::Champs);
        const CardStyle style{.title = title, .close = true, .order = SortingOrder::FeaturePopup + 1};
        return Ref<SceneObject>(&MakeFeaturePopup<Popup>(std::string(TypeName<Popup>()), style, fill)->Owner());
    });
}

}

// Has to run before either popup is asked for by its template.
void RegisterScrapPopups() {
    RegisterPopup<ChampScrapPopup>("SCRAP", FillChamp);
    RegisterPopup<GearScrapPopup>("SCRAP GEAR", FillGear);
}

}
