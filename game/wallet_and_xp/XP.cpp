/*
 * Keeps the latest XP record in memory and in storage, and tells the listeners once both have it.
 */
#include "game/wallet_and_xp/XP.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"

namespace wallet_and_xp {

XP::XP() { TryReadJson(ReaderWriter::GetData(Constant::USER_XP_INFO).Str(), xpData_); }

void XP::Set(UserXPResponse xpData) {
    xpData_ = xpData;
    ReaderWriter::SaveData(Constant::USER_XP_INFO, xpData);
    (*OnXPChangedEvent)(xpData);
}

}
