#pragma once

#include "game/match/scene/SceneParts.h"

namespace story {

/// Shows the dialog after a story match, which ends only when that is over.
class MatchDialog : public Component, public match::IStoryDialog {
public:
    /// From now on every match scene has one.
    static void Register();

    void Show(bool wonMatch, const match::Done& onClosed) override;
};

}
