#pragma once

#include <vector>

#include "engine/sound/AudioSource.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/ScrollView.h"
#include "game/character/ItemList.h"
#include "game/character/model/CharacterItem.h"
#include "game/match/scene/SceneParts.h"

namespace match {

class Launcher;

/// The menu of the match harness: the champs, the match servers, and a button for each way to play.
class CharacterSelector : public Component, public IHarnessMenu {
public:
    Ref<AudioSource> selectCharacterSfx, pressButtonSfx;
    /// What `Show` hides.
    Ref<SceneObject> uiHolder;
    /// May be absent.
    Ref<Dropdown> serverSelectorDropdown;
    /// Copied for each champ.
    Ref<character::CharacterItem> characterItem;
    Ref<ScrollView> charactersScroller;
    Ref<SceneObject> playButtons;
    Ref<Launcher> networkLauncher;
    std::string trajectoryScene;

    /// Null before the first choice.
    character::Item selectedCharacterModelData;
    Ref<character::CharacterItem> selectedCharacter;
    std::vector<Ref<character::CharacterItem>> characterItems;

    /// A practice or a lesson is over.
    Event<> OnPracticeComplete;

    /// Hides the menu a moment later, whatever it is told: only the harness scene opens it.
    void Show(bool show, bool stopMusic) override;
    void HandleMatchStart() { Show(false, false); }

    /// Lists the champs as soon as there are any.
    void Initialize() { StartRoutine(ListChamps()); }
    void OnServerSelected(int serverIndex);
    void SelectCharacter(const character::Item& characterModelData, bool playSound);
    void GoToCharacter(const Ref<character::CharacterItem>& character, bool animate);
    /// How far a bar is filled, from 0 to 1.
    static void SetStatFill(const Ref<Rect>& statRect, float value);

    // For the buttons.

    void Play();
    void PlayBot();
    void Practice();
    void FTUE();
    void Bullseye();
    void TrajectoryPlayground();

    void OnCreated() override { Show(false, false); }

private:
    Routine ListChamps();
    Routine HideMenu();
    void AddChamp(const character::Item& champ);
    void PracticeComplete();
};

}
