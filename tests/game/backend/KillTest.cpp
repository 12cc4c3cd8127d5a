/*
 * Kills a working back end fifty times on the same folder, and then compares its books with the
 * answers that had left it. A forked child plays as one account and writes a letter into a pipe
 * for each answer, but only once the books are saved. The parent collects the letters, kills the
 * child at a random moment and drains the pipe. At the end a fresh back end opens the folder, and
 * its bookings, wallet, statistics and purchases must agree with each other and with the letters.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "engine/crypto/SecureRandom.h"
#include "game/backend/LocalBackend.h"
#include "game/backend/shop/Shop.h"
#include "game/backend/users/Sessions.h"
#include "game/backend/wallet/Progress.h"
#include "tests/support/TestApp.h"

using namespace engine;
using namespace backend;

namespace {

constexpr const char* Me = "100001";
constexpr int Price = 150, TicketPrice = 250, BoostSeconds = 3600, Fortune = 1'000'000;

/// Calls until it is killed. Each answer that leaves is a letter in the pipe: "b" for a bought boost, "m" for a match,
/// "t" for tickets from the shop.
class Player {
public:
    Player(const std::string& folder, int answers)
        : server_(folder, {.keyFolder = "build/test-keys"}), answers_(answers) {
        server_.GetApp().log.echo = false;
        server_([this](Backend& backend) {
            auto& accounts = backend.Get<Accounts>();
            // The folder outlives each kill, so a later start finds the account. The test relies
            // on the first one made having the id Me.
            if (!accounts.Find(Me)) accounts.Make();
            // The last check sums up the bookings themselves, so it holds however many of them
            // this leaves.
            backend.Get<Wallets>().Book(Me, "fortune", {.virtuals = {{"COINS", Fortune}}}, "");
            token_ = backend.Get<Sessions>().Open(Me, "0123456789abcdef").jwtToken;
        });
    }

    [[noreturn]] void Play() {
        for (int match = 0;; ++match) {
            // A new id makes each purchase one of its own. The amounts in the body must match
            // Price and BoostSeconds, by which the test counts them.
            Post("wallet/users/{}/apps/tessivo.ralvanto/purchaseReward?requestId=" + NewGuid(), 'b',
                 R"({"rewardToPurchase": {"dailyRewardType": "XPMultiplier", "amount": 2, "duration": 3600},
                     "rewardToSpend": {"amount": 150, "currencyType": "COINS"}})");
            Json begun =
                Post("games/app/tessivo.ralvanto/user/{}/initiateSinglePlayerGameSession", 0,
                     Json().Set("requestId", match).Set("pvpGameId", "PROD_tessivo.ralvanto_106_ralvanto").ToString());
            // Moves only the clock of this process: the match seems to have lasted a minute,
            // without any waiting.
            server_.GetApp().clock.utc += std::chrono::minutes(1);
            Post("games/app/tessivo.ralvanto/user/{}/endSinglePlayerGameSession", 'm',
                 Json().Set("gameSessionId", begun["gameSessionId"]).Set("score", 10).ToString());
            Post("wallet/apps/tessivo.ralvanto/users/{}/buyShopItem?shopItemId=411&requestId=" + NewGuid(), 't', "");
        }
    }

private:
    Json Post(const std::string& path, char letter, const std::string& body) {
        WebResponse answer;
        server_([&](Backend& backend) {
            answer = backend.Routes().Answer({.method = "POST",
                                              .url = "/" + fmt::format(fmt::runtime(path), Me),
                                              .headers = {{"QEL-USER-AUTH-TOKEN", token_}},
                                              .body = body});
            // With letter 0 a good answer leaves nothing in the pipe, but a failed one still
            // leaves a question mark.
            if (answer.status != 200) letter = '?';
            // Written any earlier, a letter could stand for a call that the kill then wipes out. A
            // byte in the pipe outlives the process that wrote it.
            TheBooks().WhenSaved([&] {
                if (letter && write(answers_, &letter, 1) != 1) _exit(1);
            });
        });
        return Json(answer.body).AsJson();
    }

    LocalBackend server_;
    int answers_;
    std::string token_;
};

/// The answers of a back end that was killed in the midst of its work, after at least so many of them.
std::string PlayAndKill(const std::string& folder, size_t least, int microseconds) {
    int pipes[2];
    if (pipe(pipes) != 0) throw std::runtime_error("no pipe");
    pid_t child = fork();
    if (child == 0) {
        close(pipes[0]);
        try {
            // The child never gets past this block: Play doesn't return, and _exit ends it without
            // running the test program's own clean-up.
            Player(folder, pipes[1]).Play();
        } catch (const std::exception& error) {
            std::fputs(error.what(), stderr);
            _exit(1);
        }
    }
    // As long as the parent held a writing end too, its last reads would never see the end of the
    // pipe.
    close(pipes[1]);
    std::string answers;
    auto read = [&] {
        char letter = 0;
        bool isThere = ::read(pipes[0], &letter, 1) == 1;
        if (isThere) answers += letter;
        return isThere;
    };
    // With `least` 0 nothing is read here, so the kill can fall into the start. It also ends when
    // the child dies by itself.
    while (answers.size() < least && read()) {
    }
    usleep(microseconds);
    kill(child, SIGKILL);
    // Letters that were written before the kill still lie in the pipe and count as answered.
    while (read()) {
    }
    waitpid(child, nullptr, 0);
    close(pipes[0]);
    return answers;
}

}

TEST(KilledBackEnd, LosesNoAnsweredCallAndPaysNothingTwice) {
    constexpr int Kills = 50;
    TestFolder folder;
    std::mt19937 dice(1);
    std::string answers;
    for (int kill = 0; kill < Kills; ++kill) {
        // Kills 9, 19, 29, 39 and 49 wait for no answer and come within 200 ms of the fork.
        bool duringItsStart = kill % 10 == 9;
        answers += duringItsStart ? PlayAndKill(folder.path, 0, int(dice() % 200'000))
                                  : PlayAndKill(folder.path, 1 + dice() % 40, int(dice() % 3000));
    }
    // The other 45 kills wait for 1 to 40 answers, about 20 on average, which makes some 900. Far
    // fewer would mean that the child hardly worked.
    EXPECT_GT(answers.size(), 800u);
    EXPECT_EQ(std::ranges::count(answers, '?'), 0);

    LocalBackend server(folder.path, {.keyFolder = "build/test-keys"});
    server([&](Backend& backend) {
        int coins = 0, prizes = 0, boosts = 0, tickets = 0;
        const Stored<Booking> bookings("bookings");
        for (const Booking* booking : bookings.All()) {
            int change = booking->virtuals.Get("COINS");
            coins += change;
            prizes += change == 10;
            boosts += change == -Price;
            // The coins and the five tickets must stand in the same booking, else half a purchase
            // could pass as a whole one.
            tickets += change == -TicketPrice && booking->virtuals.Get("TICKETS") == 5;
        }
        Wallet& wallet = backend.Get<Wallets>().Of(Me);
        EXPECT_EQ(wallet.Virtual("COINS").Amount, coins + 500) << "with what everybody begins with";
        // Each boost adds an hour to the end of the last, so three leave nearly 10800 seconds.
        // Rounding takes care of the moments that have passed since.
        EXPECT_EQ(std::lround(double(wallet.boosts.Get("XPMultiplier").until - NowInSeconds()) / BoostSeconds), boosts);
        EXPECT_EQ(backend.Get<Progress>().Of(Me).stats.matchesPlayed, prizes);
        EXPECT_EQ(Stored<ShopCareer>("shop").Get(Me).purchases["411"].PurchaseCount, tickets);
        for (auto [letter, booked] : {std::pair('b', boosts), {'m', prizes}, {'t', tickets}}) {
            auto answered = int(std::ranges::count(answers, letter));
            EXPECT_GE(booked, answered) << letter;
            // The calls come one after another, so a kill can cut off at most one answer whose
            // booking is already saved. With 300 letters, 300 to 350 bookings are right.
            EXPECT_LE(booked, answered + Kills) << letter;
        }
    });
}
