/*
 * Holds the steps from which the popup views build their display. Each view calls them in its own
 * Apply: texts, then sizes, then FitMessage, and at the end Install for the buttons. Parts that a
 * view lacks are skipped, so one set of steps serves different layouts.
 */
#include "game/ui/popup/PopUpView.h"

#include "engine/text/Strings.h"
#include "engine/ui/Rect.h"
#include "engine/ui/VerticalLayout.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/TextExtensions.h"

namespace ui {

void PopUpView::SetWidth(const Ref<Component>& widget, float width) {
    if (auto rect = widget ? widget->Get<Rect>() : nullptr) rect->SetSize({width, rect->Height()});
}

void PopUpView::OnStart() { PopUp::RegisterPopup(mode, this); }

void PopUpView::ApplyTexts(const PopUpConfig& config) const {
    SetText(titleText, config.title);
    // The text may hold a backslash and an n as two characters; they become one real line break.
    SetText(messageText, Replace(config.message, "\\n", "\n"));
    yesButton.SetText(config.yesString);
    noButton.SetText(config.noString);
    yesButton.SetActive(config.Has(PopUpButton::Yes));
    noButton.SetActive(config.Has(PopUpButton::No));
    SetVisible(closeButton, config.hasCloseButton);
    bool hasTitle = !config.title.empty();
    SetVisible(titleCollection, hasTitle);
    if (verticalLayoutGroup) verticalLayoutGroup->padding.top = hasTitle ? 0 : static_cast<float>(noTittleTopPadding);
}

void PopUpView::ApplySize(PopUpSize size) const {
    if (popUpSizeEntity.empty()) return;
    const PopUpSizeEntity& entity =
        popUpSizeEntity[std::min<size_t>(static_cast<size_t>(size), popUpSizeEntity.size() - 1)];
    SetWidth(popupRectTransform, entity.totalWidth);
    SetWidth(messageRectTransform, entity.textWidth);
}

void PopUpView::ApplyTextSize(float textSize) const {
    if (!messageText) return;
    // A size of 0 hands the choice to the label, while 36 fixes it at 36.
    messageText->autoSize = textSize <= 0;
    if (textSize > 0) messageText->fontSize = textSize;
}

void PopUpView::FitMessage() const {
    if (!messageText) return;
    Rect& rect = messageText->GetRect();
    // Needs the final text, width and font size, so call it after they are set.
    rect.SetSize({rect.Width(), messageText->PreferredHeight()});
}

float PopUpView::WidthOf(const ButtonTextPair& pair) const {
    return TextExtensions::GetPreferredWidth(pair.text, buttonPadding, minButtonWidth);
}

void PopUpView::Install(Event<>& event, const Ref<Button>& button) {
    // Replaces whatever the button did before. The event is moved, so it must be bound again
    // before the next Install.
    if (button) button->onClick = std::move(event);
}

void PopUpView::Press(std::initializer_list<Ref<Button>> buttons) {
    for (auto& button : buttons)
        if (button && button->Owner().ActiveSelf()) return button->onClick();
}

}
