#pragma once

#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace launchpad {

/// A champ in a row that scrolls: he grows and comes forward near its middle, and clicks when he passes it.
class ScrollingCharacter : public Component {
public:
    static constexpr float kMinScale = 1.2f, kMaxScale = 1.6f, kDistance = 0.5f;
    static constexpr float kMaxYPos = 0.1f, kMinYPos = -0.1f, kMaxZPos = -0.3f, kMinZPos = 0.6f;

    int CharacterNumber = 0, FilterCharacterIndex = 0;
    /// With the `FilterCharacterIndex`.
    Event<int> OnTapped;

    /// Ignored when a widget lies under the finger.
    void CharacterTapped();
    void Highlight(bool playAnimation, bool initialSnap);
    static int Sign(float value) { return (value > 0) - (value < 0); }

    void OnStart() override;
    void OnFrame() override;

private:
    float OffsetFromCentre() const;

    float prevDistance_ = 0;
};

}
