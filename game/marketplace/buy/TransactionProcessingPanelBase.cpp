/*
 * Builds a covering screen with a title, loading dots and a description, and runs a routine that
 * puts the description's lines up one at a time. Show activates the screen, which is made
 * inactive, and starts the routine in lines_; Hide stops that routine before it deactivates the
 * screen.
 */
#include "game/marketplace/buy/TransactionProcessingPanelBase.h"

#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/TextExtensions.h"

namespace marketplace {

namespace {

constexpr double FadeSeconds = 0.3;

}

std::string TransactionProcessingPanelBase::DESCRIPTION_MESSAGE() const {
    return "Confirming transaction on the FLOW blockchain…\nTransferring assets to your Pellmar Wallet…\n"
           "Completing Purchase…";
}

void TransactionProcessingPanelBase::Show() {
    Owner().SetActive(true);
    SetTitle(TITLE_MESSAGE());
    StartRoutine(lines_, ShowLines());
}

void TransactionProcessingPanelBase::Hide() {
    lines_.Stop();
    Owner().SetActive(false);
}

Routine TransactionProcessingPanelBase::ShowLines() {
    std::vector<std::string> lines = Split(DESCRIPTION_MESSAGE(), "\n");
    // A fade begun by an earlier run could still be at work on this label and would fight the
    // alpha set below.
    Tween::Kill(descriptionText);
    for (const std::string& line : lines) {
        // Undoes the fade of the line before, which would otherwise leave the new text invisible.
        TextExtensions::SetAlpha(descriptionText, 1);
        descriptionText->text = line;
        co_await Seconds(waitForTextChange);
        // Compares addresses, so two lines with equal text are still told apart. The last line
        // stays up without a fade: with three lines, 2 seconds each and two pauses of 0.3, it
        // appears after 4.6 seconds.
        if (&line == &lines.back()) break;
        TextExtensions::FadeOutAnimation(descriptionText);
        co_await Seconds(FadeSeconds);
    }
}

SceneObject& TransactionProcessingPanelBase::MakeScreen(SceneObject& parent) {
    SceneObject& screen = Cover(parent, Tone::Shade.WithAlpha(0.95f), "Processing")->Owner();
    screen.SetActive(false);
    return screen;
}

void TransactionProcessingPanelBase::Fill(SceneObject& screen) {
    SceneObject& texts = Column(screen, {.gap = 40, .inset = 60, .align = Align::Center});
    Pin(texts, {0.5f, 0.5f}, {750, 400});
    titleText = Write(texts, "", Large);
    LoadingDots(Centered(texts), 28);
    descriptionText = Write(texts, "", Normal, Tone::Dim());
}

}
