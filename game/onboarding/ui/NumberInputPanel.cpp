/*
 * Turns what is typed or filled in into a country and a national number, and keeps both in the
 * controller's userData for the verification. Each edit runs through OnNumberChanged, which first
 * lets TakeCountryCode cut off a dialling code, perhaps changing the country, and then applies
 * that country's rule for a leading zero. Choosing from the picker sends the number through the
 * same path again. Continue raises the overlay's blocker, prepares the authentication client and
 * starts the verification, or lowers the blocker again on failure.
 */
#include "game/onboarding/ui/NumberInputPanel.h"

#include <algorithm>

#include "engine/app/Random.h"
#include "game/authentication/UserService.h"
#include "game/bi/BiConstants.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/Config.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/onboarding/util/CountryCodeInfoUtil.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace onboarding {

void NumberInputPanel::OnStart() {
    Panel::OnStart();
    // Until this has run, the header's default of 6 holds.
    minPhoneNumberLength_ = GameServices::RemoteConfig().GetInt(RemoteConfig::MIN_PHONE_NUMBER_LENGTH);
}

void NumberInputPanel::Show() {
    OnBoardingController& controller = Controller();
    UserData& userData = controller.userData;
    trigger_ = controller.triggerSource;
    triggerCta_ = controller.triggerCta;
    // Added before the next call, which shows the Continue button and so reaches the handler,
    // hiding a verifyingText left from an earlier try.
    Overlay().OnContinueButtonVisibilityUpdated.Add(this, &NumberInputPanel::OnContinueButtonVisibilityUpdated);
    Overlay().UpdateBlockerAndNext(false, true);
    // Reports the number left from before, so it has to come ahead of SetCountry, which overwrites
    // userData.countryCode.
    if (userData.phoneNumber->size() > 6)
        controller.onBoardingBi.SendNextButtonActionEvent(
            BiConstants::ONBOARDING, OnBoardingBi::OTP, userData.countryCode,
            controller.GetAuthenticationManager().GetOtpServiceName(), trigger_);
    SetInstructions();
    userData.languageCode = "en";
    currentSelectedCountry_ = 0;
    SetCountry(CountryCodeInfoUtil::GetDeviceCountry());
    inputField->SetText("");
    Overlay().SetContinueInteractability(false);

    Owner().SetActive(true);
    controller.ResetAuthData();
    // The event reads countryInfo_, trigger_ and triggerCta_, all of which must be set by now.
    SendViewEvent(true);
    SetVisible(skipOTPButton, !Config::IsProductionEnv());
    Overlay().ShowMessage("");
    inputField->Focus();
    DeviceBackManager::RegisterListener(this);
}

void NumberInputPanel::Hide() {
    Owner().SetActive(false);
    countryCodeSelector->Hide();
    SendViewEvent(false);
    SendClickEvent(BiConstants::BACK);
    Overlay().OnContinueButtonVisibilityUpdated.Remove(this, &NumberInputPanel::OnContinueButtonVisibilityUpdated);
    DeviceBackManager::UnregisterListener(this);
}

void NumberInputPanel::OnBack() {
    // One press does one thing: it is swallowed while the blocker is up, else it closes an open
    // picker, and only without either does it leave the panel.
    if (Overlay().IsBlockerActive()) return;
    if (countryCodeSelector->IsShowing()) return ClosePicker();
    PanelManager::PrevPanel(true, true);
    Overlay().HideBlockerAndNext();
    if (*UiManager::CurrentUiPage == UiPage::Profile) Overlay().Hide();
}

void NumberInputPanel::SetInstructions() {
    std::string text = GameServices::RemoteConfig().GetString(RemoteConfig::OTP_INSTRUCTIONS);
    phoneNumberInstructions->text = text.empty() ? INSTRUCTIONS : text;
}

// ---- the number

void NumberInputPanel::OnNumberChanged(const std::string& typed) {
    std::string text = TakeCountryCode(typed);
    // For "" or "000" nothing but zeros is found, and min() turns npos into the length, giving an
    // empty number instead of an exception.
    std::string number = text.substr(std::min(text.find_first_not_of('0'), text.size()));
    // Asked only now, because TakeCountryCode may have changed the country.
    bool keepsZero = countryInfo_.KeepsZero();
    // A country that drops the zero never shows it in the field, so its absence there says nothing
    // and the flag lasts until the text is empty: "0151" becomes "151", and adding a 2 still
    // leaves hasZero_ true. Where the zero is kept it stays visible, so a text without it means
    // that the player erased it.
    hasZero_ = text.starts_with('0') || (hasZero_ && !keepsZero && !text.empty());
    if (hasZero_ && keepsZero) number = "0" + number;
    inputField->SetTextSilently(number);
    // A kept zero counts towards the length.
    Overlay().SetContinueInteractability(std::ssize(number) >= minPhoneNumberLength_);
    Controller().userData.phoneNumber = number;
    Overlay().ShowMessage("");
}

std::string NumberInputPanel::TakeCountryCode(const std::string& typed) {
    // DialPrefix() begins with a plus, so "+49" gives "0049", and "0049151" leaves "151".
    std::string fromAbroad = "00" + countryInfo_.DialPrefix().substr(1);
    if (typed.starts_with(fromAbroad)) return typed.substr(fromAbroad.size());
    if (!typed.starts_with('+')) return typed;
    if (typed.starts_with("+0")) return typed.substr(1); // no code begins with a zero
    auto names = [&](const CountryInfo& country) { return typed.starts_with(country.DialPrefix()); };
    // The chosen country is tried first, so one that shares its code isn't swapped for another of
    // higher priority.
    if (!names(countryInfo_)) {
        auto countries = CountryCodeInfoUtil::GetCountryList();
        // Among the countries whose prefix fits, the highest priority wins, and the earlier in the
        // list on a tie. Those that don't fit get -1, so real priorities must lie above that.
        auto rank = [&](const CountryInfo& country) { return names(country) ? country.priority : -1; };
        auto named = std::ranges::max_element(countries, {}, rank);
        // If none fits, max_element still returns one. The text then keeps its plus, so that a
        // code begun with "+4" can be typed to its end.
        if (!names(*named)) return typed;
        ChooseCountry(static_cast<int>(named - countries.begin()));
    }
    // countryInfo_ is the named country by now, either from the start or through ChooseCountry.
    return typed.substr(countryInfo_.DialPrefix().size());
}

void NumberInputPanel::OnInputFieldSelect(const std::string&) {
    AudioManager::Instance()->PlaySFX(inputFieldSelectSound);
}

void NumberInputPanel::OnContinue() {
    inputField->Release();
    Overlay().UpdateBlockerAndNext(true, true);
    if (showVerifyingTextOnContinue) SetVisible(verifyingText, true);
    // On success the blocker stays up while the verification starts. On failure, lowering it
    // brings the Continue button back for another try, and with it hides verifyingText.
    Controller().InitializeAuthClient(this, WhileAlive(this, [this](bool isReady) {
                                          if (isReady) return ContinueAfterAuthentication();
                                          Overlay().UpdateBlockerAndNext(false, true);
                                          PopUp::WhenFree([] { CommonPopUps::ShowSomethingWentWrong(); });
                                      }));
}

void NumberInputPanel::OnContinueButtonVisibilityUpdated(bool visible) {
    if (visible) SetVisible(verifyingText, false);
}

void NumberInputPanel::OnSkipButtonClick() {
    OnBoardingController& controller = Controller();
    Overlay().UpdateBlockerAndNext(true, true);
    // Without a typed number a random one of six to ten digits stands in, and the controller is
    // told so. A typed number is used as it is.
    if (inputField->Text().empty()) {
        controller.userData.phoneNumber = std::to_string(Chance().Range(100'000, INT32_MAX));
        controller.OnSkipButtonWithoutPhoneNumber = true;
        authentication::UserService::SaveUserUsedAccessCode();
    }
    CustomLogger::Log("OnSkipButtonClick=> phone:: " + controller.userData.GetfullPhoneNumber());
    controller.StartPhoneNumberVerificationWithoutOtp();
    SetVisible(skipOTPButton, false);
}

void NumberInputPanel::OnLoginCallCompleted(bool success) {
    // Brings back the button that OnSkipButtonClick hid, though never in production.
    if (!success && !Config::IsProductionEnv()) SetVisible(skipOTPButton, true);
}

// ---- the country

void NumberInputPanel::OnCountryCodeClick() {
    inputField->Release();
    countryCodeSelector->Show(currentSelectedCountry_);
}

void NumberInputPanel::OnCountryCodeSelected() {
    // The country must change before OnNumberChanged runs, which applies the new one's rule for
    // the zero.
    ChooseCountry(countryCodeSelector->CurrentSelectedIndex());
    std::string number = inputField->Text();
    if (number.starts_with('+')) number.clear(); // of a code that he has given up
    // Puts back a zero that the former country dropped: "151" goes in as "0151", which a country
    // that keeps zeros shows in full and another cuts to "151" again, with the flag still set.
    // This also refreshes userData.phoneNumber and the Continue button.
    OnNumberChanged(hasZero_ && !number.starts_with('0') ? "0" + number : number);
    SendClickEvent(OnBoardingBi::COUNTRY_PICKER);
    ClosePicker();
}

void NumberInputPanel::ClosePicker() {
    countryCodeSelector->Hide();
    inputField->Focus();
}

void NumberInputPanel::ChooseCountry(int index) {
    currentSelectedCountry_ = index;
    // at() throws for an index outside the list.
    SetCountry(CountryCodeInfoUtil::GetCountryList().at(static_cast<size_t>(index)));
}

void NumberInputPanel::SetCountry(const CountryInfo& countryInfo) {
    // The label, userData and countryInfo_ must stay in step, since TakeCountryCode cuts by
    // countryInfo_ while the controller works with userData.
    countryInfo_ = countryInfo;
    countryCodeText->text = countryInfo.DialPrefix();
    Controller().userData.isoCode = countryInfo.twoLetterISORegionName;
    Controller().userData.countryCode = countryInfo.DialPrefix();
}

void NumberInputPanel::SendViewEvent(bool isOpening) {
    Controller().onBoardingBi.SendNumberInputScreenViewEvent(std::to_string(countryInfo_.countryCode), isOpening,
                                                             trigger_, triggerCta_, OnBoardingBi::OTP);
}

void NumberInputPanel::SendClickEvent(const char* eventValue) {
    Controller().onBoardingBi.SendClickEvent(eventValue, std::to_string(countryInfo_.countryCode), trigger_,
                                             triggerCta_, OnBoardingBi::OTP);
}

}
