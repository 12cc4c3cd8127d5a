#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "game/onboarding/ui/OnBoardingScreen.h"
#include "game/ui/widgets/UpdateScrollSnap.h"

namespace engine {
class Sprite;
}

namespace onboarding {

/// Welcomes the player with slides that move on by themselves, and offers the ways to sign in.
class LoginSelectionPanel : public OnBoardingScreen {
public:
    struct CurrencySlideMap {
        std::string currencyCode;
        std::vector<std::shared_ptr<Sprite>> slideSprites;
    };
    /// The object of a slide that shows its picture.
    static constexpr const char* SlidePicture = "Picture";

    Ref<UpdateScrollSnap> updateScrollSnap;
    /// At least one for each picture.
    std::vector<std::string> slideStrings;
    /// Inactive; with a picture, and a label for each line of a slide's text.
    Ref<SceneObject> slideTemplate;
    Ref<CanvasGroup> signInWithAppleButton;
    Ref<SceneObject> slideParent;
    /// The build's currency chooses the pictures.
    std::vector<CurrencySlideMap> currencySlideMap;

    void ContinueWithSMS();
    void SignInWithAppleButtonPressed();
    void ShowAppleSignIn(bool show);
    void OnPrivacyClicked();
    void OnContestRulesClicked();
    void OnTermsAndConditionClicked();

    void Show() override;
    void Hide() override;
    void OnCreated() override;
    void OnStart() override;

private:
    void UpdateSlideImages();
    void InitializeScroll();
    /// False where it isn't offered.
    bool OfferAppleSignIn();
    void SetAppleButtonVisible(bool visible);
    void OpenLegalPage(const char* name, const char* urlKey);
    void OnPageChange(int page);
    void ResetScrollTime() { StartRoutine(scrolling_, StartScroll()); }
    Routine StartScroll();

    std::vector<std::shared_ptr<Sprite>> slideSprites_;
    int currentPage_ = 0;
    Running scrolling_;
};

}
