/*
 * Adds the background picture of a battle event to the images to fetch ahead.
 */
#include "game/gameContent/images/BattleEventPreFetchImageUrlListCreator.h"

#include "game/gameContent/data/BattleEvent.h"

namespace core {

void BattleEventPreFetchImageUrlListCreator::AddImagesOf(const gameContent::BattleEvent& event) {
    AddAsset(event.backgroundImageUrl);
}

}
