/*
 * Plays phones against the back end over a real streaming connection, with encrypted messages and
 * subscriptions. Join signs a player in, opens a session and connects; Search, TakeSeat and Say
 * then lead a match from its request to its end. Whatever the back end sends is gathered in a
 * phone's diaries, and ReadDiary turns it into a list of commands and keeps their data in `last`.
 * Nothing moves by itself: the back end works only when a helper steps it, so each one that sends
 * something also waits until it is dealt with.
 */
#include "tests/game/backend/MatchCalls.h"

#include "engine/crypto/Aes.h"
#include "game/api/AppModule.h"
#include "game/api/CustomCertificateHandler.h"
#include "game/backend/realtime/RealTime.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/gameplay/data/SessionEndResponse.h"
#include "tests/support/WaitFor.h"

using namespace engine;
using namespace testing;
using api::AppModule;
using backend::Backend;
using battle::BattleUtility;

namespace {

// Join gives it to the session and SayText encrypts with it. Both must use the same key, or no
// message could be read.
constexpr const char* SharedKey = "0123456789abcdef";

}

std::string MatchCalls::PvpGameId(int event) { return BattleUtility::GetPvpGameId(event, "ralvanto"); }

void MatchCalls::Until(const std::function<bool()>& condition) {
    // Steps of no length let the back end work without any of the match's time going by.
    if (!WaitFor([&] { server.Step(0); }, condition)) throw std::runtime_error("The back end doesn't answer");
}

MatchCalls::Phone MatchCalls::Join(const std::string& number) {
    Phone phone{.player = SignIn(number, number)};
    phone.id = phone.player.Id();
    std::string token = server([&](Backend& backend) {
        return backend.Get<backend::Sessions>().Open(phone.id, SharedKey).accessTokenWithKey;
    });
    phone.client = std::make_shared<WebSocketStreamingClient>([] { return 0.0; });
    phone.client->Connect({AppModule::GetLSUrl(),
                           "QELHost",
                           "tessivo.ralvanto_" + phone.id,
                           {{"QEL-USER-AUTH-TOKEN", token}, {"QEL-APP-ID", "tessivo.ralvanto"}},
                           api::CustomCertificateHandler::CheckFor(AppModule::GetLSUrl())});
    phone.client->Subscribe(
        {.item = "globalSession::tessivo.ralvanto::" + phone.id, .fields = {"message"}, .listener = phone.global});
    // Returns only when the global item is subscribed, so that no push is missed right after
    // joining.
    Until([&] { return phone.global->Has("subscribed"); });
    return phone;
}

bool MatchCalls::SayText(Phone& phone, const std::string& text) {
    // Sixteen bytes are one AES block. The vector goes along in the envelope, so any value will
    // do.
    Bytes vector(16, 7);
    Json envelope =
        Json().Set("msg", Base64Encode(AesCbcEncrypt(text, SharedKey, vector))).Set("iv", Base64Encode(vector));
    // Each message has a diary of its own, so its outcome can't be taken for that of another one.
    auto outcome = std::make_shared<Diary>();
    phone.client->Send({envelope.ToString(), "app", true, outcome});
    Words news;
    Until([&] { return !(news = outcome->News()).empty(); });
    return news.front().ends_with("processed");
}

bool MatchCalls::Say(Phone& phone, const std::string& command, int score, const std::string& about) {
    return SayJson(phone, Json()
                              .Set("command", command)
                              .Set("gameSessionId", phone.match.gameSessionId)
                              .Set("userId", about.empty() ? phone.id : about)
                              .Set(command == "EXP_SCORE" ? "expScore" : "score", score)
                              .Set("gamePlayEventData", "wave"));
}

// The answer to a message comes behind all that was sent before it.
MatchCalls::Words MatchCalls::ReadDiary(Phone& phone, Diary& diary) {
    SayText(phone, "");
    Words commands;
    // Lines without a JSON object are passed over. When a command comes twice, the list names it
    // twice, but `last` keeps the data of the later one only.
    for (const std::string& line : diary.News())
        if (Json message = Json(line).AsJson(); message.IsObject())
            phone.last[commands.emplace_back(message["command"].AsText())] = message["data"];
    return commands;
}

void MatchCalls::Subscribe(Phone& phone, const std::string& item) {
    phone.client->Subscribe({.item = item, .fields = {"message"}, .snapshot = true, .listener = phone.items});
    // The answer to this empty message shows that the back end has dealt with the subscription
    // before it.
    SayText(phone, "");
}

void MatchCalls::Unsubscribe(Phone& phone, const std::string& item) {
    phone.client->Unsubscribe(item);
    SayText(phone, "");
}

void MatchCalls::Vanish(Phone& phone) {
    phone.client->Disconnect();
    Until([&] {
        return !server([&](Backend& backend) { return backend.Get<backend::RealTime>().IsConnected(phone.id); });
    });
}

void MatchCalls::Wait(int seconds) {
    // A frame for each second lets deadlines fall due in their order, which a single long one
    // wouldn't.
    for (int i = 0; i < seconds; ++i) Pass(1), server.Step(0);
}

bool MatchCalls::Search(Phone& phone, int event, const Json& more) {
    Unsubscribe(phone, phone.matchItem);
    Subscribe(phone, phone.searchItem = BattleUtility::GetMatchmakingSubscriptionItem(PvpGameId(event), phone.id));
    phone.request = more;
    phone.request.Set("command", "MATCH_REQ").Set("userId", phone.id).Set("pvpGameId", PvpGameId(event));
    // The number is shared by all phones of a test, so no search looks like the repetition of
    // another.
    return SayJson(phone, phone.request.Set("requestId", ++requests_));
}

void MatchCalls::TakeSeat(Phone& phone, const std::string& answer) {
    // A failed ASSERT leaves only this method. The caller goes on, with the phone's previous
    // match.
    ASSERT_THAT(Heard(phone), ElementsAre(answer));
    phone.match = FromJson<battle::MatchFoundResponse>(phone.last[answer]);
    Unsubscribe(phone, phone.searchItem);
    Subscribe(phone, phone.matchItem = BattleUtility::GetGamePlaySubscriptionItem(phone.match.gameSessionId, phone.id));
}

void MatchCalls::StartAlone(Phone& phone, int event, const std::string& answer, int seconds) {
    Search(phone, event);
    // Nobody else searches in these seconds, after which the search is answered without a second
    // person.
    Wait(5);
    TakeSeat(phone, answer);
    Say(phone, "GAME_READY");
    ASSERT_THAT(Heard(phone), ElementsAre("GAME_START"));
    // Drops what was pushed up to the start, so that a test reads only what the match itself
    // brings.
    Pushed(phone);
    Wait(seconds);
}

void MatchCalls::StartPair(Phone& one, Phone& other, int event, int seconds) {
    // Both must search before either takes its seat, and both must be ready before either can hear
    // GAME_START. Hence the three loops.
    for (Phone* phone : {&one, &other}) Search(*phone, event);
    for (Phone* phone : {&one, &other}) TakeSeat(*phone), Say(*phone, "GAME_READY");
    for (Phone* phone : {&one, &other}) {
        ASSERT_THAT(Heard(*phone), ElementsAre("GAME_START"));
        Pushed(*phone);
    }
    Wait(seconds);
}

battle::UserPvpSessionSummary MatchCalls::LineOf(Phone& phone) {
    // Throws unless Heard has read a GAME_RESULT before. It is the last one read, which may belong
    // to an earlier match.
    auto result = FromJson<battle::SessionEndResponse>(phone.last.at("GAME_RESULT"));
    for (const auto& line : result.sessionSummaries.value())
        if (line.UserId == phone.id) return line;
    throw std::runtime_error("The result lacks the phone's own line");
}

wallet_and_xp::WalletSummaryResponse MatchCalls::Wallet(const Phone& phone) {
    return FromJson<wallet_and_xp::WalletSummaryResponse>(
        Read(Ask(phone.player, "GET", "wallet/users/{user}/walletSummary")));
}

int MatchCalls::Coins(const Phone& phone) {
    for (const auto& one : Wallet(phone).virtualWallets)
        if (one.CurrencyType == "COINS") return one.Amount;
    return 0;
}

Json MatchCalls::PlayCounts(const Phone& phone) {
    return Read(Ask(phone.player, "GET", "games/app/{app}/user/{user}/country/US/userPlayEventCountDetail"));
}

void MatchCalls::Change(int event, const std::string& members) {
    server([&](Backend& backend) {
        Json document = Backend::ReadContent("backend/Events.json");
        // Starts from the shipped document each time, so a second Change drops the first. The id
        // can be replaced as well: {"id": 999} puts a new event in the place of an old one.
        for (Json& one : document.EditMembers()["events"].EditItems())
            if (one["id"] == event)
                for (const auto& [name, value] : Json::Parse(members).Members()) one.Set(name, value);
        backend.Get<backend::Events>().Replace(document);
    });
}
