#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/ui/widgets/Lift.h"

namespace engine {
class Animator;
}
namespace gameContent {
struct BattleEvent;
}

namespace tournament {

/// A tournament's card: what it costs, and what all its places win together.
class TournamentsListEntry : public Component {
public:
    using Tournament = std::shared_ptr<gameContent::BattleEvent>;

    Ref<Label> title, playerCount, prizePool, virtualPrizePool, bonusPrize, cost, virtualCost, questionCount;
    Ref<SceneObject> virtualPrizePoolLayout, bonusCash;
    Ref<CanvasGroup> canvasGroup;
    /// Runs while the tutorial points at the card; may be absent.
    Ref<Animator> animator;

    /// Inactive until it is initialised, so it also serves as a template to `Clone`.
    static Ref<TournamentsListEntry> Make(SceneObject& column);

    void Initialize(Tournament event, std::function<void(Tournament)> selected);
    void SelectEvent();
    void SetUIForTutorial(bool shouldEnable);

    void OnStart() override;

private:
    void ShowCost();
    void ShowPrizePool();
    Routine CheckForTutorial();

    Tournament tournamentEvent;
    std::function<void(Tournament)> onSelected;
    bool isRealCashTournament = false;
    Lift highlight_;
};

}
