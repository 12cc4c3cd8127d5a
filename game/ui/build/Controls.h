#pragma once
// What the player operates. Each is large enough for a finger; one that isn't `interactable` looks faint.

#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/ui/build/Style.h"

namespace ui {

class LoadingButton;
class TabController;
class TabItem;

/// The usual button. `Good` goes on, `Quiet` declines, `Gold` buys, `Bad` destroys.
Ref<Button> Tappable(SceneObject& parent, std::string text, Color color = Tone::Accent());
/// A square one with a picture.
Ref<Button> IconButton(SceneObject& parent, const std::string& picture, Color color = Tone::Card());
/// A square one with one large sign, such as "+".
Ref<Button> SignButton(SceneObject& parent, std::string sign, Color color = Tone::Card());
/// An underlined text without a ground.
Ref<Button> LinkButton(SceneObject& parent, std::string text, float size = Normal);
/// A picture above a word; all in a row are equally wide.
Ref<Button> Tab(SceneObject& parent, const std::string& picture, std::string text);
/// Lets a whole row or column be tapped.
Ref<Button> MakeTappable(SceneObject& box);
/// The first text on a control.
Ref<Label> LabelOf(const Ref<Component>& control);
/// Lets a button show dots in place of its text while its work is under way.
Ref<LoadingButton> WithLoading(const Ref<Button>& button);

/// A row of tabs of which one is lit. Add them, then `Initialize` it.
Ref<TabController> TabBar(SceneObject& parent);
/// With a picture, that stands above the name.
Ref<TabItem> AddTab(const Ref<TabController>& bar, const std::string& name, const std::string& picture = "");

/// One line to type into. As wide as its column; in a row say `Grow`.
Ref<InputField> TextField(SceneObject& parent, std::string placeholder, float size = Normal);
/// On or off.
Ref<Toggle> Switch(SceneObject& parent);
/// A box to tick, with a text that can be tapped too. Give it a `group` for one out of several.
Ref<Toggle> CheckBox(SceneObject& parent, std::string text);

}
