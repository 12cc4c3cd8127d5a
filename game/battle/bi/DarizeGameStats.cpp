/*
 * Gathers the statistics of a finished match and sends them to StrellBiIntegration.
 * SetDarizeGameMetrics merges match facts, round lists and win counts into one report, adds ping
 * figures for some matches, then sends and logs it. SendWinQualifitionEvent sends the win counts
 * with a label for each. The figures come from the global PellmarGame and GameManager instances,
 * so they have to be read while those still exist; without them the helpers fall back to empty
 * lists, 0 or "-1".
 */
#include "game/battle/bi/DarizeGameStats.h"

#include "game/battle/bi/MatchFacts.h"
#include "game/battle/flow/BattleSession.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiIntegration.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/common/logging/CustomLogger.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/MatchStatistics.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using gameInteraction::PellmarGame;
using match::GameManager;
using enum match::DarizeStatsEnum;

namespace {

/// Empty without a game.
template <class T>
std::vector<T> ListOf(std::vector<T> PellmarGame::* list) {
    // Copies the list while the reference is held, so the result stays valid after the game is
    // gone.
    Ref<PellmarGame> game = *PellmarGame::instance;
    return game ? (*game).*list : std::vector<T>();
}

// The enum value is the index into PlayerStats. A list too short to hold it, or no game, gives 0
// and not an error.
int32_t Statistic(match::DarizeStatsEnum which) {
    std::vector<int> stats = ListOf(&PellmarGame::PlayerStats);
    return size_t(which) < stats.size() ? stats[size_t(which)] : 0;
}

/// From the clean win to the baseline winners.
IntParams WinStatistics(IntField first) {
    // Statistic i goes to slot first + i, so from Int4 statistic 2 lands two slots further on. The
    // end is inclusive: the order of the enum decides the slots, and a value inserted before
    // BaselineWinCount shifts those after it.
    IntParams integers;
    for (int i = 0; i <= int(BaselineWinCount); ++i)
        integers[IntField(first + i)] = Statistic(match::DarizeStatsEnum(i));
    return integers;
}

// Joins the values from index from onwards with commas: {4, 7, 9} from 1 gives "7,9". When nothing
// is left, as with from at or past the size, withoutAny is returned instead.
template <class T>
std::string Listed(const std::vector<T>& values, std::string withoutAny = "", size_t from = 0) {
    std::vector<std::string> texts;
    for (size_t i = from; i < values.size(); ++i) texts.push_back(ToText(values[i]));
    return texts.empty() ? withoutAny : Join(texts, ",");
}

StrParams RoundTexts() {
    std::vector<bool> won = ListOf(&PellmarGame::RoundResults);
    // The flags are copied into ints so that they are listed as numbers: true, false becomes
    // "1,0".
    return {{Str5, Listed(std::vector<int>(won.begin(), won.end()))},
            {Str6, Listed(ListOf(&PellmarGame::LostReasonsOfPlayedRound), "na")},
            {Str17, DarizeGameStats::GetUsedActiveGearJson()},
            {Str18, Listed(ListOf(&PellmarGame::BallsOfPlayedRound))},
            {Str21, Listed(ListOf(&PellmarGame::TimeOfEachRoundPlayed), "-1")},
            {Str22, Listed(ListOf(&PellmarGame::PlayerStats), "", size_t(LobShotWinnerCount))},
            {Str24,
             Listed(ListOf(&PellmarGame::BullsEyeScore), Listed(ListOf(&PellmarGame::ScoresOfEachRoundPlayed), "-1"))}};
}

/// By now the result screen may have stored that it is over, but the session still knows.
bool IsFirstMatch(const BattleSession& session) {
    return BattleSession::IsFue() || session.battleBiData.matchType == BattleMatchType::fue;
}

// The event id fills both Str8 and Str12. For a tournament a second table is merged in, with the
// group id for Str10 and blanks for Str11, Str13 and Str14.
StrParams ContextTexts(const MatchFacts& match, const BattleSession& session) {
    StrParams texts{{Str0, match.EndWord()},      {Str8, match.eventId},
                    {Str9, match.requestId},      {Str10, match.sessionId},
                    {Str11, "Ralvanto"},          {Str12, match.eventId},
                    {Str13, match.gameMode},      {Str14, IsFirstMatch(session) ? "fue" : "regular"},
                    {Str15, match.name},          {Str16, match.battleType},
                    {Str19, match.entryCurrency}, {Str20, match.rewardCurrency}};
    if (match.isTournament)
        return Merged(texts, {{Str10, session.gameSessionGroupId}, {Str11, ""}, {Str13, ""}, {Str14, ""}});
    return texts;
}

/// Here it is the number of players that makes a single-player event, not its place in the lobby.
std::string BattleTypeOf(const gameContent::BattleEvent& event) {
    // The order of the tests matters: a single-player event that is also asynchronous is told as
    // "single_player", and an asynchronous tournament keeps its own battle type instead of
    // "async".
    if (event.IsSinglePlayerBattleEvent()) return "single_player";
    if (event.isAsyncTournament()) return event.GetBattleType();
    return event.isAsyncEnabled == true ? "async" : "battle";
}

/// The median takes the place of the reward flag.
void AddPings(BiEvent& report, const BattleSession& session) {
    // The slots are assigned directly, so a value already in the report is replaced. That is why
    // this has to run on the finished report, before it is sent. Without a scene the three figures
    // are 0.
    if (!session.gameServerAddress.IsEmpty()) report.strParams[Str7] = session.gameServerAddress;
    Ref<GameManager> scene = *GameManager::Instance;
    report.intParams[Int15] = scene ? scene->TotalTimesPingWasHigh() : 0;
    report.intParams[Int16] = scene ? scene->TotalPingRequests : 0;
    report.intParams[Int18] = scene ? scene->GetMedianPingValue() : 0;
}

}

void DarizeGameStats::SetDarizeGameMetrics(const BattleSession& session, int32_t userScore) const {
    MatchFacts match = MatchFacts::Of(session);
    // A story match counts as having no event even if the session holds one. The battle type from
    // MatchFacts then stands, Int13 is -1 and no pings are added.
    const gameContent::BattleEvent* event = session.IsStoryMode ? nullptr : session.battleEvent.get();
    if (event) match.battleType = BattleTypeOf(*event);
    BiEvent report("darize_in_game_metrics", Merged(ContextTexts(match, session), RoundTexts()),
                   Merged(WinStatistics(Int4), {{Int0, wallet_and_xp::XP::Points()},
                                                {Int1, userScore},
                                                {Int2, wallet_and_xp::XP::Level()},
                                                {Int3, 0},
                                                {Int13, event ? event->id : -1},
                                                {Int14, Statistic(BallHitCount)},
                                                {Int17, match.entryFlag},
                                                {Int18, match.rewardFlag}}),
                   {{Float0, float(Statistic(LobShotWinnerCount))},
                    {Float1, match::DarizePlayer::SwipeTimeLobThreshold},
                    {Float2, float(Statistic(BullseyeCenterHitCount))},
                    {Float9, match.fee},
                    {Float10, match.reward}});
    // Pings are told for matches between players only, and not for the first match; in the other
    // reports Int18 keeps the reward flag.
    if (event && event->IsPvpMatch() && !IsFirstMatch(session)) AddPings(report, session);
    StrellBiIntegration::LogCustomEventWithEventName(report.eventName, report.strParams, report.intParams,
                                                     report.floatParams);
    LogParams("SetDarizeGameMetrics", report.eventName, report);
}

// The labels from Str11 on run parallel to the counts from Int1 on: "Clean Win" in Str11 belongs
// to Int1. Their order has to follow the enum that WinStatistics walks through, or counts get the
// wrong label.
void DarizeGameStats::SendWinQualifitionEvent(const std::string& eventName, const Text& actionType, const Text& eventId,
                                              const Text& requestId, const Text& instanceId, int32_t userScore) const {
    StrellBiIntegration::LogCustomEventWithEventName(eventName,
                                                     {{Str0, actionType},
                                                      {Str8, eventId},
                                                      {Str9, requestId},
                                                      {Str10, instanceId},
                                                      {Str11, "Clean Win"},
                                                      {Str12, "Serve & Volley Win"},
                                                      {Str13, "Long Rally"},
                                                      {Str14, "Risky Affair"},
                                                      {Str15, "Service Aces"},
                                                      {Str16, "Crit Shots"},
                                                      {Str17, "Slam Shots"},
                                                      {Str18, "Win Deuce"},
                                                      {Str19, "Baseline Winners"}},
                                                     Merged(WinStatistics(Int1), {{Int0, userScore}}), {{Float0, 0.f}});
}

// The try block spans the whole body, so a standard exception from reading or writing the gear
// data is logged and becomes "-1". The match report that asks for this text is then still sent.
std::string DarizeGameStats::GetUsedActiveGearJson() try {
    Ref<GameManager> scene = *GameManager::Instance;
    return scene ? WriteJson(scene->activeGearStatsData) : "-1";
} catch (const std::exception& failure) {
    CustomLogger::LogError("ActiveGearBI", std::string("Error in ActiveGearStatsData: ") + failure.what());
    return "-1";
}

}
