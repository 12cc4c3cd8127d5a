/*
 * Plugs battle events into the generic prefetch list through one override that picks an event's
 * pictures.
 */
#pragma once

#include "game/core/images/IPreFetchImageUrlListCreator.h"

namespace gameContent {
struct BattleEvent;
}

namespace core {

class BattleEventPreFetchImageUrlListCreator : public IPreFetchImageUrlListCreator<gameContent::BattleEvent> {
protected:
    void AddImagesOf(const gameContent::BattleEvent& event) override;
};

}
