#pragma once

#include <optional>
#include <string>

#include "engine/event/Event.h"
#include "engine/ui/Widget.h"

namespace engine {

/// On every object that a `ListView` shows. It is used again for other places of the list.
class ListItem : public Widget {
public:
    /// Which of the list's things it shows.
    int Index() const { return index_; }
    /// True while it is filled for the first time: the moment to set up what stays the same.
    bool FirstUse() const { return firstUse_; }
    /// Where its middle stands in the view: 0 at the beginning, 1 at the end.
    float Position() const { return position_; }
    /// With the new position.
    Event<float> onMoved;

private:
    friend class ListView;
    std::string template_;
    int index_ = -1;
    float position_ = -1;
    /// Where the list put it last. It is left alone while that place stays, so that code may move it.
    std::optional<Vec2> place_;
    bool firstUse_ = true;
};

}
