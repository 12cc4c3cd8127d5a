/*
 * Tests the mapping between C++ structs and JSON that the RECORD macros set up. The structs at the
 * top combine renamed, nested, optional and computed fields, containers and a base class; the
 * tests write them, read them back and compare. Reading is tolerant about letter case, unknown
 * names and numbers given as text, but a wrong kind of value raises JsonError with the path to it.
 * Fields absent from the input keep the value they had.
 */
#include "engine/data/Record.h"

#include "tests/support/Test.h"

using namespace engine;

namespace {

ENUM(Hand, NONE, LEFT, RIGHT = 7)

struct Gear {
    std::string id;
    Decimal price;
};
RECORD(Gear, id, price)

struct Player {
    int userId = 3;
    Text userName;
    Hand hand = Hand::NONE;
    Hand grip = Hand::LEFT;
    std::optional<double> rating;
    std::shared_ptr<Player> rival;
    Gear racket;
    Json extra;
    int secret = 1;
    bool IsBot() const { return userId < 0; }
};
// ByName writes the enum's name instead of its number, OmitAbsent leaves out a null pointer, and
// InText stores the record as a JSON text inside a string. ReadOnly fields are read but not
// written; the method IsBot is the reverse, written but ignored on reading.
RECORD(Player, userId, (userName, "user_name"), hand, (grip, ByName), rating, (rival, OmitAbsent), (racket, InText),
       extra, (secret, ReadOnly), IsBot)

struct Containers {
    std::vector<Gear> gears;
    std::vector<bool> flags;
    std::array<float, 2> point{};
    OrderedMap<std::string, int> scores;
    std::map<int, std::string> names;
    std::unordered_map<Hand, std::vector<Hand>> hands;
    OrderedMap<Text, std::optional<bool>> answers;
    uint64_t large = 0;
    int8_t tiny = 0;
    double fraction = 0;
};
RECORD((Containers, OmitAbsent), gears, flags, point, scores, names, hands, answers, large, tiny, fraction)

struct Listener {
    virtual ~Listener() = default;
    int calls = 0;
};
// Player is the second base, so reaching its fields from a Bot needs a proper pointer conversion.
// Listener is not part of the record.
struct Bot : Listener, Player {
    float skill = 0.5f;
    Text note;
    Text Label() const { return note; }
};
RECORD_OF((Bot, OmitAbsent), Player, (skill, "SKILL", ExactCase), note, (Label, "label"))

std::string Error(auto read) {
    try {
        read();
    } catch (const JsonError& error) {
        return error.what();
    }
    return "";
}

}

TEST(Record, WritesFieldsInListedOrder) {
    Player player;
    EXPECT_EQ(WriteJson(player), R"({"userId":3,"user_name":null,"hand":0,"grip":"LEFT","rating":null,)"
                                 R"("racket":"{\"id\":\"\",\"price\":0}","extra":null,"IsBot":false})");
    player.rating = 2;
    player.rival = std::make_shared<Player>();
    Json json = ToJson(player);
    EXPECT_EQ(json["rating"].ToString(), "2.0");
    EXPECT_EQ(json["rival"]["userId"].AsInt(), 3);
}

TEST(Record, ReadsWhatItKnowsAndKeepsTheRest) {
    // USERID and userid both match userId, so the later 6 replaces the 5. The number 17 becomes a
    // text, 1.0 selects the member with value 1, an empty text clears the optional number, and
    // null leaves userId at its default of 3.
    auto player = FromJson<Player>(R"({"USERID":"5","userid":6,"user_name":17,"hand":"right","grip":1.0,"unknown":[1],)"
                                   R"("rating":"","racket":"{\"price\":2.50}","extra":{"b":1.0,"a":0},"secret":8,)"
                                   R"("IsBot":true,"rival":{"rival":{"userId":null}}})");
    EXPECT_EQ(player.userId, 6);
    EXPECT_EQ(player.userName, "17");
    EXPECT_EQ(player.hand, Hand::RIGHT);
    EXPECT_EQ(player.grip, Hand::LEFT);
    EXPECT_EQ(player.rating, std::nullopt);
    EXPECT_EQ(player.racket.price.ToString(), "2.50");
    EXPECT_EQ(player.extra.ToString(), R"({"b":1.0,"a":0})");
    EXPECT_EQ(player.secret, 8);
    EXPECT_EQ(player.rival->rival->userId, 3);

    // An exact name beats one that differs in case, even when the other comes later.
    EXPECT_EQ(FromJson<Player>(R"({"userId":1,"USERID":2})").userId, 1);
}

TEST(Record, CarriesAllKindsOfFields) {
    // Written in the record's own field order and number format, so the round trip must reproduce
    // it exactly. Enum keys go by name while enum values go by number, and OmitAbsent on the
    // record does not drop the null entry inside answers.
    std::string text =
        R"({"gears":[{"id":"a","price":1.10},{"id":"b","price":2}],"flags":[true,false],"point":[0.1,2.0],)"
        R"("scores":{"z":1,"a":2},"names":{"-1":"x","10":"y"},"hands":{"RIGHT":[7,0]},)"
        R"("answers":{"q":null,"p":true},"large":18446744073709551615,"tiny":-128,"fraction":0.1})";
    EXPECT_EQ(WriteJson(FromJson<Containers>(text)), text);
    EXPECT_EQ(WriteJson(std::vector<Text>{"a", {}}), R"(["a",null])");
    EXPECT_EQ(FromJson<std::shared_ptr<Player>>("null"), nullptr);
}

TEST(Record, AddsToItsBase) {
    Bot bot;
    // ExactCase keeps "skill" from matching SKILL, so the 7 is ignored. calls stays 0 because
    // Listener's fields are not mapped.
    ReadJson(R"({"calls":9,"userId":-1,"skill":7,"SKILL":0.25})", bot);
    EXPECT_EQ(bot.userId, -1);
    EXPECT_EQ(bot.skill, 0.25f);
    EXPECT_EQ(bot.calls, 0);
    Json json = ToJson(bot);
    EXPECT_TRUE(json["IsBot"].AsBool());
    // OmitAbsent on Bot does not extend to Player's fields: user_name is written as null, while
    // note and label vanish. Base fields come first, which leaves SKILL last.
    EXPECT_TRUE(json.Find("user_name"));
    EXPECT_FALSE(json.Find("note"));
    EXPECT_FALSE(json.Find("label"));
    EXPECT_EQ((json.Members().end() - 1)->first, "SKILL");
}

TEST(Record, NamesThePlaceOfAWrongValue) {
    auto containers = [](const char* text) { return Error([&] { FromJson<Containers>(text); }); };
    // Member names and array indexes build up the path. A bad map key is reported at the map
    // itself, and an error at the top level has no path.
    EXPECT_EQ(containers(R"({"gears":[{},{"price":[]}]})"), ".gears[1].price: a number expected, found an array");
    EXPECT_EQ(containers(R"({"hands":{"FOOT":[]}})"), ".hands: a known name expected, found a text FOOT");
    EXPECT_EQ(containers(R"({"tiny":128})"), ".tiny: a smaller number expected, found a number 128");
    EXPECT_EQ(containers(R"({"large":-1})"), ".large: a whole number from 0 expected, found a number -1");
    EXPECT_EQ(containers("null"), "an object expected, found null");
    EXPECT_NE(Error([] { FromJson<Player>(R"({"racket":"{"})"); }).find(".racket: JSON: "), std::string::npos);
}

TEST(Record, StaysAsItWasAfterAnError) {
    Player player{.userId = 4};
    // In the first text userId is valid and comes before the bad hand, yet it must not stick: a
    // failed read changes nothing.
    for (const char* text : {R"({"userId":5,"hand":{}})", R"({"userId":5)", "", "null", "[]"})
        EXPECT_FALSE(TryReadJson(text, player)) << text;
    EXPECT_EQ(player.userId, 4);
    EXPECT_TRUE(TryReadJson(R"({"hand":1})", player));
    // The successful read did not mention userId, so the earlier value stays.
    EXPECT_EQ(player.userId, 4);
}
