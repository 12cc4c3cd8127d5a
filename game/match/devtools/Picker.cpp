/*
 * Puts a field with a caption in front of a Dropdown and opens a popup list when it is tapped.
 * Make builds both components on the same object and hands back the dropdown, which alone holds
 * the options and the choice. Open fills list_ and taps_, and Close empties both, whether after a
 * choice, by the close button or when the picker is disabled.
 */
#include "game/match/devtools/Picker.h"

#include "game/match/devtools/ToolLook.h"

namespace match {

Ref<Dropdown> Picker::Make(SceneObject& parent, const std::vector<std::string>& options) {
    SceneObject& field = Row(parent, {.inset = 20, .color = Tone::Quiet()});
    Ref<Label> caption = Grow(WriteLine(field, ""));
    Write(field, "▼", Small, Tone::Dim());
    auto dropdown = field.Add<Dropdown>([&](Dropdown& made) { made.caption = caption; });
    dropdown->AddOptions(options);
    auto picker = field.Add<Picker>([&](Picker& made) { made.dropdown = dropdown; });
    MakeTappable(field)->onClick.Bind(picker, &Picker::Open);
    return dropdown;
}

void Picker::Open() {
    constexpr size_t mostInSight = 9;
    const std::vector<std::string>& options = dropdown->Options();
    AreaHue hue(ToolHue);
    PopupCard card = MakeCard("Options", {.close = true});
    list_ = &card.root;
    card.close->onClick.Add(this, &Picker::Close);
    // The height grows up to nine rows, each with its gap of 10; twelve options get the same
    // height as nine.
    float height = static_cast<float>(std::min(options.size(), mostInSight)) * (Touchable + 10);
    SceneObject& list = List(FixSize(card.body, {-1, height}), {.gap = 10});
    for (int i = 0; i < std::ssize(options); ++i) {
        auto option =
            Tappable(list, options[static_cast<size_t>(i)], i == dropdown->Value() ? Tone::Accent() : Tone::Quiet());
        taps_.push_back(option->onClick.Add([this, i] { Choose(i); }));
    }
    card.root.SetLayerBelow(Owner().layer);
}

void Picker::Choose(int option) {
    dropdown->Set(option);
    Close();
}

void Picker::Close() {
    // list_ is emptied first, so that a later Close, as from OnDisabled, has no old list to
    // destroy again.
    Destroy(std::exchange(list_, nullptr));
    taps_.clear();
}

}
