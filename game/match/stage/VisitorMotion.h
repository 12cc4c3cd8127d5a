#pragma once

#include "engine/animation/MeshAnimator.h"
#include "game/Namespaces.h"

namespace match {

/// Lets a visitor jump for joy, sink down or sway a little, by the number that its mesh animator plays.
class VisitorMotion : public Component {
public:
    void OnCreated() override { figure_ = Get<MeshAnimator>(); }
    void OnFrame() override;

private:
    Ref<MeshAnimator> figure_;
};

}
