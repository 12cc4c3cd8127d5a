#pragma once

#include <string>
#include <vector>

#include "game/Namespaces.h"
#include "game/core/data/RewardsList.h"
#include "game/gameContent/VersionedSnapshot.h"

namespace character {

/// What an entry of the fees and rewards holds for. An absent field doesn't matter.
struct CharacterRewardConfigKeyMap {
    Text GRADE;
    Text MINTED;
    Text templateName;
    Text RPG_CLASS;
    Text LEVEL;
    Text GENERATION;
    Text PLAY_STYLE;
    Text RARITY;
    Text SLOT;
    Text GEAR_SUB_TYPE;
};
RECORD(CharacterRewardConfigKeyMap, GRADE, MINTED, (templateName, "TEMPLATE_NAME"), RPG_CLASS, LEVEL, GENERATION,
       PLAY_STYLE, RARITY, SLOT, GEAR_SUB_TYPE)

/// What one step with a champ or gear item costs or brings.
struct CharacterRewardConfigData {
    Text appId;
    /// "CHARACTER_LEVEL_UP", "GEAR_SLOT_UNLOCK", "RECRUITMENT", "GEAR_UPGRADE" or "GEAR_SCRAP".
    Text eventType;
    /// "FEE" or "REWARD".
    Text configType;
    CharacterRewardConfigKeyMap configKeyMap;
    std::vector<gameContent::RewardsList> itemList;
    int abTestVariantNo = 0;
};
RECORD(CharacterRewardConfigData, appId, eventType, configType, configKeyMap, itemList, abTestVariantNo)

using CharacterRewardConfigDto = gameContent::StaticTable<CharacterRewardConfigData>;
using CharacterRewardDeltaConfigDto = gameContent::StaticTableDelta<CharacterRewardConfigData>;

/// The fees and rewards of champs and gear that are on the device.
class CharacterRewardFeeConfig {
public:
    using Snapshot = gameContent::VersionedSnapshot<CharacterRewardConfigData>;

    static constexpr const char* CHARACTER_FEE_REWARD_DATA_FOLDER = "CharacterRewardFeeData";
    static constexpr const char* CHARACTER_FEE_REWARD_DATA_FILE = "CharacterRewardFeeConfig.json";

    static const Snapshot::Table& LoadRewardFeeConfig() { return characterRewardConfigData->Load(); }
    static void UpdateLocalRewardConfigData(const CharacterRewardDeltaConfigDto& delta) {
        characterRewardConfigData->Update(delta);
    }
    static void SaveRewardFeeConfig(int64_t version) { characterRewardConfigData->Save(version); }

    static inline Global<Snapshot> characterRewardConfigData{[] {
        return Snapshot{{.category = gameContent::StaticDataTypes::CHARACTER_FEE_REWARD_CONFIG,
                         .folder = CHARACTER_FEE_REWARD_DATA_FOLDER,
                         .file = CHARACTER_FEE_REWARD_DATA_FILE,
                         .shippedFolder = CHARACTER_FEE_REWARD_DATA_FOLDER,
                         .shippedEnding = "RewardConfig.json",
                         .logTag = "CharacterFeeRewardConfig"}};
    }};
};

}
