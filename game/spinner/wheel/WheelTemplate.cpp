// How the wheel and its slices look.

#include "engine/ui/Widgets.h"
#include "game/rewards/Glitter.h"
#include "game/spinner/wheel/Slot.h"
#include "game/spinner/wheel/SpinWheelManager.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/Figure.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace spinner {

namespace {

// RegisterParts files the line's builder under this key and Make hands the same key to the
// manager, so both must go on using this one constant.
constexpr const char* SpaceTemplate = "spinner/space";
/// Everything is laid out in a square of this size, and scaled as a whole.
constexpr float Side = 540, Rim = 506;
// Spread evenly over the circle: 360 / 24 puts one every 15 degrees.
constexpr int Bulbs = 24;
constexpr Color Cream{1, 0.96f, 0.84f}, Amber{0.86f, 0.53f, 0.05f}, Bronze{0.6f, 0.3f, 0.08f};

// A stroke that begins and ends at the same point is a round dot. This one has radius 192 in a 384
// square, so the disc touches all four edges.
Global<std::shared_ptr<Sprite>> gilded{[] {
    return std::make_shared<Sprite>(
        DrawFigure("Jackpot", 384, 384, {{Vec2(192), Vec2(192), 192, Amber}}, Amber.WithAlpha(0)));
}};

/// A drop that points down.
Global<std::shared_ptr<Sprite>> pointer{[] {
    std::vector<Stroke> strokes;
    // Two passes over the same path: a cream drop first, then a red one whose radius is 6 smaller
    // at each point. The red covers all but a cream border, so the order of the pair matters. At
    // the tip the red radius is 6 - 6 = 0, which leaves the point itself cream.
    for (auto [inset, color] : {std::pair(0.0f, Cream), {6.0f, Color{0.88f, 0.2f, 0.25f}}})
        for (float part = 0; part <= 1; part += 0.02f) {
            Vec2 middle{48, Lerp(44.0f, 120.0f, part)};
            strokes.push_back({middle, middle, Lerp(40.0f, 6.0f, part) - inset, color});
        }
    strokes.push_back({{48, 44}, {48, 44}, 12, Cream});
    return std::make_shared<Sprite>(DrawFigure("Pointer", 96, 128, strokes, Cream.WithAlpha(0)));
}};

// Touches are switched off because these pictures are decoration, stacked over one another, and
// shouldn't take a touch meant for something else.
Ref<Image> Shape(const char* name, SceneObject& parent, Vec2 size, std::shared_ptr<Sprite> sprite, Color color = {}) {
    auto image = MakeWidget<Image>(name, parent, size);
    image->sprite = std::move(sprite);
    image->color = color;
    image->catchesTouches = false;
    return image;
}

SceneObject& Holder(const char* name, SceneObject& parent) { return MakeWidget<Rect>(name, parent)->Owner(); }

Ref<SceneObject> Loose(const char* name) {
    auto object = SceneObject::Make(name);
    object->Add<Rect>();
    return object;
}

// The box gets narrower towards the hub, as a slice does: at radius 128 it is 89.6 wide, at 82
// only 57.4. Its height leaves a quarter of the text size to spare.
Ref<TaggedTextView> Line(SceneObject& face, const char* pattern, float size, float radius) {
    auto label = WriteLine(face, pattern, size, Color());
    label->bold = true;
    label->alignment = Align::Center;
    Pin(label->Owner(), Vec2(0.5f), {radius * 0.7f, size * 1.25f}, {0, radius});
    return label->Owner().Add<TaggedTextView>();
}

// Builds one slice and hands its parts to the Slot component. Only a timed slice gets
// m_DurationView; for the others the field stays as Slot made it.
Ref<SceneObject> MakeSlice(const char* amount, float amountSize, bool isTimed) {
    Ref<SceneObject> slice = Loose("Slot");
    slice->Add<Slot>([&](Slot& slot) {
        slot.m_RewardsConfig = RewardsConfig::Shared();
        slot._jackpotBGSprite = *gilded;
        slot._backgroundImage = Shape("Ground", *slice, Vec2(Slot::Diameter), LargeDisc());
        slot.m_item = &Holder("Item", *slice);
        // Upright when its slice is under the pointer.
        SceneObject& face = Holder("Face", *slot.m_item);
        // The parts below are placed straight up from the centre. The turn by -90 takes (0, 178)
        // to (178, 0), so in the slice's own space they lie along the x axis.
        face.transform.SetLocalEuler({0, 0, -90});
        // From the rim inwards come the icon at 180, the amount at 128 and the duration at 82. The
        // rays are added before the icon so that they stay behind it.
        slot._raysContainer = &Pin(Holder("Rays", face), Vec2(0.5f), Vec2(100), {0, 178});
        rewards::Sunburst(*slot._raysContainer, 130, Cream);
        slot._currencyIcon = Icon(face, "gift", 50);
        Pin(slot._currencyIcon->Owner(), Vec2(0.5f), Vec2(50), {0, 180}).transform.SetLocalScale(1.2f);
        slot.m_AmountView = Line(face, amount, amountSize, 128);
        if (isTimed) slot.m_DurationView = Line(face, "{DURATION}", 19, 82);
    });
    return slice;
}

void RegisterParts() {
    Templates::Register("spinner/slot", [] { return MakeSlice("{AMOUNT}", 32, false); });
    Templates::Register("spinner/slot_booster", [] { return MakeSlice("{AMOUNT}x", 32, true); });
    Templates::Register("spinner/slot_nothing", [] { return MakeSlice("No luck", 21, false); });
    Templates::Register(SpaceTemplate, [] {
        Ref<SceneObject> line = Loose("Space");
        // No size is set here; Make passes the measures of the line to the manager as m_SpaceSize.
        line->Add<Image>([](Image& image) { image.color = Cream, image.catchesTouches = false; });
        return line;
    });
}

// Later shapes cover earlier ones, so the discs go from large to small. The cream one is 6 wider
// than a slice's ground and shows as a ring of 3 around it. Being children of the wheel, the bulbs
// turn with it.
void AddRim(SceneObject& wheel) {
    Shape("Rim", wheel, Vec2(Rim), LargeDisc(), Bronze);
    Shape("Edge", wheel, Vec2(Slot::Diameter + 6), LargeDisc(), Cream);
    for (int i = 0; i < Bulbs; ++i) {
        float angle = glm::radians(360.0f * static_cast<float>(i) / Bulbs);
        // The bulbs sit on a radius of 253 - 7.5 = 245.5. With half a bulb, 4.5, they reach 250
        // and stay 3 inside the rim.
        Shape("Bulb", wheel, Vec2(9), Rounded(), Cream)->GetRect().anchoredPosition =
            (Rim / 2 - 7.5f) * Vec2(std::cos(angle), std::sin(angle));
    }
}

// Hangs on the frame and not on the disc, so it stands still while the wheel turns.
void AddHub(SceneObject& frame) {
    Shape("Hub", frame, Vec2(92), LargeDisc(), Cream);
    Pin(Icon(Shape("Cap", frame, Vec2(80), LargeDisc(), Tone::Back())->Owner(), "star", 48)->Owner(), Vec2(0.5f),
        Vec2(48));
}

Ref<SceneObject> AddPointer(SceneObject& frame) {
    auto image = Shape("Pointer", frame, {42, 56}, *pointer);
    // The pivot is the middle of the drop's round head, which is drawn 44 of 128 from the top:
    // 0.34 from above, 0.66 from below. A turn therefore swings the tip and leaves the head in
    // place.
    image->GetRect().pivot = {0.5f, 0.66f};
    image->GetRect().anchoredPosition = {0, Rim / 2 - 2};
    return &image->Owner();
}

}

Ref<SpinWheelManager> SpinWheelManager::Make(SceneObject& column, float size) {
    RegisterParts();
    SceneObject& room = FixSize(Holder("Wheel", Centered(column)), Vec2(size));
    SceneObject& frame = Holder("Frame", room);
    // All measures inside the frame are for a side of 540; the default size of 600 scales them by
    // about 1.11.
    frame.transform.SetLocalScale(size / Side);
    return room.Add<SpinWheelManager>([&](SpinWheelManager& manager) {
        manager.m_RewardsConfig = RewardsConfig::Shared();
        manager.m_SpaceTemplate = SpaceTemplate;
        manager.m_SpaceSize = {3, 235};
        manager.slotsColors = {{0.16f, 0.42f, 0.85f}, {0.48f, 0.28f, 0.8f}, {0.05f, 0.55f, 0.55f},
                               {0.8f, 0.24f, 0.45f},  {0.2f, 0.56f, 0.27f}, {0.17f, 0.24f, 0.55f}};
        // About five seconds for a spin, with even braking.
        manager.spinSpeed = 720;
        manager.spinRounds = 4;
        // Under even braking the speed follows the square root of the way left: with a quarter
        // left it is half, as the middle key says, and the slopes 1 and 0.5 are those of the root
        // at 0.25 and 1. At 0 the root would be infinitely steep, so a slope of 3 stands in.
        manager.m_AnimationCurve = Curve({{0, 0, 3, 3}, {0.25f, 0.5f, 1, 1}, {1, 1, 0.5f, 0.5f}});
        manager.wheel = &Holder("Disc", frame);
        AddRim(*manager.wheel);
        // Added after the rim so that the slices are drawn over its discs.
        manager.autoGenerateParent = &Holder("Parts", *manager.wheel);
        AddHub(frame);
        manager.handle = AddPointer(frame);
    });
}

}
