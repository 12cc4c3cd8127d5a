/*
 * Gives a prop the position, turn and size from the first setting whose character matches the
 * model's type, ignoring case; later settings for the same character have no effect.
 */
#include "game/character/model/PropAttachmentAdjuster.h"

#include "engine/text/Strings.h"

namespace character {

void PropAttachmentAdjuster::Adjust(std::string_view characterType) {
    for (const PropAdjustmentSetting& setting : adjustments) {
        if (!EqualsIgnoreCase(setting.character, characterType)) continue;
        Place().SetLocalPosition(setting.position);
        Place().SetLocalRotation(setting.rotation);
        Place().SetLocalScale(setting.scale);
        return;
    }
}

}
