/*
 * Takes the currency's icon from the game configuration once, when the object starts.
 */
#include "game/ui/widgets/TokenIconUpdate.h"

#include "engine/ui/Image.h"
#include "game/core/configuration/GameConfigManager.h"

namespace ui {

void TokenIconUpdate::OnStart() {
    if (auto image = Get<Image>()) image->sprite = GameConfigManager::Instance->GetRealCurrencyIcon();
}

}
