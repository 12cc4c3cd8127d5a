/*
 * Plays the server, the socket and the clock by hand around StreamProtocol, so that losses of a
 * minute are tested without waiting. What the protocol asks of its line lands in knocks and
 * frames, what it tells its listener lands in the diary, and the tests compare these records in
 * order. The fixture starts out connected, with "news" subscribed under id 1, so the first message
 * sent gets id 2. Reading the diary also empties it, so a later check sees just what was added
 * since.
 */
#include "engine/stream/StreamProtocol.h"

#include "engine/stream/StreamFrame.h"
#include "tests/engine/stream/Diary.h"
#include "tests/support/Mutate.h"

namespace engine {
namespace {

using namespace testing;

class Protocol : public Test, public StreamProtocol::Line {
protected:
    Protocol() {
        protocol->SetListener(diary);
        protocol->Subscribe({"DISTINCT", "news", {"message"}, "ADAPTER", false, diary});
        protocol->Connect(settings);
        Answer(false);
        protocol->OnFrame(R"({"type": "subscribed", "id": 1})");
    }

    void Open(const StreamSettings&) override { knocks.push_back(now); }
    void Send(std::string frame) override { frames.push_back(std::move(frame)); }
    // Nothing answers this with OnLineClosed, yet the tests of silence and of poison see further
    // attempts: the protocol must go on by itself after it closes a line.
    void Close() override {}

    // A resumed connection keeps the id "c"; a new one gets whatever name holds.
    void Answer(bool resumed) {
        protocol->OnLineOpened();
        protocol->OnFrame(
            StreamFrame("opened").Set("connection", resumed ? "c" : name).Set("resumed", resumed).ToString());
    }
    // The number is also the text of the update, so the diary shows which updates came through.
    void Update(int number, int id = 1) {
        Json fields = Json().Set("message", std::to_string(number));
        protocol->OnFrame(StreamFrame("update").Set("number", number).Set("id", id).Set("fields", fields).ToString());
    }
    void Say(std::string text, bool wait = false) { protocol->Send({std::move(text), "s", wait, diary}); }
    void Pass(double seconds) {
        // The clock moves before the protocol hears of it, so Open notes the same time. Half
        // seconds are exact in binary, which lets the tests compare times for equality.
        for (double end = now + seconds; now < end;) protocol->AdvanceTo(now += 0.5);
    }
    /// The socket is lost, and so is every attempt in that time.
    void Tunnel(double seconds) {
        protocol->OnLineClosed(0, "");
        for (double end = now + seconds; now < end;) {
            size_t before = knocks.size();
            Pass(0.5);
            if (knocks.size() > before) protocol->OnLineClosed(0, "");
        }
    }
    void ComeBack(bool resumed) {
        // The limit of 1000 seconds ends the wait for a protocol that no longer tries. The frames
        // are cleared before the answer, so frames[0] is the "open" of this attempt.
        for (size_t before = knocks.size(); knocks.size() == before && now < 1000;) Pass(0.5);
        frames.clear();
        Answer(resumed);
    }
    void Forget() {
        diary->News();
        frames.clear();
        knocks.clear();
    }

    StreamSettings settings{"https://a.test/", "Set", "user"};
    std::string name = "c";
    double now = 0;
    std::vector<double> knocks;
    std::vector<std::string> frames;
    std::shared_ptr<Diary> diary = std::make_shared<Diary>();
    // Declared last and so destroyed first, while the members that its last calls write to still
    // exist.
    std::unique_ptr<StreamProtocol> protocol = std::make_unique<StreamProtocol>(*this);
};

TEST_F(Protocol, SpeaksTheAgreedFrames) {
    Say("hello");
    protocol->Unsubscribe("news");
    Pass(5);
    EXPECT_THAT(diary->News(), ElementsAre("CONNECTING", "CONNECTED:WS-STREAMING", "subscribed"));
    EXPECT_THAT(frames,
                ElementsAre(R"({"type":"open","adapterSet":"Set","user":"user"})",
                            R"({"type":"subscribe","id":1,"item":"news","mode":"DISTINCT","fields":["message"],)"
                            R"("adapter":"ADAPTER","snapshot":false})",
                            R"({"type":"send","id":2,"sequence":"s","text":"hello"})",
                            R"({"type":"unsubscribe","id":1})", R"({"type":"alive"})"));
}

TEST_F(Protocol, AShortLossLosesAndRepeatsNothing) {
    Forget();
    Update(1);
    Say("unanswered");
    Tunnel(20);
    // Without the wait flag a message is aborted at once when there is no connection, and it uses
    // up no id: "patient" becomes id 3.
    Say("hasty");
    Say("patient", true);
    ComeBack(true);
    EXPECT_THAT(frames,
                ElementsAre(HasSubstr(R"("connection":"c","last":1)"), HasSubstr("unanswered"), HasSubstr("patient")));
    // The server repeats update 1 after resuming; its number is not above the last one seen, so it
    // is dropped. The second result for id 2 finds nothing left to answer.
    Update(1);
    Update(2);
    for (int twice = 0; twice < 2; ++twice) protocol->OnFrame(R"({"type": "result", "id": 2, "outcome": "processed"})");
    protocol->OnFrame(R"({"type": "result", "id": 3, "outcome": "denied"})");
    EXPECT_THAT(diary->News(), ElementsAre("1", "DISCONNECTED:WILL-RETRY", "hasty aborted", "CONNECTED:WS-STREAMING",
                                           "2", "unanswered processed", "patient denied"));
}

TEST_F(Protocol, AFreshConnectionSubscribesAnewAndRepeatsNoMessage) {
    Forget();
    Update(1);
    Say("unanswered");
    Tunnel(3);
    Say("patient", true);
    name = "fresh";
    ComeBack(false);
    // Numbers start over with a new connection, so 1 counts again. "unanswered" was aborted, not
    // repeated, since the server may already have acted on it.
    Update(1);
    EXPECT_THAT(frames, ElementsAre(HasSubstr("open"), HasSubstr("subscribe"), HasSubstr("patient")));
    EXPECT_THAT(diary->News(), ElementsAre("1", "DISCONNECTED:WILL-RETRY", "unsubscribed", "unanswered aborted",
                                           "CONNECTED:WS-STREAMING", "subscribed", "1"));
}

TEST_F(Protocol, ChangesOfSubscriptionsDuringALossReachTheServer) {
    Tunnel(1);
    protocol->Unsubscribe("news");
    protocol->Subscribe({.item = "other", .listener = diary});
    ComeBack(true);
    EXPECT_THAT(frames, ElementsAre(_, R"({"type":"unsubscribe","id":1})", HasSubstr("other")));
    Forget();
    // Id 1 was given up during the loss, so its update is ignored. The first update for id 2 also
    // stands in for the missing confirmation, hence "subscribed" before "2".
    Update(1, 1);
    Update(2, 2);
    EXPECT_THAT(diary->News(), ElementsAre("subscribed", "2"));
}

TEST_F(Protocol, KnocksSeldomButOnceMoreBeforeTheConnectionIsForgotten) {
    Forget();
    Tunnel(70);
    // The gaps double from 1 to 8 seconds. The next would be 16, at 31.5, but an attempt comes
    // early at 28, while the old connection can still be resumed; after that the gap is 30.
    EXPECT_THAT(knocks, ElementsAre(0.5, 1.5, 3.5, 7.5, 15.5, 28, 58));
    EXPECT_THAT(diary->News(), ElementsAre("DISCONNECTED:WILL-RETRY", "unsubscribed"));
    ComeBack(false);
    EXPECT_THAT(frames[0], Not(HasSubstr("connection")));
}

TEST_F(Protocol, WhoAsksForAConnectionDoesNotSitOutThePauseButTheNextOneIsAsLong) {
    Tunnel(29);
    Forget();
    protocol->Connect(settings);
    Pass(0.5);
    Tunnel(29);
    // Connect skips the rest of the running pause but does not reset its length: after the failure
    // at 29.5 nothing follows up to 58.5.
    EXPECT_THAT(knocks, ElementsAre(29.5));
}

TEST_F(Protocol, AConnectionThatBreaksAtOnceEveryTimeIsNotTriedInALoop) {
    Forget();
    while (now < 60) {
        protocol->OnFrame("poison");
        ComeBack(true);
    }
    // If opening alone reset the pause, a retry each half second would give about 120 attempts.
    EXPECT_THAT(knocks, SizeIs(Le(8)));
}

TEST_F(Protocol, SilenceStallsAndThenEndsTheSocket) {
    Forget();
    Pass(10);
    protocol->OnFrame(R"({"type": "something new"})");
    // A frame of unknown type still counts as a sign of life. Silence of 9.5 seconds is tolerated,
    // 10 stall, and 15.5 have ended the socket.
    Pass(9.5);
    EXPECT_THAT(diary->News(), ElementsAre("STALLED", "CONNECTED:WS-STREAMING"));
    Pass(6);
    EXPECT_THAT(diary->News(), ElementsAre("STALLED", "DISCONNECTED:WILL-RETRY"));
    Pass(16.5);
    EXPECT_THAT(knocks, SizeIs(2)) << "an attempt that hangs is given up, too";
}

TEST_F(Protocol, ATokenThatExpiredMeanwhileCostsNoUpdate) {
    Update(1);
    protocol->OnLineClosed(0, "");
    Pass(0.5);
    Forget();
    // A refusal with 401 stops the retries, but the connection id and last number survive for the
    // next Connect.
    protocol->OnLineClosed(401, "");
    Pass(5);
    EXPECT_THAT(diary->News(), ElementsAre("error 401", "DISCONNECTED"));
    EXPECT_THAT(knocks, IsEmpty());
    protocol->Connect(settings);
    protocol->OnLineOpened();
    EXPECT_THAT(frames, ElementsAre(HasSubstr(R"("connection":"c","last":1)")));
}

TEST_F(Protocol, EveryMessageHasOneOutcomeAlsoWhenTheClientGoes) {
    Forget();
    Say("sent");
    protocol->OnFrame(R"({"type": "error", "code": 403, "text": "no"})");
    Say("waiting", true);
    // The text alone fills the limit, so the frame around it exceeds it. This is noticed on
    // sending, hence "discarded" comes before the older waiting message is aborted.
    protocol->Send({std::string(MaxStreamFrameBytes, 'x'), "s", true, diary});
    protocol = nullptr;
    EXPECT_THAT(diary->News(), ElementsAre("error 403", "unsubscribed", "sent aborted", "DISCONNECTED",
                                           EndsWith("discarded"), "waiting aborted"));
}

TEST_F(Protocol, BearsMutatedFrames) {
    const std::string sound[] = {R"({"type":"opened","connection":"c","resumed":true})",
                                 R"({"type":"update","number":1,"id":1,"fields":{"message":"m"},"snapshot":false})",
                                 R"({"type":"update","number":9223372036854775807,"id":-9223372036854775808})",
                                 R"({"type":"result","id":2,"outcome":"processed","text":""})",
                                 R"({"type":"refused","id":1,"code":403,"text":"no"})",
                                 R"({"type":"error","code":1,"text":"no"})"};
    std::mt19937 luck(1);
    constexpr int Messages = 3000;
    for (int round = 0; round < Messages; ++round) {
        protocol->Connect(settings);
        // Odd rounds let 30 silent seconds pass, enough to end a socket; even rounds go on at
        // once.
        Pass(30 * (round % 2));
        protocol->OnFrame(sound[0]);
        Say("message", true);
        protocol->OnFrame(Mutated(sound[round % std::size(sound)], luck));
    }
    protocol = nullptr;
    // Whatever the damaged frames did, the count must match exactly: a lost outcome makes it
    // smaller, a doubled one larger.
    EXPECT_THAT(diary->News(), Contains(StartsWith("message ")).Times(Messages));
}

}
}
