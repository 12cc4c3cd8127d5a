/*
 * Builds the display of a match in code and hands its parts to the GameManager, which reaches them
 * through its fields from then on. MakeMatchHud creates the canvas and its animator, then the two
 * sides, the banner, the score screen, the announcer, the serve displays and the result sign. The
 * visible pieces share a pattern: a plate or group is made, an animator with named states is put
 * on it, and ShowDuring or PopDuring shows it in one of those states. State names are plain
 * strings, so a clip and what refers to it must be renamed together.
 */
#include "game/match/hud/MatchHud.h"

#include "engine/ui/CanvasGroup.h"
#include "game/core/audio/AudioManager.h"
#include "game/match/hud/AnnouncerSFX.h"
#include "game/match/hud/BannerMessage.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/hud/PointScreen.h"
#include "game/match/hud/ResultSign.h"
#include "game/match/hud/SideHud.h"
#include "game/match/hud/Speedometer.h"
#include "game/match/scene/ClipFollower.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/SceneKit.h"

namespace match {

namespace {

/// From the middle of the screen to what is called out: over the far court, which leaves the player's champ free.
constexpr float calloutHeight = 170;

/// Each match begins in "Prepare", whatever the last one has left.
Ref<Animator> AddHudAnimator(SceneObject& canvas) {
    // The other code drives this animator by clip name. In this file "Show" matters most, since
    // both side plates are visible just in that state.
    return AddAnimator(canvas, {.clips = {{.name = "Hidden"},
                                          {.name = "Prepare"},
                                          {.name = "Show"},
                                          {.name = "Show_Battle"},
                                          {.name = "ShowActiveGearButtons"},
                                          {.name = "Hide"},
                                          {.name = "Hide_Battle"}}});
}

// One function serves both sides, with isPlayer choosing the layout and colours. The side plate
// follows the animator of the whole display, not one of its own.
Ref<PlayerHUD> MakeSide(SceneObject& hud, const Ref<Animator>& hudAnimator, bool isPlayer) {
    SceneObject& plate = MakeSidePlate(hud, isPlayer);
    ShowDuring(plate, hudAnimator, {"Show"});
    return plate.Add<PlayerHUD>([&](PlayerHUD& side) {
        FillSide(side, isPlayer);
        side.staminaFill = Filling("Stamina", AddGroove(side), HudColor::health);
    });
}

/// The banner shows whom it is about, with the pictures that the sides have loaded.
class BannerFaces : public Component {
public:
    Ref<BannerMessage> banner;
    Ref<Image> player, opponent;

    void OnFrame() override {
        banner->playerDino = player->sprite;
        banner->opponentDino = opponent->sprite;
    }
};

Ref<BannerMessage> MakeBanner(SceneObject& hud) {
    // Drawn once and reused by later matches, since DiscSprite makes a new picture on each call.
    static const auto ofPlayer = DiscSprite(HudColor::player, {}), ofOpponent = DiscSprite(HudColor::opponent, {});
    auto background = Plate("Banner", hud, {Align::Center, {620, 130}, {0, calloutHeight}}, {});
    SceneObject& object = background->Owner();
    return object.Add<BannerMessage>([&](BannerMessage& banner) {
        // Must come before PopDuring, which takes this animator.
        banner.animator = AddOneShot(object, "Show", 1.6f);
        PopDuring(object, banner.animator, "Show");
        banner.backgroundColor = background;
        banner.playerMessage = ofPlayer;
        banner.opponentMessage = ofOpponent;
        banner.dino = Picture("Champ", object, {Align::MiddleLeft, Vec2(88), {28, 0}}, StandInFace(true));
        banner.bannerText = Caption("Text", object, {Align::MiddleRight, {460, 100}, {32, 0}}, 72);
    });
}

// The score between two serves.

struct PointSide {
    Ref<Label> name, before, after;
    Ref<Image> picture;
};

PointSide MakePointSide(SceneObject& screen, bool isPlayer) {
    // Spots are written for the player's half and mirrored for the opponent. The plate's inset of
    // -72 becomes 72, so the two plates, each 130 wide, stand side by side with a gap of 14.
    auto at = [&](Align align, Vec2 size, Vec2 inset) { return Spot{align, size, inset}.OfSide(isPlayer); };
    SceneObject& plate =
        Plate("Points", screen, at(Align::Center, {130, 150}, {-72, 0}), HudColor::OfSide(isPlayer))->Owner();
    // The old and the new number lie on the same spot of the plate. AddCounting makes sure that
    // one of them is visible at a time.
    return {.name = Caption("Name", screen, at(Align::LowerLeft, {180, 36}, {12, 22}), Normal),
            .before = Caption("Before", plate, {.size = {120, 140}}, 110),
            .after = Caption("After", plate, {.size = {120, 140}}, 110),
            .picture = Picture("Picture", screen, at(Align::UpperLeft, Vec2(104), {50, 26}), StandInFace(isPlayer))};
}

/// The new number takes the old one's place at the trigger "Add".
Ref<Animator> AddCounting(const PointSide& side) {
    // The new number's parent is the points plate, so each side gets an animator of its own and
    // can count without the other.
    auto animator = AddOneShot(*side.after->Owner().Parent(), "Add", 1.5f);
    ClipFollower::Add(animator, [before = side.before, after = side.after](std::string_view state, float seconds) {
        // The old number is back as soon as the state is left. That would start at 2.3 s if "Add"
        // is triggered at 0.8 s, after the screen's "Show" of 2 s has ended, so keep the lengths
        // in step.
        bool isCounted = state == "Add";
        before->SetEnabled(!isCounted);
        after->SetEnabled(isCounted);
        after->Place().SetLocalScale(PopScale(seconds));
    });
    return animator;
}

Ref<PointScreen> MakePointScreen(SceneObject& hud) {
    SceneObject& object = Plate("PointScreen", hud, {Align::Center, {690, 200}, {0, calloutHeight}})->Owner();
    PointSide player = MakePointSide(object, true), opponent = MakePointSide(object, false);
    auto screen = object.Add<PointScreen>([&](PointScreen& made) {
        made.playerName = player.name, made.opponentName = opponent.name;
        made.playerProfile = player.picture, made.opponentProfile = opponent.picture;
        made.playerPointsOld = player.before, made.opponentPointsOld = opponent.before;
        made.playerPointsNew = player.after, made.opponentPointsNew = opponent.after;
        // Done last, as AddCounting needs the finished labels.
        made.playerScoreAnim = AddCounting(player), made.opponentScoreAnim = AddCounting(opponent);
    });
    // Set after the component exists, because the event below is bound to it. The event comes 0.8
    // s into the clip, so the old score can be read before it changes.
    screen->anim = AddAnimator(
        object, {.clips = {{.name = "Hidden"},
                           {.name = "Show", .length = 2, .events = {{0.8f, "IncreaseScore"}}, .next = "Hidden"}}});
    screen->anim->On("IncreaseScore", screen, &PointScreen::IncreaseScore);
    PopDuring(object, screen->anim, "Show");
    return screen;
}

// Around a serve.

struct Countdown {
    Ref<Animator> animator;
    Ref<Label> words;
};

// Serves both the countdown before a serve and the serve timeout, which differ in name, length and
// colour. The words are returned so that the caller can fill them.
Countdown MakeCountdown(const char* name, SceneObject& hud, float length, Color color) {
    SceneObject& object = Group(name, hud, {Align::Center, {700, 220}, {0, calloutHeight + 130}});
    auto words = Headline("Words", object, "", 48), digit = Headline("Digit", object, "", 150, color);
    // The words go above the middle of the group and the digit below it, since both are created
    // centred.
    words->GetRect().anchoredPosition.y = 80;
    digit->GetRect().anchoredPosition.y = -30;
    // The clip returns to "Hidden" by itself when its time is up, and "CancelCountdown" leads
    // there early.
    auto animator =
        AddAnimator(object, {.clips = {{.name = "Hidden"}, {.name = "Countdown", .length = length, .next = "Hidden"}},
                             .transitions = {{.parameter = "CancelCountdown", .to = "Hidden"}}});
    ShowDuring(object, animator, {"Countdown"});
    ClipFollower::Add(animator, [digit, length](std::string_view state, float seconds) {
        // Outside the countdown the digit is left as it was, so it doesn't change while the group
        // fades out.
        if (state != "Countdown") return;
        // Rounding up shows the second that is running: with a length of 3, 0.2 s gives 3, 1 s
        // gives 2 and 2.5 s gives 1.
        digit->text = ToText(static_cast<int>(std::ceil(length - seconds)));
        // The fraction restarts the pop at each whole second: 1.25 s gives 0.25. It meets the
        // change of digit because the lengths are whole numbers, and 2.5 would put them half a
        // second apart.
        digit->Place().SetLocalScale(PopScale(seconds - std::floor(seconds)));
    });
    return {animator, words};
}

Ref<CanvasGroup> MakeWaitingMessage(SceneObject& hud) {
    SceneObject& plate = Plate("WaitingForOpponent", hud, {.size = {560, 100}})->Owner();
    Caption("Text", plate, {.size = {520, 60}}, Large)->text = "Waiting for opponent...";
    // Both inactive and, below, fully transparent at first, so showing the message takes
    // activating it and raising its alpha.
    plate.SetActive(false);
    return plate.Add<CanvasGroup>([](CanvasGroup& group) { group.alpha = 0; });
}

void MakeServeDisplays(GameManager& scene, SceneObject& hud) {
    // Its words stay empty here and are filled through countdownServeText, while the timeout has a
    // fixed text.
    Countdown start = MakeCountdown("Countdown", hud, 3, HudColor::gold);
    scene.countDown = start.animator;
    scene.countdownServeText = start.words;
    Countdown timeout = MakeCountdown("ServeTimeout", hud, 5, {1, 0.45f, 0.4f});
    timeout.words->text = "Time to serve";
    scene.countDownTimeout = timeout.animator;
    scene.speedometer = Speedometer::Make(hud)->number;
    scene.waitingForOpponentMessage = MakeWaitingMessage(hud);
}

// What is heard.

Ref<AnnouncerSFX> MakeAnnouncer() {
    auto call = [](std::string_view name) { return Sound(fmt::format("announcer_{}", name), 1); };
    return SceneObject::Make("Announcer")->Add<AnnouncerSFX>([&](AnnouncerSFX& announcer) {
        // The position in the list is the score, so count[7] holds "announcer_7". The sounds must
        // be added in order and without gaps.
        for (int points = 0; points <= 10; ++points) announcer.count.push_back(call(ToText(points)));
        // The sound's name comes from the enumerator's name, so renaming an AnnounceType also
        // changes which sound is looked for.
        for (AnnounceType type : EnumValues<AnnounceType>())
            if (type != AnnounceType::NoAnnouncement) announcer.calls[type] = call(EnumName(type));
    });
}

}

// Fills the scene's display fields in an order that matters: the canvas carries the animator, the
// sides need that animator, and BannerFaces needs both the sides and the banner.
void MakeMatchHud(GameManager& scene) {
    AudioManager::Provide(); // the match may be the first scene that is heard
    scene.canvas = &MakeCanvas("Hud")->Owner();
    scene.hudAnimator = AddHudAnimator(*scene.canvas);
    // The widgets below go into this area, while the animator stays on the canvas around it.
    SceneObject& hud = AddSafeArea(*scene.canvas);
    Ref<PlayerHUD> player = MakeSide(hud, scene.hudAnimator, true), opponent = MakeSide(hud, scene.hudAnimator, false);
    scene.playerHud = Ref<IPlayerHud>(player);
    scene.opponentHud = Ref<IPlayerHud>(opponent);
    Ref<BannerMessage> banner = MakeBanner(hud);
    scene.bannerMessage = Ref<IBannerMessage>(banner);
    hud.Add<BannerFaces>([&](BannerFaces& faces) {
        faces.banner = banner;
        // The image widgets are passed on, not their sprites, so a picture that loads later still
        // reaches the banner.
        faces.player = player->profileImage;
        faces.opponent = opponent->profileImage;
    });
    scene.pointScreen = Ref<IPointScreen>(MakePointScreen(hud));
    scene.announcerSfx = Ref<IAnnouncer>(MakeAnnouncer());
    MakeServeDisplays(scene, hud);
    scene.resultSign = Ref<IResultSign>(ResultSign::Make(hud));
}

}
