/*
 * Shows a damage number and flies it to a health label. Start and end are both worked out in the
 * canvas's local space, then a tween moves the text between them. On arrival the caller's callback
 * runs first, then the text is hidden and its object destroyed half a second later.
 */
#include "game/match/hud/FlyingDamageText.h"

#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "game/ui/OptionalParts.h"

namespace match {

void FlyingDamageText::Initialize(Ref<SceneObject> champ, Ref<engine::Label> target, int damage,
                                  std::function<void()> onComplete) {
    Owner().SetActive(true);
    SetText(damageText, Fill("{0} DMG", damage));

    const Rect& canvas = Owner().GetInParents<Canvas>()->GetRect();
    // Used below as a local position, so the text's parent must share the canvas's frame.
    Vec3 end = canvas.Place().ToLocal(target->Place().Position());
    auto camera = Camera::Main();
    bool isSeen = champ && camera;
    // Without a champ or a main camera the start equals the end, and the text stands still for
    // flyTime, so onComplete still comes at the usual time.
    Place().SetLocalPosition(isSeen ? WorldToCanvasPosition(canvas, *camera, champ->transform.Position()) : end);
    Tween::MoveLocal(this, end, flyTime).Ease(flyAnimationCurve).OnComplete(WhileAlive(this, [this, onComplete] {
        if (onComplete) onComplete();
        Owner().SetActive(false);
        Destroy(Ref(&Owner()), 0.5);
    }));
}

Vec3 FlyingDamageText::WorldToCanvasPosition(const Rect& canvas, const Camera& camera, Vec3 position) {
    // Screen coordinates serve as world coordinates of the canvas here. Taking the canvas's own z
    // keeps the point in its plane.
    Vec3 local = canvas.Place().ToLocal(Vec3(Vec2(camera.WorldToScreen(position)), canvas.Place().Position().z));
    return {local.x, local.y, 0};
}

}
