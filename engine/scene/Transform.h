#pragma once

#include "engine/math/Math.h"

namespace engine {

class Rect;
class SceneObject;

/// Where a scene object stands, turned and scaled, as seen from its parent or from the world. Euler angles that were
/// set read back exactly. On a widget the place comes from its `Rect`.
class Transform {
public:
    explicit Transform(SceneObject& object) : object_(object) {}
    Transform(const Transform&) = delete;

    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    Quat LocalRotation() const { return rotation_; }
    void SetLocalRotation(Quat rotation);
    Vec3 LocalEuler() const { return euler_; }
    void SetLocalEuler(Vec3 degrees);
    Vec3 LocalScale() const { return scale_; }
    void SetLocalScale(Vec3 scale) { scale_ = scale; }
    void SetLocalScale(float scale) { scale_ = Vec3(scale); }

    Vec3 Position() const;
    void SetPosition(Vec3 position);
    Quat Rotation() const;
    void SetRotation(Quat rotation);
    Vec3 Euler() const { return InTurnedParent() ? ToEuler(Rotation()) : euler_; }
    void SetEuler(Vec3 degrees);
    /// Of all parents together.
    Vec3 Scale() const;

    Vec3 Forward() const { return Rotation() * Vec3(0, 0, 1); }
    Vec3 Up() const { return Rotation() * Vec3(0, 1, 0); }
    Vec3 Right() const { return Rotation() * Vec3(1, 0, 0); }

    void LookAt(Vec3 point, Vec3 up = {0, 1, 0});
    /// Turns further, in degrees about the own axes.
    void Rotate(Vec3 degrees) { SetLocalRotation(rotation_ * FromEuler(degrees)); }

    /// Null on objects that are no widgets.
    Rect* GetRect() const { return rect_; }

    Vec3 ToWorld(Vec3 local) const;
    Vec3 ToLocal(Vec3 world) const;

private:
    friend class Rect;
    friend class SceneObject;
    friend struct Cloner;
    const Transform* Parent() const;
    bool InTurnedParent() const;
    void CopyFrom(const Transform& other);

    SceneObject& object_;
    Rect* rect_ = nullptr;
    /// What OnRectChanged was last called for.
    Vec2 toldSize_{-1, -1};
    Vec3 position_{0, 0, 0};
    Quat rotation_{1, 0, 0, 0};
    Vec3 euler_{0, 0, 0};
    Vec3 scale_{1, 1, 1};
};

}
