/*
 * Builds what the player touches: a box for the look first, then the control component on it.
 * Buttons, tabs, switches and tick boxes go through AddControl, which provides a ground that
 * catches touches, a least size and the ControlLook for pressed and faint states. MakeTappable
 * adds the audio for buttons and tabs on top. A tab for a bar takes two steps: MakeTab builds the
 * object, and SetUpTab then connects a TabItem to the parts it finds there.
 */
#include "game/ui/build/Controls.h"

#include "engine/ui/LayoutElement.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Widgets.h"
#include "game/core/audio/ButtonAudio.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/build/ControlLook.h"
#include "game/ui/build/CustomTab.h"
#include "game/ui/build/Displays.h"
#include "game/ui/build/SwitchKnob.h"
#include "game/ui/theme/ThemeManager.h"
#include "game/ui/theme/TwoColorGradient.h"
#include "game/ui/widgets/LoadingButton.h"

namespace ui {

namespace {

template <class T>
Ref<T> AddControl(SceneObject& object) {
    // A touch needs a Graphic to land on, so a box without a ground gets a clear one.
    if (!object.Get<Graphic>()) object.Add<Image>([](Image& ground) { ground.color = Tone::None; });
    object.Get<Graphic>()->catchesTouches = true;
    object.Add<LayoutElement>([](LayoutElement& wish) {
        wish.minHeight = wish.minWidth = Touchable;
        wish.priority = 0; // more where the content needs it
    });
    // Disabling changes no colour here, because ControlLook already fades the whole control; both
    // together would dim it twice.
    auto control = object.Add<T>([](T& made) { made.colors.disabled = made.colors.normal; });
    object.Add<ControlLook>([&](ControlLook& look) { look.control = control; });
    return control;
}

/// Brighter above, with a dark lower edge.
SceneObject& RaisedBox(SceneObject& parent, std::string name, Color color, float inset) {
    SceneObject& box = Row(parent, {.inset = inset, .color = color, .align = Align::Center});
    box.name = std::move(name);
    box.Add<TwoColorGradient>([](TwoColorGradient& light) { light.color2 = {0.84f, 0.84f, 0.88f}; });
    box.Add<Shadow>([&](Shadow& edge) {
        // Half the ground's colour with slightly more blue: a grey of 0.8 gives (0.4, 0.4, 0.44).
        // The alpha is taken over, so a half clear button gets no solid edge.
        edge.color = {color.r * 0.5f, color.g * 0.5f, color.b * 0.55f, color.a};
        edge.distance = {0, -6};
    });
    return box;
}

Ref<Label> Caption(SceneObject& parent, std::string text, float size, Color color) {
    auto label = Write(parent, std::move(text), size, color);
    label->alignment = Align::Center;
    label->bold = true;
    label->wrapping = false;
    return label;
}

SceneObject& TabBox(SceneObject& parent, const std::string& picture, std::string text, Color color) {
    SceneObject& tab = Share(Column(parent, {.gap = 0, .inset = 8, .color = color, .align = Align::Center}));
    // Formed before `text` is moved into the title.
    tab.name = "Tab " + text;
    if (!picture.empty()) Icon(tab, picture, 52);
    // Without a picture the title is Touchable - 16 high, which with the inset of 8 above and
    // below makes exactly Touchable. With one, 32 is enough, as the icon adds its 52.
    auto title = FixSize(WriteLine(tab, std::move(text), picture.empty() ? Normal : Small),
                         {-1, picture.empty() ? Touchable - 16 : 32});
    title->bold = true;
    return tab;
}

// A coloured layer over the whole parent, outside its layout, that lets touches through to the
// control. Callers make it smaller afterwards with Pin or SetOffsets.
Ref<Image> Inlay(const char* name, SceneObject& parent, Color color) {
    auto inlay = RoundGround(Stretch(MakeWidget<Rect>(name, parent)->Owner()), color);
    inlay->catchesTouches = false;
    return inlay;
}

}

Ref<Button> MakeTappable(SceneObject& box) {
    auto button = AddControl<Button>(box);
    // Toggles call AddControl directly and so go without this.
    box.Add<ButtonAudio>();
    return button;
}

Ref<Button> Tappable(SceneObject& parent, std::string text, Color color) {
    SceneObject& box = RaisedBox(parent, "Button " + text, color, 22);
    Caption(box, std::move(text), Normal + 2, TextColorOn(color));
    return MakeTappable(box);
}

Ref<Button> IconButton(SceneObject& parent, const std::string& picture, Color color) {
    SceneObject& box = RaisedBox(parent, "Button " + picture, color, 0);
    Icon(box, picture, 52);
    // Both sides are fixed, so the button stays square in a row that has room to spare.
    return FixSize(MakeTappable(box), Vec2(Touchable));
}

Ref<Button> SignButton(SceneObject& parent, std::string sign, Color color) {
    SceneObject& box = RaisedBox(parent, "Button " + sign, color, 0);
    Caption(box, std::move(sign), 64, TextColorOn(color));
    return FixSize(MakeTappable(box), Vec2(Touchable));
}

Ref<Button> LinkButton(SceneObject& parent, std::string text, float size) {
    // Without a colour the row has no ground, and AddControl puts a clear one in, so the whole box
    // can be hit and not just the letters.
    SceneObject& box = Row(parent, {.inset = 8, .align = Align::Center});
    box.name = "Link " + text;
    Caption(box, std::move(text), size, ThemeManager::Current().dotsColorLight)->underlined = true;
    return MakeTappable(box);
}

Ref<Button> Tab(SceneObject& parent, const std::string& picture, std::string text) {
    return MakeTappable(TabBox(parent, picture, std::move(text), Tone::Card()));
}

// A null control gives a null label.
Ref<Label> LabelOf(const Ref<Component>& control) {
    return control ? control->Owner().GetInChildren<Label>(true) : nullptr;
}

Ref<LoadingButton> WithLoading(const Ref<Button>& button) {
    SceneObject& dots = Stretch(LoadingDots(button->Owner(), 16));
    // The dots lie over the whole button and stay hidden until loading begins.
    dots.SetActive(false);
    return button->Owner().Add<LoadingButton>([&](LoadingButton& loading) {
        loading.button = button;
        loading.loadingGO = &dots;
        // A button with just a picture has no label, and buttonTextGO then stays unset.
        if (auto label = LabelOf(button)) loading.buttonTextGO = &label->Owner();
    });
}

Ref<TabController> TabBar(SceneObject& parent) {
    SceneObject& bar = Row(parent, {.gap = 4, .inset = 6, .color = Tone::Card()});
    bar.name = "Tabs";
    return bar.Add<TabController>();
}

SceneObject& build::MakeTab(SceneObject& bar, const std::string& name, const std::string& picture) {
    SceneObject& tab = TabBox(bar, picture, name, Tone::None);
    auto light = Inlay("Selected", tab, Tone::Accent());
    // Inlay adds the light last, which would draw it over picture and title; as first sibling it
    // lies behind them.
    light->Owner().SetAsFirstSibling();
    light->Owner().SetActive(false);
    MakeTappable(tab);
    return tab;
}

// Expects a tab from MakeTab: it needs the Button there and the child called "Selected", so that
// name must be the same in both places.
void build::SetUpTab(TabItem& item, SceneObject& tab, const std::string& name) {
    item.tabName = name;
    item.button = tab.Get<Button>();
    item.selectedImage = tab.Find("Selected")->Get<Image>();
    item.tabTitle = LabelOf(item.button);
    // Of the ground, which is the bar's.
    item.availableColor = item.unavailableColor = Tone::None;
    item.dimTitleOption = DimTabOption::OnUnavailable;
}

Ref<TabItem> AddTab(const Ref<TabController>& bar, const std::string& name, const std::string& picture) {
    return AddCustomTab<TabItem>(bar, name, picture);
}

Ref<InputField> TextField(SceneObject& parent, std::string placeholder, float size) {
    constexpr float Rim = 3, Margin = 24;
    SceneObject& box = MakeWidget<Rect>("Field", parent)->Owner();
    RoundGround(box, Color());
    // The hole covers all of the box but a rim 3 units wide, and that rim is what remains to be
    // seen of the box's own colour.
    SceneObject& hole = Inlay("Hole", box, Tone::Back())->Owner();
    hole.Get<Rect>()->SetOffsets(Vec2(Rim), Vec2(-Rim));
    // Keeps a text longer than the field from running out over the rim.
    hole.Add<Mask>();
    // Makes the typed text and the placeholder alike, one over the other with the same margins, so
    // that typing begins where the placeholder stood.
    auto line = [&](std::string text, Color color) {
        auto label = WriteLine(hole, std::move(text), size, color);
        Stretch(label->Owner()).Get<Rect>()->SetOffsets({Margin, 0}, {-Margin, 0});
        return label;
    };
    // Large text needs more than a finger's height: a size of 50 asks for 120, and the greater of
    // the two counts.
    FixSize(box, {-1, std::max(Touchable, 2.4f * size)});
    return box.Add<InputField>([&](InputField& field) {
        field.label = line("", Tone::Text());
        field.placeholder = line(std::move(placeholder), Tone::Dim().WithAlpha(0.7f));
        field.colors = {.normal = Tone::Quiet(), .selected = Tone::Accent(), .disabled = Tone::Card()};
    });
}

Ref<Toggle> Switch(SceneObject& parent) {
    // The whole area takes the touch, while the track drawn in its middle is just 100 by 48.
    SceneObject& area = FixSize(MakeWidget<Rect>("Switch", parent)->Owner(), {112, Touchable});
    SceneObject& track = Pin(Inlay("Track", area, Tone::Quiet())->Owner(), Vec2(0.5f), {100, 48});
    auto toggle = AddControl<Toggle>(area);
    toggle->mark = Inlay("On", track, Tone::Good());
    toggle->mark->SetEnabled(false);
    // Made after "On", so the knob is drawn above the green. It starts left of the middle, which
    // fits a toggle whose mark is off.
    SceneObject& knob = Pin(Inlay("Knob", track, Tone::Text())->Owner(), Vec2(0.5f), Vec2(40), {-SwitchKnob::Way, 0});
    knob.Add<SwitchKnob>([&](SwitchKnob& made) { made.toggle = toggle; });
    return toggle;
}

Ref<Toggle> CheckBox(SceneObject& parent, std::string text) {
    SceneObject& row = Row(parent, {.gap = 20});
    row.name = "Check " + text;
    SceneObject& box = FixSize(MakeWidget<Rect>("Box", row)->Owner(), Vec2(48));
    // Twice the pixels to a unit halves the sprite's border from 23 to 11.5 units. At full size
    // the corners would take 46 of the 48 and the box would look like a disc.
    RoundGround(box, Tone::Quiet())->pixelsPerUnitMultiplier = 2;
    Grow(Write(row, std::move(text)));
    // The control sits on the row and not on the box, which is how the text comes to be tapped
    // too.
    auto toggle = AddControl<Toggle>(row);
    auto mark = Inlay("On", box, Tone::Gold());
    mark->pixelsPerUnitMultiplier = 4;
    toggle->mark = mark;
    // Nine units off every side leave a mark of 48 - 18 = 30, whose corners the multiplier of 4
    // makes smaller still.
    toggle->mark->GetRect().SetOffsets(Vec2(9), Vec2(-9));
    toggle->mark->SetEnabled(false);
    return toggle;
}

}
