/*
 * Shows one cost of a recruit as an icon, a name and a count, and flies the icon of the pass out
 * of its row and back. A row holds the numbers of its last Initialize and doesn't follow the
 * wallet by itself.
 */
#include "game/inventory/champ/recruit/RecruitmentRequirementView.h"

#include "engine/tween/Tween.h"
#include "game/ui/build/Build.h"
#include "game/ui/theme/CollectionHue.h"

namespace character {

Ref<RecruitmentRequirementView> RecruitmentRequirementView::Make(SceneObject& parent) {
    AreaHue hue(inventory::CollectionHue::Champs);
    SceneObject& row = Row(parent, {.gap = 16, .inset = 12, .color = Tone::Back()});
    return row.Add<RecruitmentRequirementView>([&](RecruitmentRequirementView& view) {
        view.infoCanvasGroup = row.Add<CanvasGroup>();
        view.icon = Icon(row, "", 56);
        view.titleText = Grow(WriteLine(row, "", Normal));
        view.progressText = WriteLine(row, "", Normal);
    });
}

void RecruitmentRequirementView::Initialize(const std::string& requirementId, int current, int required,
                                            bool isEnabled) {
    // The name on the label is also the ID by which the row is reported as missing.
    titleText->text = requirementId_ = requirementId;
    current_ = current;
    required_ = required;
    infoCanvasGroup->alpha = isEnabled ? 1 : DisabledViewAlpha;
    icon->color = isEnabled ? Color(1, 1, 1) : Color(0.5f, 0.5f, 0.5f);
    // Needs the two numbers set above: 3 of 3 is good, 2 of 3 is bad.
    progressText->color = RequirementsMet() ? Tone::Good() : Tone::Bad();
    progressText->text = fmt::format("{} / {}", current, required);
}

void RecruitPassFlight::Play() {
    // Without this, a second Play would take a point on the way for the icon's home.
    Reset();
    home_ = icon->Place().Position();
    lift_.Raise(&icon->Owner());
    flight_ = Tween::Move(icon, target->transform.Position(), Duration).Delay(Delay);
}

void RecruitPassFlight::Reset() {
    flight_.Kill();
    lift_.PutBack();
    // The place is forgotten once used, so that a second Reset can't move the icon to an outdated
    // spot.
    if (home_) icon->Place().SetPosition(*std::exchange(home_, std::nullopt));
}

}
