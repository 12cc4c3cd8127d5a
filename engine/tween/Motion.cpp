/*
 * Moves one value between two ends and hands it to a setter. Begin replaces the start with the
 * getter's answer if there is a getter, so it has to run before Apply. Apply picks the Mix for the
 * type and, with `snap`, rounds the result by Whole.
 */
#include "engine/tween/Motion.h"

namespace engine::detail {

namespace {

template <class T>
T Mix(T a, T b, double t) {
    return a + (b - a) * static_cast<float>(t);
}
double Mix(double a, double b, double t) { return a + (b - a) * t; }
// Rounds to the nearest instead of cutting off: from 0 to 10 at 0.38 gives 4, not 3.
int Mix(int a, int b, double t) { return static_cast<int>(std::nearbyint(Mix(double(a), double(b), t))); }
int64_t Mix(int64_t a, int64_t b, double t) { return std::llrint(Mix(double(a), double(b), t)); }
Color Mix(Color a, Color b, double t) {
    auto mix = [t](float x, float y) { return Mix<float>(x, y, t); };
    return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}

template <class T>
T Whole(T value) {
    return value;
}
template <>
float Whole(float value) {
    return std::nearbyint(value);
}
template <>
Vec2 Whole(Vec2 value) {
    return {Whole(value.x), Whole(value.y)};
}
template <>
Vec3 Whole(Vec3 value) {
    return {Whole(value.x), Whole(value.y), Whole(value.z)};
}

}

template <class T>
void ValueMotion<T>::Begin() {
    if (get_) from_ = get_();
}

template <class T>
void ValueMotion<T>::Apply(double progress) {
    // The ends skip Mix, whose float arithmetic could miss them slightly.
    T value = progress == 0 ? from_ : progress == 1 ? to_ : Mix(from_, to_, progress);
    set_(snap ? Whole(value) : value);
}

// The templates are defined only here, so a further type needs a line here and one in the header.
template class ValueMotion<float>;
template class ValueMotion<double>;
template class ValueMotion<int>;
template class ValueMotion<int64_t>;
template class ValueMotion<Vec2>;
template class ValueMotion<Vec3>;
template class ValueMotion<Color>;

}
