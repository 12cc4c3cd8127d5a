#pragma once

#include <deque>

#include "engine/render/Renderer.h"

namespace engine {

/// Shows for a while where its object has been.
class TrailRenderer : public Renderer {
public:
    bool emitting = true;
    /// Seconds for which a place stays visible.
    float time = 5;
    /// At its young end.
    float width = 0.12f;

    struct Point {
        Vec3 position;
        double at;
    };
    /// Oldest first.
    const std::deque<Point>& Points() const { return points_; }
    void Clear() { points_.clear(); }

    void OnCreated() override { Clear(); }
    void OnLateFrame() override;

private:
    std::deque<Point> points_;
};

}
