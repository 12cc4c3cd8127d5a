/*
 * Gives access to the champ and gear templates through one shared snapshot, to which loading,
 * updating and saving are all passed on. An update takes only a delta, and saving takes only a
 * version number, so changes have to be handed over by UpdateLocalConfigData before
 * SaveNftTemplateConfig is called for them.
 */
#pragma once

#include <memory>
#include <string>

#include "game/Namespaces.h"
#include "game/gameContent/VersionedSnapshot.h"
#include "game/gear/GearModelInfoData.h"

namespace gear {

using NftTemplateConfigDto = gameContent::StaticTable<std::shared_ptr<GearModelInfoData>>;
using NftTemplateDeltaConfigDto = gameContent::StaticTableDelta<std::shared_ptr<GearModelInfoData>>;

/// The templates of champs and gear that are on the device.
class NftTemplateConfig {
public:
    using Snapshot = gameContent::VersionedSnapshot<std::shared_ptr<GearModelInfoData>>;

    static constexpr const char* NFT_DATA_FOLDER = "NftData";
    static constexpr const char* NFT_DATA_FILE = "nftTemplate.json";

    // Returns a reference to the table, not a copy of it.
    static const Snapshot::Table& LoadNftTemplateConfig() { return nftTemplateConfigData->Load(); }
    static void UpdateLocalConfigData(const NftTemplateDeltaConfigDto& delta) { nftTemplateConfigData->Update(delta); }
    static void SaveNftTemplateConfig(int64_t version) { nftTemplateConfigData->Save(version); }

    // The one snapshot that the three functions above share; its settings are fixed here.
    static inline Global<Snapshot> nftTemplateConfigData{[] {
        return Snapshot{{.category = gameContent::StaticDataTypes::NFT_TEMPLATE,
                         .folder = NFT_DATA_FOLDER,
                         .file = NFT_DATA_FILE,
                         .shippedFolder = "NftTemplate",
                         .shippedEnding = "NftTemplate.json",
                         .logTag = "NftTemplateConfig"}};
    }};
};

}
