/*
 * Builds in code the cards that the event lists copy, and the panel that holds the list. A
 * `CardShape` sets the height of a card, `FillCard` puts its parts together, and `AddTemplate`
 * does this on a copy of the list's bare row and stores it under a name. One `FillEventList` makes
 * a template for each pair of title lines and requirement rows, the other a single one with a
 * moving icon. `Register` ties the panel to its type and passes deep links on to it.
 */
#include "game/launchpad/events/select/EventListTemplates.h"
#include "game/launchpad/guide/FueBattleEvent.h"
#include "game/launchpad/guide/FuePvpEvents.h"

#include "engine/scene/Clone.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/events/lock/EventLockInfoPopup.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/tournament/icons/ModeIcons.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/InPlaceOf.h"

namespace launchpad {

namespace {

using Card = EventModeSelectCard;

constexpr float Inset = 16, Gap = 4, LineHeight = 34, FooterHeight = 118, StripWidth = 150, IconSize = 84;
/// Of the texts that tell more.
constexpr float Remark = 28;
constexpr Vec2 SceneSize{150, 180};
// The 4 is the space that each row of demands gets on top of its text.
constexpr float RequirementHeight = EventRequirementText::Height + 4;

struct CardShape {
    int titleLines = 2, requirements = EventRequirements::MAX_REQUIREMENTS_ALLOWED;
    bool hasMovingIcon = false;

    float Height() const {
        // Must agree with the fixed heights that `FillCard` gives the parts; change both together.
        // Two title lines without requirements make 32 + 68 + 118 + 16 = 234 plus `Touchable`, one
        // line makes 200 plus `Touchable`.
        return 2 * Inset + Touchable + titleLines * LineHeight + requirements * RequirementHeight + FooterHeight +
               4 * Gap;
    }
};

/// A colour over the whole card that lets touches through.
SceneObject& Veil(SceneObject& parent, Color color) {
    SceneObject& veil = Stretch(Row(parent, {.color = color, .align = Align::Center}));
    veil.Get<Image>()->catchesTouches = false;
    // Starts hidden; the card switches it on when its state asks for it.
    veil.SetActive(false);
    return veil;
}

void AddBackground(Card& card) {
    // The card's own image is the rim. The ground and the picture above it are inset by 7 on each
    // side, which leaves a frame that `StandOut` can colour.
    card.rim = card.Get<Image>();
    SceneObject& ground = Stretch(MakeWidget<Rect>("Ground", card.Owner())->Owner());
    ground.Get<Rect>()->SetOffsets(Vec2(7), Vec2(-7));
    RoundGround(ground, Tone::Card())->catchesTouches = false;
    card.cardBg = MakeWidget<Image>("Background", card.Owner());
    Stretch(card.cardBg->Owner()).Get<Rect>()->SetOffsets(Vec2(7), Vec2(-7));
    // At 0.4 the ground shows through, which keeps texts readable on a bright picture.
    card.cardBg->color = {1, 1, 1, 0.4f};
    card.cardBg->sprite = Wash(Tone::Quiet(), Tone::Card());
    card.cardBg->catchesTouches = false;
}

void AddModeStrip(Card& card, const CardShape& shape) {
    SceneObject& strip = FixSize(Column(card.Owner(), {.gap = 4, .align = Align::Center}), {StripWidth, -1});
    // A moving icon needs 84 in height, a still scene 180.
    card.iconParent = &FixSize(Centered(strip), {-1, shape.hasMovingIcon ? IconSize : SceneSize.y});
    card.cardIconImage = FixSize(Icon(*card.iconParent, ""), SceneSize);
    // The still image is made for both shapes, because `SetModeData` writes to it in either case;
    // with a moving icon it is merely hidden.
    card.cardIconImage->Owner().SetActive(!shape.hasMovingIcon);
    card.cardIconDividerImages = {Divider(strip).Get<Image>()};
    card.cardIconText = Write(strip, "", Small);
    card.cardIconText->bold = true;
}

void AddHeading(Card& card, SceneObject& column, const CardShape& shape) {
    SceneObject& heading = FixSize(Row(column), {-1, Touchable});
    card.titleText = Grow(WriteLine(heading, "", Large));
    card.newEventBannerInfo = card.Owner().Add<NewEventBannerInfo>([&](NewEventBannerInfo& banner) {
        banner.bannerText = Pill(heading, "NEW", Tone::Bad(), 20);
        // The label's parent is the whole pill, so hiding the banner takes its coloured shape
        // along with the text.
        banner.newBanner = banner.bannerText->Owner().Parent();
    });
    SignButton(heading, "i", Tone::Quiet().WithAlpha(0.45f))->onClick.Bind(Ref(&card), &Card::InfoButtonClicked);

    // The room is 34 or 68 high whatever the length of the text, so that the card keeps the height
    // its shape promised. A short title stays at the top of it.
    card.eventTitleText = FixSize(WriteLine(column, "", Remark), {-1, shape.titleLines * LineHeight});
    card.eventTitleText->wrapping = true;
    card.eventTitleText->alignment = Align::UpperLeft;
}

// The room has a fixed height for the rows of its shape. `dataUIBlocker` stays unset for shapes
// without rows or with a moving icon.
void AddRequirements(Card& card, SceneObject& column, const CardShape& shape) {
    SceneObject& room = FixSize(Column(column), {-1, shape.requirements * RequirementHeight});
    card.requirementsLayoutGroup = room.Get<VerticalLayout>();
    card.eventRequirementsView = EventRequirementsView::Make(room, false);
    // Announced events keep their demands faint.
    if (shape.requirements > 0 && !shape.hasMovingIcon) card.dataUIBlocker = &Veil(room, Tone::Card().WithAlpha(0.45f));
}

void AddFacts(Card& card, SceneObject& footer) {
    SceneObject& facts = Share(Column(footer, {.gap = 2}));
    // The rewards get a plain box of their own instead of a line in the column, so no layout
    // undoes the shift that `ShowRequirements` gives them.
    SceneObject& room = FixSize(MakeWidget<Rect>("Rewards", facts)->Owner(), {-1, 46});
    card.rewardsText = WriteLine(room, "", 38, Tone::Gold());
    card.rewardsText->bold = true;
    card.rewardsHolder = Stretch(card.rewardsText->Owner()).Get<Rect>();
    card.rewardsHolderBasePosition = 0;
    // Where the rewards stand when the card has no requirement rows: 4 away from their usual
    // place.
    card.rewardsHolderTargetPosition = 4;

    auto line = [&](Color color) { return FixSize(WriteLine(facts, "", Remark, color), {-1, LineHeight}); };
    card.eventTimerText = line(Tone::Text());
    card.timerTextSpriteData.spriteIndexOrName = "clock";
    card.missionProgressText = line(Tone::Text());
    card.attemptsText = line(Tone::Text());
    // The same object as the text itself, so both switches in `SetAttemptsText` act on one thing.
    card.attemptsTextParent = &card.attemptsText->Owner();
}

/// Bright, since its texts are black or red.
void AddPlayButton(Card& card, SceneObject& footer) {
    card.playButton = FixSize(Tappable(Row(footer), "PLAY", Lerp(Tone::Gold(), Tone::Text(), 0.35f)), {204, 100});
    card.playButton->onClick.Bind(Ref(&card), &Card::OnCardClicked);
    SceneObject& button = card.playButton->Owner();
    SceneObject& face = Stretch(Column(button, {.gap = 0, .inset = 6, .align = Align::Center}));
    face.Get<VerticalLayout>()->childAlignment = Align::Center;
    card.playButtonText = LabelOf(card.playButton);
    // Moved before the fee row is made, so that PLAY stands above the fee.
    card.playButtonText->Owner().SetParent(&face);

    SceneObject& fee = FixSize(Row(face, {.gap = 6, .align = Align::Center}), {-1, 40});
    card.entryFeeIcon = fee.Add<CurrencyIconWithValue>([&](CurrencyIconWithValue& view) {
        view.icon = Icon(fee, "coin", 32);
        view.amount = WriteLine(fee, "", Normal);
        view.amount->bold = true;
    });

    Ref<Label> warning = Pill(button, "!", Tone::Bad(), Small);
    // Pins the pill, not the label in it, to the button's upper right corner. The card shows it as
    // a warning while the button still takes taps.
    card.requirementFailedGo = &Pin(*warning->Owner().Parent(), {1, 1}, {44, 44}, {8, 12});
    card.tooltipPivot = button.Get<Rect>();
}

void AddRibbon(Card& card) {
    SceneObject& ribbon = *Pill(card.Owner(), "FOR YOU", Tone::Gold(), Small)->Owner().Parent();
    card.ribbon = &Pin(ribbon, {0, 1}, {136, 42}, {0, 0});
    // Hidden until `StandOut` is called for a recommended event.
    ribbon.SetActive(false);
}

/// The sign takes the place of the play button.
void AddLock(Card& card) {
    SceneObject& sign = Row(card.Owner(), {.gap = 4, .inset = 12, .color = Tone::Back(), .align = Align::Center});
    Pin(sign, {1, 0}, {270, 104}, {-Inset, Inset - 4}).SetActive(false);
    // Needs `AddPlayButton` to have run. The group sits on the button's parent, not on the button
    // alone, so what stands beside the button is covered with it.
    sign.Add<InPlaceOf>()->covered = card.playButton->Owner().ParentObject()->Add<CanvasGroup>();
    card.eventLockedView = sign.Add<EventLockedView>([&](EventLockedView& view) {
        Icon(sign, "lock", 44);
        view.lockedText = FixSize(Write(sign, "", 26), {190, 64});
        view.lockedText->alignment = Align::UpperCenter;
        view.colorHighlightedText = true;
        view.highlightedTextColor = Tone::Gold();
        // Stretched over the whole sign, so a tap anywhere on it counts and not just one on a
        // small symbol.
        view.infoButton = MakeTappable(Stretch(Row(sign)));
    });
}

// The order matters twice. Later parts lie over earlier ones, so the background comes first; and
// `AddLock` reads the play button that `AddPlayButton` sets.
void FillCard(SceneObject& row, const CardShape& shape) {
    row.Get<Rect>()->sizeDelta.y = shape.Height();
    row.Add<Card>([&](Card& card) {
        AddBackground(card);
        AddModeStrip(card, shape);
        SceneObject& column = Share(Column(row, {.gap = Gap}));
        AddHeading(card, column, shape);
        AddRequirements(card, column, shape);
        SceneObject& footer = FixSize(Row(column, {.align = Align::LowerLeft}), {-1, FooterHeight});
        AddFacts(card, footer);
        AddPlayButton(card, footer);
        // Added before the lock and the ribbon, which thus stay bright on a greyed card.
        card.disabledCardUI = &Veil(row, Tone::Back().WithAlpha(0.5f));
        AddLock(card);
        AddRibbon(card);
    });
}

/// Its only template is an empty row, which `AddTemplate` copies.
Ref<ListView> MakeList(EventListContent& content) {
    // The height of a bare row with two title lines and no requirements; `FillCard` sets the real
    // one for each template.
    LongListStyle style{.itemHeight = CardShape{.requirements = 0}.Height(), .gap = 16};
    content.loopGridView = LongList(content.Owner(), style, [](SceneObject&) {});
    return content.loopGridView;
}

void AddTemplate(ListView& list, std::string name, const CardShape& shape) {
    // The front template has to stay the empty row, since each new one is copied from it. New
    // templates therefore go to the back.
    Ref<SceneObject> row = Clone(list.templates.front(), &list.Owner());
    row->name = std::move(name);
    FillCard(*row, shape);
    list.templates.push_back(row);
}

}

void FillEventList(EventModeSelectInfo& content) {
    Ref<ListView> list = MakeList(content);
    // Each combination has its own template, so a reused card never has to change its height. A
    // maximum of 3 rows would make 2 * 4 = 8 of them.
    for (int lines : {1, 2})
        for (int rows = 0; rows <= EventRequirements::MAX_REQUIREMENTS_ALLOWED; ++rows)
            AddTemplate(*list, EventModeSelectInfo::CardTemplateName(lines == 2, rows), {lines, rows});
    content.eventScreenIcon = EventIcon::OfAllModes();
}

void FillEventList(EventTabContent& content) {
    Ref<ListView> list = MakeList(content);
    // Keeps the defaults for the rest: two title lines and room for the maximum of requirements.
    AddTemplate(*list, EventTabContent::CardTemplate, {.hasMovingIcon = true});
    for (const EventIcon& look : EventIcon::OfAllModes()) {
        // One hidden master for each mode, in the form that `CreateIconAnimator` takes: it clones
        // its template and switches the copy on.
        SceneObject& icon = MakeModeIcon(list->Owner(), look.ModeType, IconSize);
        icon.SetActive(false);
        content.eventScreenIconAnimator.push_back({look.ModeType, &icon});
    }
}

// ---- the panel

namespace {

// Keeps the listener subscribed after `Register` returns. Registering again replaces it, so a link
// isn't followed twice.
Global<Subscription> DeepLinks;

void FillPanel(EventModeSelectPanel& panel, Page& page) {
    panel.isPersistent = true;
    panel.seasonBgImage = MakeWidget<Image>("Season", page.header);
    page.header.Add<LayoutElement>()->minHeight = 120;
    // First among the header's children, so that it lies behind the others.
    Stretch(panel.seasonBgImage->Owner()).SetAsFirstSibling();
    panel.seasonBgImage->GetRect().SetOffsets({-24, -8}, {24, 24});
    panel.seasonBgImage->color = {0.8f, 0.8f, 0.8f};
    panel.seasonBgImage->sprite = panel.seasonBgDefaultSprite = Wash(Tone::Card(), Tone::Accent());
    panel.eventInfo = Grow(Column(page.body)).Add<EventModeSelectInfo>([&](EventModeSelectInfo& content) {
        FillEventList(content);
        content.eventModeSelectPanel = &panel;
        content.lockedTooltip = EventLockInfoPopup::Make(page.sheet);
    });
    // Copies `eventInfo`, so the guide steps have to be added after the list content has been
    // made.
    auto pointAtEvents = [&](fue::EventStep& step) { step.eventModeSelectInfo = panel.eventInfo; };
    page.root.Add<fue::FueBattleEvent>(pointAtEvents);
    page.root.Add<fue::FuePvpEvents>(pointAtEvents);
}

}

void EventModeSelectPanel::Register() {
    RegisterPanel<EventModeSelectPanel>(PanelType::EventModeSelectPanel, "panels/event_selection",
                                        {.title = "Events", .back = true}, FillPanel);
    *DeepLinks = DeeplinkManager::OnEventSelectionShown->Add([](std::optional<int> eventId) {
        // A link without an event id, or one that finds no panel, scrolls nothing.
        auto panel = PanelManager::GetRegisteredPanel<EventModeSelectPanel>(PanelType::EventModeSelectPanel);
        if (panel && eventId) panel->ScrollToEvent(*eventId);
    });
}

}
