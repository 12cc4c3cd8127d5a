/*
 * Writes each reported connection state into a label with the prefix LS_, though it destroys its
 * own object on creation.
 */
#include "game/messaging/LsConnectionUiHandler.h"

#include "engine/tween/Tween.h"
#include "game/messaging/LSMessageService.h"

namespace messaging {

void LsConnectionUiHandler::OnCreated() {
    canvasGroup_ = Owner().Get<CanvasGroup>();
    if (canvasGroup_) Tween::Fade(canvasGroup_, 1, 1);
    Destroy(&Owner());
}

void LsConnectionUiHandler::OnStart() {
    // The service raises this event on the main thread, so the handler may write to the label
    // directly.
    LSMessageService::Instance()->OnLsConnectionStateChanged.Add(this,
                                                                 &LsConnectionUiHandler::OnLsConnectionStateChanged);
}

void LsConnectionUiHandler::OnLsConnectionStateChanged(LSConnStatus status) {
    if (statusText) statusText->text = fmt::format("LS_{}", EnumName(status));
}

}
