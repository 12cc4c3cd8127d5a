#pragma once

#include <limits>
#include <optional>

#include "engine/math/Color.h"
#include "engine/object/NotCopied.h"
#include "engine/scene/Component.h"

namespace engine {

/// How the particles of an effect fly, in metres and seconds.
struct Spray {
    /// In all; of a looping effect, at a time.
    int count = 24;
    float size = 0.16f;
    /// They start on a level circle around their object.
    float radius = 0;
    /// To all sides, and upwards on top of that.
    float speed = 0, rise = 0;
    float gravity = 0;
    /// Each has a bright colour of its own.
    bool motley = false;
};

/// An effect of many small pictures. It sends them out for its duration and is over when the last one has faded.
class ParticleSystem : public Component {
public:
    /// Seconds of game time in which it sends out particles.
    float duration = 5;
    /// The longest that one particle lives.
    float lifetime = 5;
    /// Sends out until it is stopped.
    bool loop = false;
    /// Plays whenever its object appears.
    bool playOnEnabled = true;
    Color startColor;
    Spray spray{.speed = 1, .rise = 4, .gravity = 3};

    /// Also all effects below, unless the call says otherwise.
    void Play(bool withChildren = true);
    /// No new particles; those in the air live on.
    void Stop(bool withChildren = true);
    /// Sends out particles or has some in the air; false once all has stopped.
    bool Alive(bool withChildren = true) const;
    bool Emitting() const { return EndsLaterThan(0); }
    /// Seconds since this one of the spray's particles set out; none while it isn't in the air.
    std::optional<float> AgeOf(int particle) const;

    void OnEnabled() override;
    void OnDisabled() override { life_ = {}; }

private:
    struct Life {
        bool played = false;
        double start = 0;
        double stop = std::numeric_limits<double>::infinity();
    };
    /// Whether the last particle is still to come, or came less than so many seconds ago.
    bool EndsLaterThan(double secondsAgo) const;
    template <class Work>
    void ForEach(bool withChildren, Work work);

    NotCopied<Life> life_;
};

}
