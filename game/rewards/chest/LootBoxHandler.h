#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"
#include "game/rewards/LootBoxRewardData.h"

namespace rewards {

class LootBoxObject;

/// Leads one loot box through its screens: the chest, then the pages of its contents. Every callback comes exactly
/// once, also when a template is missing or the scene goes.
class LootBoxHandler {
public:
    using Callback = std::function<void()>;

    /// The first callback comes when the player has opened the chest.
    void InstantiateLootBox(LootBoxType lootBoxType, Callback onShowComplete,
                            std::function<void(LootBoxType)> onLootboxTap);
    /// Shows the contents and then closes the chest.
    void Show(const LootBoxRewardData& lootBoxRewardData, Callback onLootBoxRewardComplete,
              const std::string& popupTitle);
    /// Closes it without contents.
    void HideLootbox(Callback onHideComplete);
    bool IsShowing() const;

private:
    Ref<LootBoxObject> lootBoxObject;
};

}
