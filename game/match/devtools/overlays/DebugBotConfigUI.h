#pragma once

#include <memory>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"
#include "game/character/BotConfig.h"
#include "game/match/devtools/overlays/DebugPanels.h"

namespace match {

/// Chooses the bot that all coming bot matches are played against, and whether bots follow the score.
class DebugBotConfigUI : public Component {
public:
    Ref<CanvasGroup> _uiRoot;
    Ref<Dropdown> _botConfigDropdown;
    Ref<Toggle> _adaptiveBotToggle;
    std::shared_ptr<const character::BotConfigOptions> _botOptions;
    std::vector<Ref<DebugBotMetricUI>> _botMetrics;
    Ref<Button> _openButton;

    void OpenMenu() { SetOpen(true); }
    void CloseMenu() { SetOpen(false); }
    void InitializeDebugButton();
    /// Waits for the bots.
    Routine InitializeBotConfigDropdown();
    void OnBotConfigSelected(int botIndex);
    void AdaptiveBotValueChanged(bool allowAdaptiveBots);

    void OnStart() override;
    void OnDestroyed() override;

private:
    void SetOpen(bool open);
};

}
