/*
 * Fills the shared links from the packaged file, with empty text standing in when there is none.
 */
#include "game/common/remoteconfig/Links.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace common {

Global<Links> Links::Current{[] { return FromStored<Links>(Packaged().ReadText("settings/links.json").value_or("")); }};

}
