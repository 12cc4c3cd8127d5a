#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"

namespace story {

/// Until the player has started a story match, a finger shows him the way, and neither map nor dialog leads back.
struct FirstVisit {
    static bool IsOn() {
        bool isOver = false; // also when the mark can't be read: the map asks for it before it opens
        TryReadJson(ReaderWriter::GetData(Constant::SHOW_MISSION_MAP_TAPPY_FINGER).Str(), isOver);
        return !isOver;
    }
    static void End() { ReaderWriter::SaveData(Constant::SHOW_MISSION_MAP_TAPPY_FINGER, true); }
};

}
