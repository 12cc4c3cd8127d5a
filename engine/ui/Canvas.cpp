/*
 * Sizes the topmost canvas to the screen and finds which canvas above sets the scale or the order.
 */
#include "engine/ui/Canvas.h"

#include "engine/input/Screen.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Layouts.h"

namespace engine {

Ref<Canvas> Canvas::RootCanvas() const {
    Ref<Canvas> root = const_cast<Canvas*>(this);
    for (SceneObject* above = Owner().ParentObject(); above; above = above->ParentObject())
        if (auto canvas = above->Get<Canvas>()) root = canvas;
    return root;
}

Ref<Canvas> Canvas::SortingCanvas() const {
    SceneObject* parent = Owner().ParentObject();
    // Climbs canvas by canvas until one overrides sorting or has none above.
    Ref<Canvas> above = parent && !overrideSorting ? parent->GetInParents<Canvas>() : Ref<Canvas>();
    return above ? above->SortingCanvas() : Ref<Canvas>(const_cast<Canvas*>(this));
}

void Canvas::FitScreen() {
    if (RootCanvas() != this) return;
    Vec2 size = Screen::Current->Size();
    auto scaler = Get<CanvasScaler>();
    // The factor comes from the safe area, but the rect covers the whole screen: 1080 by 1920 at
    // factor 2 gives 540 by 960 units, scaled by 2 and centred at (540, 960).
    float factor = scaler && scaler->Enabled() ? scaler->Factor(Screen::Current->SafeArea().Size()) : 1;
    Rect& rect = GetRect();
    rect.anchorMin = rect.anchorMax = rect.pivot = Vec2(0.5f);
    rect.SetSize(size / factor);
    Place().SetLocalScale(factor);
    Place().SetPosition(Vec3(size / 2.0f, 0));
}

void Canvas::OnEnabled() {
    FitScreen();
    Layouts::Current->Join(*this);
}

}
