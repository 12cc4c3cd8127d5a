#pragma once

#include <string>

#include "game/bi/BiEvent.h"
#include "game/story/bi/StoryBiData.h"

namespace story {

/// What the story's screens tell analytics.
///
///     StoryBi(StoryBi::StoryView).SendMapViewBi(*service.GetStoryBiData());
class StoryBi : public BiEvent {
public:
    /// The names of the events: of map and dialog, and of the brief.
    static constexpr const char *StoryView = "story_mode_view", *Battle = "pvp_battle";
    /// The title of the player's lines.
    static constexpr const char* PlayerChamp = "Player Champ";

    explicit StoryBi(std::string eventName) : BiEvent(std::move(eventName)) {}

    /// The lobby's button.
    void SendPgClickBi();
    void SendMapViewBi(const StoryBiData& biData);
    void SendMapClickBi(const StoryBiData& biData);
    void SendDialogViewBi(const StoryBiData& biData, const Dialogue& dialogue);
    /// With "continue" or "skip".
    void SendDialogClickBi(const StoryBiData& biData, const Dialogue& dialogue, const std::string& ctaName);
    void SendMissionInfoPopupBi(const StoryBiData& biData);
    void SendPlayClickBi(const StoryBiData& biData);
};

}
