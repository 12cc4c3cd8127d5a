/*
 * Measures a back end that runs in this process, first with 200 accounts and then with 100,000.
 * Fill writes the accounts straight into the books, and the later steps reach them by number
 * through IdOf, which relies on ids that are handed out in sequence. One server then goes through
 * a restart, the ends of matches, purchases over real connections and pages of the market. The
 * steps share its state, so their order is part of what is measured.
 */
#include "apps/benchmark/Accounts.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/Folder.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/device/Device.h"
#include "engine/web/WebClient.h"
#include "game/backend/LocalBackend.h"
#include "game/backend/champs/ItemKinds.h"
#include "game/backend/games/Matches.h"
#include "game/backend/games/Players.h"
#include "game/backend/market/Market.h"
#include "game/backend/seasons/Seasons.h"
#include "game/common/remoteconfig/RemoteConfig.h"

using namespace engine;
using backend::Backend;
using common::RemoteConfig;

namespace {

// The smaller round has Matches * 2 = 200 accounts, just enough for a buyer on each of the 200
// connections. More connections would need more accounts.
constexpr int FirstId = 100001, Friendly = 101, Connections = 200;
constexpr int Matches = 100;

// Account 0 is "100001" and account 199 is "100200". That fits only if Accounts::Make counts up by
// one from FirstId in an empty folder.
std::string IdOf(int account) { return std::to_string(FirstId + account); }

/// Players with all that the first look at the lobby makes for them.
void Fill(backend::LocalBackend& server, int accounts) {
    // Each call into the server makes a hundred accounts at most, so that the large round isn't
    // one enormous call.
    constexpr int AtOnce = 100;
    for (int made = 0; made < accounts; made += AtOnce)
        server([&](Backend& backend) {
            for (int i = made; i < std::min(made + AtOnce, accounts); ++i) {
                std::string id = backend.Get<backend::Accounts>().Make().Id();
                // The results are dropped: these calls are made for the entries that a first
                // question creates.
                backend.Get<backend::Wallets>().Of(id);
                backend.Get<backend::Progress>().Of(id);
                backend.Get<backend::Seasons>().Of(id);
                backend.Get<backend::Collections>().Of(id);
            }
        });
}

// Sorts its own copy, so the caller's order stays. Of an even number it takes the upper middle: of
// 100 times, index 50, the 51st smallest. There must be at least one time.
double Median(std::vector<double> times) {
    std::ranges::sort(times);
    return times[times.size() / 2];
}

std::string SignIn(Backend& backend, int account) {
    return backend.Get<backend::Sessions>().Open(IdOf(account), "0123456789abcdef").jwtToken;
}

// Leaves the match half over: the first seat has ended with 5, the second is still to end. The
// caller does that through the reference, so the match has to stay where it is until then.
backend::Match& Open(Backend& backend, int one, int other) {
    auto& players = backend.Get<backend::Players>();
    auto& matches = backend.Get<backend::Matches>();
    backend::Match& match = matches.Open("benchmark", backend.Get<backend::Events>().Find(Friendly),
                                         {players.Person(IdOf(one), nullptr), players.Person(IdOf(other), nullptr)});
    matches.Start(match);
    Time().utc += std::chrono::minutes(1); // a match that is won at once is doubted
    matches.End(match, match.seats[0], 5);
    return match;
}

/// From the second player's end until both results leave.
void MeasureMatches(backend::LocalBackend& server, int accounts) {
    std::vector<backend::Match*> running;
    std::vector<double> times;
    auto open = [&](int number) {
        server([&](Backend& backend) {
            // Spreads the pairs over all accounts without using one twice. With 100,000 accounts
            // the step is 2 * 500 = 1000, so match 7 has accounts 7000 and 7001; with 200 it is 2,
            // which gives 14 and 15. Below 200 accounts the step would be 0 and all matches would
            // share the first pair.
            int one = number * 2 * (accounts / Matches / 2) % accounts;
            running.push_back(&Open(backend, one, one + 1));
        });
    };
    auto end = [&](Backend& backend, backend::Match* match) {
        backend.Get<backend::Matches>().End(*match, match->seats[1], 3);
    };
    for (int number = 0; number < Matches / 2; ++number) open(number);
    for (backend::Match* match : running) {
        // The clock runs around the whole call into the server, so what the server does on leaving
        // the call is counted too.
        double before = Milliseconds();
        server([&](Backend& backend) { end(backend, match); });
        times.push_back(Milliseconds() - before);
    }
    Print(Median(times), "ms", "the end of a match between two people");
    // These matches have ended. Were they kept, the loop below would end them a second time.
    running.clear();
    for (int number = Matches / 2; number < Matches; ++number) open(number);
    double before = Milliseconds();
    // All the ends happen inside one call, in contrast to the loop above with its call for each
    // match.
    server([&](Backend& backend) {
        for (backend::Match* match : running) end(backend, match);
    });
    Print(Milliseconds() - before, "ms", fmt::format("until the last result, when {} end at once", running.size()));
}

/// Each buys one boost after the other.
void MeasureChanges(backend::LocalBackend& server) {
    // The callers get an App of their own beside the server's. Both live on this thread, so
    // neither gets on unless the loops below step it.
    App phones;
    phones.log.echo = false;
    std::vector<std::string> tokens;
    std::string url, order;
    server([&](Backend& backend) {
        // Two reads: settings/game.json names another content file under "defaultRemoteConfig",
        // and that one holds the boost's price, strength and duration. Its keys are in lower case,
        // hence ToLower.
        Json settings =
            Backend::ReadContent(Backend::ReadContent("settings/game.json")["defaultRemoteConfig"].AsText());
        auto setting = [&](const char* key) { return settings[ToLower(key)]; };
        Json wish =
            Json().Set("dailyRewardType", "XPMultiplier").Set("amount", setting(RemoteConfig::BOOSTER_MULTIPLIER));
        order = Json()
                    .Set("rewardToPurchase", wish.Set("duration", setting(RemoteConfig::BOOSTER_DURATION)))
                    .Set("rewardToSpend", setting(RemoteConfig::XP_MULTIPLIER_PRICE))
                    .ToString();
        url = backend.Url();
        for (int i = 0; i < Connections; ++i) {
            backend.Get<backend::Wallets>().Book(IdOf(i), "money", {.virtuals = {{"COINS", 1'000'000'000}}}, "");
            tokens.push_back(SignIn(backend, i));
        }
    });
    phones([&] { server.Connect(); });

    int done = 0, failed = 0, open = 0;
    bool isOver = false;
    // Sends one purchase, and the answer to it sends the next. So each user has one request under
    // way at a time, and all connections stay busy without a queue.
    std::function<void(int)> buy = [&](int user) {
        ++open;
        // Each purchase gets a fresh requestId, so that no two of them look like one request sent
        // again.
        WebRequest request{.method = "POST",
                           .url = fmt::format("{}/wallet/users/{}/apps/tessivo.ralvanto/purchaseReward?requestId={}",
                                              url, IdOf(user), NewGuid()),
                           .headers = {{"QEL-USER-AUTH-TOKEN", tokens[user]}},
                           .body = order};
        // The callback holds the counters, the tokens and buy itself by reference. This function
        // must therefore not return while an answer is outstanding, which is what open counts.
        Web().Send(request, [&, user](const WebResponse& answer) {
            --open;
            ++(answer.IsSuccess() ? done : failed);
            if (!isOver) buy(user);
        });
    };
    // Steps the callers and the server in turn until the time is up. The counters start from zero,
    // so the figures printed below belong to the last run alone.
    auto run = [&](double seconds) {
        done = failed = 0;
        double end = Milliseconds() + seconds * 1000;
        while (Milliseconds() < end) phones.Step(0), server.Step(0);
    };
    phones([&] {
        for (int user = 0; user < Connections; ++user) buy(user);
    });
    run(3); // the connections are made
    run(10);
    // The divisor has to match the seconds of the run above: 25,000 purchases in it are 2500 a
    // second.
    Print(done / 10.0, "/s", fmt::format("changes over {} connections, {} failed", Connections, failed));
    // From here on an answer starts no new purchase, so the loop below can empty the connections.
    // It has to, before the locals that the callbacks refer to are gone.
    isOver = true;
    while (open > 0) phones.Step(0), server.Step(0);
}

void MeasureOffers(backend::LocalBackend& server, int accounts) {
    // Accounts 0, 5, 10 and so on sell: 40 offers with 200 accounts, 20,000 with 100,000.
    for (int seller = 0; seller < accounts; seller += 5)
        server([&](Backend& backend) {
            // The seller is first given a champ, and the id that Give reports is the one put up
            // for sale.
            const Json& champ = backend.Get<backend::ItemKinds>().AnyChamp();
            std::string id = backend.Get<backend::Collections>().Give(IdOf(seller), champ)["characterId"].AsText();
            backend.Get<backend::Market>().Offer(IdOf(seller), id, 10);
        });
    WebRequest request{.method = "GET"};
    server([&](Backend& backend) {
        request.url = fmt::format("/character/apps/{}/users/{}/listings?characterType=NFT&ps=10&startId=0",
                                  backend.AppId(), IdOf(0));
        request.headers.Set("QEL-USER-AUTH-TOKEN", SignIn(backend, 0));
    });
    std::vector<double> times;
    for (int i = 0; i < 100; ++i) {
        double before = Milliseconds();
        // Asks the routes directly, so the figure is the work on the page without any network.
        server([&](Backend& backend) { backend.Routes().Answer(request); });
        times.push_back(Milliseconds() - before);
    }
    Print(Median(times), "ms", "a page of the market, where one in five sells a champ");
}

}

void MeasureAccounts() {
    for (int accounts : {Matches * 2, 100'000}) {
        fmt::print("{} accounts\n", accounts);
        // A new folder for each round, so that the ids begin at FirstId again. It is declared
        // before the server and thus outlives it.
        Folder folder;
        backend::LocalBackend server(folder.Path());
        server.GetApp().log.echo = false;
        Fill(server, accounts);
        // Ends the server that made the accounts, so that the restart has to work from what is in
        // the folder.
        server.Kill();
        double before = Milliseconds();
        server.Restart();
        server.GetApp().log.echo = false;
        Print(Milliseconds() - before, "ms", "a start");
        MeasureMatches(server, accounts);
        MeasureChanges(server);
        Print(HeapMegabytes(), "MB", "in use, with the callers");
        // Comes last, because the champs and offers it adds would weigh on the other figures.
        MeasureOffers(server, accounts);
    }
}
