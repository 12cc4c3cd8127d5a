// What the gear screens are made of.

#include "game/inventory/gear/GearTemplates.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Widgets.h"
#include "game/character/attributes/CharacterInfoNameAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/badges/GearBadges.h"
#include "game/inventory/gear/CharacterGearInfoCard.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/GearToolTipTabItem.h"
#include "game/inventory/gear/InventoryGearInfoCard.h"
#include "game/inventory/gear/LockedGearSlotUiView.h"
#include "game/rewards/popups/GearSlotUnlockAnimation.h"
#include "game/rewards/popups/RewardPopupTemplates.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/CustomTab.h"
#include "game/ui/build/ListItems.h"
#include "game/ui/build/OwnLayer.h"
#include "game/ui/build/Tooltip.h"

namespace inventory {

using character::GearToolTipTabItem;
using gear::GearSubType;

namespace {

// Shared by the list's rows, the open height of the wearing card and the picture, so a change here
// moves them together.
constexpr float CardHeight = 168;
constexpr const char* UsualLook = "The champ's own look";

// One kind of gear as the tabs and slots need it. The name identifies the tab, the title is what
// the player reads, and the picture is the tab's icon.
struct Category {
    const char *name, *title, *picture;
    GearSubType subType;
};
// The order here is the order of the tabs and of the slots from left to right, because the makers
// below simply walk through it.
constexpr Category Categories[] = {
    {"HEAD", "Head", "HeadAccessories", GearSubType::Headwear},
    {"BODY", "Body", "Body", GearSubType::Outfit},
    {"HAND", "Feet", "Feet", GearSubType::Feet},
    {"RACKET", "Racket", "Racket", GearSubType::Racket},
};

/// An object in front of all that stands on a widget.
SceneObject& Front(SceneObject& widget, const char* name) { return Stretch(MakeWidget<Rect>(name, widget)->Owner()); }

// A pattern for one star of a grade. It stays off, since it is there to be copied by whoever
// receives it as `gradeTemplate`.
Ref<SceneObject> Star(SceneObject& parent, float size) {
    auto star = Icon(parent, "grade_filled", size);
    star->color = Tone::Gold();
    star->Owner().SetActive(false);
    return &star->Owner();
}

/// A word on the lower edge of a picture.
Ref<SceneObject> Mark(SceneObject& picture, const char* text, Color color) {
    // `Pill` hands back its label, so the parent is the coloured ground. Name, place and
    // visibility go to that ground, or hiding the mark would leave an empty pill behind.
    SceneObject& mark = *Pill(picture, text, color, Small)->Owner().Parent();
    mark.name = text;
    mark.SetActive(false);
    return &Pin(mark, {0.5f, 0}, {100, 36}, {0, -4});
}

// ---- cards

void FillPicture(GearInfoCard& card, SceneObject& row) {
    // With a card height of 168 the frame is 136 on each side and the icon in it 108, which leaves
    // a margin of 14 all round.
    SceneObject& frame = FixSize(Row(row, {.color = Tone::Back(), .align = Align::Center}), Vec2(CardHeight - 32));
    frame.Get<Image>()->catchesTouches = false;
    (card.IsDefaultGear ? card.gearDefaultIconImage : card.gearImage) = Icon(frame, "", CardHeight - 60);
    card.equippedCheckmark = Mark(frame, "ON", Tone::Good());
    card.equippedByInactiveChampCheckmark = Mark(frame, "IN USE", Tone::Quiet());
    // The champ's own look can't be new, so its card has no badge and the field stays null.
    if (!card.IsDefaultGear) card.newNotificationUI = launchpad::MakeBadgeView(frame);
}

void FillTexts(GearInfoCard& card, SceneObject& row) {
    SceneObject& texts = Share(Column(row, {.gap = 6}));
    // The card of the own look carries one fixed line. Collection, grades, attributes and
    // abilities stay null there, and code that fills the card has to allow for that.
    if (card.IsDefaultGear) {
        WriteLine(texts, UsualLook);
        return;
    }
    SceneObject& top = Row(texts, {.gap = 10});
    auto name = Share(WriteLine(top, ""));
    card.collection = CharacterGearCollection::Make(top, 44);
    // The view sits on the label's own object and writes its text into that same label.
    card.characterAttributeViews = {
        name->Owner().Add<character::CharacterInfoNameAttributeView>([&](auto& view) { view.attributeValue = name; })};
    SceneObject& facts = Row(texts, {.gap = 10});
    card.gradesInfo = character::CharacterGradesInfo::Make(facts, 28);
    card.characterAttributeViews.push_back(
        character::MakeAttributeRow<character::CharacterInfoRarityAttributeView>(facts, 20));
    card.gearRewardsInfo = GearRewardsInfo::Make(texts);
    // `GearRewardsInfo::Make` centres its row, but here the abilities should line up with the
    // texts above them.
    card.gearRewardsInfo->Get<LayoutGroup>()->childAlignment = Align::MiddleLeft;
}

/// It opens to the size that it has, which lets it bounce, and the champ try the piece on while the server is asked.
void FillWearing(CharacterGearInfoCard& card, SceneObject& row) {
    card.cardRootRect = row.Get<Rect>();
    card.cardExpandedHeight = CardHeight;
    // The own look isn't a piece that could be taken off or managed, so it gets neither button.
    // The rect and height above are set for both kinds.
    if (card.IsDefaultGear) return;
    card.unEquipButton = FixSize(Tappable(row, "Off", Tone::Quiet()), {Touchable, Touchable});
    OwnLayer(card.unEquipButton->Owner());
    card.manageButton = SignButton(row, "i", Tone::Quiet());
}

// Builds one card of the class that the screen asks for. `IsDefaultGear` must be set before the
// parts are filled, because the functions for picture, texts and wearing all branch on it.
template <class Card>
void FillCard(SceneObject& row, bool isDefaultGear) {
    auto button = MakeTappable(row);
    row.Add<Card>([&](Card& card) {
        card.IsDefaultGear = isDefaultGear;
        card.transitionButton = button;
        card.expandable = false;
        FillPicture(card, row);
        FillTexts(card, row);
        // Decided at compile time, since `FillWearing` takes only this class and the call wouldn't
        // compile for the other one. The test is for the exact type: a class derived from it would
        // get no such buttons.
        if constexpr (std::is_same_v<Card, CharacterGearInfoCard>) FillWearing(card, row);
    });
}

// A list with three kinds of rows: the gear cards as its standard item, and under their own names
// the champ's own look and the way to the shop. They share one style and thus one height.
template <class Card>
Ref<GearInfoList> MakeList(SceneObject& parent, const Ref<CharacterInventoryGearInfo>& info) {
    const LongListStyle style{.itemHeight = CardHeight};
    Ref<ListView> view = LongList(parent, style, [](SceneObject& row) { FillCard<Card>(row, false); });
    AddListItem(view, GearInfoList::CHARACTER_INFO_DEFAULT_GEAR_CARD, style,
                [](SceneObject& row) { FillCard<Card>(row, true); });
    AddListItem(view, GearInfoList::EARN_MORE_GEAR_CARD, style, [&](SceneObject& row) {
        MakeTappable(row)->onClick.Bind(info, &CharacterInventoryGearInfo::GoToShop);
        Icon(row, "shop", 72);
        Share(Write(row, "Find more gear in the shop"));
    });
    return view->Owner().Add<GearInfoList>([&](GearInfoList& list) { list.loopGridView = view; });
}

// ---- the list with its tabs

Ref<GearToolTipTabItem> AddCategory(const Ref<TabController>& bar, const Category& category, bool explainsLocks,
                                    const Ref<SceneObject>& blocker) {
    auto tab = AddCustomTab<GearToolTipTabItem>(bar, category.name, category.picture);
    tab->SetTabTitle(category.title);
    tab->gearSubType = category.subType;
    // Tabs that don't explain locks have them disabled, which matches the parts left out below.
    tab->DisableGearLock = !explainsLocks;
    auto kind = gear::GearUtility::ConvertToGearCategory(category.subType);
    launchpad::AddBadge<GearTabNotification>(tab->Owner(), GearInfoList::BadgeOf(kind), true,
                                             [&](GearTabNotification& badge) {
                                                 badge.category = kind;
                                                 badge.toolTip = tab;
                                             });
    // From here on come only the parts for locks. In the plain inventory they stay null.
    if (!explainsLocks) return tab;
    tab->lockImage = &Pin(Icon(tab->Owner(), "lock", 34)->Owner(), {0, 1}, Vec2(34), {6, -6});
    tab->lockImage->SetActive(false);
    tab->slotToolTip = MakeBubble(tab->Owner());
    // `MakeBubble` returns the text, and its parent is the bubble itself. The tooltip must be the
    // bubble, so that ground, text and stars appear and vanish together.
    SceneObject& bubble = *tab->slotToolTip->Owner().Parent();
    tab->toolTip = &bubble;
    tab->gradeTemplate = Star(bubble, 35);
    tab->gradesParent = &Row(Centered(bubble), {.gap = 2});
    tab->blockerPanel = blocker;
    // The blocker is shared, so each tab adds its own handler and one tap on it reaches them all.
    // Without a blocker nothing is bound.
    if (blocker) blocker->Get<Button>()->onClick.Add(tab, &GearToolTipTabItem::RemoveHighlightCanvas);
    return tab;
}

// Lies over the whole list with a note in its middle, and starts switched off.
SceneObject& MakeLockedCover(SceneObject& list) {
    SceneObject& cover = Cover(list, Tone::None, "LockedSlot")->Owner();
    SceneObject& note = Pin(Column(cover, {.gap = 12, .align = Align::Center}), Vec2(0.5f), {520, 200});
    Icon(note, "lock", 90);
    Write(note, "This champ's slot is still locked.");
    cover.SetActive(false);
    return cover;
}

// Puts the tabs, the filter button and the list into one column. As a panel it also gets a close
// button and tabs that explain locks; otherwise both are left out. The card class decides what a
// row can do.
template <class Card>
Ref<CharacterInventoryGearInfo> MakeGearInfo(SceneObject& column, bool isPanel, const Ref<SceneObject>& blocker) {
    SceneObject& box = Grow(Column(column, {.gap = 12}));
    box.name = "Gear";
    return box.Add<CharacterInventoryGearInfo>([&](CharacterInventoryGearInfo& info) {
        SceneObject& top = Row(box, {.gap = 12});
        info.tabController = TabBar(Share(Row(top)));
        Share(info.tabController->Owner());
        for (const Category& category : Categories) AddCategory(info.tabController, category, isPanel, blocker);
        info.filterButton = IconButton(top, "settings", Tone::Card());
        if (isPanel) info.closeButton = SignButton(top, "×", Tone::Bad());
        SceneObject& place = Grow(Column(box));
        // The list gets a reference to the info that is still being filled, because its shop row
        // calls back into it.
        info.list = MakeList<Card>(place, &info);
        info.listLook = info.list->Owner().Add<CanvasGroup>();
        // Made after the list in the same place, so that it lies in front of the cards.
        info.lockedSlotBlocker = &MakeLockedCover(place);
    });
}

// ---- slots

/// What lies over a slot that is locked: the stars of the grade that opens it, or the price.
void FillLock(GearSlot& slot, SceneObject& box, float size, bool isPicture) {
    SceneObject& lock = Front(box, "Lock");
    Pin(Icon(lock, "lock", size * 0.34f)->Owner(), {0.5f, isPicture ? 0.5f : 0.72f}, Vec2(size * 0.34f));
    slot.lockedGearSlotUiView = lock.Add<LockedGearSlotUiView>([&](LockedGearSlotUiView& view) {
        view.gearSlot = &slot;
        // A picture shows just the padlock. Price, stars and tooltip stay null, as nobody can tap
        // it to unlock.
        if (isPicture) return;
        SceneObject& price = Pin(Row(lock, {.gap = 6, .align = Align::Center}), {0.5f, 0}, {size - 16, 48}, {0, 8});
        view.unlockHolder = price.Get<Rect>();
        view.unlockButton = &price;
        view.unlockAmountIcon = Icon(price, "", 34);
        view.unlockAmountText = WriteLine(price, "", Normal, Tone::Gold());
        // Takes exactly the place of the price row above, so only one of the two may be visible at
        // a time.
        view.gradesParent = &Pin(Row(lock, {.gap = 0, .align = Align::Center}), {0.5f, 0}, {size - 16, 48}, {0, 8});
        // Hangs on the slot's box and not on the lock, so switching the lock off doesn't by itself
        // take the tooltip along.
        view.slotToolTip = MakeBubble(box);
        view.toolTip = view.slotToolTip->Owner().Parent();
        view.gradeTemplate = Star(*view.toolTip, 30);
        view.toolTipTemplate = &Row(Centered(*view.toolTip), {.gap = 2});
    });
    // Off until `GearSlot::ShowLock` finds that the slot is locked.
    lock.SetActive(false);
}

// Builds a slot in one of two forms. A picture has no button, catches no touches and shows no
// stars; the other form can be tapped and keeps its lower edge free for the grade.
Ref<GearSlot> MakeSlot(SceneObject& parent, GearSubType subType, float size, bool isPicture, bool disableGearLock) {
    SceneObject& box = FixSize(Row(parent, {.color = Tone::Card(), .align = Align::Center}), Vec2(size));
    box.name = EnumName(subType);
    if (isPicture) box.Get<Image>()->catchesTouches = false;
    auto button = isPicture ? Ref<Button>() : MakeTappable(box);
    return box.Add<GearSlot>([&](GearSlot& slot) {
        slot.gearSubType = subType;
        slot.DisableGearLock = disableGearLock;
        // Null for a picture. `GearSlot` takes that as the sign to bind no tap and to leave the
        // shared badges alone.
        slot.gearSlotButton = button;
        slot.slotBgImage = box.Get<Image>();
        slot.regularBG = isPicture ? Tone::Back() : Tone::Card();
        slot.lockedBG = Tone::Back();
        // A centred icon at 70% of the slot, so 140 for a size of 200. The alpha keeps it fainter
        // than real gear: 0.35 for an empty or locked place, 0.7 for the own look.
        auto sign = [&](SceneObject& layer, float alpha) {
            auto sign = Icon(layer, "", size * 0.7f);
            sign->SetAlpha(alpha);
            Pin(sign->Owner(), Vec2(0.5f), Vec2(size * 0.7f));
            return sign;
        };
        // Three layers of equal size for the three states of a slot. `GearSlot` switches them so
        // that one stands for the current state.
        SceneObject &empty = Front(box, "Empty"), &worn = Front(box, "Worn"), &locked = Front(box, "Locked");
        slot.gearSlotEmptyParent = &empty;
        slot.gearSubTypeIconImage = sign(empty, 0.35f);
        slot.gearSlotEquippedParent = &worn;
        slot.lockedGearDataParent = &locked;
        slot.gearLockedIconImage = sign(locked, 0.35f);
        // Two layers within the worn state, one for a real piece and one for the champ's own look,
        // so the parent can be hidden without touching the choice between them.
        SceneObject &gear = Front(worn, "Gear"), &own = Front(worn, "OwnLook");
        slot.gearDataParent = &gear;
        slot.defaultGearDataParent = &own;
        slot.gearDefaultIconImage = sign(own, 0.7f);
        slot.gearImage = Icon(gear, "", size * 0.72f);
        Pin(slot.gearImage->Owner(), {0.5f, isPicture ? 0.5f : 0.7f}, Vec2(size * 0.72f));
        // The stars take a strip 34 high at the bottom, which is why the gear's image sits at 70%
        // of the height here and in the middle of a picture.
        if (!isPicture) {
            SceneObject& stars = Pin(Column(gear), {0.5f, 0}, {size, 34}, {0, 4});
            slot.gradesInfo = character::CharacterGradesInfo::Make(stars, 26);
        }
        // Added after the layers so that the lock lies over them; the mark for an unmet
        // requirement comes later still and stays visible above the lock.
        FillLock(slot, box, size, isPicture);
        SceneObject& unmet = Pin(Icon(box, "no_attempts", 36)->Owner(), {0, 1}, Vec2(36), {4, -4});
        slot.unmetRequirementParent = &unmet;
    });
}

}

// Slots that only show what is worn. They get no animation and no blocker, so they neither unlock
// nor look for new gear.
std::vector<Ref<GearSlotView>> MakeGearSlots(SceneObject& parent, float size, bool disableGearLock) {
    std::vector<Ref<GearSlotView>> slots;
    for (const Category& category : Categories)
        slots.push_back(MakeSlot(parent, category.subType, size, true, disableGearLock));
    return slots;
}

// Slots that can be tapped, for one champ. They share one unlock animation and one blocker, both
// placed on the screen and not in the row, so that they can cover everything. The blocker is
// returned too, because the panel's tabs can use the same one.
ChampGearSlots MakeChampGearSlots(SceneObject& row, SceneObject& screen, float size) {
    ChampGearSlots made;
    auto animation = rewards::MakeGearSlotUnlockAnimation(screen);
    made.blocker = &Cover(screen, Tone::Shade, "TooltipBlocker")->Owner();
    auto close = MakeTappable(*made.blocker);
    made.blocker->SetActive(false);
    for (const Category& category : Categories) {
        auto slot = MakeSlot(row, category.subType, size, false, false);
        slot->gearSlotUnlockAnimation = animation;
        slot->lockedGearSlotUiView->blockerPanel = made.blocker;
        // Each slot adds its own handler to the one blocker. A tap on it therefore resets them
        // all, whichever slot had been raised.
        close->onClick.Add(slot, &GearSlot::RemoveHighlightCanvas);
        // `Badge` reads `gearSubType`, which `MakeSlot` has already set; asking earlier would give
        // each slot the badge of the first subtype.
        launchpad::AddBadge<GearSlotNotification>(slot->Owner(), slot->Badge(), true, [&](GearSlotNotification& badge) {
            badge.category = gear::GearUtility::ConvertToGearCategory(category.subType);
        });
        made.slots.push_back(slot);
    }
    return made;
}

Ref<CharacterInventoryGearInfo> CharacterInventoryGearInfo::Make(SceneObject& column) {
    // The plain inventory: cards without the buttons for wearing, no explained locks and no close
    // button, hence the empty blocker.
    return MakeGearInfo<InventoryGearInfoCard>(column, false, {});
}

Ref<CharacterInventoryGearInfo> CharacterInventoryGearInfo::MakePanel(SceneObject& column,
                                                                      const Ref<SceneObject>& blocker) {
    // The panel beside a champ: its cards can be taken off and managed, and its tabs explain locks
    // above the blocker that the caller passes in.
    return MakeGearInfo<CharacterGearInfoCard>(column, true, blocker);
}

}
