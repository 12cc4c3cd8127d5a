/*
 * Checks that the backend turns a player away from an event whose lock he can't open, by his
 * level, champ, gear or arena wins. LetsIn searches for a match as a phone would and listens for
 * the refusal, while Be and the Arena set up levels and wins directly. A lock that is changed
 * while the backend runs holds only after a delay, so tests that change one let time pass before
 * they expect a refusal.
 */
#include "game/backend/games/Arena.h"
#include "game/backend/wallet/Progress.h"
#include "game/character/MatchMakingCharacterConfig.h"
#include "tests/game/backend/ChampCalls.h"

namespace backend {
namespace {

using namespace testing;

class Locks : public ChampCalls {
protected:
    // The numbers run on from the last one given: RisingStars is 120, HallOfLegends 122,
    // DesertClassic 132.
    enum { RareBirds = 119, RisingStars, NightShift, HallOfLegends, HarbourOpen = 131, DesertClassic };

    Locks() {
        // Tests here let up to four days pass, so tokens last a week. This must be set before Ann
        // joins and gets hers.
        Rules().accessTokenSeconds = 7 * 24 * 3600;
        ann = Join(Ann);
    }

    /// Whether a search with this champ gets into the event.
    bool LetsIn(int event, const std::string& champ = "Dadiz") {
        // The champ travels as JSON text inside the config, which is itself written as text into
        // the user model.
        Json named = Json().Set("characterId", Item(ann, champ)["characterId"]);
        Json model = Json().Set("customGameData",
                                WriteJson(character::MatchMakingCharacterConfig{.character = named.ToString()}));
        Search(ann, event, Json().Set("userModel", model));
        // Just this one refusal counts; a search that fails for another reason would still pass as
        // let in.
        return std::ranges::count(Heard(ann), "EVENT_LIMIT_REACHED") == 0;
    }
    void Be(int level) {
        server([&](Backend& backend) { TheBooks().Do([&] { backend.Get<Progress>().Of(ann.id).xp.level = level; }); });
    }

    Phone ann;
};

TEST_F(Locks, AskForThePlayersLevelHisChampAndHisGear) {
    Pay(ann, R"([{"rewardType": "VirtualCurrency", "currencyType": "COINS", "amount": 9000}])");
    // Dadiz opens none of these. Korva opens all but ByLevel, which looks at the player and needs
    // Be(5) below.
    for (int event : {int(ByLevel), int(ByGear), int(RareBirds), int(RisingStars), int(NightShift)})
        EXPECT_FALSE(LetsIn(event)) << event;
    for (int event : {int(ByGear), int(RareBirds), int(RisingStars), int(NightShift)})
        EXPECT_TRUE(LetsIn(event, "Korva")) << event;
    EXPECT_FALSE(LetsIn(HallOfLegends, "Korva"));
    Be(5);
    EXPECT_TRUE(LetsIn(ByLevel));

    std::string boots = "&gearId=" + Item(ann, "Night Owl Boots")["characterId"].AsText();
    Read(Post(ann, "unEquip", Id(ann, "Korva") + boots));
    EXPECT_FALSE(LetsIn(ByGear, "Korva")) << "he has bare feet";
}

TEST_F(Locks, HoldForTournamentsAndForWhoPlaysAlone) {
    // "Greater than 1", so level 1 is refused and level 2 gets in.
    constexpr const char* FromLevel2 = R"({"unlockLogic": [{">": [{"var": "minXpLevel"}, 1]}]})";
    Change(Cup, FromLevel2);
    // Longer than the 25 hours after which a changed lock holds.
    Pass(2 * 24 * 3600);
    EXPECT_FALSE(LetsIn(Cup));
    Change(Bullseye, FromLevel2);
    Pass(2 * 24 * 3600);
    auto begins = [&] {
        std::string request = Json().Set("requestId", "1").Set("pvpGameId", PvpGameId(Bullseye)).ToString();
        return Read(Ask(ann.player, "POST", "games/app/{app}/user/{user}/initiateSinglePlayerGameSession", request));
    };
    EXPECT_FALSE(begins()["status"].AsBool());
    Be(2);
    EXPECT_TRUE(begins()["status"].AsBool());
}

TEST_F(Locks, ThatAreNewHoldOnceEveryPhoneKnowsThem) {
    Change(Free, R"({"unlockLogic": [{">": [{"var": "minXpLevel"}, 1]}]})");
    EXPECT_TRUE(LetsIn(Free));
    Pass(25 * 3600);
    EXPECT_FALSE(LetsIn(Free));
    Be(2);
    // Level 2 opens the old lock but not this one, which asks for 3. He gets in until the phones
    // have had time to learn of the change.
    Change(Free, R"({"unlockLogic": [{">": [{"var": "minXpLevel"}, 2]}]})");
    EXPECT_TRUE(LetsIn(Free));
    Pass(25 * 3600);
    EXPECT_FALSE(LetsIn(Free));
}

TEST_F(Locks, OfTheArenaAskForWinsInAnotherOne) {
    // The variable counts wins in event 131, HarbourOpen; one is too few and the second opens the
    // lock.
    Change(DesertClassic, R"({"unlockLogic": [{">=": [{"var": ["academy131"]}, 2]}]})");
    Pass(2 * 24 * 3600);
    auto win = [&] {
        server([&](Backend& backend) {
            TheBooks().Do([&] { backend.Get<Arena>().NoteMatch(ann.id, HarbourOpen, MatchOutcome::Won); });
        });
    };
    win();
    EXPECT_FALSE(LetsIn(DesertClassic));
    win();
    EXPECT_TRUE(LetsIn(DesertClassic));
}

}
}
