/*
 * Builds the lesson's whole scene in code and registers it as a template. MakeLesson makes two
 * canvases, one for drills and one for messages, and a CommonFueReferences that the steps share.
 * The Fill functions put displays into it, and the Add functions make steps that point to them.
 * The steps of the first screens share one animator: a step sets a trigger, and followers fade,
 * pop or swipe according to the clip that is playing. AddLoader gives the match the component that
 * later brings the template in.
 */
#include "game/match/lesson/LessonTemplate.h"

#include "engine/input/Screen.h"
#include "engine/scene/Templates.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/ShownDuring.h"
#include "game/match/hud/SwipingFinger.h"
#include "game/match/lesson/AnimationEventAudioTrigger.h"
#include "game/match/lesson/FueDrill4.h"
#include "game/match/lesson/FueDrill5.h"
#include "game/match/lesson/FueDrillPractice.h"
#include "game/match/lesson/FueHowToHit.h"
#include "game/match/lesson/FueIntro.h"
#include "game/match/lesson/FuePowerplayDialog1.h"
#include "game/match/lesson/GameplayFtueLoader.h"
#include "game/match/lesson/IntroDialog.h"
#include "game/match/lesson/LessonHints.h"
#include "game/match/lesson/ShotDrills.h"
#include "game/match/lesson/TalkingChamp.h"
#include "game/match/scene/ClipFollower.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/SceneKit.h"

namespace fue {

using match::Caption;
using match::Group;
using match::Headline;
using match::HudColor;
using match::Picture;
using match::Plate;
using match::Sound;

namespace {

// Register files the template under this name and AddLoader gives it to the loader, so both must
// use the same one.
constexpr const char* Address = "match/Lesson";

/// Over the displays of the match: what belongs to a drill, and what may always show.
constexpr int DrillOrder = 6, MessageOrder = 7;
/// Its taps are no swipes.
constexpr int NonTappableUiLayer = 9;

constexpr Color Paper{0.97f, 0.97f, 1, 0.96f}, Ink{0.1f, 0.1f, 0.22f, 1}, Night{0.05f, 0.08f, 0.3f, 0.55f};
/// Of the panel that comes down from above, and of what stands over it.
constexpr float PanelHeight = 144, TopHeight = 64, Margin = 12;
/// The champ stands left of his words, and looks over the panel's edge.
constexpr float SpeakerWidth = 180;

Ref<Label> Lines(const char* name, SceneObject& parent, const match::Spot& spot, float size, Color color) {
    auto label = Caption(name, parent, spot, size, color, Align::UpperLeft);
    label->bold = false;
    label->wrapping = true;
    return label;
}

Ref<Button> MakeButton(const char* name, SceneObject& parent, const match::Spot& spot, const char* text, Color color) {
    auto plate = Plate(name, parent, spot, color);
    plate->catchesTouches = true;
    // The label is 24 narrower and 12 lower than the button: 220 by 72 leaves 196 by 60.
    Caption("Text", plate->Owner(), {.size = spot.size - Vec2(24, 12)}, Normal)->text = text;
    return plate->Owner().Add<Button>();
}

/// Over the whole screen, also beside a notch.
Ref<SceneObject> AddCover(const char* name, SceneObject& canvas, Color color) {
    auto cover = Picture(name, canvas, {}, nullptr);
    cover->color = color;
    cover->GetRect().FillParent();
    cover->Owner().SetActive(false);
    return &cover->Owner();
}

// ---- what drills share

void FillPanel(CommonFueReferences& shown, SceneObject& area) {
    // The panel is 750 - 24 = 726 wide; less the champ's 180 and two margins, 522 remain for
    // words.
    constexpr float width = 750 - 2 * Margin, textWidth = width - SpeakerWidth - 2 * Margin;
    SceneObject& panel = Plate("Dialog", area, {Align::UpperCenter, {width, PanelHeight}}, Paper)->Owner();
    panel.Get<Rect>()->pivot = {0.5f, 0};
    shown.dialogBox = &panel;
    // With the pivot on the lower edge this is where that edge rests: 64 + 24 + 144 = 232 below
    // the top. The panel's upper edge is then 88 down, which leaves room for the plates that stand
    // over it.
    shown.layoutPosY = -(TopHeight + 2 * Margin + PanelHeight);
    shown.speaker = TalkingChamp::Make(Group("Speaker", panel, {Align::LowerLeft, {SpeakerWidth, 212}, {0, 6}}));
    auto line = [&](float height, float top) {
        return match::Spot{Align::UpperLeft, {textWidth, height}, {SpeakerWidth, top}};
    };
    shown.title = Caption("Title", panel, line(46, 8), Large, Ink, Align::MiddleLeft);
    shown.description = Lines("Description", panel, line(78, 54), Normal, Ink);

    // A negative inset goes up, out of the panel: the plate covers 76 to 12 above its upper edge.
    // The tap prompt and the progress plate share this spot, so progress starts hidden.
    const match::Spot above{Align::UpperLeft, {380, TopHeight}, {SpeakerWidth, -TopHeight - Margin}};
    SceneObject& tap = Plate("Tap", panel, above, HudColor::player)->Owner();
    shown.tapToContinue = Caption("Text", tap, {.size = {340, 50}}, Normal);
    shown.tapToContinue->text = "Tap to continue";
    SceneObject& progress = Plate("Progress", panel, above, Paper)->Owner();
    progress.SetActive(false);
    shown.progressMessage = &progress;
    shown.progressMessageText = Caption("Text", progress, {.size = {360, 60}}, Normal, Ink);

    // Hangs below the panel in the same way: 72 of height after a gap of 12.
    shown.buttonHolder = &Group("Buttons", panel, {Align::LowerRight, {220, 72}, {0, -72 - Margin}});
    shown.button = MakeButton("Button", *shown.buttonHolder, {.size = {220, 72}}, "", HudColor::player);
    shown.buttonTapNag =
        &Picture("Nag", *shown.buttonHolder, {Align::MiddleLeft, Vec2(70), {-80, 0}}, NamedPicture("hand"))->Owner();
}

void FillDrillDisplays(CommonFueReferences& shown, SceneObject& canvas) {
    shown.overlayCanvas = &canvas;
    shown.whiteBg = AddCover("White", canvas, {1, 1, 1, 1});
    SceneObject& area = match::AddSafeArea(canvas);
    FillPanel(shown, area);

    SceneObject& mark = Group("Completed", area, {.size = Vec2(420), .inset = {0, 120}});
    mark.Add<CanvasGroup>()->alpha = 0;
    auto rays = Picture("Rays", mark, {.size = Vec2(420)}, match::RaysSprite());
    rays->color = HudColor::gold;
    Picture("Tick", mark, {.size = Vec2(190)}, NamedPicture("tick"));
    shown.completedCheckmark = mark.Get<Rect>();
    shown.completedCheckmarkRays = &rays->GetRect();
}

void FillMessages(CommonFueReferences& shown, SceneObject& area) {
    auto plate = Plate("Feedback", area, {Align::Center, {640, 84}, {0, 40}});
    shown.userFeedbackCG = plate->Owner().Add<CanvasGroup>();
    shown.userFeedbackCG->alpha = 0;
    shown.userFeedbackMessage = Caption("Text", plate->Owner(), {.size = {610, 76}}, Large);

    auto skip = MakeButton("Skip", area, {Align::UpperRight, {150, TopHeight}, Vec2(Margin)}, "Skip", HudColor::plate);
    skip->onClick.Bind(&shown, &CommonFueReferences::SkipTutorialPressed);
    // Stays away until a step's Init calls ShowSkipTutorial(true); FueDrillPractice has its own
    // Init, which doesn't.
    skip->Owner().SetActive(false);
    shown.skipTutorialButton = &skip->Owner();
}

// Runs while the component is being added, before the displays are made. The two dialog sounds
// must be set by then, because AddIntroDialogs and AddHowToHit copy them into their steps.
void FillShared(CommonFueReferences& shown) {
    shown.skipTutorialPopup.type = PopUpTypes::YES_NO;
    shown.skipTutorialPopup.hasCloseButton = true; // it is what the back key presses
    shown.skipTutorialPopup.size = PopUpSize::Medium;
    shown.skipTutorialPopup.popupTextAlignment = PopupTextAlignment::Center;
    shown.showDialogue_Audio = Sound("uipopup", 0.35f);
    shown.hideDilogue_Audio = Sound("uiclose", 0.25f);
    shown.completedAudio = Sound("bullseye_center", 1);
    shown.defaultAchievementMessages = {"Great!", "Yes!", "Wow!", "Super!", "Perfect!"};
    shown.positiveMessageColor = HudColor::gold;
}

// ---- hands

/// In its state "Show" it swipes so many "Inches" as a real finger should: up, or down without "Drag Forward".
Ref<Animator> AddSwipe(SceneObject& parent, const match::Spot& spot) {
    SceneObject& middle = Group("Swipe", parent, spot);
    auto group = middle.Add<CanvasGroup>();
    group->alpha = 0;
    auto animator = match::AddSwitch(middle);
    match::ClipFollower::Add(animator, [=, finger = match::SwipingFinger(middle)](auto state, float seconds) {
        match::FadeTowards(*group, state == "Show");
        // Inches times dots per inch are pixels, and the group's scale turns them into its own
        // units: 0.6 inches at 400 dpi and scale 2 give 240 pixels, or 120 units. The follower
        // works it out anew, so a change of "Inches" needs no new finger.
        float length = animator->GetFloat("Inches") * Screen::Current->dpi / group->Place().Scale().x;
        // Half the length lies on either side of the middle. For 120 the finger goes from -60 to
        // 60; without "Drag Forward" the divisor is -2 and it goes from 60 to -60.
        Vec2 end(0, length / (animator->GetBool("Drag Forward") ? 2 : -2));
        finger.Show(-end, end, seconds);
    });
    return animator;
}

Ref<PointingHand> AddHand(SceneObject& parent, const match::Spot& spot) {
    SceneObject& place = Group("Pointer", parent, spot);
    place.SetActive(false);
    return place.Add<PointingHand>([&](PointingHand& pointer) {
        auto hand = Picture("Hand", place, {.size = Vec2(110)}, NamedPicture("hand"));
        hand->GetRect().pivot = {0.42f, 0.95f}; // the tip of its finger
        pointer.hand = &hand->Owner();
    });
}

/// Points down at the abilities' buttons.
Ref<PointingHand> AddHandAboveAbilities(SceneObject& parent) {
    // PointAtAbility later moves it sideways only, so the height of 175 given here stays. The half
    // turn below makes the finger, whose tip is at the top, point down.
    auto pointer = AddHand(parent, {Align::LowerCenter, Vec2(100), {0, 175}});
    pointer->Place().SetLocalEuler({0, 0, 180});
    return pointer;
}

/// A ring on the court that rays rise from.
Ref<SceneObject> MakeTapMark(SceneObject& parent) {
    auto mark = match::MakeHidden("TapMark", &parent);
    match::AddShape(
        *mark, {match::Circle(1.6f, 0.14f, match::GroundLevel::marks), match::Disc(0.7f, match::GroundLevel::marks)},
        HudColor::gold);
    return mark;
}

// ---- the steps

template <class T>
T& AddStep(SceneObject& steps, CommonFueReferences& shown, const char* name) {
    // Both fields are set inside the initializer: LessonStep::Init uses FueReferences without a
    // test, and Name goes into the log and the tutorial's reports.
    return *steps.Add<T>([&](T& step) {
        step.Name = name;
        step.FueReferences = &shown;
    });
}

/// What the first steps show in the middle of the screen.
Ref<Animator> AddMessages(SceneObject& area) {
    // The names must be those that the steps give to SetTrigger. Clips with a next go back to
    // Hidden by themselves; Show_Intro_Dialog and Show_Swipe_Dialog have none and hold until a
    // step triggers their hiding clip. The lengths go with waits in the steps: FueIntro waits 5.15
    // seconds for the 5 here, and FueHowToHit waits 0.2 for Hide_Swipe_Hint.
    auto animator = match::AddAnimator(
        area, {.clips = {{.name = "Hidden"},
                         {.name = "Show_Intro", .length = 5, .events = {{0, "TriggerAudio"}}, .next = "Hidden"},
                         {.name = "Show_Intro_Dialog"},
                         {.name = "Hide_Intro_Dialog", .length = 0.3f, .next = "Hidden"},
                         {.name = "Show_Swipe_Dialog"},
                         {.name = "Hide_Swipe_Hint", .length = 0.2f, .next = "Hidden"}}});
    auto zoom = area.Add<AnimationEventAudioTrigger>();
    zoom->zoomAudio = Sound("callout_woosh", 0.4f);
    // The event at second 0 of Show_Intro arrives here, so the sound starts with the title.
    animator->On("TriggerAudio", zoom, &AnimationEventAudioTrigger::TriggerAudio);
    return animator;
}

void AddIntro(SceneObject& steps, CommonFueReferences& shown, SceneObject& area, const Ref<Animator>& messages) {
    SceneObject& title = Group("Intro", area, {.size = {700, 500}, .inset = {0, 120}});
    Picture("Rays", title, {.size = Vec2(620)}, match::RaysSprite())->color = HudColor::gold.WithAlpha(0.8f);
    Headline("Welcome", title, "WELCOME TO", 54)->GetRect().anchoredPosition.y = 80;
    Headline("Darize", title, "DARIZE", 130, HudColor::gold)->GetRect().anchoredPosition.y = -20;
    match::PopDuring(title, messages, "Show_Intro");
    FueIntro& step = AddStep<FueIntro>(steps, shown, "FueIntro");
    step.messageAnim = messages;
    step.introAudio = Sound("crowd_win", 6);
}

void AddIntroDialogs(SceneObject& steps, CommonFueReferences& shown, SceneObject& area, const Ref<Animator>& messages) {
    SceneObject& card = Plate("IntroDialog", area, {.size = {690, 340}, .inset = {0, -90}}, Paper)->Owner();
    auto title = Caption("Title", card, {Align::UpperCenter, {640, 70}, {0, 26}}, Title, Ink);
    auto subtitle = Caption("Subtitle", card, {Align::UpperCenter, {640, 44}, {0, 100}}, Normal, HudColor::player);
    auto description = Lines("Description", card, {Align::UpperCenter, {620, 120}, {0, 156}}, 34, Ink);
    description->alignment = Align::UpperCenter;
    auto tap = Caption("Continue", card, {Align::LowerCenter, {640, 44}, {0, 16}}, Normal, HudColor::player);
    auto words = card.Add<CanvasGroup>();
    words->alpha = 0;
    match::ClipFollower::Add(messages, [words](auto state, float seconds) {
        // Counts from the moment the words may show, which is also when Appear lets the champ
        // talk: at 2 seconds into the clip it is -0.2 and they stay hidden, at 3 it is 0.8.
        float shownFor = seconds - IntroDialog::secondsBeforeWords;
        bool isShown = state == "Show_Intro_Dialog" && shownFor > 0;
        match::FadeTowards(*words, isShown);
        // Left alone once the clip has changed, so the words keep their size while they fade.
        if (isShown) words->Place().SetLocalScale(match::PopScale(shownFor));
    });
    SceneObject& place = Group("Speaker", area, {.size = {400, 420}, .inset = {0, 270}});
    auto speaker = TalkingChamp::Make(place);
    match::PopDuring(place, messages, "Show_Intro_Dialog");
    // Both steps get the same card, speaker and labels; Run writes its own texts over those of the
    // other, so the two must not run at the same time.
    auto fill = [&](IntroDialog& step) {
        step.messageAnim = messages;
        step.speaker = speaker;
        step.title = title, step.subtitle = subtitle, step.description = description, step.continueText = tap;
        step.slideInAudio = shown.showDialogue_Audio;
        step.introDialogue = Sound("champ_entry", 0.9f);
        step.hideDilogue_Audio = shown.hideDilogue_Audio;
    };
    fill(AddStep<FueIntroDialog>(steps, shown, "FueIntroDialog"));
    fill(AddStep<FuePowerplayDialog2>(steps, shown, "FuePowerplayDialog2"));
}

void AddHowToHit(SceneObject& steps, CommonFueReferences& shown, SceneObject& area, const Ref<Animator>& messages) {
    SceneObject& card = Plate("HowToHit", area, {.size = {690, 660}}, Paper)->Owner();
    // FueHowToHit::Prepare wakes it, after putting it below the screen.
    card.SetActive(false);
    // A phone with a court on it.
    SceneObject& phone = Plate("Phone", card, {.size = {216, 350}, .inset = {0, -24}})->Owner();
    Plate("Court", phone, {.size = {192, 310}}, {0.2f, 0.6f, 0.46f});
    auto finger = AddSwipe(phone, {});
    finger->SetBool("Drag Forward", true);
    finger->SetFloat("Inches", 0.6f);
    // One animator drives another here: the finger's own switch is on just while the messages play
    // Show_Swipe_Dialog, so FueHowToHit needs no reference to it.
    match::ClipFollower::Add(messages,
                             [finger](auto state, float) { finger->SetBool("Show", state == "Show_Swipe_Dialog"); });
    FueHowToHit& step = AddStep<FueHowToHit>(steps, shown, "FueHowToHit");
    step.messageAnim = messages;
    step.blueBg = shown.blueBG;
    step.dialogBox = card.Get<Rect>();
    step.title = Caption("Title", card, {Align::UpperCenter, {640, 60}, {0, 24}}, 50, Ink);
    step.description = Lines("Description", card, {Align::UpperCenter, {620, 80}, {0, 90}}, 34, Ink);
    step.description->alignment = Align::UpperCenter;
    step.button = MakeButton("Button", card, {Align::LowerCenter, {320, 92}, {0, 24}}, "", HudColor::player);
    step.showHitPopUpAudio = shown.showDialogue_Audio;
    step.hideHitPopUpAudio = shown.hideDilogue_Audio;
}

// These have no fields of their own to fill in: they speak through the panel in the shared
// references, so a name is enough.
void AddHints(SceneObject& steps, CommonFueReferences& shown) {
    AddStep<FueHintLongSwipe>(steps, shown, "FueHintLongSwipe");
    AddStep<FueHintLobShot>(steps, shown, "FueHintLobShot");
    AddStep<FueHintTapToMove1>(steps, shown, "FueHintTapToMove1");
    AddStep<FueHintTapToMove2>(steps, shown, "FueHintTapToMove2");
    AddStep<FueHintIntroduceGear>(steps, shown, "FueHintIntroduceGear");
    AddStep<FueHintGearInfo>(steps, shown, "FueHintGearInfo");
    AddStep<FueHintActivateGear>(steps, shown, "FueHintActivateGear");
    AddStep<FueHintGoodLuck>(steps, shown, "FueHintGoodLuck");
}

void AddDrills(SceneObject& steps, CommonFueReferences& shown, SceneObject& area) {
    // One finger serves the five drills that the lambda below adds; its "Inches" and "Drag
    // Forward" aren't set here, unlike those of the finger on the phone.
    auto finger = AddSwipe(area, {Align::LowerCenter, Vec2(100), {0, 520}});
    auto add = [&]<class T>(std::type_identity<T>, const char* name) {
        AddStep<T>(steps, shown, name).swipeAnimator = finger;
    };
    add(std::type_identity<FueDrill1>(), "FueDrill1");
    add(std::type_identity<FueDrill2>(), "FueDrill2");
    add(std::type_identity<FueDrillLongSwipe>(), "FueDrillLongSwipe");
    add(std::type_identity<FueDrill3>(), "FueDrill3");
    add(std::type_identity<FueDinkShot>(), "FueDinkShot");

    FueDrill4& running = AddStep<FueDrill4>(steps, shown, "FueDrill4");
    running.handIcon = AddHand(area, {});
    // Lies on the court, not on a canvas; as a child of the steps it sleeps with them.
    running.tapFx = MakeTapMark(steps);
    AddStep<FuePowerplayDialog1>(steps, shown, "FuePowerplayDialog1").handIcon = AddHandAboveAbilities(area);
    AddStep<FueDrill5>(steps, shown, "FueDrill5").activityBtnAudioClip = Sound("meter_filled", 0.7f);
}

Ref<SceneObject> MakeLesson() {
    auto root = SceneObject::Make("Lesson");
    SceneObject &drills = MakeCanvas("LessonDrills", DrillOrder)->Owner(),
                &canvas = MakeCanvas("LessonMessages", MessageOrder)->Owner();
    canvas.SetParent(root);
    Ref<SceneObject> night = AddCover("Night", canvas, Night);
    SceneObject& area = match::AddSafeArea(canvas);
    // Practice stands beside Steps, not under them. While Steps sleep in a first real match,
    // FueDrillPractice can still start and register with FueManager.
    auto steps = SceneObject::Make("Steps", root), practice = SceneObject::Make("Practice", root);
    steps->SetActive(false);

    // The order matters from here on. The cover and the drill displays must be set before the
    // steps that copy or use them: AddHowToHit reads blueBG, and AddDrills finds its area as the
    // parent of dialogBox.
    CommonFueReferences& shown = *root->Add<CommonFueReferences>(&FillShared);
    shown.blueBG = night;
    FillDrillDisplays(shown, drills);
    auto messages = AddMessages(area);
    AddIntro(*steps, shown, area, messages);
    AddIntroDialogs(*steps, shown, area, messages);
    AddHowToHit(*steps, shown, area, messages);
    AddHints(*steps, shown);
    AddDrills(*steps, shown, *shown.dialogBox->Parent());
    FillMessages(shown, area);
    AddStep<FueDrillPractice>(*practice, shown, "FueDrillPractice").handIcon = AddHandAboveAbilities(area);
    // Comes when both canvases are full, so that their contents are there to be put on the layer.
    for (SceneObject* each : {&drills, &canvas}) each->SetLayerBelow(NonTappableUiLayer);
    drills.SetActive(false);
    // Keeps the canvas with the template until GameplayFtue::OnStart moves it to the top of the
    // scene.
    drills.SetParent(root);
    root->Add<GameplayFtue>([&](GameplayFtue& ftue) {
        ftue.overlayCanvas = &drills;
        ftue.lesson = steps;
    });
    return root;
}

}

void LessonTemplate::Register() { Templates::Register(Address, &MakeLesson); }

void LessonTemplate::AddLoader(match::GameManager& scene) {
    scene.tutorial =
        Ref<match::ITutorial>(SceneObject::Make("Lessons")->Add<GameplayFtueLoader>([](GameplayFtueLoader& loader) {
            loader.gameplayFtue = std::string(Address);
            // The template is instantiated at the loader's own object, "Lessons".
            loader.gameplayFtueInsertPoint = &loader.Owner();
        }));
}

}
