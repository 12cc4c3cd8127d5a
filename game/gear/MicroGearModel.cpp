/*
 * Finds the template of a gear model by its template name, ignoring case.
 */
#include "game/authentication/MicroGearModel.h"

#include "game/gear/GearModelInfo.h"

namespace character {

std::shared_ptr<gear::GearModelInfoData> MicroGearModel::GearModelInfo() const {
    return gear::GearModelInfo::Instance()->FindGearAnyCase(templateName);
}

}
