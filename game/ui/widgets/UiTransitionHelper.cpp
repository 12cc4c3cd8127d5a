#include "game/ui/widgets/UiTransitionHelper.h"

#include "engine/tween/Tween.h"

namespace ui {

namespace {

using Move = TweenHandle(const Movable& object, float to, double seconds);

void Run(Move& move, const Ref<SceneObject>& object, float endValue, float duration,
         UiTransitionHelper::Callback onMoveComplete) {
    UiTransitionHelper::IsInTransition = true;
    (*UiTransitionHelper::OnTweenAnimationStartedEvent)();
    Tween::Complete(object);
    move(object, endValue, duration).OnComplete([onMoveComplete = std::move(onMoveComplete)] {
        if (onMoveComplete) onMoveComplete();
        UiTransitionHelper::IsInTransition = false;
        (*UiTransitionHelper::OnTweenAnimationCompletedEvent)();
    });
}

}

void UiTransitionHelper::TweenLocalMoveHorizontal(Ref<SceneObject> object, float endValue, float duration,
                                                  Callback onMoveComplete) {
    Run(Tween::MoveLocalX, object, endValue, duration, std::move(onMoveComplete));
}
void UiTransitionHelper::TweenLocalMoveVertical(Ref<SceneObject> object, float endValue, float duration,
                                                Callback onMoveComplete) {
    Run(Tween::MoveLocalY, object, endValue, duration, std::move(onMoveComplete));
}
void UiTransitionHelper::TweenMoveHorizontal(Ref<SceneObject> object, float endValue, float duration,
                                             Callback onMoveComplete) {
    Run(Tween::MoveX, object, endValue, duration, std::move(onMoveComplete));
}
void UiTransitionHelper::TweenMoveVertical(Ref<SceneObject> object, float endValue, float duration,
                                           Callback onMoveComplete) {
    Run(Tween::MoveY, object, endValue, duration, std::move(onMoveComplete));
}

}
