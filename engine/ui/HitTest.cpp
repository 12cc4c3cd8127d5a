#include "engine/ui/HitTest.h"

#include <algorithm>
#include <tuple>

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/TouchHandlers.h"
#include "engine/ui/TouchReceiver.h"

namespace engine {

namespace {

bool TakesTouches(const Canvas& canvas) {
    auto receiver = canvas.Get<TouchReceiver>();
    return canvas.Enabled() && receiver && receiver->Enabled();
}

bool CutOff(const SceneObject& object, Vec2 point) {
    for (const SceneObject* above = object.ParentObject(); above; above = above->ParentObject()) {
        auto mask = above->Get<Mask>();
        if (mask && mask->Enabled() && !mask->GetRect().Contains(point)) return true;
    }
    return false;
}

struct Found {
    TouchHit hit;
    bool overlay;
    int order;
    int place;

    bool Above(const Found& other) const {
        return std::tie(overlay, order, place) > std::tie(other.overlay, other.order, other.place);
    }
};

}

std::vector<TouchHit> HitsAt(Vec2 point) {
    std::vector<Found> found;
    int place = 0;
    auto visit = [&](const SceneObject& object) {
        ++place;
        const Rect* rect = object.transform.GetRect();
        if (!rect || !rect->Contains(point)) return false;
        auto graphic = object.Get<Graphic>();
        if (!graphic || !graphic->Enabled() || !graphic->catchesTouches) return false;
        auto canvas = graphic->GetCanvas();
        if (!canvas || !TakesTouches(*canvas)) return false;
        if (!GroupState::Of(object).blocksTouches || CutOff(object, point)) return false;
        bool overlay = canvas->RootCanvas()->mode == Canvas::Mode::Overlay;
        found.push_back({{&graphic->Owner(), graphic, canvas}, overlay, canvas->SortingCanvas()->sortingOrder, place});
        return false;
    };
    for (auto& root : detail::SceneRoots())
        if (root->ActiveSelf()) root->Visit(false, visit);

    std::stable_sort(found.begin(), found.end(), [](const Found& a, const Found& b) { return a.Above(b); });
    std::vector<TouchHit> hits;
    for (Found& item : found) hits.push_back(item.hit);
    return hits;
}

Ref<SceneObject> HitAt(Vec2 point) {
    auto hits = HitsAt(point);
    return hits.empty() ? Ref<SceneObject>() : hits.front().object;
}

Ref<SceneObject> TapTargetAt(Vec2 point) { return HandlerOf<IPointerClick>(HitAt(point)); }

bool PointerOverUi() { return static_cast<bool>(HitAt(Input::Current->Position())); }

}
