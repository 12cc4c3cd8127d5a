#include "game/match/hud/MatchHud.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Dock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Widgets.h"
#include "game/core/audio/AudioManager.h"
#include "game/match/hud/AnnouncerSFX.h"
#include "game/match/hud/BannerMessage.h"
#include "game/match/hud/EncouragingText.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/hud/PointScreen.h"
#include "game/match/hud/ShownDuring.h"
#include "game/match/scene/GameManager.h"
#include "game/ui/build/Build.h"

namespace match {

namespace {

/// Counts down what is left of its animator's clip.
class CountdownDigits : public Component {
public:
    Ref<Animator> animator;
    void OnLateFrame() override {
        if (!animator) animator = Get<Animator>();
        const AnimationClip* clip = animator->Clip();
        bool counts = clip && clip->name == "Countdown";
        Get<Label>()->text =
            counts ? ToText(static_cast<int>(std::ceil(clip->length * (1 - animator->NormalizedTime())))) : "";
    }
};

std::shared_ptr<Sprite> Picture(const char* name) { return std::make_shared<Sprite>(name); }

Ref<PlayerHUD> MakeSide(const char* name, SceneObject& canvas, bool isPlayer) {
    auto side = MakeWidget<Rect>(name, canvas);
    Dock(*side, isPlayer ? Align::UpperLeft : Align::UpperRight, {355, 118}, {12, 12});
    side->Owner().Add<ShownDuring>([&](ShownDuring& shown) { shown.animator = canvas.Get<Animator>(); });
    return side->Owner().Add<PlayerHUD>([&](PlayerHUD& hud) {
        hud.isPlayer1 = isPlayer;
        FillHud(hud);
    });
}

Ref<BannerMessage> MakeBanner(SceneObject& canvas) {
    auto background = MakeWidget<Image>("Banner", canvas);
    Dock(background->GetRect(), Align::Center, {700, 150}, {0, 260});
    background->type = Image::Type::Sliced;
    background->color = {0.08f, 0.1f, 0.2f, 0.9f};
    SceneObject& object = background->Owner();
    return object.Add<BannerMessage>([&](BannerMessage& banner) {
        banner.animator = AppearOnShow(object);
        banner.backgroundColor = background;
        banner.dino = MakeWidget<Image>("Champ", object);
        Dock(banner.dino->GetRect(), Align::MiddleLeft, {110, 110}, {20, 0});
        banner.bannerText = MakeLabel("Text", object, "");
        Dock(banner.bannerText->GetRect(), Align::MiddleRight, {540, 130}, {20, 0});
        banner.bannerText->alignment = Align::Center;
        banner.bannerText->autoSize = true;
        banner.bannerText->bold = true;
        banner.playerMessage = banner.opponentMessage = ui::Rounded();
        banner.playerDino = Picture("player");
        banner.opponentDino = Picture("opponent");
    });
}

Ref<PointScreen> MakePointScreen(SceneObject& canvas) {
    SceneObject& object = MakeWidget<Image>("PointScreen", canvas)->Owner();
    Dock(*object.Get<Rect>(), Align::Center, {560, 250}, {0, 20});
    object.Get<Image>()->sprite = ui::Rounded();
    object.Get<Image>()->type = Image::Type::Sliced;
    object.Get<Image>()->color = {0.08f, 0.1f, 0.2f, 0.9f};
    auto label = [&](const char* name, float x, float y, float size) {
        auto made = MakeLabel(name, object, "");
        Dock(made->GetRect(), Align::Center, {260, size * 1.2f}, {x, y});
        made->fontSize = size;
        made->alignment = Align::Center;
        return made;
    };
    auto picture = [&](const char* name, const char* sprite, float x) {
        auto made = MakeWidget<Image>(name, object);
        made->sprite = Picture(sprite);
        Dock(made->GetRect(), Align::Center, {80, 80}, {x, 50});
        return made;
    };
    auto screen = object.Add<PointScreen>([&](PointScreen& made) {
        made.playerName = label("PlayerName", -140, -90, 30);
        made.opponentName = label("OpponentName", 140, -90, 30);
        made.playerProfile = picture("PlayerPicture", "player", -200);
        made.opponentProfile = picture("OpponentPicture", "opponent", 200);
        made.playerPointsOld = label("PlayerPointsOld", -90, 20, 110);
        made.playerPointsNew = label("PlayerPointsNew", -90, 20, 110);
        made.opponentPointsOld = label("OpponentPointsOld", 90, 20, 110);
        made.opponentPointsNew = label("OpponentPointsNew", 90, 20, 110);
        made.playerPointsOld->SetAlpha(0), made.opponentPointsOld->SetAlpha(0);
        made.anim = object.Add<Animator>();
        made.playerScoreAnim = made.playerPointsNew->Owner().Add<Animator>();
        made.opponentScoreAnim = made.opponentPointsNew->Owner().Add<Animator>();
    });
    static const auto animation = std::make_shared<const AnimatorController>(AnimatorController{
        .clips = {{.name = "Hidden"},
                  {.name = "Show", .length = 2, .events = {{0.8f, "IncreaseScore"}}, .next = "Hidden"}}});
    screen->anim->controller = animation;
    object.Add<ShownDuring>();
    screen->anim->On("IncreaseScore", screen, &PointScreen::IncreaseScore);
    return screen;
}

/// The match may be the first scene that is heard.
void MakeSounds() {
    if (AudioManager::HasInstance()) return;
    SceneObject& object = *SceneObject::Make("AudioManager");
    object.Add<AudioManager>(
        [&](AudioManager& audio) { audio.sfxPlayer = SceneObject::Make("Sounds", &object)->Add<AudioSource>(); });
}

Ref<AnnouncerSFX> MakeAnnouncer() {
    auto clip = [](std::string name) { return std::make_shared<AudioClip>("announcer_" + name, 1.0f); };
    return SceneObject::Make("Announcer")->Add<AnnouncerSFX>([&](AnnouncerSFX& announcer) {
        for (int points = 0; points <= 10; ++points) announcer.count.push_back(clip(std::to_string(points)));
        for (AnnounceType call : EnumValues<AnnounceType>())
            if (call != AnnounceType::NoAnnouncement) announcer.calls[call] = clip(std::string(EnumName(call)));
    });
}

void MakeServeDisplays(GameManager& scene, SceneObject& canvas) {
    auto text = [&](const char* name, float y, float size, const char* content = "") {
        auto label = MakeLabel(name, canvas, content);
        Dock(label->GetRect(), Align::Center, {700, size * 1.2f}, {0, y});
        label->fontSize = size;
        label->alignment = Align::Center;
        label->bold = true;
        label->Owner().Add<Outline>([](Outline& edge) { edge.color = {0, 0, 0, 0.7f}, edge.distance = {2, -2}; });
        return label;
    };
    scene.countdownServeText = text("CountdownText", 120, 56);
    scene.countDown = AppearOnShow(scene.countdownServeText->Owner(), "Countdown", 3);
    auto digits = text("Countdown", 0, 140);
    digits->Owner().Add<CountdownDigits>([&](CountdownDigits& count) { count.animator = scene.countDown; });
    auto timeout = text("ServeTimeout", 0, 140);
    scene.countDownTimeout = AppearOnShow(timeout->Owner(), "Countdown", 5);
    timeout->Owner().Add<CountdownDigits>();
    scene.speedometer = text("Speedometer", 430, 80);

    auto waiting = text("WaitingForOpponent", 0, 48, "Waiting for opponent...");
    scene.waitingForOpponentMessage = waiting->Owner().Add<CanvasGroup>([](CanvasGroup& group) { group.alpha = 0; });
    waiting->Owner().SetActive(false);
}

}

Ref<Animator> AppearOnShow(SceneObject& object, const char* trigger, float seconds) {
    auto animator = object.Add<Animator>([&](Animator& made) {
        made.controller = std::make_shared<const AnimatorController>(
            AnimatorController{.clips = {{.name = "Hidden"}, {.name = trigger, .length = seconds, .next = "Hidden"}},
                               .transitions = {{.parameter = trigger, .to = trigger, .from = "Hidden"},
                                               {.parameter = "CancelCountdown", .to = "Hidden"}}});
    });
    object.Add<ShownDuring>([&](ShownDuring& shown) { shown.states = {trigger}; });
    return animator;
}

void FillHud(PlayerHUD& hud) {
    SceneObject& object = hud.Owner();
    float way = hud.isPlayer1 ? 1.0f : -1.0f;
    auto at = [&](const auto& widget, Align align, Vec2 size, Vec2 inset) {
        int column = static_cast<int>(align) % 3, row = static_cast<int>(align) / 3;
        Dock(widget->GetRect(), static_cast<Align>(row * 3 + (hud.isPlayer1 ? column : 2 - column)), size, inset);
        return widget;
    };
    auto image = [&](const char* name, const char* sprite, Color color = {}) {
        auto made = MakeWidget<Image>(name, object);
        made->sprite = *sprite ? Picture(sprite) : ui::Rounded();
        made->type = *sprite ? Image::Type::Simple : Image::Type::Sliced;
        made->color = color;
        return made;
    };
    auto label = [&](const char* name, float size) {
        auto made = MakeLabel(name, object, "");
        made->fontSize = size;
        made->alignment = hud.isPlayer1 ? Align::MiddleLeft : Align::MiddleRight;
        return made;
    };
    image("Back", "", {0.08f, 0.1f, 0.2f, 0.75f})->GetRect().FillParent();
    hud.profileImage =
        at(image("Picture", hud.isPlayer1 ? "player" : "opponent"), Align::MiddleLeft, {86, 86}, {14, 0});
    hud.name = at(label("Name", 28), Align::UpperLeft, {160, 40}, {112, 16});
    hud.name->wrapping = false;
    hud.score = at(label("Score", 64), Align::MiddleRight, {80, 80}, {12, 0});
    hud.score->alignment = Align::Center;
    hud.score->bold = true;
    auto bar = at(image("Stamina", "", {0, 0, 0, 0.5f}), Align::LowerLeft, {150, 20}, {112, 26});
    auto fill = MakeWidget<Image>("Fill", bar->Owner());
    fill->sprite = ui::Rounded();
    fill->type = Image::Type::Sliced;
    fill->color = {0.3f, 0.85f, 0.45f};
    hud.staminaFill = &fill->GetRect();
    hud.staminaFill->FillParent();
    hud.badPingIndicator = at(image("BadPing", "BadPing"), Align::LowerRight, {40, 40}, {0, -46});
    hud.badPingIndicator->Owner().Add<Animator>();

    auto debug = [&](const char* name, float y) { return at(label(name, 20), Align::LowerLeft, {350, 24}, {0, y}); };
    hud.pingText = debug("Ping", -40);
    hud.debugQuestInfo = debug("DebugQuest", -70);
    hud.debugStatsText = debug("DebugStats", -100);
    hud.debugGravityText = debug("DebugGravity", -130);
    hud.debugBotText = debug("DebugBot", -160);
    hud.debugBotText->SetEnabled(false);
    auto button = [&](const char* name, float x) {
        auto made = at(MakeButton(name, object, name), Align::LowerLeft, {110, 60}, {x, -240});
        made->template Get<Image>()->color = {0.3f, 0.3f, 0.4f};
        return made;
    };
    hud.debugButton = button("Debug", 0);
    hud.debugButton->Owner().SetActive(false);
    hud.debugButton->SetEnabled(false);
    hud.debugButton->onClick.Bind(&hud, &PlayerHUD::OnDebugButtonClicked);
    auto stats = button("Stats", 120), bot = button("Bot", 240);
    stats->onClick.Bind(&hud, &PlayerHUD::ToggleShowDebugStats);
    bot->onClick.Bind(&hud, &PlayerHUD::ToggleShowBotStats);
    hud.statsButton = &stats->Owner();
    hud.botDebugButton = &bot->Owner();
    (void)way;
}

Ref<EncouragingText> MakeEncouragingText(SceneObject& champ, const char* name) {
    SceneObject& object = *SceneObject::Make(name, &champ);
    object.transform.SetLocalPosition({0, 2.5f, 0});
    object.transform.SetLocalScale(0.011f);
    return object.Add<EncouragingText>([&](EncouragingText& texts) {
        auto label = [&](const char* kind, Ref<Animator>& animator) {
            auto made = MakeLabel(kind, object, "");
            made->GetRect().sizeDelta = {600, 60};
            made->alignment = Align::Center;
            made->bold = true;
            animator = AppearOnShow(made->Owner());
            return made;
        };
        texts.Label = label("Text", texts.Anim);
        texts.Shadow = texts.Label->Owner().Add<Shadow>();
        texts.AbilityLabel = label("Ability", texts.AbilAnim);
        texts.CurseLabel = label("Curse", texts.CurseAnim);
        label("Crit", texts.CritAnim)->text = "CRIT!";
    });
}

void LetTouchesThrough(const SceneObject& display) {
    for (const auto& graphic : display.GetAllInChildren<Graphic>(true)) {
        auto control = graphic->Get<Control>();
        graphic->catchesTouches = control && control->Enabled();
    }
}

void MakeMatchHud(GameManager& scene) {
    MakeSounds();
    SceneObject& canvas = MakeCanvas("Hud")->Owner();
    scene.canvas = &canvas;
    scene.hudAnimator = canvas.Add<Animator>([](Animator& made) {
        made.controller =
            std::make_shared<const AnimatorController>(AnimatorController{.clips = {{.name = "Hidden"},
                                                                                    {.name = "Show"},
                                                                                    {.name = "Show_Battle"},
                                                                                    {.name = "Hide"},
                                                                                    {.name = "Hide_Battle"}}});
    });
    scene.playerHud = Ref<IPlayerHud>(MakeSide("Player", canvas, true));
    scene.opponentHud = Ref<IPlayerHud>(MakeSide("Opponent", canvas, false));
    scene.bannerMessage = Ref<IBannerMessage>(MakeBanner(canvas));
    scene.pointScreen = Ref<IPointScreen>(MakePointScreen(canvas));
    scene.announcerSfx = Ref<IAnnouncer>(MakeAnnouncer());
    MakeServeDisplays(scene, canvas);
    LetTouchesThrough(canvas);
}

}
