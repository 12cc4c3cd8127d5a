/*
 * Clones a kind's template once per marker, keeps the clones by kind and replays them. The
 * standard kind is made at the start, the others when first played. Burst switches the clones on
 * one after another and hides them when their particles have died.
 */
#include "game/match/stage/Confetti.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/routine/Waits.h"
#include "engine/scene/Clone.h"
#include "game/match/stage/RandomPitch.h"
#include "game/ui/OptionalParts.h"

namespace match {

void Confetti::SpawnConfetti(ConfettiType type) {
    // Indexed by the enum's value, so the order here must match ConfettiType.
    const Ref<SceneObject> kinds[] = {standardConfetti, goldConfetti, redConfetti, chromeConfetti};
    const auto& kind = kinds[static_cast<size_t>(type)];
    Objects& bursts = confettiDict_[type];
    bursts.clear();
    // The empty list stays stored, so a kind without a template isn't tried again at each play.
    if (!kind) return;
    for (const auto& marker : confettiPositions) {
        auto burst = Clone(kind, &Owner(), [&](SceneObject& object) {
            object.SetActive(false);
            object.transform.SetPosition(marker->transform.Position());
            object.transform.SetRotation(marker->transform.Rotation());
        });
        bursts.push_back(burst);
    }
}

void Confetti::PlayConfetti(ConfettiType type) {
    if (!confettiDict_.contains(type)) SpawnConfetti(type);
    StartRoutine(Burst(confettiDict_[type]));
}

// Takes the list by value, because the routine outlives the call that started it.
Routine Confetti::Burst(Objects bursts) {
    for (const auto& burst : bursts) {
        burst->SetActive(true);
        if (auto blast = burst->Get<RandomPitch>()) blast->Set();
        // With four markers the last burst starts 0.45 seconds after the first.
        co_await RealSeconds(0.15f);
    }
    co_await Until([bursts] {
        return std::ranges::none_of(bursts, [](const auto& burst) {
            // A missing burst or particle system counts as finished and can't hold up the wait.
            auto particles = burst ? burst->template GetInChildren<ParticleSystem>() : nullptr;
            return particles && particles->Alive();
        });
    });
    for (const auto& burst : bursts) SetVisible(burst, false);
}

void Confetti::Reset() {
    for (const auto& [type, bursts] : confettiDict_)
        for (const auto& burst : bursts) burst->SetActive(false);
}

}
