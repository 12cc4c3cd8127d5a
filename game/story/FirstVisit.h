#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"

namespace story {

/// Until the player has started a story match, a finger shows him the way, and neither map nor dialog leads back.
struct FirstVisit {
    static bool IsOn() { return !ReaderWriter::GetData<bool>(Constant::SHOW_MISSION_MAP_TAPPY_FINGER); }
    static void End() { ReaderWriter::SaveData(Constant::SHOW_MISSION_MAP_TAPPY_FINGER, true); }
};

}
