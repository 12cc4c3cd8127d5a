#pragma once

#include "engine/physics/ITapped.h"
#include "game/character/CharacterAnimState.h"
#include "game/character/CharacterViewModel.h"
#include "game/character/carousel/CarouselItem.h"

namespace character {

/// A champ's model as an item of the carousel.
class CharacterCarouselItem : public CarouselItem, public ITapped {
public:
    SpawnedChamp CharacterItemData;

    std::string GetDisplayName() const override;
    void Initialize(const std::shared_ptr<ItemViewModel>& viewModel) override;
    /// Plays what the champ's record says it is doing.
    void Highlight(bool playAnimation, bool initialSnap) override;
    void Activate() override { Play(CharacterAnimState::WAKE_UP); }
    void SetActive() override { Play(CharacterAnimState::READY_TO_PLAY); }
    void Deactivate() override { Play(CharacterAnimState::INACTIVE); }

    /// Ignored through a widget.
    void CharacterTapped();
    static bool IsPointerOverUIObject();

    void OnFrame() override;

private:
    void OnTapped() override { CharacterTapped(); }
    void Play(CharacterAnimState state);

    /// A widget that the tap closes is no longer under the finger when that lifts.
    bool wasPressedOverUi_ = false;
};

}
