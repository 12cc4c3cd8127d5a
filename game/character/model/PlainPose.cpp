#include "game/character/model/PlainPose.h"

#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"

namespace character {

void PlainPose::OnLateFrame() {
    auto animator = Get<engine::Animator>();
    const engine::AnimationClip* clip = animator ? animator->Clip() : nullptr;
    std::string_view now = clip ? std::string_view(clip->name) : "Stand";
    float at = animator ? animator->NormalizedTime() : 0, part = Clamp01(at);

    // Degrees: arms hang at 0, point ahead at -90 and up at -180.
    float stride = 0, left = -35, right = -55, turn = 0, lean = 6, rise = 0, open = 25;
    if (now == "Run") {
        stride = 40 * std::sin(2 * Pi * at);
        left = -40 - stride, lean = 12;
    } else if (now == "Release Hit") {
        turn = Lerp(70, -60, part * 2.2f), right = Lerp(-60, -110, part * 2.2f);
    } else if (now == "Serve" || now == "Overhead slam") {
        left = Lerp(-170, -30, part * 2), right = part < 0.45f ? -200 : Lerp(-200, -40, (part - 0.45f) * 5);
    } else if (now.starts_with("Dive")) {
        lean = 65 * std::sin(Pi * part), right = -130;
    } else if (now == "Win") {
        rise = 0.35f * std::abs(std::sin(3 * Pi * at)), left = right = -165;
    } else {
        rise = 0.02f * std::sin(2 * Pi * at);
    }
    if (animator && animator->GetBool("Forehand") && now != "Release Hit") turn = 65, right = -75, open = 60;

    auto bend = [&](const char* bone, Vec3 degrees) {
        if (auto found = Owner().Find(bone)) found->transform.SetLocalEuler(degrees);
    };
    if (auto hips = Owner().Find("Root/Hips")) hips->transform.SetLocalPosition({0, 0.85f + rise, 0});
    bend("Root/Hips/Spine", {lean, turn, 0});
    bend("Root/Hips/Spine/LeftArm", {left, 0, -open / 2});
    bend("Root/Hips/Spine/RightArm", {right, 0, open});
    bend("Root/Hips/LeftLeg", {stride, 0, -5});
    bend("Root/Hips/RightLeg", {-stride, 0, 5});
}

}
