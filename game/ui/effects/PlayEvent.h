#pragma once

#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Lets a clip of the animator on its object raise an event that the template has bound.
class PlayEvent : public Component {
public:
    Event<> action;

    void PlayEventAction() { action(); }

    void OnCreated() override {
        if (auto animator = Get<Animator>()) animator->On("PlayEventAction", this, &PlayEvent::PlayEventAction);
    }
};

}
