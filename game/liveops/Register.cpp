/*
 * Connects live-ops to the rest of the game by adding listeners to the hooks and events of other
 * features, which therefore needn't know of it. Register only adds them; the work happens when the
 * events fire. Most lead to KinoaManager, which refreshes its picture of the player or answers a
 * question about the current offer, while purchases go to KinoaActionHandler.
 */
#include "game/liveops/Register.h"

#include "game/authentication/UserService.h"
#include "game/battlepass/purchase/PassSale.h"
#include "game/core/startup/StartupHooks.h"
#include "game/gameContent/abtest/ABTestHandler.h"
#include "game/liveops/nudges/NudgeSystemManager.h"
#include "game/liveops/offers/KinoaActionHandler.h"
#include "game/shop/store/IAPHandler.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"

namespace liveops {

using battlepass::PassSale;
using splash::StartupHooks;
using wallet_and_xp::Wallet;

namespace {

// Looked up anew on each event, so no listener holds a reference of its own and registering
// doesn't yet ask for the manager.
KinoaManager& Manager() { return *KinoaManager::Instance(); }

void SetUp() {
    // Called for its effect alone: the action handler is asked for before the SDK is set up.
    KinoaActionHandler::Instance();
    Manager().SetupSDK();
}

void FollowPlayer() {
    // A changed user is passed on with the id, while a kept one only has the player state set. The
    // plus signs turn the lambdas into plain function pointers, so they can't capture anything.
    authentication::UserService::OnUserChanged->Add(
        +[](const std::string& userId) { Manager().OnUserChanged(userId); });
    authentication::UserService::OnUserKept->Add(+[] { Manager().SetKinoaPlayerState(); });
    StartupHooks::OnChampDataReceived->Add(+[] { Manager().OnChampDataReceivedForFirstLaunch(); });
    ABTestHandler::OnAbTestConfigured->Add(
        +[](const ServerABTestVariantDataList& list) { Manager().OnAbTestConfigured(list); });
    wallet_and_xp::XP::OnXPChangedEvent->Add(
        +[](const wallet_and_xp::UserXPResponse&) { Manager().UpdateKinoaPlayerState(); });
    wallet_and_xp::GlobalResource::OnCollected->Add(
        +[](const std::string& key, const character::Items& items) { Manager().UpdateNftData(key, items); });

    // Single and bulk changes of both wallets lead to the same update; what changed isn't passed
    // on.
    Wallet::OnVirtualWalletUpdatedEvent->Add(
        +[](const wallet_and_xp::VirtualWallet&) { Manager().UpdateKinoaPlayerState(); });
    Wallet::OnWalletUpdatedEvent->Add(+[](const RealWallet&) { Manager().UpdateKinoaPlayerState(); });
    Wallet::OnVirtualWalletBulkUpdateEvent->Add(
        +[](const std::vector<wallet_and_xp::VirtualWallet>&) { Manager().UpdateKinoaPlayerState(); });
    Wallet::OnWalletBulkUpdateEvent->Add(+[](const std::vector<RealWallet>&) { Manager().UpdateKinoaPlayerState(); });
}

Json LiveOfferParameters(const std::string& productId) {
    auto parameters = Manager().GetKinoaBuyShopItemParameters(productId);
    // A product without live parameters gives an empty Json, not an error.
    return parameters ? ToJson(*parameters) : Json();
}

}

void Register() {
    NudgeSystemManager::Register();
    StartupHooks::SetUpLiveOps->Add(&SetUp);
    FollowPlayer();
    launchpad::LobbyHooks::OnLiveOpsMoment->Add(+[] { Manager().StartKinoaFlow(false); });
    shop::IAPHandler::LiveOfferParameters->Add(&LiveOfferParameters);
    shop::IStorePurchases::OnPurchased->Add(
        +[](const std::string& productId, int64_t) { KinoaActionHandler::OnPurchased(productId); });
    // The item is asked for at the moment of the sale, so it is the one current then.
    PassSale::LiveOfferItem->Add(+[] { return Manager().CurrentShopItem(); });
}

}
