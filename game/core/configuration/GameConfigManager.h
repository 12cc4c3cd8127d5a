#pragma once

#include <memory>
#include <string>

#include "engine/data/Json.h"
#include "engine/event/Query.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/core/configuration/CharacterPlayStyleData.h"
#include "game/core/configuration/CommonConstants.h"
#include "game/core/configuration/GameConfigData.h"
#include "game/core/configuration/RemoteToastDisplayData.h"
#include "game/core/platform/DeepLinks.h"

namespace character {
struct CharacterModelInfoData;
}
namespace shop {
class ShopIconsConfig;
}

namespace core {

/// Answers every question about the app's configuration: remote settings first where they may tune a value, then the
/// build's own.
///
///     GameConfigManager::Instance->GetAppId()
class GameConfigManager : public Component {
public:
    static constexpr int scriptOrder = -650;

    static inline Global<Ref<GameConfigManager>> Instance;
    /// The static data's name of the seasonal currency.
    static inline Global<Query<std::string>> SeasonalCurrencyName;

    /// Set by the scene, else what ships with the app.
    std::shared_ptr<GameConfigData> configData;

    // Empty until asked for.
    character::RemoteCharacterPlayStyleData CharacterPlayStyleData;
    std::optional<RemoteToastDisplayData> ToastDisplayData;

    std::string GetAppId() const { return configData->AppId; }
    std::string GetAppName() const { return configData->AppName; }
    std::string GetVirtualCurrency() const { return configData->VirtualCurrency; }
    std::string GetBiVirtualCurrency() const { return configData->BiVirtualCurrency; }
    std::string GetVirtualCurrencyName() const { return configData->VirtualCurrencyName; }
    std::string GetTicketCurrency() const { return configData->TicketCurrency; }
    std::string GetTicketCurrencyDisplayName() const { return configData->TicketCurrencyName; }
    std::string GetTicket() const { return configData->Ticket; }
    std::string GetShardCurrencyDisplayName() const { return configData->ShardCurrencyName; }
    std::string GetMintPassDisplayName() const { return configData->MintPassDisplayName; }
    std::string GetSeasonalCurrencyKey() const { return configData->SeasonalCurrencyKey; }
    std::string GetSeasonalCurrencyDisplayName() const { return (*SeasonalCurrencyName)().value_or(""); }
    std::string GetTicketCurrencyCode() const { return CommonConstants::TKT_CURRENCY; }

    std::string GetRealCurrencyCode() const;
    /// Throws when no currency is listed at all.
    const CurrencyData& GetRealCurrency() const;
    std::string GetRealCurrencyDisplayName(bool fullName) const;
    std::shared_ptr<Sprite> GetRealCurrencyIcon() const { return GetRealCurrency().Icon(); }
    bool IsCryptoApp() const;
    bool UseBetaToken() const;

    std::string GetShareLinkUrl() const;
    std::string GetSupportURL() const;
    std::string GetAppUrl() const;
    std::string GetAnnouncementButtonData() const;
    std::string GetShopCategoryTabDisplayName() const;
    void GetRemotePlayStyleData();
    void GetToastDisplayData();
    /// The champ's gear slots that open at its grade, or at the one after it. Defined beside the gear.
    static std::vector<std::string> GetGearLockList(const character::CharacterModelInfoData& characterConfig,
                                                    bool beforeUpgrade);

    std::string GetAdjustKey() const { return configData->adjustKey; }
    std::shared_ptr<ui::Theme> GetTheme() const { return configData->theme; }
    /// Defined beside what it answers; null when that doesn't ship.
    static std::shared_ptr<shop::ShopIconsConfig> GetShopIconsConfig();
    std::shared_ptr<core::ContentPanelLookup> ContentPanelLookup() const { return configData->contentPanelLookup; }
    /// The shipped remote settings as JSON text; none when the build has none.
    Text GetDefaultConfig() const;
    std::string GetRemoteConfigEnvironment() const { return configData->remoteConfig.prodEnvId; }

    void OnCreated() override;
    /// Learns which campaign brought the player.
    void OnStart() override;

private:
    void OnDeepLink(const DeepLinks::Link& link, const std::string& error);
};

}
