#pragma once

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/launchpad/contest/ContestTabEvent.h"

namespace launchpad {

/// Makes an empty card in a column.
using CardTemplate = Ref<ContestTabEvent> (*)(SceneObject& parent);

/// One band of the contest page: the cards of a placement, below a header that folds them away.
struct ContestTabEvents {
    std::string EventName;
    gameContent::PlacementLocation placementLocation{};
    /// May be absent.
    Ref<SceneObject> EventHeader;
    CardTemplate EventTemplate = nullptr, tournamentTemplate = nullptr;
    /// The cards stand in it.
    Ref<SceneObject> EventParent;
    Ref<Button> button;
    /// The arrow on the button: upside down while the band is open.
    Ref<Image> buttonImage;
    Ref<Label> headerName;
    /// Off: all its cards stay, so it can't be folded.
    bool showButton = true;
    bool DailyContest = false;

    /// Also the hidden ones.
    std::vector<Ref<ContestTabEvent>> Cards() const { return EventParent->GetAllInChildren<ContestTabEvent>(true); }
    bool IsOpen() const { return buttonImage && buttonImage->Place().LocalEuler().z != 0; }
    /// Collapsed, it keeps the cards that ask for that, or else its first one. Those of past events go either way.
    void Fold(bool collapse) const;
};

}
