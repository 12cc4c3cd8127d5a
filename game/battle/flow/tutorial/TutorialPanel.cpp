/*
 * Builds the tutorial panel and keeps it in step with its view model. FillPanel lays out the
 * widgets; Show binds the buttons and then follows one of two sources, the current slide index or
 * the status of a game that teaches itself. Button presses go to the view model, and a change of
 * index comes back through the subscription and redraws the slide. SetViewModel has to come before
 * Show, which uses the model without a check.
 */
#include "game/battle/flow/tutorial/TutorialPanel.h"

#include "game/bi/StrellBiConstants.h"
#include "game/bi/StrellBiIntegration.h"
#include "game/common/images/Pixvane.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace battle {

namespace {

void FillPanel(TutorialPanel& panel, Page& page) {
    panel.isPersistent = true;
    panel.isBackAllowed = false;
    panel.slides = &page.sheet;
    panel.skip = Tappable(page.header, "Skip", Tone::Quiet());
    panel.frame = &Grow(Column(page.body, {.color = Tone::Card()}));
    panel.counter = Write(Column(page.body, {.align = Align::Center}), "", Normal, Tone::Dim());
    panel.previous = Share(Tappable(page.footer, "Back", Tone::Quiet()));
    panel.next = Share(Tappable(page.footer, "Next"));
    panel.done = Share(Tappable(page.footer, "Done", Tone::Good()));
}

void Report(const char* action) {
    StrellBiIntegration::LogCustomEventWithEventName("pvp_tutorial", {{Str0, action}, {Str1, "tutoral_view"}}, {}, {});
}

}

void TutorialPanel::Register() {
    RegisterPanel<TutorialPanel>(PanelType::TutorialPanel, "panels/tutorial",
                                 {.title = "How to play", .order = SortingOrder::Overlay}, &FillPanel);
}

void TutorialPanel::Show() {
    Report(StrellBiConstants::BI_VIEW_OPEN);
    Owner().SetActive(true);
    // Bound on the first Show only: binding again would run each handler twice for one press, and
    // ViewDidLoad would count another view.
    if (!std::exchange(hasLoaded_, true)) {
        previous->onClick.Add(viewModel_, &TutorialViewModel::OnPrevClicked);
        next->onClick.Add(viewModel_, &TutorialViewModel::OnNextClicked);
        skip->onClick.Add(viewModel_, &TutorialViewModel::OnSkipButtonClicked);
        done->onClick.Add(viewModel_, &TutorialViewModel::OnDoneClicked);
        viewModel_->ViewDidLoad();
    }
    const auto& status = viewModel_->InGameTutorialStatus;
    slides->SetActive(!status);
    if (!status) {
        following_ = viewModel_->currentIndex.OnChangedEvent().Add([this](int) { ShowSlide(); });
        // The slide that is already current is drawn directly, as no change of index announces it.
        return ShowSlide();
    }
    following_ = status->OnChangedEvent().Add([this](InGameTutorialStatus now) { OnInGameTutorialStatus(now); });
    if (status->Value() == InGameTutorialStatus::LOADING) LoadingScreen::ShowGenericLoading("Loading...");
}

void TutorialPanel::OnInGameTutorialStatus(InGameTutorialStatus status) {
    if (status == InGameTutorialStatus::TUTORIALLOADED) LoadingScreen::HideGenericLoading();
}

void TutorialPanel::Hide() {
    Report(StrellBiConstants::BI_VIEW_CLOSE);
    following_ = {};
    Owner().SetActive(false);
    PersistentObjectManager::DestroyObject(&Owner());
}

void TutorialPanel::ShowSlide() {
    std::string buttons = viewModel_->GetVisibleButtons();
    // Looks for each word in a list such as "prev, done", which shows those two buttons and hides
    // the others.
    for (auto [button, word] : {std::pair(previous, "prev"), {next, "next"}, {skip, "skip"}, {done, "done"}})
        SetVisible(button, Contains(buttons, word));

    const std::vector<std::string>& urls = viewModel_->ImageUrls();
    size_t index = viewModel_->currentIndex.Value();
    // As a size_t a negative index becomes a huge one, so this stops it too, and an empty list as
    // well.
    if (index >= urls.size()) return;
    counter->text = Fill("{0} / {1}", index + 1, urls.size());
    // On slide 3 of 3 the index is 2, and 3 < 3 leaves the button dead. A lone slide relies on
    // this, for "next" stays visible at index 0.
    next->interactable = index + 1 < urls.size();
    // A new image for each slide: a picture that comes late must not take the place of a later one.
    if (picture_) Destroy(&picture_->Owner());
    picture_ = Cover(*frame, Color{1, 1, 1, 1}, "Slide");
    picture_->preserveAspect = true;
    picture_->SetEnabled(false);
    Pixvane::Get()
        .load(urls[index])
        .into(picture_)
        .withLoadedAction(WhileAlive(picture_, [picture = picture_] { picture->SetEnabled(true); }))
        .start();
}

}
