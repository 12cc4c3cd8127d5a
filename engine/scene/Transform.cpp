/*
 * Converts places, turns and scales between an object's own space, its parent's and the world's.
 * Only local values are stored; world values are worked out on each call by climbing the parents,
 * so nothing needs refreshing when a parent moves. The rotation is held as quaternion and as Euler
 * angles, which the setters change together.
 */
#include "engine/scene/Transform.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rect.h"

namespace engine {

namespace {

Vec3 Inverse(Vec3 scale) {
    // A flattened axis gives 0 instead of infinity, so ToLocal answers 0 along it.
    auto inverse = [](float value) { return value == 0 ? 0 : 1 / value; };
    return {inverse(scale.x), inverse(scale.y), inverse(scale.z)};
}

}

const Transform* Transform::Parent() const {
    const SceneObject* parent = object_.ParentObject();
    return parent ? &parent->transform : nullptr;
}

Vec3 Transform::LocalPosition() const { return rect_ ? Vec3(rect_->PlaceInParent(), position_.z) : position_; }

void Transform::SetLocalPosition(Vec3 position) {
    position_ = position;
    if (rect_) rect_->SetPlaceInParent(Vec2(position));
}

void Transform::SetLocalRotation(Quat rotation) {
    rotation_ = glm::normalize(rotation);
    euler_ = ToEuler(rotation_);
}

void Transform::SetLocalEuler(Vec3 degrees) {
    // Kept as given, since 370 degrees would come back from the quaternion as another angle.
    euler_ = degrees;
    rotation_ = FromEuler(degrees);
}

Vec3 Transform::Position() const {
    const Transform* parent = Parent();
    return parent ? parent->ToWorld(LocalPosition()) : LocalPosition();
}

void Transform::SetPosition(Vec3 position) {
    const Transform* parent = Parent();
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

Quat Transform::Rotation() const {
    const Transform* parent = Parent();
    return parent ? parent->Rotation() * rotation_ : rotation_;
}

void Transform::SetRotation(Quat rotation) {
    const Transform* parent = Parent();
    // The world rotation is parent times local, so the parent's inverse goes on the left.
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

bool Transform::InTurnedParent() const {
    const Transform* parent = Parent();
    return parent && parent->Rotation() != Quat(1, 0, 0, 0);
}

void Transform::SetEuler(Vec3 degrees) {
    // Without a turned parent, local and world angles agree and can be stored exactly as set.
    if (InTurnedParent())
        SetRotation(FromEuler(degrees));
    else
        SetLocalEuler(degrees);
}

Vec3 Transform::Scale() const {
    const Transform* parent = Parent();
    return parent ? parent->Scale() * scale_ : scale_;
}

void Transform::LookAt(Vec3 point, Vec3 up) {
    Vec3 direction = point - Position();
    // A point at the object's own position gives no direction, so the rotation stays.
    if (glm::length(direction) > 1e-6f) SetRotation(LookRotation(direction, up));
}

Vec3 Transform::ToWorld(Vec3 local) const {
    Vec3 inParent = LocalPosition() + rotation_ * (scale_ * local);
    const Transform* parent = Parent();
    return parent ? parent->ToWorld(inParent) : inParent;
}

// Undoes ToWorld in reverse order: move, turn, scale. At position 1 with scale 2 and no turn,
// local 3 becomes 7, and (7 - 1) / 2 is 3 again.
Vec3 Transform::ToLocal(Vec3 world) const {
    const Transform* parent = Parent();
    Vec3 inParent = parent ? parent->ToLocal(world) : world;
    return Inverse(scale_) * (glm::inverse(rotation_) * (inParent - LocalPosition()));
}

// Takes only the local values; object_, rect_ and toldSize_ stay those of this transform.
void Transform::CopyFrom(const Transform& other) {
    position_ = other.position_;
    rotation_ = other.rotation_;
    euler_ = other.euler_;
    scale_ = other.scale_;
}

}
