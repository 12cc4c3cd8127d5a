#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/screens/info/CharacterInfo.h"
#include "game/character/screens/panel/CharacterInfoPanel.h"
#include "game/ui/panel/PanelManager.h"

using character::CharacterInfoPanel;

namespace {

/// One of the sample accounts: he has two champs of the first generation, and what recruiting costs.
constexpr const char *Number = "5550100097", *Founder = "Aurora";

std::string ShownChamp() {
    auto screen = ui::PanelManager::GetRegisteredPanel<CharacterInfoPanel>(ui::PanelType::CharacterInfoPanel);
    return screen->characterInfo->GetSelectedCharacter()->GetCharacterDisplayName(false);
}

}

void RecruitAChamp(ScriptedPhone& phone) {
    SignInQuietly(phone, Number);
    WaitForLobby(phone);
    phone.Tap("Champs");
    phone.WaitForButton("Info");
    phone.Rest(1);
    while (!ShownChamp().starts_with(Founder)) phone.Tap("›"), phone.Rest(1);
    std::string founder = ShownChamp();
    phone.Tap("Recruit");
    phone.WaitForText("Ready to Recruit!");
    phone.Picture("recruit", 1);
    Tell("{} has played for long. One of his champs, {}, was among the first, and can bring a new one.", PlayerName(),
         founder);
    phone.Tap("RECRUIT A NEW CHAMP");
    phone.WaitForText("CONGRATULATIONS!");
    phone.Picture("recruited", 1);
    phone.Tap("Tap to Skip");
    phone.WaitForButton("Info");
    phone.Rest(2);
    phone.Picture("new-champ");
    Tell("He gives a recruit pass, coins and shards for it, and {} joins him.", ShownChamp());
    GoHome(phone);
}
