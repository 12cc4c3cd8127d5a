/*
 * Builds and runs the card for one kind of boost. The settings are read once on creation, and
 * after that `Refresh` redraws the card from `StoredBoost`, either with a price or with a
 * countdown. A click leads through the balance check to `Purchase`, which waits for the driver,
 * extends the stored boost and redraws. The free daily window takes the same way through
 * `StoredBoost`, without the driver. What runs is kept in storage and not in the card, so a new
 * card picks it up again.
 */
#include "game/wallet_and_xp/boosters/Booster.h"

#include "game/api/GenericErrorParam.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/bi/ShopFlowBi.h"
#include "game/wallet_and_xp/boosters/BoosterDriver.h"

namespace wallet_and_xp {

using gameContent::RewardType;

namespace {

// A setting that is absent leaves the result empty. The callers read that as "not for sale" or "no
// daily window", not as an error.
template <class T>
std::optional<T> Setting(std::string_view key) {
    std::optional<T> value;
    Guarded("Booster", [&] { value = GameServices::RemoteConfig().GetData<std::optional<T>>(key); });
    return value;
}

// Code 0 stands for a request that got no answer, hence the popup about the connection. Otherwise
// the text joins the server's detail and the code: "Low balance" with 400 reads "Low balance 400".
void ShowFailure(const api::NetworkResponse& response) {
    if (response.responseCode == 0) return CommonPopUps::ShowNoInternetPopup();
    api::GenericErrorParam error;
    TryReadJson(response.data, error);
    PopUp::Show({.type = PopUpTypes::YES,
                 .heading = "Oops...",
                 .message = Fill("{0} {1}", error.detail, response.responseCode),
                 .yesString = "Exit"});
}

PopUpConfig OutOf(const std::string& currency) {
    PopUpConfig popup;
    popup.type = PopUpTypes::YES;
    popup.size = PopUpSize::Medium;
    popup.popupTextAlignment = PopupTextAlignment::Center;
    popup.textSize = 36;
    popup.isBackAllowed = true;
    popup.title = "Not Enough " + currency;
    popup.message = Fill("You need more {0} for this booster.", ToLower(currency));
    popup.yesString = "Okay";
    return popup;
}

}

// The driver is added before the booster because `OnCreated` looks it up on the same object.
// `OnCreated` also needs the type and the labels that are set in the callback here.
Ref<Booster> Booster::Make(SceneObject& parent, RewardType type) {
    SceneObject& card = Row(parent, {.gap = 14, .inset = 14, .color = Tone::Card()});
    card.Add<BoosterDriver>();
    return card.Add<Booster>([&](Booster& booster) {
        booster.m_type = type;
        Icon(card, booster.IsXp() ? "star" : "coin", 60);
        SceneObject& texts = Grow(Column(card, {.gap = 0}));
        booster.m_activeText = WriteLine(texts, "");
        booster.m_duration = WriteLine(texts, "", Small, Tone::Dim());
        booster.m_BuyTitle = &WriteLine(card, "Buy for", Small, Tone::Dim())->Owner();
        Ref<Button> button = FixSize(Tappable(card, "", Tone::Good()), {260, -1});
        button->onClick.Bind(Ref(&booster), &Booster::OnClick);
        booster.m_price = LabelOf(button);
        booster.m_buttonLoading = WithLoading(button);
        booster.m_smallButtonImage = button->Get<Image>();
        booster.m_enableSprite = booster.m_disableSprite = Rounded();
        booster._outOfCoins = OutOf("Coins");
        booster._outOfTickets = OutOf("Tickets");
    });
}

void Booster::OnCreated() {
    boosterDriver_ = Get<IBoosterDriver>();
    boosterDuration_ = GameServices::RemoteConfig().GetLong(RemoteConfig::BOOSTER_DURATION);
    multiplier_ = GameServices::RemoteConfig().GetInt(RemoteConfig::BOOSTER_MULTIPLIER);
    // Stays empty when there is no price for this kind. The card then shows no price, and
    // `OnClick` does nothing.
    priceData_ =
        Setting<BoosterPrice>(IsXp() ? RemoteConfig::XP_MULTIPLIER_PRICE : RemoteConfig::COIN_MULTIPLIER_PRICE);
    SetText(m_duration,
            Fill("{0} {1}", Constant::ACTIVATE_FOR, TimeUtility::SecondToMinOrHrString(int(boosterDuration_))));
    // Redraws on each bulk update of the wallet, which may also come while the card is hidden.
    Wallet::OnVirtualWalletBulkUpdateEvent->Add(this, &Booster::OnWallet);
}

// `Refresh` has to come first: its `Check` sets the daily key back to 0 when the old boost is
// over. Without that, a window applied earlier would still block the next one.
void Booster::OnEnabled() {
    Refresh();
    if (ReaderWriter::GetInt(Stored().dailyKey) == 0) ApplyDailyWindow();
}

// Also writes to storage, since `Check` notes the time left and clears a boost that has ended. It
// must therefore run before the multiplier is read.
void Booster::Refresh() {
    bool runs = Stored().Check();
    int32_t running = runs ? Stored().Known().multiplier : 0;
    // A running boost shows its own multiplier, which may differ from the one for sale. If only
    // its end is known the multiplier is 0, and the configured one is shown: 0 stored and 2
    // configured gives "2×".
    SetText(m_activeText, Fill("{0}× {1}", running > 0 ? running : multiplier_, IsXp() ? "XP" : "Coins"));
    SetVisible(m_duration, !runs);
    SetVisible(m_BuyTitle, !runs);
    SetSprite(m_smallButtonImage, runs ? m_disableSprite : m_enableSprite);
    // The check of `isBuying_` matters because a wallet update can redraw the card in the middle
    // of a purchase, which would otherwise free the button.
    m_buttonLoading->SetInteractable(!runs && !isBuying_);
    runs ? ShowCountdown() : ShowIdle();
}

void Booster::ShowIdle() {
    countdown_.Stop();
    m_price->fontSize = 35;
    // Cleared before the early return, so that no old countdown text stays on a card without a
    // price.
    m_price->text = "";
    if (!priceData_) return;
    bool isTicket = priceData_->currencyType == GameConfigManager::Instance->GetTicketCurrency();
    m_price->text = fmt::format("<sprite name={} > {}", isTicket ? TICKET : VIRTUALCOIN, priceData_->amount);
}

void Booster::ShowCountdown() {
    auto write = [this](int left) {
        m_price->text = fmt::format("Boost Ends In\n<sprite name={} >{}", TIMER,
                                    TimeUtility::ConvertSecondsToDayHrMinFormat(left, true, true, true));
    };
    // The listener is told before the redraw, so it runs while the stored boost has not yet been
    // cleared by this card. `Refresh` then goes back to the price, or starts a new countdown if
    // the boost was extended meanwhile.
    auto end = [this] {
        if (onTimerEnd) onTimerEnd();
        Refresh();
    };
    m_price->fontSize = 28;
    // A hidden card starts no countdown; the `Refresh` in `OnEnabled` makes up for it when the
    // card is shown.
    if (Owner().ActiveInHierarchy()) StartRoutine(countdown_, CountDownTo(Stored().End(), write, end));
}

void Booster::ApplyDailyWindow() {
    auto window =
        Setting<DailyBoosterReward>(IsXp() ? Constant::DAILY_XP_ACTIVE_BOOSTER : Constant::DAILY_COIN_ACTIVE_BOOSTER);
    int64_t now = TimeUtility::GetServerTime();
    // Both ends are exclusive. With a start of 1000 and a duration of 600, a time of 1200 passes
    // 400 seconds on to `Extend`, while 1000 and 1600 themselves give nothing.
    if (!window || now <= window->startTime || now >= window->startTime + window->duration) return;
    // Keeps `OnEnabled` from applying the same window again, and tells `StoredBoost::Take` not to
    // let the server's answer shorten the boost.
    ReaderWriter::SetInt(Stored().dailyKey, 1);
    Stored().Extend(multiplier_, window->startTime + window->duration - now);
    Refresh();
}

void Booster::OnClick() {
    if (!priceData_ || isBuying_) return;
    // A balance equal to the price is enough.
    if (Wallet::Instance()->AmountOf(priceData_->currencyType) >= priceData_->amount) {
        StartPersistent(Purchase()); // the boost is paid for, also when the card is put away meanwhile
        return;
    }
    Report("popup", "low_balance", BiValue(), "shop_view");
    // Any currency other than the virtual one gets the popup about tickets.
    PopUp::Show(priceData_->currencyType == GameConfigManager::Instance->GetVirtualCurrency() ? _outOfCoins
                                                                                              : _outOfTickets);
}

// Needs a price, which `OnClick` has checked. The amount to purchase is the multiplier, while the
// amount to spend is the price.
BoosterData Booster::MakeRequest() const {
    RewardType kind = IsXp() ? RewardType::XPMultiplier : RewardType::VirtualCurrencyMultiplier;
    return {.rewardToPurchase = {EnumName(kind), multiplier_, "USD", GameConfigManager::Instance->GetVirtualCurrency(),
                                 boosterDuration_},
            .rewardToSpend = {EnumName(RewardType::VirtualCurrency), priceData_->amount, priceData_->currencyType},
            .virtualCurrencyPlatform = "DA_ZODOR",
            .deviceId = DeviceUtils::GetDeviceID()};
}

Routine Booster::Purchase() {
    // Sets the flag and shows the loading state in one step, before the first wait, so that a
    // second click can't start another purchase.
    m_buttonLoading->ShowLoading(isBuying_ = true);
    co_await boosterDriver_->BuyBooster(MakeRequest());
    // Reset before the answer is looked at, so that a failure frees the button too.
    m_buttonLoading->ShowLoading(isBuying_ = false);
    if (const api::NetworkResponse& response = boosterDriver_->NetworkResponse; !response.isSuccess) {
        // The popup may have to wait for others, so the lambda takes a copy of the answer; the
        // driver's own field is overwritten by the next purchase.
        PopUp::WhenFree([response] { ShowFailure(response); });
        co_return;
    }
    // Stored before `Refresh`, which would otherwise still find no boost and offer the price
    // again.
    Stored().Extend(multiplier_, boosterDuration_);
    Report("click", BiValue(), "shop_view", "playground_carousel");
    Refresh();
    // An answer about the wallet that was under way meanwhile doesn't know of it.
    UserWalletUseCase::Instance()->FetchUserWalletSummary();
}

// Needs a price. The balance is what the wallet holds at this moment; after a purchase that is
// before the new summary is asked for.
void Booster::Report(const char* type, const char* value, const char* context, const char* source) const {
    launchpad::ShopFlowBoosterEvent(type, value, context, source, IsXp() ? "XP" : "COIN", priceData_->currencyType,
                                    multiplier_, int(boosterDuration_),
                                    Wallet::Instance()->AmountOf(priceData_->currencyType), priceData_->amount)
        .Send();
}

}
