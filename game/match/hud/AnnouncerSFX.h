#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// The announcer's voice.
class AnnouncerSFX : public engine::Component, public IAnnouncer {
public:
    using Clip = std::shared_ptr<engine::AudioClip>;

    /// By the number of points.
    std::vector<Clip> count;
    std::map<AnnounceType, Clip> calls;

    void Announce(AnnounceType type) override;
    /// Nothing for more points than there are clips.
    void AnnounceScore(int points) override;

private:
    static void PlayClip(const Clip& clip);
};

}
