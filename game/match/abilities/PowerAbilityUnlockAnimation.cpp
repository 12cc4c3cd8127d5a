/*
 * Presents a newly opened ability by cloning its button under the PowerAbilityUnlockHandler and
 * tweening the clone. CreateObject has to run first, because PlayAnimation moves the clone that it
 * leaves in powerAbility. The button itself stays where it is and is hidden or shown through
 * SetAlpha.
 */
#include "game/match/abilities/PowerAbilityUnlockAnimation.h"

#include "engine/scene/Clone.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "game/match/abilities/PowerAbilityUnlockHandler.h"

namespace match {

void PowerAbilityUnlockAnimation::SetAlpha(float alpha) { Owner().GetOrAdd<CanvasGroup>()->alpha = alpha; }

void PowerAbilityUnlockAnimation::CreateObject(Ref<SceneObject> objectToInstantiate) {
    // With both anchors in one point, as set below, sizeDelta is the whole size, so the button's
    // real size is needed.
    Vec2 size = objectToInstantiate->Get<Rect>()->Size();
    powerAbility = Clone(objectToInstantiate, &PowerAbilityUnlockHandler::Instance()->Owner(), [&](SceneObject& copy) {
        auto rect = copy.Get<Rect>();
        rect->anchorMin = rect->anchorMax = rect->pivot = {0.5f, 0.5f};
        rect->anchoredPosition = {0, 0};
        rect->sizeDelta = size;
        copy.transform.SetLocalRotation(Quat(1, 0, 0, 0));
        copy.transform.SetLocalScale(0.1f);
        // The queued button has alpha 0, and its copy would start out just as invisible.
        copy.GetOrAdd<CanvasGroup>()->alpha = 1;
        copy.SetActive(true);
    });
    CustomLogger::Log(PowerAbilityUnlockHandler::Tag, "creating object : " + GearSubType);
    CustomLogger::Log(PowerAbilityUnlockHandler::Tag,
                      Fill("objectToInstantiateRect size : ({0}, {1})", size.x, size.y));
}

void PowerAbilityUnlockAnimation::PlayAnimation(std::function<void()> callback) {
    // The copy has grown after 0.5 s, rests until 2.5 s and reaches this place at 3 s.
    Vec2 destination = PowerAbilityUnlockHandler::Instance()->GetDestination(GearSubType);
    TweenSequence()
        .Append(Tween::Scale(powerAbility, 2.3f, 0.5).Ease(Ease::OutBack))
        .AppendInterval(2)
        .Append(Tween::Scale(powerAbility, 1, 0.5))
        .Join(Tween::MoveAnchored(powerAbility, destination, 0.5))
        .OnComplete(WhileAlive(this, [this, callback = std::move(callback)] {
            // Held here so that Destroy gets this copy even if the callback sets powerAbility
            // anew.
            Ref<SceneObject> copy = powerAbility;
            if (callback) callback();
            Destroy(copy);
        }));
}

}
