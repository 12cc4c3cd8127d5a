#pragma once

#include "engine/ui/ScrollView.h"
#include "game/gameContent/data/GameModes.h"
#include "game/tournament/prizes/PrizeTable.h"
#include "game/tournament/prizes/TournamentLobbyPrizePoolInfoPopup.h"

namespace tournament {

/// The prizes on the screen before a tournament. More than three rows scroll.
class TournamentLobbyPrizePoolInfo : public Component, public PrizeTable {
public:
    struct ScrollOverlayColor {
        gameContent::EventSelectModeType modeType{};
        Color color;
    };

    Ref<Button> infoButton;
    Ref<ScrollView> rewardScrollView;
    Ref<SceneObject> upperScrollOverlay;
    Ref<Image> lowerScrollOverlay;
    std::vector<ScrollOverlayColor> lowerScrollOverlayColors;
    Ref<TournamentLobbyPrizePoolInfoPopup> prizePoolInfoPopup;

    /// A card in the column, some 410 high. Its popup is put on `screen`, which must fill the screen.
    static Ref<TournamentLobbyPrizePoolInfo> Make(SceneObject& column, SceneObject& screen);

    void Initialize(std::shared_ptr<const gameContent::BattleEvent> event);
    void Reset();

private:
    void InitializeScrollView();
    Color LowerOverlayColor() const;
    void OnInfoClicked();

    std::shared_ptr<const gameContent::BattleEvent> battleEvent;
};

}
