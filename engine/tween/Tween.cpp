/*
 * Builds the tweens that move, size, turn and shake scene objects, and ends running ones by key.
 * The public methods choose a getter and a setter and pass them to a shared helper: Change and
 * ChangeAxis run a value to its end, while Run serves movements that first work out their course
 * from where the object is. Both ways end in Tweens::Launch and then name the target on the
 * handle, which is what Kill and Complete search by. Without an object, or without a rectangle
 * where one is needed, the result is a Pass of the same length.
 */
#include "engine/tween/Tween.h"

#include "engine/app/Random.h"
#include "engine/tween/TweenRun.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Rect.h"

namespace engine {

namespace {

using detail::FreeMotion;
using detail::Tweens;

/// One value of a scene object.
template <class T>
TweenHandle Change(const Movable& movable, double seconds, T to, T (*get)(SceneObject&), void (*set)(SceneObject&, T)) {
    // The lambdas below hold this reference and follow it without a check of their own, so they
    // must not run once the object is gone. The key given to Target is what ties the tween to it.
    Ref<SceneObject> object = movable.Object();
    if (!object) return Tween::Pass(seconds);
    return Tween::To([object, get] { return get(*object); }, [object, set](T value) { set(*object, value); }, to,
                     seconds)
        .Target(movable.Key());
}

/// One number of such a value; the others stay as they are at each moment.
template <class T>
TweenHandle ChangeAxis(const Movable& movable, double seconds, int axis, float to, T (*get)(SceneObject&),
                       void (*set)(SceneObject&, T)) {
    Ref<SceneObject> object = movable.Object();
    if (!object) return Tween::Pass(seconds);
    // Reads the whole value anew each time and replaces one number. That lets MoveX and MoveY run
    // on the same object together; a value kept from the start would undo the other's work.
    auto change = [object, get, set, axis](float number) {
        T value = get(*object);
        value[axis] = number;
        set(*object, value);
    };
    return Tween::To([object, get, axis] { return get(*object)[axis]; }, change, to, seconds).Target(movable.Key());
}

using Moving = std::function<void(SceneObject&, float)>;

/// A movement that `begin` works out from where the object is then.
TweenHandle Run(const Movable& movable, double seconds, Ease ease, std::function<Moving(SceneObject&)> begin) {
    Ref<SceneObject> object = movable.Object();
    if (!object) return Tween::Pass(seconds);
    // Two stages: FreeMotion calls the outer lambda when the tween begins, and only then does
    // `begin` see the object. What it returns is kept in `moving` and called with each progress.
    // Anything read outside `begin` would date from the creation of the tween, which may be much
    // earlier within a sequence.
    auto motion = std::make_unique<FreeMotion>([object, begin = std::move(begin)]() -> FreeMotion::Run {
        return [object, moving = begin(*object)](float part) { moving(*object, part); };
    });
    return TweenHandle(Tweens::Launch(std::move(motion), seconds, ease)).Target(movable.Key());
}

// These are plain functions because Change and ChangeAxis deduce T from the function pointers,
// which doesn't work with lambdas.
Vec3 GetPosition(SceneObject& object) { return object.transform.Position(); }
void SetPosition(SceneObject& object, Vec3 value) { object.transform.SetPosition(value); }
Vec3 GetLocalPosition(SceneObject& object) { return object.transform.LocalPosition(); }
void SetLocalPosition(SceneObject& object, Vec3 value) { object.transform.SetLocalPosition(value); }
Vec3 GetScale(SceneObject& object) { return object.transform.LocalScale(); }
void SetScale(SceneObject& object, Vec3 value) { object.transform.SetLocalScale(value); }
Vec3 GetEuler(SceneObject& object) { return object.transform.Euler(); }
void SetEuler(SceneObject& object, Vec3 value) { object.transform.SetEuler(value); }
Vec3 GetLocalEuler(SceneObject& object) { return object.transform.LocalEuler(); }
void SetLocalEuler(SceneObject& object, Vec3 value) { object.transform.SetLocalEuler(value); }

// The field is a template argument, so that each one yields a plain function without captures that
// fits the same pointer parameters.
template <Vec2 Rect::* field>
Vec2 GetRect(SceneObject& object) {
    return (*object.Get<Rect>()).*field;
}
template <Vec2 Rect::* field>
void SetRect(SceneObject& object, Vec2 value) {
    (*object.Get<Rect>()).*field = value;
}
/// An object without a rectangle has nothing to change.
Movable WithRect(const Movable& movable) {
    bool has = movable.Object() && movable.Object()->Get<Rect>();
    // An empty object makes Change, ChangeAxis and Run fall back to Pass.
    return has ? movable : Movable(Ref<SceneObject>());
}
constexpr auto GetAnchored = GetRect<&Rect::anchoredPosition>;
constexpr auto SetAnchored = SetRect<&Rect::anchoredPosition>;

template <class T>
TweenHandle Hop(const Movable& object, T to, float height, int hops, double seconds, T (*get)(SceneObject&),
                void (*set)(SceneObject&, T)) {
    // Linear, so that all hops take equally long; another ease set on the handle would stretch
    // some and shorten others.
    return Run(object, seconds, Ease::Linear, [=](SceneObject& jumper) -> Moving {
        return [=, from = get(jumper)](SceneObject& jumper, float part) {
            float hop = part * static_cast<float>(std::max(hops, 1));
            // Leaves the part within the current hop. With 2 hops at 0.75 this is 1.5, so 0.5: the
            // top of the second hop, where 4 * 0.5 * 0.5 gives the full height. At the end it is
            // 0, and nothing is added to `to`.
            hop -= std::floor(hop);
            T place = part == 1 ? to : from + (to - from) * part;
            place.y += 4 * height * hop * (1 - hop);
            set(jumper, place);
        };
    });
}

TweenHandle TurnShortest(const Movable& object, Vec3 to, double seconds, Vec3 (*get)(SceneObject&),
                         void (*set)(SceneObject&, Vec3)) {
    return Run(object, seconds, Ease::OutQuad, [=](SceneObject& turned) -> Moving {
        Vec3 from = get(turned), way = to - from;
        // Brings each difference into -180 to 180. From 350 to 10 the difference of -340 becomes
        // 20, so the object turns on through 360. At the end the requested 10 is set, not the 370
        // that the sum arrives at.
        for (int axis = 0; axis < 3; ++axis) way[axis] = std::remainder(way[axis], 360.0f);
        return [=](SceneObject& turned, float part) { set(turned, part == 1 ? to : from + way * part); };
    });
}

/// Where it swings to and back, the start and the end being 0.
std::vector<Vec3> Swings(uint64_t seed, Vec3 strength, double seconds, const Shaking& shaking) {
    SeededRandom random(seed);
    // At least 2, so that one point lies between the two zeros. With 10 swings per second and 0.5
    // seconds it is 5: six points, of which 1 to 4 are swings.
    int count = std::max(2, static_cast<int>(shaking.swingsPerSecond * seconds));
    std::vector<Vec3> swings(static_cast<size_t>(count) + 1, Vec3(0));
    float angle = random.Range(0.0f, 360.0f);
    for (int i = 1; i < count; ++i) {
        // Half a turn leads to the opposite side, and the random part bends it away from there.
        // With a randomness of 0 the swings stay on one line.
        angle += 180 + random.Range(-shaking.randomness, shaking.randomness);
        float radians = angle * DegreesToRadians;
        // With a count of 5 the swings shrink to 0.8, 0.6, 0.4 and 0.2 of the strength.
        float left = shaking.fadeOut ? 1 - static_cast<float>(i) / static_cast<float>(count) : 1;
        swings[static_cast<size_t>(i)] =
            strength * left * Vec3(std::cos(radians), std::sin(radians), std::cos(radians + Pi / 4));
    }
    return swings;
}

TweenHandle Shake(const Movable& object, Vec3 strength, double seconds, const Shaking& shaking,
                  Vec3 (*get)(SceneObject&), void (*set)(SceneObject&, Vec3)) {
    // The seed is the object's id, so the course depends on the object and the settings and not on
    // what else draws random numbers. It is worked out at the call, whereas the place to shake
    // around is read when the tween begins.
    auto swings = Swings(object.Object().Id(), strength, seconds, shaking);
    return Run(object, seconds, Ease::Linear, [=](SceneObject& shaken) -> Moving {
        return [=, from = get(shaken)](SceneObject& shaken, float part) {
            // The whole part selects the stretch between two swings, the rest the place on it. The
            // clamp keeps the index in range for eases that overshoot.
            float place = Clamp01(part) * static_cast<float>(swings.size() - 1);
            // At the end `place` is the last index; stepping back by one keeps `before + 1` inside
            // the list. With six points that is stretch 4 at 1, the closing zero, so the object is
            // back at its start.
            size_t before = std::min(static_cast<size_t>(place), swings.size() - 2);
            set(shaken, from + Lerp(swings[before], swings[before + 1], place - static_cast<float>(before)));
        };
    });
}

}

// `from` counts only without a getter; with one, ValueMotion::Begin overwrites it, which is why
// the To methods can pass an empty T().
template <class T>
TweenHandle Tween::Start(const TweenKey& target, std::function<T()> get, std::function<void(T)> set, T from, T to,
                         double seconds) {
    auto motion = std::make_unique<detail::ValueMotion<T>>(std::move(get), std::move(set), from, to);
    return TweenHandle(Tweens::Launch(std::move(motion), seconds, Ease::OutQuad)).Target(target);
}

// The templates in the header call Start, but its body is only here, so each type they may use has
// to be listed. The list has to match the types of ValueMotion in Motion.cpp.
#define ENGINE_TWEEN_TYPE(T) \
    template TweenHandle Tween::Start<T>(const TweenKey&, std::function<T()>, std::function<void(T)>, T, T, double)
ENGINE_TWEEN_TYPE(float);
ENGINE_TWEEN_TYPE(double);
ENGINE_TWEEN_TYPE(int);
ENGINE_TWEEN_TYPE(int64_t);
ENGINE_TWEEN_TYPE(Vec2);
ENGINE_TWEEN_TYPE(Vec3);
ENGINE_TWEEN_TYPE(Color);
#undef ENGINE_TWEEN_TYPE

TweenHandle Tween::Move(const Movable& object, Vec3 to, double seconds) {
    return Change(object, seconds, to, GetPosition, SetPosition);
}
TweenHandle Tween::MoveX(const Movable& object, float to, double seconds) {
    return ChangeAxis(object, seconds, 0, to, GetPosition, SetPosition);
}
TweenHandle Tween::MoveY(const Movable& object, float to, double seconds) {
    return ChangeAxis(object, seconds, 1, to, GetPosition, SetPosition);
}
TweenHandle Tween::MoveZ(const Movable& object, float to, double seconds) {
    return ChangeAxis(object, seconds, 2, to, GetPosition, SetPosition);
}
TweenHandle Tween::MoveLocal(const Movable& object, Vec3 to, double seconds) {
    return Change(object, seconds, to, GetLocalPosition, SetLocalPosition);
}
TweenHandle Tween::MoveLocalX(const Movable& object, float to, double seconds) {
    return ChangeAxis(object, seconds, 0, to, GetLocalPosition, SetLocalPosition);
}
TweenHandle Tween::MoveLocalY(const Movable& object, float to, double seconds) {
    return ChangeAxis(object, seconds, 1, to, GetLocalPosition, SetLocalPosition);
}
TweenHandle Tween::MoveLocalZ(const Movable& object, float to, double seconds) {
    return ChangeAxis(object, seconds, 2, to, GetLocalPosition, SetLocalPosition);
}
TweenHandle Tween::MoveAnchored(const Movable& object, Vec2 to, double seconds) {
    return Change<Vec2>(WithRect(object), seconds, to, GetAnchored, SetAnchored);
}
TweenHandle Tween::MoveAnchoredX(const Movable& object, float to, double seconds) {
    return ChangeAxis<Vec2>(WithRect(object), seconds, 0, to, GetAnchored, SetAnchored);
}
TweenHandle Tween::MoveAnchoredY(const Movable& object, float to, double seconds) {
    return ChangeAxis<Vec2>(WithRect(object), seconds, 1, to, GetAnchored, SetAnchored);
}

TweenHandle Tween::MoveBeside(const Movable& object, const Movable& other, Vec3 to, double seconds) {
    Ref<SceneObject> leader = other.Object();
    if (!leader) return Pass(seconds);
    return Run(object, seconds, Ease::OutQuad, [=](SceneObject& mover) -> Moving {
        // Both `from` and `to` are distances from the leader, not places. With the leader at 10
        // and the mover at 4, `from` is -6; on the way to 2, half the time at linear pace gives 10
        // + (-6 + 4) = 8.
        Vec3 place = leader->transform.Position(), from = mover.transform.Position() - place;
        return [=](SceneObject& mover, float part) mutable {
            // `place` outlives the call, hence the mutable lambda: once the leader is gone, its
            // last known position goes on being used.
            if (leader) place = leader->transform.Position();
            mover.transform.SetPosition(place + (part == 1 ? to : from + (to - from) * part));
        };
    });
}

TweenHandle Tween::Path(const Movable& object, std::vector<Vec3> points, double seconds) {
    // Without a point there would be no second stop, which the search below takes for granted.
    if (points.empty()) return Pass(seconds);
    return Run(object, seconds, Ease::OutQuad, [points = std::move(points)](SceneObject& mover) -> Moving {
        std::vector<Vec3> stops{mover.transform.Position()};
        // Runs parallel to `stops`: the length of the way from the start to the stop of the same
        // index.
        std::vector<float> distances{0};
        for (Vec3 point : points) {
            distances.push_back(distances.back() + glm::length(point - stops.back()));
            stops.push_back(point);
        }
        return [stops, distances](SceneObject& mover, float part) {
            // Progress is measured in length, not in points, so long and short stretches are
            // passed at the same pace. Along a line from 0 by 3 to 4, the distances are 0, 3 and
            // 4; a part of 0.875 is a way of 3.5, halfway along the second stretch.
            float way = part * distances.back();
            size_t next = 1;
            while (next + 1 < stops.size() && distances[next] < way) ++next;
            // The search stops at the last stop at the latest, so `next` is a valid index even
            // when an ease overshoots.
            Vec3 place = Lerp(stops[next - 1], stops[next], InverseLerp(distances[next - 1], distances[next], way));
            mover.transform.SetPosition(part == 1 ? stops.back() : place);
        };
    });
}

TweenHandle Tween::Jump(const Movable& object, Vec3 to, float height, int hops, double seconds) {
    return Hop(object, to, height, hops, seconds, GetPosition, SetPosition);
}
TweenHandle Tween::JumpLocal(const Movable& object, Vec3 to, float height, int hops, double seconds) {
    return Hop(object, to, height, hops, seconds, GetLocalPosition, SetLocalPosition);
}
TweenHandle Tween::JumpAnchored(const Movable& object, Vec2 to, float height, int hops, double seconds) {
    return Hop<Vec2>(WithRect(object), to, height, hops, seconds, GetAnchored, SetAnchored);
}

TweenHandle Tween::Scale(const Movable& object, float to, double seconds) { return Scale(object, Vec3(to), seconds); }
TweenHandle Tween::Scale(const Movable& object, Vec3 to, double seconds) {
    return Change(object, seconds, to, GetScale, SetScale);
}
TweenHandle Tween::ScaleX(const Movable& object, float to, double seconds) {
    return ChangeAxis(object, seconds, 0, to, GetScale, SetScale);
}
TweenHandle Tween::ScaleY(const Movable& object, float to, double seconds) {
    return ChangeAxis(object, seconds, 1, to, GetScale, SetScale);
}
TweenHandle Tween::ScaleZ(const Movable& object, float to, double seconds) {
    return ChangeAxis(object, seconds, 2, to, GetScale, SetScale);
}
TweenHandle Tween::Size(const Movable& object, Vec2 sizeDelta, double seconds) {
    // Like the anchor tweens below, this writes a single field; the others are not adjusted to
    // hold the rectangle in place.
    return Change<Vec2>(WithRect(object), seconds, sizeDelta, GetRect<&Rect::sizeDelta>, SetRect<&Rect::sizeDelta>);
}
TweenHandle Tween::AnchorMin(const Movable& object, Vec2 to, double seconds) {
    return Change<Vec2>(WithRect(object), seconds, to, GetRect<&Rect::anchorMin>, SetRect<&Rect::anchorMin>);
}
TweenHandle Tween::AnchorMax(const Movable& object, Vec2 to, double seconds) {
    return Change<Vec2>(WithRect(object), seconds, to, GetRect<&Rect::anchorMax>, SetRect<&Rect::anchorMax>);
}

TweenHandle Tween::Rotate(const Movable& object, Vec3 to, double seconds) {
    return TurnShortest(object, to, seconds, GetEuler, SetEuler);
}
TweenHandle Tween::RotateLocal(const Movable& object, Vec3 to, double seconds) {
    return TurnShortest(object, to, seconds, GetLocalEuler, SetLocalEuler);
}

TweenHandle Tween::RotateBy(const Movable& object, Vec3 degrees, double seconds) {
    return Run(object, seconds, Ease::OutQuad, [degrees](SceneObject& turned) -> Moving {
        // Read when the tween begins, as the choice between the two ways of turning depends on the
        // angles that the object has then.
        Vec3 euler = turned.transform.LocalEuler();
        // A widget that turns in its plane keeps exact angles: after a full turn it reads as before.
        if (Vec2(euler) == Vec2(0) && Vec2(degrees) == Vec2(0))
            return [=](SceneObject& turned, float part) {
                // 350 and a turn by 20 give 370, which is stored as 10. Adding 0 turns the
                // negative zero that fmod returns after a full turn backwards into a plain 0.
                turned.transform.SetLocalEuler({0, 0, std::fmod(euler.z + degrees.z * part, 360.0f) + 0.0f});
            };
        return [degrees, start = turned.transform.LocalRotation()](SceneObject& turned, float part) {
            // Scales the angles and not the finished rotation: 720 degrees as a rotation equal no
            // turn at all, but here they pass through two. The turn stands on the right of
            // `start`, which makes it one about the object's own axes.
            turned.transform.SetLocalRotation(start * FromEuler(degrees * part));
        };
    });
}

TweenHandle Tween::RotateTo(const Movable& object, Quat to, double seconds) {
    return Run(object, seconds, Ease::OutQuad, [to](SceneObject& turned) -> Moving {
        return [to, from = turned.transform.Rotation()](SceneObject& turned, float part) {
            // slerp takes the shorter arc, so unlike RotateBy this never turns by more than half a
            // circle between the two ends.
            turned.transform.SetRotation(part == 1 ? to : glm::slerp(from, to, part));
        };
    });
}

TweenHandle Tween::LookAt(const Movable& object, Vec3 point, double seconds) {
    return Run(object, seconds, Ease::OutQuad, [point](SceneObject& turned) -> Moving {
        // Worked out once, at the start; if the object moves during the tween, the direction isn't
        // corrected.
        Vec3 direction = point - turned.transform.Position();
        Quat from = turned.transform.Rotation();
        // An object that is practically at the point has no direction to look in and keeps its
        // rotation.
        Quat to = glm::length(direction) > 1e-6f ? LookRotation(direction) : from;
        return [from, to](SceneObject& turned, float part) {
            turned.transform.SetRotation(part == 1 ? to : glm::slerp(from, to, part));
        };
    });
}

TweenHandle Tween::PunchScale(const Movable& object, Vec3 strength, double seconds, int swingsPerSecond,
                              float elasticity) {
    // Counts half waves, as each is multiplied by Pi below; a whole number lets the sine end at 0.
    // The minimum of 2 gives even a very short punch one swing to each side.
    float swings = static_cast<float>(std::max(2, static_cast<int>(swingsPerSecond * seconds)));
    return Run(object, seconds, Ease::Linear, [=](SceneObject& punched) -> Moving {
        return [=, from = punched.transform.LocalScale()](SceneObject& punched, float part) {
            // Swings fade evenly towards the end. With 5 half waves the sine peaks at a part of
            // 0.1, which gives 0.9 of the strength; at 0.3 it is -0.7, still to be multiplied by
            // the elasticity. The end is set to 0 because the float sine of a multiple of Pi isn't
            // exactly that.
            float swing = part == 1 ? 0 : std::sin(part * swings * Pi) * (1 - part);
            punched.transform.SetLocalScale(from + strength * (swing < 0 ? swing * elasticity : swing));
        };
    });
}
TweenHandle Tween::ShakePosition(const Movable& object, Vec3 strength, double seconds, const Shaking& shaking) {
    // The local position, so that the start kept by Shake remains right when a parent moves
    // meanwhile.
    return Shake(object, strength, seconds, shaking, GetLocalPosition, SetLocalPosition);
}
TweenHandle Tween::ShakeRotation(const Movable& object, Vec3 strength, double seconds, const Shaking& shaking) {
    return Shake(object, strength, seconds, shaking, GetLocalEuler, SetLocalEuler);
}
TweenHandle Tween::ShakeScale(const Movable& object, Vec3 strength, double seconds, const Shaking& shaking) {
    return Shake(object, strength, seconds, shaking, GetScale, SetScale);
}

TweenHandle Tween::Pass(double seconds) {
    // No target is named here; a caller who wants to find this tween by a key has to set one on
    // the handle.
    return TweenHandle(Tweens::Launch(std::make_unique<detail::NoMotion>(), seconds));
}

void Tween::Kill(const TweenKey& key) {
    Tweens::Running->ForEach([&](detail::TweenRun& run) {
        if (run.IsFoundBy(key)) run.End();
    });
}
void Tween::Complete(const TweenKey& key) {
    Tweens::Running->ForEach([&](detail::TweenRun& run) {
        if (run.IsFoundBy(key)) run.Complete();
    });
}
void Tween::KillAll(const TweenKey& except) {
    Tweens::Running->ForEach([&](detail::TweenRun& run) {
        // The test is the reverse of the one in Kill: what the key finds is spared.
        if (!run.IsFoundBy(except)) run.End();
    });
}
void Tween::CompleteAll(const TweenKey& except) {
    Tweens::Running->ForEach([&](detail::TweenRun& run) {
        if (!run.IsFoundBy(except)) run.Complete();
    });
}

}
