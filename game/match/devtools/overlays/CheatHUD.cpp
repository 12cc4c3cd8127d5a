/*
 * Turns button clicks into debug events and a request for the server's state. Enabling adds the
 * click handlers and disabling removes them, while each frame sets which buttons react, by who
 * listens and by the app's role.
 */
#include "game/match/devtools/overlays/CheatHUD.h"

#include "game/match/network/NetworkManager.h"
#include "game/match/network/Server.h"
#include "game/ui/OptionalParts.h"

namespace match {

/// Its buttons work while it shows.
void CheatHUD::Listen(bool listen) {
    const std::pair<Ref<Button>, void (CheatHUD::*)()> handlers[] = {
        {forceWinButton, &CheatHUD::ForceWinButtonClicked},
        {forceLoseButton, &CheatHUD::ForceLoseButtonClicked},
        {forceTieButton, &CheatHUD::ForceTieButtonClicked},
        {closeButton, &CheatHUD::Hide},
        {forceResyncButton, &CheatHUD::ForceResyncButtonClicked},
        {debugQuestProgressApplyButton, &CheatHUD::OnQuestProgressSelected}};
    for (const auto& [button, handler] : handlers) {
        if (!button) continue;
        // Removed first in either case, so that enabling twice can't make one click count double.
        button->onClick.Remove(this, handler);
        if (listen) button->onClick.Add(this, handler);
    }
}

/// What has no effect at the moment looks faint.
void CheatHUD::OnFrame() {
    for (const auto& button : {forceWinButton, forceLoseButton, forceTieButton})
        SetInteractable(button, OnDebugMatchStateChanged.HasListeners());
    SetInteractable(debugQuestProgressApplyButton, OnDebugQuestProgress.HasListeners());
    // An app that is client and server at once can't ask.
    SetInteractable(forceResyncButton, Server::IsClient() && !Server::IsServer());
}

// The state is 1 for a win, 2 for a loss and 3 for a tie.
void CheatHUD::Force(int state, const char* line) {
    engine::LogWarning("{}", line);
    OnDebugMatchStateChanged(state);
}

void CheatHUD::ForceResyncButtonClicked() {
    if (auto session = *NetworkManager::Instance) session->SyncGame();
}

void CheatHUD::OnQuestProgressSelected() {
    // Entry 0 means nothing and goes out as -1, so entry 1 is counter 0.
    if (debugQuestDropdown) OnDebugQuestProgress(debugQuestDropdown->Value() - 1);
}

void CheatHUD::UpdateOpponentBotId(const std::string& botId) {
    SetText(opponentBotIdText, Fill(botIdTextFormat, botId));
}

}
