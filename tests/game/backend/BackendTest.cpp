/*
 * Tests the back end as a whole: its content, its stored books, its keys and the way it answers
 * calls. Tests of the running server use the BackendCalls fixture, while those of the content
 * start servers of their own on a changed copy of the content folder. Many of them follow one
 * pattern: do something, kill or restart the server, and see that tokens, ids and versions still
 * hold. Others feed it broken files, a full disk or malformed bodies and look at the status, the
 * message or the log that comes of it.
 */
#include <filesystem>
#include <fstream>
#include <random>
#include <set>
#include <thread>

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/storage/StorageError.h"
#include "game/api/AppModule.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/backend/content/StaticData.h"
#include "game/backend/users/Accounts.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/configuration/CommonConstants.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/VersionDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/gear/NftTemplateConfig.h"
#include "tests/engine/storage/SmallDisk.h"
#include "tests/game/backend/BackendCalls.h"
#include "tests/support/ApiTest.h"
#include "tests/support/WaitFor.h"

using namespace engine;
using backend::Backend;
using testing::HasSubstr;
using testing::Not;

using BackendTest = BackendCalls;

namespace {

constexpr const char* Champs = "character/apps/{app}/users/{user}/fetchUserCharactersMetadata";

}

TEST_F(BackendTest, EveryDocumentHasTheVersionThatTheListNames) {
    const std::pair<const char*, const char*> documents[] = {
        {"game-content/gameData", "gameDataList"},
        {"game-content/events/BATTLE", "battleEvents"},
        {"game-content/events/SALE", "saleEvents"},
        {"gamechallenge/countryCode/US/getChallenges", "seasonChallengeDTOList"},
        {"unclassified/staticValues", "KeyValuePairs"},
        {"wallet/apps/{app}/shopItems", "shopItemDtoList"},
        {"wallet/apps/{app}/getAdsPlacements", "adsPlacementDtoList"},
        {"character/apps/{app}/nftTemplateData", "negativeDiff"},
    };
    // Asks anew at each call, so that the lists before and after a change can be compared.
    auto versions = [&] { return Read(Send("GET", "unclassified/apps/{app}/dataVersions"))["staticDataVersions"]; };
    Json listed = versions();
    for (const auto& [path, list] : documents) {
        // A version that no document has, so that the answer brings the data.
        Json document = Read(Send("GET", std::string(path) + "?version=-1"));
        EXPECT_GT(document["version"].AsInt(), 1) << path;
        // The document tells its own category, and under that name the list must show the same
        // version.
        EXPECT_EQ(document["version"], listed[document["dataCategory"].AsText()]) << path;
        EXPECT_TRUE(document["data"][list].IsArray()) << path;
    }
    auto templates =
        FromJson<gear::NftTemplateDeltaConfigDto>(Read(Send("GET", "character/apps/{app}/nftTemplateData")));
    // Without a version in the query, the answer must bring as many templates as the app loads for
    // itself.
    EXPECT_EQ(templates.data.positiveDiff.Size(), gear::NftTemplateConfig::LoadNftTemplateConfig().Size());

    Restart();
    // Versions must not change with a mere restart, or apps would load everything again.
    EXPECT_EQ(versions(), listed);
    server([](Backend& backend) {
        backend.Get<backend::StaticData>().Replace(gameContent::StaticDataTypes::SALE,
                                                   Json::Parse(R"({"saleEvents": [{}]})"));
    });
    // Changed content gets a new version, and the list and the document must agree on it.
    EXPECT_NE(versions()["SALE"], listed["SALE"]);
    EXPECT_EQ(versions()["SALE"], Read(Send("GET", "game-content/events/SALE"))["version"]);
}

TEST_F(BackendTest, APhoneWhoseDateIsWrongGoesByTheServersClock) {
    // How far the app's idea of the server's time is off, in seconds.
    auto error = [&] {
        return core::TimeUtility::GetServerTime() - server([](Backend&) { return backend::NowInSeconds(); });
    };
    auto ask = [&] { Read(Send("GET", "unclassified/apps/{app}/dataVersions")); };
    // 40 days ahead, 400 days behind, and 40 seconds either way: small errors must be put right as
    // well as large ones.
    for (int seconds : {40 * 86400, -400 * 86400, 40, -40}) {
        app.clock.utc = server.GetApp().clock.utc + std::chrono::seconds(seconds);
        // Forgets the time learned in the round before; otherwise the next answer would not have
        // to set it.
        app.clock.analytics.reset();
        core::TimeUtility::OnClockSet();
        ask();
        EXPECT_EQ(error(), 0) << seconds;
    }

    app.clock.analytics.reset();
    // The request still succeeds, since Read demands a 200, but it goes to an address with another
    // host name, and the clock must stay unset.
    for (auto& [environment, hosts] : api::AppModule::Settings->environments)
        hosts.baseUrl = Replace(hosts.baseUrl, "localhost", "127.0.0.1");
    ask();
    EXPECT_FALSE(app.clock.analytics) << "no other server sets it: a player's picture may come from anywhere";
}

TEST(BackendContent, WithAMistakeIsRefusedAtTheStart) {
    TestApp app;
    // One folder for what the server keeps, one for a copy of the content, so the shipped files
    // are never changed.
    TestFolder home, folder;
    const std::string content = folder.path + "/content";
    std::filesystem::copy("content", content, std::filesystem::copy_options::recursive);
    // The server is a temporary that is gone at once. Only its constructor matters, as that is
    // where bad content has to throw.
    auto start = [&] { backend::LocalBackend(home.path, {.keyFolder = "build/test-keys"}, content); };
    // Starts once with the untouched copy, so that the refusals below can only come from the
    // mistakes.
    start();
    // File, right text and wrong text. "emplateName" lacks its first letter so that it fits both a
    // small and a capital T.
    const std::tuple<const char*, const char*, const char*> mistakes[] = {
        {"Shop.json", "emplateName\":\"", "emplateName\":\"no_"},
        {"Story.json", "emplateName\":\"", "emplateName\":\"no_"},
        {"LootBoxes.json", "emplateName\":\"", "emplateName\":\"no_"},
        {"Arena.json", "\"VirtualCurrency\"", "\"LootBox\""},
        {"Seasons.json", "\"VirtualCurrency\"", "\"LootBox\""},
        {"Seasons.json", ",\"currencyType\":\"COINS\"", ""},
        {"Seasons.json", "\"first_victory\"", "\"step_on_court\""},
        {"LevelPrizes.json", "VirtualCurrency", "Coins"},
        {"Leaderboard.json", "}", ""},
        {"Leaderboard.json", "\"minRank\":1", "\"minRank\":\"first\""},
        {"Leaderboard.json", "\"amount\":500", "\"amount\":-500"},
        {"Events.json", "\"id\":102", "\"id\":101"},
        {"Events.json", "\"COINS\"", "\"COIN\""},
        {"FreeClaim.json", "\"pause\"", "\"break\""},
        {"settings/rewards.json", "}", ""},
        {"settings/live_offers.json", "\"tiger_racket\"", "\"tiger\""},
        {"settings/live_offers.json", "\"hours\":24", "\"hours\":\"a day\""},
        {"FreeClaim.json", "\"VirtualCurrency\"", "\"LootBox\""},
        {"Items.json", "\"champs\":{", "\"champs\":{},\"none\":{"},
        {"Items.json", "\"minted\":true", "\"minted\":false"},
        {"Items.json", "\"gear\":{", "\"gear\":{},\"none\":{"},
        {"Items.json", "\"passes\":{", "\"passes\":{},\"none\":{"},
        {"Items.json", "\"surnames\":[", "\"surnames\":[],\"none\":["}};
    for (const auto& [name, right, wrong] : mistakes) {
        // A name with a slash counts from the content folder, any other from its "backend" folder:
        // "Shop.json" becomes "backend/Shop.json", while "settings/rewards.json" stays.
        const std::string file = Contains(name, "/") ? name : fmt::format("backend/{}", name);
        // Text written out again from the parsed JSON, without blanks after the colons. The
        // patterns above, such as "amount":500, rely on that.
        const std::string text = Backend::ReadContent(file).ToString();
        // The stream is a temporary, so the file is flushed and closed before the server starts to
        // read it.
        auto write = [&](const std::string& json) { std::ofstream(fmt::format("{}/{}", content, file)) << json; };
        write(Replace(text, right, wrong));
        try {
            start();
            ADD_FAILURE() << name;
        } catch (const std::exception& refusal) {
            EXPECT_THAT(refusal.what(), testing::HasSubstr(name)) << "what an operator reads";
        }
        // Puts the right text back, so that the next refusal is due to its own mistake alone.
        write(text);
    }
}

TEST(BackendContent, ThatNamesWhatNobodyHasIsToldAtTheStart) {
    TestFolder folder;
    const std::string content = folder.path + "/content";
    std::filesystem::copy("content", content, std::filesystem::copy_options::recursive);
    // Starts a server on the changed folder and returns the warnings it logged. The folder has to
    // be set before the server is made, because the content is checked while it starts.
    auto start = [&] {
        TestApp app;
        Device::Current->packaged = content;
        Backend server({.keyFolder = "build/test-keys"});
        std::vector<std::string> told;
        for (const LogEntry& line : app.Lines())
            if (line.type == LogType::Warning) told.push_back(line.text);
        return told;
    };
    // Without this, a warning that is always there could pass for one of those expected below.
    ASSERT_THAT(start(), testing::IsEmpty()) << "the shipped content";
    // File, right text, wrong text and a part of the warning. These patterns are matched against
    // the file as it is written, blanks included. In "for an event 13," the comma makes sure that
    // the number ends there and isn't the right 131.
    const std::tuple<const char*, const char*, const char*, const char*> mistakes[] = {
        {"backend/Story.json", "story/otto.png", "story/otta.png",
         "].stageUiConfig.botDisplayImage: there is no picture \"story/otta.png\""},
        {"backend/Story.json", "Wise", "Sly", ".character.nft.traits: Dadiz has no skin for the mood \"Sly\""},
        {"backend/Items.json", "\"Lively\"", "\"Lazy\"",
         ".champs.Mira.nft.traits: Korva has no skin for the mood \"Lazy\""},
        {"backend/Seasons.json", "\"102\"", "\"1020\"", "for an event 1020, which doesn't exist"},
        {"backend/Seasons.json", "\"winstreak\"", "\"streak\"", "for \"streak\", which nobody counts"},
        {"backend/Seasons.json", "\"giftbox\"", "\"box\"", ".challengeLevelsList[0].box: there is no such member"},
        {"backend/Arena.json", "\"131\"", "\"13\"", "\"harbour_open\" for an event 13,"},
        {"backend/Events.json", "\"botMinLevel\": 3, \"botMaxLevel\": 3", "\"botMinLevel\": 7, \"botMaxLevel\": 8",
         "no bots for the event 109, so it gets those of level 9"},
        {"backend/Events.json",
         "\"game\": { \"botConfig\": { \"botLogic\": \"MULTI_PLAYER_AI\", \"botMinLevel\": 1, \"botMaxLevel\": 1",
         "\"game\": { \"bots\": { \"botMinLevel\": 1", "no bots for the event 101, so it gets those of level 0"},
        {"backend/Events.json", "\"entryFeeList\"", "\"fee\"", ".events[0].fee: there is no such member"},
        {"StaticData/KeyValuePairs.json", "plain_cap", "plain_hat", "\"plain_hat\", which doesn't exist"}};
    // These mistakes only cause warnings, so all go in together and one start is enough. The text
    // is read from the copy each time, so several mistakes in the same file add up.
    for (const auto& [file, right, wrong, told] : mistakes) {
        const std::string text = *PackagedFiles(content).ReadText(file);
        std::ofstream(content + "/" + file) << Replace(text, right, wrong);
    }
    std::vector<std::string> lines = start();
    // File name and message must stand in the same line, since several messages could come from
    // more than one file.
    for (const auto& [file, right, wrong, told] : mistakes)
        EXPECT_THAT(lines, testing::Contains(testing::AllOf(HasSubstr(file), HasSubstr(told))));
}

TEST(BackendHost, IsWhereItsCertificateHolds) {
    TestApp app;
    TestFolder home;
    for (const std::string host : {"localhost", "127.0.0.1"}) {
        // Both rounds use the same home folder, so the second server takes up what the first left
        // there, under another host name.
        backend::LocalBackend server(home.path, {.host = host, .keyFolder = "build/test-keys"});
        server.Connect();
        // Read only after connecting, since the address has to follow the host of this server.
        std::string picture = core::CommonConstants::DEFAULT_PROFILE_PIC();
        EXPECT_TRUE(picture.starts_with("https://" + host)) << picture;
        std::optional<int64_t> status;
        Web().Send({.url = picture}, [&](const WebResponse& answer) { status = answer.status; });
        // Without the fixture's Send the test has to step both sides itself until the callback has
        // run.
        EXPECT_TRUE(WaitFor([&] { server.Step(0), app.Step(0); }, [&] { return status.has_value(); }));
        EXPECT_EQ(status, 200) << host;
    }
}

TEST_F(BackendTest, TheAppFindsItsGameThroughThePinnedKey) {
    StartServices();
    std::optional<int64_t> status;
    // The versions come first and the game data is asked for in their callback, as the two calls
    // have to follow each other.
    gameContent::VersionDataUseCase::Instance()->FetchVersionData(
        [&] { gameContent::StaticDataUseCase::Instance()->FetchGameData([&](int64_t code) { status = code; }); });
    // Gives up after 60000 rounds of at least a millisecond; the status is then empty and the
    // check below fails instead of hanging.
    for (int i = 0; i < 60000 && !status; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        server.Step(0), app.Step(0);
    }
    ASSERT_EQ(status, 200);
    EXPECT_EQ(gameContent::StaticDataUseCase::Instance()->GameData()->MainSceneName(), "Match");
    app.Step(0);
    EXPECT_TRUE(app.Logged("Validation Successful"));
}

TEST_F(BackendTest, PicturesComeFromHereAndNothingElseOfItsFolders) {
    std::string base = api::AppModule::GetBaseAPIUrl(""), picture = core::CommonConstants::DEFAULT_PROFILE_PIC();
    // Has to stop the test, because the next line cuts off the base by its length.
    ASSERT_TRUE(picture.starts_with(base));
    // Every GIF file begins with GIF87a or GIF89a, so this shows that the picture itself came and
    // not some page.
    EXPECT_TRUE(Send("GET", picture.substr(base.size())).body.starts_with("GIF8"));
    EXPECT_THAT(Ask(SignIn(Ann), "GET", Champs).body, Not(HasSubstr("darize.example")));
    // Decoded, these are a step up to "../GameData.json", the absolute "/etc/passwd", a name with
    // a zero byte at its end and no name at all. None may lead to a file or a listing.
    for (const char* path : {"assets/..%2FGameData.json", "assets/%2Fetc%2Fpasswd", "assets/profile.gif%00", "assets/"})
        EXPECT_EQ(Send("GET", path).status, 404) << path;
}

TEST_F(BackendTest, EveryUserHasItemsOfHisOwnThatWearEachOther) {
    // Shared by both players, so an id that appears with Ann and again with Bob is found too. It
    // takes the numeric ids and the character ids alike.
    std::set<std::string> ids;
    for (const char* phone : {Ann, Bob}) {
        auto items = FromJson<std::vector<character::CharacterModelInfoData>>(Read(Ask(SignIn(phone), "GET", Champs)));
        int worn = 0;
        for (const auto& item : items) {
            EXPECT_TRUE(ids.insert(std::to_string(item.id)).second && ids.insert(item.characterId).second);
            for (const character::GearSlots& slot : item.gearSlots)
                for (const auto& gearId : slot.gears) {
                    auto gear =
                        std::ranges::find_if(items, [&](const auto& other) { return other.characterId == gearId; });
                    // Gear that is worn must be among the same player's items. This has to end the
                    // test, since the next line would otherwise read past the list.
                    ASSERT_NE(gear, items.end());
                    EXPECT_EQ(gear->gearParentId, item.id);
                    ++worn;
                }
        }
        // Makes sure that the loops above had something to check.
        EXPECT_GT(worn, 0);
    }
}

TEST_F(BackendTest, AnUnknownCallIsNamedWithoutItsQuery) {
    EXPECT_EQ(Send("GET", "wallet/boosters?code=secret").status, 404);
    // The path is right, but the app in it is not this one.
    EXPECT_EQ(Send("GET", "unclassified/apps/another.app/dataVersions").status, 404);
    // A known path with a method it doesn't offer is as unknown as any other.
    EXPECT_EQ(Send("DELETE", "game-content/gameData").status, 404);
    // The log helps to find the wrong call by method and path, but a query can hold secrets and is
    // left out.
    EXPECT_THAT(log, testing::AllOf(HasSubstr("GET /wallet/boosters"), Not(HasSubstr("secret"))));
}

TEST_F(BackendTest, KilledAndRestartedItHasLostNothing) {
    RegisterDevice("one");
    Player guest = SignIn(AsGuest("one")), ann = SignIn(Ann), gone = SignIn(Bob);
    std::string champs = Ask(ann, "GET", Champs).body;
    // One player logs out before the kill, to show that this is remembered too and his token
    // doesn't come back to life.
    Ask(gone, "POST", "user-management/users/{user}/logout");

    server.Kill();
    // With no server there is no HTTP status, and the call ends with 0.
    EXPECT_EQ(StatusFor(ann), 0);
    Restart();
    // Shows that the answers differ between players, so that the comparison for Ann means
    // something.
    EXPECT_NE(Ask(guest, "GET", Champs).body, champs);
    EXPECT_EQ(Ask(ann, "GET", Champs).body, champs);
    EXPECT_EQ(Renew(ann.refreshToken).status, 200);
    EXPECT_EQ(StatusFor(gone), 401);
    EXPECT_EQ(SignIn(AsGuest("one")).Id(), guest.Id());
    // The first device had number 1, so the count goes on where it was and no number is given
    // twice.
    EXPECT_EQ(Read(RegisterDevice("two"))["device"]["id"].AsInt(), 2);
}

TEST_F(BackendTest, ItDoesNotGoOnWithOtherKeysThanThoseOfItsBooks) {
    Player ann = SignIn(Ann);
    server.Kill();
    const std::string key = server.Folder() + "/secrets/key", away = server.Folder() + "/key";
    std::filesystem::rename(key, away);
    // Twice, because a first failed start might leave a new key behind with which the second would
    // succeed, and the old books would then be unreadable.
    for (int start = 0; start < 2; ++start) EXPECT_THROW(Restart(), StorageError);
    std::filesystem::rename(away, key);
    Restart();
    // With the old key back in its place, even the token from before is good again.
    EXPECT_EQ(StatusFor(ann), 200);
}

// So much is also left by 165 players who have each played 30 matches against a bot.
TEST_F(BackendTest, ItStartsAgainHoweverMuchItHolds) {
    Player ann = SignIn(Ann);
    server([](Backend& backend) {
        auto& accounts = backend.Get<backend::Accounts>();
        // 600 accounts with 60,000 characters each make 36 million characters that the next start
        // has to read.
        for (int i = 0; i < 600; ++i) accounts.Make().User().customGameData = std::string(60'000, 'x');
    });
    Restart();
    EXPECT_EQ(StatusFor(ann), 200);
}

TEST_F(BackendTest, WhatItCannotSaveItDoesNotPromise) {
    {
        SmallDisk full(0);
        EXPECT_EQ(RegisterDevice("one").status, 500);
        // The same device again: the failed first try must not have left it known in memory, or
        // this would be answered as a success.
        EXPECT_EQ(RegisterDevice("one").status, 500);
    }
    // Number 1 is still free, so the failed tries have used up none.
    EXPECT_EQ(Read(RegisterDevice("two"))["device"]["id"].AsInt(), 1);
}

TEST_F(BackendTest, NoSecretLiesOpenInItsFilesOrLog) {
    const std::string sharedKey = "0123456789abcdef", device = "the-vendor-id";
    // The key is looked for below in its plain and in its encoded form.
    std::string encodedKey = authentication::UserEncryptedKey::CreateBase64Key(sharedKey);
    RegisterDevice(device);
    Player guest = SignIn(AsGuest(device)), ann = SignIn(Ann, device);
    // Bob's code is asked for but never used, so it is still valid when the files are searched.
    std::string code = AskForCode(Bob), all = log;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(server.Folder()))
        if (entry.is_regular_file()) all += (std::stringstream() << std::ifstream(entry.path()).rdbuf()).str();

    // The number must be found, or the search below would prove nothing, for instance if the files
    // had not been read.
    ASSERT_THAT(all, HasSubstr(Ann));
    for (const std::string& secret : {sharedKey, encodedKey, device, std::string("PRIVATE KEY"), guest.jwtToken,
                                      ann.jwtToken, ann.accessTokenWithKey, ann.refreshToken})
        EXPECT_FALSE(Contains(all, secret)) << secret;
    // A few digits can turn up by chance inside a longer number or encoded text. Only a code that
    // stands by itself counts.
    EXPECT_THAT(all, Not(testing::ContainsRegex("[^0-9A-Za-z]" + code + "[^0-9A-Za-z]")));
}

TEST_F(BackendTest, HostileBodiesAreRefusedAndNeverFail) {
    std::string device = RegisterDevice("one").body;
    Player ann = SignIn(Ann);
    std::string guest = WriteJson(AsGuest("one"));
    // Method, path, token and a body that is right. The tests below spoil that body in one place
    // at a time.
    const std::tuple<const char*, std::string, std::string, std::string> calls[] = {
        {"POST", "user-management/devices", "", R"({"idForVendor":"two","idForAdvertiser":"ad"})"},
        {"PATCH", "user-management/devices/1", "", device},
        {"POST", "user-management/users/sendSignUpOtpOnPhone", "", R"({"phone":"+15550100009","otpLength":6})"},
        {"POST", "user-management/users", "", guest},
        {"POST", "user-management/newAccessAndRefreshToken", ann.refreshToken, guest},
        {"PATCH", "user-management/users/" + ann.Id(), ann.jwtToken, WriteJson(ann.appUser)},
    };
    std::mt19937 dice(1);
    for (const auto& [method, path, token, good] : calls) {
        SCOPED_TRACE(path);
        // Nothing, the wrong kind of JSON, and 100000 nested lists, which would exhaust the stack
        // of a parser that follows them without a limit. Dividing by 100 leaves the class of the
        // status.
        for (const std::string& body : {std::string(), std::string("[]"), std::string(100000, '[')})
            EXPECT_EQ(Send(method, path, token, body).status / 100, 4) << body.substr(0, 10);

        std::vector<std::string> bodies{"null"};
        for (const auto& [name, value] : Json::Parse(good).Members())
            for (const char* other : {"null", "-1e99", "[{}]", R"("\u0000\ud800")"})
                bodies.push_back(Replace(Json::Parse(good).Set(name, "?").ToString(), "\"?\"", other));
        // Fifteen copies with one byte changed at random. The fixed seed gives the same bytes in
        // each run, so a failure can be repeated.
        for (int i = 0; i < 15; ++i) bodies.emplace_back(good)[dice() % good.size()] = static_cast<char>(dice());
        for (const std::string& body : bodies)
            EXPECT_THAT(Send(method, path, token, body).status / 100, testing::AnyOf(2, 4)) << body;
    }
    // Bad input is the caller's matter and must not fill the log.
    EXPECT_EQ(log, "");
    Restart();
    // The accepted changes may have altered Ann's account, but it must still load after a restart
    // and belong to her number.
    EXPECT_EQ(SignIn(Ann).Id(), ann.Id());
}
