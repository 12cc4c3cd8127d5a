#include "game/backend/realtime/PhoneConnection.h"

namespace backend {
namespace {

// Else two phones that wave at each other fill the server's memory.
TEST(PhoneConnection, KeepsOnlyAFewLargeUpdatesForItsReturn) {
    TestApp app;
    PhoneConnection phone({"session", "42"});
    phone.Subscribe(Json::Parse(R"({"id": 1, "item": "match::42", "fields": ["message"]})"), nullptr);
    for (int i = 0; i < 100; ++i) phone.Update("match::42", Json().Set("message", std::string(10'000, 'x')));
    EXPECT_TRUE(phone.CanResume(80));
    EXPECT_FALSE(phone.CanResume(50));
    phone.Update("match::42", Json().Set("message", std::string(1'000'000, 'x')));
    EXPECT_TRUE(phone.CanResume(100));
}

}
}
