// The map: a path that winds upwards over six pedestals.

#include "engine/ui/Shadow.h"
#include "engine/ui/Widgets.h"
#include "game/rewards/Glitter.h"
#include "game/story/map/StoryPanel.h"
#include "game/story/views/HueShift.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/Turning.h"

namespace story {

namespace {

using Node = StoryMissionNode;

/// Of the pedestals' middles, as parts of the room for them. The last one is the boss's.
constexpr Vec2 places[] = {{0.2f, 0}, {0.77f, 0.17f}, {0.22f, 0.39f}, {0.79f, 0.57f}, {0.17f, 0.79f}, {0.62f, 1}};
// The field ends this far from the body's lower and upper edges. Pedestals at y 0 and 1 stand
// right on the field's edges, so signs and champs reach into this room.
constexpr float RoomBelow = 100, RoomAbove = 250;
constexpr Color Stone{0.42f, 0.47f, 0.62f, 1}, Ribbon{0.82f, 0.22f, 0.33f, 1}, Silhouette{0.05f, 0.04f, 0.12f, 1};

/// Moves a node by what its animator plays.
class NodePose : public Component {
public:
    Ref<Animator> animator;
    // FillNode has these filled in. The chest stays null for all but the boss, which is why it is
    // checked below.
    Ref<SceneObject> body, floating, lock, tick, chest;

    void OnLateFrame() override {
        const std::string& state = animator->Clip()->name;
        // The offset shifts the phase, so nodes with different offsets don't float in step.
        float time = animator->NormalizedTime() + animator->GetFloat(Node::AnimationOffset);
        float swell = std::sin(Pi * Clamp01(time));
        float growth = state == Node::NodeUnlock ? 0.16f : state == Node::NodePress ? -0.1f : 0;
        // Swells and returns within one clip. Without an offset, half way through NodeUnlock the
        // sine is 1 and the scale 1.16, in NodePress it is 0.9, and at both ends it is 1.
        body->transform.SetLocalScale(1 + growth * swell);
        // One wave for each round of the clip: 8 up at time 0.25, 8 down at 0.75.
        floating->Get<Rect>()->anchoredPosition.y = 8 * std::sin(2 * Pi * time);
        lock->SetActive(state == Node::NodeLocked);
        tick->SetActive(state == Node::NodeComplete);
        // Scaled instead of switched, which leaves the active state alone: the node holds the same
        // object as its chestHolder.
        if (chest) chest->transform.SetLocalScale(state == Node::NodeComplete ? 0 : 1);
    }
};

/// Lights the stones of a piece of the path, one after the other while it fills.
class PathPose : public Component {
public:
    Ref<Animator> animator;
    std::vector<Ref<Image>> stones;

    void OnLateFrame() override {
        const std::string& state = animator->Clip()->name;
        // Outside PathFill the comparison itself gives the value, 1 for PathFull and 0 otherwise.
        float filled = state == Node::PathFill ? Clamp01(animator->NormalizedTime()) : state == Node::PathFull;
        for (float place = 0; const auto& stone : stones)
            stone->color = Lerp(Color().WithAlpha(0.35f), Tone::Gold(), filled * std::ssize(stones) - place++);
    }
};

// Pinned relative to the parent's middle. With the default size of zero it is just an origin to
// hang other parts on.
SceneObject& Point(SceneObject& parent, const char* name, Vec2 at = {0, 0}, Vec2 size = {0, 0}) {
    return Pin(MakeWidget<Rect>(name, parent)->Owner(), Vec2(0.5f), size, at);
}

Ref<Image> Oval(SceneObject& parent, Vec2 at, Vec2 size, Color color) {
    return Point(parent, "Oval", at, size).Add<Image>([&](Image& oval) {
        oval.sprite = LargeDisc();
        oval.color = color;
        oval.catchesTouches = false;
    });
}

Ref<Image> Picture(SceneObject& parent, const char* name, Vec2 at, float size) {
    auto icon = Icon(parent, name);
    Pin(icon->Owner(), Vec2(0.5f), Vec2(size), at);
    return icon;
}

/// It waits until the node plays it.
Ref<ParticleSystem> Effect(Ref<ParticleSystem> sparks) {
    sparks->playOnEnabled = false;
    sparks->Owner().SetActive(true);
    return sparks;
}

SceneObject& Pedestal(SceneObject& parent, const char* name, float width, Color color) {
    constexpr float thickness = 20;
    SceneObject& pedestal = Point(parent, name);
    // Flattened to look like a disc seen at a slant: 200 wide gives 72 high.
    Vec2 size(width, width * 0.36f);
    const Color side = Lerp(color, Silhouette, 0.5f);
    Oval(pedestal, {0, -thickness}, size, side);
    // Centred at -10 and 20 high, the wall joins the middle of the lower disc to that of the upper
    // one. It must come between them, so that the upper disc covers its top edge.
    Point(pedestal, "Side", {0, -thickness / 2}, {width, thickness}).Add<Image>([&](Image& wall) {
        wall.color = side;
        wall.catchesTouches = false;
    });
    Oval(pedestal, {0, 0}, size, Lerp(color, Color(), 0.4f));
    // Smaller than the paler disc beneath, which stays visible as a rim, 8 wide at the sides and 5
    // at top and bottom.
    Oval(pedestal, {0, 0}, size - Vec2(16, 10), color);
    // A node's four pedestals share one spot, so each is hidden until its state calls for it.
    pedestal.SetActive(false);
    return pedestal;
}

void AddContents(Node& node, SceneObject& body, float width) {
    // Added before the pedestals so that it lies beneath them, and a quarter larger: 250 by 90 for
    // a width of 200.
    node.shadowImage = Oval(body, {0, -26}, Vec2(width, width * 0.36f) * 1.25f, {0.03f, 0.08f, 0.3f, 0.45f});
    HueShift::AddTo(*node.shadowImage);
    node.lockedContent = &Pedestal(body, "Locked", width, Stone);
    node.completedContent = &Pedestal(body, "Completed", width, Tone::Accent());
    node.unlockingContent = &Pedestal(body, "Unlocking", width, Tone::Gold());
    node.unlockedContent = &Pedestal(body, "Unlocked", width, Tone::Gold());
    for (const auto& lit : {node.unlockingContent, node.unlockedContent}) {
        SceneObject& rays = Point(*lit, "Rays", {0, 105});
        // Moved to the front of the child list, so the rays are drawn behind the discs although
        // they are added after them.
        rays.SetSiblingIndex(0);
        rewards::Sunburst(rays, 440, Tone::Gold().WithAlpha(0.7f))->Owner().Add<Turning>([](Turning& turn) {
            turn.degreesPerSecond = 14;
        });
    }
}

/// Below the pedestal. The button reaches up over that.
void AddSign(Node& node, NodePose& pose, SceneObject& body, const std::string& name, float width) {
    SceneObject& button = Point(body, "Selector", {0, -32}, {width, 128});
    // The image is invisible, but gives the button its area for touches.
    button.Add<Image>([](Image& ground) { ground.color = Tone::None; });
    node.selectorButton = button.Add<Button>([](Button& made) { made.interactable = false; });
    SceneObject& sign = Row(button, {.color = Tone::Back(), .align = Align::Center});
    Pin(sign, {0.5f, 0}, {156, 46});
    WriteLine(sign, name, Normal)->bold = true;
    // Lock and tick share nearly the same place. NodePose shows the one for NodeLocked, the other
    // for NodeComplete, and so never both.
    pose.lock = &Picture(body, "lock", {-88, -70}, 44)->Owner();
    pose.tick = &Picture(body, "tick", {-88, -72}, 40)->Owner();
}

void AddChest(Node& node, NodePose& pose, SceneObject& body) {
    node.chestHolder = pose.chest = &Point(body, "Treasure", {168, 40});
    // Hangs on the locked pedestal and disappears with it, so AddContents must have run before.
    node.effectsToStopOnUnlock = {rewards::Sparks(
        *node.lockedContent, "", {.count = 8, .size = 12, .radius = 100, .speed = 10, .rise = 120}, 1.5f, true)};
    node.effectsToStopOnUnlock[0]->Owner().SetActive(true);
}

void AddRewardAndEffects(Node& node, NodePose& pose, SceneObject& body, float height) {
    // What hangs on this bobs with it: the reward, and on the first node the finger.
    pose.floating = &Point(body, "Floating");
    SceneObject& reward = Point(*pose.floating, "Reward", {0, 72});
    node.rewardImage = Picture(reward, "", {0, 0}, 116);
    node.rewardImage->Owner().SetActive(false);
    node.rewardEffects = {Effect(rewards::Sparks(
        reward, "sparkles", {.count = 3, .size = 30, .radius = 60, .speed = 8, .rise = 30}, 1.8f, true))};
    node.unlockingEffects = {Effect(rewards::Sparks(
        body, "star", {.count = 16, .size = 36, .radius = 40, .speed = 170, .rise = 430, .gravity = 600}, 1))};
    node.starTrail = rewards::Sparks(Point(body, "Stars", {0, height * 0.76f}), "star",
                                     {.count = 3, .size = 26, .radius = 40, .speed = 14, .rise = 16}, 1.5f, true);
    node.starTrail->playOnEnabled = false;
}

Ref<Animator> AddAnimator(SceneObject& object, std::vector<AnimationClip> clips) {
    return object.Add<Animator>([&](Animator& made) {
        made.controller = std::make_shared<AnimatorController>(AnimatorController{.clips = std::move(clips)});
    });
}

void FillNode(Node& node, NodePose& pose, size_t index) {
    const float width = node.bossNode ? 240 : 200, height = node.bossNode ? 310 : 262;
    SceneObject& body = *pose.body;
    // The order matters twice: AddChest needs the locked pedestal made here, and the finger at the
    // end needs the floating part from AddRewardAndEffects. Later parts are also drawn over
    // earlier ones, which puts the sign in front.
    AddContents(node, body, width);
    if (node.bossNode) AddChest(node, pose, body);
    // The picture is 1.45 times the stand's height, cut to whole pixels: 379 for 262, and 449 for
    // the boss's 310. Champs in the left half turn by -18 and the others by 18, so x 0.2 gets -18
    // and x 0.77 gets 18.
    node.champWindow = ChampWindow::Make(
        Point(body, "Stand", {0, height / 2 - 20}, {0, height}), 0.5f,
        {.pixelsHigh = static_cast<int>(1.45f * height), .turn = places[index].x < 0.5f ? -18.0f : 18.0f});
    node.characterAnimatorController = ChampWindow::Clips();
    node.hiddenMaterial = std::make_shared<Material>("Hidden");
    node.hiddenMaterial->SetColor(Silhouette);
    AddRewardAndEffects(node, pose, body, height);
    AddSign(node, pose, body, node.bossNode ? "Boss" : Fill("Stage {0}", index + 1), width);
    node.selectorButton->onClick.Bind(Ref<Node>(&node), &Node::OnNodeSelected);
    if (index > 0) return;
    node.tutorialFinger = &Picture(*pose.floating, "hand", {128, -44}, 92)->Owner();
    node.tutorialFinger->transform.SetLocalEuler({0, 0, 60});
}

Ref<Node> MakeNode(SceneObject& field, size_t index) {
    // The node has no size of its own. Its place is an anchor, so it moves along when the field
    // changes size.
    SceneObject& object = Pin(MakeWidget<Rect>("Node", field)->Owner(), places[index], {0, 0});
    object.SetActive(false);
    return object.Add<Node>([&](Node& node) {
        // With six places only index 5 is the boss. It is set first, because FillNode takes sizes,
        // chest and sign from it.
        node.bossNode = index + 1 == std::size(places);
        // NodePress alone names a next clip, and so returns to NodeUnlocked by itself.
        node.buttonAnimator =
            AddAnimator(object, {{.name = Node::NodeLocked, .length = 2.6f, .loop = true},
                                 {.name = Node::NodeUnlock, .length = 0.5f},
                                 {.name = Node::NodeUnlocked, .length = 0.9f, .loop = true},
                                 {.name = Node::NodeComplete},
                                 {.name = Node::NodePress, .length = 0.25f, .next = Node::NodeUnlocked}});
        object.Add<NodePose>([&](NodePose& pose) {
            pose.animator = node.buttonAnimator;
            pose.body = &Point(object, "Body");
            FillNode(node, pose, index);
        });
    });
}

/// Stones in a slight bow between two pedestals.
Ref<Animator> MakePath(SceneObject& field, Vec2 from, Vec2 to) {
    constexpr int stones = 7;
    SceneObject& path = Stretch(MakeWidget<Rect>("Path", field)->Owner());
    // Puts the path behind the nodes that are already in the field.
    path.SetSiblingIndex(0);
    path.SetActive(false);
    auto animator = AddAnimator(path, {{Node::PathEmpty}, {.name = Node::PathFill, .length = 1.5f}, {Node::PathFull}});
    path.Add<PathPose>([&](PathPose& pose) {
        pose.animator = animator;
        for (int i = 0; i < stones; ++i) {
            // Runs from 0.2 to 0.8, which keeps the stones clear of both pedestals. The fourth has
            // 0.5 and hangs lowest, at -36, while the first and last are at about -27.
            float part = 0.2f + 0.6f * static_cast<float>(i) / (stones - 1);
            auto stone = Oval(path, {0, -14 - 22 * std::sin(Pi * part)}, {28, 18}, Tone::None);
            stone->GetRect().anchorMin = stone->GetRect().anchorMax = glm::mix(from, to, part);
            pose.stones.push_back(stone);
        }
    });
    return animator;
}

void FillHeader(StoryPanel& panel, Page& page) {
    panel.headerCanvas = page.canvas;
    panel.backButton = page.back;
    SceneObject& ribbon =
        Share(FixSize(Row(page.header, {.inset = 16, .color = Ribbon, .align = Align::Center}), {-1, Touchable}));
    panel.ribbonImage = ribbon.Get<Image>();
    HueShift::AddTo(*panel.ribbonImage);
    ribbon.Add<Shadow>([](Shadow& edge) { edge.color = {0, 0, 0, 0.4f}, edge.distance = {0, -6}; });
    panel.titleText = WriteLine(ribbon, "Story", Large);
}

void FillMap(StoryPanel& panel, Page& page) {
    panel.background = Backdrop::Make(page.sheet);
    FillHeader(panel, page);
    auto spawner = ChampWindow::AddSpawner(page.root);
    SceneObject& field = Stretch(MakeWidget<Rect>("Field", page.body)->Owner());
    field.Get<Rect>()->SetOffsets({0, RoomBelow}, {0, -RoomAbove});
    // Sized beforehand, since the loop fills it from the last node to the first.
    panel.missionNodes.resize(std::size(places));
    // The near ones stand before the far ones.
    for (size_t index = std::size(places); index-- > 0;) {
        Ref<Node> node = panel.missionNodes[index] = MakeNode(field, index);
        node->characterSpawner = spawner;
        // A path belongs to the node it leads to. The first has none, so its pathAnimator isn't
        // set here.
        if (index > 0) node->pathAnimator = MakePath(field, places[index - 1], places[index]);
    }
    // Added after the field, so it lies over the nodes.
    panel.mapContentBlocker = Stretch(LoadingDots(page.body, 28)).Add<CanvasGroup>();
}

}

void StoryPanel::Register() {
    RegisterPanel<StoryPanel>(PanelType::StoryPanel, "panels/story", {.back = true}, FillMap);
}

}
