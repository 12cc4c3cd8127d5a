/*
 * Runs the checks that decide whether an event is locked: its unlock rules, its limit of plays and
 * the state its card shows. The fixture fills the shared stores with two champs and five pieces of
 * gear, and LockedBy turns rule text into an event. The checks then read the player's level, the
 * selected champ and the gear from those stores, so a test changes a store and asks the same event
 * again. The last test reads the default gear filter from the same stock.
 */
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/filter/FilterScreen.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/EventModeSelectData.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/SignedInPlayer.h"

using namespace gameContent;
using namespace character;
using testing::ElementsAre;

namespace {

class LocksTest : public SignedInPlayer {
protected:
    /// The player has chosen an epic pusher, which wears rare gear of the ice set. He also has a common server, and a
    /// common racket that nobody wears.
    LocksTest() {
        // The order matters: the front champ becomes the selected one, and the tests reach for the
        // back one when they need a champ that the player could choose instead.
        store.revealedCharacterModelInfos =
            std::make_shared<Items>(Items{Make("epic", "EPIC", "Pusher", 2), Make("common", "COMMON", "Server", 0)});
        Item champ = store.revealedCharacterModelInfos->front();
        // A level of 9 counts as tier 10 in the rules below: `minCharacterTier >= 10` is met and
        // `> 10` isn't.
        champ->level = 9;
        store.revealedCharacterModelInfos->back()->nft->generation = 1;
        CharacterDataHandler::SelectedCharacter = champ;

        store.GearModelInfoDatas = {Make("spare", "COMMON", "Server", 0)};
        store.GearModelInfoDatas[0]->gearSubType = "Racket";
        store.GearModelInfoDatas[0]->maxGradeCount = 2;
        // Each slot's name is also the id of the piece made for it, and the champ's slot refers to
        // its gear by that id. A changed id here would leave the slot pointing at nothing in the
        // store.
        for (const char* slot : {"Racket", "Headwear", "Outfit", "Feet"}) {
            Item gear = store.GearModelInfoDatas.emplace_back(Make(slot, "RARE", "Pusher", 2));
            gear->gearSubType = slot;
            gear->nftSetId = "ICE";
            champ->gearSlots.push_back({.gearSubType = slot, .gears = {slot}});
        }
    }

    static Item Make(const char* id, const char* rarity, const char* style, int grade) {
        auto item = std::make_shared<CharacterModelInfoData>();
        item->characterId = id;
        item->grade = grade;
        item->maxGradeCount = 4;
        item->nft = std::make_shared<CharacterDisplayConfig>();
        item->nft->rarity = rarity;
        item->nft->traits = {{TraitType::Style, style}};
        return item;
    }
    // Takes one rule or several separated by commas, and the added brackets make them one JSON
    // array. The logic has to be in place before InitLockCondition reads it.
    static std::shared_ptr<BattleEvent> LockedBy(const std::string& rules) {
        auto event = std::make_shared<BattleEvent>();
        event->unlockLogic = "[" + rules + "]";
        event->InitLockCondition();
        return event;
    }

    // Being initialised before the constructor's body runs, this reference can already be used
    // there to fill the store.
    CharacterModelInfo& store = *CharacterModelInfo::Instance();
};

TEST_F(LocksTest, AnEventFollowsThePlayersLevel) {
    // Both rules must hold, which leaves levels 5 to 9. The unlock level comes from the first one:
    // above 4 means 5. Level 10 locks the event again because it breaks the second rule.
    auto event = LockedBy(R"({">": [{"var": "minXpLevel"}, 4]}, {"<=": [{"var": "minXpLevel"}, 9]})");
    EXPECT_EQ(event->GetUnlockLevel(), 5);
    EXPECT_TRUE(event->IsEventLocked());
    for (auto [level, isLocked] : {std::pair(4, true), {5, false}, {10, true}}) {
        wallet_and_xp::XP::Instance()->Set({.level = level});
        EXPECT_EQ(event->IsEventLocked(), isLocked) << level;
    }
}

TEST_F(LocksTest, TheSelectedChampAndAllItsGearMustMeetARule) {
    using enum LockType;
    // Style, rarity and set variables count matches. One epic champ meets `EPIC >= 1` but not `>=
    // 2`, and four worn pieces meet `RARE >= 4` while `Pusher > 4` fails. The common racket in the
    // store isn't worn, so `COMMON > 0` fails for gear. A GearLock may hold its rule as an object
    // or as JSON text, and `Ice` finds the set id `ICE`.
    const std::tuple<const char*, LockType, bool> cases[] = {
        {R"({"==": [{"var": "genesisNft"}, "Duvodev"]})", GENESIS_NFT, true},
        {R"({"==": [{"var": "genesisNft"}, "Champs"]})", GENESIS_NFT, false},
        {R"({">=": [{"var": "minCharacterTier"}, 10]})", CHARACTER_LEVEL, true},
        {R"({">": [{"var": "minCharacterTier"}, 10]})", CHARACTER_LEVEL, false},
        {R"({"or": [{">": [{"var": "Baseliner"}, 0]}, {">": [{"var": "Pusher"}, 0]}]})", NFT_TRAIT, true},
        {R"({">": [{"var": "Server"}, 0]})", NFT_TRAIT, false},
        {R"({"<=": [{"var": "CHAMP_GENERATION"}, 1]})", CHAMP_GENERATION, true},
        {R"({"==": [{"var": "CHAMP_GENERATION"}, 2]})", CHAMP_GENERATION, false},
        {R"({">=": [{"var": "CHAMP_GRADE"}, 2]})", ChampGrade, true},
        {R"({"<": [{"var": "CHAMP_GRADE"}, 2]})", ChampGrade, false},
        {R"({">=": [{"var": "EPIC"}, 1]})", ChampRarity, true},
        {R"({">=": [{"var": "EPIC"}, 2]})", ChampRarity, false},
        {R"({"GearLock": {">=": [{"var": "GEAR_GRADE"}, 2]}})", GearGrade, true},
        {R"({"GearLock": {"<": [{"var": "GEAR_GRADE"}, 2]}})", GearGrade, false},
        {R"({"GearLock": "{\">=\": [{\"var\": \"RARE\"}, 4]}"})", GearRarity, true},
        {R"({"GearLock": {"or": [{">": [{"var": "COMMON"}, 0]}, {">": [{"var": "Balanced"}, 0]}]}})", GearRarity,
         false},
        {R"({"GearLock": {">": [{"var": "Pusher"}, 0]}})", GearPlayStyle, true},
        {R"({"GearLock": {">": [{"var": "Pusher"}, 4]}})", GearPlayStyle, false},
        {R"({"GearLock": {">": [{"var": "Ice"}, 0]}})", GearSet, true},
        {R"({"GearLock": {">": [{"var": "Fox"}, 0]}})", GearSet, false}};
    for (const auto& [rule, kind, isOpen] : cases) {
        auto event = LockedBy(rule);
        // An `or` with several branches still gives one lock entry. The size is asserted because
        // the next line reads the first entry.
        ASSERT_EQ(event->EventLockDataList.size(), 1) << rule;
        EXPECT_EQ(event->EventLockDataList[0].LockTypeEnum, kind) << rule;
        EXPECT_EQ(event->IsEventLocked(), !isOpen) << rule;
    }
}

TEST_F(LocksTest, ChecksLeaveTheChampsAndTheGearThatThePlayerCouldChoose) {
    // The selected champ has grade 2 and fails `CHAMP_GRADE < 1`, which locks the event. The
    // common champ fits both champ rules with style Server and grade 0, so it alone is left in the
    // filtered list.
    auto event = LockedBy(R"({"or": [{">": [{"var": "Server"}, 0]}, {">": [{"var": "Pusher"}, 0]},
                                     {">": [{"var": "Server"}, 5]}]},
                             {"<": [{"var": "CHAMP_GRADE"}, 1]},
                             {"GearLock": {">=": [{"var": "GEAR_GRADE"}, 2]}}, {"GearLock": {">": [{"var": "RARE"}, 0]}})");
    // The check runs twice because it also fills the lists read below, and a second run must not
    // add their entries again. Server likewise comes once although the rule names it twice.
    for (int check = 0; check < 2; ++check) EXPECT_FALSE(event->CheckIfEventIsUnlocked());
    EXPECT_THAT(event->GetNFTtraitRequired(), ElementsAre("Server", "Pusher"));
    EXPECT_THAT(event->GetFilteredCharacterList(), ElementsAre(store.revealedCharacterModelInfos->back()));
    EXPECT_EQ(event->GetFilteredGearDataList().size(), 4);
    // Grades count from 0 and stay below a maxGradeCount of 4, so `>= 2` becomes 2 and 3.
    EXPECT_THAT(event->GetGearFilterSet()->Grades, ElementsAre(2, 3));
    EXPECT_THAT(event->GetGearFilterSet()->RarityFilter, ElementsAre(inventory::RarityFilterType::Rare));
    EXPECT_TRUE(event->AreRequiredGearsAvailableInInventory());

    CharacterDataHandler::SelectedCharacter = store.revealedCharacterModelInfos->back();
    EXPECT_TRUE(event->CheckIfEventIsUnlocked());
    // This drops the Feet piece, leaving fitting gear for three of the four slots, which isn't
    // enough. The check is run again so that the gear is filtered from the shorter store.
    store.GearModelInfoDatas.pop_back();
    event->CheckIfEventIsUnlocked();
    EXPECT_FALSE(event->AreRequiredGearsAvailableInInventory());
}

TEST_F(LocksTest, WhatCantBeReadKeepsTheEventLocked) {
    app.Expect("Unlock logic");
    // The four rules fail in different ways: broken JSON, a number in place of a rule, a list
    // where gear rules belong, and a comparison with one operand.
    for (const char* rule : {"{", "7", R"({"GearLock": [1]})", R"({">=": [{"var": "CHAMP_GRADE"}]})"})
        EXPECT_TRUE(LockedBy(rule)->IsEventLocked()) << rule;
    EXPECT_FALSE(LockedBy(R"({"GearLock": ""})")->IsEventLocked());
}

TEST_F(LocksTest, EachOccurrenceOfEachEventHasItsOwnPlays) {
    // Occurrences begin every 100 seconds. Moving the first start back by 100 times the index puts
    // the present moment at the beginning of that occurrence: index 3 means a start 300 seconds
    // ago.
    auto inOccurrence = [](int id, int64_t index) {
        BattleEvent event;
        event.id = id;
        event.repetitions = {{.repetitionKeyValueMap = {.start = ToText(TimeUtility::GetServerTime() - 100 * index),
                                                        .startTimeGapInSec = "100"}}};
        return event;
    };
    BattleEvent played = inOccurrence(12, 3);
    ReaderWriter::SetInt(played.DailyLimitId(), 2);
    played.SaveWinAmount(Decimal::Parse("2.50"));
    EXPECT_TRUE(played.IsEventLocked());
    // Event 1 in occurrence 23 and event 12 in occurrence 3 would share a key if the numbers were
    // simply joined as 123. The plays of one must not count for the other.
    EXPECT_FALSE(inOccurrence(1, 23).IsEventLocked());
    EXPECT_FALSE(inOccurrence(12, 4).IsEventLocked());
    // The limit is reached when the plays equal it: two plays are allowed under 3 and locked under
    // 2.
    for (auto [limit, isLocked] : {std::pair("3", false), {"2", true}}) {
        SetRemote("EVENT_DAILY_LIMIT", limit);
        EXPECT_EQ(played.IsEventLocked(), isLocked);
    }
    EXPECT_EQ(played.GetWinAmount().ToString(), "2.50");
    played.ClearSavedData();
    EXPECT_FALSE(played.IsEventLocked());
    EXPECT_EQ(played.GetWinAmount(), 0);
}

TEST_F(LocksTest, ACardShowsTheLockOnlyWhileItsEventIsLive) {
    using enum launchpad::EventState;
    launchpad::EventModeSelectData card{.CurrentBattleEvent = LockedBy(R"({">": [{"var": "CHAMP_GRADE"}, 3]})")};
    card.CurrentBattleEvent->extraTimeBeforeStart = card.CurrentBattleEvent->extraTimeAfterEnd = 100;
    // The window lasts 100 seconds, with 100 more on either side. A start 150 seconds ahead is too
    // early to show, and one 150 seconds ago ended 50 seconds ago, so the card is Closed. At 250
    // seconds the time after the end has passed too. The champ's grade 2 fails the rule
    // throughout, yet Locked appears just for the live window.
    for (auto [startsIn, state] :
         {std::pair(150, Hidden), {50, BeforeStart}, {-50, Locked}, {-150, Closed}, {-250, Expired}}) {
        int64_t start = TimeUtility::GetServerTime() + startsIn;
        card.CurrentBattleEvent->repetitions = {{1, {.end = ToText(start + 100), .start = ToText(start)}}};
        EXPECT_EQ(card.EventStatus(), state);
    }
}

// The range follows the highest maxGradeCount in the store, which is 4. The first item's 2 must
// not cut it short.
TEST_F(LocksTest, TheDefaultGearFilterHasEveryGradeThatThePlayerMayHold) {
    auto screen = inventory::FilterScreen::Of(inventory::FilterScreenName::GearInventory);
    EXPECT_THAT(screen.CreateDefaultFilterSet().Grades, ElementsAre(0, 1, 2, 3));
}

}
