/*
 * Shows the levels of one quest as rows cloned from a template, in a card whose height follows
 * their number up to a limit and which scrolls beyond it. Initialize fills the popup anew each
 * time it opens: the texts come from the quest it is given, the rows from the same quest as the
 * tabs list it, because that one carries the player's progress. CleanUp removes the rows before it
 * hides the popup.
 */
#include "game/challenges/screens/popups/ChallengeHeroPopup.h"

#include "engine/scene/Clone.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Widgets.h"
#include "game/challenges/screens/cards/QuestLists.h"
#include "game/challenges/screens/popups/ChallengeWagerView.h"
#include "game/ui/build/Build.h"

namespace challenges {

using namespace gameContent;

namespace {

constexpr int MostRowsWithoutScrolling = 7;

// Tabs are searched in the order given and the first match wins. It returns a copy, as the list
// from QuestsOf lasts only as long as the loop.
std::optional<Quest> Find(const Text& eventName, std::initializer_list<QuestTab> tabs) {
    for (QuestTab tab : tabs)
        for (const Quest& quest : QuestsOf(tab))
            if (quest.data.eventName == eventName) return quest;
    return std::nullopt;
}

}

Ref<ChallengeHeroPopup> ChallengeHeroPopup::Make(SceneObject& screen) {
    constexpr int RowHeight = 72, RowsTop = 270;
    PopupCard card = MakeCardOn(screen, "HeroQuest", {});
    // Initialize sets the card's height itself, and an enabled fitter would overwrite it.
    card.card.Get<ContentSizeFitter>()->SetEnabled(false);
    Grow(card.body);
    return card.root.Add<ChallengeHeroPopup>([&](ChallengeHeroPopup& popup) {
        popup.popupAnimator = Animate(card);
        popup.background = card.card.Get<Rect>();
        popup.rowHeight = RowHeight;
        // 270 + 72 * 19 / 2 = 954. Less the 270 above the rows and the two row heights below them,
        // 540 remain, which is seven and a half rows.
        popup.initialHeight = RowsTop + RowHeight * 19 / 2;
        popup.titleLabel = FixSize(WriteLine(card.body, "", Large + 4), {-1, 56});
        popup.descriptionLabel = FixSize(WriteLine(card.body, "", Small + 2, Tone::Dim()), {-1, 96});
        popup.descriptionLabel->wrapping = true;
        SceneObject& heads = FixSize(Row(card.body), {-1, 36});
        Spacer(heads, 50);
        popup.keyLabel = Share(WriteLine(heads, "", Small, Tone::Gold()));
        popup.valueLabel = FixSize(WriteLine(heads, "Reward", Small, Tone::Gold()), {216, -1});

        SceneObject& rows = List(card.card, {.gap = 0});
        popup.rowHolder = rows.Get<Rect>();
        popup.rowTemplate = ChallengeWagerView::Make(rows, RowHeight);
        popup.scrollView = rows.Parent()->Parent()->GetInParents<ScrollView>();
        Rect& view = *Stretch(popup.scrollView->Owner()).Get<Rect>();
        // With the pivot at the top edge, the view's anchored y equals its top offset of -270.
        // Initialize reads the space above the rows back from it.
        view.pivot = {0.5f, 1};
        view.SetOffsets({36, 2 * RowHeight}, {-36, -RowsTop});
        Share(Tappable(card.buttons, "OK", Tone::Good()))->onClick.Add(&popup, &ChallengeHeroPopup::hide);
    });
}

void ChallengeHeroPopup::Initialize(const Text& eventName, const ChallengeList& activeChallengeList,
                                    int isDailyChallenge) {
    // Otherwise a second Initialize would add its rows below those of the first.
    DestroyRows();
    HeroChallengeData texts = activeChallengeList.heroChallengeData.value_or(HeroChallengeData());
    titleLabel->text = texts.heroChallengeTitle;
    descriptionLabel->text = texts.heroChallengeDescription;
    keyLabel->text = texts.heroChallengeColumnName;
    Owner().SetActive(true);

    auto found = isDailyChallenge == 1 ? Find(eventName, {QuestTab::DailyQuest})
                                       : Find(eventName, {QuestTab::SeasonalQuest, QuestTab::KickOffQuest});
    Quest quest = found.value_or(Quest{activeChallengeList});
    for (int i = 0; const ChallengeLevelsList& level : quest.data.challengeLevelsList) {
        addedEntries_.push_back(Clone(rowTemplate, &rowHolder->Owner()));
        // With 2 claimed levels, rows 0 and 1 are claimed and row 2 is next. Once the last level
        // is claimed, no row is next.
        addedEntries_.back()->Initialize(level, activeChallengeList.challengeKey.value_or(ChallengeKey()),
                                         i < quest.ClaimedLevels(), i == quest.ClaimedLevels());
        ++i;
    }
    // The popup is reused, so it may still be scrolled from the last time.
    scrollView->content->anchoredPosition.y = 0;
    scrollView->vertical = quest.LevelCount() > MostRowsWithoutScrolling;
    int rowsTop = static_cast<int>(std::abs(scrollView->GetRect().anchoredPosition.y));
    // Four levels give 270 + 72 * (4 + 2) = 702 and seven give 918. From eight on, the height
    // stays at 954 and the list scrolls.
    background->sizeDelta.y =
        static_cast<float>(scrollView->vertical ? initialHeight : rowsTop + rowHeight * (quest.LevelCount() + 2));
}

void ChallengeHeroPopup::DestroyRows() {
    for (const auto& row : std::exchange(addedEntries_, {}))
        if (row) Destroy(&row->Owner());
}

void ChallengeHeroPopup::CleanUp() {
    DestroyRows();
    ChallengePopup::CleanUp();
}

}
