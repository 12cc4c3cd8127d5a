#pragma once

#include <functional>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Moves parts of a screen and tells when that begins and ends, so that others can keep still meanwhile. A new move of
/// the same object completes the one under way.
class UiTransitionHelper {
public:
    static inline Global<bool> IsInTransition;
    static inline Global<Event<>> OnTweenAnimationStartedEvent;
    static inline Global<Event<>> OnTweenAnimationCompletedEvent;

    using Callback = std::function<void()>;
    static void TweenLocalMoveHorizontal(Ref<SceneObject> object, float endValue, float duration,
                                         Callback onMoveComplete = nullptr);
    static void TweenLocalMoveVertical(Ref<SceneObject> object, float endValue, float duration,
                                       Callback onMoveComplete = nullptr);
    static void TweenMoveHorizontal(Ref<SceneObject> object, float endValue, float duration,
                                    Callback onMoveComplete = nullptr);
    static void TweenMoveVertical(Ref<SceneObject> object, float endValue, float duration,
                                  Callback onMoveComplete = nullptr);
};

}
