/*
 * Checks the limits of what a phone's connection holds on the server: the updates kept for a phone
 * that comes back, by size and by age, and the items it listens to. CanResume is asked with the
 * number of the last update the phone has, and is true while those after it are still held.
 */
#include "game/backend/realtime/PhoneConnection.h"

namespace backend {
namespace {

// Else two phones that wave at each other fill the server's memory.
TEST(PhoneConnection, KeepsOnlyAFewLargeUpdatesForItsReturn) {
    TestApp app;
    PhoneConnection phone({"session", "42"});
    phone.Subscribe(Json::Parse(R"({"id": 1, "item": "match::42", "fields": ["message"]})"), nullptr);
    // Resuming from 80 needs the last 20 updates, about 200,000 characters, which are kept. From
    // 50 it would need 500,000, which is too much.
    for (int i = 0; i < 100; ++i) phone.Update("match::42", Json().Set("message", std::string(10'000, 'x')));
    EXPECT_TRUE(phone.CanResume(80));
    EXPECT_FALSE(phone.CanResume(50));
    // The newest update stays even when it alone is larger than what may be kept.
    phone.Update("match::42", Json().Set("message", std::string(1'000'000, 'x')));
    EXPECT_TRUE(phone.CanResume(100));
}

TEST(PhoneConnection, ListensToAHundredItemsAtMost) {
    TestApp app;
    PhoneConnection phone({"session", "42"});
    for (int id = 1; id <= 101; ++id) {
        std::string item = fmt::format("match{}::42", id);
        phone.Subscribe(Json().Set("id", id).Set("item", item).Set("fields", Json().Add("message")), nullptr);
        EXPECT_EQ(phone.HasSubscribed(item), id <= 100) << id;
    }
}

// Else each one that is connected for an evening takes as much as it may.
TEST(PhoneConnection, KeepsNothingThatHasLongArrived) {
    TestApp app;
    PhoneConnection phone({"session", "42"});
    phone.Subscribe(Json::Parse(R"({"id": 1, "item": "global::42", "fields": ["message"]})"), nullptr);
    phone.Update("global::42", Json().Set("message", "old"));
    app.Run(60);
    phone.Update("global::42", Json().Set("message", "new"));
    phone.NoteSign();
    EXPECT_TRUE(phone.CanResume(0));
    app.Run(90);
    // The first update is now 150 old and dropped, the second is 90 old and still held.
    phone.NoteSign();
    EXPECT_FALSE(phone.CanResume(0));
    EXPECT_TRUE(phone.CanResume(1));
}

}
}
