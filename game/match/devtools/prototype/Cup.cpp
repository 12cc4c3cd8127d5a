/*
 * Leaves only the cup of the stored tournament active, starting over after the last one: with four
 * cups, tournament 5 shows cups[1].
 */
#include "game/match/devtools/prototype/Cup.h"

#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "game/match/devtools/prototype/PrototypeKeys.h"

namespace match {

void Cup::OnCreated() {
    if (cups.empty()) return;
    auto current = static_cast<size_t>(Prefs().GetInt(PrototypeKeys::Tournament)) % cups.size();
    for (size_t i = 0; i < cups.size(); ++i) cups[i]->SetActive(i == current);
}

}
