#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenHandle.h"
#include "engine/tween/TweenParts.h"
#include "engine/tween/TweenSequence.h"

namespace engine {

/// What a movement is given: a scene object, or any component of it.
class Movable {
public:
    Movable(SceneObject& object) : object_(&object) {}
    Movable(Component* component) : object_(component ? &component->Owner() : nullptr), through_(component) {}
    Movable(const Ref<SceneObject>& object) : object_(object) {}
    template <std::derived_from<Component> T>
    Movable(const Ref<T>& component) : Movable(component.Get()) {}

    const Ref<SceneObject>& Object() const { return object_; }
    TweenKey Key() const { return {object_, through_}; }

private:
    Ref<SceneObject> object_;
    Ref<Component> through_;
};

struct Shaking {
    int swingsPerSecond = 10;
    /// 0 swings along one line, 90 in any direction.
    float randomness = 90;
    bool fadeOut = true;
};

/// Makes things change over time. A tween begins in the next tween turn and reads then where it starts; the end value
/// is set exactly. One of no length ends in its first turn. It goes on while its target is inactive and ends silently
/// when that is gone; on a part that was absent from the start only the time passes and the callbacks run.
class Tween {
public:
    // Any value. Its type is what the setter takes.

    ///     Tween::Value(0, score, 1, [this](int points) { label->text = ToText(points); }).Target(this);
    template <class Set, class T = typename detail::TakenBy<Set>::Type>
    static TweenHandle Value(std::type_identity_t<T> from, std::type_identity_t<T> to, double seconds, Set set) {
        return Start<T>({}, nullptr, std::move(set), from, to, seconds);
    }
    /// From what the getter answers when the tween begins.
    template <class Get, class Set, class T = typename detail::TakenBy<Set>::Type>
        requires std::is_invocable_v<Get&>
    static TweenHandle To(Get get, Set set, std::type_identity_t<T> to, double seconds) {
        return Start<T>({}, std::move(get), std::move(set), T(), to, seconds);
    }
    ///     Tween::To(slider, &Slider::Value, &Slider::Set, 1, 0.5);
    template <class Part, class Get, class Set, class End>
    static TweenHandle To(const Part& part, Get get, Set set, const End& to, double seconds) {
        auto held = detail::Hold(part);
        using T = detail::TweenType<std::invoke_result_t<Get&, decltype(*held)>>;
        if (!held) return Pass(seconds);
        return Start<T>(
            part, [held, get]() -> T { return std::invoke(get, *held); },
            [held, set](T value) { std::invoke(set, *held, value); }, T(), static_cast<T>(to), seconds);
    }
    ///     Tween::To(camera, &Camera::fieldOfView, 30, 0.5);
    template <class Part, class Class, class Field, class End>
        requires std::is_object_v<Field>
    static TweenHandle To(const Part& part, Field Class::* field, const End& to, double seconds) {
        return Tween::To(
            part, field, [field](Class& owner, detail::TweenType<Field> value) { owner.*field = value; }, to, seconds);
    }
    /// A number or colour of a material, by its name in the shader.
    template <class Part, class End>
    static TweenHandle To(const Part& material, const char* name, const End& to, double seconds) {
        using T = std::conditional_t<std::same_as<End, Color>, Color, float>;
        return To(
            material, [name = std::string(name)](auto& part) { return part.template Get<T>(name); },
            [name = std::string(name)](auto& part, T value) { part.Set(name, value); }, to, seconds);
    }

    // Looks: groups, images, texts, sprites and materials.

    template <class Part>
    static TweenHandle Fade(const Part& part, float alpha, double seconds) {
        return To(part, detail::GetAlpha, detail::SetAlpha, alpha, seconds);
    }
    template <class Part>
    static TweenHandle Paint(const Part& part, Color color, double seconds) {
        return To(part, detail::GetColor, detail::SetColor, color, seconds);
    }
    /// A text that counts in whole numbers.
    template <class Part>
    static TweenHandle Count(const Part& part, int64_t from, int64_t to, double seconds) {
        auto held = detail::Hold(part);
        if (!held) return Pass(seconds);
        return Value(from, to, seconds, [held](int64_t number) { held->text = std::to_string(number); }).Target(part);
    }

    // Places. Those of one axis leave the others alone.

    static TweenHandle Move(const Movable& object, Vec3 to, double seconds);
    static TweenHandle MoveX(const Movable& object, float to, double seconds);
    static TweenHandle MoveY(const Movable& object, float to, double seconds);
    static TweenHandle MoveZ(const Movable& object, float to, double seconds);
    static TweenHandle MoveLocal(const Movable& object, Vec3 to, double seconds);
    static TweenHandle MoveLocalX(const Movable& object, float to, double seconds);
    static TweenHandle MoveLocalY(const Movable& object, float to, double seconds);
    static TweenHandle MoveLocalZ(const Movable& object, float to, double seconds);
    static TweenHandle MoveAnchored(const Movable& object, Vec2 to, double seconds);
    static TweenHandle MoveAnchoredX(const Movable& object, float to, double seconds);
    static TweenHandle MoveAnchoredY(const Movable& object, float to, double seconds);
    /// To this distance from another object, which may move meanwhile and is followed from the start. When that one
    /// goes away, its last place counts.
    static TweenHandle MoveBeside(const Movable& object, const Movable& other, Vec3 to, double seconds);
    /// Along straight lines through these world positions, at an even pace on the way.
    static TweenHandle Path(const Movable& object, std::vector<Vec3> points, double seconds);
    /// In so many hops of this height.
    static TweenHandle Jump(const Movable& object, Vec3 to, float height, int hops, double seconds);
    static TweenHandle JumpLocal(const Movable& object, Vec3 to, float height, int hops, double seconds);
    static TweenHandle JumpAnchored(const Movable& object, Vec2 to, float height, int hops, double seconds);

    // Sizes.

    static TweenHandle Scale(const Movable& object, float to, double seconds);
    static TweenHandle Scale(const Movable& object, Vec3 to, double seconds);
    static TweenHandle ScaleX(const Movable& object, float to, double seconds);
    static TweenHandle ScaleY(const Movable& object, float to, double seconds);
    static TweenHandle ScaleZ(const Movable& object, float to, double seconds);
    static TweenHandle Size(const Movable& object, Vec2 sizeDelta, double seconds);
    static TweenHandle AnchorMin(const Movable& object, Vec2 to, double seconds);
    static TweenHandle AnchorMax(const Movable& object, Vec2 to, double seconds);

    // Rotations, in degrees.

    /// Each angle the shortest way.
    static TweenHandle Rotate(const Movable& object, Vec3 to, double seconds);
    static TweenHandle RotateLocal(const Movable& object, Vec3 to, double seconds);
    /// Further about the own axes, also more than once around.
    static TweenHandle RotateBy(const Movable& object, Vec3 degrees, double seconds);
    static TweenHandle RotateTo(const Movable& object, Quat to, double seconds);
    static TweenHandle LookAt(const Movable& object, Vec3 point, double seconds);

    // Around where it is, and back there.

    /// Larger by `strength` and back, swinging; `elasticity` 1 goes as far to the other side, 0 not at all.
    static TweenHandle PunchScale(const Movable& object, Vec3 strength, double seconds, int swingsPerSecond = 10,
                                  float elasticity = 1);
    static TweenHandle ShakePosition(const Movable& object, Vec3 strength, double seconds, const Shaking& shaking = {});
    static TweenHandle ShakeRotation(const Movable& object, Vec3 strength, double seconds, const Shaking& shaking = {});
    static TweenHandle ShakeScale(const Movable& object, Vec3 strength, double seconds, const Shaking& shaking = {});

    // Time alone.

    /// Ends after so many seconds.
    static TweenHandle Pass(double seconds);

    // Those that run, found by the object that they change or by an id. See TweenHandle::Kill and Complete.

    static void Kill(const TweenKey& key);
    static void Complete(const TweenKey& key);
    static void KillAll(const TweenKey& except = {});
    static void CompleteAll(const TweenKey& except = {});

private:
    template <class T>
    static TweenHandle Start(const TweenKey& target, std::function<T()> get, std::function<void(T)> set, T from, T to,
                             double seconds);
};

}
