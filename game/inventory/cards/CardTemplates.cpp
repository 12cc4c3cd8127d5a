// What the inventory's cards of champs and passes are made of.

#include "engine/ui/Widgets.h"
#include "game/character/attributes/CharacterInfoNameAttributeView.h"
#include "game/character/attributes/CharacterInfoPassIdAttributeView.h"
#include "game/character/attributes/CharacterInfoPassNameAttributeView.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/character/attributes/CharacterInfoRecruitSlotsAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/cards/CharacterInventoryPassesInfo.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/inventory/filter/FilterView.h"
#include "game/inventory/page/GoToMarketplace.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/EmptyNote.h"
#include "game/ui/build/ListItems.h"
#include "game/ui/build/OwnLayer.h"

namespace inventory {

using namespace character;

namespace {

// CardHeight goes both to the list as the height of an item and to the box inside each cell. If
// the two differed, a card would spill over its cell or leave part of it bare.
constexpr float Gap = 12, Inset = 12, CardHeight = 520;
constexpr Vec2 PictureSize{148, 240};
constexpr Color Veil{0.01f, 0.02f, 0.06f, 0.6f};

/// A line of text that an attribute writes, without a ground of its own.
template <class View>
Ref<CharacterInfoAttributeView> PlainRow(SceneObject& parent, float size) {
    // The label starts empty, and the view is added to the label's own object. The text and the
    // view that writes it are thus one object, which can be shown or hidden as a whole.
    auto line = WriteLine(parent, "", size);
    return line->Owner().Add<View>([&](View& view) { view.attributeValue = line; });
}

/// A band across a card. It lies over all that the card has when it is moved to the end.
template <class Card>
void AddBanner(Card& card, SceneObject& box, Vec2 place, Vec2 offset) {
    SceneObject& banner = Pin(Row(box, {.color = Tone::Gold(), .align = Align::Center}), place, {300, 44}, offset);
    banner.name = "Banner";
    // The banner lies over a card that is itself a button. If it caught touches, a tap on the band
    // would not reach the card.
    banner.Get<Image>()->catchesTouches = false;
    card.bannerText = Share(WriteLine(banner, "", Small - 2, Tone::Ink()));
    card.bannerText->alignment = Align::Center;
    card.bannerText->bold = true;
    // The card gets the whole band and not just its text, because UpdateBanner shows or hides the
    // ground too and moves it among its siblings.
    card.bannerSceneObject = &banner;
}

// Call this after the rest of the card is built. The overlay covers what was added before it, the
// banner included, until a sold card moves its banner to the end again.
template <class Card>
void AddMarks(Card& card, SceneObject& box) {
    SceneObject& corner = Pin(Row(box), {0, 1}, {80, 40}, {8, -8});
    card.newNftBannerInfo = corner.Add<NewNftBannerInfo>([&](NewNftBannerInfo& banner) {
        banner.bannerText = Pill(corner, "NEW", Tone::Bad(), Small);
        banner.newBanner = &corner;
    });
    card.disabledOverlay = RoundGround(Cover(box, Veil, "Sold")->Owner(), Veil);
    // The overlay starts hidden. MarkSold shows it, and on a champ's card Initialize hides it
    // again when the card gets another record.
    card.disabledOverlay->Owner().SetActive(false);
}

// The card takes the button and the way to the market, the column takes picture and text. Both may
// be the same object, as they are for the passes, where the card is a column itself.
void FillEarnMore(SceneObject& card, SceneObject& column, const char* picture, const char* text,
                  const char* triggerSource) {
    auto button = MakeTappable(card);
    Icon(Centered(column), picture, 96);
    Write(column, text, Normal, Tone::Dim())->alignment = Align::Center;
    card.Add<GoToMarketplace>([&](GoToMarketplace& more) {
        more.goToMarketplaceButton = button;
        more.triggerSource = triggerSource;
    });
}

// ---- champs

/// Two fill the page, or the narrower panel on a champ's screen.
void SetCellWidth(SceneObject& cell, bool isPicker) {
    // With both anchors at the same x, sizeDelta.x is the width itself and no longer a difference
    // from the parent's width. Two cells take 690 on the page and 654 in the picker, before any
    // gap.
    Rect& rect = *cell.Get<Rect>();
    rect.anchorMax.x = rect.anchorMin.x;
    rect.sizeDelta.x = isPicker ? 327 : 345;
}

void FillPortrait(CharacterInventoryCard& card, SceneObject& box) {
    SceneObject& frame = Row(box, {.gap = 6, .inset = 6, .color = Tone::Back(), .align = Align::MiddleLeft});
    // The frame covers much of the card, so it has to let taps through to the button on the cell.
    frame.Get<Image>()->catchesTouches = false;
    card.rarityBGImage = frame.Get<Image>();
    // The icon is made with one size, the height, and then fixed to 148 by 240, since the portrait
    // isn't square.
    card.characterImage = FixSize(Icon(frame, "", PictureSize.y), PictureSize);
    card.comingSoonSprite = NamedPicture("champs");
    SceneObject& facts = Share(Column(frame, {.gap = 10}));
    // This sets the whole list of views, so a row pushed before this call would be lost.
    // FillChampCard adds the name afterwards. ShowRecruits finds its row by type, so the order
    // here matters only for the look.
    card.characterAttributeViews = {MakeAttributeRow<CharacterInfoRarityAttributeView>(facts, 20),
                                    MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(facts, 20),
                                    MakeAttributeRow<CharacterInfoRecruitSlotsAttributeView>(facts, 20)};
}

/// Whether the player plays with him, or the button for that.
void FillChoice(CharacterInventoryCard& card, SceneObject& box) {
    // The button and the "Playing" box are both built, and SetActiveButtonState shows one of them
    // at a time.
    card.equipButton = Tappable(box, "Play", Tone::Good());
    OwnLayer(card.equipButton->Owner());
    // The label is kept apart from its button because UpdateEndSaleButtonVisibility dims the text
    // on its own.
    card.equipButtonText = LabelOf(card.equipButton);
    SceneObject& chosen = FixSize(Row(box, {.color = Tone::Back(), .align = Align::Center}), {-1, Touchable});
    chosen.name = "Playing";
    chosen.Get<Image>()->catchesTouches = false;
    WriteLine(chosen, "<sprite=tick> Playing");
    card.equippedParent = &chosen;
}

void FillChampCard(SceneObject& cell, bool isPicker) {
    SetCellWidth(cell, isPicker);
    auto button = MakeTappable(cell);
    cell.Add<CharacterInventoryCard>([&](CharacterInventoryCard& card) {
        card.transitionButton = button;
        // On the page the same button also raises ManageButtonClicked. In the picker manageButton
        // stays empty, RegisterEvents skips it, and a tap only goes through OnCardButtonClicked,
        // which chooses the champ.
        if (!isPicker) card.manageButton = button;
        SceneObject& box = FixSize(Share(Column(cell, {.gap = 6, .inset = Inset})), {-1, CardHeight});
        FillPortrait(card, box);
        card.characterAttributeViews.push_back(PlainRow<CharacterInfoNameAttributeView>(box, Normal));
        card.levelInfoView = CharacterLevelInfoView::Make(box, {.stars = true, .tiers = false, .reward = false});
        // The grades belong to the level view. The card keeps its own reference so that it can
        // hide and animate them separately.
        card.gradesInfo = card.levelInfoView->gradesInfo;
        // With this set, Initialize checks for a full bar itself and doesn't wait for the bar's
        // event.
        card.snapToProgress = true;
        Spacer(box);
        FillChoice(card, box);
        // The offset is 38 - 12 - 240 = -214 from the top edge. It is worked out from the inset
        // and the picture's height, so the band keeps its place on the portrait when either
        // changes.
        AddBanner(card, cell, {0.5f, 1}, {0, 38 - Inset - PictureSize.y});
        AddMarks(card, cell);
    });
}

Ref<CharacterInventoryChampsInfo> MakeChamps(SceneObject& column, bool isPicker) {
    SceneObject& view = Grow(Column(column, {.gap = Gap}));
    return view.Add<CharacterInventoryChampsInfo>([&](CharacterInventoryChampsInfo& info) {
        SceneObject& bar = Row(view, {.gap = Gap});
        // The spacer takes the free width, so the buttons stand at the far end of the bar.
        Spacer(bar);
        info.filterButton = Tappable(bar, "Sort and filter", Tone::Quiet());
        // Only the picker has this button. On the page closeButton stays empty, and the code that
        // registers events checks for that.
        if (isPicker) info.closeButton = SignButton(bar, "×", Tone::Bad());

        LongListStyle style{.itemHeight = CardHeight, .item = {.gap = 0, .color = Tone::Card()}, .gap = Gap};
        info.list = LongList(view, style, [&](SceneObject& cell) { FillChampCard(cell, isPicker); });
        // InitializeChampCards rounds the number of items up to a multiple of two to fit these
        // lanes. Change both together.
        info.list->lanes = 2;
        style.item.color = Tone::Back();
        // CardAt asks for this template by the name BuyMoreCard, so the name has to be the same in
        // both places.
        AddListItem(info.list, CharacterInventoryChampsInfo::BuyMoreCard, style, [&](SceneObject& cell) {
            SetCellWidth(cell, isPicker);
            // On the champ's own screen, that has to close on the way.
            FillEarnMore(cell, Share(Column(cell, {.gap = 16, .inset = 32})), "shop", "Find more champs on the market",
                         isPicker ? GoToMarketplace::Gear : "");
        });

        auto emblem = Icon(info.list->Owner(), "champs", 300);
        emblem->SetAlpha(0.1f);
        info.charactersBG = &Pin(emblem->Owner(), {0.5f, 0}, Vec2(300));
        // As first sibling the emblem lies behind the cards, although it is added after the list
        // is made.
        emblem->Owner().SetAsFirstSibling();
        // What is kept is the box around the note, so hiding it leaves nothing of the note behind.
        info.emptyNote = EmptyNote(info.list->Owner(), FilterView::NothingFound)->Owner().Parent();
    });
}

// ---- passes

Ref<InventoryPassInfoCard> MakePassCard(SceneObject& parent) {
    SceneObject& box = FixSize(Row(parent, {.gap = 20, .inset = 20, .color = Tone::Card()}), {-1, 136});
    box.name = "Pass";
    // This is a template and stays hidden. AddCard clones it and switches on the copy.
    box.SetActive(false);
    auto button = MakeTappable(box);
    return box.Add<InventoryPassInfoCard>([&](InventoryPassInfoCard& card) {
        card.cardButton = button;
        card.cardImage = Icon(box, "recruit_pass", 96);
        SceneObject& texts = Share(Column(box, {.gap = 8}));
        card.characterAttributeViews = {PlainRow<CharacterInfoPassNameAttributeView>(texts, Normal),
                                        PlainRow<CharacterInfoPassIdAttributeView>(texts, Normal)};
        // Unlike on a champ's card, the band sits in the lower right corner, 20 from both edges
        // like the card's inset.
        AddBanner(card, box, {1, 0}, {-20, 20});
        AddMarks(card, box);
    });
}

}

Ref<CharacterInventoryChampsInfo> CharacterInventoryChampsInfo::Make(SceneObject& column) {
    return MakeChamps(column, false);
}

Ref<CharacterInventoryChampsInfo> CharacterInventoryChampsInfo::MakePicker(SceneObject& column) {
    return MakeChamps(column, true);
}

Ref<CharacterInventoryPassesInfo> CharacterInventoryPassesInfo::Make(SceneObject& column) {
    SceneObject& view = Grow(Column(column));
    return view.Add<CharacterInventoryPassesInfo>([&](CharacterInventoryPassesInfo& info) {
        SceneObject& list = List(view, {.gap = Gap});
        info.cardParent = &list;
        // List returns the box that holds the items, so the scroll view is looked up among its
        // parents.
        info.scrollRect = list.GetInParents<ScrollView>();
        // The template is put in the view, beside the list and not in it, so it never counts as
        // one of the cards.
        info.cardTemplate = MakePassCard(view);
        SceneObject& more = Column(view, {.gap = 16, .inset = 32, .color = Tone::Card(), .align = Align::Center});
        more.name = "EarnMore";
        // This is a template too. InitializeCards clones it into the list when the player owns no
        // pass.
        more.SetActive(false);
        FillEarnMore(more, more, "recruit_pass",
                     "A pass recruits a new champ. Other players sell theirs on the market.", "");
        info.earnPassesGO = &more;
    });
}

}
