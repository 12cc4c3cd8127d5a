#pragma once

#include <string>
#include <vector>

#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/Image.h"
#include "game/ui/popup/PopUpView.h"

namespace spinner {

/// A plain view of a reward, which shows what its fields say. It stands in no shipped scene.
class RewardPopup : public Component {
public:
    ButtonTextPair claimButton, tryAgainButton;
    Ref<SceneObject> titleCollection;
    Ref<Label> messageText, textMultiplier, titleText;
    std::vector<PopUpSizeEntity> popUpSizeEntity;
    Ref<Rect> popupRectTransform;
    Ref<Image> rewardImage, multiplierImage;
    Ref<HorizontalLayout> layoutGroup;

    std::shared_ptr<Sprite> icon, multiplierSprite;
    /// Empty ones keep the buttons' labels.
    std::string claimString, tryAgainString;
    std::string title, message, multiplier;
    /// The room of the message.
    Vec2 textSize{520, 90};
    float spacing = 16;

    /// Hidden at first.
    static Ref<RewardPopup> Make();

    void Show();
    void Hide() { Owner().SetActive(false); }
    void ApplyPopUpConfig();
    void SetTextAndButtonState(const std::string& heading, const std::string& text, std::shared_ptr<Sprite> sprite,
                               const std::string& claim, const std::string& tryAgain);
    void SetTitleCollection(bool shown) { titleCollection->SetActive(shown); }
    void SetPopUpSize(size_t index);
    /// One of the two.
    void ActivateButton(bool claim);
    Subscription ClaimButtonAddListener(std::function<void()> action);
    Subscription TryAgainButtonAddListener(std::function<void()> action);
};

}
