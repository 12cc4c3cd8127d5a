#pragma once

#include <array>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace engine {
class Animator;
}

namespace launchpad {

/// Shows what a champ is good at, and makes him the selected one on request.
class CharacterSelector : public Component {
public:
    struct Stat {
        Ref<Label> text;
        /// Its right anchor tells how full the bar is.
        Ref<Rect> fill;
    };
    static constexpr float FullBar = 60;

    Ref<Animator> anim;
    /// The panel, which slides in from the left.
    Ref<SceneObject> uiHolder;
    Ref<SceneObject> confirmButton, selectAndPlayButton;
    Ref<Rect> statsPopupParent;
    /// May be absent.
    Ref<Label> description;
    Stat movement, stamina, power, accuracy, crit;
    float panelSlideDuration = 0.5f;

    /// An event demands a certain champ: the button goes on to play.
    bool IsCharacterFilterRequired = false;
    character::Item SelectedCharacterModelInfoData;
    /// Whether the details open or close, and whether the player wants to play.
    Event<bool, bool> ShowDetails;

    /// As a popup it goes when a finger is outside of it.
    void Initialize(bool isPopup) { hidePopupOnClickOut_ = isPopup; }
    void Show(bool show, bool withAnim);
    void ShowPopup(bool show);
    /// Bars and numbers count up from 0.
    void SetCharacter(const character::Item& champ);
    void SelectCharacter(const character::Item& champ);
    void Confirm() { Choose(false); }
    void SelectAndConfirm() { Choose(true); }

    void OnFrame() override;

private:
    void CountUp(const Stat& stat, float value);
    void Choose(bool play);

    bool hidePopupOnClickOut_ = false;
    bool areCharactersStatsShowing_ = false;
};

}
