#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/ui/Image.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/core/data/RewardsList.h"
#include "game/ui/currency/RemoteCurrencyData.h"
#include "game/wallet_and_xp/currency/CollectiblesConfig.h"
#include "game/wallet_and_xp/shards/ShardsConfig.h"

namespace wallet_and_xp {

/// Puts the icons of currencies and rewards into images, and knows which currencies are collectibles. An icon that the
/// reward catalogue lacks clears the image. Until those of season gems and gear are downloaded, the catalogue's stand
/// for them; that of a collectible leaves the image as it is.
class CurrencyIconConfig : public PersistentComponentSingleton<CurrencyIconConfig> {
public:
    // Set by the scene, else what ships with the app.
    std::shared_ptr<wallet_and_xp::CollectiblesConfig> CollectiblesConfig;
    std::shared_ptr<wallet_and_xp::ShardsConfig> ShardsConfig;
    /// None until the remote settings have brought one.
    std::optional<RemoteCurrencyData> CurrencyData;

    /// `displayName` tells loot boxes apart.
    void LoadCurrencyIcon(gameContent::RewardType rewardType, const Text& currencyType, const Text& displayName,
                          Ref<Image> icon) const;
    /// A reward of type NFT that isn't gear becomes one of type MintPass.
    void LoadCurrencyIcon(gameContent::Reward& data, Ref<Image> icon) const;
    void LoadCurrencyIcon(const gameContent::RewardsList& data, Ref<Image> icon) const;
    void SetRemoteCurrencyIcon(const Text& currencyType, Ref<Image> currencyIcon) const;
    static void LoadRemoteIcon(Ref<Image> image, const std::string& url);

    /// The player's wallet of that currency says so; without one, the app's own list.
    bool IsCurrencyTypeCollectible(const Text& currencyKey) const;
    bool IsInRemoteList(const Text& currencyType) const;
    /// Reads the remote list anew.
    void GetRemoteCurrencyData();
    /// The same once the remote settings are there.
    Routine LoadRemoteData();

    void OnStart() override { StartRoutine(LoadRemoteData()); }

protected:
    void Init() override;

private:
    void OnIconWanted(gameContent::RewardType rewardType, const std::string& currencyType, const Text& displayName,
                      Ref<Image> icon);
};

}
