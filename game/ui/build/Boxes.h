#pragma once
// What arranges the parts of a screen.

#include <concepts>
#include <functional>
#include <string>

#include "engine/ui/Align.h"
#include "engine/ui/Image.h"
#include "engine/ui/list/ListView.h"
#include "game/ui/build/Style.h"

namespace ui {

struct Box {
    /// Between what stands in it.
    float gap = 12;
    /// Around it.
    float inset = 0;
    /// Behind it, with round corners. A box with a colour catches touches.
    Color color = Tone::None;
    /// A column begins at its top, and the texts written into it take its side.
    Align align = Align::MiddleLeft;
};

/// One beside the other, each as large as it needs to be.
SceneObject& Row(SceneObject& parent, const Box& box = {});
/// One below the other, all as wide as the column.
SceneObject& Column(SceneObject& parent, const Box& box = {});
/// A row in whose middle something keeps its own width.
SceneObject& Centered(SceneObject& parent);
/// Cells of one size, as many beside each other as fit.
SceneObject& Grid(SceneObject& parent, Vec2 cell, float gap = 12);
/// A column that scrolls and takes the room that is left.
SceneObject& List(SceneObject& parent, const Box& box = {});

struct LongListStyle {
    float itemHeight = Touchable;
    /// Of every item.
    Box item{.gap = 16, .inset = 16, .color = Tone::Card()};
    float gap = 12;
};
/// A list of any length that takes the room that is left. `fillItem` builds the row that `NewItem(LongListItem)`
/// copies: copies have its components' references and bound listeners, not those added with `Add`.
Ref<ListView> LongList(SceneObject& parent, const LongListStyle& style,
                       const std::function<void(SceneObject& row)>& fillItem);
constexpr const char* LongListItem = "Item";

/// Takes the room that is left over in its row or column.
SceneObject& Grow(SceneObject& object);
/// All in a row that say so are equally wide and fill it.
SceneObject& Share(SceneObject& object);
/// A side below 0 stays as the content needs it. In a column the width is the column's.
SceneObject& FixSize(SceneObject& object, Vec2 size);
/// Out of its row or column, to a place of its parent: (0, 0) is the lower left corner, (1, 1) the upper right one.
SceneObject& Pin(SceneObject& object, Vec2 place, Vec2 size, Vec2 offset = {0, 0});
/// Out of its row or column, over its whole parent.
SceneObject& Stretch(SceneObject& object);
/// As high as its content, for a box that stands in no other.
SceneObject& FitHeight(SceneObject& box);

// The same for a widget.
template <std::derived_from<Component> T>
Ref<T> Grow(Ref<T> widget) {
    Grow(widget->Owner());
    return widget;
}
template <std::derived_from<Component> T>
Ref<T> Share(Ref<T> widget) {
    Share(widget->Owner());
    return widget;
}
template <std::derived_from<Component> T>
Ref<T> FixSize(Ref<T> widget, Vec2 size) {
    FixSize(widget->Owner(), size);
    return widget;
}

/// Empty room: all that is left over, or so much.
SceneObject& Spacer(SceneObject& parent);
SceneObject& Spacer(SceneObject& parent, float length);

/// Gives the object a ground with round corners.
Ref<Image> RoundGround(SceneObject& object, Color color);
/// A colour over the whole parent that catches all touches.
Ref<Image> Cover(SceneObject& parent, Color color, std::string name = "Shade");
/// The same, from one colour at its upper edge to another at its lower one.
Ref<Image> Fading(SceneObject& parent, Color above, Color below, std::string name = "Shade");

}
