#pragma once

#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Label.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// Forces how the running match ends, raises what quests count, and asks the match server for its state. Whoever
/// activates its object shows it.
class CheatHUD : public Component, public ICheatHud {
public:
    Ref<Button> forceWinButton, forceLoseButton, forceTieButton, closeButton, forceResyncButton,
        debugQuestProgressApplyButton;
    Ref<Label> opponentBotIdText;
    /// "Nothing", then the counters in the order of `DarizeStatsEnum`.
    Ref<Dropdown> debugQuestDropdown;
    std::string botIdTextFormat = "Id : {0}";

    void Hide() { Owner().SetActive(false); }
    void UpdateOpponentBotId(const std::string& botId);
    void ShowBotId(const std::string& botId) override { UpdateOpponentBotId(botId); }

    void ForceWinButtonClicked() { Force(1, "Force Win"); }
    void ForceLoseButtonClicked() { Force(2, "Force Lose"); }
    void ForceTieButtonClicked() { Force(3, "Force Tie"); }
    void ForceResyncButtonClicked();
    void OnQuestProgressSelected();

    void OnStart() override { Hide(); }
    void OnFrame() override;
    void OnEnabled() override { Listen(true); }
    void OnDisabled() override { Listen(false); }

private:
    void Listen(bool listen);
    void Force(int state, const char* line);
};

}
