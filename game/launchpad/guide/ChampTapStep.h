#pragma once

#include "game/fue/steps/LobbyStep.h"

namespace character {
class CharacterSpawner;
}

namespace fue {

/// Base of the steps that lead from the home page to the champ's screen, by a tap on the champ.
class ChampTapStep : public LobbyStep {
public:
    /// Where he is seen.
    Ref<Rect> champSpot;

protected:
    explicit ChampTapStep(const char* name) : LobbyStep(name, {.page = UiPage::Playground}) {}

    Ref<Rect> Target() override { return champSpot; }
    void OnShown() override;
    void OnHidden() override;

private:
    Ref<character::CharacterSpawner> champs_;
};

}
