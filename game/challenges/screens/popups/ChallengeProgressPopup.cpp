/*
 * Lists the season's totals, one row for each kind of reward, and leads on to the popup that
 * explains quests. Initialize takes the season and the player's record from the coordinator, lets
 * ChallengeProgressData add them up and clones a row for each total. The rows live until the next
 * Initialize or CleanUp.
 */
#include "game/challenges/screens/popups/ChallengeProgressPopup.h"

#include "engine/scene/Clone.h"
#include "game/challenges/bi/ChallengeBi.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/popups/ChallengeProgressView.h"
#include "game/ui/build/Build.h"

namespace challenges {

Ref<ChallengeProgressPopup> ChallengeProgressPopup::Make(SceneObject& screen) {
    PopupCard card = MakeCardOn(screen, "SeasonRewards", {.title = "Season rewards"});
    Write(card.body, "What you have collected so far", Small + 2, Tone::Dim());
    return card.root.Add<ChallengeProgressPopup>([&](ChallengeProgressPopup& popup) {
        popup.popupAnimator = Animate(card);
        popup.m_contentHolder = &List(FixSize(Column(card.body), {-1, 400}), {.gap = 20});
        // The template stands in the same holder as its clones but isn't in addedEntries_, so
        // DestroyRows leaves it alone.
        popup.m_progressView = ChallengeProgressView::Make(*popup.m_contentHolder);
        // It belongs to the screen and not to this card, because this popup is already inactive
        // when the other opens.
        popup.challengeInfoPopup = ChallengeInfoPopup::Make(screen);
        Share(Tappable(card.buttons, "Close", Tone::Quiet()))->onClick.Add(&popup, &ChallengeProgressPopup::hideMe);
        Share(Tappable(card.buttons, "How it works"))->onClick.Add(&popup, &ChallengeProgressPopup::next);
    });
}

void ChallengeProgressPopup::Initialize() {
    auto seasons = ChallengeFlowCoordinator::Instance();
    auto season = seasons->GetCurrentActiveChallengeData();
    if (!season) return;
    DestroyRows();
    auto progress = seasons->currentUserChallengeData;
    // A player without a record gets an empty one, so the totals still appear, with nothing
    // collected.
    for (const auto& total :
         ChallengeProgressData::OfSeason(*season, progress ? *progress : UserChallengesResponseData())) {
        Ref<ChallengeProgressView> row = Clone(m_progressView, m_contentHolder);
        row->Initialize(total);
        addedEntries_.push_back(&row->Owner());
    }
    Owner().SetActive(true);
    ChallengeBi().SendChallengeBi("popup", "milestone_info_popup");
}

// The info popup opens only after this one has faded out and cleaned up. While this one is already
// closing, the call does nothing.
void ChallengeProgressPopup::next() { Close(WhileAlive(challengeInfoPopup, &ChallengeInfoPopup::Initialize)); }

void ChallengeProgressPopup::DestroyRows() {
    for (const auto& row : std::exchange(addedEntries_, {})) Destroy(row);
}

void ChallengeProgressPopup::CleanUp() {
    DestroyRows();
    ChallengePopup::CleanUp();
}

}
