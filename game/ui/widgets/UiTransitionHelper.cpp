/*
 * Sends each move through Run, which sets a shared flag, fires the started event and starts the
 * tween. The end is reported either by the tween's completion or by a routine that waits for it,
 * whichever is first. The public methods differ only in the tween they hand over.
 */
#include "game/ui/widgets/UiTransitionHelper.h"

#include "engine/tween/Tween.h"

namespace ui {

namespace {

using Move = TweenHandle(const Movable& object, float to, double seconds);

void End(const std::shared_ptr<bool>& ended) {
    // The completion callback and the waiting routine both come here for the same move; the
    // exchange lets only the first of them report the end.
    if (std::exchange(*ended, true)) return;
    UiTransitionHelper::IsInTransition = false;
    (*UiTransitionHelper::OnTweenAnimationCompletedEvent)();
}

/// A move that is killed, or whose object is destroyed, tells nobody by itself.
Routine EndWith(TweenHandle tween, std::shared_ptr<bool> ended) {
    co_await tween;
    End(ended);
}

void Run(Move& move, const Ref<SceneObject>& object, float endValue, float duration,
         UiTransitionHelper::Callback onMoveComplete) {
    UiTransitionHelper::IsInTransition = true;
    (*UiTransitionHelper::OnTweenAnimationStartedEvent)();
    Tween::Complete(object);
    // Each move has its own mark, held by both the callback and the routine, since they outlive
    // this call.
    auto ended = std::make_shared<bool>(false);
    TweenHandle tween = move(object, endValue, duration);
    tween.OnComplete([ended, onMoveComplete = std::move(onMoveComplete)] {
        // The caller's function runs before End tells the listeners. A killed move skips it, and
        // then only the routine reports the end.
        if (onMoveComplete) onMoveComplete();
        End(ended);
    });
    // The routine is started apart from the moved object, whose destruction is one of the ends it
    // has to report.
    StartPersistent(EndWith(std::move(tween), ended));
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
