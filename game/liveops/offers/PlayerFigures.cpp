/*
 * Gathers the figures about the player that live-ops is told: a profile from the user service,
 * wallet, XP and device, and counts of his gear and champs by kind. Both counting methods set the
 * total from the list's size and leave the kinds to `Add`, which can also take further items
 * later. `UpdateDictionary` does the counting for both. Nothing is kept here between calls.
 */
#include "game/liveops/offers/PlayerFigures.h"

#include "game/authentication/UserService.h"
#include "game/character/CharacterModelInfo.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/gear/GearModelInfoData.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"

namespace liveops {

using authentication::ChampData;
using authentication::GearData;
using authentication::PlayerProfile;
using authentication::UserService;
using character::CharacterModelInfo;
using wallet_and_xp::Wallet;

PlayerProfile PlayerFigures::MakeProfile() {
    const Wallet& wallet = *Wallet::Instance();
    // Dereferenced without a check, so the config must be there before a profile is made.
    const GameConfigManager& config = **GameConfigManager::Instance;
    // DSI is in whole days: 200000 seconds divided by 86400 is 2.31, which gives 2. The cast of
    // the real balance drops its fraction, so 12.9 is told as 12.
    PlayerProfile profile{.UserName = UserService::GetUserName(),
                          .UserId = UserService::GetUserId(),
                          .CountryIsoCode = UserService::GetUserCountryCode(),
                          .Platform = DeviceUtils::GetPlatformCode(),
                          .AppVersion = DeviceUtils::GetAppVersion(),
                          .DSI = std::floor(UserService::GetUserSinceTime(0) / 86400),
                          .XPLevel = wallet_and_xp::XP::Level(),
                          .Coins = wallet.AmountOf(config.GetVirtualCurrency()),
                          .Tickets = wallet.AmountOf(config.GetTicketCurrency()),
                          .Slam = static_cast<int64_t>(wallet.RealBalance().ToDouble()),
                          .SeasonalCoins = wallet.AmountOf(config.GetSeasonalCurrencyKey()),
                          .IsGuestUser = UserService::IsGuestUser()};
    // Without an app user these two fields keep their defaults.
    if (auto user = UserService::RetrieveAppUser()) {
        profile.CreatedAt = user->createdAt;
        profile.IsGuestUserConversion = user->isGuestUserConversion;
    }
    return profile;
}

std::optional<GearData> PlayerFigures::CountGear() {
    const character::Items& gear = CharacterModelInfo::Instance()->GearModelInfoDatas;
    if (gear.empty()) return std::nullopt;
    GearData data{.GearCount = static_cast<int32_t>(gear.size())};
    Add(data, gear);
    return data;
}

std::optional<ChampData> PlayerFigures::CountChamps() {
    // Champs not yet revealed don't count. A player who has only those gets no data, rather than a
    // zero.
    const character::Items& champs = CharacterModelInfo::Instance()->Revealed();
    if (champs.empty()) return std::nullopt;
    ChampData data{.ChampCount = static_cast<int32_t>(champs.size())};
    Add(data, champs);
    return data;
}

void PlayerFigures::Add(GearData& data, const character::Items& gear) {
    for (const character::Item& item : gear) {
        // An item without a model still counts in the total, but its rarity is logged as missing.
        // The sum over the rarities can thus be lower than GearCount.
        auto model = item->GearModelInfo();
        UpdateDictionary(data.GearRarity, model ? Text(model->Rarity) : Text::None());
        UpdateDictionary(data.GearPlayStyles, item->GetNftPlayStyle());
        UpdateDictionary(data.GearSetIds, item->nftSetId);
    }
}

void PlayerFigures::Add(ChampData& data, const character::Items& champs) {
    for (const character::Item& champ : champs) {
        // The config may be null as well; then just the rarity is left out, while grade and play
        // style are still counted.
        auto config = champ->CharacterConfig();
        UpdateDictionary(data.ChampGrades, ToText(champ->GetCurrentGrade(false)));
        UpdateDictionary(data.ChampRarity, config ? Text(config->GetNFTRarity()) : Text::None());
        UpdateDictionary(data.ChampPlayStyles, champ->GetNftPlayStyle());
    }
}

void PlayerFigures::UpdateDictionary(Counts& dictionary, const Text& key) {
    // A missing kind is logged and skipped, so that one odd item doesn't stop the rest from being
    // counted.
    if (key.IsNone()) return CustomLogger::LogError("Error while updating dictionary: an item has no such kind");
    // The first item of a kind makes its entry: two of "A" and one of "B" end as 2 and 1.
    ++dictionary[key.Str()];
}

}
