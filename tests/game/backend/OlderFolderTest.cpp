/*
 * Writes the JSON files of an earlier back end into a server's data folder, starts the present one
 * on them and asks it, as a phone would, what has become of the accounts, money, matches and gear.
 * The fixture stops the server and swaps its database for the files, so a test has to call Restart
 * before it signs in. What was half done when the old server stopped must be finished or undone
 * exactly once, and a folder that can't be read must stay as it was.
 */
#include <filesystem>
#include <fstream>

#include "engine/storage/StorageError.h"
#include "tests/game/backend/MatchCalls.h"

using namespace engine;

namespace {

/// What a back end has left that kept a file for each service. It was killed in the midst of three things: Ann's match
/// "half" had its prize, her match "cut" had not, and the money of her second withdrawal hadn't left.
const std::pair<const char*, const char*> Files[] = {
    {"users.json", R"({"100001": {"appUser": {"referralCode": "R100001", "user": {"id": "100001",
        "phone": "+15550100001", "userName": "Annie", "profileImage": "https://localhost:1/pictures/ab.png"}}},
        "100002": {"appUser": {"user": {"id": "100002", "userName": "Guest"}}, "guestDeviceId": 1}})"},
    {"wallets.json", R"({"100001": {
        "summary": {"realWallet": {"currencyCode": "QEL", "winningsAmount": 40},
            "realWallets": [{"currencyCode": "QEL", "winningsAmount": 40}],
            "virtualWallets": [{"currencyType": "COINS", "amount": 700}]},
        "ledger": [{"currencyCode": "QEL", "amount": 65}, {"currencyCode": "QEL", "amount": -25}],
        "booked": {"withdrawal 0": {"winnings": -25}, "prize half": {"virtuals": {"COINS": 180}},
            "fee cut": {"virtuals": {"COINS": -100}}},
        "boosts": {"XPMultiplier": {"multiplier": 2, "until": 9999999999}}}})"},
    {"withdrawals.json", R"({"100001": [{"time": 1, "amount": 25, "withdrawToId": "ann"},
        {"time": 2, "amount": 30, "withdrawToId": "ann", "isPending": true}]})"},
    {"entries.json", R"({"counts": {"100001": {"102": {"eventId": 102, "count": 7}}},
        "open": [{"matchId": "half", "userId": "100001", "eventId": 102},
            {"matchId": "cut", "userId": "100001", "eventId": 102}]})"},
    {"careers.json", R"({"100001": {"xp": {"level": 4, "points": 500, "nextTarget": 700}, "noted": {"half": 50}}})"},
    {"history.json", R"({"100001": [{"GameSessionId": "later"}, {"GameSessionId": "earlier"}]})"},
    {"items.json", R"({"lastId": 41, "byUser": {"100001": [
        {"id": 40, "characterId": "gear-40", "characterType": "GEAR", "nft": {"rarity": "COMMON", "media": []},
            "nftTemplateName": "sun_visor", "grade": 2, "abilities": [{"Gear_Ability_Id": "stamina"}]},
        {"id": 41, "characterId": "gear-41", "characterType": "GEAR", "nftTemplateName": "no_longer_made"}]}})"},
    {"story.json", R"({"100001": {"progression": {"currentChapterId": 1, "currentStageLevel": 3}}})"},
    {"tournaments.json", R"([{"id": "cup", "eventId": 108, "occurrence": 1, "end": 99999999999, "entrants": [
        {"user": {"userId": "100001"}, "entries": [{"score": 7}]}, {"user": {"userId": "100002"}}]}])"},
    {"leaderboard.json", R"({"current": {"start": 1, "end": 99999999999, "winners": [
        {"userId": "100001", "wins": {"one": 30, "two": 12}}]}, "last": {}})"},
    {"devices.json", R"([{"signature": "x"}, {"signature": "y", "currentUserId": "100002"}])"}};

class OlderFolder : public MatchCalls {
protected:
    OlderFolder() {
        // The server has to be down before its files are exchanged. The base class has started it
        // by now, and `data` is set before this body runs.
        server.Kill();
        // With its own database still there, the start would have no need of the older files. The
        // write-ahead log goes too, as it belongs to that database.
        for (const char* file : {"books.db", "books.db-wal"}) std::filesystem::remove(data + file);
        // The stream is a temporary that closes at the end of the statement, so the text is on
        // disk before a server looks for it.
        for (const auto& [file, text] : Files) std::ofstream(data + file) << text;
    }
    Json Get(const std::string& path) { return Read(Ask(ann, "GET", path)); }

    std::string data = server.Folder() + "/data/";
    // Signed in by the tests, since no server runs when the fixture is built.
    Player ann;
};

TEST_F(OlderFolder, IsTakenOverWholeAtTheFirstStart) {
    // The first start takes the files over, the second reads what the first has stored. The same
    // numbers both times show that nothing is refunded or counted twice.
    for (int start = 0; start < 2; ++start) {
        SCOPED_TRACE(start);
        Restart();
        ann = SignIn(Ann);
        EXPECT_EQ(ann.appUser->user->userName, "Annie");
        EXPECT_THAT(ann.appUser->user->profileImage.Str(), testing::EndsWith("/pictures/ab.png"));
        Json wallet = Get("wallet/users/{user}/walletSummary");
        // Both matches were open and only "cut" has no prize booked, so just its fee is returned:
        // 700 + 100 = 800.
        EXPECT_EQ(wallet["virtualWallets"][0]["Amount"].AsInt(), 800) << "one of two fees comes back";
        EXPECT_EQ(wallet["realWallet"]["winningsAmount"].AsInt(), 40);
        // The file has the oldest entry first, 65 and then -25, while the answer begins with the
        // newest.
        EXPECT_EQ(Get("wallet/users/{user}/v2/walletLedger?pn=0&ps=9")[0]["amount"].AsInt(), -25);
        // Seven plays were noted. The one whose fee came back doesn't count, which leaves six.
        EXPECT_EQ(Get("games/app/{app}/user/{user}/country/US/userPlayEventCountDetail")[0]["count"].AsInt(), 6);
        EXPECT_EQ(Get("xp/apps/{app}/user/{user}/userXp")["level"].AsInt(), 4);
        Json history = Get("games/apps/{app}/user/{user}/matchHistoryWithUserData?pn=0&ps=9");
        // The history, unlike the ledger, already had its newest match first, so its order must
        // not be turned round.
        EXPECT_EQ(history[0]["GameSessionId"], "later");
        EXPECT_EQ(history[1]["GameSessionId"], "earlier");
        EXPECT_EQ(Get("games/story-mode/apps/{app}/users/{user}/userProgress")["currentStageLevel"].AsInt(), 3);
        Json entries = Get("games/users/{user}/sessionGroup/cup/entryResultData");
        EXPECT_EQ(entries[0].FindAnyCase("score")->AsInt(), 7);
        // The file lists two devices, so a new one gets 3. On the second start the same signature
        // is known and keeps that number.
        EXPECT_EQ(Read(RegisterDevice("new"))["device"]["id"].AsInt(), 3);
    }
    // The pending withdrawal of 30 was never booked against the winnings, so the full 40 can still
    // be withdrawn. Had it been taken off, 10 would be left and this would fail.
    Json body = Json().Set("withdrawAmount", "40").Set("withdrawToId", "ann").Set("withdrawTo", "PayPal");
    EXPECT_EQ(Ask(ann, "POST", "unclassified/email/{user}/sendWithdrawEmail",
                  body.Set("emailId", "ann@mail.example").ToString())
                  .status,
              200);
    // The files are moved aside, not deleted, so a later start doesn't take them over again.
    EXPECT_TRUE(std::filesystem::exists(data + "older/wallets.json"));
    EXPECT_FALSE(std::filesystem::exists(data + "wallets.json"));
}

TEST_F(OlderFolder, HasGearThatGetsWhatItsKindHasGotSince) {
    Restart();
    ann = SignIn(Ann);
    Json items = Get("character/apps/{app}/users/{user}/fetchUserCharactersMetadata");
    ASSERT_EQ(items.Items().size(), 2);
    // The file says "stamina" and has no media. Both now come from what is known of this kind of
    // gear, found by its template name.
    EXPECT_EQ(items[0]["abilities"][0]["Gear_Ability_Id"], "accuracy");
    EXPECT_FALSE(items[0]["nft"]["media"].Items().empty());
    EXPECT_EQ(items[0]["grade"].AsInt(), 2) << "and keeps what is its own";
    EXPECT_EQ(items[1]["characterId"], "gear-41") << "so does what is no longer made";
}

TEST_F(OlderFolder, IsLeftAsItIsWhenAFileIsDamaged) {
    // Opening the stream cuts the good file short and leaves JSON that breaks off.
    std::ofstream(data + "story.json") << "[{";
    EXPECT_THROW(Restart(), StorageError);
    // One bad file stops the takeover as a whole. Files that could be read must not have been
    // moved either, or the next start would miss them.
    for (const auto& [file, text] : Files) EXPECT_TRUE(std::filesystem::exists(data + file)) << file;
    std::ofstream(data + "story.json") << "{}";
    // With the file mended the same folder is taken over, so the failed attempt has left nothing
    // behind that passes for a finished one.
    Restart();
    EXPECT_EQ(SignIn(Ann).appUser->user->userName, "Annie");
}

}
