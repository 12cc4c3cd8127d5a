#pragma once
// What a result needs of the champ screens.

#include <functional>
#include <string>

#include "engine/event/Event.h"
#include "game/character/ItemFees.h"
#include "game/character/ItemList.h"
#include "game/gameContent/data/LootBoxType.h"

namespace battle {

class BattleSession;
class GameResultScreenPanel;
class ResultViewModelBase;

/// The bar of a champ's tier.
class ICharacterLevelInfoView {
public:
    Event<> OnCharacterXpProgressCompleted, OnCharacterMaxTierComplete;

    virtual ~ICharacterLevelInfoView() = default;
    virtual void Initialize(const character::Item& champ) = 0;
    virtual void Show(const character::Item& champ, bool animateIn, bool snapToProgress) = 0;
    virtual void Hide(bool animateOut) = 0;
    virtual bool IsProgressFull() const = 0;
    virtual bool IsStartingProgressFull() const = 0;
    virtual void SetLevelProgressButtonInteractability(bool interactable, std::function<void()> onClick) = 0;
};

/// The offer of a champ's next grade.
class ICharacterUpgradeInfoView {
public:
    /// With whether the champ was upgraded.
    static inline Global<Event<bool>> OnUpgradeFlowComplete;

    virtual ~ICharacterUpgradeInfoView() = default;
    virtual void Initialize(const character::Item& champ, std::shared_ptr<ResultViewModelBase> resultViewModel) = 0;
    virtual void Show(const character::Item& champ, const std::string& triggerSource, bool animateIn) = 0;
    virtual void Hide(bool animateOut) = 0;
    virtual bool IsDisplayed() const = 0;
    virtual bool UpgradeAvailable() const = 0;
    virtual void SetUpgradeButtonConfettiVisibility(bool show) = 0;
    /// The lobby shows the upgraded champ: what still asks for his upgrade may go.
    virtual void OnCharacterUpgradeSuccessful() {}
    /// The callback gets the box that was tapped, and the trigger.
    virtual void ShowAutoUpgradeRewards(character::ItemFees::Fee rewards,
                                        std::function<void(rewards::LootBoxType, const std::string&)> onLootBoxTap) = 0;
};

/// The champ screens listen: they have the popup and the analytics events.
struct ChampProgressNews {
    /// A result has room for the bar of the champ's tier, and beside it the offer of his next grade.
    static inline Global<Event<GameResultScreenPanel&, SceneObject&>> OnTierSectionWanted;
    /// The bar was tapped, for the other ways to earn champ points.
    static inline Global<Event<>> OnEarnMorePopupWanted;
    /// The same, with the trigger.
    static inline Global<Event<const std::string&, const BattleSession&, const character::Item&>> OnXPBarClick;
    /// A loot box among the rewards of an upgrade was tapped; with the trigger.
    static inline Global<Event<rewards::LootBoxType, const std::string&, const BattleSession&, const character::Item&>>
        OnUpgradeLootBoxClick;
};

}
