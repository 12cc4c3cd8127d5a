/*
 * Resets a config to common values and turns its callbacks into button events.
 */
#include "game/ui/popup/PopUpConfig.h"

#include "game/ui/popup/PopUp.h"

namespace ui {

// The type, icon, font, callbacks and events keep their values.
void PopUpConfig::InitializeConfig() {
    isBackAllowed = hasCloseButton = true;
    for (auto* text : {&title, &message, &yesString, &noString, &cancelString}) text->clear();
    currencyType = CurrencyType::VirtualCurrency;
    mode = PopUpMode::GENERAL;
    size = PopUpSize::Medium;
    popupTextAlignment = PopupTextAlignment::Center;
    textSize = 32;
    isHighPriority = showMessageBG = false;
}

void PopUpConfig::BindEvents() {
    bound_.clear();
    BindEvent(yesEvents, yesCallBack);
    BindEvent(noEvents, noCallBack);
    BindEvent(cancelEvents, cancelCallBack);
    BindEvent(closeEvents, closeCallBack);
}

void PopUpConfig::BindEvent(Event<>& buttonEvent, const Callback& callback) {
    buttonEvent.RemoveAll();
    // Closing goes in before the callback, so the callback finds the screen free. A high priority
    // popup has to call Close itself.
    if (!isHighPriority) buttonEvent.Add(&PopUp::Close);
    if (callback) bound_.push_back(buttonEvent.Add(callback));
}

}
