#include "game/match/hud/MatchHud.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widgets.h"
#include "game/core/audio/AudioManager.h"
#include "game/match/hud/AnnouncerSFX.h"
#include "game/match/hud/BannerMessage.h"
#include "game/match/hud/EncouragingText.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/hud/PointScreen.h"
#include "game/match/scene/GameManager.h"

namespace match {

namespace {

std::shared_ptr<Sprite> Picture(const char* name) { return std::make_shared<Sprite>(name); }

Ref<PlayerHUD> MakeSide(const char* name, SceneObject& canvas, bool isPlayer) {
    auto side = MakeWidget<Rect>(name, canvas, {400, 160});
    side->anchorMin = side->anchorMax = side->pivot = Vec2(isPlayer ? 0 : 1, 1);
    return side->Owner().Add<PlayerHUD>([&](PlayerHUD& hud) {
        hud.isPlayer1 = isPlayer;
        FillHud(hud);
    });
}

Ref<BannerMessage> MakeBanner(SceneObject& canvas) {
    auto background = MakeWidget<Image>("Banner", canvas, {1000, 200});
    SceneObject& object = background->Owner();
    return object.Add<BannerMessage>([&](BannerMessage& banner) {
        banner.animator = object.Add<Animator>();
        banner.backgroundColor = background;
        banner.dino = MakeWidget<Image>("Champ", object, {200, 200});
        banner.bannerText = MakeLabel("Text", object, "");
        banner.playerMessage = Picture("playerMessage");
        banner.opponentMessage = Picture("opponentMessage");
        banner.playerDino = Picture("playerDino");
        banner.opponentDino = Picture("opponentDino");
    });
}

Ref<PointScreen> MakePointScreen(SceneObject& canvas) {
    SceneObject& object = MakeWidget<Rect>("PointScreen", canvas, {1000, 400})->Owner();
    auto label = [&](const char* name) { return MakeLabel(name, object, ""); };
    auto screen = object.Add<PointScreen>([&](PointScreen& made) {
        made.playerName = label("PlayerName");
        made.opponentName = label("OpponentName");
        made.playerProfile = MakeWidget<Image>("PlayerPicture", object);
        made.opponentProfile = MakeWidget<Image>("OpponentPicture", object);
        made.playerPointsOld = label("PlayerPointsOld");
        made.playerPointsNew = label("PlayerPointsNew");
        made.opponentPointsOld = label("OpponentPointsOld");
        made.opponentPointsNew = label("OpponentPointsNew");
        made.anim = object.Add<Animator>();
        made.playerScoreAnim = made.playerPointsNew->Owner().Add<Animator>();
        made.opponentScoreAnim = made.opponentPointsNew->Owner().Add<Animator>();
    });
    static const auto animation = std::make_shared<const AnimatorController>(AnimatorController{
        .clips = {{.name = "Hidden"}, {.name = "Show", .length = 2, .events = {{0.8f, "IncreaseScore"}}}}});
    screen->anim->controller = animation;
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
    scene.countdownServeText = MakeLabel("CountdownText", canvas, "");
    scene.countDown = scene.countdownServeText->Owner().Add<Animator>();
    scene.countDownTimeout = MakeLabel("ServeTimeout", canvas, "")->Owner().Add<Animator>();
    scene.speedometer = MakeLabel("Speedometer", canvas, "");

    auto waiting = MakeLabel("WaitingForOpponent", canvas, "Waiting for opponent...");
    scene.waitingForOpponentMessage = waiting->Owner().Add<CanvasGroup>([](CanvasGroup& group) { group.alpha = 0; });
    waiting->Owner().SetActive(false);
}

}

void FillHud(PlayerHUD& hud) {
    SceneObject& object = hud.Owner();
    auto label = [&](const char* name) { return MakeLabel(name, object, ""); };
    hud.profileImage = MakeWidget<Image>("Picture", object);
    hud.name = label("Name");
    hud.score = label("Score");
    hud.staminaFill = &MakeWidget<Image>("Fill", MakeWidget<Image>("Stamina", object, {250, 20})->Owner())->GetRect();
    hud.staminaFill->FillParent();
    hud.badPingIndicator = MakeWidget<Image>("BadPing", object, {40, 40});
    hud.badPingIndicator->Owner().Add<Animator>();

    hud.pingText = label("Ping");
    hud.debugQuestInfo = label("DebugQuest");
    hud.debugStatsText = label("DebugStats");
    hud.debugGravityText = label("DebugGravity");
    hud.debugBotText = label("DebugBot");
    hud.debugBotText->SetEnabled(false);
    hud.debugButton = MakeButton("Debug", object);
    hud.debugButton->SetEnabled(false);
    hud.debugButton->onClick.Bind(&hud, &PlayerHUD::OnDebugButtonClicked);
    auto stats = MakeButton("ShowStats", object), bot = MakeButton("ShowBot", object);
    stats->onClick.Bind(&hud, &PlayerHUD::ToggleShowDebugStats);
    bot->onClick.Bind(&hud, &PlayerHUD::ToggleShowBotStats);
    hud.statsButton = &stats->Owner();
    hud.botDebugButton = &bot->Owner();
}

Ref<EncouragingText> MakeEncouragingText(SceneObject& champ, const char* name) {
    SceneObject& object = *SceneObject::Make(name, &champ);
    object.transform.SetLocalPosition({0, 2.5f, 0});
    return object.Add<EncouragingText>([&](EncouragingText& texts) {
        auto label = [&](const char* kind, Ref<Animator>& animator) {
            auto made = MakeLabel(kind, object, "");
            animator = made->Owner().Add<Animator>();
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
    scene.hudAnimator = canvas.Add<Animator>();
    scene.playerHud = Ref<IPlayerHud>(MakeSide("Player", canvas, true));
    scene.opponentHud = Ref<IPlayerHud>(MakeSide("Opponent", canvas, false));
    scene.bannerMessage = Ref<IBannerMessage>(MakeBanner(canvas));
    scene.pointScreen = Ref<IPointScreen>(MakePointScreen(canvas));
    scene.announcerSfx = Ref<IAnnouncer>(MakeAnnouncer());
    MakeServeDisplays(scene, canvas);
    LetTouchesThrough(canvas);
}

}
