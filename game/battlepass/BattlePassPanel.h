#pragma once

#include "engine/ui/Label.h"
#include "game/ui/panel/Panel.h"

namespace battlepass {

class MilestoneHandler;

/// The screen with the active season's track of milestones.
class BattlePassPanel : public Panel {
public:
    static inline Global<Event<>> OnBattlePassHide;
    /// The screen's lock: off while a claim, the skip popup or the pass's offer runs.
    static inline Global<bool> IsTransitionAllowed{[] { return true; }};

    Ref<MilestoneHandler> milestoneHandler;
    Ref<Label> questButtonText, shopButtonText, eventsButtonText;
    /// A moment after it has become active, or when it is left before that.
    Event<> OnUIReady;

    void Show() override;
    void Hide() override;
    void Initialize();
    /// The shop and the quests decide about toasts by themselves.
    static bool OnBattlePassClosedToastTrigger();

    void OnEnabled() override;

private:
    void AnnounceReady();

    Running readiness_;
    bool owesReady_ = false;
};

}
