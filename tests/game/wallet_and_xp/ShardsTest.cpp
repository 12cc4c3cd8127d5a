/*
 * Checks the shard currencies: which kinds are listed, how the lobby tooltip shows their balances,
 * and how the season's countdown ends. The fixture builds a lobby header with the tooltip on a
 * pill and loads the shipped tooltip texts as remote settings. Tests then change the shared shard
 * config, the wallet or the season's end before they open the tooltip and let app time pass.
 */
#include "game/common/lifetime/GlobalEvents.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/shards/ShardCurrencyTooltip.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Screens.h"

using namespace wallet_and_xp;
using testing::HasSubstr;

namespace {

class Shards : public ApiTest {
protected:
    Shards() {
        // The texts come from the default config, so the tests check the wording that ships and
        // not a copy of it.
        Json shipped = Json::Parse(GameConfigManager::Instance->GetDefaultConfig().Str());
        LoadRemoteSettings({{"shard_tooltip_data", shipped["shard_tooltip_data"].ToString()}});
        SceneObject::Make()->Add<DeviceBackManager>();
        Page page = MakePage("Lobby");
        Spacer(page.header);
        tooltip = ShardCurrencyTooltip::Make(*Pill(page.header, "<sprite=gem> 24")->Owner().Parent());
        app.Run(0.1);
    }

    static void Give(const char* currency, int amount) {
        Wallet::Instance()->SetVirtualWallet({.Amount = amount, .CurrencyType = currency}, false);
    }
    // The end is an absolute server time, so the countdown runs from this call and not from the
    // moment the tooltip opens.
    static void EndSeasonIn(int seconds) {
        gameContent::StaticDataUseCase::Instance()->SeasonalCurrencyData = {.ResetEpochTime =
                                                                                TimeUtility::GetServerTime() + seconds};
    }

    // This is the shared config, not a copy, so a change here is seen by the tooltip as well.
    ShardsConfig& config = *CurrencyIconConfig::Instance()->ShardsConfig;
    Ref<ShardCurrencyTooltip> tooltip;
    Subscription seasonName = GameConfigManager::SeasonalCurrencyName->Add([] { return std::string("Winter Gems"); });
};

}

TEST_F(Shards, InactiveKindsAreFoundButNotListed) {
    config.shardCategoryData[0].IsCategoryActive = false;
    config.shardCategoryData[1].shardTypes[0].IsTypeActive = false;
    // With the first category and the first kind of the second switched off, the list starts at
    // the second category's second kind. Names can still be looked up, but an icon is found just
    // under the kind's own category.
    EXPECT_EQ(config.GetAllActiveShardTypeData().front().ShardType, ShardType::SPECIAL_NFT2);
    EXPECT_TRUE(config.GetSpecificActiveShardCategoryData(ShardCategory::PlayStyle).empty());
    EXPECT_EQ(config.GetShardTypeName(ShardType::PUSH_S), "Push shard");
    EXPECT_TRUE(config.GetShardTypeName(ShardType::None).IsNone());
    EXPECT_FALSE(config.GetIconForShard(ShardCategory::Special, ShardType::PUSH_S));
}

TEST_F(Shards, TheTooltipListsBalancesAndExplainsThem) {
    // The balance is looked up by wallet name, so the second kind now shows what is held as MOON.
    config.shardCategoryData[1].shardTypes[1].ShardWalletName = "MOON";
    Give("SPECIAL_NFT1", 1500);
    Give("MOON", 123'456'789);
    Give("PUSH_S", 77);
    EndSeasonIn(5000);
    tooltip->Show();
    // Showing it again while it is open must not add the rows a second time, which the count of
    // "1.50K" below confirms.
    tooltip->Show();
    ExpectNoScreenFaults("shards");
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"Special Shards", "1.50K", "123.46M", "0", "0", "Winter Gems"}));
    EXPECT_EQ(std::ranges::count(ShownTexts(), "1.50K"), 1);
    // 5000 seconds are 1 hour, 23 minutes and 20 seconds, and the seconds are left out.
    EXPECT_THAT(ShownTexts(), testing::Contains(HasSubstr("Expires in 01h 23m")));
    EXPECT_FALSE(LabelReading("77"));

    TapButton("?");
    // Hiding doesn't close the tooltip while the explanation is open: the text stays, and the
    // button still leads back to the balances.
    tooltip->Hide();
    ExpectNoScreenFaults("shards-info");
    EXPECT_TRUE(LabelReading("Shards bring you new champs."));
    EXPECT_THAT(tooltip->descriptionHowToGetText->text, HasSubstr("more</b>\n-<indent=4%>Scrap"));
    TapButton("View shards");
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("1.50K"));

    // The tooltip is shown again 0.05 seconds into hiding, and the new call has to win over the
    // closing that is under way.
    tooltip->Hide();
    app.Run(0.05);
    tooltip->Show();
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("1.50K"));
    tooltip->Hide();
    app.Run(0.5);
    EXPECT_FALSE(tooltip->Owner().ActiveSelf());
}

TEST_F(Shards, TheSeasonEndsWhileTheTooltipIsOpen) {
    int ends = 0;
    auto listening = GlobalEvents::OnSeasonalCurrencyTimerEnded->Add([&] { ++ends; });
    Give("SEASONAL", 40);
    EndSeasonIn(6);
    tooltip->Show();
    // The balance is still there at 4.5 of the 6 seconds. By 9.5 seconds it has been emptied and
    // the end has been announced once, not on each later tick.
    app.Run(4.5);
    EXPECT_EQ(Wallet::Instance()->AmountOf("SEASONAL"), 40);
    app.Run(5);
    EXPECT_TRUE(LabelReading("Expired"));
    EXPECT_EQ(Wallet::Instance()->AmountOf("SEASONAL"), 0);
    EXPECT_EQ(ends, 1);
}

TEST_F(Shards, ACountdownKeepsToTheServersClock) {
    std::vector<int> ticks;
    int64_t end = TimeUtility::GetServerTime() + 5;
    app.Run(0.3);
    // Stopping scaled time shows that the countdown doesn't depend on it. In steps of 2 it reports
    // 5, 3 and 1, then 0 instead of going below, and the closing callback adds the -1.
    Time().timeScale = 0;
    StartPersistent(CountDownTo(end, [&](int left) { ticks.push_back(left); }, [&] { ticks.push_back(-1); }, 2));
    app.Run(5.1);
    EXPECT_THAT(ticks, testing::ElementsAre(5, 3, 1, 0, -1));
}
