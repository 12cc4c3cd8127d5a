/*
 * Builds the bodies, gear, props and moods of plain champs out of simple solids. Lists of `Part`
 * hang shapes on bones and name a colour tone; `pieces` and `props` join them to dyes. `Register`
 * sets up a maker for each entry, which goes through `MakePiece` or `MakeProp` and from there to
 * `MakeMesh` and `MakeMaterial`. `MeshOf` and `Figure` give out bare meshes from the same lists. A
 * face holds the parts of all moods at once, and `ShowMood` changes the alpha of their tones on
 * the renderer that `FindFace` returns.
 */
#include "game/character/model/PlainWardrobe.h"

#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/character/model/CharacterPiece.h"
#include "game/character/model/GearItems.h"
#include "game/character/model/GearSlotItem.h"
#include "game/character/model/PlainSkeleton.h"

using gear::GearLocation;

namespace character {

namespace {

using Kind = Solid::Kind;
using enum PlainSkeleton::Bone;

// Shapes. No part has a colour of its own: all take one of their material's, so that a material of one colour makes a
// silhouette.

constexpr const char *Main = Material::MainColor, *Trim = "_Color2", *Light = "_Color3", *Dark = "_Color4",
                     *Blush = "_Color6", *Gauze = "_Color7";
/// A face has the parts of all moods, and shows those whose tones have a colour.
constexpr const char *Smile = "_Color8", *Teeth = "_Color9", *Brow = "_Color10", *Grief = "_Color11",
                     *Gloom = "_Color12", *Frown = "_Color13", *Gasp = "_Color14", *Pupil = "_Color15",
                     *Gleam = "_Color16", *Daze = "_Color17";

// One solid, placed and turned in the space of its bone. The lists fill it by position and
// `MakeMesh` unpacks it in the same order, so moving a field means changing both.
struct Part {
    PlainSkeleton::Bone bone;
    Kind kind;
    Vec3 center, size;
    const char* tone = Main;
    Vec3 turn{0, 0, 0};
};
using Parts = std::vector<Part>;

Parts operator+(Parts first, const Parts& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

/// The parts of the right side, and their mirror images.
Parts BothSides(const Parts& right) {
    Parts left = right;
    for (Part& part : left) {
        // Parts on the head, spine or root stay on their bone and just change sides. One of those
        // at x = 0 would lie twice in the same spot, so middle parts are listed outside of
        // `BothSides`.
        part.bone = part.bone == RightArm    ? LeftArm
                    : part.bone == RightLeg  ? LeftLeg
                    : part.bone == RightFoot ? LeftFoot
                                             : part.bone;
        part.center.x *= -1;
        // Mirroring keeps the turn about x and reverses those about y and z: a brow at x 0.125
        // turned by {0, 22, 24} gets its twin at -0.125 with {0, -22, -24}.
        part.turn *= Vec3(1, -1, -1);
    }
    return right + left;
}

/// What covers the skull has the same middle, and so is always painted over it.
Part Scalp(float size, float tilt, const char* tone) {
    // The tilt leans the dome backwards, which lifts its rim off the forehead and lowers it at the
    // neck. The hair of the face has size 0.68; gear that is to cover it needs more, and takes
    // 0.71 to 0.74.
    return {Head, Kind::Dome, Vec3(0), Vec3(size), tone, {-tilt, 0, 0}};
}

// These go into the head pieces, so that arms, hands and legs share the skin's material. The ball
// at -0.47 is the hand, just where the skeleton hangs the prop.
const Parts limbs = BothSides({{RightArm, Kind::Tube, {0, -0.29f, 0}, {0.115f, 0.26f, 0.115f}},
                               {RightArm, Kind::Ball, {0, -0.47f, 0}, Vec3(0.17f)},
                               {RightLeg, Kind::Tube, {0, -0.37f, 0}, {0.14f, 0.24f, 0.14f}}});

// Parts of different moods overlap, such as `Smile`, `Gloom` and `Gasp` at the mouth, and rely on
// their tones to be hidden in turn. What lies on top is placed further forward: the white of an
// eye at z 0.26, the pupil at 0.285, the gleam at 0.305. Two `Daze` bars, turned by 45 and -45
// degrees, make a cross on each eye.
const Parts face = Parts{{Head, Kind::Ball, Vec3(0), {0.66f, 0.62f, 0.62f}},
                         Scalp(0.68f, 32, Trim),
                         {Head, Kind::Ball, {0, -0.07f, 0.31f}, {0.07f, 0.05f, 0.05f}, Blush},
                         {Head, Kind::Dome, {0, -0.135f, 0.265f}, {0.17f, 0.17f, 0.03f}, Smile, {30, 0, 180}},
                         {Head, Kind::Dome, {0, -0.138f, 0.275f}, {0.13f, 0.06f, 0.02f}, Teeth, {30, 0, 180}},
                         {Head, Kind::Dome, {0, -0.2f, 0.245f}, {0.15f, 0.12f, 0.03f}, Gloom, {36, 0, 0}},
                         {Head, Kind::Ball, {0, -0.17f, 0.265f}, {0.11f, 0.12f, 0.03f}, Gasp, {28, 0, 0}}} +
                   BothSides({{Head, Kind::Ball, {0.33f, -0.04f, -0.02f}, {0.08f, 0.14f, 0.1f}},
                              {Head, Kind::Ball, {0.12f, 0.01f, 0.26f}, {0.14f, 0.16f, 0.04f}, Light, {0, 22, 0}},
                              {Head, Kind::Ball, {0.118f, 0.008f, 0.285f}, {0.085f, 0.105f, 0.03f}, Pupil, {0, 22, 0}},
                              {Head, Kind::Ball, {0.12f, 0.01f, 0.29f}, {0.12f, 0.028f, 0.02f}, Daze, {0, 22, 45}},
                              {Head, Kind::Ball, {0.12f, 0.01f, 0.29f}, {0.12f, 0.028f, 0.02f}, Daze, {0, 22, -45}},
                              {Head, Kind::Ball, {0.13f, 0.032f, 0.305f}, Vec3(0.03f), Gleam},
                              {Head, Kind::Ball, {0.2f, -0.11f, 0.2f}, {0.1f, 0.06f, 0.02f}, Blush, {0, 40, 0}},
                              {Head, Kind::Ball, {0.125f, 0.13f, 0.262f}, {0.13f, 0.032f, 0.03f}, Frown, {0, 22, 24}},
                              {Head, Kind::Ball, {0.115f, 0.095f, 0.275f}, {0.15f, 0.04f, 0.03f}, Grief, {0, 22, -26}},
                              {Head, Kind::Ball, {0.125f, 0.155f, 0.25f}, {0.12f, 0.03f, 0.03f}, Gasp, {0, 22, -8}}});

const Parts brows = BothSides({{Head, Kind::Ball, {0.125f, 0.115f, 0.26f}, {0.13f, 0.03f, 0.03f}, Brow, {0, 22, -8}}});
// This head has no part in the `Brow` tone and so shows no brows when happy. The small strokes by
// the eyes are `Dark`, which `ShowMood` leaves alone, so they stay whatever the mood.
const Parts braids = BothSides({{Head, Kind::Ball, {0.34f, -0.14f, -0.13f}, Vec3(0.2f), Trim},
                                {Head, Kind::Ball, {0.39f, -0.28f, -0.13f}, Vec3(0.15f), Trim},
                                {Head, Kind::Ball, {0.19f, 0.075f, 0.25f}, {0.07f, 0.02f, 0.02f}, Dark, {0, 30, 35}}});

const Parts tuft = Parts{{Head, Kind::Cone, {0, 0.39f, 0.1f}, {0.22f, 0.24f, 0.22f}, Main, {25, 0, 0}}} +
                   BothSides({{Head, Kind::Cone, {0.15f, 0.35f, 0.04f}, {0.2f, 0.2f, 0.2f}, Main, {15, 0, -30}}});
const Parts bun = {{Head, Kind::Ball, {0, 0.4f, -0.1f}, Vec3(0.28f)}};

const Parts cap = {Scalp(0.71f, 28, Main),
                   {Head, Kind::Ball, {0, 0.215f, 0.31f}, {0.5f, 0.06f, 0.3f}, Trim, {2, 0, 0}},
                   {Head, Kind::Ball, {0, 0.32f, -0.16f}, Vec3(0.08f), Trim}};
const Parts owlHood =
    Parts{Scalp(0.74f, 30, Main), {Head, Kind::Cone, {0, 0.19f, 0.36f}, {0.1f, 0.12f, 0.08f}, Trim, {160, 0, 0}}} +
    BothSides({{Head, Kind::Cone, {0.24f, 0.37f, -0.02f}, {0.18f, 0.24f, 0.14f}, Main, {0, 0, -28}},
               {Head, Kind::Ball, {0.11f, 0.27f, 0.23f}, Vec3(0.13f), Trim},
               {Head, Kind::Ball, {0.115f, 0.28f, 0.28f}, Vec3(0.06f), Dark}});

const Parts foxEars =
    Parts{Scalp(0.71f, 34, Main)} +
    BothSides({{Head, Kind::Cone, {0.23f, 0.4f, 0}, {0.24f, 0.34f, 0.12f}, Main, {0, 0, -22}},
               {Head, Kind::Cone, {0.225f, 0.37f, 0.05f}, {0.14f, 0.22f, 0.06f}, Light, {0, 0, -22}}});
const Parts beanie = {Scalp(0.74f, 24, Main),
                      {Head, Kind::Ball, {0, 0.24f, 0.29f}, {0.3f, 0.1f, 0.06f}, Trim, {-30, 0, 0}},
                      {Head, Kind::Ball, {0, 0.42f, -0.1f}, Vec3(0.2f), Trim}};
const Parts tigerHood =
    Parts{Scalp(0.73f, 30, Main), {Head, Kind::Ball, {0, 0.335f, 0.14f}, {0.05f, 0.04f, 0.17f}, Dark, {22, 0, 0}}} +
    BothSides({{Head, Kind::Ball, {0.27f, 0.31f, -0.02f}, {0.2f, 0.2f, 0.1f}, Main},
               {Head, Kind::Ball, {0.27f, 0.31f, 0.03f}, {0.12f, 0.12f, 0.05f}, Light},
               {Head, Kind::Ball, {0.1f, 0.325f, 0.13f}, {0.04f, 0.04f, 0.14f}, Dark, {22, 0, 0}}});
const Parts horns = Parts{Scalp(0.73f, 30, Main),
                          {Head, Kind::Cone, {0, 0.41f, 0.06f}, {0.1f, 0.16f, 0.14f}, Trim, {10, 0, 0}},
                          {Head, Kind::Cone, {0, 0.39f, -0.12f}, {0.1f, 0.16f, 0.14f}, Trim, {-20, 0, 0}},
                          {Head, Kind::Cone, {0, 0.27f, -0.27f}, {0.1f, 0.16f, 0.14f}, Trim, {-50, 0, 0}}} +
                    BothSides({{Head, Kind::Cone, {0.27f, 0.37f, 0.02f}, {0.13f, 0.34f, 0.13f}, Light, {-12, 0, -38}}});

// `shorts` is the tone of the trousers, so one cut serves several looks: `Trim` for the base body,
// `Light` for the sun shirt, and `Dark` in `Figure`, which finds the trousers by it. Sleeves and
// trouser legs reach over the ends of the limbs' tubes and hide them.
Parts Clothes(const char* shorts) {
    return Parts{{Spine, Kind::Tube, {0, 0.22f, 0}, {0.5f, 0.36f, 0.36f}},
                 {Spine, Kind::Dome, {0, 0.39f, 0}, {0.5f, 0.3f, 0.36f}},
                 {Spine, Kind::Tube, {0, -0.02f, 0}, {0.49f, 0.13f, 0.35f}, shorts}} +
           BothSides({{RightArm, Kind::Ball, Vec3(0), Vec3(0.19f)},
                      {RightArm, Kind::Tube, {0, -0.07f, 0}, {0.18f, 0.14f, 0.18f}},
                      {RightArm, Kind::Tube, {0, -0.155f, 0}, {0.18f, 0.035f, 0.18f}, Trim},
                      {RightLeg, Kind::Tube, {0, -0.14f, 0}, {0.235f, 0.23f, 0.26f}, shorts}});
}

const Parts sunBadge = {{Spine, Kind::Ball, {0, 0.28f, 0.17f}, {0.2f, 0.2f, 0.02f}, Trim},
                        {Spine, Kind::Ball, {0, 0.28f, 0.19f}, {0.11f, 0.11f, 0.02f}, Light},
                        {Spine, Kind::Ball, {0, 0.27f, -0.17f}, {0.22f, 0.22f, 0.02f}, Trim}};
const Parts owlBreast = {{Spine, Kind::Ball, {0, 0.24f, 0.16f}, {0.28f, 0.32f, 0.03f}, Light},
                         {Spine, Kind::Cone, {0, 0.03f, -0.25f}, {0.26f, 0.28f, 0.06f}, Trim, {-130, 0, 0}}};

const Parts foxTail = {{Spine, Kind::Ball, {0, 0.26f, 0.16f}, {0.26f, 0.3f, 0.03f}, Light},
                       {Spine, Kind::Ball, {0.05f, 0.02f, -0.31f}, {0.2f, 0.2f, 0.42f}, Main, {35, 0, 0}},
                       {Spine, Kind::Ball, {0.08f, 0.13f, -0.48f}, {0.15f, 0.15f, 0.2f}, Light, {35, 0, 0}}};
const Parts furCollar = {{Spine, Kind::Ring, {0, 0.46f, 0}, {0.42f, 0.12f, 0.36f}, Light},
                         {Spine, Kind::Tube, {0, 0.2f, 0.175f}, {0.03f, 0.34f, 0.02f}, Light},
                         {Spine, Kind::Ball, {0.11f, 0.3f, 0.165f}, {0.09f, 0.09f, 0.02f}, Light}};
const Parts stripes = Parts{{Spine, Kind::Ball, {0, 0.25f, 0.16f}, {0.24f, 0.32f, 0.03f}, Light},
                            {Spine, Kind::Tube, {0, 0.0f, -0.24f}, {0.07f, 0.34f, 0.07f}, Main, {-55, 0, 0}}} +
                      BothSides({{Spine, Kind::Ball, {0.205f, 0.33f, 0.09f}, {0.1f, 0.035f, 0.05f}, Dark, {0, 40, 0}},
                                 {Spine, Kind::Ball, {0.215f, 0.24f, 0.09f}, {0.1f, 0.035f, 0.05f}, Dark, {0, 40, 0}},
                                 {Spine, Kind::Ball, {0.205f, 0.15f, 0.09f}, {0.1f, 0.035f, 0.05f}, Dark, {0, 40, 0}}});
const Parts scales = {{Spine, Kind::Ball, {0, 0.34f, 0.15f}, {0.26f, 0.09f, 0.07f}, Trim},
                      {Spine, Kind::Ball, {0, 0.25f, 0.155f}, {0.24f, 0.09f, 0.07f}, Trim},
                      {Spine, Kind::Ball, {0, 0.16f, 0.155f}, {0.22f, 0.09f, 0.07f}, Trim},
                      {Spine, Kind::Cone, {0, 0.36f, -0.22f}, {0.1f, 0.16f, 0.12f}, Trim, {-70, 0, 0}},
                      {Spine, Kind::Cone, {0, 0.2f, -0.23f}, {0.1f, 0.16f, 0.12f}, Trim, {-80, 0, 0}},
                      {Spine, Kind::Cone, {0, -0.02f, -0.32f}, {0.2f, 0.42f, 0.2f}, Main, {-110, 0, 0}}};

// A turn of 90 degrees lays the cones flat with their tips ahead. They sit at the front edge of
// the shoe, so they are meant to be added to `Shoes`.
const Parts claws =
    BothSides({{RightFoot, Kind::Cone, {0.06f, -0.02f, 0.25f}, {0.05f, 0.1f, 0.05f}, Light, {90, 0, 0}},
               {RightFoot, Kind::Cone, {0, -0.02f, 0.27f}, {0.05f, 0.1f, 0.05f}, Light, {90, 0, 0}},
               {RightFoot, Kind::Cone, {-0.06f, -0.02f, 0.25f}, {0.05f, 0.1f, 0.05f}, Light, {90, 0, 0}}});

// Places count from the ankle, which stands 0.06 above the ground (0.72 for the hips less 0.66).
// The sole, 0.08 high around -0.025, reaches down to about -0.065 and so meets the ground.
Parts Shoes(const char* shaft) {
    return BothSides({{RightFoot, Kind::Ball, {0, -0.025f, 0.06f}, {0.23f, 0.08f, 0.38f}, Light},
                      {RightFoot, Kind::Dome, {0, -0.015f, 0.06f}, {0.22f, 0.3f, 0.36f}},
                      {RightFoot, Kind::Tube, {0, 0.13f, 0}, {0.155f, 0.1f, 0.155f}, shaft}});
}

// Props have no skeleton, so `Root` merely stands for the object itself, with the handle at its
// origin and the head up along y. The ring lies flat by itself; 90 degrees about x stand it up,
// and its 0.56 along z becomes the height around strings of 0.5.
const Parts racket = {{Root, Kind::Tube, {0, 0.06f, 0}, {0.055f, 0.26f, 0.055f}, Trim},
                      {Root, Kind::Tube, {0, 0.26f, 0}, {0.04f, 0.16f, 0.04f}},
                      {Root, Kind::Ball, {0, 0.6f, 0}, {0.38f, 0.5f, 0.01f}, Gauze},
                      {Root, Kind::Ring, {0, 0.6f, 0}, {0.44f, 0.05f, 0.56f}, Main, {90, 0, 0}}};
const Parts crown = Parts{{Root, Kind::Tube, {0, 0.04f, 0}, {0.3f, 0.1f, 0.3f}},
                          {Root, Kind::Cone, {0, 0.16f, 0.11f}, {0.1f, 0.15f, 0.08f}},
                          {Root, Kind::Ball, {0, 0.05f, 0.16f}, Vec3(0.06f), Trim}} +
                    BothSides({{Root, Kind::Cone, {0.11f, 0.16f, -0.02f}, {0.09f, 0.15f, 0.1f}}});

// Colours.

struct Dye {
    /// The ending of the material's name.
    const char* id;
    // What `light` colours depends on the piece: on the sun shirt it is the trousers, so the first
    // dye leaves them white and `guestShirt` makes them navy.
    Color main, trim, light{1, 1, 1};
};

constexpr Color tan{0.98f, 0.76f, 0.58f}, brown{0.62f, 0.41f, 0.28f}, chestnut{0.45f, 0.25f, 0.13f},
    plum{0.24f, 0.12f, 0.22f}, yellow{1, 0.82f, 0.16f}, orange{1, 0.45f, 0.16f}, violet{0.5f, 0.32f, 0.88f},
    night{0.2f, 0.16f, 0.42f}, white{1, 1, 1}, red{0.93f, 0.26f, 0.28f}, teal{0.1f, 0.74f, 0.7f},
    ink{0.13f, 0.09f, 0.14f}, fair{1, 0.85f, 0.74f}, olive{0.8f, 0.6f, 0.42f}, silver{0.82f, 0.82f, 0.86f},
    blue{0.25f, 0.45f, 0.85f}, navy{0.16f, 0.19f, 0.48f}, cocoa{0.42f, 0.27f, 0.19f}, mint{0.36f, 0.82f, 0.55f},
    rose{0.95f, 0.45f, 0.66f}, rust{0.9f, 0.42f, 0.15f}, ice{0.62f, 0.86f, 0.98f}, amber{1, 0.62f, 0.13f},
    jade{0.1f, 0.55f, 0.36f}, gold{1, 0.78f, 0.25f};

// On a head `trim` is the hair on the skull and the brows. `hairs` repeats it under the same
// number, as 0003 with orange in both, so that a tuft or bun matches the skull if both take the
// same number.
const std::vector<Dye> skins = {{"0001", tan, chestnut}, {"0002", brown, plum}, {"0003", fair, orange},
                                {"0004", olive, silver}, {"0005", tan, blue},   {"0006", cocoa, yellow},
                                {"0007", fair, rose}};
const std::vector<Dye> hairs = {{"0001", chestnut, chestnut}, {"0002", plum, plum}, {"0003", orange, orange},
                                {"0004", silver, silver},     {"0005", blue, blue}, {"0006", yellow, yellow},
                                {"0007", rose, rose}};
const std::vector<Dye> ownClothes = {{"0001", red, night},  {"0002", teal, night}, {"0003", white, red},
                                     {"0004", red, ink},    {"0005", blue, white}, {"0006", mint, ink},
                                     {"0007", navy, yellow}};

/// What opponents wear of the plain kit, so that one sees at once who is who.
const Dye guestCap{"guest", red, white}, guestShirt{"guest", red, white, navy}, guestShoes{"guest", white, red, navy};

// Sets the tones that parts can name, whether or not this item has such parts, so that one palette
// serves gear, faces and props alike. The brow takes the trim, and with it the colour of the hair.
std::shared_ptr<Material> MakeMaterial(const char* item, const Dye& dye) {
    auto material = std::make_shared<Material>(fmt::format("{} {}", item, dye.id));
    material->SetColor(dye.main);
    material->Set(Trim, dye.trim);
    material->Set(Light, dye.light);
    material->Set(Dark, ink);
    // Three tenths of the way from the main colour to red, so that cheeks and nose follow the
    // skin: tan {0.98, 0.76, 0.58} gives about {0.97, 0.61, 0.49}.
    material->Set(Blush, Lerp(dye.main, red, 0.3f));
    material->Set(Gauze, white.WithAlpha(0.45f));
    material->Set(Smile, ink);
    material->Set(Teeth, white);
    material->Set(Brow, dye.trim);
    material->Set(Pupil, ink);
    material->Set(Gleam, white);
    // Clear at first, which makes a new face happy; `PlainPose` counts on that. The ink underneath
    // stays, so `ShowMood` has only to raise the alpha.
    for (const char* tone : {Grief, Gloom, Frown, Gasp, Daze}) material->Set(tone, ink.WithAlpha(0));
    return material;
}

// What there is.

struct Piece {
    // Names the mesh and both scene objects, and gives the address of the template. A head's id
    // has to end in `_head`, or `FindFace` passes it by.
    const char* id;
    GearLocation location;
    Parts parts;
    // At least one, as the renderer starts with the first. The whole list is handed to the
    // `CharacterPiece`.
    std::vector<Dye> dyes;
};

// This table copies the lists when the program starts. Constants in a file are initialised from
// top to bottom, so the lists and dyes it uses have to stay above it.
const Piece pieces[] = {
    {"base_head", GearLocation::Head, face + brows + limbs, skins},
    {"braided_head", GearLocation::Head, face + braids + limbs, skins},
    {"base_hair", GearLocation::HeadAccessories, tuft, hairs},
    {"bun_hair", GearLocation::HeadAccessories, bun, hairs},
    {"base_body", GearLocation::Body, Clothes(Trim), ownClothes},
    {"base_hands_feet", GearLocation::Feet, Shoes(Light), ownClothes},
    {"sun_visor", GearLocation::HeadAccessories, cap, {{"sun_visor", yellow, orange}, guestCap}},
    {"sun_shirt", GearLocation::Body, Clothes(Light) + sunBadge, {{"sun_shirt", yellow, orange}, guestShirt}},
    {"sun_shoes", GearLocation::Feet, Shoes(Light), {{"sun_shoes", orange, yellow}, guestShoes}},
    {"owl_hood", GearLocation::HeadAccessories, owlHood, {{"owl_hood", violet, yellow}}},
    {"owl_coat", GearLocation::Body, Clothes(Trim) + owlBreast, {{"owl_coat", violet, night}}},
    {"owl_boots", GearLocation::Feet, Shoes(Trim), {{"owl_boots", violet, yellow}}},
    {"fox_ears", GearLocation::HeadAccessories, foxEars, {{"fox_ears", rust, ink}}},
    {"fox_jacket", GearLocation::Body, Clothes(Trim) + foxTail, {{"fox_jacket", rust, chestnut}}},
    {"fox_sneakers", GearLocation::Feet, Shoes(Trim), {{"fox_sneakers", rust, chestnut}}},
    {"ice_beanie", GearLocation::HeadAccessories, beanie, {{"ice_beanie", ice, blue}}},
    {"ice_parka", GearLocation::Body, Clothes(Trim) + furCollar, {{"ice_parka", ice, blue}}},
    {"ice_boots", GearLocation::Feet, Shoes(Light), {{"ice_boots", blue, ice}}},
    {"tiger_hood", GearLocation::HeadAccessories, tigerHood, {{"tiger_hood", amber, ink}}},
    {"tiger_vest", GearLocation::Body, Clothes(Trim) + stripes, {{"tiger_vest", amber, ink}}},
    {"tiger_paws", GearLocation::Feet, Shoes(Trim) + claws, {{"tiger_paws", amber, ink}}},
    {"dragon_horns", GearLocation::HeadAccessories, horns, {{"dragon_horns", jade, gold}}},
    {"dragon_armor", GearLocation::Body, Clothes(Trim) + scales, {{"dragon_armor", jade, gold}}},
    {"dragon_claws", GearLocation::Feet, Shoes(Trim) + claws, {{"dragon_claws", jade, gold}}},
};

struct Prop {
    // A reference, as seven rackets share one shape and differ in their dye, which also carries
    // the prop's id.
    const Parts& parts;
    Dye dye;
};

const Prop props[] = {{racket, {"plain_racket", white, ink}},  {racket, {"sun_racket", orange, white}},
                      {racket, {"owl_racket", yellow, night}}, {racket, {"fox_racket", rust, white}},
                      {racket, {"ice_racket", ice, blue}},     {racket, {"tiger_racket", amber, ink}},
                      {racket, {"dragon_racket", jade, gold}}, {crown, {"foundersCrown", yellow, red}}};

std::shared_ptr<Mesh> MakeMesh(const char* name, const Parts& parts) {
    auto mesh = std::make_shared<Mesh>(name);
    // The bone goes in as its number, which has to agree with the list of paths that `MakePiece`
    // gives to the `CharacterPiece`.
    for (const auto& [bone, kind, center, size, tone, turn] : parts)
        mesh->solids.push_back(
            {.kind = kind, .center = center, .size = size, .turn = turn, .tone = tone, .bone = size_t(bone)});
    return mesh;
}

Ref<SceneObject> MakePiece(const Piece& piece) {
    std::vector<std::shared_ptr<Material>> materials;
    for (const Dye& dye : piece.dyes) materials.push_back(MakeMaterial(piece.id, dye));

    auto object = SceneObject::Make(piece.id);
    auto item = object->Add<GearSlotItem>([&](GearSlotItem& added) { added.gearLocation = piece.location; });
    // The child has the same name as the item and carries the renderer; it is this name that
    // `FindFace` checks.
    auto shown = SceneObject::Make(piece.id, object);
    shown->Add<SkinnedMeshRenderer>([&](SkinnedMeshRenderer& renderer) {
        renderer.mesh = MakeMesh(piece.id, piece.parts);
        renderer.materials = {materials.front()};
    });
    shown->Add<CharacterPiece>([&](CharacterPiece& added) {
        added.Setup(PlainSkeleton::Paths()[Root], PlainSkeleton::Paths(), {}, {}, materials);
    });
    item->Reset();
    return object;
}

Ref<SceneObject> MakeProp(const Prop& prop) {
    auto object = SceneObject::Make(prop.dye.id);
    object->Add<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.mesh = MakeMesh(prop.dye.id, prop.parts);
        renderer.materials = {MakeMaterial("prop", prop.dye)};
    });
    return object;
}

}

// Joins a whole champ in base clothes into one mesh with four material slots. `add` works on fresh
// solids from `MakeMesh`, so changing slot and tone here leaves the gear's own lists alone.
std::shared_ptr<Mesh> PlainWardrobe::Figure() {
    constexpr size_t trousers = 0, shirt = 1, skin = 2, shoes = 3;
    auto figure = std::make_shared<Mesh>("Figure");
    auto add = [&](const Parts& parts, size_t slot) {
        auto mesh = MakeMesh("", parts);
        for (Solid& solid : mesh->solids) {
            // `Clothes(Dark)` marks the trousers by their tone, as no other part of the clothes
            // has it. They move to slot 0 and take `Main` there, so that the main colour of that
            // slot's material is theirs.
            bool isTrousers = slot == shirt && solid.tone == Dark;
            solid.slot = isTrousers ? trousers : slot;
            if (isTrousers) solid.tone = Main;
            figure->solids.push_back(solid);
        }
    };
    add(face + brows + limbs, skin);
    add(Clothes(Dark), shirt);
    add(Shoes(Light), shoes);
    return figure;
}

std::shared_ptr<Mesh> PlainWardrobe::MeshOf(std::string_view id) {
    for (const Piece& piece : pieces)
        if (id == piece.id) return MakeMesh(piece.id, piece.parts);
    for (const Prop& prop : props)
        if (id == prop.dye.id) return MakeMesh(prop.dye.id, prop.parts);
    return nullptr;
}

std::shared_ptr<Material> PlainWardrobe::MakeMaterial(Color main, Color trim) {
    // The namespace is spelled out because the member of the same name hides the function above.
    // `light` stays at its white default.
    return character::MakeMaterial("figure", {"", main, trim});
}

Ref<Renderer> PlainWardrobe::FindFace(const SceneObject& champ) {
    // Materials made above have the `Daze` tone even for shirts and shoes, so the name has to tell
    // which one is the face. The tone in turn rules out heads whose material lacks it. No match
    // gives an empty reference.
    for (const auto& piece : champ.GetAllInChildren<SkinnedMeshRenderer>())
        if (!piece->materials.empty() && piece->materials.front() && piece->materials.front()->Has(Daze) &&
            piece->Owner().name.ends_with("_head"))
            return piece;
    return {};
}

void PlainWardrobe::ShowMood(Renderer& face, Mood mood) {
    // Tones that a mood does not list are hidden. A mood needs a row here, since `at` throws for
    // one without.
    static const std::map<Mood, std::vector<std::string_view>> shown{{Mood::Happy, {Smile, Teeth, Brow, Pupil, Gleam}},
                                                                     {Mood::Sad, {Gloom, Grief, Pupil, Gleam}},
                                                                     {Mood::Angry, {Gloom, Frown, Pupil, Gleam}},
                                                                     {Mood::Surprised, {Gasp, Pupil, Gleam}},
                                                                     {Mood::Dizzy, {Gloom, Grief, Daze}}};
    for (const char* tone : {Smile, Teeth, Brow, Grief, Gloom, Frown, Gasp, Pupil, Gleam, Daze}) {
        // The colour is read from the material but written to the renderer's own values, so the
        // material itself keeps its happy state. Alpha becomes 1 if the mood lists the tone, else
        // 0: `Dizzy` gives `Daze` 1 and `Pupil` 0.
        Color color = face.materials.front()->Get<Color>(tone);
        face.values.Set(tone, color.WithAlpha(std::ranges::count(shown.at(mood), tone) > 0));
    }
}

void PlainWardrobe::Register() {
    // The makers keep references to the entries, which works because both tables last as long as
    // the program; a local copy would be gone by the time a maker runs later.
    for (const Piece& piece : pieces)
        Templates::Register(GearItems::AddressOf(piece.id), [&piece] { return MakePiece(piece); });
    for (const Prop& prop : props)
        Templates::Register(fmt::format("Prop/{}", prop.dye.id), [&prop] { return MakeProp(prop); });
}

}
