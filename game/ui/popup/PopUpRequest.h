#pragma once

#include "game/ui/popup/PopUpConfig.h"

namespace ui {

/// What a caller says of a popup made in code; the rest is as most popups have it.
struct PopUpRequest {
    PopUpTypes type{};
    std::string heading;
    std::string message;
    std::string yesString = "YES";
    bool isBackAllowed = true;
    bool hasCloseButton = false;
    std::string noString = "NO";
    std::string cancelString = "CANCEL";
    PopUpConfig::Callback yesCallBack = nullptr;
    PopUpConfig::Callback noCallBack = nullptr;
    PopUpConfig::Callback cancelCallBack = nullptr;
    PopUpConfig::Callback closeCallBack = nullptr;
    PopUpMode mode = PopUpMode::GENERAL;
    PopUpSize size = PopUpSize::Medium;
    CurrencyType currency = CurrencyType::VirtualCurrency;
    bool isHighPriority = false;
    PopupTextAlignment popupTextAlignment = PopupTextAlignment::Center;
    float textSize = 36;
    std::shared_ptr<Sprite> titleIcon = nullptr;
    bool showMessageBG = false;
};

}
