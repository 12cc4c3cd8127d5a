#pragma once

#include <optional>

#include "engine/ui/Rect.h"
#include "engine/ui/Widget.h"

namespace common {

/// Gives its object the shape of a picture: as large as fits into the rectangle that the object had at first.
class AspectController : public engine::Widget {
public:
    void Fit(int width, int height) {
        engine::Rect& rect = GetRect();
        if (!room_) room_ = rect.Size();
        if (width <= 0 || height <= 0) return;
        engine::Vec2 picture(width, height);
        rect.SetSize(picture * std::min(room_->x / picture.x, room_->y / picture.y));
    }

private:
    std::optional<engine::Vec2> room_;
};

}
