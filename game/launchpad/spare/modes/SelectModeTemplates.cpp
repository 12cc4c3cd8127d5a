// How the selection by mode looks.

#include "engine/ui/Widgets.h"
#include "game/character/EnumExtensions.h"
#include "game/character/grades/CharacterGradeTierInfo.h"
#include "game/launchpad/spare/modes/SelectModePanel.h"
#include "game/tournament/icons/EventIcon.h"
#include "game/tournament/icons/ModeIcons.h"
#include "game/ui/build/Build.h"

namespace launchpad {

using gameContent::EventTier;
using gameContent::SelectModeType;

namespace {

// Also sets the height of a card's room for events and the starting size of the row in it.
constexpr Vec2 WidgetSize{212, 290};
// The reward is made once per widget and shared by its three faces, so each face leaves this
// height free at its top.
constexpr float Inset = 8, RewardHeight = 140;

/// The view's ground over the whole widget. Answers the column for what stands below the reward.
SceneObject& AddFace(SelectModeEvent& widget, SelectModeEventView& view, const char* name) {
    view.widget = &widget;
    view.currencySpriteData.Initialize();
    view.entrySpriteData.Initialize();
    // Each face is stretched over the whole widget, so the three lie on top of one another and are
    // switched by their containers.
    view.viewContainer = &Stretch(MakeWidget<Rect>(name, widget.Owner())->Owner());
    RoundGround(*view.viewContainer, Tone::Back());
    SceneObject& column = Stretch(Column(*view.viewContainer, {.gap = 6, .inset = Inset, .align = Align::Center}));
    // The column's own inset already takes 8, so 132 more bring the texts below the reward's 140.
    Spacer(column, RewardHeight - Inset);
    view.eventTimerText = FixSize(WriteLine(column, "", 22, Tone::Dim()), {-1, 30});
    // The timer is the label's own object, so DisplayTimer takes the line out as a whole.
    view.eventTimer = &view.eventTimerText->Owner();
    // Takes up the free height, so what the caller adds to the column ends at its foot.
    Spacer(column);
    return column;
}

/// Behind the view's own texts; the reward comes behind it.
Ref<Image> AddTint(SelectModeEventView& view) {
    // The locked and closed faces start hidden; the open one, which gets no tint, starts visible.
    view.viewContainer->SetActive(false);
    SceneObject& tint = Stretch(MakeWidget<Rect>("Tint", *view.viewContainer)->Owner());
    // The tint is made after the face's column and would otherwise be drawn over its texts.
    tint.SetAsFirstSibling();
    return RoundGround(tint, Tone::Shade.WithAlpha(0.45f));
}

void AddOpenView(SelectModeEvent& widget) {
    SelectModeEventOpenView& view = widget.openView;
    view.button = Tappable(AddFace(widget, view, "Open"), "", Tone::Good());
    SceneObject& button = view.button->Owner();
    // The button's built-in label is unused, as the fee and the line for no entries are written on
    // the button separately.
    LabelOf(view.button)->Owner().SetActive(false);
    view.entryFeeAmountText = WriteLine(button, "");
    view.entryFeeAmountText->bold = true;
    // The container is the fee text's own object: switching it off hides the text, so that the
    // other line can stand in its place.
    widget.entryFeeContainer = &view.entryFeeAmountText->Owner();
    widget.noAttempLeftHolder = &WriteLine(button, "No Entry Left", Small)->Owner();
    // The shine doesn't start by itself; the widget keeps it in this list to begin it later.
    widget.shinesToBeginOnAnimationComplete = {
        button.Add<ShineAnimator>([](ShineAnimator& shine) { shine.animateImmediately = false; })};
}

void AddLockedView(SelectModeEvent& widget) {
    SelectModeEventLockedView& view = widget.lockedView;
    SceneObject& column = AddFace(widget, view, "Locked");
    view.tintBG = AddTint(view);
    // The whole face is the button here, so a tap anywhere on it counts, not just one on the lock.
    view.button = MakeTappable(*view.viewContainer);
    Icon(Centered(column), "lock", 36);
    view.requirements = FixSize(WriteLine(column, "", Small), {-1, 48});
    // Text and stars share this column, so the champ's requirement is switched as one in place of
    // the general text.
    view.tierRequirementInfo = &Column(column, {.gap = 0, .align = Align::Center});
    view.characterRequirementText = WriteLine(*view.tierRequirementInfo, "", 20);
    view.tierRequirementGradeTierInfo = character::CharacterGradeTierInfo::Make(*view.tierRequirementInfo, 18);
    view.tierRequirementGradeTierInfo->gradeInfo->onlyFilledGrades = true;
}

void AddClosedView(SelectModeEvent& widget) {
    SelectModeEventClosedView& view = widget.closedView;
    // This face gets no button, so there is nothing on it to start an event with.
    SceneObject& column = AddFace(widget, view, "Closed");
    view.tintBG = AddTint(view);
    WriteLine(column, "Closed")->bold = true;
    view.entryFeeAmountText = FixSize(WriteLine(column, "", Small, Tone::Dim()), {-1, 44});
}

Ref<SelectModeEvent> MakeWidgetTemplate(SceneObject& parent, EventTier tier, const char* medal) {
    // The size is fixed as well as given, so that the row it is cloned into doesn't stretch or
    // squeeze it.
    SceneObject& root = FixSize(MakeWidget<Rect>("Event", parent, WidgetSize)->Owner(), WidgetSize);
    return root.Add<SelectModeEvent>([&](SelectModeEvent& widget) {
        widget.Tier = tier;
        AddOpenView(widget);
        AddLockedView(widget);
        AddClosedView(widget);
        SceneObject& reward = Column(root, {.gap = 2, .inset = Inset, .align = Align::Center});
        // Pinned to the middle of the top edge and parented to the widget itself, so it stays when
        // the faces change.
        widget.rewardContainer = &Pin(reward, {0.5f, 1}, {WidgetSize.x, RewardHeight});
        Icon(Centered(reward), medal, 60);
        widget.rewardAmount = FixSize(WriteLine(reward, "", Normal, Tone::Gold()), {-1, 62});
        widget.rewardAmount->wrapping = widget.rewardAmount->bold = true;
    });
}

void AddHeading(SelectModeCard& card) {
    // The result is used unchecked: a mode given a card must have a value of the same name in
    // EventSelectModeType.
    auto mode = *ParseEnum<gameContent::EventSelectModeType>(EnumName(card.Mode));
    SceneObject& heading = Row(card.Owner(), {.gap = 16});
    // Kept as a picture beside the icon object made next, because
    // SelectModePanel::InitCurrentModeData takes it from the template.
    card.modeIcon = NamedPicture(ModePicture(mode));
    card.iconParent = &MakeModeIcon(heading, mode, 72);
    card.titleText = Grow(WriteLine(heading, EnumExtensions::GetDisplayName(card.Mode), Large));
    card.statusText = WriteLine(heading, "", Small);
    card.modeHeaderLine = FixSize(Divider(card.Owner()), {-1, 4}).Get<Image>();
}

Ref<SelectModeCard> MakeCardTemplate(SceneObject& parent, SelectModeType mode,
                                     const std::vector<Ref<SelectModeEvent>>& widgets) {
    SceneObject& root = Column(parent, {.inset = 16, .color = Tone::Card()});
    return root.Add<SelectModeCard>([&](SelectModeCard& card) {
        card.Mode = mode;
        // The same three widget templates serve all cards; they differ in tier and medal.
        card.eventTemplates = widgets;
        card.modeBg = Cover(root, {1, 1, 1, 0.25f}, "Background");
        // Drawn in by 7 on each side, so the card's own ground shows as a border.
        card.modeBg->GetRect().SetOffsets(Vec2(7), Vec2(-7));
        for (Color color : {Tone::Accent(), Tone::Good(), Tone::Gold()})
            card.modeBgs.push_back({Wash(Tone::Card(), color), color});
        AddHeading(card);
        SceneObject& room = FixSize(MakeWidget<Rect>("Events", root)->Owner(), {-1, WidgetSize.y});
        card.scrollContent = &Pin(Row(room, {.gap = 14}), {0.5f, 0.5f}, WidgetSize);
        // The row grows with its widgets while its height stays fixed: three of them need 3 * 212
        // + 2 * 14 = 664. Being pinned at its centre, it spreads evenly to both sides.
        card.scrollContent->Add<ContentSizeFitter>()->horizontal = ContentSizeFitter::Fit::Preferred;
    });
}

void FillPanel(SelectModePanel& panel, Page& page) {
    page.root.SetActive(false);
    panel.scrollContent = &List(page.body, {.gap = 20});
    panel.PanelScrollRect = page.body.GetInChildren<ScrollView>(true);
    panel.lockedTooltip = EventLockInfoPopup::Make(page.sheet);

    SceneObject& templates = MakeWidget<Rect>("Templates", page.sheet)->Owner();
    // The templates live under an inactive object, so they stay unseen while their clones go
    // elsewhere.
    templates.SetActive(false);
    std::vector widgets{MakeWidgetTemplate(templates, EventTier::LowTier, "medal_bronze"),
                        MakeWidgetTemplate(templates, EventTier::MidTier, "medal_silver"),
                        MakeWidgetTemplate(templates, EventTier::HighTier, "medal_gold")};
    using enum SelectModeType;
    // This order is that of the cards on screen and of the index that AutoScroll takes. For a mode
    // not listed, InitCurrentModeData finds no icon.
    for (auto mode :
         {OneVsOne, Battle, PvpMultiEntry, BattleMultiEntry, BullseyeOneVsOne, BullseyeFFA, BullseyeSolo, FuePractice})
        panel.cardTemplates.push_back(MakeCardTemplate(templates, mode, widgets));
}

}

Ref<SelectModePanel> SelectModePanel::Make() {
    return MakePanel<SelectModePanel>(PanelType::None, {.title = "Select mode", .back = true}, FillPanel);
}

}
