/*
 * Chooses the icon for a currency or reward and puts it into an image, from the reward catalogue
 * or from a remote address. Requests come through the event joined in `Init` or by direct call.
 * The overloads for rewards and reward lists boil their data down to type, currency and display
 * name and pass these to the first overload, except for gear, which has its own path. Collectibles
 * then go to `SetRemoteCurrencyIcon`, which prefers the downloaded `CurrencyData` and uses the
 * catalogue for a currency not listed there.
 */
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/content/BuiltIn.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gear/GearModelInfo.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/currency/CurrencyIcons.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace wallet_and_xp {

using gameContent::RewardCharacterType;
using gameContent::RewardType;
using spinner::RewardsConfig;

namespace {

// Keeps a config that is already set. A table that can't be had gives an empty config instead of
// null, which `IsCurrencyTypeCollectible` relies on when it reads the list unchecked.
template <class Config>
void TakeShipped(std::shared_ptr<Config>& config, const std::string& name) {
    if (!config) config = std::make_shared<Config>(BuiltIn::Table<Config>(name).value_or(Config()));
}

/// In place of a picture that is still on its way there: the image may have been another reward's.
void PutIcon(const Ref<Image>& image, std::shared_ptr<Sprite> icon) {
    ShowPicture(image, "");
    SetSprite(image, std::move(icon));
}

// The catalogue's gear icon goes in first and the gear's own picture is requested after it; the
// other way round, `PutIcon` would displace that request. Without gear data the image isn't
// touched.
void LoadGearIcon(const gameContent::Reward& reward, Ref<Image> icon) {
    auto gear = gear::GearModelInfo::Instance()->GenerateGearInfoData(reward.TemplateName, reward.Grade).gear;
    if (!gear) return;
    PutIcon(icon, RewardsConfig::SharedIcon(RewardType::Gear));
    CurrencyIconConfig::LoadRemoteIcon(icon, gear->GetGearIconURL());
}

}

void CurrencyIconConfig::Init() {
    TakeShipped(CollectiblesConfig, "settings/collectibles");
    TakeShipped(ShardsConfig, "settings/shards");
    // Joined last, since a request may read the collectibles set above.
    CurrencyIcons::LoadCurrencyIcon->Add(this, &CurrencyIconConfig::OnIconWanted);
}

void CurrencyIconConfig::OnIconWanted(RewardType rewardType, const std::string& currencyType, const Text& displayName,
                                      Ref<Image> icon) {
    LoadCurrencyIcon(rewardType, currencyType, displayName, icon);
}

void CurrencyIconConfig::LoadCurrencyIcon(RewardType rewardType, const Text& currencyType, const Text& displayName,
                                          Ref<Image> icon) const {
    // The catalogue is searched by currency only for `VirtualCurrency`. Left as `Coin` or
    // `Ticket`, the type alone would choose the entry and `currencyType` would be ignored.
    if (rewardType == RewardType::Coin || rewardType == RewardType::Ticket) rewardType = RewardType::VirtualCurrency;
    bool isSeasonal = rewardType == RewardType::VirtualCurrency &&
                      currencyType == GameConfigManager::Instance->GetSeasonalCurrencyKey();
    // The seasonal currency stays off the collectible path even if its wallet says it is one,
    // because its picture comes from `StaticDataUseCase`.
    if (IsCurrencyTypeCollectible(currencyType) && !isSeasonal) return SetRemoteCurrencyIcon(currencyType, icon);
    PutIcon(icon, RewardsConfig::SharedIcon(rewardType, currencyType, displayName));
    if (isSeasonal) gameContent::StaticDataUseCase::Instance()->LoadSeasonalCurrencyIcon(icon);
}

void CurrencyIconConfig::LoadCurrencyIcon(gameContent::Reward& data, Ref<Image> icon) const {
    if (data.RewardType == RewardType::NFT) {
        if (data.CharacterType == RewardCharacterType::GEAR) return LoadGearIcon(data, icon);
        data.RewardType = RewardType::MintPass;
    }
    LoadCurrencyIcon(data.RewardType, data.CurrencyType, data.DisplayName, icon);
}

// The daily type wins unless it is `NoReward`. The list is const, so the switch from NFT to
// MintPass is made in the local `kind` and the caller's data stays unchanged, unlike in the
// overload for a single reward.
void CurrencyIconConfig::LoadCurrencyIcon(const gameContent::RewardsList& data, Ref<Image> icon) const {
    RewardType kind = data.dailyRewardType != RewardType::NoReward ? data.dailyRewardType : data.rewardType;
    if (data.dailyRewardType == RewardType::NFT) {
        if (data.Reward && data.Reward->CharacterType == RewardCharacterType::GEAR)
            return LoadGearIcon(*data.Reward, icon);
        kind = RewardType::MintPass;
    }
    // The catalogue finds a loot box by name, so the name of the reward inside is preferred over
    // that of the list when there is one.
    bool namesItsBox = kind == RewardType::LootBox && data.Reward && !data.Reward->DisplayName.IsNone();
    LoadCurrencyIcon(kind, data.currencyType, namesItsBox ? data.Reward->DisplayName : data.DisplayName, icon);
}

// A currency in the remote list is loaded from its address and the catalogue isn't asked. Without
// a catalogue the image keeps what it shows.
void CurrencyIconConfig::SetRemoteCurrencyIcon(const Text& currencyType, Ref<Image> currencyIcon) const {
    if (IsInRemoteList(currencyType)) return LoadRemoteIcon(currencyIcon, CurrencyData->GetURL(currencyType));
    auto catalogue = RewardsConfig::Shared();
    if (!catalogue) return;
    // Calls from `LoadCurrencyIcon` bring collectibles only; a direct caller may bring another
    // currency, which is looked up as "DEFAULT".
    Text listedAs = IsCurrencyTypeCollectible(currencyType) ? currencyType : "DEFAULT";
    PutIcon(currencyIcon, catalogue->GetRewardIcon(RewardType::VirtualCurrency, listedAs));
}

void CurrencyIconConfig::LoadRemoteIcon(Ref<Image> image, const std::string& url) {
    // With no address, the icon put there before stays.
    if (!url.empty()) ShowPicture(image, url);
}

bool CurrencyIconConfig::IsCurrencyTypeCollectible(const Text& currencyKey) const {
    if (currencyKey.IsEmpty()) return false;
    // An existing wallet decides alone: if it says no, the local list isn't consulted, even when
    // it names the currency.
    if (auto wallet = Wallet::Instance()->GetVirtualWallet(currencyKey)) return wallet->IsCollectible();
    return std::ranges::any_of(CollectiblesConfig->LocalCollectiblesData(),
                               [&](const auto& known) { return currencyKey == EnumName(known.CollectibleType); });
}

bool CurrencyIconConfig::IsInRemoteList(const Text& currencyType) const {
    return CurrencyData && CurrencyData->IsCurrencyInList(currencyType);
}

void CurrencyIconConfig::GetRemoteCurrencyData() {
    try {
        CurrencyData = GameServices::RemoteConfig().GetData<decltype(CurrencyData)>(RemoteConfig::CURRENCY_DATA);
    } catch (const JsonError&) {
        // The list stays as it was, and the next visit to the lobby tries again.
    }
}

Routine CurrencyIconConfig::LoadRemoteData() {
    co_await Until([] { return GameServices::RemoteConfig().IsDownloaded(); });
    GetRemoteCurrencyData();
}

}
