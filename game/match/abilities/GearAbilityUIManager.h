#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/HorizontalLayout.h"
#include "game/character/GearAbilityIconMap.h"
#include "game/match/abilities/GearAbilityUIButton.h"
#include "game/match/scene/SceneParts.h"

namespace gear {
class GearAbilityManager;
}

namespace match {

class BallStatus;
class GameInstance;

/// The gear abilities of the local player in a match: it sets up their buttons, lets a tapped one work and end, holds
/// what runs between two points, and shows what the other side uses.
class GearAbilityUIManager : public engine::Component, public IGearAbilityUi {
public:
    using Button = engine::Ref<GearAbilityUIButton>;
    using StatMods = GearAbilityUIButton::StatMods;

    // Set by the scene: one of each for every gear slot.

    std::vector<Button> abilityButtons, passiveIcons;
    engine::Ref<engine::HorizontalLayout> activeBtnHolder;
    std::shared_ptr<const character::GearAbilityIconMap> gearAbilityIconMap;
    /// The match's own unless the scene sets one.
    engine::Ref<gear::GearAbilityManager> gearAbilityMgr;

    enum class AbilityType { Curse, Serve, Movement, Shot };
    /// By the first kind that any of the stats belongs to: movement, then shots, else serves.
    static AbilityType DetermineAbilityType(const std::vector<gear::StatModifiers>& stats);

    /// A button that passed its click on, and whom its ability targets.
    engine::Event<Button, const std::string&> OnActiveAbilityButtonClicked;

    /// Any other target, also in other case, is the opponent.
    static bool IsPlayer(const std::string& target) { return target == "PLAYER"; }
    /// Null without a match.
    static engine::Ref<GameInstance> Match();
    static BallStatus* theBall();

    void InitializeGearHUD() override;
    /// Also true for buttons whose slot is empty, once the others are set up.
    bool AllButtonsInitialized() const override { return isSetUp_; }
    void DisableUninitializedButtons(bool forceDisable);

    // An activation.

    void OnAbilityButtonClicked(GearAbilityUIButton& button);
    void StopAbilityQueue() { queuedAbilityBtn_ = nullptr; }
    void OnAbilityDurationEnd(const StatMods& mods, const std::string& target, const gear::GearAbilities& ability);
    /// The other side's ability works already; this shows it.
    void ShowOpponentAbility(const gear::GearStatModHolder& ability, const std::string& target) override;

    // Between two points.

    void ResetButtonsAndStats(bool wonPoint, bool endGame) override;
    /// Goes on when the ball is in play again.
    void TrackActiveDurationButtons(Button button);

    void OnDestroyed() override { StopAllRoutines(); }

private:
    static bool IsPracticeOrBullseye();
    engine::Routine InitializeButtons();
    void SetUpButton(const gear::GearModelInfoData& gear, const std::vector<gear::GearStatModHolder>& holders);
    void ApplyStatMods(const StatMods& mods, const std::string& target, const gear::GearAbilities& ability);
    void Feed(const StatMods& mods, const std::string& target) const;
    void ResetActiveGearStats();
    void SaveActivatedGearUsageStats(bool wonPoint);
    engine::Routine AllowButtonsToBeClicked();
    engine::Routine StartActiveAbilityDurationsFromLastPoint();

    bool isSetUp_ = false;
    /// Its click is being carried out.
    Button queuedAbilityBtn_;
    std::vector<Button> activeDurationAbilityButtons_;
    /// Of the buttons that can be activated, in this point.
    engine::OrderedMap<Button, int> usageCount_;
};

}
