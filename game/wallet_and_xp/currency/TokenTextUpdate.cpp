/*
 * Sets or fills a label's text once, at start; with no label on the object, or outside the token
 * app, the text stays as it was.
 */
#include "game/wallet_and_xp/currency/TokenTextUpdate.h"

#include "engine/ui/Label.h"
#include "game/core/configuration/GameConfigManager.h"

namespace wallet_and_xp {

void TokenTextUpdate::OnStart() {
    Ref<Label> label = Get<Label>();
    if (!label || !GameConfigManager::Instance->IsCryptoApp()) return;
    std::string name = GameConfigManager::Instance->GetRealCurrencyDisplayName(_useFullName);
    label->text = _findAndReplace ? Fill(label->text, name) : name;
}

}
