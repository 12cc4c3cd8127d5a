#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace battle {

/// The strip that tells of a lost connection while a match is on.
class ConnectionStatusView : public Component {
public:
    static constexpr const char* RECONNECTING_TEXT = "Reconnecting...";
    static constexpr const char* TIMER_TEXT_FONT_NAME = "BurbankBigRegular-Bold SDF";
    static constexpr const char* TIMER_TEXT_FONT_COLOR = "yellow";
    static constexpr const char* FORFEITED_TEXT = "Match Forfeited";

    Ref<Label> statusText;

    /// A countdown that shows stays.
    void ShowInternetLost();
    void ShowConnected() { Show(RECONNECTING_TEXT); }
    void ShowForfeited() { Show(FORFEITED_TEXT); }
    void StartCountDown(int32_t seconds);
    void UpdateCountDown(int32_t seconds);
    void Hide();

private:
    void Show(std::string text);

    bool isTimerShowing = false;
};

}
