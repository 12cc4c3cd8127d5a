#pragma once

#include <functional>

#include "engine/object/Ref.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace character {

/// A champ's 3D model as the champ selection sees it.
class IChampView {
public:
    virtual ~IChampView() = default;
    /// Calls back once, also when something could not be loaded.
    virtual void UpdateGear(const Item& champ, bool isGamePlay, bool updateAnimator,
                            std::function<void()> onLoaded) = 0;
    /// Cleans up and destroys the model's scene object.
    virtual void Remove() = 0;
};

/// A champ of the lobby with its 3D model.
struct CharacterViewModel {
    Item Data;
    Ref<IChampView> View;
};

}
