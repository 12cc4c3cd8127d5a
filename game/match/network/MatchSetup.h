#pragma once

#include <memory>

#include "engine/app/Global.h"

namespace character {
struct CharacterModelInfoData;
}

namespace match {

class CourtOption;
class MatchView;

/// What the scene and the host shell have chosen for the match that is about to start on this phone.
struct MatchSetup {
    std::shared_ptr<character::CharacterModelInfoData> selectedChamp;
    std::shared_ptr<character::CharacterModelInfoData> opponentChamp;
    /// Played on this phone alone.
    bool botMatch = false;
    /// The scene that shows it; none on a server.
    MatchView* view = nullptr;

    static inline engine::Global<MatchSetup> Current;
};

}
