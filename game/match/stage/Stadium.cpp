/*
 * Builds court, stands and referees out of simple solids, with z running along the court, the net
 * at z = 0 and the camera on the positive side. Helper functions return lists of solids, and the
 * three Fill functions turn them into shapes and hand these to the components. Many solids carry a
 * second tone, so one material made by TwoTones colours a whole shape, and a court or a visitor
 * changes its looks by a change of material.
 */
#include "game/match/stage/Stadium.h"

#include "engine/animation/MeshAnimator.h"
#include "engine/physics/BoxCollider.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/SceneKit.h"
#include "game/match/simulation/CourtBounds.h"
#include "game/match/stage/Referees.h"
#include "game/match/stage/VisitorMotion.h"
#include "game/match/stage/VisitorSpawner.h"

namespace match {

namespace {

using Kind = Solid::Kind;
using Solids = std::vector<Solid>;

constexpr float sideline = CourtBounds::courtRightXEdge, baseline = CourtBounds::courtOuterZEdge,
                serviceLine = CourtBounds::serveBoxOuterZEdge;
/// Where the boards stand. The camera flies between the near ones and the court.
constexpr float farEnd = -18, nearEnd = 27.5f;
constexpr Color white, navy{0.1f, 0.14f, 0.3f}, shade{0, 0, 0, 0.18f};
constexpr Color skins[] = {{0.98f, 0.78f, 0.62f}, {0.62f, 0.41f, 0.28f}, {0.87f, 0.64f, 0.45f}};

/// A material's colour beside its main one.
constexpr const char* second = "_Color2";

std::shared_ptr<Material> TwoTones(Color main, Color other) {
    auto material = Paint(main);
    material->Set(second, other);
    return material;
}

// Makes the solid take the colour that the material keeps under _Color2 in place of the main one.
Solid InSecondTone(Solid solid) {
    solid.tone = second;
    return solid;
}

// The court.

struct CourtColors {
    Color court, around, boards;
};

/// Beach, clay, grass, carpet, roof, hard, practice.
constexpr CourtColors courtColors[] = {
    {{0.85f, 0.68f, 0.4f}, {0.93f, 0.8f, 0.54f}, {0.1f, 0.66f, 0.76f}},
    {{0.8f, 0.4f, 0.22f}, {0.68f, 0.33f, 0.2f}, {0.12f, 0.42f, 0.3f}},
    {{0.3f, 0.62f, 0.26f}, {0.2f, 0.48f, 0.22f}, {0.4f, 0.24f, 0.6f}},
    {{0.48f, 0.33f, 0.72f}, {0.27f, 0.21f, 0.46f}, {0.92f, 0.35f, 0.55f}},
    {{0.14f, 0.55f, 0.6f}, {0.34f, 0.38f, 0.46f}, {0.95f, 0.6f, 0.15f}},
    {{0.17f, 0.45f, 0.82f}, {0.2f, 0.6f, 0.47f}, {0.95f, 0.42f, 0.25f}},
    {{0.2f, 0.58f, 0.44f}, {0.74f, 0.42f, 0.34f}, {0.2f, 0.45f, 0.8f}},
};

// Both patches lie at the same height, so height doesn't decide which one shows; the smaller one
// comes second in the list.
Solids Surroundings() {
    constexpr Vec2 apron{14, 33};
    return {InSecondTone(Patch({0, GroundLevel::surroundings, 0}, {90, 100})),
            Patch({0, GroundLevel::surroundings, 0}, apron)};
}

/// The service boxes are a little lighter than the rest.
Solids Surface() {
    constexpr float line = 0.1f, centreMark = 0.35f;
    Solids surface{Patch({0, GroundLevel::court, 0}, {2 * sideline, 2 * baseline}),
                   InSecondTone(Patch({0, GroundLevel::court, 0}, {2 * sideline, 2 * serviceLine}))};
    // Lines are centred on the edge they mark, so half their width lies outside it.
    auto draw = [&](float x, float z, Vec2 size) { surface.push_back(Patch({x, GroundLevel::lines, z}, size, white)); };
    draw(0, 0, {line, 2 * serviceLine});
    for (float way : {-1.0f, 1.0f}) {
        draw(way * sideline, 0, {line, 2 * baseline});
        // Longer by one line width, which fills the corners where the side lines stick out by half
        // a width on either side.
        draw(0, way * baseline, {2 * sideline + line, 1.4f * line});
        draw(0, way * serviceLine, {2 * sideline, 1.2f * line});
        // Set in by half its length, so that the mark ends at the middle of the baseline and
        // points into the court.
        draw(0, way * (baseline - centreMark / 2), {line, centreMark});
    }
    return surface;
}

/// In short pieces, each of which is painted before or behind a champ beside it.
Solids Net() {
    constexpr float reach = 5, height = CourtBounds::netHeight, piece = 0.5f, band = 0.1f, cord = 0.02f;
    const Color gauze = navy.WithAlpha(0.35f), cords = white.WithAlpha(0.35f);
    Solids net{Patch({0, GroundLevel::shadows, -0.3f}, {2 * reach, 0.6f}, shade)};
    // Twenty pieces, with centres from -4.75 to 4.75.
    for (float x = piece / 2 - reach; x < reach; x += piece) {
        net.push_back({Kind::Box, {x, height / 2, 0}, {piece, height, 0}, gauze});
        // At the left edge and the middle of a piece, so the cords are 0.25 apart; the right edge
        // belongs to the next piece, and at the end to the post.
        for (float across : {-piece / 2, 0.0f})
            net.push_back({Kind::Box, {x + across, height / 2, cord}, {cord, height, 0}, cords});
        for (float up : {0.3f, 0.6f}) net.push_back({Kind::Box, {x, up * height, cord}, {piece, cord, 0}, cords});
        // The band's centre is a quarter of its height below the top of the net, so it rises 0.025
        // above it.
        net.push_back({Kind::Box, {x, height - band / 4, 0}, {piece, band, band / 2}, white});
    }
    for (float x : {-reach, reach}) net.push_back({Kind::Tube, {x, 0.55f, 0}, {0.16f, 1.1f, 0.16f}, navy});
    return net;
}

/// Every other one shows a ball.
Solids Boards() {
    constexpr int count = 14;
    constexpr Vec3 size{2.5f, 1.1f, 0.2f};
    Solids boards;
    for (float z : {farEnd, nearEnd})
        for (int i = 0; i < count; ++i) {
            // Centres the row: with 14 boards of 2.5 the first stands at -16.25 and the last at
            // 16.25.
            Vec3 middle((static_cast<float>(i) - (count - 1) / 2.0f) * size.x, size.y / 2, z);
            Solid board{Kind::Box, middle, size};
            boards.push_back(i % 2 ? InSecondTone(board) : board);
            if (i % 2) boards.push_back({Kind::Ball, middle, {0.6f, 0.6f, size.z}, Color{0.88f, 1, 0.2f}});
        }
    return boards;
}

// The stands.

constexpr int rows = 8;
// Shared by the steps and the section given to the spawner, so that the visitors sit on the steps.
// A change here moves both.
constexpr float rowUp = 0.55f, rowBack = 1;

/// Along the stand's own axes: it faces z, and its first seat is at its origin. The steps lie flat, so that they are
/// painted behind all who sit on them; the dark floor that is seen below them stands for their fronts.
Solids Steps(float seats) {
    constexpr Color tread{0.36f, 0.41f, 0.58f}, below{0.24f, 0.28f, 0.44f};
    constexpr float wide = 70, farBack = 200;
    // Seats run from the origin towards negative x, so the middle is half a width that way. The
    // floor begins at the front edge of the first step, at z = 0.5, and runs 200 back.
    Solids steps{Patch({-seats / 2, -rowUp, (rowBack - farBack) / 2}, {wide, farBack}, below)};
    for (float row = 0; row < rows; ++row)
        steps.push_back(Patch({-seats / 2, row * rowUp, -row * rowBack}, {wide, rowBack}, tread));
    return steps;
}

// Puts a stand one behind the boards at z, facing the court. The first seat lies half a width off
// the middle, so the row is centred: 24 seats, one apart, are 23 wide and run from x = 11.5 to
// -11.5. The near stand is turned by 180 degrees, and its first seat is therefore on the other
// side.
VisitorSpawner::VisitorSection MakeStand(SceneObject& crowd, float z, int seats) {
    float facing = z < 0 ? 1 : -1, width = static_cast<float>(seats - 1);
    auto stand = MakeAt("Stand", &crowd, {facing * width / 2, rowUp, z - facing}, {0, z < 0 ? 0 : 180, 0});
    AddShape(*stand, Steps(width));
    return {stand, rows, seats, rowUp, rowBack};
}

// The template that VisitorSpawner clones. The figure is a child because VisitorMotion overwrites
// its local position each frame, which on the visitor itself would undo the seat.
Ref<SceneObject> MakeVisitor() {
    auto visitor = MakeHidden("Visitor");
    SceneObject& figure = *SceneObject::Make("Figure", visitor);
    // The body takes the main tone and the head the second one, which Clothes fills with shirt and
    // skin.
    auto body = AddShape(
        figure, {{Kind::Ball, {0, 0.33f, 0}, Vec3(0.72f)}, InSecondTone({Kind::Ball, {0, 0.85f, 0}, Vec3(0.5f)})});
    figure.Add<MeshAnimator>([&](MeshAnimator& animator) { animator.meshRenderer = body; });
    figure.Add<VisitorMotion>();
    auto flashes = AddStream(*MakeAt("Flash", visitor, {0, 0.9f, 0.4f}), white, {.count = 1, .size = 0.6f}, 0.25f);
    // Or cameras would flash as soon as a visitor is switched on; VisitorSpawner::FlashCameras
    // plays them.
    flashes->playOnEnabled = false;
    return visitor;
}

// Every shirt with every skin: 7 times 3 gives 21 materials, which the visitors share.
VisitorSpawner::Looks Clothes() {
    constexpr Color shirts[] = {{0.95f, 0.36f, 0.36f}, {1, 0.8f, 0.3f},      {0.36f, 0.66f, 1}, {0.95f, 0.95f, 1},
                                {0.35f, 0.8f, 0.55f},  {0.75f, 0.5f, 0.95f}, {1, 0.58f, 0.3f}};
    VisitorSpawner::Looks looks;
    for (Color shirt : shirts)
        for (Color skin : skins) looks.push_back(TwoTones(shirt, skin));
    return looks;
}

// The referees.

Solids Referee(Color skin) {
    // The legs reach from 0 to 0.6 and the trunk from there to 1.04. The eyes are on the positive
    // z side, which is therefore the front that FillReferees turns to the court.
    return {{Kind::Tube, {0, 0.3f, 0}, {0.4f, 0.6f, 0.3f}, white},
            {Kind::Tube, {0, 0.82f, 0}, {0.54f, 0.44f, 0.38f}, navy},
            {Kind::Dome, {0, 1.04f, 0}, {0.54f, 0.3f, 0.38f}, navy},
            {Kind::Ball, {0, 1.4f, 0}, Vec3(0.52f), skin},
            {Kind::Dome, {0, 1.4f, 0}, Vec3(0.56f), white, {-25, 0, 0}},
            {Kind::Ball, {-0.1f, 1.38f, 0.24f}, Vec3(0.07f), navy},
            {Kind::Ball, {0.1f, 1.38f, 0.24f}, Vec3(0.07f), navy}};
}

}

void FillCourt(EnvironmentManager& environment) {
    SceneObject& court = environment.Owner();
    auto part = [&](const char* name, Solids solids) { return AddShape(*SceneObject::Make(name, &court), solids); };
    environment.courtSurroundings = part("Surroundings", Surroundings());
    environment.court = part("Surface", Surface());
    environment.netBanner = part("Boards", Boards());
    // Not kept in the environment, so the net looks the same on every court.
    part("Net", Net());
    // The courts keep the order of courtColors, by which a court's number finds its materials. The
    // second tone is mixed from the first: 0.85 moved 0.09 of the way to white is about 0.864. The
    // flipped banner swaps the two tones of the boards.
    for (auto [surface, around, boards] : courtColors)
        environment.courts.push_back({.courtMat = TwoTones(surface, Lerp(surface, white, 0.09f)),
                                      .courtSurroundingsMat = TwoTones(around, Lerp(around, navy, 0.18f)),
                                      .netBannerMat = TwoTones(boards, navy),
                                      .netBannerFlipMat = TwoTones(navy, boards)});

    auto ground = SceneObject::Make("Ground");
    ground->tag = "Ground";
    // The box is 1 high and centred at -0.5, so its top is at height 0.
    environment.groundCollider = ground->Add<BoxCollider>([](BoxCollider& box) {
        box.center = {0, -0.5f, 0};
        box.size = {60, 1, 80};
    });
}

void FillStands(VisitorSpawner& crowd) {
    // The far stand is the wider one. With 8 rows the two have 192 and 144 seats.
    crowd.visitorSections = {MakeStand(crowd.Owner(), farEnd, 24), MakeStand(crowd.Owner(), nearEnd, 18)};
    crowd.visitorAM = MakeVisitor();
    crowd.randomPos = 0.15f;
    crowd.sizeVariance = 0.05f;
    crowd.kidSize = 0.85f;
    crowd.visitorChance = 5;
    crowd.bodyMaterialList = Clothes();
    crowd.faceMaterialList = {Paint(white, "Calm")};
    crowd.happyFaceMaterialList = {Paint(white, "Laughing"), Paint(white, "Amazed")};
    crowd.sadFaceMaterialList = {Paint(white, "Sad"), Paint(white, "Shocked")};
    // Visitors are spawned in OnEnabled, so the stands fill when the crowd is enabled later. Cheer
    // and Disbelief do nothing until then.
    crowd.SetEnabled(false);
}

void FillReferees(Referees& team) {
    auto place = [&](Vec3 where, float facing, Color skin) {
        auto referee = MakeAt("Referee", &team.Owner(), where, {0, facing, 0});
        AddShape(*referee, Referee(skin));
        // A sibling of the referee, so that it lies on the ground even for the one up on the
        // chair.
        AddShape(*MakeAt("Shadow", &team.Owner(), {where.x, 0, where.z}), {Disc(1, GroundLevel::shadows)}, shade);
        team.referees.push_back(referee->Add<Animator>());
    };
    constexpr float beside = sideline + 1.7f, chair = 1.1f;
    // Sits at the net, as high as the chair below is tall, and looks across the court. The other
    // two watch the near baseline from its end and the court from behind the far one.
    place({-beside, chair, 0}, 90, skins[0]);
    AddShape(*MakeAt("Chair", &team.Owner(), {-beside, chair / 2, 0}), {{Kind::Box, Vec3(0), {0.7f, chair, 0.7f}}},
             navy);
    place({beside, 0, baseline}, -90, skins[1]);
    place({-beside, 0, -baseline - 3}, 30, skins[2]);
}

}
