#pragma once

#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "game/match/hud/PowerUpFeed_Entry.h"

namespace match {

/// Lists what gear changes on one side. New entries slide in on top, one at a time and in any order.
class PowerUpFeed : public engine::Component {
public:
    struct PowerUpEntryData {
        std::string entryText, pointsText;
        bool isCurse = false;
    };

    // Set by the scene.

    engine::Ref<engine::SceneObject> powerUpParent;
    /// Addresses of a `PowerUpFeed_Entry`.
    std::string powerUpFeedEntryTemplate, powerUpFeedCurseEntryTemplate;
    float entrySpacing = 5;
    float powerUpEntryDuration = 3, powerUpEntryFadeOutDuration = 0.5f;
    float entryAnimationDuration = 0.5f, entryAnimationDownDuration = 0.25f;
    bool animateFromRight = false;
    engine::Curve powerUpAnimationCurve = engine::Curve::Line(0, 0, 1, 1);
    float minTimeBetweenEntries = 1, maxTimeBetweenEntries = 3;

    /// They wait to be shown.
    std::vector<PowerUpEntryData> PowerUpEntries;

    void AddPowerUpEntry(const std::string& name, const std::string& points, bool isCurse);
    void OnStart() override { StartRoutine(AddEntries()); }

private:
    engine::Routine AddEntries();
    void AnimateEntry(const engine::Ref<PowerUpFeed_Entry>& entry) const;
    void UpdatePowerUpEntryPositions();

    /// What is shown, newest first.
    std::vector<engine::Ref<PowerUpFeed_Entry>> powerUpEntries_;
};

}
