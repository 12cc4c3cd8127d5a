#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/ui/popup/CurrencyType.h"

namespace engine {
class Sprite;
}

namespace ui {

/// Which view shows a popup.
enum class PopUpMode { GENERAL, CURRENCY };
enum class PopUpButton : uint8_t { Yes = 1, No = 2, Cancel = 4 };
/// Sets of these buttons.
enum class PopUpTypes : uint8_t { YES = 1, YES_NO = 3, YES_NO_CANCEL = 7 };
/// An index into the view's list of sizes.
enum class PopUpSize : uint8_t { Small, Medium };
enum class PopupTextAlignment : uint8_t { Left, Center, Right };

/// Everything about one popup. Copy it to keep it; copies have the listeners that the scene bound to its events.
class PopUpConfig {
public:
    using Callback = std::function<void()>;

    PopUpTypes type{};
    PopUpSize size{};
    PopupTextAlignment popupTextAlignment{};
    /// 0 lets the view choose a size that fits.
    float textSize = 0;
    /// Empty keeps the view's font.
    std::string fontType;
    bool isBackAllowed = false;
    std::string title;
    std::shared_ptr<Sprite> titleIcon;
    /// A backslash with an n breaks the line.
    std::string message;
    std::string yesString;
    bool hasCloseButton = false;
    std::string noString;
    std::string cancelString;
    Callback yesCallBack, noCallBack, cancelCallBack, closeCallBack;
    /// The view puts them in place of its buttons' own.
    Event<> yesEvents, noEvents, cancelEvents, closeEvents;
    CurrencyType currencyType{};
    PopUpMode mode{};
    /// While it shows no other popup can, and its buttons leave closing it to their callbacks.
    bool isHighPriority = false;
    bool showMessageBG = false;

    PopUpConfig() = default;
    PopUpConfig(const PopUpConfig&) = default;
    PopUpConfig(PopUpConfig&&) = default;
    PopUpConfig& operator=(const PopUpConfig& other) { return *this = PopUpConfig(other); }
    PopUpConfig& operator=(PopUpConfig&&) = default;

    void InitializeConfig();
    bool Has(PopUpButton button) const { return (static_cast<int>(type) & static_cast<int>(button)) != 0; }
    /// Lets a press on a button close the popup, unless it is high priority, and then run its callback.
    void BindEvents();
    void BindEvent(Event<>& buttonEvent, const Callback& callback);

private:
    std::vector<Subscription> bound_;
};

}
