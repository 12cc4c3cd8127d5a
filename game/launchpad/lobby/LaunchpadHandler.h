#pragma once

#include <functional>
#include <memory>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/gameContent/events/EventModeSelectHooks.h"

namespace character {
struct CharacterModelInfoData;
class CharacterSpawner;
}

namespace launchpad {

/// Keeps the champ that the player plays with: shows him in the lobby, writes him into the user's match data, checks
/// him against an event's locks and opens his screen. It stands on the lobby's own object.
class LaunchpadHandler : public Component {
public:
    using Champ = std::shared_ptr<character::CharacterModelInfoData>;
    using Chosen = EventModeSelectHooks::Chosen;
    using Action = std::function<void()>;
    /// Gets whether the player went back.
    using OnHide = std::function<void(bool)>;

    static inline Global<Ref<LaunchpadHandler>> Instance;

    Ref<character::CharacterSpawner> characterScroller;
    Champ currentCharacterSelected;

    /// Another one than before.
    Event<const Champ&> OnCharacterSelected;
    Event<> OnCharacterInfoPanelShow;
    /// The page to open, and whether the player went back.
    Event<UiPage, bool> OnCharacterInfoPanelHide;
    /// The champ was tapped, and the app has no screen for him.
    Event<> OnChampSelectorWanted;

    // The champs' stage.

    void Show();
    void ShowCharacter(bool enable);
    void Hide();

    void UpdateActiveChampCustomData();
    /// While the champs load it says no without calling back.
    bool VerifySelectedCharacterAttribute(Chosen data, const Action& onConditionNotMet);
    bool VerifySelectedGearAttribute(Chosen data, const Action& onConditionNotMet);

    // The champ's screen. Nothing happens while it is open, or when the app has none.

    void ShowCharacterInfoPanel(UiPage page, std::shared_ptr<gameContent::BattleEvent> battleEvent, OnHide onHide,
                                Action onComplete, bool ignoreLoader, bool hidePrevPanel);
    void OnCharacterTapped();
    void ShowUnFilteredCharacterInfoPanel(UiPage page, const Action& onComplete, const OnHide& onHide,
                                          bool hidePrevPanel);
    void ShowGearFilteredCharacterInfoPanel(UiPage page, Chosen data, const OnHide& onHide, const Action& onShow);
    void ShowChampFilteredCharacterInfoPanel(UiPage page, Chosen data, const OnHide& onHide, const Action& onShow);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void HandleCharacterSelectionUpdate(const Champ& champ, bool showCharacterDetails, bool prevCharacterSold);
    void HandleCharacterInfoPanelHide(UiPage page, bool onBack);
    void GiveUpCharacterInfoPanel();
    void ShowBars(bool show);
    void OnUserRegistered(bool success);

    bool isStageWanted_ = true;
    bool isCharacterInfoPanelShown_ = false;
};

}
