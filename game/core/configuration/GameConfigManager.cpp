/*
 * Answers questions about the app's settings, letting remote values override the shipped ones.
 * OnCreated publishes Instance and loads configData, which the getters use unchecked; OnStart then
 * passes referring links to LinkAttribution. Most getters ask the remote settings anew at each
 * call, while those for play styles and toasts copy a remote table into a field and must be called
 * before that field is of use.
 */
#include "game/core/configuration/GameConfigManager.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/LinkAttribution.h"
#include "game/core/remoteconfig/GameServices.h"

namespace core {

namespace {

std::string Remote(std::string_view key) { return GameServices::RemoteConfig().GetString(key); }

// An empty remote text counts as unset, so a shipped value can't be blanked remotely.
std::string RemoteOr(std::string_view key, const std::string& otherwise) {
    std::string text = Remote(key);
    return text.empty() ? otherwise : text;
}

}

void GameConfigManager::OnCreated() {
    Instance = this;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
    if (!configData) configData = GameConfigData::Load();
}

void GameConfigManager::OnStart() {
    DeepLinks& links = **DeepLinks::Current;
    links.Start(WhileAlive(this, &GameConfigManager::OnDeepLink));
    // The first link is tried only when the latest one wasn't kept.
    if (!LinkAttribution::Keep(links.LatestReferringLink())) LinkAttribution::Keep(links.FirstReferringLink());
}

// An error ends the handling before the link is looked at; a link without parameters is dropped
// silently.
void GameConfigManager::OnDeepLink(const DeepLinks::Link& link, const std::string& error) {
    if (!error.empty()) return CustomLogger::LogError(error);
    if (!link.controlParameters || link.controlParameters->IsEmpty()) return;
    CustomLogger::Log(WriteJson(link.metadata));
    CustomLogger::Log(WriteJson(*link.controlParameters));
    LinkAttribution::Keep(link);
}

std::string GameConfigManager::GetRealCurrencyCode() const {
    return RemoteOr(RemoteConfig::REAL_CURRENCY, CommonConstants::QEL_CURRENCY);
}

// An unlisted code gets row 0, so the list needs at least one row: at(0) throws on an empty one.
// The reference points into configData and lives no longer than its rows.
const CurrencyData& GameConfigManager::GetRealCurrency() const {
    const auto& rows = configData->currencyData;
    auto found = std::ranges::find(rows, GetRealCurrencyCode(), &CurrencyData::Id);
    return found != rows.end() ? *found : rows.at(0);
}

std::string GameConfigManager::GetRealCurrencyDisplayName(bool fullName) const {
    const CurrencyData& currency = GetRealCurrency();
    if (UseBetaToken()) return fullName ? currency.BetaFullName : currency.BetaShortName;
    return fullName ? currency.FullName : currency.ShortName;
}

bool GameConfigManager::IsCryptoApp() const {
    // An unset currency reads as empty text, which isn't USD, so the answer is true; this fits
    // GetRealCurrencyCode, which then falls back on QEL.
    return Remote(RemoteConfig::REAL_CURRENCY) != CommonConstants::USD_CURRENCY;
}
bool GameConfigManager::UseBetaToken() const {
    return GameServices::RemoteConfig().GetBool(RemoteConfig::BETA_TOKEN_ENABLED);
}

std::string GameConfigManager::GetShareLinkUrl() const {
    return RemoteOr(RemoteConfig::GAME_SHARE_BASE_URL, configData->ShareLinkUrl);
}
std::string GameConfigManager::GetSupportURL() const {
    return RemoteOr(RemoteConfig::GAME_SUPPORT_URL, configData->supportURL);
}
std::string GameConfigManager::GetAppUrl() const {
    // Tried in this order: the remote download URL, the remote Android URL, the shipped one.
    return RemoteOr(RemoteConfig::GAME_DOWNLOAD_URL,
                    RemoteOr(RemoteConfig::GAME_ANDROID_APP_URL, configData->androidAppUrl));
}
std::string GameConfigManager::GetAnnouncementButtonData() const {
    return Remote(RemoteConfig::ANNOUNCEMENT_SEASON_BUTTON);
}
std::string GameConfigManager::GetShopCategoryTabDisplayName() const { return Remote(RemoteConfig::SHOP_TAB_NAME); }

// What can't be read keeps its value: a lobby is being made meanwhile.
void GameConfigManager::GetRemotePlayStyleData() {
    Guarded(RemoteConfig::CHARACTER_PLAY_STYLE, [this] {
        // The field is assigned only after GetData has returned, so a throw while reading leaves
        // the old table whole.
        CharacterPlayStyleData = GameServices::RemoteConfig().GetData<character::RemoteCharacterPlayStyleData>(
            RemoteConfig::CHARACTER_PLAY_STYLE);
    });
}
void GameConfigManager::GetToastDisplayData() {
    Guarded(RemoteConfig::TOAST_DISPLAY_CONFIG, [this] {
        ToastDisplayData = GameServices::RemoteConfig().GetData<std::optional<RemoteToastDisplayData>>(
            RemoteConfig::TOAST_DISPLAY_CONFIG);
    });
}

Text GameConfigManager::GetDefaultConfig() const {
    std::optional<std::string> text = Packaged().ReadText(configData->defaultRemoteConfig);
    // None tells that no file was read; a file without content gives an empty text instead.
    return text ? Text(*text) : Text::None();
}

}
