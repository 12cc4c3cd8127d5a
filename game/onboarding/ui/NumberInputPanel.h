#pragma once

#include <string>

#include "engine/ui/InputField.h"
#include "game/onboarding/ui/OnBoardingScreen.h"
#include "game/onboarding/ui/countrySelection/CountryCodeSelector.h"

namespace onboarding {

/// Takes the player's country and phone number, and has a code sent there.
class NumberInputPanel : public OnBoardingScreen {
public:
    static constexpr const char* INSTRUCTIONS =
        "Your phone number is required to protect your account. This will enable you to restore or move your account "
        "to another device. We will never share your number.";

    /// It decides by itself what going back means.
    NumberInputPanel() { isBackAllowed = false; }

    Ref<Label> phoneNumberInstructions;
    /// For developers.
    Ref<SceneObject> skipOTPButton;
    Ref<InputField> inputField;
    Ref<Label> countryCodeText;
    Ref<countrySelection::CountryCodeSelector> countryCodeSelector;
    std::string inputFieldSelectSound = "Generic_Button";
    Ref<SceneObject> verifyingText;
    bool showVerifyingTextOnContinue = false;

    void OnNumberChanged(const std::string& typed);
    void OnLoginCallCompleted(bool success);
    void OnSkipButtonClick();
    void OnInputFieldSelect(const std::string&);
    void OnCountryCodeClick();
    void OnCountryCodeSelected();

    void Show() override;
    void Hide() override;
    void OnBack() override;
    void OnContinue() override;
    void OnStart() override;

private:
    void ContinueAfterAuthentication() { Controller().StartPhoneNumberVerification(); }
    void OnContinueButtonVisibilityUpdated(bool visible);
    /// Phones fill in "+49 151 …": that chooses the country, and the rest is the number. Of the countries that share a
    /// code the chosen one stays. "0049 151 …" names only the chosen one: other numbers may begin with zeros, too.
    std::string TakeCountryCode(const std::string& typed);
    void ChooseCountry(int index);
    void SetCountry(const CountryInfo& countryInfo);
    void SetInstructions();
    void ClosePicker();
    void SendViewEvent(bool isOpening);
    void SendClickEvent(const char* eventValue);

    /// Its place in the country list.
    int currentSelectedCountry_ = 0;
    CountryInfo countryInfo_;
    /// He has typed one before the number, perhaps before he has chosen a country that keeps it.
    bool hasZero_ = false;
    int minPhoneNumberLength_ = 6;
    Text trigger_, triggerCta_;
};

}
