/*
 * Plays the tutorial by looking at its current step each frame and starting one routine at a time
 * in acting_. Follow sorts the steps: those that ask for a shot go to Practise, the others get a
 * tap on a pointing hand, a card's button or the middle of the screen. Practise swipes once per
 * incoming ball, with hasAnswered_ as its latch, and uses the time between balls to activate
 * abilities.
 */
#include "game/match/devtools/Pupil.h"

#include "engine/input/Screen.h"
#include "engine/scene/World.h"
#include "game/fue/FueManager.h"
#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/devtools/Finger.h"
#include "game/match/lesson/FueDrill5.h"
#include "game/match/lesson/FueHowToHit.h"
#include "game/match/lesson/PointingHand.h"
#include "game/match/lesson/ShotDrill.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

Vec2 Middle() { return Screen::Current->Size() * 0.5f; }

/// What the step asks for; none when it is no shot.
std::optional<float> InchesOf(const fue::IFueStep& step) {
    if (auto drill = dynamic_cast<const fue::ShotDrill*>(&step)) return drill->SwipeInches();
    // This step is given a fixed length, whereas a ShotDrill tells its own.
    if (dynamic_cast<const fue::FueDrill5*>(&step)) return 0.8f;
    return {};
}

}

void Pupil::OnFrame() {
    Ref<GameInstance> match = GameManager::CurrentGame();
    if (acting_ || !match || !match->tutorialGame()) return;
    if (Ref<fue::IFueStep> step = fue::FueManager::Instance()->GetCurrentStep(); step && step->IsRunning) Follow(*step);
}

void Pupil::Follow(const fue::IFueStep& step) {
    if (auto inches = InchesOf(step)) return Practise(step, *inches);
    // The loop returns at the first hand it finds; it goes on below only when there is none. A
    // hand therefore comes before the card and the two named steps.
    for (const auto& pointer : FindAll<fue::PointingHand>())
        return StartRoutine(acting_, ReadAndTap(Vec2(pointer->Place().Position())));
    if (step.Name == "FueIntro" || step.Name == "FueDrill4") return; // the next thing to do comes by itself
    auto card = dynamic_cast<const fue::FueHowToHit*>(&step);
    StartRoutine(acting_, ReadAndTap(card ? Vec2(card->button->Place().Position()) : Middle()));
}

void Pupil::Practise(const fue::IFueStep& step, float inches) {
    const BallStatus& ball = *GameManager::CurrentGame()->ball;
    bool receives = ball.InPlay() && !ball.playerHit;
    // The exchange closes the latch in the same test, so that later frames of this ball fall
    // through to the return below.
    if (receives && !std::exchange(hasAnswered_, true)) return StartRoutine(acting_, Swipe(inches));
    if (receives) return;
    hasAnswered_ = false;
    auto powers = dynamic_cast<const fue::FueDrill5*>(&step);
    // Stops tapping once the step has counted as many activations as it requires.
    if (powers && powers->abilitiesActivated < powers->requiredAbilityActivations) StartRoutine(acting_, TapAbility());
}

Routine Pupil::ReadAndTap(Vec2 point) {
    co_await Seconds(secondsToRead);
    co_await Finger::Tap(point);
}

Routine Pupil::Swipe(float inches) {
    co_await Seconds(0.4);
    // The swipe is centred on the screen: 0.8 inches at 300 dpi run from 120 pixels below the
    // middle to 120 above. Negative inches swap the ends.
    Vec2 way(0, inches * Screen::Current->dpi);
    co_await Finger::Swipe(Middle() - way / 2.0f, Middle() + way / 2.0f, 0.25f);
}

Routine Pupil::TapAbility() {
    auto abilities = (*GameManager::Instance)->gearAbilityUi.As<GearAbilityUIManager>();
    for (const auto& button : abilities->abilityButtons) {
        if (!button->IsReady()) continue;
        co_await Seconds(0.8);
        co_return co_await Finger::Tap(Vec2(button->Place().Position()));
    }
    // With no button ready, this wait keeps acting_ busy, so the buttons are not searched again on
    // every frame.
    co_await Seconds(0.2);
}

}
