#pragma once

#include "engine/ui/ScrollView.h"
#include "game/Namespaces.h"

namespace core {

/// Lets a scroll view lie in another one: drags along the axis on which it doesn't scroll move the outer one.
class DragEventForward : public Component, public IBeginDrag, public IDrag, public IEndDrag {
public:
    Ref<ScrollView> scrollRect;
    /// The nearest one above unless another is set.
    Ref<ScrollView> ParentScrollRect;

    void Init();

    void OnStart() override { Init(); }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    void RestoreParentAxes();

    bool isParentHorizontal_ = false;
    bool isParentVertical_ = false;
};

}
