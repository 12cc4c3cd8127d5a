/*
 * Builds a fixed popup of three steps, each a picture beside a text, with a button that closes it
 * through the base class. The content is complete after Make, so opening it only means activating
 * it, and closing needs no clean-up of its own.
 */
#include "game/challenges/screens/popups/ChallengeInfoPopup.h"

#include "game/ui/build/Build.h"

namespace challenges {

Ref<ChallengeInfoPopup> ChallengeInfoPopup::Make(SceneObject& screen) {
    constexpr std::pair<const char*, const char*> Steps[] = {
        {"target", "Play matches to finish quests. Each day brings new ones."},
        {"trophy", "Claim a finished quest for its rewards and season points."},
        {"gift", "Points take you to the season's milestones, and each has a reward of its own."}};
    PopupCard card = MakeCardOn(screen, "QuestInfo", {.title = "How quests work"});
    for (auto [picture, text] : Steps) {
        SceneObject& row = Row(card.body, {.gap = 20});
        Icon(row, picture, 72);
        Share(Write(row, text));
    }
    return card.root.Add<ChallengeInfoPopup>([&](ChallengeInfoPopup& popup) {
        popup.popupAnimator = Animate(card);
        Share(Tappable(card.buttons, "Got it", Tone::Good()))->onClick.Add(&popup, &ChallengeInfoPopup::hideMe);
    });
}

}
