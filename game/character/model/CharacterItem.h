#pragma once

#include <functional>
#include <memory>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace character {

struct CharacterModelInfoData;

/// A champ in the list of the match harness. The chosen one is larger.
class CharacterItem : public Component {
public:
    using Champ = std::shared_ptr<CharacterModelInfoData>;

    bool isSelected = false;
    Ref<Image> picture;
    Ref<Label> name;
    float selectedScale = 1.9f;
    float unselectedScale = 1;
    std::function<void(const Champ&)> CharacterSelected;
    Champ CharacterModelData;
    /// The list that holds it.
    Ref<Rect> layoutGroup;

    void Initialize(const Champ& config, bool selected);
    /// For the item's button.
    void Selected();
    /// Takes the size that `isSelected` asks for.
    void SelectedUpdated();
};

}
