/*
 * Sends reward icons from a card to a counter and checks their timing, order, look and callbacks,
 * then the code that picks the counter, the icons and the summary line. The fixture puts a
 * UI_Reward on a card, with sky as the parent of the flying icons and a pill in the header as
 * their goal. Fly starts a flight and counts arrivals per icon and ends per flight. Since the
 * tests read positions and scales at exact times, the durations are fixed in the constructor.
 */
#include "engine/sound/AudioSource.h"
#include "game/core/audio/AudioManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/rewards/flight/DisplayIcons.h"
#include "game/rewards/flight/DisplayReward.h"
#include "game/rewards/flight/RewardAnimDestinationSelector.h"
#include "game/rewards/flight/RewardFlyEffect.h"
#include "game/ui/build/Build.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

using namespace ui;
using testing::ElementsAre;

namespace {

constexpr const char* Coin = "rewards/flying/coin";

// Shares its object with the UI_Reward, which calls playAudio once for each icon: ten icons give
// ten sounds.
struct SoundingCard : Component, IRewardCard {
    int sounds = 0;
    void playAudio() override { ++sounds; }
};

class RewardFlight : public SignedInPlayer {
protected:
    RewardFlight() {
        rewards::RegisterCurrencyRewardTemplates();
        Spacer(page.body);
        card = Icon(Centered(page.body), "gift", 160)->Owner().Add<SoundingCard>();
        Spacer(page.body);
        reward = card->Owner().Add<UI_Reward>([&](UI_Reward& made) {
            made.parent = sky;
            made.destinationSceneObject = counter;
            // Equal bounds take the chance out of the random durations: each icon spawns for 0.3 s
            // and travels for 0.5 s, so it reaches the counter 0.8 s after its start.
            made.spawnRandomDurationMin = made.spawnRandomDurationMax = 0.3f;
            made.destinationDurationMin = made.destinationDurationMax = 0.5f;
        });
        app.Run(0.1);
    }
    void Fly() {
        reward->Animate(Coin, [this] { ++arrived; }, [this] { ++ends; });
    }

    // Has to stay above counter, which is built from its header; members are initialised in the
    // order of their declaration.
    Page page = MakePage("Result");
    Ref<SceneObject> counter = Pill(page.header, "<sprite=coin> 900")->Owner().Parent();
    Ref<SceneObject> sky = &MakeLayer("Sky", SortingOrder::Overlay);
    Ref<SoundingCard> card;
    Ref<UI_Reward> reward;
    int arrived = 0, ends = 0;
};

}

TEST_F(RewardFlight, IconsLeaveInOrderAndShrinkAtTheCounter) {
    reward->destinationMoveType = DestinationMoveType::InOrder;
    reward->destinationScaleType = DestinationScalingType::ScaleAfter;
    Fly();
    app.Run(0.95);
    SavePictureIfAsked("card-flight");
    EXPECT_EQ(card->sounds, 10);
    // At 0.95 s the first icon has stood at the counter for 0.15 s and is shrinking there. It
    // counts as arrived only when that is done, so arrived is still 0.
    EXPECT_LT(glm::distance(sky->Child(0)->transform.Position(), counter->transform.Position()), 0.1f);
    EXPECT_LT(sky->Child(0)->transform.LocalScale().x, 0.5f);
    EXPECT_EQ(arrived, 0);
    app.Run(2.25);
    EXPECT_EQ(std::pair(arrived, ends), std::pair(9, 0));
    app.Run(0.2);
    // The end comes together with the tenth arrival, not with the ninth, and by then the icons
    // have been removed.
    EXPECT_EQ(std::pair(arrived, ends), std::pair(10, 1));
    EXPECT_EQ(sky->ChildCount(), 0);
}

TEST_F(RewardFlight, IconsFadeAndShrinkInTheSecondHalfOfTheirWay) {
    reward->fadeTowardsDestination = true;
    reward->destinationScaleType = DestinationScalingType::ScaleTowards;
    Fly();
    auto icon = sky->Child(0)->Get<Image>();
    // After 0.5 s the icon has done 0.2 of its 0.5 s of travel, less than half, so it is
    // unchanged. At 0.75 s it has done 0.45 s, or 90% of the way and 80% of the second half, which
    // leaves an alpha of about 0.2.
    app.Run(0.5);
    EXPECT_EQ(icon->color.a, 1);
    EXPECT_EQ(icon->Place().LocalScale().x, 1);
    app.Run(0.25);
    EXPECT_LT(icon->color.a, 0.3f);
    EXPECT_LT(icon->Place().LocalScale().x, 0.5f);
    app.Run(0.1);
    EXPECT_EQ(ends, 1);
}

TEST_F(RewardFlight, EachFlightEndsOnceWhenItsCardGoes) {
    Fly();
    app.Run(0.2);
    Fly();
    // Two flights are in the air. Switching the card off removes the icons of both at once, and
    // each still reports its end, once.
    card->Owner().SetActive(false);
    EXPECT_EQ(sky->ChildCount(), 0);
    app.Run(2);
    EXPECT_EQ(ends, 2);

    // Asking for no icons, from a card that is still off, brings no end callback at all.
    reward->amount = 0;
    Fly();
    app.Run(2);
    EXPECT_EQ(ends, 2);
}

TEST_F(RewardFlight, OnABentPathLaterIconsTakeLonger) {
    // A quarter of the way along x the path is already at 56.25 of 100 in height, where a straight
    // line would be at 25.
    EXPECT_EQ(RewardFlyEffect::BentPath({0, 0, 0}, {100, 100, 0})[1], Vec3(25, 56.25f, 0));
    // A copy of the settings alone, so the changes below don't reach the UI_Reward.
    RewardFlyEffect::EffectConfigs config = *reward;
    auto fly = [&] { RewardFlyEffect::Animate(config, &card->Owner(), [&] { ++ends; }, true, true); };
    fly();
    // No template is set yet, so there is nothing to fly and the end is called within the call
    // itself.
    EXPECT_EQ(std::exchange(ends, 0), 1);

    config.rewardTemplate = Coin;
    config.amount = 12;
    config.SFX_destinationAudioClip = {std::make_shared<AudioClip>("clink")};
    fly();
    app.Run(1.7);
    EXPECT_EQ(sky->ChildCount(), 6);
    EXPECT_FLOAT_EQ(sky->Child(0)->transform.LocalScale().x, 0.7f);
    EXPECT_EQ(ends, 0);
    // Half of the twelve icons are still on their way when their goal disappears. The flight must
    // finish soon and once, and the sounds still add up to twelve.
    Destroy(counter);
    app.Run(0.2);
    EXPECT_EQ(ends, 1);
    ASSERT_EQ(AudioSource::Played().size(), 12u);
    float usual = core::AudioManager::Instance()->SfxAudioVolume;
    // The volume varies between 0.9 and 1.0 of the usual one; the extra 0.0001 leaves room for
    // rounding.
    for (const auto& sound : AudioSource::Played()) EXPECT_NEAR(sound.volume, 0.95f * usual, 0.0501f * usual);
}

TEST_F(RewardFlight, TheKindOfRewardChoosesTheCounter) {
    auto selector = card->Owner().Add<RewardAnimDestinationSelector>();
    auto named = [](const char* name) { return SceneObject::Make(name); };
    selector->rewardCurrencyDestinations = {named("coins"), named("cash"), named("tickets"), named("shards"),
                                            named("xp"),    named("cp"),   named("champ"),   named("season")};
    // Only VirtualCurrency looks at the code. It goes by the start of it, so TICKETS_COINS flies
    // to the tickets. The other types have a fixed counter or none, whatever the code. The "none"
    // rows follow rows that chose a counter, which shows that an old choice is cleared.
    const std::array<const char*, 3> cases[] = {
        {"VirtualCurrency", "coins", "coins"},
        {"VirtualCurrency", "COLLECT_1", "coins"},
        {"VirtualCurrency", "", "none"},
        {"VirtualCurrency", "TICKETS_COINS", "tickets"},
        {"VirtualCurrency", "SEASONAL_FALL", "season"},
        {"VirtualCurrency", "PUSH_S", "shards"},
        {"VirtualCurrencyMultiplier", "COINS", "none"},
        {"BonusCurrency", "", "cash"},
        {"XPMultiplier", "", "xp"},
        {"CPPoints", "", "cp"},
        {"Gear", "", "none"},
        {"ChampPoints", "", "champ"},
    };
    for (auto [type, currency, name] : cases) {
        selector->SetRewardCurrencyDestination(reward, type, currency);
        Ref<SceneObject> chosen = reward->destinationSceneObject;
        EXPECT_EQ(chosen ? chosen->name : "none", name) << type << " " << currency;
    }
    // The last row left the champ counter chosen. With it hidden there is no visible goal, so no
    // icon may be made.
    reward->destinationSceneObject->SetActive(false);
    selector->AnimateToDestination(Coin, nullptr, nullptr);
    EXPECT_EQ(sky->ChildCount(), 0);
}

TEST_F(RewardFlight, AnEventShowsEachOfItsCurrenciesOnce) {
    SceneObject& row = Row(page.body);
    auto display = page.body.Add<DisplayIcons>([&](DisplayIcons& made) {
        for (int slot = 0; slot < 3; ++slot) made.images.push_back(Icon(row, "before"));
        made.imagesParent = &row;
        made.rewardText = Write(page.body, "");
    });
    auto shown = [&] {
        std::vector<std::string> names;
        for (auto& image : row.GetAllInChildren<Image>()) names.push_back(image->sprite->name);
        return names;
    };
    auto event = FromJson<gameContent::BattleEvent>(R"({"playerCountToRewardList": {"2": [
        {"realReward": {"bonusAmount": {"amount": 1}}, "virtualRewards": [{"currencyType": "COINS", "amount": 5}]},
        {"virtualRewards": [{"currencyType": "COINS", "amount": 2}]}]}})");
    // The 5 and 2 coins of the two places are added up into one entry, which is why the row shows
    // a single coin.
    EXPECT_EQ(DisplayIcons::RewardsOf(event).back().amount, 7);
    display->SetRewardIcons(event);
    EXPECT_THAT(shown(), ElementsAre("icon_qel", "coin"));

    // Four rewards meet three images, so the last one has no place to go.
    display->SetRewardIcons(FromJson<std::vector<gameContent::RewardsList>>(R"([
        {"rewardType": "NFT", "nftType": "MINT_PASS"}, {"rewardType": "NFT", "nftType": "NFT"},
        {"dailyRewardType": "NFT", "Reward": {"nftType": "GEAR"}}, {"rewardType": "AbsoluteXP"}])"));
    EXPECT_THAT(shown(), ElementsAre("recruit_pass", "coin", "Racket"));
    EXPECT_FALSE(LabelReading("-"));

    display->SetRewardIcons(gameContent::BattleEvent());
    EXPECT_TRUE(LabelReading("-"));
    EXPECT_FALSE(row.ActiveSelf());
}

TEST_F(RewardFlight, RewardsAreSummedUpInALine) {
    auto line = page.body.Add<DisplayReward>([&](DisplayReward& made) { made.rewards = Write(page.body, ""); });
    // The number is how many rewards there are. With one or two, empty and zero values are skipped
    // and the rest must match the count: 3, 0, 7 with two gives "3 | 7", but 3, 5, 7 doesn't fit.
    // With three, a zero is kept, as in "0 | 5 & more", while an empty second value changes
    // nothing. "same" marks lines that must stay as they were.
    const std::tuple<const char*, const char*, const char*, int, const char*> cases[] = {
        {"0", "5", "7", 1, "5 in Rewards"},
        {"", "", "0", 1, "0 in Rewards"},
        {"", "5", "7", 2, "5 | 7 in Rewards"},
        {"3", "0", "7", 2, "3 | 7 in Rewards"},
        {"3", "5", "7", 2, "same"},
        {"0", "5", "7", 3, "0 | 5 & more"},
        {"3", "", "7", 3, "same"},
        {"3", "5", "7", 4, "same"},
    };
    for (auto [first, second, third, count, text] : cases) {
        line->rewards->text = "same";
        line->SetRewardValues(first, second, third, count);
        EXPECT_EQ(line->rewards->text, text);
    }
}
