/*
 * Lays a highlight strip under a quest's row and switches it, with the title's color, by two
 * flags. A claimable quest and a completed one look the same: the strip shows and the title turns
 * gold.
 */
#include "game/challenges/screens/cards/QuestBackground.h"

#include "engine/ui/Widgets.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"

namespace challenges {

Ref<QuestBackground> QuestBackground::Make(SceneObject& row, const Ref<Label>& title) {
    SceneObject& strip = Stretch(MakeWidget<Rect>("Highlight", row)->Owner());
    // The strip covers the whole row, so it has to come before its siblings to be drawn under
    // them.
    strip.SetAsFirstSibling();
    strip.SetActive(false);
    return row.Add<QuestBackground>([&](QuestBackground& background) {
        background.questHeaderImage = RoundGround(strip, Tone::Good().WithAlpha(0.35f));
        background.questHeaderImage->catchesTouches = false;
        background.questHeaderText = title;
        background.normalColor = Tone::Text();
        background.completeColor = Tone::Gold();
    });
}

void QuestBackground::EnableHeader(bool enable) { SetVisible(questHeaderImage, enable); }

void QuestBackground::UpdateHeader(bool isClaimable, bool isCompleted) {
    bool isLit = isClaimable || isCompleted;
    EnableHeader(isLit);
    SetColor(questHeaderText, isLit ? completeColor : normalColor);
}

}
