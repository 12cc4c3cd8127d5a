#pragma once

#include "engine/ui/ScrollView.h"
#include "game/challenges/screens/cards/QuestSection.h"
#include "game/ui/badges/INotification.h"
#include "game/ui/tabs/ITabInfoChanger.h"

namespace challenges {

/// The page of one quest tab: a banner, and the cards in their sections. What can be claimed comes first, what is
/// done last. It is inactive and empty while its tab isn't open.
class QuestUiView : public Component, public launchpad::ITabInfo, public launchpad::INotification {
public:
    /// Some page has been laid out anew.
    static inline Global<Event<>> doScrollEvent;

    Ref<ChallengeCardView> questCardView;
    Ref<QuestSection> questSectionTemplate;
    Ref<SceneObject> contentTransform;
    Ref<ScrollView> questScrollRect;
    Ref<Image> questBanner;
    /// Shown while no card is.
    Ref<SceneObject> emptyNote;
    /// Left above the card that is scrolled to.
    float yOffset = 120;

    std::optional<gameContent::ChallengesPlacement> questPlacement;
    /// As they were made, and as they stand. Only the seasonal page has cards of sections in the second, and only
    /// those.
    std::vector<Ref<ChallengeCardView>> QuestCardViewList, QuestCardViewArrangedList;
    std::vector<Ref<QuestSection>> QuestSectionList;

    virtual QuestTab Tab() const = 0;
    virtual bool QuestLocked() const = 0;
    virtual std::string GetTooltipText() const = 0;

    void SetPlacementData();
    virtual void Initialize();
    void Reset() override;
    void ScrollQuests(int cardIndex, const std::function<void()>& onScrollComplete = nullptr);

    void OnEnabled() override;
    void OnLateFrame() override;

protected:
    /// The event whose placements count; may be null.
    virtual std::shared_ptr<gameContent::ChallengeDataEvent> PlacingEvent() const;
    virtual void OnCardCreated(ChallengeCardView&) {}
    /// The remote sentence of that key, about a level of the player's record.
    static std::string UnlockText(const char* key, int32_t UserChallengesResponseData::* level);

private:
    void SetQuestBanner();
    void CreateSections();
    void DestroySections();
    Ref<QuestSection> SectionOf(const Quest& quest) const;
    void CreateQuestCard(Quest quest);
    void ArrangeSectionBasedOnPriority();
    void SetCardIndex();
    void OnQuestStateChange(QuestCardState state, const Ref<QuestSection>& section);
    Routine RefreshLayout();

    std::vector<Subscription> cardStates_;
    TweenHandle scrolling_;
};

}
