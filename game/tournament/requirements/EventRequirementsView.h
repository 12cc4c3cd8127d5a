#pragma once

#include <vector>

#include "game/tournament/data/PreTourneyRequirementBiData.h"
#include "game/tournament/requirements/EventRequirementText.h"
#include "game/tournament/requirements/EventRequirements.h"

namespace launchpad {

/// The requirements of an event, on its card and on the screen before its match.
class EventRequirementsView : public Component {
public:
    using BiData = std::vector<tournament::PreTourneyRequirementBiData>;

    // These two may be absent.
    Ref<Label> titleText;
    Ref<SceneObject> titleLine;
    Ref<SceneObject> requirementsRoot;
    /// At least three.
    std::vector<Ref<EventRequirementText>> requirementTexts;
    bool hideEmptyRequirements = true;

    /// A column of its own, for a dark ground.
    static Ref<EventRequirementsView> Make(SceneObject& parent, bool withTitle = true);

    /// Shows the locks as they were last checked.
    void Initialize(const EventModeSelectData& eventModeSelectData);
    /// By the rows.
    bool IsRequirementMet() const { return eventRequirements_.AllRequirementsMet(); }
    /// By asking the lobby about champ and gear, unless the block is switched off.
    bool AllRequirementsMet(const std::shared_ptr<EventModeSelectData>& data) const;

    const launchpad::EventRequirements& EventRequirements() const { return eventRequirements_; }
    int TotalRequirementsCount() const { return eventRequirements_.GetCount(); }
    bool HideEmptyRequirements() const { return hideEmptyRequirements; }
    BiData GetPreTourneyRequirementBiData() const;

private:
    launchpad::EventRequirements eventRequirements_;
};

}
