#pragma once

#include "game/tournament/requirements/EventRequirementsView.h"

namespace tournament {

/// What an event asks of the player, and how many play in it.
class TournamentLobbyRequirementsInfo : public Component {
public:
    Ref<launchpad::EventRequirementsView> eventRequirementsView;
    Ref<Label> numOfPlayersTitleText, playerCountText;

    void Initialize(const std::shared_ptr<launchpad::EventModeSelectData>& data);
    void ShowPlayerCount();

    bool RequirementsMet() const { return requirementsMet_; }
    void SetRequirementStatus(bool met) { requirementsMet_ = met; }
    const launchpad::EventRequirements& EventRequirements() const { return eventRequirementsView->EventRequirements(); }

    /// "12/50"; only the number of places where there are fewer than three.
    static std::string PlayerCountText(const gameContent::BattleEvent& event);

private:
    std::shared_ptr<gameContent::BattleEvent> battleEvent_;
    bool requirementsMet_ = false;
};

}
