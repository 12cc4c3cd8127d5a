#pragma once

namespace ui {

class PopUpConfig;

/// A view that shows popups of one mode.
class IPopUpHandler {
public:
    virtual ~IPopUpHandler() = default;
    virtual void Show(const PopUpConfig& config) = 0;
    virtual void Hide() = 0;
    virtual void OnBack() = 0;
};

}
