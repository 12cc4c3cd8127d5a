/*
 * Lets other code have layouts computed, at once or with the next update, and merges what an
 * object's components wish for. Requests given a component go to its owner, then to the owner's
 * `Rect`, and from there to `Layouts::Current`.
 */
#include "engine/ui/Layout.h"

#include "engine/app/App.h"
#include "engine/scene/World.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Rect.h"

namespace engine {

namespace {

// Null for an absent object as for one without a `Rect`; the callers then do nothing.
Rect* RectOf(const Ref<SceneObject>& object) { return object ? object->transform.GetRect() : nullptr; }

Ref<SceneObject> OwnerOf(const Ref<Component>& component) { return component ? &component->Owner() : nullptr; }

}

void ForceRebuild(Ref<SceneObject> object) {
    Rect* rect = RectOf(object);
    if (!rect) return;
    Layouts::Current->Rebuild(*rect);
    App::Current().Scene().RectChanges();
}
void ForceRebuild(Ref<Component> component) { ForceRebuild(OwnerOf(component)); }

void MarkForRebuild(Ref<SceneObject> object) {
    // Only noted here; the next `Layouts::Update` makes the controllers at and below it start
    // afresh.
    if (Rect* rect = RectOf(object)) Layouts::Current->Mark(*rect);
}
void MarkForRebuild(Ref<Component> component) { MarkForRebuild(OwnerOf(component)); }

void UpdateCanvases() {
    Layouts::Current->Update();
    App::Current().Scene().RectChanges();
}

SizeWish WishOf(const SceneObject& object, int axis) {
    // Each number is decided by itself: the highest priority wins, the larger value among equals,
    // and negative offers are passed over. So an element that sets only a preferred width leaves
    // the other numbers to its neighbours.
    struct Best {
        float value = 0;
        int priority = -1;
        void Offer(float offered, int from) {
            if (offered < 0 || from < priority || (from == priority && offered < value)) return;
            value = offered;
            priority = from;
        }
    };
    Best min, preferred, flexible;
    object.Each<Component>([&](Component& component) {
        const auto* measured = component.Enabled() ? detail::QuickCast<IMeasured>(component) : nullptr;
        if (!measured) return;
        SizeWish wish = measured->Wish(axis);
        int priority = measured->WishPriority();
        min.Offer(wish.min, priority);
        preferred.Offer(wish.preferred, priority);
        flexible.Offer(wish.flexible, priority);
    });
    // Groups grow items from the least to the preferred size, so the latter mustn't be smaller: 50
    // and 30 give 50 and 50.
    return {min.value, std::max(min.value, preferred.value), flexible.value};
}

}
