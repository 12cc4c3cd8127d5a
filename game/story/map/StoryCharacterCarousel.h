#pragma once

#include "engine/physics/ITapped.h"
#include "game/character/carousel/CarouselItem.h"
#include "game/story/map/MissionNodeState.h"

namespace story {

/// Lets the champ on a node of the map be tapped. His `ChampWindow` hands on only the taps that no widget above it
/// took.
class StoryCharacterCarousel : public character::CarouselItem, public ITapped {
public:
    int nodeIndex = 0;
    MissionNodeState nodeState = MissionNodeState::Locked;

    void SetNodeIndex(int index) { nodeIndex = index; }
    void SetCurrentState(MissionNodeState state) { nodeState = state; }
    void CharacterTapped() {
        if (nodeState == MissionNodeState::Unlocked) CarouselItem::OnTapped(std::to_string(nodeIndex));
    }

    std::string GetDisplayName() const override { return ""; }
    void Initialize(const std::shared_ptr<character::ItemViewModel>&) override {}
    void Activate() override {}
    void SetActive() override {}
    void Deactivate() override {}

private:
    void OnTapped() override { CharacterTapped(); }
};

}
