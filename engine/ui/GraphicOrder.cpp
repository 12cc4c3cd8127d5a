/*
 * Walks the active scene roots, sorts the graphics found into layers by canvas, and joins the
 * layers into one list.
 */
#include "engine/ui/GraphicOrder.h"

#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {

std::vector<Ref<Graphic>> GraphicsInOrder(std::optional<Vec2> at) {
    // The map's key order is the layer order: false sorts before true, so a camera canvas of order
    // 50 stays below an overlay of order 0. Within a layer, graphics keep the order of the visit.
    std::map<std::pair<bool, int>, std::vector<Ref<Graphic>>> layers;
    auto visit = [&](const SceneObject& object) {
        const Rect* rect = object.transform.GetRect();
        if (!rect || (at && !rect->Contains(*at))) return false;
        auto graphic = object.Get<Graphic>();
        auto canvas = graphic && graphic->Enabled() ? graphic->GetCanvas() : Ref<Canvas>();
        if (!canvas || !canvas->Enabled()) return false;
        bool overlay = canvas->RootCanvas()->mode == Canvas::Mode::Overlay;
        layers[{overlay, canvas->SortingCanvas()->sortingOrder}].push_back(graphic);
        return false;
    };
    for (auto& root : detail::SceneRoots())
        if (root->ActiveSelf()) root->Visit(false, visit);

    std::vector<Ref<Graphic>> all;
    for (auto& [order, layer] : layers) all.insert(all.end(), layer.begin(), layer.end());
    return all;
}

}
