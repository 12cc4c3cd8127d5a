#pragma once

#include <map>
#include <vector>

#include "game/match/scene/SceneParts.h"

namespace match {

/// Bursts of confetti at marked places of the court, made once for each kind.
class Confetti : public engine::Component, public IConfetti {
public:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    Objects confettiPositions;
    /// Templates.
    engine::Ref<engine::SceneObject> standardConfetti, goldConfetti, redConfetti, chromeConfetti;

    void PlayConfetti(ConfettiType type) override;
    void Reset() override;

    void OnStart() override { SpawnConfetti(ConfettiType::Standard); }

private:
    void SpawnConfetti(ConfettiType type);
    engine::Routine Burst(Objects bursts);

    std::map<ConfettiType, Objects> confettiDict_;
};

}
