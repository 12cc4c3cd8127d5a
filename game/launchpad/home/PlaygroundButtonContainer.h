#pragma once

#include <optional>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Other names for the home page's buttons, from the remote settings.
struct ButtonDisplayName {
    struct DisplayConfig {
        Text DisplayName;
    };
    std::optional<DisplayConfig> QuickPlay, Event, Quest;
};
RECORD(ButtonDisplayName::DisplayConfig, (DisplayName, "display_name"))
RECORD(ButtonDisplayName, (QuickPlay, "quick_play"), (Event, "event"), (Quest, "quest"))

/// Chooses and names the home page's buttons, once, by the remote settings and by whether there is a story.
class PlaygroundButtonContainer : public Component {
public:
    Ref<SceneObject> holder;
    Ref<SceneObject> quickPlayObject, eventObject, playButton, storyModeButton, announcementButton;
    Ref<SceneObject> bottomQuestButton, topQuestButton;
    Ref<Label> questText, eventText, quickPlayText;

    void UpdateButtonDisplayName();
    void UpdateUI(bool isStoryMode);
    void AdjustAnnouncementButtonPosition(bool isStoryMode);
    /// None when the setting is missing or can't be read.
    const std::optional<ButtonDisplayName>& GetButtonDisplayName();

    void OnStart() override;

private:
    std::optional<ButtonDisplayName> buttonDisplayName_;
};

}
