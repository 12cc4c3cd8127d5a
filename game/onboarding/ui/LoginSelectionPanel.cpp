/*
 * Builds a slide for each picture of the build's currency and turns them in an endless routine,
 * beside the buttons for signing in by SMS or Apple. The pictures are picked on creation, the
 * slides are cloned at the start, and Show begins the turning. currentPage_ is shared by the
 * routine and the scroll's page event, which lets OnPageChange tell the player's swipe from an
 * automatic step. Show and Hide also add and remove the listener for the controller's answer about
 * Apple sign-in.
 */
#include "game/onboarding/ui/LoginSelectionPanel.h"

#include "engine/scene/Clone.h"
#include "engine/ui/Image.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace onboarding {

namespace {

constexpr double SecondsPerSlide = 3;

}

void LoginSelectionPanel::OnCreated() {
    Panel::OnCreated();
    // The first showing may come before the start, and tells how many slides there are.
    UpdateSlideImages();
}

void LoginSelectionPanel::OnStart() {
    InitializeScroll();
    Panel::OnStart();
}

void LoginSelectionPanel::UpdateSlideImages() {
    auto row = std::ranges::find(currencySlideMap, GameConfigManager::Instance->GetRealCurrencyCode(),
                                 &CurrencySlideMap::currencyCode);
    // Without a row for the currency the list stays empty: no slides are made, and the view event
    // reports 0.
    if (row != currencySlideMap.end()) slideSprites_ = row->slideSprites;
}

void LoginSelectionPanel::InitializeScroll() {
    for (size_t i = 0; i < slideSprites_.size(); ++i) {
        Ref<SceneObject> slide = Clone(slideTemplate, slideParent);
        slide->SetActive(true);
        slide->FindBelow(SlidePicture)->Get<Image>()->sprite = slideSprites_[i];
        // The template needs a label for each line, as at() throws beyond the last one. Two lines
        // fill the first two labels, and further labels keep the template's text.
        std::vector<std::string> lines = Split(slideStrings.at(i), "\n");
        std::vector<Ref<Label>> labels = slide->GetAllInChildren<Label>(true);
        for (size_t line = 0; line < lines.size(); ++line) labels.at(line)->text = lines[line];
        updateScrollSnap->AddElement(slide);
    }
    updateScrollSnap->OnPageNumberChanged.Add(this, &LoginSelectionPanel::OnPageChange);
}

void LoginSelectionPanel::Show() {
    bool offersApple = OfferAppleSignIn();
    Owner().SetActive(true);
    // The overlay enters itself in the controller from its own OnStart, which may not have run
    // yet.
    if (Controller().onBoardingOverlay) Overlay().HideBlockerAndNext();
    ResetScrollTime();
    Controller().onBoardingBi.SendWelcomeScreenViewEvent(true, offersApple ? "otp,apple" : "otp",
                                                         static_cast<int>(slideSprites_.size()));
}

void LoginSelectionPanel::Hide() {
    Controller().onBoardingBi.SendWelcomeScreenViewEvent(false);
    Controller().OnShowAppleLoginButton.Remove(this, &LoginSelectionPanel::ShowAppleSignIn);
    Owner().SetActive(false);
}

bool LoginSelectionPanel::OfferAppleSignIn() {
    bool offered = (*AppleSignIn::Current)->IsSupported() && !GameConfigManager::Instance->IsCryptoApp();
    signInWithAppleButton->Owner().SetActive(offered);
    if (!offered) return false;
    // Listening starts before the initialization, so an answer given during that call isn't
    // missed.
    Controller().OnShowAppleLoginButton.Add(this, &LoginSelectionPanel::ShowAppleSignIn);
    Controller().InitializeAppleLogin();
    return true;
}

void LoginSelectionPanel::ContinueWithSMS() {
    OnBoardingController& controller = Controller();
    controller.onBoardingBi.SendOTPLoginClickEvent(controller.triggerSource);
    controller.ContinueWithSMS(controller.triggerSource, controller.triggerCta);
}

void LoginSelectionPanel::SignInWithAppleButtonPressed() {
    // The button goes and the spinner comes before the controller is called, because
    // ShowAppleSignIn undoes both and may be the answer.
    SetAppleButtonVisible(false);
    LoadingScreen::ShowSpinner();
    Controller().ContinueWithSignInWithApple();
    Controller().onBoardingBi.SendAppleLoginClickEvent();
}

void LoginSelectionPanel::ShowAppleSignIn(bool show) {
    LoadingScreen::HideSpinner();
    SetAppleButtonVisible(show);
}

void LoginSelectionPanel::SetAppleButtonVisible(bool visible) {
    // Only the look and the input change here; whether the object is active is settled by
    // OfferAppleSignIn.
    signInWithAppleButton->alpha = visible ? 1.0f : 0.0f;
    signInWithAppleButton->interactable = visible;
}

void LoginSelectionPanel::OnPrivacyClicked() { OpenLegalPage("privacy", RemoteConfig::PRIVACY_URL); }
void LoginSelectionPanel::OnContestRulesClicked() { OpenLegalPage("contest_rules", RemoteConfig::CONTEST_RULES_URL); }
void LoginSelectionPanel::OnTermsAndConditionClicked() {
    OpenLegalPage("terms_and_conditions", RemoteConfig::TERMS_CONDITIONS_URL);
}

void LoginSelectionPanel::OpenLegalPage(const char* name, const char* urlKey) {
    Controller().onBoardingBi.SendTACClickEvent(name);
    UrlOpener::Open(GameServices::RemoteConfig().GetString(urlKey));
}

void LoginSelectionPanel::OnPageChange(int page) {
    // StartScroll sets currentPage_ before it scrolls, so the event for its own step finds the
    // same number and does nothing. A swipe from 2 back to 1 differs, and restarts the wait so
    // that slide 1 gets its full time.
    if (std::exchange(currentPage_, page) != page) ResetScrollTime();
}

Routine LoginSelectionPanel::StartScroll() {
    for (;; ++currentPage_) {
        // With three slides the pages run 0, 1, 2, and 3 wraps to 0. A restarted routine begins
        // with the current page, not the next.
        if (currentPage_ >= static_cast<int>(slideSprites_.size())) currentPage_ = 0;
        updateScrollSnap->GoToScreen(currentPage_);
        AudioManager::Instance()->PlaySFX("callout_woosh", 1, 0.15f);
        co_await Seconds(SecondsPerSlide);
    }
}

}
