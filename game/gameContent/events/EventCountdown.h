#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "game/gameContent/EventList.h"
#include "game/gameContent/data/Repetition.h"

namespace launchpad {

/// Tells once a second how an event stands. An event notices its start and its end only when it is asked, so let this
/// run also while the text is hidden.
///
///     countdown_.Start(*this, event, [this](const EventCountdown::Tick& tick) { timer->text = tick.text; });
class EventCountdown {
public:
    struct Tick {
        gameContent::EventDisplayStatus status;
        /// "Starts in 05m 07s", "Ends in 3d", "Event Ended" or nothing.
        std::string text;
    };
    using OnTick = std::function<void(const Tick&)>;

    /// In place of the one before. The first tick comes within the call, the others until `Stop`, which a tick may
    /// call, or until the owner's object is switched off.
    void Start(Component& owner, std::shared_ptr<gameContent::BattleEvent> event, OnTick onTick,
               bool uppercase = false);
    void Stop();

    /// An event that hides its end shows only the time until its start.
    static bool MayShow(const gameContent::BattleEvent& event, const std::string& text);

private:
    Running ticking_;
};

}
