/*
 * Leads a purchase from the offer to its result in one popup. Show sets up the item,
 * SetPurchaseState draws the face of a state, and OnButton decides by that state what a tap does.
 * A confirmed purchase hides the card, starts a wait and follows the outcome; the answer is stored
 * and shown by the waiting routine, or at once if that has given up. Leaving is separate from
 * hiding: only Hide sets isLeaving_, and only then does the popup close. An outcome still open at
 * that point is kept, and its news comes as a toast.
 */
#include "game/shop/popups/ShopItemPurchasePopupBase.h"

#include "game/api/ConnectionManager.h"
#include "game/api/GenericErrorParam.h"
#include "game/character/MarketplaceRecords.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/liveops/nudges/NudgeSystemManager.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/shop/IStorePurchases.h"
#include "game/shop/ItemEnd.h"
#include "game/shop/bi/ShopBuyFlowBi.h"
#include "game/shop/cards/ItemPrice.h"
#include "game/shop/cards/ShopItemImageLoader.h"
#include "game/shop/popups/ShopTransactionProcessingPanel.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Displays.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/ToastNotification.h"
#include "game/ui/tabs/TabItem.h"
#include "game/ui/widgets/Patience.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace shop {

using gameContent::RewardType;
using gameContent::ShopItemCardType;

namespace {

/// Seconds before which no result is shown.
constexpr float MinimumWait = 2;
constexpr const char* Tag = "ShopItemPurchasePopupBase";
constexpr const char* ProblemText = "A technical problem occurred.\nPlease try again.";

/// Purchases that the player has stopped waiting for, by `KeyOf`. It goes with him.
struct LeftAlone : Component {
    std::map<std::string, std::shared_ptr<PurchaseOutcome>> outcomes;
};

// Kept on the ShopHandler's object, because a popup is gone before such an answer comes.
auto& PurchasesLeftAlone() { return ShopHandler::Instance()->Owner().GetOrAdd<LeftAlone>()->outcomes; }

/// For a player who has gone on. Without an answer, or when the server fails, it may have sold the item all the same.
const char* NewsOf(int64_t code) {
    // So 0 and 503 read as no answer, while 400 reads as a failed transaction.
    if (code == 0 || code >= 500) return "the shop didn't answer";
    return code == 200 ? "purchase successful" : "transaction failed";
}

/// A bundle may have a chest among other things.
bool HasLootBox(const gameContent::ShopItemDto& item) {
    return std::ranges::any_of(item.RewardsList,
                               [](const auto& reward) { return reward.RewardType == RewardType::LootBox; });
}

/// "50 Coins".
std::string ContentsOf(const gameContent::ShopItemDto& item) {
    std::vector<std::string> contents;
    for (const gameContent::Reward& reward : item.RewardsList)
        contents.push_back(Fill("{0} {1}", rewards::RewardHelper::AmountText(static_cast<float>(reward.Amount)),
                                reward.DisplayName.Str()));
    return Join(contents, ", ");
}

/// What the player is told when the server sells him the item no more; null for any other answer.
const char* Refusal(const Text& answer) {
    constexpr std::pair<const char*, const char*> Texts[] = {
        {"not_on_sale", "This item is no longer on sale."},
        {"unknown_offer", "This item is no longer on sale."},
        {"unknown_item", "This item is no longer on sale."},
        {"sold_out", "This item is sold out."},
        {"insufficient_balance", "Insufficient funds to complete this transaction"}};
    api::GenericErrorParam said;
    // An empty or unreadable body is no refusal; FailureText then goes on to the status code.
    if (answer.IsEmpty() || !TryReadJson(answer.Str(), said)) return nullptr;
    for (const auto& [code, text] : Texts)
        if (said.errorCode == code) return text;
    return nullptr;
}

/// "PaymentDeclined" reads "Payment declined".
std::string InWords(const std::string& name) {
    std::string words;
    for (char letter : name) {
        // The first letter stays as it is because words is still empty. Every later capital starts
        // a word, so a run of capitals is split into single letters.
        bool startsWord = letter >= 'A' && letter <= 'Z' && !words.empty();
        words += startsWord ? " " + ToLower(std::string(1, letter)) : std::string(1, letter);
    }
    return words;
}

}

void ShopItemPurchasePopupBase::OnCreated() {
    buyButton->onClick.Add(this, &ShopItemPurchasePopupBase::OnButton);
    ShopHandler::ShopItemPurchasedResponseEvent->Add(this, &ShopItemPurchasePopupBase::OnCounts);
    GlobalEvents::OnSeasonalCurrencyTimerEnded->Add(this, &ShopItemPurchasePopupBase::RefreshOffer);
}

// RequestId, TriggeredFromFue and the other public fields must be set before this call.
// InitializePopup has to run before SetPurchaseState, since a kind may replace itemName, which the
// face then shows.
void ShopItemPurchasePopupBase::Show(Item item, State initialState, Response responseData) {
    itemData = std::move(item);
    responseData_ = std::move(responseData);
    // Without metadata the name is empty, and SetItemNameText hides both name lines.
    itemName = itemData->UiMetaData() ? ToUpper(itemData->UiMetaData()->Title.Str()) : "";
    if (RequestId.empty()) RequestId = gameContent::ShopItemDto::GetBuyRequestId();
    Owner().SetActive(true);
    itemImageLoader->LoadImage(itemData, itemData->ItemCardType() == ShopItemCardType::Large);
    InitializePopup();
    SetVisible(handGesture, TriggeredFromFue);
    SetPurchaseState(initialState);
    // This popup didn't send the purchase itself, so it has to start following the outcome here.
    if (initialState == State::StillProcessing) FollowOutcome();
}

// ---- what each state shows

void ShopItemPurchasePopupBase::SetPurchaseState(State state) {
    currentState_ = state;
    // The countdown belongs to the offer that is being left; a new one starts below if the item is
    // still for sale.
    untilEnd_.Stop();
    if (state == State::StartProcessing) return transactionProcessingPanel->Show();
    transactionProcessingPanel->Hide();
    // Never reset, so that a success after a wait gets its own text.
    stillProcessingShown_ |= state == State::StillProcessing;
    ShowFace(FaceOf(state));
    // OnConfirmPurchase has hidden the card, so each result must bring it back.
    PopupBase::Show(0);
    // Redraws just after the item's end, so that an offer left open turns from a price into the
    // notice that the sale is over.
    if (state == State::Unowned && IsOnSale())
        StartRoutine(untilEnd_, CountDownTo(ItemEnd(*itemData) + 1, nullptr, [this] { RefreshOffer(); }));
}

ShopItemPurchasePopupBase::Face ShopItemPurchasePopupBase::FaceOf(State state) const {
    switch (state) {
        case State::StillProcessing:
            return {"STILL PROCESSING", "Don't worry. We will let you know once the transaction goes through.", "OK",
                    false};
        case State::Owned:
            return {"OWNED", "", "OK"};
        case State::Success:
            return {IsGift() ? "CONGRATULATIONS!" : "PURCHASE\nSUCCESSFUL", DescriptionOfSuccess(),
                    HasLootBox(*itemData) ? "OPEN" : "OK"};
        case State::Failed:
            return {"TRANSACTION\nFAILED", FailureText(), "OK", false};
        case State::Sold:
            return {"SOLD!", "Congratulations! \nYour tokens have been transferred to your wallet.", "OK", false};
        default:
            return FaceOfOffer();
    }
}

/// A gift's name doesn't say what is in it. Chests open at the next tap.
std::string ShopItemPurchasePopupBase::DescriptionOfSuccess() const {
    // Comes first, so after a wait even a gift shows this text instead of its contents.
    if (stillProcessingShown_) return "Woohoo!\nGood things come to those who wait!";
    return IsGift() && !HasLootBox(*itemData) ? ContentsOf(*itemData) : "";
}

ShopItemPurchasePopupBase::Face ShopItemPurchasePopupBase::FaceOfOffer() const {
    // Asked before IsOnSale, which is false for a sold-out item too and would hide the reason. The
    // faces here name no button text because ShowPrice draws the button.
    if (itemData->PurchaseLimitReached()) return {"SOLD OUT"};
    if (!IsOnSale()) return {"SALE ENDED"};
    return {ItemPrice::Of(*itemData).isTooDear ? "INSUFFICIENT\nFUNDS" : GetBuyTitleText()};
}

std::string ShopItemPurchasePopupBase::GetBuyTitleText() const {
    // A free item reads "GET THIS ITEM?", a piece of gear with a price "BUY THIS GEAR?".
    return Fill(IsGift() ? "GET {0}?" : "BUY {0}?", Thing());
}

// Goes from the most exact reason to the least: a refusal known by its code, then the HTTP status,
// then the store's reason. A 503 without a known refusal shows the number before the general text;
// without a status, an empty reason reads as no connection.
std::string ShopItemPurchasePopupBase::FailureText() const {
    if (!responseData_) return ProblemText;
    if (auto refusal = Refusal(responseData_->detail)) return refusal;
    if (int64_t code = responseData_->httpStatusCode) return fmt::format("{} - {}", code, ProblemText);
    const Text& reason = responseData_->errorCode;
    if (reason == EnumName(PurchaseFailureReason::Unknown)) return ProblemText;
    return reason.IsEmpty() ? "No Connection" : InWords(reason.Str());
}

void ShopItemPurchasePopupBase::ShowFace(const Face& face) {
    bool isOffer = currentState_ == State::Unowned, isBought = currentState_ == State::Success;
    title->text = face.title;
    SetText(descriptionText, face.description);
    SetVisible(descriptionText, !face.description.empty());
    SetItemNameText(itemName, face.isNameAtTop);
    SetVisible(failedTransactionBanner, currentState_ == State::Failed);
    SetVisible(particleEffect, isBought);
    SetVisible(questionParent, isOffer);
    // After a success the main button is the only way on, and OnDeviceBack relies on this.
    SetVisible(cancel, !isBought);
    SetVisible(purchaseLimitText, isOffer && itemData->HasLimitedPurchases() && itemData->GetOccurenceId() != -1);
    SetVisible(insufficientFundsText, isOffer && ItemPrice::Of(*itemData).isTooDear);
    // For an offer, price and funds decide how the button looks and whether it works, so the lines
    // below are for the other states.
    if (isOffer) return ShowPrice();
    // ShowPrice may have disabled it.
    buyButton->interactable = true;
    SetText(buyButtonText, face.button);
    SetColor(buyButtonText, TextColorOn(Tone::Good()));
    SetColor(buyButton->Get<Image>(), Tone::Good());
    SetVisible(buyButtonIcon, false);
}

void ShopItemPurchasePopupBase::ShowPrice() {
    ItemPrice price = ItemPrice::Of(*itemData);
    price.ShowOn(buyButtonText, buyButtonIcon, buyButton->Get<Image>());
    SetText(purchaseLimitText, Fill("Purchases Left: {0}", std::max(itemData->GetPurchaseLimit(), 0)));
    bool leadsToShop = price.isTooDear && *UiManager::CurrentUiPage == UiPage::Playground;
    // An item that is too dear keeps a working button only on the Playground page, where a tap
    // starts the insufficiency flow. An ended sale or an item without a price disables it
    // everywhere.
    buyButton->interactable = IsOnSale() && price.kind != ItemPrice::Kind::None && (!price.isTooDear || leadsToShop);
}

void ShopItemPurchasePopupBase::SetItemNameText(const std::string& text, bool isNameAtTop) {
    for (const auto& line : {itemNameTopText, itemNameBottomText}) SetText(line, text);
    // Both lines hold the text but at most one is visible; an empty name hides both.
    SetVisible(itemNameTopText, !text.empty() && isNameAtTop);
    SetVisible(itemNameBottomText, !text.empty() && !isNameAtTop);
}

void ShopItemPurchasePopupBase::RefreshOffer() {
    // Only the offer depends on time and funds; a result stays as it was drawn.
    if (currentState_ == State::Unowned) ShowFace(FaceOf(currentState_));
}

bool ShopItemPurchasePopupBase::IsGift() const { return ItemPrice::Of(*itemData).kind == ItemPrice::Kind::Free; }

bool ShopItemPurchasePopupBase::IsOnSale() const {
    // An occurrence id of -1 counts as no running sale.
    return itemData->GetOccurenceId() != -1 && !itemData->PurchaseLimitReached();
}

// ---- the button

void ShopItemPurchasePopupBase::OnButton() {
    // Ignores taps while the popup is on its way out.
    if (isLeaving_) return;
    if (currentState_ == State::Unowned) return OnBuyButtonClicked();
    if (currentState_ == State::StartProcessing) return;
    if (currentState_ == State::Success && HasLootBox(*itemData)) return OnOpenLootBox();
    Hide(0);
}

void ShopItemPurchasePopupBase::OnBuyButtonClicked() {
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    // Asked again at the tap, since the sale may have ended or the funds changed after the offer
    // was drawn.
    if (!IsOnSale()) return RefreshOffer();
    if (ItemPrice::Of(*itemData).isTooDear) return StartInsufficiencyFlow();
    ShopBuyFlowBi().SendUserClick("confirm", CurrentTabItem ? CurrentTabItem->TabName().Str() : "-1", *itemData,
                                  RequestId, false);
    OnConfirmPurchase();
}

void ShopItemPurchasePopupBase::StartInsufficiencyFlow() {
    if (*UiManager::CurrentUiPage != UiPage::Playground) return;
    // Needs a cost list with at least one entry. OnBuyButtonClicked comes here only for an item
    // that is too dear, and only the first cost is passed on.
    const gameContent::Reward& cost = itemData->CostList()->front();
    wallet_and_xp::InsufficiencyHelper::Instance()->CheckAndStartFlow(
        wallet_and_xp::InsufficientData{.source = wallet_and_xp::InsufficiencySource::PLAYGROUND_MERCHANDISE,
                                        .trigger = "shop_buy_popup",
                                        .currencyType = cost.CurrencyType.Str(),
                                        .amount = static_cast<float>(cost.Amount)},
        WhileAlive(this, &ShopItemPurchasePopupBase::OnCancel));
}

void ShopItemPurchasePopupBase::OnConfirmPurchase() {
    SetPurchaseState(State::StartProcessing);
    // The base's Hide, not this class's: isLeaving_ stays false, so OnHideCompleted leaves the
    // popup open for its result.
    PopupBase::Hide(0);
    StartRoutine(waiting_, ShowStillProcessingAfterResponseDelay());
    // Followed before the request goes out, so that a quick answer finds a listener.
    FollowOutcome();
    ShopHandler::Instance()->BuyShopItem(ToText(itemData->Id), RequestId, SourceForServerBi);
}

void ShopItemPurchasePopupBase::OnOpenLootBox() {
    // The chest can be opened once; a second tap must not collect the rewards again.
    if (std::exchange(isOpeningLootBox_, true)) return;
    buyButton->interactable = false;
    rewards::RewardsFlowManager::CollectRewards(rewards::RewardHelper::ToRewardsList(itemData->RewardsList),
                                                WhileAlive(this, [this] { Hide(0); }));
    // Doesn't wait for the rewards to be collected. The callback's later Hide then does nothing,
    // because isLeaving_ is set.
    if (itemData->IsKinoaItem()) Hide(0);
}

// ---- the answer

void ShopItemPurchasePopupBase::FollowOutcome() {
    PurchasesLeftAlone().erase(ShopHandler::KeyOf(*itemData)); // this one tells for both
    // Holds the popup by a reference that can turn empty, and the name as a copy, because the
    // toast may be needed after the popup is gone.
    auto onEnd = [self = Ref(this), name = itemName](int64_t code, const Response& said) {
        if (self && !self->isLeaving_) return self->OnOutcome(code, said);
        ToastNotification::Show(Fill("{0}: {1}", name, NewsOf(code)), 3);
    };
    outcome_ = PurchaseOutcome::Follow(itemData, onEnd);
}

void ShopItemPurchasePopupBase::OnStoreAnswer(State state, const Response& responseData) {
    // The store has no HTTP status, so its result is turned into one: 200 for a success and 400
    // for the rest, which the other methods then treat like a server's answer.
    if (outcome_) outcome_->Answer(state == State::Success ? 200 : 400, responseData);
}

void ShopItemPurchasePopupBase::OnOutcome(int64_t responseCode, const Response& responseData) {
    responseCode_ = responseCode;
    responseData_ = responseData;
    // While the purchase is processing the answer is only stored, and the waiting routine shows
    // it. Once a chest is being opened, the face is no longer redrawn.
    if (currentState_ != State::StartProcessing && !isOpeningLootBox_) ShowResult();
}

Routine ShopItemPurchasePopupBase::ShowStillProcessingAfterResponseDelay() {
    // The limit is chosen anew each frame. An answer after half a second is shown at two seconds;
    // one that comes after two seconds is shown at the next check; with none, the wait lasts for
    // Patience.
    for (float elapsed = 0; elapsed < (responseCode_ ? MinimumWait : Patience); elapsed += Time().FrameTime())
        co_await NextFrame();
    // From here on the state is no longer StartProcessing, so OnOutcome shows a late answer
    // itself.
    if (!responseCode_) {
        SetPurchaseState(State::StillProcessing);
        co_return;
    }
    ShowResult();
    if (responseCode_ == 200)
        liveops::NudgeSystemManager::Instance()->UpdatePauseTime(itemData->StoreId(), TimeUtility::GetServerTime());
}

void ShopItemPurchasePopupBase::ShowResult() {
    SetPurchaseState(responseCode_ == 200 ? State::Success : State::Failed);
}

// ---- leaving

void ShopItemPurchasePopupBase::OnCancel() {
    // Leaving before a result means that nothing is known to have changed, so listeners of
    // OnPopupClosed are told that no refresh is needed.
    if (currentState_ != State::Success && currentState_ != State::Failed) shopRefreshNeeded_ = false;
    Hide(0);
}

bool ShopItemPurchasePopupBase::OnDeviceBack() {
    // Back is swallowed while the purchase is processing or the chest opens, so the player can't
    // leave halfway.
    if (currentState_ == State::StartProcessing || isOpeningLootBox_) return true;
    // Without a visible cancel button, back acts like the main button, so after buying a chest it
    // opens it.
    cancel->Owner().ActiveSelf() ? OnCancel() : OnButton();
    return true;
}

void ShopItemPurchasePopupBase::Hide(float delay) {
    // Both a tap and a finished reward flow can ask for this; only the first one counts.
    if (std::exchange(isLeaving_, true)) return;
    CustomLogger::Log(Tag, "Hide");
    PopupBase::Hide(delay);
}

/// While the purchase runs only the card is away.
void ShopItemPurchasePopupBase::OnHideCompleted() {
    CustomLogger::Log(Tag, "OnHideCompleted");
    if (isLeaving_) Close();
}

/// Listeners may open the next one.
void ShopItemPurchasePopupBase::Close() {
    CustomLogger::Log(Tag, "Close");
    // Read before the base closes the popup, so the event doesn't depend on its fields afterwards.
    bool refreshNeeded = shopRefreshNeeded_;
    PopupBase::Close();
    (*OnPopupClosed)(refreshNeeded);
}

/// The player hears of an answer that comes later, and that a purchase has gone well whose answer was lost.
void ShopItemPurchasePopupBase::OnDestroyed() {
    // Nothing is kept if no purchase was followed or its outcome is known, nor when the
    // ShopHandler that would hold it is already gone.
    if (!outcome_ || outcome_->IsOver() || !ShopHandler::HasInstance()) return;
    // Holding the outcome keeps it alive without the popup. A new popup that follows the same item
    // removes this entry, so the player isn't told twice.
    PurchasesLeftAlone()[ShopHandler::KeyOf(*itemData)] = outcome_;
}

}
