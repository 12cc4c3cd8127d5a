/*
 * Declares the player's place that adds champ name and play style to the base entity, using one
 * label for both the style and the search dots.
 */
#pragma once

#include "game/battle/matchmaking/MatchProfileEntity.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace battle::scripts {

/// A player's place with his champ's name and play style.
class MatchProfileEntity : public battle::MatchProfileEntity {
public:
    // GetPlayStyleSpriteData picks one; the balanced sprite also serves for unknown styles.
    InlineTextSpriteData serverPlayStyleSpriteData, baselinerPlayStyleSpriteData, balancedPlayStyleSpriteData,
        pusherPlayStyleSpriteData;
    Ref<Label> playerChampNameText, playerChampStyleText;

    void UpdatePlayer(const authentication::LeanUser& user) override;
    void SetEmpty() override;

    std::string GetPlayStyleText(const character::CharacterModelInfoData& champ);
    InlineTextSpriteData& GetPlayStyleSpriteData(const std::string& playStyle);

private:
    Routine SearchingOpponent();

    // Runs from SetEmpty until UpdatePlayer stops it.
    Running searchingOpponentCo_;
};

}
