#pragma once

#include "engine/app/Global.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// How a control colours its image in each state.
struct StateColors {
    Color normal;
    Color selected;
    Color disabled{0.78f, 0.78f, 0.78f, 0.5f};
    bool operator==(const StateColors&) const = default;
};

/// Base of what the player operates.
class Control : public Widget {
public:
    bool interactable = true;
    StateColors colors;
    /// What takes these colours; the object's own when the scene sets none.
    Ref<Graphic> targetGraphic;

    /// Does what the player asks for: active, and neither itself nor a group above is shut off.
    bool Responds() const;
    /// The tint over the target's own colour.
    Color StateColor() const;

    /// The one that the player operated last, or none. Any other is deselected.
    static void Select(Ref<Control> control);
    static Ref<Control> Selected() { return *selected_; }

    void OnCreated() override;
    void OnDisabled() override;

private:
    virtual void OnSelected() {}
    virtual void OnDeselected() {}

    static inline Global<Ref<Control>> selected_;
};

}
