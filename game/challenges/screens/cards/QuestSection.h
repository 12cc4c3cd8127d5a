#pragma once

#include "game/challenges/screens/cards/ChallengeCardView.h"
#include "game/gameContent/data/ChallengeDataEvent.h"

namespace challenges {

/// A titled group of quest cards. Those that run together share the countdown beside the title.
class QuestSection : public Component {
public:
    static constexpr const char* HolderName = "SectionQuestHolder";

    Ref<Label> sectionTitle;
    Ref<SceneObject> contentTransform;
    Ref<QuestTimer> questTimer;
    gameContent::ChallengesSections QuestSectionData;

    /// Inactive at first.
    static Ref<QuestSection> Make(SceneObject& parent);

    void SetTitle(const gameContent::ChallengesSections& section);
    void AddCardView(const Ref<ChallengeCardView>& card, QuestTab questTab);
    Ref<SceneObject> GetContentTransform() const { return contentTransform; }
    void Reset();
    /// Also hides the cards that are still to come or over, unless a reward waits on them, and the section if no
    /// others are left.
    void InitializeTimer();
    void OnAction(QuestCardState state);

private:
    bool SharesCountdown() const;

    std::vector<Ref<ChallengeCardView>> challengeCardViews_, liveCards_;
    QuestTab questTab_{};
};

}
