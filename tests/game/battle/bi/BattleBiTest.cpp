/*
 * Sends battle analytics reports from a prepared session and checks the one line of text that each
 * leaves behind. The fixture signs a player in, sets progress and skill ratings and parses a coin
 * match; a test then bends the shared event and game, calls a reporter and reads the newest line
 * through Last. Sessions hold the same event and game pointers as the fixture, so a change made
 * after a session was built still shows in the next report. Expectations cover absent slots as
 * well as values, because the reports differ in whether an unknown value is left out, sent empty
 * or sent as a number.
 */
#include "game/battle/bi/DarizeGameStats.h"
#include "game/battle/bi/GameBattleBi.h"
#include "game/battle/bi/GamePlayBi.h"
#include "game/battle/bi/GameResultBi.h"
#include "game/battle/bi/MatchFacts.h"
#include "game/battle/bi/MatchMakingBi.h"
#include "game/battle/bi/NftGamePlayBi.h"
#include "game/battle/bi/PreTourneyBi.h"
#include "game/battle/bi/TournamentGamePlayBi.h"
#include "game/battle/bi/TournamentResultBi.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/matchmaking/VoMatchMakingViewModel.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/data/GameData.h"
#include "game/messaging/LSMessageService.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/wallet_and_xp/TrueSkill.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/ApiTest.h"
#include "tests/support/FakeEmbeddedGame.h"

using namespace battle;
using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

namespace {

// The start 100 and end 200 come back as int_field13 and int_field14 of the refused-fee report,
// and the reward 180 as float_field10 of the gameplay report.
constexpr const char* CoinMatch =
    R"({"id": 7, "displayName": "Club", "placementDataList": [{"placementLocation": "_1vs1"}],
    "repetitions": [{"repetitionKeyValueMap": {"start": "100", "end": "200"}}],
    "entryFeeList": [{"virtualAmountList": [{"amount": 100, "currencyType": "COINS"}]}],
    "playerCountToRewardList": {"2": [{"minRank": 1, "maxRank": 1, "virtualRewards": [{"amount": 180, "currencyType": "COINS"}]}]}})";

class BattleAnalytics : public ApiTest {
protected:
    BattleAnalytics() {
        SignIn();
        wallet_and_xp::XP::Instance()->Set({.level = 3, .points = 250});
        // The two pairs of ratings differ so that a report shows which one it took: float_field0
        // is 20 while the fee is in coins and 30 once a real amount is set.
        wallet_and_xp::TrueSkill::Instance()->Set({FromJson<wallet_and_xp::UserTrueSkillResponse>(
            R"({"gameId": "game", "cashMeanSkill": 30, "cashStandardDeviation": 3, "nonCashMeanSkill": 20,
                "nonCashStandardDeviation": 2})")});
        game->gameID = "game";
        game->selectedGameModeData = std::make_shared<gameContent::GameModeData>();
    }

    std::shared_ptr<BattleSession> Session() { return std::make_shared<BattleSession>(event, game, nullptr); }
    // Resizing keeps the coin fee in front and appends default entries, so 1 leaves the list as it
    // was and 2 turns the event into a multi-entry tournament. The 8 comes back as int_field6.
    void MakeTournament(size_t entries) {
        event->isAsyncEnabled = true;
        event->forcedAsyncPlayerCount = 8;
        event->entryFeeList.resize(entries);
    }
    /// With a blank after each slot.
    std::string Last() { return analytics->Sent().back() + " "; }

    // Both members are initialized before the constructor's body runs, which is why that body may
    // already write through game. GoogleTest builds a new fixture for each test, so changes to the
    // event don't leak into the next one.
    std::shared_ptr<gameContent::GameData> game = std::make_shared<gameContent::GameData>();
    std::shared_ptr<gameContent::BattleEvent> event = FromJson<std::shared_ptr<gameContent::BattleEvent>>(CoinMatch);
};

template <class... Slots>
auto Has(Slots... slots) {
    // The blank closes the value: without it int_field1=1 would also match int_field1=12. It also
    // lets a slot such as "str_field4=" be checked as present but empty.
    return AllOf(HasSubstr(std::string(slots) + " ")...);
}

TEST_F(BattleAnalytics, AMatchLeavesOutWhatIsNotKnownYet) {
    auto session = Session();
    GamePlayBi().SendGamePlayBi(*session, "popup", "exit_warning", "game_view", "", "");
    EXPECT_THAT(Last(), Has("pvp_gameplay", "str_field8=7", "str_field14=fue", "str_field18=BATTLE_single_player",
                            "int_field0=-1", "int_field2=250", "int_field10=-1", "int_field13=-1", "int_field17=1",
                            "float_field0=20", "float_field9=100", "float_field10=180"));
    // These slots are missing altogether, while int_field0, int_field10 and int_field13 are sent
    // as -1. The equals sign keeps float_field1= from matching float_field10=180.
    for (auto absent : {"str_field3=", "str_field4=", "str_field10=", "int_field11=", "int_field19=", "float_field1="})
        EXPECT_THAT(Last(), Not(HasSubstr(absent)));

    session->gameSessionId = "s1";
    session->battleBiData.GameStartTime = 55;
    // A duration of 0 counts as known: int_field13 goes from -1 to 0 and not back to the value for
    // a missing mode.
    game->selectedGameModeData->overridablePlatformGameModeData.emplace().duration = 0;
    event->entryFeeList[0].realAmount = gameContent::EntryFee{.Amount = 2};
    // The 4 returned here arrives in int_field19, which the first report left out.
    auto points = BattleBiData::SeasonPointsEarned->Add([] { return 4; });
    GamePlayBi().SendViewOpenBi(*session, "game_start", "game_view", "playground");
    EXPECT_THAT(Last(), Has("str_field3=playground", "str_field10=s1", "int_field0=-1", "int_field11=55",
                            "int_field13=0", "int_field17=2", "int_field19=4", "float_field0=30", "float_field1=3"));
}

TEST_F(BattleAnalytics, TheMetricsOfAMatchDependOnWhereItWasPlayed) {
    auto session = Session();
    session->gameSessionGroupId = "group";
    session->gameServerAddress = "10.0.0.1";
    Utility::SetFueMatchCompleted(); // as the result screen does before it reports
    // The comma operator sends the report first and then returns the line it produced, so each
    // call of metrics reads its own report.
    auto metrics = [&] { return DarizeGameStats().SetDarizeGameMetrics(*session, 7), Last(); };
    EXPECT_THAT(metrics(),
                AllOf(Has("str_field6=na", "str_field14=fue", "str_field21=-1", "str_field24=-1", "int_field18=1"),
                      Not(HasSubstr("int_field15"))));

    session->battleBiData.matchType = BattleMatchType::regular;
    auto court = SceneObject::Make()->Add<FakeEmbeddedGame>();
    // The reporter is handed only the session and a number, so the player's figures have to reach
    // it through this static instance. Before it is set, str_field24 is -1 and int_field15 is
    // missing.
    gameInteraction::PellmarGame::instance = court;
    // Each figure equals its one-based position, so an expected number points back to its place in
    // the list, such as int_field12=9 to the ninth.
    court->PlayerStats = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11};
    court->RoundResults = {true, false};
    court->ScoresOfEachRoundPlayed = {3, 4};
    EXPECT_THAT(metrics(), Has("str_field5=1,0", "str_field7=10.0.0.1", "str_field22=11", "str_field24=3,4",
                               "int_field1=7", "int_field4=1", "int_field12=9", "int_field13=7", "int_field14=10",
                               "int_field15=0", "int_field18=0", "float_field0=11", "float_field2=0"));

    // The same session now reports under the tournament's event name, with its group id in
    // str_field10. The slots str_field11 and str_field14 are still sent, but empty.
    MakeTournament(2);
    EXPECT_THAT(metrics(), Has("str_field0=tournament_game_end", "str_field10=group",
                               "str_field11=", "str_field14=", "str_field16=multi_entry"));

    // Story mode outranks the tournament: the event still has two entries and async play, yet the
    // name returns to pvp_game_end and the supplied request id replaces the group in str_field10.
    session->IsStoryMode = true;
    MatchFacts::OfStory->Add(+[] { return MatchFacts{.requestId = "stage"}; });
    EXPECT_THAT(metrics(), AllOf(Has("str_field0=pvp_game_end", "str_field10=stage", "str_field19=0", "int_field13=-1"),
                                 Not(HasSubstr("int_field15"))));
}

TEST_F(BattleAnalytics, GearIsReportedWithWhatItsActivatedAbilitiesAddUpTo) {
    using enum gear::StatModifiers;
    auto constant = std::make_shared<gear::GearAbilities>(gear::GearAbilities{.Type = "Constant"});
    gear::GearStatModHolders holders;
    // Only the first two holders count, giving 1 + 0.5 = 1.5 Power for g1. The third is dropped
    // for its Constant ability and the fourth for having no gear id, so neither Crit of 9 may
    // appear.
    holders[nullptr] = {{.statsAffected = {{Power, 1}}, .gearId = "g1"},
                        {.statsAffected = {{Power, 0.5f}}, .gearId = "g1"},
                        {.ability = constant, .statsAffected = {{Crit, 9}}, .gearId = "g1"},
                        {.statsAffected = {{Crit, 9}}}};
    EXPECT_EQ(NftGamePlayBi::GetStatsJsonForBI({{Power, 2.f}}, holders),
              R"({"passive_stats":{"Power":2.0},"activatable_stats":{"g1":{"Power":1.5}}})");

    auto champ = FromJson<character::Item>(R"({"characterType": "DEFAULT", "level": 4})");
    NftGamePlayBi().SendNftGameEndBi(*Session(), champ, nullptr);
    EXPECT_THAT(Last(), Has("nft_gameplay", "str_field18=-1", "str_field21=-1", "str_field22=-1", "str_field23=-1",
                            "int_field5=0", "float_field2=4"));
    // One gear stands for a slot, so b is not named, and the empty slot in the middle adds neither
    // text nor a separator.
    champ->gearSlots = {{.gears = {"a", "b"}}, {}, {.gears = {"c"}}};
    EXPECT_EQ(NftGamePlayBi::GetEquippedGearStats(champ), "a : ;c : ");
}

TEST_F(BattleAnalytics, TheScreensBeforeATournamentDifferInWhatStandsForNothing) {
    PreTourneyBi report("tournament_battle");
    report.SendTournamentPreTourneyBi("click", "play", "", "", Session()->TournamentBiData, "", "");
    EXPECT_THAT(Last(), AllOf(Has("str_field4=", "int_field6=-1", "int_field12=1"), Not(HasSubstr("str_field14")),
                              Not(HasSubstr("str_field23"))));
    // The entry report sends int_field6=0 where the report before it sent -1, and it leaves
    // int_field12 out. Whoever reads these lines can't treat both reports alike.
    event->playerCountToRewardList = {};
    report.SendTournamentEntryBi(*event);
    EXPECT_THAT(Last(), AllOf(Has("int_field6=0", "int_field13=100"), Not(HasSubstr("int_field12")),
                              Not(HasSubstr("str_field13"))));
}

TEST_F(BattleAnalytics, ARefusedFeeTellsTheScheduleAndAStoryResultItsMission) {
    GameBattleBi().SendInsufficientBalance("", Session()->battleBiData);
    EXPECT_THAT(Last(), Has("pvp_battle", "str_field1=insufficient_balance", "int_field4=1", "int_field13=100",
                            "int_field14=200", "int_field15=1"));

    // The hook receives the text for the buttons and decides the slot it goes to. The whole line
    // is compared because a story result must carry none of the usual match slots.
    auto story = BattleBi::StorySlots->Add([](Text buttons) { return BiSlots{.texts = {{Str6, buttons}}}; });
    GameResultBi().SendGameResultBi(*Session(), "view_open", "won", {}, {}, true);
    EXPECT_EQ(Last(),
              "pvp_result str_field0=view_open str_field1=won str_field2=result_view str_field6=done, next mission ");
}

TEST_F(BattleAnalytics, TheSearchOfATournamentHasItsOwnNameAndSlots) {
    auto click = [this] {
        auto search =
            std::make_shared<VoMatchMakingViewModel>(game, Session(), messaging::LSMessageService::Instance(), nullptr);
        // The failed status is set before the click, and the ordinary match then reports retry in
        // str_field6.
        search->MatchStatusObservable.SetValue(MatchStatus::Failed);
        MatchMakingBi().SendClickBi(*search, "exit", "match_not_found");
        return Last();
    };
    EXPECT_THAT(click(), Has("pvp_matchmaking", "str_field3=match_not_found", "str_field6=retry", "int_field14=20"));
    // Slots change meaning with the event name: int_field14 is 20 for a match but 200, the
    // schedule's end, for a tournament, and match_not_found moves from str_field3 to str_field4.
    MakeTournament(1);
    EXPECT_THAT(click(),
                AllOf(Has("tournament_battle", "str_field2=event_selection_view", "str_field4=match_not_found",
                          "int_field2=250", "int_field6=8", "int_field8=3", "int_field12=1", "int_field14=200"),
                      Not(HasSubstr("str_field6="))));
}

TEST_F(BattleAnalytics, ATournamentOfSeveralEntriesTellsMoreThanOneOfOne) {
    MakeTournament(2);
    event->winScoreLogic = "BEST";
    TournamentBiData data(event, nullptr, game);
    // Only "pending" reaches str_field1. With no session result and no entries yet, scores, rank
    // and rewards are sent as -1.
    TournamentResultBi::For(*event).SendViewOpenBi(data, "RESULT pending");
    EXPECT_THAT(Last(), Has("str_field1=pending", "str_field14=async", "int_field0=-1", "int_field2=3", "int_field3=-1",
                            "int_field4=-1", "float_field0=-1", "float_field1=-1"));

    // The player's own row stands last, so it has to be found by the user id 42: rank 2, 1.5 in
    // real money and 40 virtual. The 90 in int_field0 is the leading score of another player.
    data.SessionResult = FromJson<std::shared_ptr<tournament::BattleSessionResult>>(R"({"playerResultDataList": [
        {"score": 90, "rank": 1}, {"rank": 3},
        {"userModel": {"userId": "42"}, "score": 50, "rank": 2, "realReward": {"winningAmount": {"amount": 1.5}},
         "virtualRewards": [{"amount": 40}]}]})");
    // Under BEST these entries count as 50, under TOTAL as 30 + 50 + 20 = 100.
    data.EntryResult = {{.Score = 30}, {.Score = 50}, {.Score = 20}};
    data.CurrentScore = 20;
    MultiEntryTournamentResultBi().SendClickBi("click", data, "won", "continue");
    EXPECT_THAT(Last(), Has("int_field0=90", "int_field1=20", "int_field3=50", "int_field4=2", "int_field7=3",
                            "float_field0=1.5", "float_field1=40"));
    // In this report int_field1 holds 50, where the multi-entry one put the current score 20, and
    // there is no int_field3.
    SingleEntryTournamentResultBi().SendClickBi("click", data, "won", "continue");
    EXPECT_THAT(Last(), AllOf(Has("int_field1=50"), Not(HasSubstr("int_field3=")), Not(HasSubstr("str_field14="))));
    event->winScoreLogic = "TOTAL";
    EXPECT_EQ(data.UserResultHighestScore(), 100);

    TournamentGamePlayBi::For(*event).SendGameOverBi(data, "pause_resume");
    EXPECT_THAT(Last(), Has("tournament_gameplay", "str_field4=pause_resume", "int_field1=50", "int_field3=50"));
    // Built directly, because For would choose the multi-entry reporter for this event of two
    // entries.
    SingleEntryTournamentGamePlayBi().SendGameOverBi(data, "pause_resume");
    EXPECT_THAT(Last(), Not(HasSubstr("int_field1=")));
}

}
