/*
 * Signs in to a sample account, recruits a new champ from an old one, then buys a cheap champ and
 * scraps him for coins. PageTo and ShownChamp work together on the champs page: one pages until
 * the other names the champ that is wanted. Both steps return home, because PageTo starts with a
 * tap on "Champs".
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "apps/phone/story/Trading.h"
#include "game/character/CharacterModelInfo.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/champ/panel/CharacterInfoPanel.h"
#include "game/marketplace/Listing.h"
#include "game/ui/panel/PanelManager.h"

using character::CharacterInfoPanel;

namespace {

/// One of the sample accounts: he has two champs of the first generation, and what recruiting costs.
constexpr const char *Number = "5550100097", *Founder = "Aurora";

/// What he pays for a champ whom he only breaks up.
constexpr int MostForScrap = 15;

// A price of 15 passes and 16 doesn't. A champ without a price is refused.
bool IsCheap(const character::CharacterModelInfoData& champ) {
    auto price = marketplace::ListedPrice(champ);
    return price && *price <= MostForScrap;
}

std::string ShownChamp() {
    auto screen = ui::PanelManager::GetRegisteredPanel<CharacterInfoPanel>(ui::PanelType::CharacterInfoPanel);
    return screen->characterInfo->GetSelectedCharacter()->GetCharacterDisplayName(false);
}

// Only the beginning of the name has to fit, so "Aurora" finds a champ whose shown name goes on
// after that. The player must own such a champ, for nothing else ends the loop.
void PageTo(ScriptedPhone& phone, const std::string& champ) {
    phone.Tap("Champs");
    phone.WaitForButton("Info");
    phone.Rest(1);
    while (!ShownChamp().starts_with(champ)) phone.Tap("›"), phone.Rest(1);
}

void ScrapAChamp(ScriptedPhone& phone) {
    auto [champ, price] = BuyAChamp(phone, &IsCheap);
    GoHome(phone);
    PageTo(phone, champ);
    phone.Tap("Scrap");
    phone.Picture("scrap", 1);
    // The first tap has only opened the question, so the coins are counted here, before the second
    // one scraps him.
    int before = Coins();
    phone.Tap("Scrap");
    phone.Tap("Collect");
    phone.Rest(3);
    Tell("Then he buys {} for {} QEL, only to scrap him: that brings {} coins.", champ, price, Coins() - before);
    GoHome(phone);
}

}

void RecruitAChamp(ScriptedPhone& phone) {
    SignInQuietly(phone, Number);
    WaitForLobby(phone);
    PageTo(phone, Founder);
    // The full name is kept now, because after recruiting ShownChamp answers with the new champ.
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
    ScrapAChamp(phone);
}
