/*
 * Makes the decoration around rewards: computed pictures, turning rays, sparks and falling scraps
 * of paper. Painted turns an opacity function into a sprite, and Sunburst shows the ray picture in
 * the colour it is given. No motion is stored for a single spark or scrap: its place is worked out
 * anew from its index and the elapsed time, so setting the time back restarts it. The functions at
 * the end put these parts together on a parent.
 */
#include "game/rewards/Glitter.h"

#include <numbers>

#include "engine/ui/Widgets.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/Turning.h"

namespace rewards {

namespace {

/// `opacityAt` gets places from -1 to 1. The picture is to look the same after a quarter turn: only one is computed.
std::shared_ptr<Sprite> Painted(int size, Color color, float (*opacityAt)(Vec2)) {
    auto byte = [](float part) { return static_cast<uint8_t>(255 * Clamp01(part)); };
    Bitmap picture(size, size);
    // Only one quarter is visited, and each pixel is written to its four rotated places. In a
    // picture of size 4, (1, 0) also fills (3, 1), (2, 3) and (0, 2). The size must be even, or
    // the middle row and column stay unpainted.
    for (int y = 0; y < size / 2; ++y)
        for (int x = 0; x < size / 2; ++x) {
            uint8_t opacity = byte(opacityAt((Vec2(x, y) + 0.5f) / (size / 2.0f) - 1.0f));
            const int farX = size - 1 - x, farY = size - 1 - y;
            for (auto [column, row] : {std::pair(x, y), {farY, x}, {farX, farY}, {y, farX}})
                picture.At(column, row) = {byte(color.r), byte(color.g), byte(color.b), opacity};
        }
    auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture), "Glitter"));
    sprite->texture->builtIn = true;
    return sprite;
}

float Fading(Vec2 place) { return glm::smoothstep(0.0f, 1.0f, 1 - glm::length(place)); }

constexpr int RaysSize = 768;

/// Their edges are two pixels wide, also in the middle, where the rays are thinner than that and become one light.
float Rays(Vec2 place) {
    // Painted needs a quarter turn to map rays onto rays, so the count has to be a multiple of
    // four: 12 rays repeat every 30 degrees.
    constexpr int Count = 12;
    // The limit of 3 is reached 72 pixels from the middle, as 72 / 24. Closer in the contrast
    // falls, until `ray` is an even 0.5 in the centre.
    float sharpness = std::min(3.0f, glm::length(place) * (RaysSize / 2) / (2 * Count));
    float ray = Clamp01(0.5f + sharpness * std::sin(Count * std::atan2(place.y, place.x)));
    return Fading(place) * (0.35f + 0.65f * ray);
}

Global<std::shared_ptr<Sprite>> rays{[] { return Painted(RaysSize, Color(), Rays); }};

/// Shows the particles of its object as images. Their places follow from their age alone.
class SparkImages : public Component {
public:
    Ref<ParticleSystem> particles;
    std::string picture;

    void OnCreated() override {
        const Color motley[] = {Tone::Gold(), Tone::Good(), Tone::Accent(), Tone::Bad()};
        for (int i = 0; i < particles->spray.count; ++i) {
            auto spark = Icon(Owner(), picture, particles->spray.size);
            if (picture.empty()) spark->sprite = Rounded();
            if (particles->spray.motley) spark->color = motley[i % std::size(motley)];
            spark->SetAlpha(0);
            sparks_.push_back(spark);
        }
    }
    void OnLateFrame() override {
        // A spark without an age is drawn at the end of its life, where its opacity is zero.
        for (int i = 0; i < std::ssize(sparks_); ++i) Show(i, particles->AgeOf(i).value_or(particles->lifetime));
    }

private:
    void Show(int index, float age) {
        constexpr float GoldenAngle = 2.39996f;
        const Spray& spray = particles->spray;
        // Successive sparks leave about 137.5 degrees apart, which spreads them evenly without
        // random numbers.
        Vec2 way{std::cos(index * GoldenAngle), std::sin(index * GoldenAngle)};
        // The pace lies between 0.45 and 1 and follows from the index: spark 1 gets 0.45 + 0.55 *
        // 0.414, about 0.68. It also sets the scale, so slower sparks are smaller.
        float pace = 0.45f + 0.55f * std::fmod(index * std::numbers::sqrt2_v<float>, 1.0f);
        Vec2 place = Vec2(way.x * spray.radius, 0) + (way * spray.speed + Vec2(0, spray.rise)) * pace * age;
        place.y -= spray.gravity * age * age / 2;
        sparks_[index]->Place().SetLocalPosition(Vec3(place, 0));
        sparks_[index]->Place().SetLocalScale(0.3f + pace * 0.7f);
        // Full opacity holds for the first 60 percent of the life, then falls steadily to zero.
        sparks_[index]->SetAlpha(Clamp01(2.5f * (1 - age / particles->lifetime)));
    }

    std::vector<Ref<Image>> sparks_;
};

/// Scraps of paper that tumble down its rectangle, once. Their places follow from the time.
class Confetti : public Component {
public:
    std::vector<Ref<Rect>> scraps;

    void OnEnabled() override { age_ = 0, Scatter(); }
    void OnFrame() override { age_ += Time().FrameTime(), Scatter(); }

private:
    void Scatter() const {
        for (float number = 0; const Ref<Rect>& scrap : scraps) {
            // Counting starts at 1, because 0 would make every share zero.
            ++number;
            auto share = [&](float step) { return std::fmod(number * step, 1.0f); };
            // A scrap waits up to 3.5 seconds, then falls by 0.22 to 0.38 of the height per
            // second. The first one starts after about 2.6 seconds, falls for 3.2 and is gone at
            // 5.9.
            float fallen = (age_ - 3.5f * share(0.755f)) * (0.22f + 0.16f * share(0.57f));
            float swing = age_ * (2 + 3 * share(0.41f)) + number;
            scrap->Owner().SetActive(fallen > 0 && fallen < 1);
            scrap->anchorMin = scrap->anchorMax = {share(0.618f) + 0.03f * std::sin(swing), 1 - fallen};
            scrap->Place().SetLocalEuler({0, 0, 50 * swing});
            scrap->Place().SetLocalScale({1, 0.25f + 0.75f * std::abs(std::cos(1.7f * swing)), 1});
        }
    }

    float age_ = 0;
};

}

std::shared_ptr<Sprite> Glow(Color color) { return Painted(64, color, Fading); }

Ref<Image> Sunburst(SceneObject& parent, float size, Color color) {
    auto burst = MakeWidget<Image>("Sunburst", parent);
    burst->sprite = *rays;
    burst->color = color;
    burst->catchesTouches = false;
    Pin(burst->Owner(), Vec2(0.5f), Vec2(size));
    return burst;
}

Ref<Image> ShiningIcon(SceneObject& column, const std::string& picture, float size, Color color) {
    // The stage is 1.4 times as high as the icon, while the rays measure 2.1 times its size. For
    // an icon of 220 that is 308 against 462, so the rays reach beyond the room that the column
    // gives them.
    SceneObject& stage = FixSize(Centered(column), {-1, size * 1.4f});
    Sunburst(stage, size * 2.1f, color)->Owner().Add<Turning>([](Turning& turn) { turn.degreesPerSecond = 20; });
    return Icon(stage, picture, size);
}

Ref<ParticleSystem> Sparks(SceneObject& parent, const std::string& picture, const Spray& spray, float lifetime,
                           bool loop) {
    SceneObject& object = Pin(MakeWidget<Rect>("Sparks", parent)->Owner(), Vec2(0.5f), Vec2(0));
    object.SetActive(false);
    auto particles = object.Add<ParticleSystem>([&](ParticleSystem& made) {
        made.spray = spray;
        made.lifetime = lifetime;
        made.duration = loop ? lifetime : 0.12f;
        made.loop = loop;
    });
    object.Add<SparkImages>([&](SparkImages& images) {
        images.particles = particles;
        images.picture = picture;
    });
    return particles;
}

SceneObject& Celebration(SceneObject& parent, float height) {
    SceneObject& party = Stretch(MakeWidget<Rect>("Celebration", parent)->Owner());
    party.SetSiblingIndex(0);
    SceneObject& sun = Pin(MakeWidget<Rect>("Sun", party)->Owner(), {0.5f, height}, {0, 0});
    sun.Add<Turning>()->degreesPerSecond = 9;
    Sunburst(sun, 1500, Tone::Gold().WithAlpha(0.5f));
    const Color colors[] = {Tone::Gold(), Tone::Good(), Tone::Accent(), Tone::Bad(), Tone::Text()};
    party.Add<Confetti>([&](Confetti& confetti) {
        for (size_t i = 0; i < 70; ++i) {
            auto scrap = MakeWidget<Image>("Scrap", party, {16, 26});
            scrap->color = colors[i % std::size(colors)];
            scrap->catchesTouches = false;
            confetti.scraps.push_back(scrap->Get<Rect>());
        }
    });
    return party;
}

}
