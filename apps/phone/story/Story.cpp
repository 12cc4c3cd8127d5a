/*
 * Strings the chapters together into two stories, one of a player alone and one of two players who
 * meet. Both first fix the clock and shorten the matches, then print a heading before each chapter
 * or group of chapters. The chapters share one phone and run in order, each going on from what the
 * last one left. Changes to the server's data and to the phone's guides and hints are made between
 * the uses of the phone.
 */
#include "apps/phone/story/Story.h"

#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/authentication/UserService.h"

using namespace engine;

namespace {

constexpr int PointsToWin = 3;

// One list in three literals that the language joins, so each but the last has to end with a comma
// and a space, or two names would run together.
constexpr const char* HintsWithoutMatches =
    "FueDrillPractice, fue_playground_quest, fue_quest_claim_tappy_finger, fue_quest_back_tappy_finger, "
    "fue_playground_gear_slot, fue_gearslot_unlock, fue_gear_equip_post_slot_unlock, gear_equip, "
    "hint_gearability_unlock, fue_playground_shop_purchase, fue_shop_purchase";

const std::pair<const char*, void (*)(ScriptedPhone&)> FirstDay[] = {
    {"A new player", SignUp},
    {"The lesson", TakeTheLesson},
    {"Quick play", PlayQuickly},
    {"A contest", PlayAContest},
    {"The arena", WinAnArenaLevel},
    {"The list of events", MeetARequirement},
    {"A tournament", PlayATournament},
    {"The story", PlayAStage},
    {"The leaderboard", ClimbTheLeaderboard},
    {"Quests, the pass and his profile", CollectAndLookBack},
    {"For nothing", TakeWhatIsFree},
    {"The shop", VisitTheShop},
    {"His champ", DressAndRaiseAChamp},
};

// Fills an empty text with dashes up to the heading's size: "The shop" has 8 letters and gets 8
// dashes.
void Begin(std::string_view heading) { Tell("\n{}\n{:-<{}}\n", heading, "", heading.size()); }

/// Always the same noon, so that the same events are on and the same rivals play.
void SetTheScene(ScriptedPhone& phone) {
    using namespace std::chrono;
    phone.Server().GetApp().clock.utc = sys_days(January / 15 / 2026) + 12h;
    ShortenMatches(phone, PointsToWin);
}

}

void TellStory(const Options& options) {
    ScriptedPhone phone(options);
    SetTheScene(phone);
    phone.Server()([](backend::Backend& backend) { backend.GetRules().secondsUntilBot = 2.5; });
    std::string userId;
    phone.guidesNewPlayers = true;
    phone.hints = "FueDrillPractice, fue_quick_play"; // from then on he goes his own way
    phone.Use([&] {
        for (auto [heading, chapter] : FirstDay) Begin(heading), chapter(phone);
        // Read while the first player's app is in use; the steps on the server below need it to
        // find his data.
        userId = authentication::UserService::GetUserId();
    });
    phone.guidesNewPlayers = false;
    Begin("Days later");
    PlayTheStoryOn(phone, userId);
    phone.Use([&] { ComeBack(phone), WinAChest(phone), TradeChamps(phone); });
    Begin("A friend");
    phone.Use([&] { RecruitAChamp(phone); }, 1);
    Begin("Another new player");
    phone.guidesNewPlayers = true;
    // Replaced before the phone is used again, so that this player follows these hints and not the
    // first player's two.
    phone.hints = HintsWithoutMatches;
    phone.Use([&] { FollowTheHints(phone); }, 2);
    phone.guidesNewPlayers = false;
    Begin("Weeks later");
    PlayForWeeks(phone, userId);
    phone.Use([&] { TakeAnOffer(phone); });
}

void TellOnlineStory(const Options& options) {
    ScriptedPhone phone(options);
    SetTheScene(phone);
    SignInTwo(phone);
    phone.UseTwo([&](App& first, App& second) {
        Begin("A match");
        MeetOnline(phone, first, second);
        Begin("A sale");
        MeetOnTheMarket(phone, first, second);
        Begin("A tournament");
        ShareATournament(phone, first, second);
    });
}
