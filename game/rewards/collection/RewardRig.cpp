/*
 * Builds in code the rig in which rewards fly: a camera, one spot for each counter, the icon and
 * the sparkle. `RegisterRewardRig` puts the builders under their addresses, and
 * `AddRewardCollection` gives a popup a manager that names these addresses, so registration has to
 * come before the manager's `Initialize`. The rig is laid out to match the screen, so that an icon
 * arriving at a spot appears over the real counter.
 */
#include "game/rewards/collection/RewardRig.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/input/Screen.h"
#include "engine/ui/Widgets.h"
#include "game/core/presentation/Layer.h"
#include "game/rewards/collection/CollectionReward.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/currency/ICurrencyHeader.h"

namespace rewards {

namespace {

constexpr const char *Rig = "rewards/rig", *FlyingSprite = "rewards/rig/icon", *Sparkle = "rewards/rig/sparkle";
/// Where no other camera looks.
constexpr Vec3 RigPlace{0, 4000, 0};
/// The camera sees as many units across as a canvas has.
constexpr float RigWidth = 750, CameraDistance = 10;

// Ties a destination field of the collector to the header's currency, if it has one there, and to
// a place to use otherwise.
struct Counter {
    Ref<SceneObject> RewardCurrencyDestinations::* destination;
    std::optional<CurrencyType> inHeader;
    /// Its place along the screen's upper edge while no header shows it, from 0 to 1.
    float across;
};
constexpr Counter Counters[] = {
    {&RewardCurrencyDestinations::XpDestinationSceneObject, {}, 0.1f},
    {&RewardCurrencyDestinations::ChampPointsDestinationSceneObject, {}, 0.1f},
    {&RewardCurrencyDestinations::CpPointsDestinationSceneObject, {}, 0.1f},
    {&RewardCurrencyDestinations::VirtualCurrencyDestinationSceneObject, CurrencyType::VirtualCurrency, 0.3f},
    {&RewardCurrencyDestinations::TicketDestinationSceneObject, CurrencyType::TicketCurrency, 0.5f},
    {&RewardCurrencyDestinations::RealCurrencyDestinationSceneObject, CurrencyType::RealCurrency, 0.7f},
    {&RewardCurrencyDestinations::ShardDestinationSceneObject, CurrencyType::ShardCurrency, 0.9f},
    {&RewardCurrencyDestinations::SeasonalCurrencyDestinationSceneObject, CurrencyType::SeasonalCurrency, 0.9f},
};

// Prefers the counter that the header really shows. Otherwise it takes a point near the upper
// edge: on a screen of 1500 by 3000 pixels, an `across` of 0.5 gives (750, 2790).
Vec2 OnScreen(const Counter& counter) {
    Ref<ICurrencyHeader> header = *ICurrencyHeader::Shown;
    Ref<SceneObject> shown = header && counter.inHeader ? header->GetCurrency(*counter.inHeader) : Ref<SceneObject>();
    if (shown && shown->ActiveInHierarchy()) return shown->transform.Position();
    return Screen::Current->Size() * Vec2(counter.across, 0.93f);
}

// Sets the layer on each object of the rig, because the camera draws only this one; an object made
// without it wouldn't appear in the flight.
Ref<SceneObject> MakeInRig(std::string name, Ref<SceneObject> parent = {}) {
    auto object = SceneObject::Make(std::move(name), parent);
    object->layer = Layer::FlyingRewards;
    return object;
}

Ref<SceneObject> MakeRig() {
    const Vec2 screen = Screen::Current->Size();
    // Converts pixels to rig units so that the screen's width is always 750 units. At 1500 by 3000
    // pixels a pixel is 0.5 units, and the camera's `orthographicSize`, half the height it sees,
    // is 3000 / 2 * 0.5 = 750.
    const float unitsInAPixel = RigWidth / screen.x;
    auto rig = MakeInRig("RewardRig");
    rig->transform.SetPosition(RigPlace);
    auto camera = MakeInRig("Camera", rig)->Add<Camera>([&](Camera& made) {
        made.orthographic = true;
        made.orthographicSize = screen.y / 2 * unitsInAPixel;
        made.background = Tone::None;
        made.cullingMask = 1u << Layer::FlyingRewards;
        made.Place().SetLocalPosition({0, 0, -CameraDistance});
    });
    rig->Add<RenderTextureHelper>([&](RenderTextureHelper& helper) { helper.renderingCamera = camera; });
    rig->Add<RewardCollector>([&](RewardCollector& collector) {
        for (const Counter& counter : Counters) {
            auto spot = MakeInRig("Counter", rig);
            // Measures from the middle of the screen, where the camera looks. With the same
            // screen, the point (750, 2790) becomes (0, 1290) * 0.5 = (0, 645). The place is read
            // once, when the rig is made, and doesn't follow a header that moves later.
            spot->transform.SetLocalPosition({(OnScreen(counter) - screen / 2.0f) * unitsInAPixel, 0});
            collector.rewardCurrencyDestinations.*counter.destination = spot;
        }
    });
    return rig;
}

// Uses two objects so that two scales don't overwrite each other: `SetRewardImage` scales the
// inner one to fit the sprite, while movement and its scaling work on the outer one.
Ref<SceneObject> MakeFlyingSprite() {
    auto icon = MakeInRig("Reward");
    auto renderer = MakeInRig("Sprite", icon)->Add<SpriteRenderer>();
    icon->Add<CollectionReward>([&](CollectionReward& reward) { reward.rewardSpriteRenderer = renderer; });
    return icon;
}

Ref<SceneObject> MakeSparkle() {
    auto sparkle = MakeInRig("Sparkle");
    sparkle->Add<ParticleSystem>([](ParticleSystem& particles) {
        // The last particle is gone after 0.05 + 0.35 = 0.4 seconds, within the default second
        // after which `ShowEffect` removes the object.
        particles.duration = 0.05f;
        particles.lifetime = 0.35f;
        particles.startColor = Tone::Gold();
        particles.spray = {.count = 8, .size = 12, .speed = 200};
    });
    return sparkle;
}

}

void RegisterRewardRig() {
    Templates::Register(Rig, MakeRig);
    Templates::Register(FlyingSprite, MakeFlyingSprite);
    Templates::Register(Sparkle, MakeSparkle);
}

// The times are such that an icon's sequence ends just after its flight has arrived.
Ref<RewardCollectionManager> AddRewardCollection(SceneObject& popup, Ref<Rect> collectButton) {
    auto image = MakeWidget<RawImage>("FlyingRewards", popup);
    // The image covers the whole popup and would otherwise take the touches meant for the buttons
    // beneath it.
    image->catchesTouches = false;
    // Stays hidden until `Animate` shows it, as it has no texture before `Initialize`.
    Stretch(image->Owner()).SetActive(false);
    return popup.Add<RewardCollectionManager>([&](RewardCollectionManager& manager) {
        manager.collectButton = collectButton;
        manager.renderImage = image;
        manager.rewardRendererTemplate = Rig;
        manager.rewardTemplate = FlyingSprite;
        manager.destinationEffectTemplate = Sparkle;
        manager.destinationAudioClips = ArrivalSounds();
        manager.spawnRandomDurationMin = 0.24f;
        manager.spawnRandomDurationMax = 0.28f;
        manager.destinationMoveType = DestinationMoveType::InOrder;
        // `Animate` waits half of this between icons, so the five are sent off about 0.05 seconds
        // apart, from 0.1 to 0.3 seconds after the burst.
        manager.destinationInOrderDelayBetweenMoving = 0.1f;
        manager.destinationDurationMin = 0.55f;
        manager.destinationDurationMax = 0.6f;
        manager.fadeAfterDuration = 0.5f;
        manager.endWaitDuration = 0.3f;
    });
}

}
