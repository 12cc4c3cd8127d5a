/*
 * Turns inbox messages into offers, keeps `offersData_` and the shop's items in step, and decides
 * which offer comes up and when. An inbox update builds its offers in `CreateOffers`, which also
 * fills the shop. `StartKinoaFlow` picks one, by a tap or by itself, and `Show` marks it as
 * current before a popup opens. The answer reaches `OnKinoaPopupCallback`, which clears that mark
 * and raises an event by the kind of payment. `FindOffer` goes by MessageId, which a newer
 * delivery shares with the older one; `FindDelivery` goes by Uuid and means one delivery.
 */
#include "game/battlepass/purchase/PassSale.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/DateUtility.h"
#include "game/fue/FueManager.h"
#include "game/liveops/nudges/NudgeSystemManager.h"
#include "game/liveops/offers/CreateShopItemDto.h"
#include "game/liveops/offers/KinoaManager.h"
#include "game/liveops/service/IKinoaService.h"
#include "game/match/scene/MatchScene.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopup.h"
#include "game/shop/store/IAPHandler.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"

// From messages to offers, and when they show.

namespace liveops {

using shop::ClickActionType;
using shop::MerchandizeOfferPopupData;
using shop::ShopHandler;

namespace {

/// The contests are a page of the lobby, but no `UiPage` of the app. After a match the page is named before its scene
/// has gone, which would take an offer along.
bool IsAtHome() {
    auto lobby = launchpad::ILaunchpadPanel::Registered();
    return lobby && lobby->CurrentPage() == UiPage::Playground && *UiManager::CurrentUiPage == UiPage::Playground &&
           ui::PanelManager::TopPanel() == ui::PanelType::LaunchpadPanel &&
           Scenes::Active().name != match::MatchScene::name;
}

/// The player hasn't seen it yet, nor bought it in the shop before it came up.
bool IsNews(const InAppMessage& message) {
    const auto& views = message.InboxStatistics;
    const auto& limit = message.EligibilityLimit;
    // Without statistics it counts as unseen, and a LimitCount of -1 switches the second test off.
    // With LimitCount 3 and ActualCount 0 it is no news; with -1 and 0 it still is.
    return !(views && views->ViewsCount > 0) && !(limit && limit->LimitCount != -1 && limit->ActualCount < 1);
}

}

KinoaManager::Offer KinoaManager::FindOffer(const Text& kinoaMessageId) const {
    auto found = std::ranges::find_if(
        offersData_, [&](const Offer& offer) { return offer->inAppMessage->MessageId == kinoaMessageId; });
    return found == offersData_.end() ? nullptr : *found;
}

// ---- what has come

/// The offer of a message that is still there stays as it is. A newer delivery of it takes its place, and the old one's
/// message goes.
void KinoaManager::OnLocalInboxStorageUpdated(const Messages& messages, bool onLaunch) {
    if (onLaunch) {
        offersData_.clear();
        ShopHandler::Instance()->RemoveAllKinoaItems();
    }
    Messages newOnes;
    // Runs over a copy, because the deletion below changes the local inbox at once, and the
    // caller's list may be that inbox.
    for (const Message& message : Messages(messages)) {
        Offer offer = FindOffer(message->MessageId);
        if (offer && offer->inAppMessage == message) continue;
        if (offer) {
            // Only another Uuid means another delivery. With the same one the offer is built anew
            // around the new message, and nothing is deleted.
            if (offer->inAppMessage->Uuid != message->Uuid)
                StartPersistent(kinoaService_->DeleteInboxMessageAsync(offer->inAppMessage, false, true));
            // Must come before `CreateOffers`: `PutOffersIntoShop` skips a MessageId the shop
            // already has, so the old item would stay.
            RemoveOffer(offer);
        }
        newOnes.push_back(message);
    }
    // Called with an empty list too, so that the shop is refilled and the store checked on each
    // update.
    CreateOffers(newOnes);
}

void KinoaManager::CreateOffers(const Messages& messages) {
    auto callback = WhileAlive(this, &KinoaManager::OnKinoaPopupCallback);
    // From last to first: messages A, B, C are appended as C, B, A.
    for (const Message& message : Messages(messages.rbegin(), messages.rend())) {
        auto offer = std::make_shared<MerchandizeOfferPopupData>(message, shop::PopupType::KinoaPopup, callback);
        // Only an offer that is neither free nor sold for money needs a readable fee. One without
        // it is left out alone, and `StartKinoaFlow` later finds no offer for its message.
        if (!offer->IsFreeEvent() && !offer->IsIapEvent() && !offer->FeeList()) {
            CustomLogger::LogWarning("Kinoa", Fill("The price of the offer {0} can't be read.", message->MessageId));
            continue;
        }
        offersData_.push_back(offer);
    }
    PutOffersIntoShop();
    RemoveOffersForMoney();
}

/// Those that it lacks. When a guest has become a user, the shop begins anew.
void KinoaManager::PutOffersIntoShop() const {
    ShopHandler& shop = *ShopHandler::Instance();
    for (const Offer& offer : offersData_)
        if (!shop.GetShopItemForKinoa(offer->inAppMessage->MessageId))
            shop.AddKinoaItemInShopData(CreateShopItemDto(*offer));
}

void KinoaManager::RemoveOffer(const Offer& offer) {
    ShopHandler::Instance()->RemoveKinoaItemFromShopData(offer->inAppMessage->MessageId);
    // The copy matters when the reference points into `offersData_` itself: erasing moves
    // elements, and the value to compare with would change midway.
    std::erase(offersData_, Offer(offer));
}

/// While the store can't be opened. They come again with the next start.
void KinoaManager::RemoveOffersForMoney() {
    if (!shop::IAPHandler::Instance()->HasFailedToOpen) return;
    // A copy again, since `RemoveOffer` erases from the vector.
    for (const Offer& offer : std::vector(offersData_)) {
        if (!offer->IsIapEvent()) continue;
        StartPersistent(kinoaService_->DeleteInboxMessageAsync(offer->inAppMessage, false, false));
        RemoveOffer(offer);
    }
}

void KinoaManager::UpdateInboxMessage(const Message& message) {
    // The offers get the new message before the service does, so `FindDelivery` and
    // `GetPurchasedCount` needn't wait for it.
    for (const Offer& offer : offersData_)
        if (offer->inAppMessage->Uuid == message->Uuid) offer->inAppMessage = message;
    StartPersistent(kinoaService_->UpdateInboxMessageAsync(message));
}

Message KinoaManager::FindDelivery(const std::string& uuid) const {
    for (const Offer& offer : offersData_)
        if (offer->inAppMessage->Uuid == uuid) return offer->inAppMessage;
    return nullptr;
}

// ---- showing one

void KinoaManager::StartKinoaFlow(bool userInitiated, const Text& kinoaMessageId) {
    // `waiting_` keeps a second wait from starting beside the first. The flow below goes on
    // without it.
    if (!IsInitializationDone && !waiting_) StartPersistent(waiting_, WaitForChampsLoad());
    // Outlives this call: the popup's callback passes it on, and `ParametersOf` derives the
    // trigger source from it.
    userInitiated_ = userInitiated;
    // A tap skips the cooldown, the check for news and the counting of views.
    if (userInitiated) {
        Offer offer = FindOffer(kinoaMessageId);
        return offer ? Show(offer->inAppMessage, offer) : EndShow();
    }
    // Leaves without `EndShow`, because a popup may be up whose message and flag must stay.
    if (!ShouldShowKinoaPopup()) return;
    Message message = kinoaService_->GetLatestInAppMessage();
    Offer offer = message ? FindOffer(message->MessageId) : nullptr;
    if (!offer || !IsNews(*message)) return EndShow();
    // After `IsNews`, which would turn down a message with a view. From 0 it goes to 1, so this
    // one won't come up by itself again.
    if (message->InboxStatistics) ++message->InboxStatistics->ViewsCount;
    UpdateInboxMessage(message);
    // With the default of 120 seconds, an offer shown at 1000 holds back the next until 1120, when
    // `ShouldShowKinoaPopup` lets it pass again. Tapped offers don't move this time.
    nextKinoaPopupCooldownEpochTime_ = DateUtility::GetCurrentTimeInSeconds() + kinoaPopupCooldownInSeconds_;
    ReaderWriter::SaveData(Constant::NEXT_KINOA_POPUP_COOLDOWN_EPOCHTIME, nextKinoaPopupCooldownEpochTime_);
    ReaderWriter::Flush();
    Show(message, offer);
}

bool KinoaManager::ShouldShowKinoaPopup() const {
    return GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_KINOA_FLOW) &&
           DateUtility::GetCurrentTimeInSeconds() >= nextKinoaPopupCooldownEpochTime_ && !isPopupOnDisplay_ &&
           IsAtHome() && !fue::FueManager::Instance()->IsAnyFueStepRunning() && kinoaService_->InboxCount() > 0 &&
           !currentInAppMessage_ && !NudgeSystemManager::Instance()->isNMSPopupVisible &&
           !*shop::MerchandizeOfferPopup::Shown;
}

/// The popup may call back at once.
void KinoaManager::Show(const Message& message, const Offer& offer) {
    // Set before the popup opens: `CurrentShopItem` reads the message below, and a callback that
    // comes at once must find something to clear.
    currentInAppMessage_ = message;
    isPopupOnDisplay_ = true;
    // Only the inbox loses the message. The offer stays in `offersData_`, where a later tap can
    // find it.
    StartPersistent(kinoaService_->DeleteInboxMessageAsync(message, false, false));
    // The pass has a popup of its own. Its first callback just clears the state, whatever the
    // flag; the second takes the usual way and holds the offer by a copy of the pointer.
    if (offer->IsBattlePassProduct())
        return battlepass::PassSale::ShowBattlePassBuyPopup(
            "kinoaPopup", -1, WhileAlive(this, [this](bool) { EndShow(); }),
            WhileAlive(this, [this, offer](bool isAccepted) { OnKinoaPopupCallback(isAccepted, offer); }));
    ShopHandler::Instance()->ShowMerchandiseOfferPopup(CurrentShopItem(), offer, nullptr, offer->triggerReason(),
                                                       offer->triggerCriteria(), "kinoa");
}

std::shared_ptr<gameContent::ShopItemDto> KinoaManager::CurrentShopItem() const {
    return currentInAppMessage_ ? ShopHandler::Instance()->GetShopItemForKinoa(currentInAppMessage_->MessageId)
                                : nullptr;
}

void KinoaManager::EndShow() {
    currentInAppMessage_ = nullptr;
    isPopupOnDisplay_ = false;
}

void KinoaManager::OnKinoaPopupCallback(bool isConfirmed, const Offer& offer) {
    // Set even when he declines, and before the events, since those for free and in-app currency
    // rewards don't carry the offer.
    CurrentMerchandizeOfferPopupData = offer;
    // Comes before the events, so `CurrentShopItem` is already null while their handlers run.
    EndShow();
    if (!isConfirmed) return;
    if (offer->clickActionType == ClickActionType::billing)
        ProcessFiatCurrencyPurchaseFlow(offer, userInitiated_);
    else if (offer->clickActionType == ClickActionType::collectionResource)
        offer->IsFreeEvent() ? ProcessFreeReward() : ProcessInAppCurrencyReward(userInitiated_);
}

// ---- for the shop

KinoaBuyShopItemParameters KinoaManager::ParametersOf(const MerchandizeOfferPopupData& offer) const {
    KinoaBuyShopItemParameters parameters;
    parameters.KinoaInAppMessageId = offer.KinoaMessageId();
    parameters.KinoaInApMessageUuid = offer.KinoaUuid();
    parameters.TriggerSource = offer.GetSourceForServerBI(userInitiated_);
    parameters.TriggerCriteria = offer.triggerCriteria();
    return parameters;
}

std::optional<KinoaBuyShopItemParameters> KinoaManager::GetKinoaBuyShopItemParameters(
    const std::string& packageId) const {
    auto offer = std::ranges::find(offersData_, packageId, [](const Offer& one) { return one->GetpackagedId(); });
    // An empty id is turned down, as it could match an offer that has no product.
    if (packageId.empty() || offer == offersData_.end()) return std::nullopt;
    KinoaBuyShopItemParameters parameters = ParametersOf(**offer);
    parameters.KinoaInApProductType = (*offer)->GetProductType();
    return parameters;
}

int KinoaManager::GetPurchasedCount(const Text& kinoaMessageId) const {
    Offer offer = FindOffer(kinoaMessageId);
    // The conditional makes a temporary copy, and the reference keeps it alive to the end of the
    // method. No offer or no limit gives 0.
    const auto& limit = offer ? offer->inAppMessage->EligibilityLimit : std::optional<EligibilityLimit>();
    return limit ? limit->UsedCount() : 0;
}

}
