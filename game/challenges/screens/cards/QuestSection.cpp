/*
 * Groups quest cards under a title and decides who counts down for them: one timer in the header,
 * or each card on its own. Cards are added first, then InitializeTimer sorts them by the server's
 * clock into over, still to come and live. The states that the shared timer reports go to the live
 * ones through OnAction. Reset forgets the cards but doesn't destroy them.
 */
#include "game/challenges/screens/cards/QuestSection.h"

#include "game/core/time/TimeUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace challenges {

Ref<QuestSection> QuestSection::Make(SceneObject& parent) {
    SceneObject& column = Column(parent, {.gap = 8});
    column.name = "Section";
    column.SetActive(false);
    return column.Add<QuestSection>([&](QuestSection& section) {
        SceneObject& header = Row(column, {.inset = 6});
        section.sectionTitle = Share(WriteLine(header, "", Normal + 4));
        section.sectionTitle->bold = true;
        section.questTimer = QuestTimer::Make(header);
        section.contentTransform = &Column(column, {.gap = 16});
        section.contentTransform->name = HolderName;
    });
}

void QuestSection::SetTitle(const gameContent::ChallengesSections& section) {
    QuestSectionData = section;
    sectionTitle->text = section.sectionDisplayName;
}

void QuestSection::AddCardView(const Ref<ChallengeCardView>& card, QuestTab questTab) {
    questTab_ = questTab;
    challengeCardViews_.push_back(card);
}

void QuestSection::Reset() {
    challengeCardViews_.clear();
    liveCards_.clear();
}

void QuestSection::InitializeTimer() {
    int64_t now = TimeUtility::GetServerTime();
    liveCards_.clear();
    bool showsAny = false;
    for (const auto& card : challengeCardViews_) {
        if (card->GetQuestEndTime() <= now)
            card->UpdateCardUi(QuestCardState::ExpiredState);
        else if (card->GetQuestVisibleTime() > now)
            card->UpdateCardUi(QuestCardState::YetToDisplay);
        else
            liveCards_.push_back(card);
        // Read after the update above, since that may have hidden the card.
        showsAny |= card->Owner().ActiveSelf();
    }
    Owner().SetActive(showsAny);

    bool isShared = SharesCountdown();
    SetVisible(questTimer, isShared);
    if (isShared) {
        // The timer can report before Initialize returns, for instance DisabledState for a quest
        // that is visible but hasn't begun. OnAction then walks liveCards_, so the list must be
        // complete by now.
        questTimer->Initialize(liveCards_.front()->quest, questTab_, WhileAlive(this, &QuestSection::OnAction));
        // Initialize has colored the timer by the first card's quest, which doesn't speak for the
        // others.
        questTimer->UpdateColor(Color());
        return;
    }
    // Cards still to come are included here, though they were left out of liveCards_.
    for (const auto& card : challengeCardViews_)
        if (card->GetQuestEndTime() > now) card->InitializeTimer();
}

bool QuestSection::SharesCountdown() const {
    if (liveCards_.empty()) return false;
    // Daily quests share whatever their own times are, since QuestTimer doesn't read those for
    // this tab.
    if (questTab_ == QuestTab::DailyQuest) return true;
    // Two cards that run from 100 to 500 share a countdown; if one of them ends at 600, they
    // don't. A start of 0 is never shared.
    int64_t start = liveCards_.front()->GetQuestStartTime(), end = liveCards_.front()->GetQuestEndTime();
    return start > 0 && std::ranges::all_of(liveCards_, [&](const auto& card) {
               return card->GetQuestStartTime() == start && card->GetQuestEndTime() == end;
           });
}

/// The countdown says nothing about cards that are over or still to come.
void QuestSection::OnAction(QuestCardState state) {
    for (const auto& card : liveCards_)
        if (card) card->UpdateCardUi(state);
}

}
