/*
 * Builds and rearranges the tree of scene objects, searches it and passes objects on for
 * destruction. Each list of children owns its objects, and an object without a parent stands in
 * the world's roots_ instead. Destroyed objects can linger in these lists, so searches and indices
 * step over those with dead_ set. Insertion, waking, changes of activity and destruction go to the
 * current app's World.
 */
#include "engine/scene/SceneObject.h"

#include "engine/app/App.h"
#include "engine/routine/Routines.h"
#include "engine/routine/Waits.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"

namespace engine {

namespace {

World& Scene() { return App::Current().Scene(); }

}

Ref<SceneObject> SceneObject::Make(std::string name, Ref<SceneObject> parent) {
    std::unique_ptr<SceneObject> object(new SceneObject);
    SceneObject& made = *object;
    made.name = std::move(name);
    Scene().Insert(std::move(object), parent.Get());
    return &made;
}

SceneObject::~SceneObject() = default;

void SceneObject::SetActive(bool active) {
    if (ending_ || dead_ || activeSelf_ == active) return;
    activeSelf_ = active;
    Scene().Refresh(*this);
}

// The unique_ptr takes over first, so a component is freed when Attach throws on a dead object.
// Owner and class are set before OnAdded, which may already rely on them.
void SceneObject::TakeIn(Component* added, const detail::ComponentClass& type) {
    Attach(std::unique_ptr<Component>(added), type);
    added->OnAdded();
}

void SceneObject::Attach(std::unique_ptr<Component> component, const detail::ComponentClass& type) {
    if (dead_) detail::ThrowMissing("SceneObject");
    component->owner_ = this;
    component->class_ = &type;
    if (auto* rect = dynamic_cast<Rect*>(component.get())) rect->Join(transform);
    components_.push_back(std::move(component));
}

void SceneObject::Wake(Component& component) { Scene().Wake({&component}); }

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
    return parent_ ? parent_->children_ : Scene().roots_;
}

Ref<SceneObject> SceneObject::Root() const {
    const SceneObject* top = this;
    while (top->parent_) top = top->parent_;
    return const_cast<SceneObject*>(top);
}

void SceneObject::SetParent(Ref<SceneObject> parent, Keep keep) {
    SceneObject* target = parent.Get();
    if (dead_ || target == parent_) return;
    // Meeting this object on the way up from the new parent would mean a loop. The throw comes
    // before anything has moved, so the tree stays as it was.
    for (SceneObject* above = target; above; above = above->parent_)
        if (above == this) throw std::invalid_argument(name + " can't become a child of its own");

    // Read before the move, while the old parents still count. Only position and rotation are kept
    // this way, not the scale.
    Vec3 position = transform.Position();
    Quat rotation = transform.Rotation();
    auto& siblings = Siblings();
    auto place = std::find_if(siblings.begin(), siblings.end(), [&](const auto& item) { return item.get() == this; });
    // Taken out of its slot first, because erasing a slot that still owns the object would delete
    // it.
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    Scene().Move(std::move(self), target);
    if (keep == Keep::World) {
        transform.SetPosition(position);
        transform.SetRotation(rotation);
    }
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    std::vector<Ref<SceneObject>> living;
    living.reserve(children_.size());
    for (const auto& child : children_)
        if (!child->dead_) living.push_back(child.get());
    return living;
}

int SceneObject::ChildCount() const { return static_cast<int>(children_.size()) - deadChildren_; }

// Dead children don't use up the index: with A, a dead B and C, Child(1) counts A, skips B and
// answers C.
Ref<SceneObject> SceneObject::Child(int index) const {
    for (const auto& child : children_)
        if (!child->dead_ && index-- == 0) return child.get();
    return {};
}

int SceneObject::SiblingIndex() const {
    int index = 0;
    for (const auto& sibling : Siblings()) {
        if (sibling.get() == this) break;
        if (!sibling->dead_) ++index;
    }
    return index;
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    auto place = std::find_if(siblings.begin(), siblings.end(), [&](const auto& item) { return item.get() == this; });
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    auto target = siblings.begin();
    // Counts living siblings with this object already taken out. For A, a dead B, C and D, index 2
    // passes A and C and stops at D, so the object lands between C and D. Zero or less stops at
    // the first living one.
    for (; target != siblings.end(); ++target)
        if (!(*target)->dead_ && index-- <= 0) break;
    siblings.insert(target, std::move(self));
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    std::string_view first = path.substr(0, path.find('/'));
    for (const auto& child : children_) {
        if (child->dead_ || child->name != first) continue;
        // The first living child with the name decides; a later one of the same name isn't tried
        // when the rest of the path fails. "a/b" goes on in "a" with "b".
        return first.size() == path.size() ? child.get() : child->Find(path.substr(first.size() + 1));
    }
    return {};
}

Ref<SceneObject> SceneObject::FindBelow(std::string_view wanted) const {
    Ref<SceneObject> found;
    Visit(true, [&](const SceneObject& object) {
        if (&object != this && object.name == wanted) found = const_cast<SceneObject*>(&object);
        return static_cast<bool>(found);
    });
    return found;
}

void SceneObject::SetLayerBelow(int newLayer) {
    layer = newLayer;
    for (const auto& child : children_) child->SetLayerBelow(newLayer);
}

// The starting object is visited even when inactive, but an inactive child cuts off its whole
// branch unless asked for. The loops run over the live lists, so a visitor must not add or remove
// children.
void SceneObject::Visit(bool inactiveToo, const std::function<bool(const SceneObject&)>& visitor) const {
    auto visit = [&](auto& self, const SceneObject& object) -> bool {
        if (visitor(object)) return true;
        for (const auto& child : object.children_)
            if (!child->dead_ && (inactiveToo || child->activeSelf_) && self(self, *child)) return true;
        return false;
    };
    visit(visit, *this);
}

void Destroy(Ref<SceneObject> object) {
    if (object) Scene().Destroy(*object, false);
}
void Destroy(Ref<Component> component) {
    if (component) Scene().Destroy(*component, false);
}
void DestroyNow(Ref<SceneObject> object) {
    if (object) Scene().Destroy(*object, true);
}
void DestroyNow(Ref<Component> component) {
    if (component) Scene().Destroy(*component, true);
}
// Children() answers a separate list, so the loop doesn't depend on children_ staying unchanged.
void DestroyChildren(Ref<SceneObject> object) {
    if (object)
        for (auto& child : object->Children()) Destroy(child);
}

namespace {

// The reference is held by value across the wait. If the object was destroyed meanwhile it reads
// empty, and Destroy does nothing.
Routine DestroyLater(Ref<SceneObject> object, double seconds) {
    co_await Seconds(seconds);
    Destroy(object);
}

}

void Destroy(Ref<SceneObject> object, double seconds) {
    if (object) StartPersistent(DestroyLater(object, seconds));
}

}
