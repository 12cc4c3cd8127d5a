/*
 * Stores a match's result on an object that outlives scene changes, reusing the one already there
 * so that a single, newest result remains.
 */
#include "game/match/devtools/prototype/RalvantoMatchInfo.h"

#include "engine/scene/World.h"

namespace match {

void RalvantoMatchInfo::Leave(bool won, std::string scoreText) {
    auto info = Find<RalvantoMatchInfo>();
    if (!info) {
        info = SceneObject::Make("MatchResult")->Add<RalvantoMatchInfo>();
        KeepAcrossScenes(&info->Owner());
    }
    info->won = won;
    info->scoreText = std::move(scoreText);
}

}
