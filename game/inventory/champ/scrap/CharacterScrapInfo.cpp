#include "game/inventory/champ/scrap/CharacterScrapInfo.h"

#include "game/inventory/champ/panel/CharacterInfoPanel.h"
#include "game/inventory/champ/scrap/ChampScrapPopup.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/build/Boxes.h"

namespace character {

/// The champ's other tab stays on the screen, so this one takes no room.
Ref<ChampTab> CharacterScrapInfo::Make(SceneObject& place) { return Stretch(place).Add<CharacterScrapInfo>(); }

void CharacterScrapInfo::Initialize(Ref<CharacterSpawner>, const Item& champ, const std::string& triggerSource) {
    auto popup = rewards::InstantiatePopup<ChampScrapPopup>(ChampScrapPopup::Template);
    if (!popup) return;
    // There is nothing on this tab itself.
    if (auto screen = Owner().GetInParents<CharacterInfoPanel>())
        popup->onDeclined = WhileAlive(screen.Get(), &CharacterInfoPanel::OpenInfoTab);
    popup->Show(champ, triggerSource);
}

}
