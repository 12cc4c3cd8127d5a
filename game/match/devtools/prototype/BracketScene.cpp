/*
 * Builds the page that follows a match: two dancers on a floor, the result, a filling bar and a
 * tournament card with its bracket. DanceScene starts the loading in DanceSetup, and BracketReveal
 * waits for DanceScene's bar. The result arrives as a RalvantoMatchInfo; when there is none, two
 * buttons leave one and load the scene again. The bracket's pictures show render textures, drawn
 * by cameras in booths far below the floor. DanceScene picks pictures, textures and sign places by
 * number, so the order in which they are added here matters.
 */
#include "game/match/devtools/prototype/BracketScene.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Widgets.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/devtools/Scenery.h"
#include "game/match/devtools/ShownChamp.h"
#include "game/match/devtools/ToolLook.h"
#include "game/match/devtools/Tools.h"
#include "game/match/devtools/prototype/BracketReveal.h"
#include "game/match/devtools/prototype/Cup.h"
#include "game/match/devtools/prototype/DanceScene.h"
#include "game/match/devtools/prototype/DanceSetup.h"
#include "game/match/devtools/prototype/RalvantoMatchInfo.h"
#include "game/match/scene/ClipFollower.h"
#include "game/match/scene/Player.h"
#include "game/match/scene/SceneKit.h"

namespace match {

namespace {

constexpr const char *playerDancer = "prototype/DancingPlayer", *opponentDancer = "prototype/DancingOpponent";

// The dancers.

template <class Hand>
Ref<SceneObject> MakeDancer(const char* name, size_t champ) {
    auto dancer = SceneObject::Make(name);
    // DanceSetup::Load looks for a Player on the one dancer and a BotPlay on the other to switch
    // them off, so Hand has to be the type that belongs to the template.
    dancer->Add<Hand>();
    dancer->Add<ShownChamp>([champ](ShownChamp& shown) { shown.champ = ShippedChamp(champ); });
    AddShape(*SceneObject::Make("Shadow", dancer), {Disc(1, GroundLevel::shadows)}, {0, 0, 0, 0.25f});
    AddStream(*SceneObject::Make("Dust", dancer), Color().WithAlpha(0.4f), {.count = 6, .size = 0.2f}, 0.4f);
    return dancer;
}

/// Whoever isn't told to dance lets his head hang.
std::shared_ptr<const AnimatorController> Dances() {
    // DanceScene sets Type on the winner's animator alone. There is no transition back, so a
    // dancer in Win stays there.
    return std::make_shared<AnimatorController>(AnimatorController{
        .clips = {{.name = "Sleep", .length = 3, .loop = true}, {.name = "Win", .length = 4, .loop = true}},
        .transitions = {{.parameter = "Type", .to = "Win", .from = "Sleep"}}});
}

void AddDancers(SceneObject& scene) {
    Templates::Register(playerDancer, [] { return MakeDancer<Player>("Player", 0); });
    Templates::Register(opponentDancer, [] { return MakeDancer<BotPlay>("Opponent", 1); });
    scene.Add<DanceSetup>([](DanceSetup& setup) {
        setup.playerPosition = MakeAt("PlayerPosition", {}, {-0.8f, 0, 0}, {0, 180, 0});
        setup.opponentPosition = MakeAt("OpponentPosition", {}, {0.8f, 0, 0}, {0, 180, 0});
        setup.danceController = Dances();
        setup.playerTemplate = std::string(playerDancer);
        setup.opponentTemplate = std::string(opponentDancer);
    });
}

// The bracket.

constexpr Vec2 pictureSize{130, 130};
/// In parts of the drawing: the four of the second round, and the two of the final.
constexpr Vec2 places[] = {{0.11f, 0.2f}, {0.37f, 0.2f}, {0.63f, 0.2f}, {0.89f, 0.2f}, {0.24f, 0.72f}, {0.76f, 0.72f}};

Ref<SceneObject> MarkPlace(SceneObject& drawing, Vec2 place, Vec2 offset) {
    auto mark = MakeWidget<Rect>("Place", drawing);
    // With the pivot in the middle, the mark's position is the very point that the sign's centre,
    // also its pivot, is moved to.
    Pin(mark->Owner(), place, Vec2(10), offset).Get<Rect>()->pivot = Vec2(0.5f);
    return &mark->Owner();
}

/// Between two points of the drawing, straight up or across.
void AddLine(SceneObject& drawing, Vec2 from, Vec2 to) {
    auto line = MakeWidget<Image>("Line", drawing, Vec2(6));
    line->color = Tone::Quiet();
    line->catchesTouches = false;
    // The anchors span the line and the size of 6 gives it its thickness, so from must not lie to
    // the right of to or above it.
    line->GetRect().anchorMin = from;
    line->GetRect().anchorMax = to;
}

/// From two pictures to the one above them.
void AddLines(SceneObject& drawing, Vec2 left, Vec2 right, Vec2 winner) {
    // Half way up, at 0.46 for pictures at 0.2 and 0.72, the two lines from below meet the
    // crossbar, from whose middle the last one rises.
    float between = (left.y + winner.y) / 2;
    AddLine(drawing, left, {left.x, between});
    AddLine(drawing, right, {right.x, between});
    AddLine(drawing, {left.x, between}, {right.x, between});
    AddLine(drawing, {winner.x, between}, winner);
}

void AddPicture(DanceScene& dance, SceneObject& drawing, Vec2 place) {
    auto frame =
        RoundGround(Pin(MakeWidget<Rect>("Frame", drawing)->Owner(), place, pictureSize + 12.0f), Tone::Quiet());
    frame->GetRect().pivot = Vec2(0.5f);
    auto picture = MakeWidget<RawImage>("Character", frame->Owner(), pictureSize);
    picture->SetEnabled(false);
    dance.images.push_back(picture);
}

/// The player's sign stands above his pictures.
void AddBracket(DanceScene& dance, SceneObject& card) {
    SceneObject& drawing = FixSize(MakeWidget<Rect>("Bracket", card)->Owner(), {-1, 520});
    AddLines(drawing, places[0], places[1], places[4]);
    AddLines(drawing, places[2], places[3], places[5]);
    // Added in the order of places, so images 0 to 3 are the second round, and 4 and 5 the final.
    for (Vec2 place : places) AddPicture(dance, drawing, place);
    // A framed picture reaches 71 from its centre, half of 130 + 12, and the sign of 48 reaches 24
    // from its own: at 95 the two just touch.
    constexpr Vec2 above{0, 95}, below{0, -95};
    for (size_t i = 0; i < 4; ++i) dance.targets.push_back(MarkPlace(drawing, places[i], above));
    // AssignTextures takes these three by number: the sign goes from 4 to 5 after the first match,
    // and from 5 to 6 after the second.
    dance.targets.push_back(MarkPlace(drawing, places[0], below));
    dance.targets.push_back(MarkPlace(drawing, places[0], above));
    dance.targets.push_back(MarkPlace(drawing, places[4], above));
    auto sign = Icon(drawing, "star", 48);
    dance.playerIndicator = &Pin(sign->Owner(), {0.5f, 0}, Vec2(48));
    sign->GetRect().pivot = Vec2(0.5f);
}

void AddTournament(DanceScene& dance, SceneObject& body) {
    SceneObject& card = Column(body, {.gap = 12, .inset = 24, .color = Tone::Card(), .align = Align::Center});
    dance.tournamentInfo = &card;
    dance.tournamentTitle = Write(card, "", Large);
    dance.tournamentShadow =
        dance.tournamentTitle->Owner().Add<Shadow>([](Shadow& shadow) { shadow.distance = {0, -3}; });
    dance.tournamentSmallLabel = Write(card, "", Small, Tone::Dim());
    dance.tournamentNames = {{"Sunrise Cup", {1, 0.82f, 0.3f}},
                             {"Harbour Open", {0.4f, 0.8f, 1}},
                             {"Desert Masters", {1, 0.6f, 0.3f}},
                             {"Summit Trophy", {0.8f, 0.75f, 1}}};
    SceneObject& cups = Centered(card);
    cups.Add<Cup>([&](Cup& cup) {
        for (const char* picture : {"medal_bronze", "medal_silver", "medal_gold", "trophy"})
            cup.cups.push_back(&Icon(cups, picture, 90)->Owner());
    });
    AddBracket(dance, card);
}

/// Each of them stands in a booth of his own before a camera.
std::vector<Ref<SceneObject>> MakeBooths(DanceScene& dance) {
    constexpr int slots = 8;
    std::vector<Ref<SceneObject>> booths;
    for (int slot = 0; slot < slots; ++slot) {
        // The booths stand 20 apart and their cameras see only 8 deep, so no picture shows a
        // neighbour.
        booths.push_back(MakeAt("Booth", {}, {20.0f * static_cast<float>(slot), -500, 0}));
        Vec3 middle = booths.back()->transform.Position();
        auto camera = MakeCamera(booths.back(), {0, 1.6f, -3}, middle + Vec3(0, 1.4f, 0), 26);
        // Recolor paints the background of Camera::Main, which must stay the one that films the
        // dancers.
        camera->isMain = false;
        camera->farPlane = 8;
        camera->target = std::make_shared<RenderTexture>(160, 160);
        dance.characterTextures.push_back(std::static_pointer_cast<RenderTexture>(camera->target));
    }
    return booths;
}

// The page.

Ref<Image> MakeBar(SceneObject& body) {
    SceneObject& track = FixSize(MakeWidget<Rect>("Bar", body)->Owner(), {-1, 20});
    RoundGround(track, Tone::Card())->catchesTouches = false;
    auto fill = MakeWidget<Image>("Fill", track);
    Stretch(fill->Owner());
    fill->color = Tone::Gold();
    fill->type = Image::Type::Filled;
    fill->fillMethod = Image::FillMethod::Horizontal;
    fill->fillAmount = 0;
    // DanceScene leads on only for taps that hit no target, so decoration like this must not catch
    // them.
    fill->catchesTouches = false;
    return fill;
}

// The outcome is a template parameter, so that each button can be given a plain function without
// arguments.
template <bool won>
void ShowResult() {
    // FillBracket finds this result when the scene is loaded again, and then doesn't ask.
    RalvantoMatchInfo::Leave(won, won ? "7-4" : "5-7");
    Scenes::Load(Tools::bracket);
}

void AskForResult(SceneObject& body) {
    SceneObject& card = Column(body, {.gap = 24, .inset = 30, .color = Tone::Card()});
    Write(card, "No match was played before. How did it end?");
    SceneObject& answers = Row(card, {.gap = 20});
    Share(Tappable(answers, "I won", Tone::Good()))->onClick.Add(&ShowResult<true>);
    Share(Tappable(answers, "I lost", Tone::Bad()))->onClick.Add(&ShowResult<false>);
}

void FillDance(DanceScene& dance, Page& page) {
    dance.renderers = {MakeFloor(Vec3(0), 9)->Get<Renderer>()};
    dance.winMat = Paint({1, 0.75f, 0.25f});
    dance.loseMat = Paint({0.35f, 0.4f, 0.55f});
    dance.winFog = {0.2f, 0.45f, 0.75f};
    dance.loseFog = {0.14f, 0.16f, 0.26f};
    dance.title = Write(page.body, "", 80);
    dance.title->alignment = Align::Center;
    dance.titleAnim = AddSwitch(dance.title->Owner(), "Won");
    dance.score = Write(page.body, "", Title);
    dance.score->alignment = Align::Center;
    Spacer(page.body);
    AddTournament(dance, page.body);
    dance.bar = MakeBar(page.body);
    dance.bonusButton = &Tappable(page.body, "Bonus", Tone::Gold())->Owner();
    dance.transition = page.root.Add<Animator>();
    dance.nextScene = Tools::shop;
}

}

void FillBracket() {
    AreaHue hue(ToolHue);
    MakeCamera({}, {0, 2, -10.5f}, {0, 0.3f, 0});
    Page page = MakeToolPage("Tournament", false);
    // Asked before DanceScene is added, whose OnCreated destroys the result it finds.
    bool hasResult = static_cast<bool>(Find<RalvantoMatchInfo>());
    if (!hasResult) AskForResult(page.body);
    // Has to come before DanceScene, whose routine gets the DanceSetup from the same object.
    AddDancers(page.root);
    auto dance = page.root.Add<DanceScene>([&](DanceScene& made) { FillDance(made, page); });
    // The parent is the track, so the whole bar is hidden without a result. OnFrame then doesn't
    // fill it either, and BracketReveal keeps waiting.
    dance->bar->Owner().Parent()->SetActive(hasResult);
    dance->bonusButton->Get<Button>()->onClick.Bind(dance, &DanceScene::LoadBonus);
    page.root.Add<BracketReveal>([&](BracketReveal& reveal) {
        reveal.scene = dance;
        reveal.characters = MakeBooths(*dance);
    });
}

}
