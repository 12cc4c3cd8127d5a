/*
 * Covers the screen with loading dots while a solo match loads, and replaces them with a refusal
 * when the load model reports failure. Show() hooks OnMatchFailed() into the model and Hide()
 * unhooks it and lets the model go, so Init() has to hand over a model before each showing that
 * should hear of a failure. After a refusal a delayed call leaves the panel and then tells the
 * model.
 */
#include "game/battle/spare/SinglePlayGameTransitionScreen.h"

#include "engine/routine/Calls.h"
#include "game/battle/flow/FlowPanels.h"
#include "game/battle/flow/SinglePlayViewLoadModel.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace battle {

namespace {

constexpr double SecondsUntilClose = 5;

void FillScreen(SinglePlayGameTransitionScreen& screen, Page& page) {
    screen.isPersistent = true;
    screen.isBackAllowed = false;
    Spacer(page.body);
    SceneObject& middle = Column(page.body, {.gap = 24, .align = Align::Center});
    Icon(Centered(middle), "target", 200);
    screen.waiting = &LoadingDots(middle);
    screen.refusal = &Write(middle, "This match can't be started.", Large)->Owner();
    Spacer(page.body);
}

}

void SinglePlayGameTransitionScreen::Register() {
    RegisterPanel<SinglePlayGameTransitionScreen>(PanelType::SinglePlayGameTransitionScreenPanel,
                                                  "panels/single_play_transition", {.order = SortingOrder::Overlay},
                                                  &FillScreen);
}

void SinglePlayGameTransitionScreen::Show() {
    Panel::Show();
    if (singlePlayViewLoad) singlePlayViewLoad->matchFailed = WhileAlive(this, [this] { OnMatchFailed(); });
    SetVisible(waiting, true);
    SetVisible(refusal, false);
    Owner().SetActive(true);
}

void SinglePlayGameTransitionScreen::Hide() {
    Panel::Hide();
    if (auto model = std::exchange(singlePlayViewLoad, nullptr)) model->matchFailed = nullptr;
    Owner().SetActive(false);
}

void SinglePlayGameTransitionScreen::OnMatchFailed() {
    SetVisible(waiting, false);
    SetVisible(refusal, true);
    // Model and type are copied into the call, because Hide() empties singlePlayViewLoad and
    // CloseClicked() is still due after the panel is left.
    StartRoutine(matchCloseRoutine, CallAfter(SecondsUntilClose, [model = singlePlayViewLoad, type = type] {
                     LeavePanel(type);
                     model->CloseClicked();
                 }));
}

}
