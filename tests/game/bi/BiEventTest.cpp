/*
 * Checks the path of an analytics event from the object that holds its parameters to the library
 * that sends it. A fake library renders a sent event as one line of text, the name first and then
 * the fields, and keeps the common parameters and the partner's device id for inspection. Tests
 * also put a throwing library or none in its place, to show that the game goes on.
 */
#include "game/bi/BiEvent.h"

#include "game/bi/BiConstants.h"
#include "game/bi/BiEventService.h"
#include "game/bi/FakeStrellBi.h"
#include "game/bi/StrellBiConstants.h"
#include "game/bi/StrellBiIntegration.h"
#include "game/common/utilities/ArrayExtensions.h"
#include "game/core/platform/FakeAttribution.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace bi;
using testing::ElementsAre;

namespace {

class ShareBi : public BiEvent {
public:
    ShareBi(const Text& code, int friends) : BiEvent("share") {
        strParams = {{Str0, StrellBiConstants::BI_CLICK}, {Str1, code}};
        intParams = {{Int0, friends}};
    }
};

class BrokenLibrary : public FakeStrellBi {
public:
    void LogCustomEvent(const Event&) override { throw std::runtime_error("library broke"); }
};

}

TEST(BiEvent, SendsWhatItHoldsAsOftenAsAsked) {
    TestApp app;
    auto analytics = FakeStrellBi::Use();
    ShareBi share("AB12", 3);
    share.Send();
    share.floatParams = {{Float15, 2.5f}};
    share.Send();
    // Dispose empties the parameters but leaves the name, so the event can still be sent, as a
    // bare share. Before that, sending uses nothing up: the second line repeats the fields of the
    // first.
    share.Dispose();
    share.Send();
    EXPECT_THAT(analytics->Sent(),
                ElementsAre("share str_field0=click str_field1=AB12 int_field0=3",
                            "share str_field0=click str_field1=AB12 int_field0=3 float_field15=2.5", "share"));
}

TEST(BiEvent, LeavesOutAbsentTextsButNotEmptyOnes) {
    TestApp app;
    auto analytics = FakeStrellBi::Use();
    ShareBi(Text::None(), 0).Send();
    // An empty text is a value and is sent as str_field1= with nothing behind it, while None drops
    // the field. Zero is sent too.
    ShareBi("", 0).Send();
    EXPECT_THAT(analytics->Sent(),
                ElementsAre("share str_field0=click int_field0=0", "share str_field0=click str_field1= int_field0=0"));
}

TEST(BiEvent, TellsTheLibraryHowAttributionKnowsTheDevice) {
    TestApp app;
    auto analytics = FakeStrellBi::Use();
    auto attribution = std::make_shared<FakeAttribution>();
    Attribution::Current = attribution;
    attribution->deviceId = "ad-1";
    BiEvent("app_launch").Send();
    EXPECT_EQ(analytics->partnerDeviceId, "");
    // The fake holds the id beforehand, yet it counts once attribution has started; the next event
    // sent then hands it on.
    attribution->Start({});
    BiEvent("app_launch").Send();
    EXPECT_EQ(analytics->partnerDeviceId, "ad-1");
}

TEST(StrellBiIntegration, ALibraryThatFailsOrIsMissingStopsNobody) {
    TestApp app;
    app.Expect("library broke");
    StrellBi::Current = std::make_shared<BrokenLibrary>();
    BiEvent("app_launch").Send();
    EXPECT_TRUE(app.Logged("library broke"));
    StrellBi::Current = nullptr;
    BiEvent("app_launch").Send();
    app.clock.analytics = 5;
    EXPECT_EQ(StrellBiIntegration::GetCurrentTime(), 1768478400000);
}

TEST(StrellBiIntegration, NeverLogsTheAppToken) {
    TestApp app;
    auto analytics = FakeStrellBi::Use();
    StrellBiIntegration::SetShouldShowLogs(true);
    StrellBiIntegration::Initialise("app-7", "the-token", true, true);
    EXPECT_TRUE(app.Logged("[StrellBi]: Initialise app-7"));
    EXPECT_FALSE(app.Logged("the-token"));
}

TEST(BiEventService, SetsWhatGoesWithEveryEvent) {
    struct Case {
        OrderedMap<std::string, std::string> variants;
        std::string group;
    };
    TestApp app;
    auto analytics = FakeStrellBi::Use();
    // The group text is name, underscore, value and comma for each variant, with Variant turned
    // into Variation and a space put before a final digit. Just the last digit is split off:
    // Variant10 becomes Variation1 0.
    for (const Case& one :
         {Case{{{"onboarding", "Variant2"}, {"shop", "control"}}, "onboarding_Variation 2,shop_control,"},
          Case{{{"a", "Variant10"}, {"b", "7"}, {"c", ""}}, "a_Variation1 0,b_ 7,c_,"}, Case{{}, ""}}) {
        BiEventService::SetABTestCommonParams(one.variants, false);
        EXPECT_EQ(analytics->commonParams["ab_test_group"], (FakeStrellBi::CommonParam{one.group, false}));
    }
    // An absent session id becomes an empty text here, where an event's own parameter would be
    // left out.
    BiEventService::SetKinoaSessionId(Text::None());
    EXPECT_EQ(analytics->commonParams["res_str_field0"], (FakeStrellBi::CommonParam{"", true}));
}

TEST(BiConstants, NamesOfPages) {
    EXPECT_EQ(BiConstants::GetBIName(ui::UiPage::CharacterInventory), "Inventory");
    EXPECT_EQ(BiConstants::GetBIName(ui::UiPage::CharacterRecruitAnimation), "CharacterDetailScreen");
    EXPECT_EQ(BiConstants::GetBIName(ui::UiPage::Quests), "Quests");
}

TEST(IDictionaryExtensions, DebugTexts) {
    using common::IDictionaryExtensions;
    EXPECT_EQ(IDictionaryExtensions::ToDebugString(OrderedMap<std::string, int>{}), "{}");
    EXPECT_EQ(IDictionaryExtensions::ToDebugString(OrderedMap<std::string, int>{{"a", 1}, {"b", 2}}), "{a=1,b=2}");
}
