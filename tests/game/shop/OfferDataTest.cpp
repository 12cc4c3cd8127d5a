/*
 * Checks how offer data is read from the JSON of a message: what stands in for absent fields, how
 * a button's resources split into fee and rewards, which store product is sold, when the offer
 * ends, and what analytics and tags receive. Read parses a message into the data object, Selling
 * wraps a button's fields into such a message, and Resource writes one entry for the button's
 * list. No popup is opened; the tests ask the getters directly.
 */
#include "game/liveops/service/InAppMessage.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"
#include "game/ui/panel/UiManager.h"
#include "tests/support/SignedInPlayer.h"

using namespace shop;

namespace {

using OfferData = SignedInPlayer;

MerchandizeOfferPopupData Read(const std::string& message) {
    return {std::make_shared<liveops::InAppMessage>(FromJson<liveops::InAppMessage>(message)), PopupType::KinoaPopup,
            nullptr};
}
/// With that button to press.
MerchandizeOfferPopupData Selling(const std::string& button) {
    // The button text is the inside of a JSON object, without its braces, because they are added
    // here.
    return Read(R"({"CustomTemplate": {"Buttons": {"cta_text": {)" + button + "}}}}");
}
std::string Resource(const std::string& key, int amount,
                     const std::string& body = R"({"RewardType": "VirtualCurrency", "currencyType": "COINS"})") {
    // Doubled braces come out as single ones, and the body goes in unquoted: a body of [] makes
    // "Body" an array where the reader needs an object.
    return fmt::format(R"({{"Key": "{}", "Amount": {}, "Body": {}}})", key, amount, body);
}

TEST_F(OfferData, WhatAMessageLeavesOutReadsAsAbsent) {
    for (const MerchandizeOfferPopupData& offer :
         {MerchandizeOfferPopupData(nullptr, PopupType::KinoaPopup, nullptr), Read("{}"), Selling("")}) {
        EXPECT_EQ(offer.clickActionType, ClickActionType::none);
        EXPECT_EQ(offer.GetTitle(), "");
        EXPECT_TRUE(offer.GetInfoText().IsNone());
        EXPECT_EQ(offer.GetCardType(), "Small");
        EXPECT_EQ(offer.GetProductType(), "Consumable");
        EXPECT_EQ(offer.GetForceInvisible(), "False");
        EXPECT_FALSE(offer.ShouldShowDeal());
        EXPECT_FALSE(offer.ShouldShowTimer());
        EXPECT_FALSE(offer.ShouldShowCloseButton());
        EXPECT_TRUE(offer.IsFreeEvent());
        // A missing start is -1 in milliseconds but 0 in seconds, which agrees with whole-number
        // division: -1 / 1000 is 0.
        EXPECT_EQ(offer.GetStartTimeInMs(), -1);
        EXPECT_EQ(offer.GetStartTimeInSeconds(), 0);
        EXPECT_EQ(offer.GetEndTimeInSeconds(), 0);
    }
}

TEST_F(OfferData, TheButtonSaysWhatIsPaidAndWhatIsGiven) {
    // The key tells a fee from a reward: DEBIT_CURRENCY inside it makes the 300 a fee, while the
    // 5000 under "coins" is given. The third entry has an unreadable body and must turn up in
    // neither list, without spoiling the other two.
    std::string fee = Resource("x_DEBIT_CURRENCY_1", 300), prize = Resource("coins", 5000),
                broken = Resource("x", 1, "[]");
    auto offer = Selling(R"("Click": "CollectResource", "Label": "Get it for ", "Resources": [)" + fee + "," + prize +
                         "," + broken + "]");
    EXPECT_FALSE(offer.IsFreeEvent());
    ASSERT_EQ(offer.FeeList()->size(), 1u);
    EXPECT_EQ(offer.FeeList()->front().Amount, 300);
    ASSERT_EQ(offer.RewardList().size(), 1u);
    EXPECT_EQ(offer.RewardList().front().Amount, 5000);
    // The fee's amount is put after the label, so "Get it for " and 300 make "Get it for 300".
    EXPECT_EQ(offer.GetCTAText(), "Get it for 300");

    EXPECT_TRUE(Selling(R"("Click": "CollectResource", "Resources": [)" + prize + "]").IsFreeEvent());
    // When the one fee can't be read, the list itself is absent, so callers must test it before
    // they use it.
    EXPECT_FALSE(Selling(R"("Resources": [)" + Resource("DEBIT_CURRENCY", 1, "[]") + "]").FeeList());
}

TEST_F(OfferData, MoneyIsPaidForAProductOfTheStore) {
    auto offer = Selling(R"("Click": "Billing", "AndroidPackageId": "a", "IosPackageId": "i")");
    EXPECT_TRUE(offer.IsIapEvent());
    EXPECT_FALSE(offer.IsFreeEvent());
    // Both stores' ids are given and the iOS one is expected. With "Close" as the click, the id is
    // ignored.
    EXPECT_EQ(offer.GetpackagedId(), "i");
    EXPECT_EQ(Selling(R"("Click": "Close", "IosPackageId": "i")").GetpackagedId(), "");
}

TEST_F(OfferData, AnOfferEndsWithItsScheduleElseWithItsCountdown) {
    const std::string timer = R"("CountdownTimer": {"IsVisible": true, "EndTimestamp": 1700000000})";
    // The schedule has a start but no end, so the countdown decides. Its timestamp is in seconds
    // and the result in milliseconds: 1700000000 * 1000.
    EXPECT_EQ(Read("{" + timer + R"(, "Scheduling": {"StartTimeMs": 5500}})").GetEndTimeInMs(), 1'700'000'000'000);
    auto scheduled = Read("{" + timer + R"(, "Scheduling": {"StartTimeMs": 5500, "EndTimeMs": 9900}})");
    // The schedule's end wins over the countdown here, and seconds are cut, not rounded: 9900 ms
    // gives 9 and 5500 ms gives 5.
    EXPECT_EQ(scheduled.GetEndTimeInSeconds(), 9);
    EXPECT_EQ(scheduled.GetStartTimeInSeconds(), 5);
}

TEST_F(OfferData, AnalyticsHearWhatBroughtIt) {
    *ui::UiManager::CurrentUiPage = ui::UiPage::Playground;
    // Two fields share one name; the first, "late", is the one that must end up in the source.
    auto offer = Read(
        R"({"ExtraFields": [{"Name": "trigger_reason", "Value": "late"}, {"Name": "trigger_reason", "Value": "x"}]})");
    EXPECT_EQ(offer.GetSourceForServerBI(false), "launchpad_view_merchandizing_popup_late");
    // With true, the player's own action takes the place of the message's trigger reason.
    EXPECT_EQ(offer.GetSourceForServerBI(true), "launchpad_view_merchandizing_popup_user_initiation");
    EXPECT_EQ(Read("{}").GetSourceForServerBI(false), "launchpad_view_merchandizing_popup");
}

TEST_F(OfferData, TagsStandBetweenCommas) {
    auto tagged = [](const std::string& tags) {
        return Read(R"({"CustomTemplate": {"Texts": {"top_tag": ")" + tags + R"("}}})");
    };
    EXPECT_THAT(tagged("HOT,NEW").GetTopTagText(), testing::ElementsAre("HOT", "NEW"));
    EXPECT_TRUE(tagged("").ShouldShowDeal());
}

}
