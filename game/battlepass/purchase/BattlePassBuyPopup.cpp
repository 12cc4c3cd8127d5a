/*
 * Offers the season pass, carries out the purchase and tells the opener how it ended. A tap on the
 * buy button takes the route of the live offer or of the app store, and the results of both meet
 * in OnShopItemPurchasedResponseEvent(). That shows the status popup, whose end leads to
 * OnClose(), while a cancelled purchase only frees the button for another try. The request id
 * marks that a purchase was begun here, and isClosed_ lets the closing callback run just once.
 */
#include "game/battlepass/purchase/BattlePassBuyPopup.h"

#include "game/api/AppModule.h"
#include "game/api/ConnectionManager.h"
#include "game/battlepass/bi/BattlePassBI.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/SeasonUiInfo.h"
#include "game/core/text/StringExtensions.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/rewards/Glitter.h"
#include "game/shop/store/StoreCheckout.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiPage.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/ToastNotification.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/ui/widgets/ShowPicture.h"

namespace battlepass {

using gameContent::ShopItemDto;

namespace {

void FillPopup(BattlePassBuyPopup& popup, PopupCard& card) {
    SceneObject& ribbon = Row(card.body, {.inset = 12, .color = Tone::Gold(), .align = Align::Center});
    popup.ribbonImage = ribbon.Get<Image>();
    popup.ribbonText = WriteLine(ribbon, "", Normal + 4);
    popup.ribbonText->bold = true;
    popup.bgImage = rewards::ShiningIcon(card.body, "crown", 190, Tone::Gold());
    popup.descText = Write(card.body, "");
    popup.conditionText = Write(card.body, "", Small, Tone::Dim());
    popup.infoButton = SignButton(card.buttons, "?", Tone::Quiet());
    popup.buyButton = Share(Tappable(card.buttons, "", Tone::Gold()));
    popup.buttonText = LabelOf(popup.buyButton);
    popup.buttonText->autoSize = true;
    // The designed size becomes the upper limit, so automatic sizing can shrink a long price to
    // fit but never enlarge a short one.
    popup.buttonText->fontSizeMax = popup.buttonText->fontSize;
}

Text PriceOf(const ShopItemDto& item) {
    if (item.IsIapItem()) return item.GetIAPPrice();
    // An item outside the app store shows the first entry of its cost list, and an empty text if
    // it has none.
    return item.CostList() && !item.CostList()->empty() ? Text(ToText(item.CostList()->front().Amount)) : Text();
}

}

Ref<BattlePassBuyPopup> BattlePassBuyPopup::Make() {
    return MakeFeaturePopup<BattlePassBuyPopup>("BuyPass", {.title = "Season Pass", .close = true}, FillPopup);
}

void BattlePassBuyPopup::Show(PassSale::Item item, PassSale::OfferCallback offer, float delay, PassSale::OnEnd onHide) {
    // Without an item nothing opens and onHide is not called, so an opener can't count on the
    // callback in that case.
    if (!item) return;
    battlePassItem_ = std::move(item);
    offer_ = std::move(offer);
    onHide_ = std::move(onHide);
    Populate();
    Show(delay);
    Initialize();
    Report("popup", "info");
}

void BattlePassBuyPopup::Initialize() {
    // The object listens once in its life. A second round of Add() calls could make one tap act
    // twice.
    if (std::exchange(isListening_, true)) return;
    infoButton->onClick.Add(this, &BattlePassBuyPopup::ShowInfoPopup);
    buyButton->onClick.Add(this, &BattlePassBuyPopup::OnBuyClicked);
    shop::IStorePurchases::OnPurchaseDeferred->Add(this, &BattlePassBuyPopup::OnStoreDeferred);
    launchpad::SeasonUiInfo::OnSeasonTimerEnded->Add(this, &BattlePassBuyPopup::OnCancel);
}

void BattlePassBuyPopup::Populate() {
    const gameContent::UIMetaData* look = battlePassItem_->UiMetaData();
    // An item without metadata leaves the labels empty, but the popup still opens and can still
    // buy.
    if (!look) return;
    SetText(ribbonText, look->RibbonTitle);
    SetText(descText, look->Subtitle);
    SetText(conditionText, look->TermsConditions);
    Color ribbon;
    // A colour that can't be read falls back to Tone::None, and the text colour is then chosen to
    // suit that fallback.
    if (!Color::FromHtml(look->RibbonHexColor.Str(), ribbon)) ribbon = Tone::None;
    SetColor(ribbonImage, ribbon);
    SetColor(ribbonText, TextColorOn(ribbon));
    if (bgImage && !look->Popup_Bg.IsEmpty()) ShowPicture(bgImage, api::AppModule::GetAssetUrl(look->Popup_Bg));
    // A BuyCta of "GET" and a cost of 500 give "GET 500".
    SetText(buttonText, look->BuyCta.Str() + " " + PriceOf(*battlePassItem_).Str());
}

void BattlePassBuyPopup::ShowInfoPopup() {
    const gameContent::UIMetaData* look = battlePassItem_->UiMetaData();
    if (!look) return;
    CommonPopUps::ShowGenericPopup(look->InfoTitle,
                                   StringExtensions::BuildBulletedList(look->PopupInfo.Str(), '.', BULLET_FORMAT, 8),
                                   "GOT IT", nullptr, PopUpSize::Medium, PopupTextAlignment::Left, 32);
}

void BattlePassBuyPopup::OnBuyClicked() {
    if (isClosed_) return;
    // Another phone of his has bought it since the offer was opened.
    if (challenges::ChallengeFlowCoordinator::Instance()->IsPremiumMember()) return OnClose(true);
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    // Locked before any route is taken, so that a second tap can't start a second purchase. Only a
    // cancelled purchase unlocks it, as the other results go on to the status popup.
    SetBuyButtonInteractable(false);
    // An item that is not sold through the app store can't be bought here, and the status popup
    // presents Unowned as a failed transaction.
    if (!battlePassItem_->IsIapItem()) return ShowPurchaseStatusPopup(ShopPurchaseState::Unowned);
    // Each try gets its own id. From here on it also goes into the analytics, and it lets
    // OnStoreDeferred() react.
    requestId_ = ShopItemDto::GetBuyRequestId();
    if (offer_ && !battlePassItem_->KinoaMessageId.IsEmpty()) {
        // Listening starts before the offer is told to buy, so an answer that comes during the
        // call isn't missed.
        PassSale::OnShopItemPurchaseResponseEvent->Add(this, &BattlePassBuyPopup::OnShopItemPurchasedResponseEvent);
        return offer_(true);
    }
    Report("click", "CONFIRM");
    HandleOfferBuyClickedAppStore();
}

std::string BattlePassBuyPopup::SourceForServer() const {
    // The trigger "fue" gives "season_milestone_view_fue". Other triggers give a page name with
    // "_user_initiation", where "challenge_card" stands for the quests and the rest for the battle
    // pass.
    if (EqualsIgnoreCase(TriggerCTAForBI, "fue")) return std::string(BattlePassBI::ViewName) + "_fue";
    UiPage page = EqualsIgnoreCase(TriggerCTAForBI, "challenge_card") ? UiPage::Quests : UiPage::BattlePass;
    return std::string(EnumText(page)) + "_user_initiation";
}

void BattlePassBuyPopup::HandleOfferBuyClickedAppStore() {
    auto onEnd = [self = Ref(this)](ShopPurchaseState state, const auto&) {
        // The store may answer after the popup has been destroyed. A success is then still told by
        // a toast, and other results are dropped.
        if (self) return self->OnStoreEnd(state);
        if (state == ShopPurchaseState::Success) ToastNotification::Show("SEASON PASS: purchase successful", 3);
    };
    shop::StoreCheckout::Buy(battlePassItem_, requestId_, SourceForServer(), onEnd);
}

void BattlePassBuyPopup::OnStoreDeferred() {
    // The event is global, so a deferred purchase is ignored as long as this popup has begun none
    // of its own.
    if (requestId_.empty()) return;
    LoadingScreen::HideUnicornLoading();
    ShowPurchaseStatusPopup(ShopPurchaseState::StillProcessing);
}

void BattlePassBuyPopup::OnStoreEnd(ShopPurchaseState state) {
    // Pending payments are shown by OnStoreDeferred(), so they are not turned into a result code
    // here. Of the other states, Success becomes 200, Unowned counts as cancelled, and the rest
    // become 400.
    if (state == ShopPurchaseState::StillProcessing) return;
    OnShopItemPurchasedResponseEvent(state == ShopPurchaseState::Success   ? 200
                                     : state == ShopPurchaseState::Unowned ? PassSale::Cancelled
                                                                           : 400);
}

void BattlePassBuyPopup::OnShopItemPurchasedResponseEvent(int64_t code) {
    if (code == PassSale::Cancelled) {
        // The next tap adds the listener again, so leaving it on would have one answer handled
        // twice.
        PassSale::OnShopItemPurchaseResponseEvent->Remove(this, &BattlePassBuyPopup::OnShopItemPurchasedResponseEvent);
        return SetBuyButtonInteractable(true);
    }
    Report("popup", code == 200 ? "success" : "failed");
    ShowPurchaseStatusPopup(code == 200 ? ShopPurchaseState::Success : ShopPurchaseState::Failed);
}

void BattlePassBuyPopup::ShowPurchaseStatusPopup(ShopPurchaseState state) {
    // One status popup serves the whole purchase. When a pending payment succeeds later, the open
    // window changes its state and no second one is stacked on it.
    if (!status_) {
        status_ = ConfirmBattlePassBuyPopup::Make();
        status_->ShowPopup(0, WhileAlive(this, &BattlePassBuyPopup::OnClose));
    }
    status_->Initialize(state, 0);
}

bool BattlePassBuyPopup::OnDeviceBack() {
    OnCancel();
    return true;
}

void BattlePassBuyPopup::OnCancel() {
    // Back key, cross and season end can't break off a purchase while the loading screen is up,
    // and once the status popup exists the closing is left to it.
    if (isClosed_ || status_ || LoadingScreen::IsLoadingActive()) return;
    // Only a cancelled offer is answered with false. A close by way of the status popup skips
    // this.
    if (offer_) offer_(false);
    OnClose(false);
}

void BattlePassBuyPopup::OnClose(bool isPurchased) {
    // Marked as closed before the callback runs, so a callback that closes the popup again returns
    // here at once.
    if (std::exchange(isClosed_, true)) return;
    if (onHide_) onHide_(isPurchased);
    Hide(0);
}

void BattlePassBuyPopup::Report(const std::string& action, const std::string& state) const {
    // Until the buy button has been tapped the request id is empty, and PassBuyFlow::Popup()
    // leaves its field out.
    PassBuyFlow().Popup(action, state, TriggerCTAForBI, *battlePassItem_, MilestoneNum, "-1", requestId_);
}

}
