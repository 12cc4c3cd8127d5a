/*
 * Checks which icon and which name a currency, reward or loot box gets, and how a match result
 * writes out its winnings. Icons come from three places: sprites built into the game, pictures
 * downloaded from an address, and a remote list of collectibles, with the wallet having a say in
 * what counts as collectible. The fixture answers each picture request with a small image, and
 * IconAfter reduces the outcome to one word that tests can compare.
 */
#include "engine/crypto/Bytes.h"
#include "engine/picture/Png.h"
#include "game/battle/flow/UserPvpSessionSummary.h"
#include "game/challenges/spare/results/CurrencyView.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/LootBoxType.h"
#include "game/ui/build/Build.h"
#include "game/ui/currency/CurrencyIcons.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/GetDisplayName.h"
#include "game/wallet_and_xp/currency/PassConfig.h"
#include "game/wallet_and_xp/currency/TokenTextUpdate.h"
#include "tests/support/ApiTest.h"

using namespace wallet_and_xp;
using gameContent::RewardType;

namespace {

class CurrencyLooks : public ApiTest {
protected:
    CurrencyLooks() {
        // The picture has to be a real PNG, since it must decode before the image can hold a
        // downloaded texture.
        Bytes png = EncodePng(Bitmap(2, 2));
        app.web.On("GET", "*.png", {.status = 200, .body = {png.begin(), png.end()}});
    }

    /// What an image that showed "before" shows a moment after `load` was given it.
    std::string IconAfter(const std::function<void(Ref<Image>)>& load) {
        // A new image for each call keeps one case from leaking into the next, and "before" as the
        // result means that the loader left it alone.
        auto image = Icon(page.body, "before");
        load(image);
        app.Run(0.2);
        // A loader may also clear the sprite. A texture marks a downloaded picture, while built-in
        // sprites are told apart by name.
        if (!image->sprite) return "nothing";
        return image->sprite->texture ? "downloaded" : image->sprite->name;
    }

    Page page = MakePage("Page");
    CurrencyIconConfig& icons = *CurrencyIconConfig::Instance();
};

}

TEST_F(CurrencyLooks, EachCurrencyHasItsIcon) {
    gameContent::StaticDataUseCase::Instance()->SeasonalCurrencyData = {.Image = "gem.png"};
    LoadRemoteSettings(
        {{"collectibles_data", R"({"collectibles": [{"type": "COLLECT_12", "url": "https://icons.test/12.png"}]})"}});
    Wallet::Instance()->SetVirtualWallet({.CurrencyType = "COLLECT_12", .Type = "collectible"}, false);
    app.Run(0.1);
    // COLLECT_1 begins like COLLECT_12, the type in the remote list, but must not match it, so its
    // image stays unchanged. COLLECT_3 is not in that list either and gets a built-in sprite. For
    // "coins" the image is emptied.
    const std::tuple<RewardType, const char*, const char*> cases[] = {
        {RewardType::Coin, "TICKETS", "ticket"},
        {RewardType::VirtualCurrency, "SEASONAL", "downloaded"},
        {RewardType::VirtualCurrency, "coins", "nothing"},
        {RewardType::DepositCurrency, "", "icon_qel"},
        {RewardType::VirtualCurrency, "COLLECT_12", "downloaded"},
        {RewardType::VirtualCurrency, "COLLECT_1", "before"},
        {RewardType::VirtualCurrency, "COLLECT_3", "collectible_bolt"},
    };
    for (auto [type, currency, icon] : cases)
        EXPECT_EQ(IconAfter([&](auto image) { (*CurrencyIcons::LoadCurrencyIcon)(type, currency, Text(), image); }),
                  icon)
            << currency;
    // Asked directly for a type that the remote list lacks, the configuration falls back to a
    // general collectible sprite.
    EXPECT_EQ(IconAfter([&](auto image) { icons.SetRemoteCurrencyIcon("NUTS", image); }), "collectible");
}

TEST_F(CurrencyLooks, TheWalletKnowsBetterWhatIsCollectible) {
    EXPECT_TRUE(icons.IsCurrencyTypeCollectible("COLLECT_3"));
    // With no wallet entry the name decides, and its case matters.
    EXPECT_FALSE(icons.IsCurrencyTypeCollectible("collect_3"));
    Wallet::Instance()->SetVirtualWallet({.CurrencyType = "COLLECT_3"}, false);
    // The wallet now holds this currency without the collectible type, and that outweighs the
    // name.
    EXPECT_FALSE(icons.IsCurrencyTypeCollectible("COLLECT_3"));
}

TEST_F(CurrencyLooks, ARemoteListThatCannotBeReadIsAbsent) {
    // A number stands where a list is expected. The data must then be missing altogether, not half
    // filled.
    LoadRemoteSettings({{"collectibles_data", R"({"collectibles": 7})"}});
    app.Run(0.1);
    EXPECT_FALSE(icons.CurrencyData);
}

TEST_F(CurrencyLooks, EachRewardHasItsIcon) {
    // An unknown template leaves the image as it was, while gear without any template gets the
    // general "champs" icon. For loot boxes the name inside the reward wins, and the entry's own
    // name is used when the reward has none.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"dailyRewardType": "NFT", "rewardType": "AbsoluteXP"})", "recruit_pass"},
        {R"({"dailyRewardType": "NFT", "Reward": {"nftType": "GEAR", "TemplateName": "unknown"}})", "before"},
        {R"({"rewardType": "NFT", "Reward": {"nftType": "GEAR"}})", "champs"},
        {R"({"rewardType": "LootBox", "displayName": "Gold", "Reward": {"displayName": "Silver"}})", "box_silver"},
        {R"({"rewardType": "LootBox", "displayName": "Gold", "Reward": {}})", "box_gold"},
    };
    for (auto [json, icon] : cases) {
        auto entry = FromJson<gameContent::RewardsList>(json);
        EXPECT_EQ(IconAfter([&](auto image) { icons.LoadCurrencyIcon(entry, image); }), icon) << json;
    }
    gameContent::Reward pass{.RewardType = RewardType::NFT};
    EXPECT_EQ(IconAfter([&](auto image) { icons.LoadCurrencyIcon(pass, image); }), "recruit_pass");
    // Loading the icon also changes the reward it is given: an NFT without further details becomes
    // a MintPass. Callers that reuse the object will see the new type.
    EXPECT_EQ(pass.RewardType, RewardType::MintPass);

    const PassConfig& passes = *PassConfig::Shared();
    EXPECT_EQ(passes.GetPassIcon(PassType::GEAR_PASS)->name, "gear_pass");
    // The argument is a pass type, not a sprite name, so the name of the sprite found above leads
    // nowhere.
    EXPECT_FALSE(passes.GetPassIcon("gear_pass"));
}

TEST_F(CurrencyLooks, LootBoxesAndTheTokenHaveNames) {
    EXPECT_EQ(GetDisplayName::GetLootBoxDisplayName(rewards::LootBoxType::Gold), "MYSTERY Gold");
    // The underscore turns into a blank; a name without one is returned as it is, including its
    // lower case.
    EXPECT_EQ(GetDisplayName::GetLootBoxDisplayNameFromString("Champ_Gold"), "Champ Gold");
    EXPECT_EQ(GetDisplayName::GetLootBoxDisplayNameFromString("gold"), "gold");

    auto named = [&](bool fullName, bool inText) {
        auto label = Write(page.body, "Add {0}");
        label->Owner().Add<TokenTextUpdate>([&](TokenTextUpdate& update) {
            // The first flag chooses between "QEL" and "QEL Token". The second replaces just the
            // {0} and keeps the words around it; without it the whole text is overwritten.
            update._useFullName = fullName;
            update._findAndReplace = inText;
        });
        app.Step(0);
        return label->text;
    };
    EXPECT_EQ(named(false, false), "QEL");
    EXPECT_EQ(named(true, true), "Add QEL Token");
    LoadRemoteSettings({{"real_currency", "USD"}});
    // With another real currency set, the component leaves the label untouched, placeholder
    // included.
    EXPECT_EQ(named(true, true), "Add {0}");
}

TEST_F(CurrencyLooks, AResultShowsWhatWasWon) {
    auto view = page.body.Add<CurrencyView>([&](CurrencyView& made) {
        made.currentLabel = Write(page.body, "");
        made.rcIcon = &Icon(page.body, "coin")->Owner();
        made.ticketIcon = &Icon(page.body, "ticket")->Owner();
    });
    // An empty result gives a centred dash, so the label is not left blank.
    view->UpdateCurrency({});
    EXPECT_EQ(view->GetCurrentString(), "-");
    EXPECT_EQ(view->currentLabel->alignment, Align::Center);

    view->UpdateCurrency(FromJson<battle::UserPvpSessionSummary>(R"({"virtualRewards": [
        {"currencyType": "TICKETS", "amount": 2}, {"currencyType": "coins", "amount": 1500}]})"));
    // The coins come first although the tickets lead the list, and 1500 is shortened to 1.50K.
    // Tags and blanks are removed so that the check covers the figures and their order alone.
    EXPECT_EQ(Replace(StripTags(view->GetCurrentString()), " ", ""), "1.50K+2");
    EXPECT_EQ(view->currentLabel->alignment, Align::MiddleLeft);
    // Winning coins does not bring up rcIcon; the tickets do bring up theirs.
    EXPECT_FALSE(view->rcIcon->ActiveSelf());
    EXPECT_TRUE(view->ticketIcon->ActiveSelf());
}
