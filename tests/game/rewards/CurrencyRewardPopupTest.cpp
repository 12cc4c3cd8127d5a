/*
 * Checks the popup that shows won rewards on cards and, after Collect, sends icons flying to the
 * counters in the header. The fixture builds a lobby page with a coin and a ticket counter and
 * makes it the shown header. Show opens a popup and counts in hidden how often it says that it is
 * done. The flight has a camera of its own, whose parent serves the tests as the root of the
 * flying icons and, by its absence, as proof that the flight is cleaned up.
 */
#include "engine/render/Camera.h"
#include "engine/sound/AudioSource.h"
#include "game/rewards/CurrencyRewardPopup.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/rewards/collection/CollectionReward.h"
#include "game/rewards/collection/RewardCollectionManager.h"
#include "game/ui/build/Build.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"
#include "tests/support/Touch.h"

using namespace rewards;
using gameContent::RewardsList;
using gameContent::RewardType;

namespace {

// Stands in for the real header. It has counters for coins and tickets, and answers with an empty
// reference for other currencies.
struct Header : Component, ICurrencyHeader {
    std::map<CurrencyType, Ref<SceneObject>> counters;
    bool interactable = true;

    Ref<SceneObject> GetCurrency(CurrencyType type) const override {
        return counters.contains(type) ? counters.at(type) : Ref<SceneObject>();
    }
    void SetInteractable(bool on) override { interactable = on; }
};

RewardsList Currency(const char* type, float amount) {
    return {.rewardType = RewardType::VirtualCurrency, .amount = amount, .currencyType = type};
}

class CurrencyRewards : public SignedInPlayer {
protected:
    CurrencyRewards() {
        // Has to come before Show, which makes its popup from a registered template.
        RegisterCurrencyRewardTemplates();
        Page page = MakePage("Lobby");
        header = page.header.Add<Header>();
        header->counters[CurrencyType::TicketCurrency] = Pill(page.header, "<sprite=ticket> 5")->Owner().Parent();
        Spacer(page.header);
        header->counters[CurrencyType::VirtualCurrency] = Pill(page.header, "<sprite=coin> 900")->Owner().Parent();
        ICurrencyHeader::Shown = header;
    }

    void Show(std::vector<RewardsList> rewards, const std::string& label = "") {
        popup = Instantiate(CurrencyRewardPopup::Template)->Get<CurrencyRewardPopup>();
        popup->Show(std::move(rewards), [this] { ++hidden; }, label);
        app.Run(0.5);
    }
    // Empty while there is no camera, that is, outside a flight.
    static Ref<SceneObject> Rig() {
        auto cameras = Camera::All();
        return cameras.empty() ? Ref<SceneObject>() : cameras.front()->Owner().Parent();
    }
    // May be called during a flight only, as it goes through the rig without a check.
    static std::vector<Ref<CollectionReward>> Flying() { return Rig()->GetAllInChildren<CollectionReward>(); }
    void ExpectAllOver() {
        app.Run(4);
        // Reads the count and sets it back to 0, so a test with several rounds can check each one
        // for exactly one call.
        EXPECT_EQ(std::exchange(hidden, 0), 1);
        EXPECT_FALSE(popup);
        EXPECT_FALSE(Rig());
        EXPECT_TRUE(header->interactable);
    }

    // Big, broken and small amounts of different kinds; tests take the first few or the whole
    // list.
    const std::vector<RewardsList> six{
        Currency("COINS", 12'345'678),
        Currency("TICKETS", 3.9f),
        {.rewardType = RewardType::DepositCurrency, .amount = 250, .currencyCode = "QEL"},
        {.rewardType = RewardType::AbsoluteXP, .amount = 1500},
        Currency("SEASONAL", 999),
        Currency("PUSH_S", 987'650'000)};
    Ref<Header> header;
    Ref<CurrencyRewardPopup> popup;
    int hidden = 0;
};

}

TEST_F(CurrencyRewards, StandOnCardsInUpToTwoRows) {
    // Up to three cards stay in one row. Four split into 2 and 2, five into 3 and 2, six into 3
    // and 3.
    for (auto [first, second] : {std::pair(1, 0), {2, 0}, {3, 0}, {2, 2}, {3, 2}, {3, 3}}) {
        int count = first + second;
        Show({six.begin(), six.begin() + count},
             count == 6 ? "Your rewards for reaching the top of the Masters Cup" : "");
        EXPECT_EQ(popup->rewardHolderRow1->ChildCount(), first);
        EXPECT_EQ(popup->rewardHolderRow2->ChildCount(), second);
        EXPECT_TRUE(LabelReading(count == 6 ? "SHARDS" : "CURRENCY"));
        // 12,345,678 is shortened and rounded to two decimals, whereas 3.9 tickets are cut down to
        // 3 and not rounded up to 4.
        EXPECT_TRUE(LabelReading("12.35M"));
        EXPECT_EQ(bool(LabelReading("3")), count > 1);
        ExpectNoScreenFaults(fmt::format("currency-{}", count));
        popup->Close();
    }
}

TEST_F(CurrencyRewards, FlyFromTheButtonToTheirCounter) {
    Show({Currency("COINS", 100)});
    EXPECT_FALSE(header->interactable);
    Vec2 button = MiddleOf(popup->collectButton);
    TapButton("Collect");
    // The second tap must not start another flight: there are 5 icons, not 10.
    TapButton("Collect");
    ASSERT_EQ(Flying().size(), 5u);
    auto icon = Flying().back();
    EXPECT_EQ(icon->rewardSpriteRenderer->sprite->name, "coin");
    auto onScreen = [&] { return Vec2(Camera::All().front()->WorldToScreen(icon->Place().Position())); };
    EXPECT_LT(glm::distance(onScreen(), button), 220);
    Vec2 last;
    // The reference turns empty when the icon is removed, so "last" keeps its position from the
    // frame before. The limit of 200 frames, a little over 3 seconds, ends the loop if the icon
    // does not arrive.
    for (int frame = 0; icon && frame < 200; ++frame) {
        last = onScreen();
        app.Step(1 / 60.0);
    }
    EXPECT_LT(glm::distance(last, MiddleOf(header->counters[CurrencyType::VirtualCurrency])), 60);
    ExpectAllOver();
    // One sound for each of the five icons.
    EXPECT_EQ(std::ranges::count(AudioSource::PlayedNames(), "Reward_Arrives"), 5);
}

TEST_F(CurrencyRewards, ThePopupStaysUntilAllRunsAreOver) {
    Show(six);
    TapButton("Collect");
    // Five icons for each of the six rewards.
    EXPECT_EQ(Flying().size(), 30u);
    for (int moment = 0; moment < 6; ++moment) {
        app.Run(0.16);
        EXPECT_FALSE(Flying().empty());
        SavePictureIfAsked(fmt::format("currency-flight-{}", moment));
    }
    // The single call to hidden shows that the six runs end together and not one by one.
    ExpectAllOver();
}

TEST_F(CurrencyRewards, OneEndComesWhateverTheTimes) {
    for (auto scaling : EnumValues<DestinationScalingType>()) {
        Show({});
        auto manager = popup->rewardCollectionManager;
        // Assigns just the IconMotion part of the manager. Motion settings not named here go back
        // to their defaults, while the rest of the manager stays as it was.
        static_cast<IconMotion&>(*manager) = {.fadeTowardsDestination = true, .destinationScaleType = scaling};
        manager->destinationDurationMin = 0.1f;
        int icons = 0, ends = 0;
        manager->Initialize();
        for (const char* type : {"BonusCurrency", "ChampPoints"}) {
            manager->SetupRewardCollection(type, "");
            // Both sets are given an end callback that adds the icons arrived so far. With five
            // icons a set, one end after the last arrival gives 10; a second end would add to
            // that.
            manager->AnimateRewards([&] { ++icons; }, [&] { ends += icons; });
        }
        app.Run(4);
        EXPECT_EQ(ends, 10);
        EXPECT_FALSE(Rig());
        popup->Close();
    }
}

TEST_F(CurrencyRewards, WhatCannotFlyKeepsNobodyWaiting) {
    app.Expect("isn't currently handled for a destination: RewardType (LootBox) CurrencyType ()");
    const RewardsList box{.rewardType = RewardType::LootBox};
    // No reward, one without a destination, an unknown currency, and coins next to COLLECT_1. Even
    // the last list is expected to close within 0.4 seconds.
    const std::vector<RewardsList> lists[] = {{}, {box}, {Currency("NUTS", 1)}, {Currency("COLLECT_1", 1), six[0]}};
    for (const auto& list : lists) {
        Show(list);
        TapButton("Collect");
        app.Run(0.4);
        EXPECT_FALSE(popup);
        ExpectAllOver();
    }
    // Next to a loot box the coins do fly: the five icons are theirs and the box adds none.
    Show({box, six[0]});
    TapButton("Collect");
    app.Run(0.6);
    EXPECT_EQ(Flying().size(), 5u);
    // Going back in the middle of the flight must still lead to one call to hidden and a header
    // that works again.
    popup->OnDeviceBack();
    ExpectAllOver();
}
