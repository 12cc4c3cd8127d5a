#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/ui/popup/ButtonTextPair.h"
#include "game/ui/popup/IPopUpHandler.h"
#include "game/ui/popup/PopUpConfig.h"

namespace engine {
class Image;
class Rect;
class VerticalLayout;
}

namespace ui {

struct PopUpSizeEntity {
    float totalWidth = 0;
    /// Of the message.
    float textWidth = 0;
};

/// What the views of the popup service have in common: a title, a message, a yes, a no and a close button.
class PopUpView : public Component, public IPopUpHandler {
public:
    PopUpMode mode = PopUpMode::GENERAL;
    ButtonTextPair yesButton;
    ButtonTextPair noButton;
    Ref<Button> closeButton;
    /// The title with all that stands around it.
    Ref<SceneObject> titleCollection;
    Ref<Label> messageText;
    Ref<Label> titleText;
    Ref<Image> messageBg;
    Ref<VerticalLayout> verticalLayoutGroup;
    /// Above the message when there is no title.
    int noTittleTopPadding = 0;
    float minButtonWidth = 0;
    float buttonPadding = 0;
    /// One for each PopUpSize; the last one stands in for those missing.
    std::vector<PopUpSizeEntity> popUpSizeEntity;
    Ref<Rect> popupRectTransform;
    Ref<Rect> messageRectTransform;

    void OnStart() override;

protected:
    /// Title, message, labels and which of the buttons show.
    void ApplyTexts(const PopUpConfig& config) const;
    void ApplySize(PopUpSize size) const;
    void ApplyTextSize(float textSize) const;
    /// The message's rectangle becomes as high as its text.
    void FitMessage() const;
    /// What the label needs, with the padding.
    float WidthOf(const ButtonTextPair& pair) const;
    static void SetWidth(const Ref<Component>& widget, float width);
    /// A press does what the config says.
    static void Install(Event<>& event, const Ref<Button>& button);
    /// The first of these that shows.
    static void Press(std::initializer_list<Ref<Button>> buttons);

    /// What the buttons do belongs to it.
    PopUpConfig config_;
};

}
