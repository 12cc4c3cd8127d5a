/*
 * Lists an event's requirements in a fixed set of text rows that are refilled for each event.
 * Initialize has the event set up its locks, copies them into rows and shows as many widgets as
 * needed. IsRequirementMet judges by those copies, whereas AllRequirementsMet asks the hooks about
 * the selected champ and gear. GetPreTourneyRequirementBiData hands the same rows on as plain
 * data.
 */
#include "game/tournament/requirements/EventRequirementsView.h"

#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace launchpad {

namespace {

constexpr const char* REQUIREMENTS = "Requirements";
constexpr const char* NO_REQUIREMENTS = "Requirements: \n<color=#000000>None";

}

Ref<EventRequirementsView> EventRequirementsView::Make(SceneObject& parent, bool withTitle) {
    SceneObject& block = Column(parent, {.gap = 4});
    block.name = "Requirements";
    return block.Add<EventRequirementsView>([&](EventRequirementsView& view) {
        // The root is the view's own object, so hiding an empty list hides the whole view.
        view.requirementsRoot = &block;
        if (withTitle) {
            view.titleText = Write(block, REQUIREMENTS, Small, Tone::Dim());
            view.titleLine = &Divider(block);
        }
        // The namespace is spelled out because the view has a method of the same name, which hides
        // the class here.
        for (int i = 0; i < launchpad::EventRequirements::MAX_REQUIREMENTS_ALLOWED; ++i)
            view.requirementTexts.push_back(EventRequirementText::Make(block));
    });
}

void EventRequirementsView::Initialize(const EventModeSelectData& eventModeSelectData) {
    // Must come before the rows are built, since they copy the state of the locks at that moment.
    eventModeSelectData.CurrentBattleEvent->InitLockCondition();
    eventRequirements_ = launchpad::EventRequirements(eventModeSelectData);
    int count = TotalRequirementsCount();
    SetText(titleText, count > 0 ? REQUIREMENTS : NO_REQUIREMENTS);
    SetVisible(titleLine, count > 0);
    if (hideEmptyRequirements) requirementsRoot->SetActive(count > 0);
    // Runs over the widgets and not the rows: with two requirements the third widget is hidden, so
    // no text of an earlier event remains. Rows beyond the last widget would not be shown.
    for (int i = 0; i < std::ssize(requirementTexts); ++i) {
        requirementTexts[i]->SetVisible(i < count);
        if (i >= count) continue;
        const auto& row = eventRequirements_.GetRequirementAt(i);
        requirementTexts[i]->Initialize(row.Text, row.Unlocked);
    }
}

bool EventRequirementsView::AllRequirementsMet(const std::shared_ptr<EventModeSelectData>& data) const {
    // With hideEmptyRequirements on, an event without rows has switched the root off, so it passes
    // here without asking the hooks.
    if (!requirementsRoot->ActiveSelf()) return true;
    auto champSuits = (*EventModeSelectHooks::VerifySelectedCharacter)(data, nullptr);
    // Asked even when the champ has already failed, so both checks run each time.
    auto gearSuits = (*EventModeSelectHooks::VerifySelectedGear)(data, nullptr);
    return champSuits == true && gearSuits == true;
}

EventRequirementsView::BiData EventRequirementsView::GetPreTourneyRequirementBiData() const {
    BiData rows;
    for (int i = 0; i < TotalRequirementsCount(); ++i) {
        const auto& row = eventRequirements_.GetRequirementAt(i);
        rows.push_back({row.Text, row.Unlocked});
    }
    return rows;
}

}
