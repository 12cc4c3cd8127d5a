#pragma once

#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Presents the season's banner on the home page, once the season is open to the player.
class FueSeasonUnlocked : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_season_unlocked";

    Ref<Rect> seasonDetailsButton;

    FueSeasonUnlocked() : LobbyStep(StepName, {.page = UiPage::Playground}) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override { return seasonDetailsButton; }
    /// Between two seasons it has other words.
    std::string Describe(const std::string& description) override;
};

}
