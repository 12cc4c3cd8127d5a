/*
 * Builds the scenery of an evening tennis court from code alone: a painted sunset, a floor, stands
 * with guests, and a net. The floor, the stands and the net are each made as a list of solids, and
 * AddShape turns each list into a mesh on a scene object of its own. The sky is a bitmap, coloured
 * pixel by pixel and shown as a sprite. The depths and heights at the top are shared between the
 * builders, so a changed number moves the things that must line up together.
 */
#include "game/character/carousel/EveningCourt.h"

#include "engine/render/MeshRenderer.h"
#include "engine/render/SpriteRenderer.h"

namespace character {

namespace {

using Kind = Solid::Kind;
using Solids = std::vector<Solid>;

constexpr Color white{1, 0.96f, 0.9f}, dusk{0.17f, 0.1f, 0.34f};
/// Away from the champ. His own baseline is behind every camera.
constexpr float nearEnd = 3.6f, net = -2.7f, baseline = -7.6f, boards = -8.6f, sky = -16;
/// What lies flat is painted from the lowest up.
constexpr float ground = -0.03f, court = -0.025f, lines = -0.02f, light = -0.015f;

void AddShape(Ref<SceneObject> parent, const char* name, Solids solids) {
    SceneObject::Make(name, parent)->Add<MeshRenderer>()->mesh = std::make_shared<Mesh>(name, std::move(solids));
}

/// A part of 1 that looks thrown by dice and is the same each time.
float Dice(int throws) {
    // The remainders keep the sum small, so that a float still has digits left for the part after
    // the point. Dice(2) is 1.236 + 0.74 = 1.976, which leaves 0.976. For throws that aren't
    // negative the result stays below 1, and Stands relies on that when it scales it to an array
    // index.
    return std::fmod(static_cast<float>(throws % 997) * 0.618034f + static_cast<float>(throws % 13) * 0.37f, 1.0f);
}

/// Rings that grow brighter towards the champ. Clear discs on one another would look the same, and cost five times as
/// much.
void AddGlow(Solids& floor) {
    constexpr float widest = 2.6f, step = 0.17f, layer = 0.035f;
    constexpr int rings = 10;
    float clear = 1;
    for (int ring = 0; ring < rings; ++ring) {
        float width = widest - step * static_cast<float>(ring);
        // What still shines through after one more layer of 3.5 percent. The outermost ring gets
        // an opacity of 0.035, the tenth 1 - 0.965^10, about 0.3.
        clear *= 1 - layer;
        Solid part{Kind::Ring, {0, light, 0}, {width, 0, width}, Color(0.6f, 0.8f, 1, 1 - clear)};
        // The hole is a share of the ring's own width and ends where the next ring begins: 2.6 *
        // (1 - 0.17 / 2.6) = 2.43, which is the next width. So no two rings overlap and add up
        // their opacity. The last one has no hole and closes the middle.
        part.hole = ring + 1 < rings ? 1 - step / width : 0;
        floor.push_back(part);
    }
}

/// The lines of a court of half the usual size, and the light that falls on its middle.
Solids Floor() {
    constexpr float side = 2.1f, line = 0.05f, length = nearEnd - baseline, middle = (nearEnd + baseline) / 2,
                    service = 2.7f;
    Solids floor;
    auto add = [&](float height, float x, float z, Vec2 size, Color color) {
        floor.push_back({.center = {x, height, z}, .size = {size.x, 0, size.y}, .color = color});
    };
    // Centred at z 1.4 and 20 deep, so the far edge of the ground is at -8.6, right under the
    // boards.
    add(ground, 0, boards + 10, {24, 20}, {0.13f, 0.4f, 0.46f});
    add(court, 0, middle, {2 * side, length}, {0.15f, 0.29f, 0.74f});
    add(court, 0, net, {2 * side, 2 * service}, {0.18f, 0.35f, 0.83f});
    add(lines, 0, net, {line, 2 * service}, white);
    for (float way : {-1.0f, 1.0f}) {
        add(lines, way * side, middle, {line, length}, white);
        // The service lines land at z 0 and -5.4, on the edges of the brighter field around the
        // net.
        add(lines, 0, net + way * service, {2 * side, line}, white);
    }
    // One line width longer than the court is wide, so that it reaches the outer edges of the side
    // lines at 2.125 and the corners have no notch.
    add(lines, 0, baseline, {2 * side + line, line}, white);
    AddGlow(floor);
    return floor;
}

Solids Net() {
    constexpr float reach = 2.6f, height = 0.4f, cord = 0.008f;
    const Color cords = white.WithAlpha(0.25f);
    Solids parts{{Kind::Box, {0, height / 2, net}, {2 * reach, height, 0}, dusk.WithAlpha(0.35f)}};
    for (float x = -reach; x < reach; x += 0.1f)
        parts.push_back({Kind::Box, {x, height / 2, net}, {cord, height, 0}, cords});
    // Should rounding let in one more cord at the full height, it would lie within the tape that
    // is added next.
    for (float y = 0.08f; y < height; y += 0.08f)
        parts.push_back({Kind::Box, {0, y, net}, {2 * reach, cord, 0}, cords});
    parts.push_back({Kind::Box, {0, height, net}, {2 * reach, 0.04f, 0}, white});
    return parts;
}

/// Row behind row, each a little higher, with everybody who has come. The last light falls on the upper ones.
Solids Stands() {
    constexpr Color shirts[] = {{0.98f, 0.36f, 0.4f},  {1, 0.74f, 0.3f},     {0.36f, 0.55f, 1}, {1, 0.93f, 0.95f},
                                {0.75f, 0.42f, 0.95f}, {0.25f, 0.75f, 0.7f}, {1, 0.55f, 0.35f}};
    constexpr Color skins[] = {{1, 0.78f, 0.6f}, {0.62f, 0.4f, 0.3f}, {0.87f, 0.62f, 0.45f}};
    constexpr int rows = 5, seats = 46;
    constexpr float up = 0.19f, back = 0.45f, apart = 0.21f, first = 0.42f;
    Solids stands;
    for (int row = rows - 1; row >= 0; --row) {
        // Row 0 has its top at 0.42 and stands at z -8.9; row 4 reaches 1.18 at z -10.7. The box
        // of a row is just a front that goes down to the floor, and its guests sit a little before
        // it.
        float number = static_cast<float>(row), z = boards - 0.3f - back * number, top = first + up * number;
        Color shade = dusk.WithAlpha(1);
        stands.push_back({Kind::Box, {0, top / 2, z}, {14, top, 0}, Lerp(shade, {0.42f, 0.22f, 0.5f}, number / rows)});
        for (int seat = 0; seat < seats; ++seat) {
            // A seat uses the five numbers from `guest` to `guest + 4`. Neighbours are 29 apart,
            // so no two seats of a row share a number. Whoever adds more throws per guest should
            // keep within that gap.
            int guest = row * 131 + seat * 29;
            // Seats 5, 17, 29 and 41 stay free in each row, which makes four aisles. Of the other
            // seats, those with a throw below 0.14 are empty.
            bool isAisle = seat % 12 == 5;
            if (isAisle || Dice(guest) < 0.14f) continue;
            // Odd rows are shifted by half a seat, so that heads show between those in front, and
            // a throw moves each guest by up to 0.3 of a seat more.
            float x =
                (static_cast<float>(seat - seats / 2) + 0.5f * static_cast<float>(row % 2) + 0.3f * Dice(guest + 1)) *
                apart;
            // The share of dusk in a guest's colours falls from 0.42 in the front row to 0.22 in
            // the last.
            float tall = 0.03f * Dice(guest + 2), dark = 0.42f - 0.05f * number;
            Color shirt = shirts[static_cast<size_t>(Dice(guest + 3) * std::size(shirts))];
            Color skin = skins[static_cast<size_t>(Dice(guest + 4) * std::size(skins))];
            stands.push_back({Kind::Ball, {x, top + 0.03f + tall, z + 0.02f}, Vec3(0.2f), Lerp(shirt, shade, dark)});
            stands.push_back({Kind::Ball, {x, top + 0.155f + tall, z + 0.03f}, Vec3(0.125f), Lerp(skin, shade, dark)});
        }
    }
    constexpr float board = 1.1f;
    // The offset of 6.5 centres the fourteen boards on the court: their middles go from -7.15 to
    // 7.15, and as each is as wide as the step, they join without gaps.
    for (int i = 0; i < 14; ++i)
        stands.push_back({Kind::Box,
                          {(static_cast<float>(i) - 6.5f) * board, 0.2f, boards},
                          {board, 0.4f, 0},
                          i % 2 ? Color(0.95f, 0.42f, 0.33f) : Color(0.15f, 0.13f, 0.4f)});
    return stands;
}

/// `colorAt` gets places from 0 to 1, with y up.
void AddPicture(Ref<SceneObject> parent, Vec3 middle, Vec2 size, Color (*colorAt)(Vec2)) {
    constexpr int side = 192;
    Bitmap picture(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x)
            picture.At(x, y) = ToPixel(colorAt((Vec2(x, side - 1 - y) + 0.5f) / static_cast<float>(side)));
    auto shown = SceneObject::Make("Light", parent);
    shown->transform.SetLocalPosition(middle);
    // Counts on a sprite that shows 100 pixels per unit: 192 pixels are 1.92 units, and 16 * 100 /
    // 192 stretches them to 16.
    shown->transform.SetLocalScale({size.x * 100 / side, size.y * 100 / side, 1});
    auto texture = std::make_shared<Texture>(std::move(picture), "Light");
    // Without this, filtering at the border could mix in colours from the opposite edge.
    texture->wrap = Texture::Wrap::Clamp;
    shown->Add<SpriteRenderer>()->sprite = std::make_shared<Sprite>(texture);
}

/// The light ends at 6/7 of the height: the home page looks higher.
Color Sunset(Vec2 place) {
    place.y *= 7 / 6.0f;
    constexpr std::pair<float, Color> heights[] = {{0.2f, {1, 0.68f, 0.42f}},
                                                   {0.36f, {0.95f, 0.45f, 0.48f}},
                                                   {0.55f, {0.62f, 0.28f, 0.6f}},
                                                   {0.85f, {0.25f, 0.15f, 0.48f}},
                                                   {1, {0.14f, 0.1f, 0.36f}}};
    Color color = heights[0].second;
    // Each band that starts at or below the place overwrites the one before, so the highest such
    // band wins. At 0.46 that is the one from 0.36 to 0.55, a bit more than half way. Clamping
    // keeps the first colour below 0.2 and the last one above 1.
    for (size_t i = 1; i < std::size(heights); ++i) {
        auto [from, lower] = heights[i - 1];
        auto [to, upper] = heights[i];
        if (place.y >= from) color = Lerp(lower, upper, Clamp01((place.y - from) / (to - from)));
    }
    // Distance from the sun in units of the scene: the picture is 16 wide, and y, stretched by 7/6
    // and multiplied by 6, spans its 7 of height. This keeps the sun round; a new picture size
    // needs new factors here.
    float far = glm::length((place - Vec2(0.64f, 0.29f)) * Vec2(16, 6));
    // The edges are given in falling order, so the glow is strongest at the sun's middle and gone
    // at 2.6. The disc below is full up to 0.4 and fades out by 0.56.
    color = Lerp(color, {1, 0.86f, 0.55f}, 0.8f * glm::smoothstep(2.6f, 0.0f, far));
    return Lerp(color, {1, 0.97f, 0.82f}, glm::smoothstep(0.56f, 0.4f, far));
}

}

Ref<SceneObject> MakeEveningCourt(Ref<SceneObject> parent) {
    auto place = SceneObject::Make("EveningCourt", parent);
    // A middle at half the height puts the lower edge of the sky at y 0, level with the foot of
    // the stands.
    AddPicture(place, {0, 3.5f, sky}, {16, 7}, &Sunset);
    AddShape(place, "Floor", Floor());
    AddShape(place, "Stands", Stands());
    AddShape(place, "Net", Net());
    return place;
}

}
