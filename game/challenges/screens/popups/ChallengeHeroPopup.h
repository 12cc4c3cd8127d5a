#pragma once

#include "engine/ui/ScrollView.h"
#include "game/challenges/screens/popups/ChallengePopup.h"
#include "game/gameContent/data/ChallengeList.h"

namespace challenges {

class ChallengeWagerView;

/// All levels of a hero quest, with those that are claimed and the one that is next.
class ChallengeHeroPopup : public ChallengePopup {
public:
    Ref<Label> titleLabel, descriptionLabel, keyLabel, valueLabel;
    Ref<Rect> rowHolder, background;
    Ref<ChallengeWagerView> rowTemplate;
    Ref<ScrollView> scrollView;
    int initialHeight = 0, rowHeight = 0;

    static Ref<ChallengeHeroPopup> Make(SceneObject& screen);

    /// With 1 the quest is looked for among today's, else among the season's and the kick-off's. One that isn't found
    /// is shown as it is given, without progress.
    void Initialize(const Text& eventName, const gameContent::ChallengeList& activeChallengeList, int isDailyChallenge);
    void hide() { Close(); }
    void CleanUp() override;

private:
    void DestroyRows();

    std::vector<Ref<ChallengeWagerView>> addedEntries_;
};

}
