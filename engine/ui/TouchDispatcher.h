#pragma once

#include <map>
#include <vector>

#include "engine/app/Global.h"
#include "engine/input/Touch.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

/// Brings what the fingers do to the widgets of one app, at the beginning of every frame.
class TouchDispatcher {
public:
    /// How many pixels a finger may wander before its tap becomes a drag.
    static constexpr float DragThreshold = 10;

    TouchDispatcher();

    static inline Global<TouchDispatcher> Current;

private:
    struct Finger {
        PointerEvent event;
        /// Who heard the press.
        Ref<SceneObject> pressed;
        /// Who will be clicked, unless the finger ends elsewhere.
        Ref<SceneObject> clicked;
        /// Who follows a drag.
        Ref<SceneObject> dragged;
        /// The touched object and all above.
        std::vector<Ref<SceneObject>> entered;
    };

    void Dispatch();
    void Press(Finger& finger);
    void Move(Finger& finger);
    void Release(Finger& finger);
    void Enter(Finger& finger, const Ref<SceneObject>& hit);

    std::map<int, Finger> fingers_;
};

}
