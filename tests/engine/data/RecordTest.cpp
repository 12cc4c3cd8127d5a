#include "engine/data/Record.h"

#include "tests/support/Test.h"

using namespace engine;

namespace {

ENUM(Position, NONE, LEFT, RIGHT = 7, BOTH)

struct Gear {
    std::string id;
    Decimal price;
    bool operator==(const Gear&) const = default;
};
RECORD(Gear, id, price)

struct UserInfo {
    int userId = 0;
    Text userName;
    Position position = Position::NONE;
    OrderedMap<std::string, Gear> gear;
    std::shared_ptr<UserInfo> friendInfo;
    std::optional<double> rating;
    bool IsBot() const { return userId < 0; }
};
RECORD(UserInfo, userId, (userName, "user_name"), position, gear, (friendInfo, OmitAbsent), rating, IsBot)

}

TEST(Record, RoundTrip) {
    UserInfo user = FromJson<UserInfo>(
        R"({"USERID":"5","user_name":"Ann","position":"right","gear":{"b":{"id":"x","price":2.50},"a":{}},"more":1})");
    EXPECT_EQ(
        WriteJson(user),
        R"({"userId":5,"user_name":"Ann","position":7,"gear":{"b":{"id":"x","price":2.50},"a":{"id":"","price":0}},)"
        R"("rating":null,"IsBot":false})");
}
