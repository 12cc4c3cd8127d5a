/*
 * Writes the developer's choice of bot and the adaptive switch into the shared settings. The panel
 * starts closed with its open button hidden; InitializeDebugButton brings the button out, and
 * InitializeBotConfigDropdown fills the list once the bots are there.
 */
#include "game/match/devtools/overlays/DebugBotConfigUI.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/model/References.h"

namespace match {

using character::BotConfig;
using character::CharacterDataHandler;

namespace {

constexpr const char* Tag = "GEAR_BOT";

character::References& Settings() { return **character::References::Instance; }

}

void DebugBotConfigUI::OnStart() {
    if (!_openButton) return;
    _openButton->Owner().SetActive(false);
    CloseMenu();
}

// The object stays active while closed. Alpha alone wouldn't do, since an invisible panel would
// still take touches.
void DebugBotConfigUI::SetOpen(bool open) {
    if (!_uiRoot) return;
    _uiRoot->alpha = open ? 1 : 0;
    _uiRoot->interactable = _uiRoot->blocksTouches = open;
}

void DebugBotConfigUI::InitializeDebugButton() {
    if (!_openButton) return;
    _openButton->Owner().SetActive(true);
    _openButton->onClick.Add(this, &DebugBotConfigUI::OpenMenu);
}

Routine DebugBotConfigUI::InitializeBotConfigDropdown() {
    if (!_botConfigDropdown) {
        engine::LogLine("BotConfigDropdown is NULL. Bot dropdown WILL NOT be initialized");
        co_return;
    }
    if (!*CharacterDataHandler::BotConfig) co_await Until([] { return *CharacterDataHandler::BotConfig != nullptr; });
    // Kept for as long as the entries are shown, so that an index still finds its bot if the
    // global list is replaced.
    _botOptions = *CharacterDataHandler::BotConfig;
    std::vector<std::string> options{"DON'T OVERRIDE"};
    for (const BotConfig& bot : _botOptions->Config) options.push_back(Fill("Bot {0}({1})", bot.id, bot.name));
    _botConfigDropdown->ClearOptions();
    _botConfigDropdown->AddOptions(options);
    _botConfigDropdown->onChanged.Add(this, &DebugBotConfigUI::OnBotConfigSelected);
    // Calls the handler by hand, so that the setting starts at -1, whatever it held before.
    _botConfigDropdown->onChanged(0);
}

void DebugBotConfigUI::OnBotConfigSelected(int botIndex) {
    if (botIndex == 0) {
        Settings().debugBotID = -1;
        CustomLogger::Log(
            Tag, "SELECTED 'DON'T OVERRIDE' FROM DEBUG BOT DROPDOWN. NEXT BOT MATCH WILL USE DEFAULT SETTINGS.");
        return;
    }
    // Entry 0 is no bot, so entry 3 reads Config[2]. An index past the end throws.
    const BotConfig& bot = _botOptions->Config.at(static_cast<size_t>(botIndex - 1));
    Settings().debugBotID = bot.id;
    CustomLogger::Log(
        Tag, Fill("SELECTED Bot ID {0} ({1}) FROM DEBUG BOT DROPDOWN. NEXT BOT MATCH WILL BE USE THIS BOT.", bot.id,
                  bot.name));
}

void DebugBotConfigUI::AdaptiveBotValueChanged(bool allowAdaptiveBots) {
    Settings().debugAdaptiveBots = allowAdaptiveBots;
}

void DebugBotConfigUI::OnDestroyed() {
    if (_adaptiveBotToggle) _adaptiveBotToggle->onChanged.RemoveAll();
    if (_openButton) _openButton->onClick.RemoveAll();
}

}
