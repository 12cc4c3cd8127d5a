#pragma once

#include <string>

#include "engine/ui/Align.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace ui {

// What screens are put together from. Everything stands in rows and columns, which arrange it, so nothing overlaps;
// sizes, gaps and colours are the same on all screens unless one says otherwise.

/// Font sizes.
constexpr float Small = 24, Normal = 30, Large = 40, Title = 56;
/// The least that a finger hits.
constexpr float Touchable = 88;

/// Colours by what they mean, from the theme.
struct Tone {
    static Color Text(), Dim(), Back(), Card(), Accent(), Good(), Bad();
    static constexpr Color None{0, 0, 0, 0};
};

struct Box {
    /// Between what stands in it.
    float gap = 12;
    /// Around it.
    float inset = 0;
    /// Behind it, with round corners.
    Color color = Tone::None;
    Align align = Align::MiddleLeft;
};

/// One beside the other, as high as they need to be.
SceneObject& Row(SceneObject& parent, const Box& box = {});
/// One below the other, all as wide as the column.
SceneObject& Column(SceneObject& parent, const Box& box = {});
/// A column that scrolls and takes the room that is left.
SceneObject& List(SceneObject& parent, const Box& box = {});

Ref<Label> Write(SceneObject& parent, std::string text, float size = Normal, Color color = Tone::Text());
Ref<Image> Icon(SceneObject& parent, const char* picture, float size = 44);
Ref<Button> Tappable(SceneObject& parent, std::string text, Color color = Tone::Accent());
/// A picture above a word; all in a row are equally wide.
Ref<Button> Tab(SceneObject& parent, const char* picture, std::string text);

/// Takes the room that is left over in its row or column.
SceneObject& Grow(SceneObject& object);
template <class T>
Ref<T> Grow(Ref<T> widget) {
    Grow(widget->Owner());
    return widget;
}
void FixSize(SceneObject& object, Vec2 size);

/// A whole screen: within the safe area a header, a body that takes the room, and a footer.
struct Page {
    Ref<Canvas> canvas;
    SceneObject &header, &body, &footer;
};
Page MakePage(const char* name, int sortingOrder = 0);
/// A card in the middle, over a shade that catches all other touches.
SceneObject& MakeCard(const char* name, int sortingOrder = 10);

/// A picture of round corners, for sliced images of any size.
std::shared_ptr<Sprite> Rounded();

}
