/*
 * Shows one value of a wheel and reports taps on it to the wheel through the shared context.
 */
#include "game/profile/date/wheel/Cell.h"

#include "engine/ui/list/ListItem.h"

namespace profile::wheel {

void Cell::OnStart() {
    button->onClick.Add(this, &Cell::OnClicked);
    Get<ListItem>()->onMoved.Add(this, &Cell::UpdatePosition);
    UpdatePosition(Get<ListItem>()->Position());
}

void Cell::OnClicked() { context->OnCellClicked(Get<ListItem>()->Index()); }

void Cell::UpdateContent(ItemData itemData) {
    message->text = context->MessageOverride ? context->MessageOverride(itemData.Value) : ToText(itemData.Value);
}

void Cell::UpdatePosition(float position) {
    // Distance from the middle, from 0 to 1: position 0.75 gives 0.5, hence scale 0.85 and alpha
    // 0.65.
    float away = Clamp01(std::abs(position - 0.5f) * 2);
    message->Place().SetLocalScale(Vec3(Lerp(1.0f, 0.7f, away)));
    message->SetAlpha(Lerp(1.0f, 0.3f, away));
}

}
