/*
 * Shows one deposit offer and reports how the player deals with it. Show picks the product, works
 * out when it ends, fills the texts and starts a countdown that dismisses the popup. A running
 * starter pack goes before the product given to Initialize. Every way out goes through Dismiss,
 * which asks PanelManager to hide the panel. The single routine timer_ serves the countdown, the
 * dismissal of an offer that is over, and the delayed switching off in Hide.
 */
#include "game/wallet_and_xp/screens/StarterPackPopup.h"

#include "engine/routine/Calls.h"
#include "game/bi/DepositsBi.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/payment/CurrencyUtility.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/SaleEvent.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"

namespace wallet_and_xp {

namespace {

constexpr const char* StarterPack = "starter_pack";

bool HasBonus(const ProductCashItem& item) { return item.offerPercent > 0 || item.offerAmount > 0; }
float BonusAmount(const ProductCashItem& item) {
    // A fixed amount of at least 1 goes before the percentage: 5 with 20 percent gives 5, and 0
    // with 20 percent gives 20. The number carries no unit; BonusOf adds one.
    return item.offerAmount >= 1 ? float(item.offerAmount) : item.offerPercent;
}
std::string BonusOf(const ProductCashItem& item) {
    if (item.offerAmount < 1) return ToText(item.offerPercent) + "%";
    return CurrencyUtility::GetCurrencySymbol(item.currency) + ToText(item.offerAmount);
}
std::string PriceOf(const ProductCashItem& item) {
    return CurrencyUtility::GetCurrencySymbol(item.currency) + ToText(item.amount);
}
std::string DepositNow(const ProductCashItem& item) { return "Deposit " + PriceOf(item) + " Now"; }

}

void StarterPackPopup::OnCreated() {
    Panel::OnCreated();
    // The places from the template are kept, because the labels are moved for some offers and must
    // find their way back.
    bonusPlace_ = bonusText->GetRect().anchoredPosition;
    depositPlace_ = buttonDepositText->GetRect().anchoredPosition;
}

void StarterPackPopup::Initialize(const ProductCashItem& cashItem) {
    productItem_ = cashItem;
    saleEvent_ = ProductCashUseCase::GetDynamicSaleEvent(cashItem);
}

void StarterPackPopup::Show() {
    const ProductCashUseCase& products = *ProductCashUseCase::Instance();
    auto starter = products.GetOfferTimerValue() > 0 ? products.GetStarterPack() : std::nullopt;
    // The starter pack replaces the product from Initialize for good, and its sale event goes too,
    // so that EndTime can't use the end of another sale.
    if (starter) {
        productItem_ = starter;
        saleEvent_ = nullptr;
    }
    // Hide may have left a routine here that switches the object off after half a second. Without
    // the stop it would do so to a popup that was shown again in that time.
    timer_.Stop();
    Owner().SetActive(true);
    std::optional<int64_t> end = productItem_ ? EndTime() : std::nullopt;
    bool isOver = !productItem_ || (end && *end <= TimeUtility::GetServerTime());
    SetVisible(mainPanel, !isOver);
    // The dismissal is left to a routine, so that Show doesn't ask PanelManager to hide the panel
    // from within itself.
    if (isOver) return StartRoutine(timer_, CallAfter(0, [this] { Dismiss(); }));

    RegisterBackButtonListener();
    Trigger(anim, "Show");
    starter ? ShowStarterOffer() : ShowOtherOffer();
    SetVisible(coinProp, starter.has_value());
    SetVisible(subBonusText, BonusAmount(*productItem_) > 0);
    SetVisible(timerHolder, end.has_value());
    ShowDepositButton();
    // Report reads the title, the button's text and packType_, so it comes after the calls that
    // fill them.
    Report("popup", StarterPack, Text::None());

    auto write = [this](int left) {
        timerText->text = TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(left, true, true, true);
    };
    if (end) StartRoutine(timer_, CountDownTo(*end, write, [this] { Dismiss(); }));
}

// Needs a product. A dynamic one with a sale ends with the sale's first repetition. A starter pack
// has only a remaining time, which is added to the server's clock: 90 seconds left at 1000 gives
// 1090.
std::optional<int64_t> StarterPackPopup::EndTime() const {
    if (productItem_->isDynamic && saleEvent_)
        return saleEvent_->repetitions.front().repetitionKeyValueMap.GetEndTime();
    if (!productItem_->IsStarter()) return std::nullopt;
    return TimeUtility::GetServerTime() + ProductCashUseCase::Instance()->GetOfferTimerValue();
}

void StarterPackPopup::ShowStarterOffer() {
    packType_ = StarterPack;
    ShowTitle("Starter Offer", starterSprite);
    bonusText->GetRect().anchoredPosition = bonusPlace_;
    bonusText->text = HasBonus(*productItem_) ? BonusOf(*productItem_) + "<size=-4> Bonus Cash </size>" : "";
    subBonusText->text = "on First Deposit";
}

// A product whose sale is over is an ordinary pack.
void StarterPackPopup::ShowOtherOffer() {
    const ProductCashItem& item = *productItem_;
    if (item.isDynamic && saleEvent_) {
        packType_ = "dynamic_pack";
        const std::string& name = saleEvent_->additionalParams->title;
        // A title of "2" gives 2. Longer or empty titles get SIZE_MAX, and a character below '0'
        // wraps round to a huge number, so both fail the range check and the title stays as text.
        size_t digit = name.size() == 1 ? size_t(name[0] - '0') : SIZE_MAX;
        bool isPicture = digit <= 9 && digit < titleDynamicSprites.size();
        ShowTitle(name, isPicture ? titleDynamicSprites[digit] : nullptr);
        // Only the label is hidden; its text stays set, since Report sends it.
        SetVisible(title, !isPicture);
    } else {
        packType_ = "static_pack";
        ShowTitle(item.offerPercent > 0 ? "Value Pack" : "Low Stakes", staticSprite);
    }
    // The coin is shown for the starter offer alone, so here the text moves to x = 0.
    bonusText->GetRect().anchoredPosition = {0, bonusPlace_.y};
    bonusText->text = HasBonus(item) ? BonusOf(item) + " <size=-4>Bonus Cash </size> " : DepositNow(item);
    subBonusText->text = "on Deposit of " + PriceOf(item);
}

void StarterPackPopup::ShowTitle(const std::string& text, std::shared_ptr<Sprite> picture) {
    title->text = text;
    SetVisible(title, true);
    SetVisible(titleImage, picture != nullptr);
    SetSprite(titleImage, std::move(picture));
}

void StarterPackPopup::ShowDepositButton() {
    bool hasBonus = HasBonus(*productItem_);
    buttonDepositText->text = DepositNow(*productItem_);
    // Without a bonus the second line and the divider are hidden, so the one that is left moves
    // from y = 26 to the middle. The 70 is the button's margin.
    buttonDepositText->GetRect().anchoredPosition = hasBonus ? depositPlace_ : Vec2(70, 0);
    buttonBonusText->text = "Get " + BonusOf(*productItem_) + " Bonus";
    SetVisible(buttonBonusText, hasBonus);
    SetVisible(dividerBar, hasBonus);
}

void StarterPackPopup::Hide() {
    UnregisterBackButtonListener();
    (*OnHideAction)(true);
    Trigger(anim, "Hide");
    // The object stays on for half a second after the "Hide" trigger, so that the animation can be
    // seen. An object that is already inactive in the hierarchy needs no such delay.
    if (Owner().ActiveInHierarchy()) StartRoutine(timer_, CallAfter(0.5, [this] { Owner().SetActive(false); }));
    ReaderWriter::SetBool("SHOWN_STARTER_POPUP", true);
    AudioManager::Instance()->PlaySFX("UIclose");
}

void StarterPackPopup::Dismiss() {
    // The countdown, the close button and a deposit can all lead here; when the popup isn't
    // showing, the call does nothing.
    if (IsShowing) PanelManager::HidePanel(type, true, true);
}

void StarterPackPopup::DepositPressed() {
    if (!IsShowing) return;
    (*OnHideAction)(false);
    // Hide raises OnHideAction with true, so listeners hear the false of a deposit first.
    Dismiss();
    DepositsBi::Instance->SendViewOpenEvent("add_money_view", StarterPack);
    Report("click", "click", StarterPack);
}

void StarterPackPopup::CancelPressed() {
    if (!IsShowing) return;
    (*OnCloseClickEvent)(true);
    Report("click", "cancel", StarterPack);
}

void StarterPackPopup::Report(const char* type, const char* value, const Text& trigger) const {
    DepositsBi::Instance->SendStarterPackShownEvent(type, value, title->text, buttonDepositText->text,
                                                    productItem_->amount, BonusAmount(*productItem_), packType_,
                                                    trigger);
}

}
