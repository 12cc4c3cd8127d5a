/*
 * Brings a champ to the edge of his next tier, plays one match, and checks that the rewards of the
 * tier appear after the chest, the recruit slot included. The app selects the champ first, the
 * server then sets his level and points, and a restart lets the app load them before the match
 * begins.
 */
#include "game/authentication/UserService.h"
#include "game/backend/books/Books.h"
#include "game/backend/champs/Training.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using character::CharacterDataHandler;

TEST(Tier, ThatComesByItselfShowsWhatItHasBrought) {
    TestPhone phone(TestPhone::Wire::Memory);
    LaunchAsRegular(phone, "5550100097");
    // Stays empty if no revealed champ has such a name, and the lines below need one.
    character::Item aurora;
    for (const character::Item& champ : character::CharacterModelInfo::Instance()->Revealed())
        if (champ->GetCharacterDisplayName(false).Str().starts_with("Aurora")) aurora = champ;
    CharacterDataHandler::CharacterSelectionChanged(aurora);
    phone.Server()([user = authentication::UserService::GetUserId().Str(),
                    id = aurora->characterId.Str()](backend::Backend& server) {
        backend::TheBooks().Do([&] {
            Json& champ = server.Get<backend::Collections>().Get(user, id);
            server.Get<backend::Training>().Levels().SetLevel(champ, 8);
            // So close to the next tier that even the points of a badly played match carry him
            // over.
            champ.Set("xp", 899);
        });
    });
    ShortenMatches(phone);
    phone.Restart();
    phone.WaitForButton("Contests");
    phone.Run(1);

    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    PlayBadly();
    // The long limit covers the whole match, which nobody hurries along.
    phone.WaitFor("the chest", [&] { return phone.Shows("Tap to open"); }, 600);
    phone.Tap("Tap to open");
    phone.Tap("Continue");
    phone.WaitForText("UPGRADE REWARDS");
    phone.Tap("Collect");
    phone.WaitForText("Your champ can recruit one more");
    phone.Run(1);
    SavePictureIfAsked("tier-recruit-slot");
    phone.Tap("Collect");
    LeaveResult(phone);
}
