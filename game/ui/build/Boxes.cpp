/*
 * Creates the boxes that arrange a screen and sets how much room an object claims in them. Rows,
 * columns, grids and lists are child objects carrying a layout component. Grow, Share and FixSize
 * write into one LayoutElement of priority 2, found or added by OwnWish, so a later call changes
 * the wishes of an earlier one. Pin and Stretch take an object out of its parent's layout and
 * place it by anchors. An object must already stand in its parent when Grow is called, because the
 * parent decides the axis.
 */
#include "game/ui/build/Boxes.h"

#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/ui/build/ListItems.h"
#include "game/ui/theme/TwoColorGradient.h"

namespace ui {

namespace {

bool StandsInRow(const SceneObject& object) {
    return object.ParentObject() && object.ParentObject()->Get<HorizontalLayout>();
}

/// What is said here holds over what the object's content asks for.
LayoutElement& OwnWish(SceneObject& object) {
    // Controls add an element of priority 0 for their least size. The search by priority passes
    // over that one, so the two are not mixed up.
    constexpr int Priority = 2;
    for (auto& element : object.GetAll<LayoutElement>())
        if (element->priority == Priority) return *element;
    return *object.Add<LayoutElement>([](LayoutElement& element) { element.priority = Priority; });
}

Rect& TakeOutOfLayout(SceneObject& object) {
    // The parent's layout would otherwise write the anchors and size that the caller is about to
    // set.
    object.GetOrAdd<LayoutElement>()->ignoreLayout = true;
    return *object.Get<Rect>();
}

template <class Layout>
Layout& MakeBox(const char* name, SceneObject& parent, const Box& box) {
    SceneObject& object = MakeWidget<Rect>(name, parent)->Owner();
    if (box.color.a > 0) RoundGround(object, box.color);
    return *object.Add<Layout>([&](Layout& layout) {
        layout.spacing = box.gap;
        layout.padding = {box.inset, box.inset, box.inset, box.inset};
        layout.childAlignment = box.align;
        layout.controlWidth = layout.controlHeight = true;
    });
}

// The anchors span the parent's upper edge, so a sizeDelta.x of 0 means exactly as wide as the
// parent, while y is the height itself. With the pivot on top, more height grows downwards.
void HangFromTop(Rect& rect, float height) {
    rect.anchorMin = {0, 1};
    rect.anchorMax = {1, 1};
    rect.pivot = {0.5f, 1};
    rect.sizeDelta = {0, height};
}

ScrollView& MakeScroller(SceneObject& parent) {
    ScrollView& view = *MakeScrollView("List", parent, {100, 100});
    view.horizontal = false;
    view.Get<Image>()->color = Tone::None;
    // Height 0 is a start; in `List` the fitter then sets it from the rows.
    HangFromTop(*view.content, 0);
    Grow(view.Owner());
    // Beside something else it is as high as its row.
    OwnWish(view.Owner()).flexibleHeight = 1;
    return view;
}

}

SceneObject& Row(SceneObject& parent, const Box& box) { return MakeBox<HorizontalLayout>("Row", parent, box).Owner(); }

SceneObject& Column(SceneObject& parent, const Box& box) {
    auto& column = MakeBox<VerticalLayout>("Column", parent, box);
    // The remainder by 3 keeps the side and drops the height: an index of 4 becomes 1. This counts
    // on Align naming three sides for the top first, then for the lower heights.
    column.childAlignment = static_cast<Align>(static_cast<int>(box.align) % 3);
    column.expandWidth = true;
    // Widening its own children is no wish for more room.
    OwnWish(column.Owner()).flexibleWidth = 0;
    return column.Owner();
}

SceneObject& Centered(SceneObject& parent) { return Row(parent, {.align = Align::Center}); }

SceneObject& Grid(SceneObject& parent, Vec2 cell, float gap) {
    auto grid = MakeWidget<GridLayout>("Grid", parent);
    grid->cellSize = cell;
    grid->spacing = Vec2(gap);
    grid->childAlignment = Align::UpperCenter;
    return grid->Owner();
}

// Two columns lie inside each other: the outer one is the scrolled content, whose height follows
// its children, and the inner one has the look of `box` and is what the caller fills. The
// ScrollView can be reached from it through its parents.
SceneObject& List(SceneObject& parent, const Box& box) {
    SceneObject& content = MakeScroller(parent).content->Owner();
    content.Add<VerticalLayout>(
        [](VerticalLayout& layout) { layout.controlWidth = layout.controlHeight = layout.expandWidth = true; });
    return Column(FitHeight(content), box);
}

Ref<ListView> LongList(SceneObject& parent, const LongListStyle& style,
                       const std::function<void(SceneObject&)>& fillItem) {
    auto list = MakeScroller(parent).Owner().Add<ListView>([&](ListView& made) {
        made.spacing = Vec2(style.gap);
        // The template row gets the same height below, so the list's item length and its rows
        // agree.
        made.itemLength = style.itemHeight;
    });
    AddListItem(list, LongListItem, style, fillItem);
    return list;
}

// Call it again with another name to give one list several kinds of row.
void AddListItem(const Ref<ListView>& list, const std::string& name, const LongListStyle& style,
                 const std::function<void(SceneObject&)>& fillItem) {
    SceneObject& item = Row(list->Owner(), style.item);
    item.name = name;
    // The template is there to be copied, not to be seen among the rows.
    item.SetActive(false);
    HangFromTop(*item.Get<Rect>(), style.itemHeight);
    fillItem(item);
    list->templates.push_back(&item);
}

// Only along the parent's way: the other side would be handed on to all boxes above.
SceneObject& Grow(SceneObject& object) {
    // Outside a row, or without a parent, the height is what grows. The other side keeps what an
    // earlier call gave it.
    LayoutElement& wish = OwnWish(object);
    (StandsInRow(object) ? wish.flexibleWidth : wish.flexibleHeight) = 1;
    return object;
}

SceneObject& Share(SceneObject& object) {
    LayoutElement& wish = OwnWish(object);
    // With nothing wanted beforehand, equal weights divide the whole width: three children in a
    // row of 600 without gaps get 200 each, however long their texts are.
    wish.minWidth = wish.preferredWidth = 0;
    wish.flexibleWidth = 1;
    return object;
}

SceneObject& FixSize(SceneObject& object, Vec2 size) {
    LayoutElement& wish = OwnWish(object);
    // Equal minimum and preferred sizes with no flexible part keep the side from being squeezed or
    // widened in a row. A negative side is skipped and keeps its earlier wishes.
    if (size.x >= 0) wish.minWidth = wish.preferredWidth = size.x, wish.flexibleWidth = 0;
    if (size.y >= 0) wish.minHeight = wish.preferredHeight = size.y, wish.flexibleHeight = 0;
    return object;
}

SceneObject& Pin(SceneObject& object, Vec2 place, Vec2 size, Vec2 offset) {
    Rect& rect = TakeOutOfLayout(object);
    // Anchor and pivot share one point, so place (1, 1) puts the object's upper right corner on
    // the parent's, and an offset of (-10, -10) moves it inwards. As both anchors are equal,
    // sizeDelta is the size itself.
    rect.anchorMin = rect.anchorMax = rect.pivot = place;
    rect.sizeDelta = size;
    rect.anchoredPosition = offset;
    return object;
}

SceneObject& Stretch(SceneObject& object) {
    TakeOutOfLayout(object).FillParent();
    return object;
}

SceneObject& FitHeight(SceneObject& box) {
    box.Add<ContentSizeFitter>([](ContentSizeFitter& fitter) { fitter.vertical = ContentSizeFitter::Fit::Preferred; });
    return box;
}

SceneObject& Spacer(SceneObject& parent) { return Grow(MakeWidget<Rect>("Spacer", parent)->Owner()); }

SceneObject& Spacer(SceneObject& parent, float length) {
    SceneObject& spacer = MakeWidget<Rect>("Spacer", parent)->Owner();
    // The spacer already stands in its parent here, so the axis can be told: a length of 20 gives
    // (20, -1) in a row and (-1, 20) elsewhere.
    return FixSize(spacer, StandsInRow(spacer) ? Vec2(length, -1) : Vec2(-1, length));
}

Ref<Image> RoundGround(SceneObject& object, Color color) {
    // An Image that is already there is changed rather than joined by a second one.
    auto ground = object.GetOrAdd<Image>();
    ground->sprite = Rounded();
    ground->type = Image::Type::Sliced;
    ground->color = color;
    return ground;
}

Ref<Image> Cover(SceneObject& parent, Color color, std::string name) {
    auto cover = MakeWidget<Image>(std::move(name), parent);
    cover->color = color;
    Stretch(cover->Owner());
    return cover;
}

Ref<Image> Fading(SceneObject& parent, Color above, Color below, std::string name) {
    Ref<Image> cover = Cover(parent, Color(), std::move(name));
    cover->Owner().Add<TwoColorGradient>(
        [&](TwoColorGradient& fading) { fading.color1 = above, fading.color2 = below; });
    return cover;
}

}
