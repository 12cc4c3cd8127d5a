/*
 * Drives one label and the visibility of its strip, with isTimerShowing deciding whether the loss
 * text may replace what stands there.
 */
#include "game/battle/gameplay/screen/ConnectionStatusView.h"

namespace battle {

void ConnectionStatusView::ShowInternetLost() {
    if (!isTimerShowing) Show(RECONNECTING_TEXT);
}

void ConnectionStatusView::StartCountDown(int32_t seconds) {
    Owner().SetActive(true);
    UpdateCountDown(seconds);
}

void ConnectionStatusView::UpdateCountDown(int32_t seconds) {
    statusText->text = Fill(R"(Abandoning in <color="{0}"><font="{1}">{2}s</font>)", TIMER_TEXT_FONT_COLOR,
                            TIMER_TEXT_FONT_NAME, seconds);
    // Set here, not in StartCountDown, so that a lone update also holds the label.
    isTimerShowing = true;
}

void ConnectionStatusView::Hide() {
    Owner().SetActive(false);
    isTimerShowing = false;
}

void ConnectionStatusView::Show(std::string text) {
    Owner().SetActive(true);
    isTimerShowing = false;
    statusText->text = std::move(text);
}

}
