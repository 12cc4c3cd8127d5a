// The player's gear abilities on the screen of a match that is about to begin.

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/abilities/PowerAbilityUnlockHandler.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace match;
using gear::StatModifiers;

namespace {

// One piece of gear with a single ability. Tests name only the fields that differ from these
// defaults, in the order of their declaration, as designated initializers demand.
struct Equipped {
    std::string slot = "Racket";
    float seconds = 5, cooldown = 1;
    int ammo = 3;
    std::vector<std::pair<StatModifiers, float>> mods = {{StatModifiers::Power, 0.5f}};
};

// A match brought to the moment before its first serve, with gear made by hand. All is done in the
// constructor, so that a test can make one as a local or even as a temporary.
struct AbilityMatch : MatchHost {
    Ref<GearAbilityUIManager> abilities;
    /// Abilities of the player that began and ended.
    int started = 0, ended = 0;
    // The callbacks capture this, so their subscriptions are members and end with the match.
    Subscription startedListener, endedListener;

    explicit AbilityMatch(const std::vector<Equipped>& gear, bool slotsAreOpen = true) {
        // The slots are opened or closed before the match starts, since a closed one makes its
        // gear useless for the match.
        for (auto& slot : (*character::CharacterDataHandler::SelectedCharacter)->gearSlots)
            slot.slotUnlock = slotsAreOpen;
        PellmarRalvanto::MatchmakingRevealComplete = false; // the match goes no further by itself
        Start();
        app.Run(5);
        EXPECT_TRUE(host->isReady);
        startedListener = Scene().OnStatModificationsStarted.Add([this](auto&, bool, bool) { ++started; });
        endedListener = Scene().OnStatModificationsEnded.Add([this](auto&, bool) { ++ended; });
        abilities = Scene().gearAbilityUi.As<GearAbilityUIManager>();
        Wear(gear);
    }

    /// As for another match.
    void Wear(const std::vector<Equipped>& gear) {
        // Gear and changed stats of an earlier call go first, or they would work on beside the new
        // ones.
        Gear().PlayerActivatedStatMods.Clear();
        Gear().playerStatMods = {};
        for (const auto& item : gear) {
            auto made = std::make_shared<gear::GearModelInfoData>();
            made->SubType = item.slot;
            made->Ammo = item.ammo;
            auto ability = std::make_shared<gear::GearAbilities>();
            ability->Target = "PLAYER";
            // One entry each, so the ability has the same duration and cooldown whichever way it
            // is used in these tests.
            ability->DurationByGrade = {item.seconds};
            ability->CooldownByGrade = {item.cooldown};
            ability->Metadata.Name = item.slot + " power";
            Gear().PlayerActivatedStatMods[made] = {
                {.ability = ability, .statsAffected = item.mods, .gearId = item.slot}};
        }
        // Comes after the map is filled, because the buttons take their abilities and uses from
        // it. The serve then brings the match into the state in which they may be pressed.
        abilities->InitializeGearHUD();
        Serve();
    }

    gear::GearAbilityManager& Gear() { return **gear::GearAbilityManager::Instance; }
    float Power() { return Gear().GetStatModification(StatModifiers::Power, true, true); }
    GearAbilityUIButton& Racket() { return *abilities->abilityButtons.front(); }

    // The short run lets the buttons notice the new state before a test looks at them.
    void BallIs(BallState state) {
        Scene().game()->ball->ballState = state;
        app.Run(0.1);
    }
    void Serve() {
        Scene().game()->serving = true;
        BallIs(BallState::UNSERVED);
    }
};

}

TEST(Abilities, AnActivationIsHeldBetweenPointsAndEndsOnce) {
    AbilityMatch match({{}});
    Tap(Ref<Component>(match.Racket().myButton));
    EXPECT_FLOAT_EQ(match.Power(), 0.5f);
    Tap(Ref<Component>(match.Racket().myButton)); // it works already
    // Three uses less one: the second tap came while the ability was working and must not cost
    // another.
    EXPECT_EQ(match.Racket().RemainingShots(), 2);
    match.BallIs(BallState::INPLAY);
    // About 2.1 of the ability's 5 seconds pass in play here. The pauses of 10 seconds below do
    // not count, and 2.1 more in play make 4.2, so it still works. One second later it has ended.
    match.app.Run(2);

    // The second of these points ends before the ball is in play.
    for (bool won : {true, false}) {
        match.BallIs(BallState::OOB);
        match.abilities->ResetButtonsAndStats(won, false);
        match.app.Run(10);
        match.Serve();
    }
    EXPECT_EQ(match.ended, 0);
    match.BallIs(BallState::INPLAY);
    match.app.Run(2);
    EXPECT_FLOAT_EQ(match.Power(), 0.5f);
    match.app.Run(1);
    EXPECT_FLOAT_EQ(match.Power(), 0);
    EXPECT_EQ(match.started, 1);
    EXPECT_EQ(match.ended, 1);
    EXPECT_TRUE(match.Racket().IsReady());

    const auto& stats = match.Scene().activeGearStatsData.at(0);
    // There is one entry for each point: the ability was used in the first and not in the second.
    // The score beside it says that the first was won and the second lost.
    EXPECT_EQ(stats.UsageCount, (std::vector{1, 0}));
    EXPECT_EQ(stats.Score, (std::vector{1, 0}));
}

TEST(Abilities, OneWithoutDurationIsReadyAgainUntilItsUsesAreSpent) {
    AbilityMatch match({{.seconds = 0, .ammo = 2}});
    // Calls the handler itself, which works even when the button can no longer be touched. Two
    // clicks begin and end at once, and the third finds no use left and must do nothing.
    for (int use = 1; use <= 3; ++use) match.Racket().myButton->onClick();
    EXPECT_EQ(match.started, 2);
    EXPECT_EQ(match.ended, 2);
    EXPECT_FLOAT_EQ(match.Power(), 0);
    EXPECT_FALSE(match.Racket().myButton->interactable);
    EXPECT_EQ(match.Scene().game()->GearUsageCountMap["Racket"], 2);

    // Setting up the HUD again gives the uses back, without the gear being put on anew.
    match.abilities->InitializeGearHUD(); // for another match
    match.Serve();
    EXPECT_TRUE(match.Racket().myButton->interactable);
    EXPECT_TRUE(match.Racket().IsReady());
}

TEST(Abilities, OfAnEarlierMatchAreForgotten) {
    AbilityMatch match({{.slot = "Racket"}, {.slot = "Feet"}});
    SceneObject& icon = match.abilities->passiveIcons.front()->Owner();
    EXPECT_FALSE(icon.ActiveSelf());
    match.Wear({{.slot = "Racket", .seconds = 0, .cooldown = 0}}); // always on
    EXPECT_TRUE(icon.ActiveSelf());
    // The racket works by itself now and needs no button, and the button of the earlier match's
    // second piece must not stay ready either.
    for (const auto& button : match.abilities->abilityButtons) EXPECT_FALSE(button->IsReady());
}

TEST(Abilities, ChargesMultiplyTheUses) {
    struct Case {
        int ammo;
        std::optional<float> charges;
        int uses;
    };
    // Without charges 3 uses stay 3. With a factor of 0.5, 3 gives 1.5 and 5 gives 2.5, and both
    // come out as 2. Gear with 0 uses, or with 1 × 0.5, gets 2 as well, so no case ends without a
    // use.
    for (auto [ammo, charges, uses] :
         {Case{3, {}, 3}, Case{3, 0.5f, 2}, Case{5, 0.5f, 2}, Case{0, {}, 2}, Case{1, 0.5f, 2}}) {
        Equipped racket{.ammo = ammo};
        if (charges) racket.mods.emplace_back(StatModifiers::AddCharges, *charges);
        // The match is a temporary that ends with this statement, so the next case starts from a
        // new one.
        EXPECT_EQ(AbilityMatch({racket}).Racket().RemainingShots(), uses) << ammo;
    }
}

TEST(Abilities, GearInALockedSlotCannotBeUsed) {
    AbilityMatch match({{}}, false);
    // Goes past the touch, so it is the handler that has to refuse.
    match.Racket().myButton->onClick();
    EXPECT_EQ(match.started, 0);
    EXPECT_EQ(match.Racket().remainingShotsTxt->text, "0");
    EXPECT_FALSE(match.abilities->passiveIcons.front()->Owner().ActiveSelf());
}

TEST(Abilities, NewOnesArePresentedOneAfterAnotherAndOnlyOnce) {
    AbilityMatch match({{}}); // the champ's own gear is new in all four slots
    // A new ability's button stays invisible until it has been presented.
    EXPECT_EQ(match.Racket().Get<CanvasGroup>()->alpha, 0);
    auto& unlocks = *PowerAbilityUnlockHandler::Instance();
    int done = 0;
    unlocks.PlayAnimations([&] { ++done; });
    // The presentations for the four slots take about 12 seconds together. The callback is not due
    // after 11.5 seconds and has come exactly once after 12.5.
    match.app.Run(11.5);
    EXPECT_EQ(done, 0);
    match.app.Run(1);
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(unlocks.AllAnimationsComplete());
    EXPECT_EQ(match.Racket().Get<CanvasGroup>()->alpha, 1);

    match.abilities->InitializeGearHUD();
    match.app.Run(0.1);
    // Nothing is new any more, so the callback comes within the call, without time passing.
    unlocks.PlayAnimations([&] { ++done; });
    EXPECT_EQ(done, 2);
}

TEST(Abilities, OneOfTheOpponentCountsOnceAndGoesWithoutATrace) {
    AbilityMatch match({{}});
    auto ability = std::make_shared<gear::GearAbilities>();
    ability->Target = "OPPONENT";
    ability->Metadata.Name = "Heavy Arms";
    // Entered on the opponent's side with the target "OPPONENT", which is the player from there.
    // That is why the player's power changes.
    match.Gear().OpponentActivatedStatMods[std::make_shared<gear::GearModelInfoData>()] = {
        {.ability = ability, .statsAffected = {{StatModifiers::Power, 0.25f}}}};
    GameInstance& game = *match.Scene().game();
    // The name arrives in quotes and still has to be matched with the bare name of the ability.
    // 0.25 and not 0.5 shows that it was counted once.
    game.OpponentGearActivated(0, "\"Heavy Arms\"");
    EXPECT_FLOAT_EQ(match.Power(), 0.25f);
    game.OpponentGearDeactivated(0, "\"Heavy Arms\"");
    EXPECT_FLOAT_EQ(match.Power(), 0);
}
