// What the inventory's cards of champs and passes are made of.

#include "engine/ui/Widgets.h"
#include "game/character/attributes/CharacterInfoNameAttributeView.h"
#include "game/character/attributes/CharacterInfoPassIdAttributeView.h"
#include "game/character/attributes/CharacterInfoPassNameAttributeView.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/character/attributes/CharacterInfoRecruitSlotsAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/character/screens/levelup/CharacterLevelInfoView.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/cards/CharacterInventoryPassesInfo.h"
#include "game/inventory/page/GoToMarketplace.h"
#include "game/ui/build/Build.h"

namespace inventory {

using namespace character;

namespace {

constexpr float Gap = 12, Inset = 12, CardHeight = 520;
constexpr Vec2 PictureSize{148, 240};
constexpr Color Veil{0.01f, 0.02f, 0.06f, 0.6f};

/// A line of text that an attribute writes, without a ground of its own.
template <class View>
Ref<CharacterInfoAttributeView> PlainRow(SceneObject& parent, float size) {
    auto line = WriteLine(parent, "", size);
    return line->Owner().Add<View>([&](View& view) { view.attributeValue = line; });
}

/// A band across a card. It lies over all that the card has when it is moved to the end.
template <class Card>
void AddBanner(Card& card, SceneObject& box, float distanceFromTop) {
    SceneObject& banner =
        Pin(Row(box, {.color = Tone::Gold(), .align = Align::Center}), {0.5f, 1}, {300, 44}, {0, -distanceFromTop});
    banner.name = "Banner";
    banner.Get<Image>()->catchesTouches = false;
    card.bannerText = Share(WriteLine(banner, "", Small - 2, Tone::Ink()));
    card.bannerText->alignment = Align::Center;
    card.bannerText->bold = true;
    card.bannerSceneObject = &banner;
}

template <class Card>
void AddMarks(Card& card, SceneObject& box) {
    SceneObject& corner = Pin(Row(box), {0, 1}, {80, 40}, {8, -8});
    card.newNftBannerInfo = corner.Add<NewNftBannerInfo>([&](NewNftBannerInfo& banner) {
        banner.bannerText = Pill(corner, "NEW", Tone::Bad(), Small);
        banner.newBanner = &corner;
    });
    card.disabledOverlay = RoundGround(Cover(box, Veil, "Sold")->Owner(), Veil);
    card.disabledOverlay->Owner().SetActive(false);
}

void FillEarnMore(SceneObject& box, const char* picture, const char* text, const char* triggerSource) {
    box.name = "EarnMore";
    box.SetActive(false);
    auto button = MakeTappable(box);
    Spacer(box);
    Icon(box, picture, 96);
    Ref<Label> line = Write(box, text, Normal, Tone::Dim());
    line->alignment = Align::Center;
    Spacer(box);
    box.Add<GoToMarketplace>([&](GoToMarketplace& more) {
        more.goToMarketplaceButton = button;
        more.triggerSource = triggerSource;
    });
}

// ---- champs

void FillPortrait(CharacterInventoryCard& card, SceneObject& box) {
    SceneObject& frame = Row(box, {.gap = 6, .inset = 6, .color = Tone::Back(), .align = Align::MiddleLeft});
    frame.Get<Image>()->catchesTouches = false;
    card.rarityBGImage = frame.Get<Image>();
    card.characterImage = FixSize(Icon(frame, "", PictureSize.y), PictureSize);
    card.comingSoonSprite = NamedPicture("champs");
    SceneObject& facts = Share(Column(frame, {.gap = 10}));
    card.characterAttributeViews = {MakeAttributeRow<CharacterInfoRarityAttributeView>(facts, 20),
                                    MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(facts, 20),
                                    MakeAttributeRow<CharacterInfoRecruitSlotsAttributeView>(facts, 20)};
}

/// Whether the player plays with him, or the button for that.
void FillChoice(CharacterInventoryCard& card, SceneObject& box) {
    card.equipButton = Tappable(box, "Play", Tone::Good());
    card.equipButtonText = LabelOf(card.equipButton);
    SceneObject& chosen = FixSize(Row(box, {.color = Tone::Back(), .align = Align::Center}), {-1, Touchable});
    chosen.name = "Playing";
    chosen.Get<Image>()->catchesTouches = false;
    WriteLine(chosen, "<sprite=tick> Playing");
    card.equippedParent = &chosen;
}

Ref<CharacterInventoryCard> MakeChampCard(SceneObject& parent, bool isPicker) {
    SceneObject& box = Column(parent, {.gap = 6, .inset = Inset, .color = Tone::Card()});
    box.name = "Champ";
    box.SetActive(false);
    auto button = MakeTappable(box);
    return box.Add<CharacterInventoryCard>([&](CharacterInventoryCard& card) {
        card.transitionButton = button;
        if (!isPicker) card.manageButton = button;
        FillPortrait(card, box);
        card.characterAttributeViews.push_back(PlainRow<CharacterInfoNameAttributeView>(box, Normal));
        card.levelInfoView =
            CharacterLevelInfoView::Make(box, {.stars = true, .tiers = false, .reward = false, .attributes = false});
        card.gradesInfo = card.levelInfoView->gradesInfo;
        card.snapToProgress = true;
        Spacer(box);
        FillChoice(card, box);
        AddBanner(card, box, Inset + PictureSize.y - 38);
        AddMarks(card, box);
    });
}

Ref<CharacterInventoryChampsInfo> MakeChamps(SceneObject& column, float width, bool isPicker) {
    SceneObject& view = Grow(Column(column, {.gap = Gap}));
    return view.Add<CharacterInventoryChampsInfo>([&](CharacterInventoryChampsInfo& info) {
        SceneObject& bar = Row(view, {.gap = Gap});
        Spacer(bar);
        info.filterButton = Tappable(bar, "Sort and filter", Tone::Quiet());
        if (isPicker) info.closeButton = SignButton(bar, "×", Tone::Bad());

        SceneObject& list = List(view);
        auto grid = MakeWidget<ReversibleGridLayoutGroup>("Cards", list);
        grid->cellSize = {(width - Gap) / 2, CardHeight};
        grid->spacing = Vec2(Gap);
        grid->constraint = GridLayout::Constraint::FixedColumns;
        grid->reverse = true;
        info.cardParent = &grid->Owner();
        info.scrollRect = list.GetInParents<ScrollView>();
        info.expandingCardsLayoutHelper.gridLayout = grid;
        info.expandingCardsLayoutHelper.scrollRect = info.scrollRect;
        info.expandingCardsLayoutHelper.snapSelectedCardToTop = true;

        auto emblem = Icon(info.scrollRect->Owner(), "champs", 300);
        emblem->SetAlpha(0.1f);
        info.charactersBG = &Pin(emblem->Owner(), {0.5f, 0}, Vec2(300));
        emblem->Owner().SetAsFirstSibling();

        info.inventoryCardTemplate = MakeChampCard(view, isPicker);
        SceneObject& more = Column(view, {.gap = 16, .inset = 32, .color = Tone::Back(), .align = Align::Center});
        // On the champ's own screen, that has to close on the way.
        FillEarnMore(more, "shop", "Find more champs on the market", isPicker ? GoToMarketplace::Gear : "");
        info.buyMoreCardGO = &more;
    });
}

// ---- passes

Ref<InventoryPassInfoCard> MakePassCard(SceneObject& parent) {
    SceneObject& box = FixSize(Row(parent, {.gap = 20, .inset = 20, .color = Tone::Card()}), {-1, 168});
    box.name = "Pass";
    box.SetActive(false);
    auto button = MakeTappable(box);
    return box.Add<InventoryPassInfoCard>([&](InventoryPassInfoCard& card) {
        card.cardButton = button;
        card.cardImage = Icon(box, "recruit_pass", 120);
        SceneObject& texts = Share(Column(box, {.gap = 8}));
        card.characterAttributeViews = {PlainRow<CharacterInfoPassNameAttributeView>(texts, Normal),
                                        PlainRow<CharacterInfoPassIdAttributeView>(texts, Normal)};
        Spacer(texts, 36);
        AddBanner(card, box, 112);
        AddMarks(card, box);
    });
}

}

Ref<CharacterInventoryChampsInfo> CharacterInventoryChampsInfo::Make(SceneObject& column) {
    return MakeChamps(column, 702, false);
}

Ref<CharacterInventoryChampsInfo> CharacterInventoryChampsInfo::MakePicker(SceneObject& column) {
    return MakeChamps(column, 666, true);
}

Ref<CharacterInventoryPassesInfo> CharacterInventoryPassesInfo::Make(SceneObject& column) {
    SceneObject& view = Grow(Column(column));
    return view.Add<CharacterInventoryPassesInfo>([&](CharacterInventoryPassesInfo& info) {
        SceneObject& list = List(view, {.gap = Gap});
        info.cardParent = &list;
        info.scrollRect = list.GetInParents<ScrollView>();
        info.cardTemplate = MakePassCard(view);
        SceneObject& more = Column(view, {.gap = 16, .inset = 32, .color = Tone::Card(), .align = Align::Center});
        FillEarnMore(more, "recruit_pass",
                     "A pass recruits a new champ or gear. Other players sell theirs on the market.", "");
        info.earnPassesGO = &more;
    });
}

}
