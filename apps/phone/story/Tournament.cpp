/*
 * Takes players through a timed tournament, alone or with two phones. An entry is played from the
 * event list, after which the leaderboard is opened and read row by row into lines of text. Time
 * is then moved past the end of the event, so that the final table and the prize can be seen. With
 * two phones the finished tables are also compared, and any difference throws.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/EventList.h"
#include "apps/phone/story/Telling.h"
#include "engine/scene/World.h"
#include "game/tournament/lobby/TournamentLobbyLeaderboardInfo.h"
#include "game/tournament/lobby/TournamentLobbyPlayerStatusInfo.h"
#include "game/tournament/results/TournamentCompleteInfoPopup.h"

using namespace engine;
using namespace tournament;

namespace {

constexpr const char* EventName = "Ace Chase";
// Its schedule, in seconds.
constexpr int Period = 600, Length = 420;

using Row = TournamentLobbyPlayerStatusInfo;

/// Fetches the standings anew: they are those of the moment when the tab opens.
TournamentLobbyLeaderboardInfo& OpenTable(ScriptedPhone& phone) {
    // Going by way of the other tab makes the leaderboard open anew even if it was showing
    // already.
    for (const char* tab : {"Overview", "Leaderboard"}) phone.Tap(tab), phone.Rest(1);
    phone.Picture("table");
    return *FindAll<TournamentLobbyLeaderboardInfo>().at(0);
}

std::vector<std::string> LinesOf(const TournamentLobbyLeaderboardInfo& table) {
    std::vector<std::string> lines;
    for (int index = 0; index < table.list->Count(); ++index) {
        // Each row is brought into view before it is read, because the list hands out the items
        // that it shows.
        table.list->MoveTo(index);
        const Row& row = *table.list->ShownItem(index)->Get<Row>();
        lines.push_back(
            fmt::format("    {:>4}  {:<20}{:>4}", Read(row.rankText), Read(row.nameText), Read(row.bestScoreText)));
    }
    return lines;
}

void TellPlace(ScriptedPhone& phone, std::string_view when) {
    const auto& table = OpenTable(phone);
    Tell("{} he is {} of {}, with {} points in all.", when, Read(table.selfStatusInfo->rankText), table.list->Count(),
         Read(table.selfStatusInfo->bestScoreText));
}

/// The first three, and the lines of these players.
void TellTable(const std::vector<std::string>& lines, const std::vector<std::string>& names) {
    Tell("");
    bool isInGap = false;
    for (size_t index = 0; index < lines.size(); ++index) {
        bool isTold = index < 3 || std::ranges::any_of(names, [&](auto& name) { return Contains(lines[index], name); });
        if (isTold || !isInGap) Tell("{}", isTold ? lines[index] : "          ...");
        isInGap = !isTold;
    }
    Tell("");
}

void PlayEntry(ScriptedPhone& phone, Form form) {
    WaitForFirstServe(phone, form);
    phone.Picture("target", 8);
    WaitForLastPoint(phone);
    WaitForResult(phone);
    phone.Picture("result");
    LeaveResult(phone);
}

}

void PlayATournament(ScriptedPhone& phone) {
    phone.PassTimeUntil(Period, 2);
    Tell("He waits for the next \"{}\": thirty seconds at a moving target, and the scores of all tries add up.",
         EventName);
    PlayFromList(phone, EventName);
    PlayEntry(phone, Form::Usual);
    TellPlace(phone, "After his first try");

    Tell("\nHe pays for another one, while more players join.");
    phone.Tap("PLAY NOW");
    PlayEntry(phone, Form::Best);
    TellPlace(phone, "Now");

    // Taken after both tries are over and before time moves on, so that the difference below is
    // the prize alone.
    int coins = Coins();
    // Length + 2 is 422 of the period's 600 seconds, two past the 420 that the event lasts.
    phone.PassTimeUntil(Period, Length + 2);
    Tell("\nHe leaves his third try, and the others use theirs. Then the time is up:");
    TellTable(LinesOf(OpenTable(phone)), {PlayerName()});
    phone.Tap("CONTINUE");
    // Coins and popup may come in either order. Waiting for both makes the sum complete and the
    // popup's first element exist when they are told.
    phone.WaitFor("his prize", [&] { return Coins() > coins && !FindAll<TournamentCompleteInfoPopup>().empty(); });
    phone.Picture("prize", 1);
    Tell("For coming {} he gets {} coins.", Read(FindAll<TournamentCompleteInfoPopup>()[0]->rank), Coins() - coins);
    phone.PressBack();
    GoHome(phone);
}

void ShareATournament(ScriptedPhone& phone, App& first, App& second) {
    phone.PassTimeUntil(Period, 2);
    Tell("Both enter the next \"{}\", one after the other.\n", EventName);
    for (App* app : {&first, &second})
        (*app)([&] {
            PlayFromList(phone, EventName);
            PlayEntry(phone, Form::Usual);
            TellPlace(phone, PlayerName() + " has played, and");
        });
    phone.PassTimeUntil(Period, Length + 2);
    auto readTable = [&] { return LinesOf(OpenTable(phone)); };
    std::vector<std::string> lines = first(readTable), others = second(readTable);
    // The lines hold rank, name and score, so a difference in any of these shows, as does another
    // order or number of players.
    if (lines != others)
        throw std::runtime_error("The tables differ:\n" + Join(lines, "\n") + "\n\n" + Join(others, "\n"));
    Tell("\nWhen the time is up, both phones show the same table of {} players:", lines.size());
    TellTable(lines, {first(PlayerName), second(PlayerName)});
}
