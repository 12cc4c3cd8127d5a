// The dialog: two champs above a speech bubble, and the brief that covers them.

#include "engine/ui/LayoutElement.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Widgets.h"
#include "game/rewards/Glitter.h"
#include "game/story/dialog/StoryDialogPanel.h"
#include "game/ui/build/Build.h"

namespace story {

namespace {

using Dialog = StoryDialogPanel;

constexpr float ChampHeight = 640;
// Shared by bubble and arrows, so that an arrow looks like part of the bubble.
constexpr Color Paper{0.97f, 0.97f, 1, 1};
// Mirror images, so that the two champs turn in opposite directions. The brief shows its opponent
// with the right one's style too.
constexpr ChampWindow::Style LeftChamp{.pixelsHigh = 1100, .turn = -24, .depthAxis = 1},
    RightChamp{.pixelsHigh = 1100, .turn = 24, .depthAxis = -1};

/// Shows what the dialog's animator plays: the bubble comes and goes, a new speaker hops, the listener is in the shade.
class DialogPose : public Component {
public:
    Ref<Dialog> panel;
    Ref<CanvasGroup> bubble, champs;

    // The animator's clips carry only names and lengths; the visible motion is computed here from
    // the current clip and its progress.
    void OnLateFrame() override {
        const Animator& animator = *panel->dialogAnimator;
        const std::string& state = animator.Clip()->name;
        // With the animation switched off the clip counts as finished, so the bubble appears or
        // vanishes at once and nobody hops.
        float part = animator.GetBool(Dialog::AnimateCharacter) ? Clamp01(animator.NormalizedTime()) : 1;
        // Halfway through HideDialog part is 0.5, so shown is 0.5 and the scale below 0.96. In any
        // other state, such as "Hidden", the bubble is invisible.
        float shown = state == Dialog::ShowDialog ? part : state == Dialog::HideDialog ? 1 - part : 0;
        bubble->alpha = shown;
        bubble->Place().SetLocalScale(0.92f + 0.08f * shown);
        // The champs fade out as the brief fades in: at a brief alpha of 0.3 they have 0.7.
        champs->alpha = 1 - panel->missionBrief->canvasGroup->alpha;
        for (const Dialog::Side* side : {&panel->left, &panel->right}) {
            // The active arrow is the mark of the speaker, so whoever switches arrows also moves
            // light and hop.
            bool speaks = side->arrow->ActiveSelf();
            // The listener darkens with the bubble, down to 0.85 when it is fully shown.
            float light = speaks ? 1 : 1 - 0.15f * shown;
            side->window->image->color = {light, light, light, 1};
            // Half a sine wave: 0 at the start, 24 at the middle of the clip and 0 again at its
            // end.
            side->window->image->GetRect().anchoredPosition.y =
                speaks && state == Dialog::ShowDialog ? 24 * std::sin(Pi * part) : 0;
        }
    }
};

void FillSide(Dialog::Side& side, SceneObject& bubble, bool isLeft) {
    auto arrow = MakeWidget<Image>("Arrow", bubble);
    arrow->color = Paper;
    arrow->catchesTouches = false;
    side.arrow = &Pin(arrow->Owner(), {isLeft ? 0.26f : 0.74f, 1}, {44, 44});
    arrow->GetRect().pivot = {0.5f, 0.5f};
    // Turned by 45 degrees about its centre, the square shows a corner beyond the bubble's edge,
    // and the rest blends into the paper.
    side.arrow->transform.SetLocalEuler({0, 0, 45});
    side.header = &Row(bubble, {.align = isLeft ? Align::MiddleLeft : Align::MiddleRight});
    Color ground = isLeft ? Tone::Accent() : Tone::Bad();
    SceneObject& plate = Row(*side.header, {.inset = 10, .color = ground});
    plate.Get<Image>()->catchesTouches = false;
    side.title = WriteLine(plate, "", Normal, TextColorOn(ground));
    side.title->bold = true;
    side.title->margins.left = side.title->margins.right = 10;
    // Both sides start hidden, so neither counts as the speaker until the panel activates one.
    side.arrow->SetActive(false);
    side.header->SetActive(false);
}

SceneObject& MakeBubble(Dialog& panel, SceneObject& body) {
    SceneObject& bubble = Column(body, {.gap = 12, .inset = 26, .color = Paper});
    // Lets a tap on the bubble through to the tap area behind it.
    bubble.Get<Image>()->catchesTouches = false;
    bubble.Add<Shadow>([](Shadow& edge) { edge.color = {0, 0, 0, 0.35f}, edge.distance = {0, -8}; });
    panel.dialogRect = bubble.Get<Rect>();
    // Made before the text, so that the column puts the speaker's name above the line.
    FillSide(panel.left, bubble, true);
    FillSide(panel.right, bubble, false);
    SceneObject& lines = Column(bubble);
    // Keeps the bubble from shrinking when a line is short.
    lines.Add<LayoutElement>([](LayoutElement& wish) { wish.minHeight = 170; });
    panel.dialogText = Write(lines, "", 34, Tone::Ink());
    panel.textTyping = panel.dialogText->Owner().Add<TextTyping>();
    SceneObject& hint = Row(bubble, {.align = Align::MiddleRight});
    Write(hint, "Tap to continue", Small, Tone::Card())->bold = true;
    panel.tapToContinue = hint.Add<CanvasGroup>();
    return bubble;
}

void FillDialog(Dialog& panel, Page& page) {
    panel.background = Backdrop::Make(page.sheet);
    panel.characterSpawner = ChampWindow::AddSpawner(page.root);
    panel.characterAnimatorController = ChampWindow::Clips();
    // "Hidden" has no length and DialogPose gives it no look, so the bubble stays away until
    // ShowDialog plays.
    panel.dialogAnimator = page.root.Add<Animator>([](Animator& made) {
        made.controller = std::make_shared<AnimatorController>(
            AnimatorController{.clips = {{"Hidden"},
                                         {.name = Dialog::ShowDialog, .length = 0.3f},
                                         {.name = Dialog::HideDialog, .length = 0.2f}}});
    });

    auto tapArea = Cover(page.sheet, Tone::None, "TapArea");
    // Placed low among the sheet's children, so that what comes later in the sheet lies above it
    // and gets its touches first.
    tapArea->Owner().SetSiblingIndex(1);
    tapArea->Owner().Add<Button>()->onClick.Bind(Ref<Dialog>(&panel), &Dialog::Tapped);

    panel.backButton = page.back;
    Spacer(FixSize(page.header, {-1, Touchable}));
    panel.skipButton = Tappable(page.header, "Skip", Tone::Quiet());
    panel.skipButton->onClick.Bind(Ref<Dialog>(&panel), &Dialog::Skip);

    // Takes the free height, which pushes champs and bubble to the bottom; the spacer after them
    // keeps 40 free below.
    Spacer(page.body);
    SceneObject& champs = FixSize(MakeWidget<Rect>("Champs", page.body)->Owner(), {-1, ChampHeight});
    panel.left.window = ChampWindow::Make(champs, 0.25f, LeftChamp);
    panel.right.window = ChampWindow::Make(champs, 0.75f, RightChamp);
    SceneObject& bubble = MakeBubble(panel, page.body);
    Spacer(page.body, 40);

    // Made after champs and bubble but before the brief, so it covers the former and lies beneath
    // the latter.
    auto blocker = Cover(page.body, Tone::Back(), "Blocker");
    blocker->catchesTouches = false;
    // Larger than the body, so that the cover also reaches past its edges.
    blocker->GetRect().sizeDelta = {2000, 2000};
    panel.contentBlocker = blocker->Owner().Add<CanvasGroup>();
    panel.missionBrief = StoryMissionBrief::Make(page.body);
    // The brief must exist by now, since the pose reads its alpha on every late frame.
    page.root.Add<DialogPose>([&](DialogPose& pose) {
        pose.panel = &panel;
        // Starts at 0, so the empty bubble cannot show before the pose has run for the first time.
        pose.bubble = bubble.Add<CanvasGroup>([](CanvasGroup& group) { group.alpha = 0; });
        pose.champs = champs.Add<CanvasGroup>();
    });
}

// ---- the brief

Ref<Label> Fact(SceneObject& column, const char* picture) {
    SceneObject& row = Row(column);
    Icon(row, picture, 40);
    // The label starts empty; the brief keeps the reference and writes the fact later.
    return Share(WriteLine(row, ""));
}

void FillOpponent(StoryMissionBrief& brief, SceneObject& row) {
    SceneObject& frame = Share(MakeWidget<Rect>("Opponent", row)->Owner());
    // The frame would like 440 but may give way down to 280 when the page is short.
    frame.Add<LayoutElement>([](LayoutElement& wish) { wish.minHeight = 280, wish.preferredHeight = 440; });
    // Made before the champ, so that the rays lie behind it.
    rewards::Sunburst(frame, 340, Tone::Accent());
    brief.opponentHolder = ChampWindow::Make(frame, 0.56f, RightChamp);
    SceneObject& facts = Share(Column(row, {.gap = 16}));
    Write(facts, "YOUR OPPONENT", Small, Tone::Dim());
    brief.champNameText = WriteLine(facts, "", Large);
    brief.seasonText = Fact(facts, "medal");
    brief.rarityText = Fact(facts, "gem");
    brief.playStyleText = Fact(facts, "Racket");
}

// Builds the card from top to bottom, in the order in which the column shows it. Texts that depend
// on the stage start empty and are kept as members for the brief to fill.
void FillBrief(StoryMissionBrief& brief, SceneObject& card) {
    brief.titleText = WriteLine(card, "", 48, Tone::Gold());
    brief.subtitleText = Write(card, "", Normal);
    SceneObject& mode = Row(Centered(card), {.inset = 10, .color = Tone::Back()});
    brief.eventTypeImage = Icon(mode, "");
    brief.eventTypeText = Write(mode, "", Normal);
    brief.eventTypeText->bold = true;
    brief.eventTypeText->margins.right = 8;
    brief.eventIcons = launchpad::EventIcon::OfAllModes();

    FillOpponent(brief, Row(card, {.inset = 12, .color = Tone::Back()}));
    brief.gearSlots = inventory::MakeGearSlots(Centered(card), 96, true);

    Write(card, "REWARDS", Small, Tone::Dim());
    brief.rewardsHolder = &Row(card, {.gap = 24, .align = Align::Center});
    // Made in the card and not in rewardsHolder, so the pattern is not itself among the shown
    // rewards.
    brief.rewardItemTemplate = tournament::TournamentLobbyPrizeRewardItem::Make(card, {150, 110});
    brief.playButton = FixSize(Tappable(card, "PLAY", Tone::Good()), {-1, 108});
    LabelOf(brief.playButton)->fontSize = Title;
    brief.playButton->onClick.Bind(Ref<StoryMissionBrief>(&brief), &StoryMissionBrief::PlayButtonPressed);
}

}

Ref<StoryMissionBrief> StoryMissionBrief::Make(SceneObject& parent) {
    SceneObject& content = Stretch(Column(parent, {.gap = 0}));
    content.name = "Brief";
    // Starts inactive and, below, fully transparent, so the dialog opens with its champs in view
    // and no brief.
    content.SetActive(false);
    return content.Add<StoryMissionBrief>([&](StoryMissionBrief& brief) {
        // Set even while the brief is inactive, because DialogPose reads this alpha from the first
        // frame on.
        brief.canvasGroup = content.Add<CanvasGroup>([](CanvasGroup& group) { group.alpha = 0; });
        brief.briefContent = content.Get<Rect>();
        // This spacer and the one after the card share the free height, which keeps the card in
        // the middle.
        Spacer(content);
        SceneObject& card = Column(content, {.gap = 16, .inset = 26, .color = Tone::Card(), .align = Align::Center});
        brief.briefBody = card.Get<Rect>();
        FillBrief(brief, card);
        Spacer(content);
    });
}

void StoryDialogPanel::Register() {
    // FillDialog is only handed over here, to build the panel's contents. It takes page.back as
    // the back button, so the back option has to stay on.
    RegisterPanel<Dialog>(PanelType::StoryDialogPanel, "panels/story_dialog", {.back = true}, FillDialog);
}

}
