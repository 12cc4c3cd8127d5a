/*
 * Bends the bones of a champ frame by frame towards a pose chosen from the name and progress of
 * the clip that his animator plays. `PoseOf` picks a fixed pose or a row of them, `At` finds the
 * place in that row, and `Between` mixes the two neighbours. `OnFrame` turns the gaze straight
 * ahead; where it points by `OnLateFrame` is passed on to the head. `OnCreated` must have gathered
 * the bones before either runs.
 */
#include "game/character/model/PlainPose.h"

#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"
#include "game/character/model/PlainWardrobe.h"

namespace character {

namespace {

using enum PlainSkeleton::Bone;

/// In degrees. An arm is lifted ahead (90 points forward, 180 up) and then spread aside.
struct Pose {
    Vec2 left{15, 14}, right{25, 18};
    /// Tips the racket away from the champ: at 100 it prolongs the arm.
    float wrist = 0;
    /// Of the upper body: forward, and to the right.
    float lean = 0, twist = 0;
    /// The right leg is so far ahead, the left one behind.
    float stride = 0;
    float nod = 0;
    /// Of the whole champ: metres above the ground, forward and around itself.
    float rise = 0, fall = 0, spin = 0;
    /// From a half on the face shows it.
    float grief = 0;
};

// The braces fill `Pose` by position, so the values keep the order of its fields. A new field
// needs its place here too, or poses taken from a move have only its default.
Pose Between(const Pose& a, const Pose& b, float t) {
    auto mix = [&](auto member) { return glm::mix(a.*member, b.*member, t); };
    return {mix(&Pose::left),  mix(&Pose::right),  mix(&Pose::wrist), mix(&Pose::lean),
            mix(&Pose::twist), mix(&Pose::stride), mix(&Pose::nod),   mix(&Pose::rise),
            mix(&Pose::fall),  mix(&Pose::spin),   mix(&Pose::grief)};
}

const Pose easy, breathing{.left = {17, 18}, .right = {29, 21}, .rise = 0.015f};
const Pose ready{.left = {35, 18}, .right = {50, 18}, .lean = 10};
const Pose bouncing{.left = {40, 22}, .right = {56, 22}, .lean = 7, .rise = 0.04f};
const Pose rightStep{.left = {60, 12}, .right = {0, 22}, .lean = 14, .stride = 42};
const Pose leftStep{.left = {-35, 12}, .right = {65, 22}, .lean = 14, .stride = -42};
const Pose flying{.left = {15, 12}, .right = {35, 22}, .lean = 14, .rise = 0.09f};
const Pose woundUp{.left = {70, 10}, .right = {5, 75}, .wrist = 55, .lean = 8, .twist = 60, .stride = -15};
const Pose striking{.left = {20, 35}, .right = {55, 65}, .wrist = 85, .lean = 10, .twist = -10, .stride = -15};
const Pose followingThrough{.left = {-15, 30}, .right = {115, 10}, .wrist = 50, .lean = 8, .twist = -60, .stride = 12};
const Pose tossing{.left = {165, 10}, .right = {200, 30}, .wrist = 30, .lean = -12, .twist = 35, .nod = -20};
const Pose smashing{.left = {50, 25}, .right = {165, 8}, .wrist = 95, .lean = 8, .rise = 0.25f};
const Pose smashed{.left = {-15, 25}, .right = {40, 0}, .wrist = 90, .lean = 28, .twist = -35, .stride = 22};
const Pose diving{
    .left = {120, 30}, .right = {150, 20}, .wrist = 95, .stride = 20, .nod = -30, .rise = 0.2f, .fall = 60};
const Pose cheering{.left = {10, 135}, .right = {10, 135}, .wrist = 85, .nod = -8};
const Pose leaping{.left = {10, 150}, .right = {10, 150}, .wrist = 85, .stride = 18, .nod = -12, .rise = 0.35f};
// Minus 360 looks just like 0 but lets the spin count up: `Spin` goes on to -180 and then 0, one
// whole turn in the first two of its seven steps.
const Pose takingOff{.left = {10, 135}, .right = {10, 135}, .wrist = 85, .spin = -360};
const Pose halfRound{.left = {0, 90}, .right = {0, 90}, .wrist = 85, .rise = 0.4f, .spin = -180};
const Pose drooping{.left = {12, 6}, .right = {-5, 8}, .wrist = 70, .lean = 16, .nod = 26};
const Pose sighing{.left = {14, 9}, .right = {-2, 11}, .wrist = 70, .lean = 12, .nod = 20};
const Pose mourning{.left = {12, 6}, .right = {-5, 8}, .wrist = 70, .lean = 12, .nod = 20, .grief = 1};
const Pose waving{.left = {10, 130}, .right = {30, 25}, .twist = -8};
const Pose saluting{.left = {10, 140}, .right = {55, 10}, .stride = 10, .nod = -8};
const Pose presenting{.left = {-10, 30}, .right = {75, 35}, .twist = 12};
const Pose explaining{.left = {70, 40}, .right = {35, 22}, .lean = 4, .twist = 8, .nod = 6};
const Pose insisting{.left = {45, 60}, .right = {50, 30}, .lean = -3, .twist = -6, .nod = -6};

/// The poses follow one another at equal distances from the start of a clip to its end.
using Move = std::vector<Pose>;

const Move running{rightStep, flying, leftStep, flying, rightStep};
const Move rejoicing{cheering, leaping, cheering, leaping, cheering, leaping, cheering};
const Move dive{ready, diving, diving, ready};

/// By how the clip's name begins.
const std::pair<std::string_view, Move> moves[] = {
    {"Idle", {easy, breathing, easy}},
    {"Sleep", {drooping, sighing, drooping}},
    {"Stand", {ready, bouncing, ready, bouncing, ready}},
    {"Talk", {easy, explaining, insisting, explaining, insisting, explaining, easy}},
    {"Run", running},
    {"Recruiting", {rightStep, leftStep, rightStep, leftStep, rightStep, leftStep, rightStep, leftStep, easy}},
    {"Release Hit", {woundUp, striking, followingThrough, followingThrough, ready}},
    {"Serve", {tossing, tossing, smashing, smashed, smashed, ready}},
    {"Overhead slam", {tossing, smashing, smashed, smashed, ready}},
    {"Dive", dive},
    {"Win", rejoicing},
    {"Lose", {ready, mourning, mourning, mourning}},
    {"NFT_Victory", rejoicing},
    {"NFT_Champ_Upgrade", rejoicing},
    {"Spin", {takingOff, halfRound, cheering, leaping, cheering, leaping, cheering, cheering}},
};

const Pose beaten{.left = {4, 5}, .right = {6, 10}, .wrist = 20, .lean = 5, .nod = 11, .grief = 1};
const Pose portraits[] = {easy, waving, presenting, saluting, ready};

Pose At(const Move& move, float part) {
    // Three poses have two gaps: at 0.75 the place is 1.5, halfway from the second pose to the
    // third. The very end gives 2, which the limit below turns into the second pose with a share
    // of 1. A move needs at least two poses, as `size() - 2` would wrap around for one.
    float place = part * static_cast<float>(move.size() - 1);
    size_t before = std::min(static_cast<size_t>(place), move.size() - 2);
    return Between(move[before], move[before + 1], place - static_cast<float>(before));
}

Pose PoseOf(const Animator& animator) {
    const AnimationClip* clip = animator.Clip();
    if (!clip) return easy;
    // Has to come before the test for the common beginning, which this name passes as well: its
    // last digit would then give portraits[0].
    if (clip->name == "NFT_ProfilePose10") return beaten;
    if (clip->name.starts_with("NFT_ProfilePose"))
        return portraits[static_cast<size_t>(clip->name.back() - '0') % std::size(portraits)];
    if (clip->name == "Stand" && animator.GetBool("Forehand")) return woundUp;
    // A looping clip goes round, so a time of 2.25 counts as 0.25; the others hold their last pose
    // once they are over.
    float time = animator.NormalizedTime(), part = clip->loop ? time - std::floor(time) : Clamp01(time);
    for (const auto& [name, move] : moves)
        if (clip->name.starts_with(name)) return At(move, part);
    return easy;
}

}

void PlainPose::OnCreated() {
    // `Bone()` looks bones up by their number in the enum, which works because the paths come in
    // that order. Clearing first keeps the numbers right if this runs again.
    bones_.clear();
    for (const std::string& path : PlainSkeleton::Paths()) bones_.push_back(Owner().Find(path));
    if (Ref<SceneObject> champ = Owner().Parent()) model_ = champ->Get<CharacterModel>();
}

// If nothing turns the gaze before the late frame, the head goes back to the middle rather than
// keep the last direction.
void PlainPose::OnFrame() { Bone(Gaze).SetLocalRotation({1, 0, 0, 0}); }

Vec3 PlainPose::Look() const {
    constexpr float farthestDown = 25, farthestAside = 65;
    Vec3 ahead = Bone(Gaze).LocalRotation() * Vec3(0, 0, 1);
    // A direction of (1, 0, 0) gives 90 degrees to the right, which is then cut to 65. Rounding
    // can take the height slightly beyond 1, where `asin` has no result, hence the clamp.
    Vec3 look = Vec3(-std::asin(std::clamp(ahead.y, -1.0f, 1.0f)), std::atan2(ahead.x, ahead.z), 0) / DegreesToRadians;
    return glm::clamp(look, Vec3(-farthestDown, -farthestAside, 0), Vec3(farthestDown, farthestAside, 0));
}

/// Bones take a moment to follow, which joins one clip to the next. A champ that holds still is there at once.
void PlainPose::OnLateFrame() {
    constexpr float followingPerSecond = 28, legsApart = 4;
    auto animator = Get<Animator>();
    if (!animator) return;
    Pose pose = PoseOf(*animator);
    // At 60 frames a second a bone goes 28/60, about 47%, of the remaining way. Frames longer than
    // 1/28 s would overshoot, so the share stops at 1.
    float share = animator->speed > 0 ? Clamp01(followingPerSecond * Time().FrameTime()) : 1;
    auto bend = [&](PlainSkeleton::Bone bone, Vec3 degrees) {
        Bone(bone).SetLocalRotation(Slerp(Bone(bone).LocalRotation(), FromEuler(degrees), share));
    };
    Bone(Root).SetLocalPosition(Lerp(Bone(Root).LocalPosition(), Vec3(0, pose.rise, 0), share));
    bend(Root, {pose.fall, pose.spin, 0});
    bend(Spine, {pose.lean, pose.twist, 0});
    // Gaze and head hang from the spine at the same spot, so the turn of one fits the other. The
    // nod is added after the look is limited and can exceed that limit.
    bend(Head, Look() + Vec3(pose.nod, 0, 0));
    // Arms hang down along -y. A negative turn about x swings them ahead, and the spread about z
    // has opposite signs so that both go outwards.
    bend(LeftArm, {-pose.left.x, 0, -pose.left.y});
    bend(RightArm, {-pose.right.x, 0, pose.right.y});
    bend(RightProp, PlainSkeleton::grip + Vec3(pose.wrist, 0, 0));
    auto expression = model_ ? ParseEnum<Mood>(model_->currentFaceExpression, {.anyCase = true}) : std::nullopt;
    // Grief wins over the model's wish. In `Lose` it rises from 0 to 1 over the first of three
    // steps, so the face turns sad after a sixth of the clip. Without a model or a valid
    // expression it is happy.
    ShowMood(pose.grief > 0.5f ? Mood::Sad : expression.value_or(Mood::Happy));
    bend(LeftLeg, {pose.stride, 0, -legsApart});
    bend(RightLeg, {-pose.stride, 0, legsApart});
}

/// A new face is a happy one.
void PlainPose::ShowMood(Mood mood) {
    if (!face_) {
        face_ = PlainWardrobe::FindFace(Owner());
        mood_ = Mood::Happy;
    }
    // `exchange` stores the new mood and hands back the old one, so the colours are written only
    // when the mood changes.
    if (face_ && std::exchange(mood_, mood) != mood) PlainWardrobe::ShowMood(*face_, mood);
}

}
