/*
 * Answers look-ups by name from one shared theme, currentTheme. Each look-up first tries to fill
 * it from the configuration, so none depends on the component having been created. GetColor and
 * Entry use that theme alone, while Current can fall back to the shipped one.
 */
#include "game/ui/theme/ThemeManager.h"

#include "engine/scene/World.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/configuration/GameConfigManager.h"

namespace ui {

namespace {

Global<Theme> shipped{[] {
    auto theme = GameConfigData::Load()->theme;
    return theme ? *theme : Theme();
}};

}

void ThemeManager::OnCreated() {
    ThemeManagerFactory::Default = this;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
}

void ThemeManager::Initilize() {
    if (!*ThemeManagerFactory::Default) ThemeManagerFactory::Default = Find<ThemeManager>();
    TakeConfiguredTheme();
}

void ThemeManager::TakeConfiguredTheme() {
    // A theme once taken is kept; until then each look-up tries again.
    if (!*currentTheme && *GameConfigManager::Instance) currentTheme = GameConfigManager::Instance->GetTheme();
}

const Theme& ThemeManager::Current() {
    TakeConfiguredTheme();
    return *currentTheme ? **currentTheme : *shipped;
}

Color ThemeManager::GetColor(const std::string& colorField) {
    Initilize();
    auto entry = *currentTheme ? (*currentTheme)->Find(colorField) : std::nullopt;
    const Color* color = entry ? std::get_if<Color>(&*entry) : nullptr;
    return color ? *color : Color();
}

ThemeEntry ThemeManager::Entry(const std::string& name, ThemeEntry none) {
    Initilize();
    const Theme* theme = (*currentTheme).get();
    auto entry = theme ? theme->Find(name) : std::nullopt;
    // The same index means the same alternative, so the std::get in the callers can't throw.
    if (entry && entry->index() == none.index()) return *entry;
    if (entry || !theme) CustomLogger::LogError("Theme", fmt::format("Invalid currentTheme {}", theme ? "Theme" : ""));
    return none;
}

}
