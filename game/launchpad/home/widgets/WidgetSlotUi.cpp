/*
 * Builds a widget's parts and runs what its subclasses share: label, lock, bounce, picture and
 * countdown. Build must come first, as the other methods and the click listener use the parts it
 * makes. Initialize keeps the dto, from which RunAnimation reads what to bounce and how. The end
 * of a countdown arrives at the virtual OnTimerEnded, where a subclass can add its own reaction.
 */
#include "game/launchpad/home/widgets/WidgetSlotUi.h"

#include "engine/text/Strings.h"
#include "engine/ui/Widgets.h"
#include "game/api/AppModule.h"
#include "game/common/images/Pixvane.h"
#include "game/core/time/TimerStatusDisplay.h"
#include "game/ui/build/Build.h"
#include "game/ui/effects/ButtonEffects_JumpStretchSqueeze.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"

namespace launchpad {

namespace {

Ref<ButtonEffects_JumpStretchSqueeze> AddBounce(SceneObject& object) {
    return object.Add<ButtonEffects_JumpStretchSqueeze>([](auto& bounce) { bounce.activeOnStartup = false; });
}

}

void WidgetSlotUi::Build(const std::string& plainPicture) {
    SceneObject& face = FixSize(MakeWidget<Rect>("Face", Owner())->Owner(), {-1, 108});
    picture = Icon(face, plainPicture, 88);
    pictureBounce = AddBounce(Pin(picture->Owner(), {0.5f, 0}, Vec2(88)));
    SceneObject& label =
        Pin(Row(face, {.inset = 2, .color = Tone::Bad(), .align = Align::Center}), {0.5f, 1}, {116, 32}, {0, 8});
    badge = &label;
    badgeText = WriteLine(label, "", Small);
    badgeBounce = AddBounce(label);
    blocker = &Pin(Icon(face, "lock")->Owner(), {1, 0}, Vec2(40));

    Ref<Label> time = WriteLine(Owner(), "", Small, Tone::Gold());
    timerContainer = &time->Owner();
    timer = timerContainer->Add<TimerStatusDisplay>([&](TimerStatusDisplay& display) {
        display.timerStatusText = time;
        display.timerStatusParent = timerContainer;
    });
    button = MakeTappable(Stretch(MakeWidget<Rect>("Button", Owner())->Owner()));
    layouts = {badge, &Owner()};
}

void WidgetSlotUi::Initialize(const WidgetDto& dto) {
    // The order matters: UpdateBlockerVisibility starts the bounce, which reads widgetDto, needs
    // the badge already switched by SetLabel, and starts only on an active part.
    widgetDto = dto;
    SetLabel(dto.label);
    UpdateVisibility(true);
    UpdateBlockerVisibility(false);
}

void WidgetSlotUi::RefreshData() {
    UpdateBlockerVisibility(false);
    RebuildLayouts();
}

void WidgetSlotUi::SetLabel(const std::string& text) {
    badge->SetActive(!text.empty());
    badgeText->text = text;
}

void WidgetSlotUi::UpdateBlockerVisibility(bool isBlocked) {
    blocker->SetActive(isBlocked);
    picture->color = {1, 1, 1, isBlocked ? DISABLED_ALPHA : 1};
    EnableButton(!isBlocked);
    RunAnimation(!isBlocked);
}

// Without a matching name, or with the badge chosen but no label on it, there is nothing to
// bounce. Stopping is asked of an inactive part too, starting only of an active one.
void WidgetSlotUi::RunAnimation(bool run) {
    Ref<ButtonEffects_JumpStretchSqueeze> bounce;
    if (EqualsIgnoreCase(widgetDto.animatedItem, WIDGET_IMAGE)) bounce = pictureBounce;
    if (EqualsIgnoreCase(widgetDto.animatedItem, FOMO_BADGE) && badge->ActiveSelf()) bounce = badgeBounce;
    if (!bounce) return;
    if (!run) return bounce->StopAnimation();
    if (bounce->ActiveAndEnabled())
        bounce->StartAnimation(widgetDto.cooldown.value_or(0), widgetDto.animationIntensity.value_or(0));
}

void WidgetSlotUi::LoadImage(const std::string& name) {
    // With an empty name the picture from Build, or the one loaded last, stays.
    if (picture && !name.empty())
        Pixvane::Get().load(api::AppModule::GetAssetUrl(name)).into(picture).setCached(true).start();
}

void WidgetSlotUi::CountDownTo(int64_t endTime) {
    constexpr int EndingSoonMinutes = 60;
    UpdateTimerVisibility(endTime > 0);
    // The container is switched on just before, since an inactive timer is not set.
    if (endTime < 1 || !timer->ActiveAndEnabled()) return;
    timer->StopTimer();
    timer->UpdateTimerUI(endTime, 0, 0, "Starts in {0}", "{0}", EndingSoonMinutes);
    // Each refresh may come through here again; emptying the listeners first keeps one end from
    // being reported several times.
    timer->OnTimerEnded = {};
    timer->OnTimerEnded.Add(this, &WidgetSlotUi::OnTimerEnded);
}

void WidgetSlotUi::OnTimerEnded() {
    timer->OnTimerEnded.Remove(this, &WidgetSlotUi::OnTimerEnded);
    UpdateTimerVisibility(false);
}

void WidgetSlotUi::RebuildLayouts() { RebuildAtEndOfFrame(*this, layouts); }

}
