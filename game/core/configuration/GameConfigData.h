#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/core/configuration/CurrencyData.h"

namespace spinner {
class RewardsConfig;
}
namespace ui {
class Theme;
}

namespace core {

class ContentPanelLookup;

/// The analytics service. The token is a credential: never log it.
struct BiConfig {
    std::string appId;
    std::string appToken;
    std::string url;
};
RECORD(BiConfig, appId, appToken, url)

/// The live-ops service. The token is a credential: never log it.
struct KinoaConfig {
    std::string gameId;
    std::string gameToken;
    uint32_t networkRequestsTimeout = 0;
};
RECORD(KinoaConfig, gameId, gameToken, networkRequestsTimeout)

/// The ids of the remote settings' environments.
struct RemoteConfigEnvironment {
    std::string devEnvID, stageEndID, prodEnvId;
    std::string devAndroidID, stageAndroidID, prodAndroidID;
    std::string prodtestnetID, prodtestnetAndroidID;
    std::string jupiterID, moonId, testingId;
};
RECORD(RemoteConfigEnvironment, devEnvID, stageEndID, prodEnvId, devAndroidID, stageAndroidID, prodAndroidID,
       prodtestnetID, prodtestnetAndroidID, jupiterID, moonId, testingId)

/// The settings of a build: who it is towards the server and the outside services, its currencies, and what holds when
/// the remote settings say nothing. They ship in the file "settings/game.json".
class GameConfigData {
public:
    std::string AppId;
    std::string AppName;
    std::string BiAppName;
    std::string VirtualCurrencyName;
    std::string VirtualCurrency;
    std::string TicketCurrency;
    std::string TicketCurrencyName;
    std::string ShardCurrencyName;
    std::string Ticket;
    std::string MintPassDisplayName;
    std::string BiVirtualCurrency;
    std::string SeasonalCurrencyKey;
    std::string ShareLinkUrl;
    /// Name of the shipped file with the default remote settings; may be empty.
    std::string defaultRemoteConfig;
    std::string androidAppUrl;
    bool PvpRequiresServer = false;
    BiConfig qaBiConfig;
    BiConfig prodBiConfig;
    RemoteConfigEnvironment remoteConfig;
    std::string adjustKey;
    std::string supportURL;
    KinoaConfig prodKinoaConfig;
    /// The first row stands in for a currency that isn't listed.
    std::vector<CurrencyData> currencyData;
    std::string ironSourceKey;
    std::string facebookAppId;
    /// Lets a debug build credit money. A credential: it ships empty, and is never logged.
    std::string serviceAuthToken;

    std::shared_ptr<ContentPanelLookup> contentPanelLookup;
    std::shared_ptr<ui::Theme> theme;

    /// Reads what ships with the app.
    static std::shared_ptr<GameConfigData> Load();

    const BiConfig& GetBiConfig() const;
    const std::string& GetIronSourceKey() const { return ironSourceKey; }
    /// Defined beside what it answers; null when that doesn't ship, which the log tells.
    static std::shared_ptr<spinner::RewardsConfig> GetRewardsConfigData();
};
RECORD(GameConfigData, AppId, AppName, BiAppName, VirtualCurrencyName, VirtualCurrency, TicketCurrency,
       TicketCurrencyName, ShardCurrencyName, Ticket, MintPassDisplayName, BiVirtualCurrency, SeasonalCurrencyKey,
       ShareLinkUrl, defaultRemoteConfig, androidAppUrl, PvpRequiresServer, qaBiConfig, prodBiConfig, remoteConfig,
       adjustKey, supportURL, prodKinoaConfig, currencyData, ironSourceKey, facebookAppId, serviceAuthToken,
       contentPanelLookup, theme)

}
