/*
 * Builds the matchmaking screen in code and registers the builder under the panel's type.
 * FillScreen works from back to front and from top to bottom, and the helpers store what they make
 * in the panel's fields, through which the panel later changes the screen. Siblings made later are
 * drawn over earlier ones, so the order of calls is part of the picture. The champs are no canvas
 * objects: a camera of their own paints them into a texture that the arena shows. Small components
 * drive the endless motions from the clock, without help from the panel.
 */
#include "game/battle/matchmaking/MatchMakingScreen.h"

#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Sprite.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Widgets.h"
#include "game/battle/matchmaking/scripts/MatchMakingPanel.h"
#include "game/battle/matchmaking/scripts/MatchProfileEntity.h"
#include "game/battle/matchmaking/scripts/OthersProfilePicUpdater.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/presentation/Layer.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/Figure.h"
#include "game/ui/theme/TwoColorGradient.h"
#include "game/ui/widgets/Turning.h"

namespace battle {

namespace {

using Screen = scripts::MatchMakingPanel;

// The arena in the canvas's units, seen from its middle.
const Vec2 ArenaSize{750, 600}, Middle{0.5f, 0.5f};
// Offsets from the arena's middle. The floor lies 65 units above the lower edge, as 600 / 2 - 235
// = 65. The camera in MakeLineUp is set to match both values, so change them together.
constexpr float SideX = 190, FloorY = -235;
const Vec2 PlaceSize{340, 150};
constexpr float FaceSize = 92;

/// Rings that spread from one point and fade.
class Ripples : public Component {
public:
    std::vector<Ref<Image>> rings;

    // The clock gives the phase, so nothing is stored between frames. With three rings at phase 0
    // the ages are 1/3, 2/3 and 0; the first then has scale 0.48 and alpha 0.23. The phase is
    // raised inside the loop, so with no rings the division by their number isn't reached.
    void OnFrame() override {
        for (double turn = Time().realTime / 2.4; auto& ring : rings) {
            float age = static_cast<float>(std::fmod(turn += 1.0 / static_cast<double>(rings.size()), 1));
            ring->Place().SetLocalScale(0.15f + age);
            ring->SetAlpha(0.35f * (1 - age));
        }
    }
};

/// A row of faces that passes by behind a window, each one with a tick and a moment's rest. The last one repeats the
/// first.
class PassingFaces : public Component {
public:
    // Eight faces and the repeated one. The turn wraps at 8, where the ninth face fills the
    // window, and goes on at 0 with the same picture, so the jump can't be seen.
    static constexpr int faces = 9;

    void OnFrame() override {
        // A face takes 1 / 2.6 = 0.38 seconds, and the row moves in the first 45 percent of it.
        constexpr double perSecond = 2.6, moving = 0.45;
        double turn = std::fmod(Time().realTime * perSecond, faces - 1), face = std::floor(turn);
        // At turn 3.2 the part is 0.2 / 0.45 = 0.44, which the easing below turns into 0.42, so
        // the row stands 3.42 faces to the left. From 3.45 on the part stays 1 and the row rests
        // at 4.
        double part = std::min(1.0, (turn - face) / moving);
        Rect& row = *Get<Rect>();
        // The row's height serves as the width of one face, so the row must be exactly as many
        // squares wide as there are faces.
        row.anchoredPosition.x = -row.Size().y * static_cast<float>(face + part * part * (3 - 2 * part));
        // Sounds once per change of face; a slow frame that skips several faces still makes one
        // sound.
        if (std::exchange(shown_, face) != face) AudioManager::Instance()->PlaySFX("Character_Scroll");
    }

private:
    double shown_ = 0;
};

/// Lands from far above whenever it is shown.
class Slam : public Component {
public:
    void OnEnabled() override {
        Place().SetLocalScale(2.6f);
        // Ends a landing left over from an earlier showing, so that two tweens don't pull at one
        // scale.
        Tween::Kill(&Owner());
        // OutBack runs a little past its goal, so the object shrinks just below full size before
        // it settles.
        Tween::Scale(this, 1, 0.35).Ease(Ease::OutBack);
    }
};

/// Lets a top-level object come, stay and go with the screen: a camera sees nothing that stands below a canvas.
class Companion : public Component {
public:
    // Owned by this component, which destroys it. It must be set by the time OnCreated runs, so
    // MakeLineUp assigns it in the callback of Add.
    Ref<SceneObject> object;

    void OnCreated() override { PersistentObjectManager::DontDestroyOnLoad(object, false); }
    void OnEnabled() override { SetVisible(object, true); }
    void OnDisabled() override { SetVisible(object, false); }
    // The object has no parent in the screen, so it wouldn't go down with the screen's own tree.
    void OnDestroyed() override { Destroy(object); }
};

// Places a child by its offset from the parent's middle. With a size of zero it is just a point
// that others gather around, as for the rays and the rings.
SceneObject& Part(const char* name, SceneObject& parent, Vec2 size, Vec2 at = {0, 0}) {
    return Pin(MakeWidget<Rect>(name, parent)->Owner(), Middle, size, at);
}

Ref<Image> Shape(SceneObject& object, std::shared_ptr<Sprite> sprite, Color color) {
    return object.Add<Image>([&](Image& image) {
        image.sprite = std::move(sprite);
        image.color = color;
        // Decoration must not swallow touches meant for the buttons.
        image.catchesTouches = false;
    });
}

// A size with unequal sides squeezes the disc to an ellipse: 300 by 76 looks like a round floor
// seen from a low angle.
Ref<Image> Disc(const char* name, SceneObject& parent, Vec2 size, Color color, Vec2 at = {0, 0}) {
    return Shape(Part(name, parent, size, at), LargeDisc(), color);
}

Ref<Label> Sign(SceneObject& parent, std::string text, float size, Color color) {
    auto sign = Write(parent, std::move(text), size, color);
    sign->alignment = Align::Center;
    sign->wrapping = false;
    Stretch(sign->Owner());
    return sign;
}

/// Full in its middle, and gone at its edge.
std::shared_ptr<Sprite> Glow(Color color) {
    constexpr int side = 64;
    Bitmap glow(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            // Measured from the pixel's centre: 1 in the middle, 0 at a distance of 32 pixels. The
            // corners lie farther out and would turn negative without the clamp.
            float near = Clamp01(1 - glm::length(Vec2(x, y) + 0.5f - side / 2.0f) / (side / 2.0f));
            // The smooth curve replaces the alpha of the given colour, so a caller sets the
            // strength with the tint of the image instead.
            glow.At(x, y) = ToPixel(color.WithAlpha(near * near * (3 - 2 * near)));
        }
    return std::make_shared<Sprite>(std::make_shared<Texture>(std::move(glow), "Glow"));
}

/// A champ's outline with the racket's hand and head at these places.
std::shared_ptr<Sprite> Silhouette(Vec2 hand, Vec2 racket, Vec2 otherHand, std::vector<Stroke> strokes) {
    // Each stroke has two ends and a thickness; equal ends make a round blob, such as the head.
    // The body comes after the caller's strokes. The racket's head reaches 20 percent beyond the
    // given point: from hand {68, 240} and racket {42, 170} it runs on to about {37, 156}.
    strokes.insert(strokes.end(), {{{150, 110}, {150, 110}, 64},
                                   {{150, 215}, {150, 270}, 47},
                                   {{128, 300}, {120, 378}, 19},
                                   {{172, 300}, {180, 378}, 19},
                                   {{112, 200}, hand, 15},
                                   {{188, 200}, otherHand, 15},
                                   {hand, racket, 5},
                                   {racket, glm::mix(hand, racket, 1.2f), 28}});
    return std::make_shared<Sprite>(DrawFigure("Silhouette", 300, 400, strokes));
}

// The poses share head, trunk and legs, and differ in the arms and in the strokes around the head.
std::vector<std::shared_ptr<Sprite>> Silhouettes() {
    return {Silhouette({68, 240}, {42, 170}, {218, 275}, {{{150, 62}, {62, 78}, 12}}),
            Silhouette({66, 150}, {40, 76}, {245, 150}, {{{150, 34}, {150, 34}, 26}}),
            Silhouette({76, 262}, {42, 322}, {240, 140}, {{{106, 56}, {106, 56}, 24}, {{194, 56}, {194, 56}, 24}})};
}

// ---- behind everything

void FillGround(SceneObject& ground, Color top, Color bottom, Color light) {
    ground.Add<TwoColorGradient>([&](TwoColorGradient& sky) { sky.color1 = top, sky.color2 = bottom; });
    ground.Add<Image>();
    SceneObject& rays = Part("Rays", ground, {0, 0}, {0, 140});
    rays.Add<Turning>()->degreesPerSecond = 5;
    // Each bar passes through the common middle and so makes two beams: six bars, 30 degrees
    // apart, fill the circle with twelve. At 5 degrees a second the pattern repeats every 6
    // seconds.
    for (int ray = 0; ray < 6; ++ray)
        Shape(Part("Ray", rays, {80, 2200}), nullptr, light.WithAlpha(0.04f))
            ->Place()
            .SetLocalEuler({0, 0, 30.0f * ray});
}

void FillGrounds(Screen& panel, Page& page) {
    panel.syncContent = &Stretch(MakeWidget<Rect>("Ground", page.sheet)->Owner());
    FillGround(*panel.syncContent, {0.13f, 0.2f, 0.62f, 1}, Tone::Back(), Tone::Text());
    panel.battleBG = &Stretch(MakeWidget<Rect>("BattleGround", page.sheet)->Owner());
    FillGround(*panel.battleBG, {0.5f, 0.07f, 0.17f, 1}, {0.1f, 0.03f, 0.14f, 1}, Tone::Gold());
    // The sheet may already hold other children, so both grounds are moved behind them. The battle
    // ground lies over the other one and covers it while both are active.
    panel.syncContent->SetSiblingIndex(0);
    panel.battleBG->SetSiblingIndex(1);
}

// ---- the champs

/// It has a camera of its own that paints into the picture, so the match's scene can load behind the screen.
Ref<scripts::MatchMakingCharacters> MakeLineUp(SceneObject& root, RawImage& picture) {
    auto stage = SceneObject::Make("MatchMakingStage");
    stage->transform.SetLocalPosition({0, -1300, 0}); // beyond what any other camera sees
    root.Add<Companion>([&](Companion& made) { made.object = stage; });
    // As large as the arena in the canvas's units, so the picture isn't stretched.
    auto target = std::make_shared<RenderTexture>(750, 600);
    picture.texture = target;
    SceneObject::Make("Camera", stage)->Add<Camera>([&](Camera& camera) {
        camera.target = target;
        // The clear background lets the lights, floors and rings behind the picture show through.
        camera.background = Tone::Back().WithAlpha(0);
        // Taken as the vertical angle, 23 degrees at a distance of 7.3 show a height of 2.97,
        // which fills 600 units, or 202 for each unit of the stage. The ground, 1.16 below the
        // camera, then appears at -234, and a champ at x = 0.94 appears 190 from the middle:
        // FloorY and SideX.
        camera.fieldOfView = 23;
        camera.farPlane = 50;
        camera.cullingMask = 1u << Layer::UICharacter;
        camera.Place().SetLocalPosition({0, 1.16f, 7.3f});
        camera.Place().SetLocalEuler({0, 180, 0});
    });
    auto shadow = SceneObject::Make("Shadow", stage);
    // Serves as a template, so it must not be drawn itself.
    shadow->SetActive(false);
    // A tube without height is a flat disc.
    shadow->Add<MeshRenderer>()->mesh = std::make_shared<Mesh>(
        "Shadow", std::vector{Solid{.kind = Solid::Kind::Tube, .size = {10, 0, 10}, .color = Color{0, 0, 0, 0.35f}}});
    return stage->Add<scripts::MatchMakingCharacters>([&](scripts::MatchMakingCharacters& lineUp) {
        lineUp.scroller = SceneObject::Make("Champs", stage);
        lineUp.shadowTemplate = shadow;
        // The camera looks back along the z axis, so the left side of the picture has the positive
        // x.
        lineUp.leftPlayerPosMin = {0.93f, 0, 0.1f};
        lineUp.leftPlayerPosMax = {0.95f, 0, 0};
        lineUp.rightPlayerPosMin = {-0.93f, 0, 0.1f};
        lineUp.rightPlayerPosMax = {-0.95f, 0, 0};
    });
}

// Drawn from back to front. The step, 14 units lower, looks like the side of a platform. The floor
// is 24 units narrower than the rim and leaves 12 of its colour on either side.
void FillCorner(SceneObject& arena, float x, Color color) {
    Shape(Part("Light", arena, {560, 700}, {x, -20}), Glow(color), {1, 1, 1, 0.6f});
    Disc("Step", arena, {300, 76}, Tone::Back(), {x, FloorY - 14});
    Disc("Rim", arena, {300, 76}, color, {x, FloorY});
    Disc("Floor", arena, {276, 62}, Tone::Card(), {x, FloorY + 1});
}

void ShowPassingFaces(SceneObject& window, float size) {
    SceneObject& hole = Part("Faces", window, Vec2(size));
    hole.Add<Mask>();
    auto row = Icon(hole, "");
    row->sprite = PackagedPicture("scenes/faces.png");
    // Pinned to the window's left edge, so position 0 shows the first face. For a window of 176
    // the row is 1584 by 176, and the picture must hold its faces as equal squares.
    Rect& place = *Pin(row->Owner(), {0, 0.5f}, Vec2(PassingFaces::faces, 1) * size).Get<Rect>();
    place.Owner().Add<PassingFaces>();
}

SceneObject& MakeSearchEffect(SceneObject& arena) {
    SceneObject& effect = Part("SearchEffect", arena, {0, 0}, {SideX, -20});
    effect.Add<Ripples>([&](Ripples& ripples) {
        for (int i = 0; i < 3; ++i) ripples.rings.push_back(Disc("Ring", effect, {380, 380}, Tone::Text()));
    });
    return effect;
}

void FillUnknownOpponent(Screen& panel, SceneObject& arena) {
    panel.opponentGroundShadow = Disc("Shadow", arena, {190, 34}, Tone::Back(), {SideX, FloorY});
    // Keeps the drawing's 3 to 4 proportions. Its lower edge lies 5 units below the floor's line,
    // so the feet, drawn close to that edge, stand on the floor.
    panel.opponentScroller = Shape(Part("Silhouette", arena, {315, 420}, {SideX, FloorY + 205}), nullptr, Tone::Back());
    panel.opponentShadows = Silhouettes();
    constexpr float faceSize = 190;
    // Covers the silhouette's head: 110 of 400 from the top of a picture 420 high is 300 above the
    // floor.
    panel.dummyCharcterImage = &Part("Unknown", arena, Vec2(faceSize), {SideX, FloorY + 300});
    Sign(*panel.dummyCharcterImage, "?", 100, Tone::Text());
    // Made after the question mark, so the passing faces cover it while shown, and hiding them
    // uncovers it.
    panel.passingFaces = &Stretch(MakeWidget<Rect>("Passing", *panel.dummyCharcterImage)->Owner());
    Disc("Rim", *panel.passingFaces, Vec2(faceSize), Tone::Text());
    Disc("Hole", *panel.passingFaces, Vec2(faceSize - 14), Tone::Back());
    ShowPassingFaces(*panel.passingFaces, faceSize - 14);
    SceneObject& mist = Part("Mystery", arena, {420, 640}, {SideX, -20});
    Shape(mist, Glow(Tone::Back()), {});
    panel.mysteryBotCG = mist.Add<CanvasGroup>();
    // Takes the index of the unknown face and pushes that one up by one. The mist thus veils the
    // silhouette but not the face.
    mist.SetSiblingIndex(panel.dummyCharcterImage->SiblingIndex());
}

/// A racket that spins between the champs leaps over their heads, and "VS" lands in its place.
void FillCenter(Screen& panel, SceneObject& arena) {
    SceneObject& center = Part("Center", arena, {0, 0}, {0, -300});
    panel.centerContent = &Part("Racket", center, {0, 0}, {0, 270});
    panel.centerContentGlow =
        Shape(Part("Glow", *panel.centerContent, {220, 220}), Glow(Tone::Text()), {1, 1, 1, 0.5f});
    // The icon turns, not its parent, so the glow stays still and the panel can move the parent
    // freely.
    Pin(Icon(*panel.centerContent, "Racket")->Owner(), Middle, {84, 84}).Add<Turning>()->degreesPerSecond = 120;

    panel.countDown = &Part("Versus", center, {170, 140}, {0, 290});
    // Switched off before Slam is added, so that the landing waits until the panel shows it.
    panel.countDown->SetActive(false);
    panel.countDown->Add<Slam>();
    panel.countDownGlow = Shape(Part("Glow", *panel.countDown, {340, 340}), Glow({1, 0.45f, 0.1f, 1}), Tone::None);
    auto versus = Sign(*panel.countDown, "VS", 116, Tone::Gold());
    versus->italic = true;
    versus->Owner().Add<Outline>([](Outline& line) { line.color = Tone::Back(), line.distance = {4, 4}; });
}

void FillArena(Screen& panel, Page& page, SceneObject& parent) {
    // The room takes 560 units of the column while the arena is 600 high, so the arena reaches 20
    // beyond it above and below.
    SceneObject& arena = Part("Arena", FixSize(MakeWidget<Rect>("ArenaRoom", parent)->Owner(), {-1, 560}), ArenaSize);
    panel.gameBanner = MakeWidget<RawImage>("Banner", arena);
    panel.gameBanner->Owner().SetActive(false);
    FillCorner(arena, -SideX, Tone::Accent());
    FillCorner(arena, SideX, Tone::Bad());
    // Made before the champs' picture, so that the rings spread behind them.
    SceneObject& effect = MakeSearchEffect(arena);
    auto picture = Part("Champs", arena, ArenaSize).Add<RawImage>();
    picture->catchesTouches = false;
    panel.matchMakingCharacters = MakeLineUp(page.root, *picture);
    panel.matchMakingCharacters->m_searchEffect = &effect;
    FillUnknownOpponent(panel, arena);
    FillCenter(panel, arena);
}

// ---- the players

SceneObject& FaceOf(SceneObject& parent, const char* name) {
    return Pin(MakeWidget<Rect>(name, parent)->Owner(), {0, 0.5f}, Vec2(FaceSize), {16, 0});
}

/// One line beside the face, by its height above the middle of the place.
Ref<Label> LineOf(SceneObject& parent, float y, float size, Color color) {
    auto line = WriteLine(parent, "", size, color);
    // The line is 340 - 92 - 44 = 204 wide and ends 14 from the right edge. It thus starts at 122,
    // which is 14 past the face's end at 108.
    Pin(line->Owner(), {1, 0.5f}, {PlaceSize.x - FaceSize - 44, size * 1.25f}, {-14, y});
    return line;
}

Ref<MatchProfileEntity> MakePlace(SceneObject& grid, Color color) {
    SceneObject& card = MakeWidget<Rect>("Player", grid)->Owner();
    RoundGround(card, color);
    SceneObject& inside = Stretch(MakeWidget<Rect>("Inside", card)->Owner());
    // Leaves a border of 4 units in the card's colour.
    inside.Get<Rect>()->SetOffsets({4, 4}, {-4, -4});
    RoundGround(inside, Tone::Back());
    // The layers lie over each other and are switched by MatchProfileEntity. The plate is apart
    // from the other two, so that a text like "Not Found" can stand beside the empty face.
    auto layer = [&](const char* name) { return &Stretch(MakeWidget<Rect>(name, card)->Owner()); };
    return card.Add<scripts::MatchProfileEntity>([&](scripts::MatchProfileEntity& place) {
        place.emptyPlayerGO = layer("Empty");
        Sign(FaceOf(*place.emptyPlayerGO, "Nobody"), "?", Title, Tone::Dim());
        place.filledPlayerGO = layer("Filled");
        SceneObject& face = FaceOf(*place.filledPlayerGO, "Face");
        face.Add<RawImage>();
        place.profilePicUpdater = face.Add<scripts::OthersProfilePicUpdater>();
        place.playerChampNameText = LineOf(*place.filledPlayerGO, -2, Small, Tone::Gold());
        place.playerChampStyleText = LineOf(*place.filledPlayerGO, -38, Small, Tone::Dim());
        place.baseGO = layer("Plate");
        place.nameText = LineOf(*place.baseGO, 38, Normal, Tone::Text());
        place.nameText->bold = true;
        place.serverPlayStyleSpriteData.spriteIndexOrName = "bolt";
        place.baselinerPlayStyleSpriteData.spriteIndexOrName = "target";
        place.balancedPlayStyleSpriteData.spriteIndexOrName = "star";
        place.pusherPlayStyleSpriteData.spriteIndexOrName = "Feet";
    });
}

void FillSearchMarker(Screen& panel, SceneObject& parent) {
    panel.playersScrollRT = Stretch(MakeWidget<Rect>("Marker", parent)->Owner()).Get<Rect>();
    // Placed by the same helper as the faces of the places, so the window covers the face of
    // whichever place the marker is moved to.
    panel.m_ProfileScroll = &FaceOf(panel.playersScrollRT->Owner(), "Window");
    ShowPassingFaces(*panel.m_ProfileScroll, FaceSize);
}

void FillPlayers(Screen& panel, SceneObject& parent) {
    SceneObject& grid = Grid(parent, PlaceSize);
    panel.gridLayoutGroup = grid.Get<GridLayout>();
    panel.playerContainer = grid.Get<Rect>();
    panel.twoPlayerProfileGroupInfo = {PlaceSize, {20, 20}};
    // Lower cells for more players: two rows take 124 + 8 + 124 = 256 units instead of 320.
    panel.nPlayerProfileGroupInfo = {{PlaceSize.x, 124}, {20, 8}};
    // The first place has the colour of the left corner and the others that of the right, which
    // fits PlayersUIUpdater, as it seats the signed-in player first.
    for (int i = 0; i < 4; ++i) panel.matchProfileEntities.push_back(MakePlace(grid, i ? Tone::Bad() : Tone::Accent()));
    FillSearchMarker(panel, panel.matchProfileEntities[1]->Owner());
}

// ---- texts and buttons

void FillHeader(Screen& panel, Page& page) {
    FixSize(page.header, {-1, Touchable});
    // As wide as the corner of the close button, so that the event's name stays centred between
    // them.
    Spacer(page.header, Touchable);
    panel.eventNameText = Grow(WriteLine(page.header, "", Title));
    panel.eventNameText->alignment = Align::Center;
    SceneObject& corner = FixSize(Centered(page.header), Vec2(Touchable));
    panel.closeBtn = SignButton(corner, "×", Tone::Quiet());
    panel.closeBtn->Owner().name = "Close";
    panel.closeBtn->onClick.Add(&panel, &Screen::OnBack);
}

void FillPrize(Screen& panel, SceneObject& parent) {
    SceneObject& plate = Row(Centered(parent), {.gap = 16, .inset = 14, .color = Tone::Back(), .align = Align::Center});
    Icon(plate, "trophy", 52);
    Write(plate, "PRIZE", Small, Tone::Dim())->wrapping = false;
    SceneObject& amount = Row(plate);
    panel.prizeLayoutGroup = amount.Get<HorizontalLayout>();
    panel.rewardIcon = Icon(amount, "coin", 48);
    panel.rewardText = WriteLine(amount, "", Large, Tone::Gold());
    panel.rewardText->margins.left = panel.rewardText->margins.right = 8;
}

/// Of one height, so that nothing above it moves while the texts change.
void FillMessages(Screen& panel, SceneObject& parent) {
    SceneObject& room = FixSize(MakeWidget<Rect>("Messages", parent)->Owner(), {-1, 280});
    // Hangs from the room's top, so hidden texts let the others move up inside it.
    SceneObject& texts = Pin(Column(room, {.align = Align::Center}), {0.5f, 1}, {654, 280});
    panel.titleTextParent = texts.Get<Rect>();
    panel.titleText = WriteLine(texts, "", 48);
    panel.statusText = Write(texts, "", Normal, Tone::Dim());
    panel.timerText = Write(texts, "0", 72, Tone::Gold());

    SceneObject& tip = Column(texts, {.inset = 16, .color = Tone::Card().WithAlpha(0.55f), .align = Align::Center});
    panel.tips = tip.Add<scripts::RotatingTips>();
    Write(tip, "TIP", Small, Tone::Gold())->bold = true;
    panel.tips->tipsText = FixSize(Write(tip, ""), {-1, 76});

    panel.errorHolder = &Row(texts, {.inset = 16, .align = Align::Center});
    FixSize(Tappable(*panel.errorHolder, "Try Again", Tone::Good()), {400, 104})
        ->onClick.Add(&panel, &Screen::TryAgain);
}

void FillScreen(Screen& panel, Page& page) {
    panel.isPersistent = true;
    FillGrounds(panel, page);
    FillHeader(panel, page);
    FillPrize(panel, page.body);
    // This spacer and the one after the players share the free height, which keeps the arena
    // between prize and messages.
    Spacer(page.body);
    panel.matchMakingHolder = &Column(page.body, {.gap = 8});
    FillArena(panel, page, *panel.matchMakingHolder);
    FillPlayers(panel, *panel.matchMakingHolder);
    Spacer(page.body);
    FillMessages(panel, page.body);
}

}

void RegisterMatchMaking() {
    // The panel gets no ground from the registration, since FillGrounds makes its own two.
    RegisterPanel<Screen>(PanelType::MatchMakingPanel, "panels/matchmaking",
                          {.ground = false, .order = SortingOrder::Overlay}, &FillScreen);
}

}
