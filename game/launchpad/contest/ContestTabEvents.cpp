/*
 * Folds and unfolds one band. Fold asks each card's event for its status, hides the past ones,
 * fades the rest in or out and turns the header's arrow, whose angle IsOpen reads back at the next
 * click.
 */
#include "game/launchpad/contest/ContestTabEvents.h"

#include "game/launchpad/effects/PlayTransparentEffect.h"
#include "game/ui/OptionalParts.h"

namespace launchpad {

using enum gameContent::EventDisplayStatus;

namespace {

constexpr double TurnSeconds = 0.5;

void FadeCard(SceneObject& card, bool show) {
    auto fade = card.Get<PlayTransparentEffect>();
    // A card to be shown must be active before its transition; one to be hidden stays active for
    // it, and goes at once only if it has no effect.
    if (show || !fade) card.SetActive(show);
    if (fade) fade->PlayTransition(show);
}

// The arrow's angle is the band's state, so it ends at exactly its value.
void TurnArrow(Ref<Image> arrow, Ref<Button> button, float to) {
    if (!arrow) return;
    auto turn = [arrow](float angle) { arrow->Place().SetLocalEuler({0, 0, angle}); };
    // No clicks while turning: a halfway angle isn't 0 and would count as open.
    SetInteractable(button, false);
    Tween::Kill(arrow);
    Tween::Value(arrow->Place().LocalEuler().z, to, TurnSeconds, turn).Target(arrow).OnComplete([turn, to, button] {
        turn(to);
        SetInteractable(button, true);
    });
}

}

void ContestTabEvents::Fold(bool collapse) const {
    std::vector<Ref<ContestTabEvent>> offered;
    for (const auto& card : Cards()) {
        auto status = card->eventData->GetEventStatus();
        if (status == concluded || status == notToDisplay) card->Owner().SetActive(false);
        if (status == beforeStart || status == live) offered.push_back(card);
    }
    auto stays = [](const Ref<ContestTabEvent>& card) { return card->eventData->showOnCollapse; };
    // Of three live cards with none marked to stay, collapsing leaves the first; if the second is
    // marked, only that one is left.
    bool keepsFirst = std::ranges::none_of(offered, stays);
    for (const auto& card : offered)
        FadeCard(card->Owner(), !collapse || stays(card) || (keepsFirst && card == offered.front()));
    TurnArrow(buttonImage, button, collapse ? 0 : 180);
    // No button where folding would change nothing: with one card or none, or when all of them
    // stay.
    SetVisible(button, offered.size() > 1 && !std::ranges::all_of(offered, stays));
}

}
