#pragma once

#include "engine/math/Math.h"

namespace engine {

class Rect;
class SceneObject;

/// An upright rectangle between two corners; at first empty.
struct Span {
    Vec2 min{1e9f, 1e9f}, max{-1e9f, -1e9f};

    void Add(Vec2 point) { min = glm::min(min, point), max = glm::max(max, point); }
    Span Cut(const Span& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
    Span operator*(Vec2 scale) const { return {min * scale, max * scale}; }
    Vec2 Size() const { return glm::max(max - min, Vec2(0)); }
    Vec2 Middle() const { return (min + max) * 0.5f; }
    float Area() const { return Size().x * Size().y; }
    /// How much of it lies in the other, 0..1.
    float PartIn(const Span& other) const { return Area() > 0 ? Cut(other).Area() / Area() : 0; }
};

/// Around a widget, in pixels of the screen.
Span SpanOf(const Rect& rect);
/// What the masks above an object leave open; endless without any.
Span OpeningOf(const SceneObject& object);

}
