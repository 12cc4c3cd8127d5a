#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/content/ContentReference.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"
#include "game/character/LootBoxConfig.h"
#include "game/character/model/CharacterAnimationOptions.h"
#include "game/character/model/CharacterModelOptions.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/character/model/NFTProps.h"
#include "game/gear/GearItem.h"

namespace inventory {
enum class FilterScreenName : int;
struct FilterSet;
}

namespace character {

/// The assets and settings that many features share. The first one stays for the whole run of the app.
class References : public Component {
public:
    static inline Global<Ref<References>> Instance;

    ContentReference<CharacterModelOptions> characterModels;
    ContentReference<> botOptions;
    CharacterAnimationOptions characterAnimationOptions;
    NFTProps nftPropOptions;
    ContentReference<NFTAttributeMapping> nftAttributeMaps;
    std::vector<gear::GearAbilityInstance> gearAbilityOptions;
    character::LootBoxConfig LootBoxConfig;

    /// What the player last chose in the filters of each screen.
    std::map<inventory::FilterScreenName, std::shared_ptr<inventory::FilterSet>> filterSets;
    /// The gear and champs that the event allows which the player is entering.
    std::shared_ptr<inventory::FilterSet> BattleEventFilterSet;
    Items BattleEventChampFilterSet;

    /// The app's version is another than in the last run.
    bool IsAppUpdate = false;
    /// The tabs to open next.
    std::string SelectedQuestTab, SelectedEventsTab, SelectedShopTab;

    /// Chosen by a developer; -1 for none.
    int debugBotID = -1;
    bool debugAdaptiveBots = true;

    /// Hands the champ assets to `CharacterDataHandler`, once. Does nothing without a holder.
    static Routine LoadChampAssets();

    void OnCreated() override;
};

}
