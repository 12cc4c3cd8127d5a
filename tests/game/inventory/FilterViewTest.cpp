/*
 * Drives the inventory's filter popup through its buttons and checks what FilterStore keeps
 * against what the popup hands to its callback on closing. The fixture owns two champs and opens
 * the popup for a given screen; app.Run then gives views time to open or close before the next
 * button is looked for. Price rounding and the analytics events are checked by direct calls,
 * without the popup.
 */
#include "game/inventory/filter/FilterView.h"

#include "engine/input/Screen.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/model/References.h"
#include "game/inventory/filter/FilterPriceRangeHandler.h"
#include "game/inventory/filter/FilterStore.h"
#include "game/inventory/filter/FilterSubAttributeView.h"
#include "game/ui/SharedViews.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/game/character/ChampTest.h"

#include "tests/support/Screens.h"

using namespace inventory;

namespace {

class FilterViewTest : public ChampTest {
protected:
    FilterViewTest() {
        SceneObject::Make()->Add<PanelManager>();
        SceneObject::Make()->Add<References>();
        MakeSharedViews();
        FilterView::Register();
        Own({"ann NFT Server", "bob NFT Baseliner"});
        for (const Item& champ : Store().Revealed()) champ->maxGradeCount = 5;
    }
    // Clears the last result first, so a value found in closed_ afterwards comes from this
    // opening.
    void Open(FilterScreenName screen) {
        closed_.reset();
        FilterView::Open(screen, [this](const auto& data) { closed_ = data; });
        app.Run(0.5);
    }
    static const FilterSet& Stored(FilterScreenName screen) { return *FilterStore::Find(screen); }

    /// What the popup handed over at last.
    std::optional<std::optional<FilterBiData>> closed_;
};

TEST_F(FilterViewTest, OnlyApplyAndResetChangeWhatIsStored) {
    const auto screen = FilterScreenName::ChampInventory;
    Open(screen);
    ExpectNoScreenFaults("filter-champs");
    TapButton("Play Style");
    app.Run(0.5);
    ExpectNoScreenFaults("filter-play-style");
    for (const char* style : {"Baseliner", "Server", "Balanced"}) TapButton(style);
    TapButton("Done");
    app.Run(0.5);
    TapButton("Oldest");
    TapButton("×");
    app.Run(0.5);
    // The outer optional tells that the callback ran, the inner one whether it was given any data.
    // Closing without Apply or Reset hands over nothing and drops the tapped styles and Oldest.
    ASSERT_TRUE(closed_);
    EXPECT_FALSE(*closed_);
    EXPECT_EQ(Stored(screen).PlayStyleFilter.size(), 4U);
    EXPECT_THAT(Stored(screen).SortTypes, testing::ElementsAre(SortType::Newest));

    Open(screen);
    TapButton("Play Style");
    app.Run(0.5);
    for (const char* style : {"Baseliner", "Server", "Balanced", "Pusher"}) TapButton(style);
    // Leaving by the device's back key keeps the choice just as Done does: after Apply the four
    // tapped styles are stored as All alone.
    FindAll<FilterSubAttributeView>().at(0)->OnDeviceBack();
    app.Run(0.5);
    TapButton("Grade");
    app.Run(0.5);
    for (const char* grade : {"Grade 1", "Grade 2", "Grade 4"}) TapButton(grade);
    TapButton("Done");
    app.Run(0.5);
    // Newest is still the stored sort type, since Oldest was dropped with the first popup, so this
    // tap switches it off and leaves the list empty.
    TapButton("Newest");
    TapButton("Apply");
    app.Run(0.5);
    EXPECT_THAT(Stored(screen).PlayStyleFilter, testing::ElementsAre(PlayStyleFilterType::All));
    EXPECT_THAT(Stored(screen).Grades, testing::ElementsAre(2, 4));
    EXPECT_THAT(Stored(screen).SortTypes, testing::IsEmpty());
    EXPECT_TRUE(closed_ && *closed_ && (*closed_)->isApplied);

    Open(screen);
    // Reset reaches the store at once, before the popup closes. Closing then reports isApplied as
    // false, along with the grades 2 and 4 from before the reset.
    TapButton("Reset");
    EXPECT_EQ(Stored(screen).Grades.size(), 5U);
    TapButton("×");
    app.Run(0.5);
    ASSERT_TRUE(closed_ && *closed_);
    EXPECT_FALSE((*closed_)->isApplied);
    EXPECT_THAT((*closed_)->FilterSet.Grades, testing::ElementsAre(2, 4));
}

TEST_F(FilterViewTest, AllGradesGoOnToBeAllWhenHisItemsCanRiseHigher) {
    const auto screen = FilterScreenName::ChampInventory;
    auto setHighest = [](int count) {
        for (const Item& champ : Store().Revealed()) champ->maxGradeCount = count;
    };
    setHighest(2);
    Open(screen);
    TapButton("Apply");
    // The full choice was applied while 2 was the highest grade. It counts as "all", so it is read
    // back as four grades once the highest is 4.
    setHighest(4);
    EXPECT_EQ(Stored(screen).Grades.size(), 4U);
    // With 4 as the highest grade, 1 and 2 are a mere part, so this choice does not grow when the
    // limit rises to 5.
    FilterStore::Keep(screen, {.Grades = {1, 2}});
    setHighest(5);
    EXPECT_THAT(Stored(screen).Grades, testing::ElementsAre(1, 2));
}

TEST_F(FilterViewTest, PricesAreSlidOrTyped) {
    Open(FilterScreenName::ChampMarketplace);
    ExpectNoScreenFaults("filter-market");
    TapButton("Price");
    app.Run(0.5);
    auto prices = FindAll<FilterPriceRangeHandler>().at(0);
    ExpectNoScreenFaults("filter-price");
    Screen::Current->keyboardHeight = 0.4f;
    app.Run(0.1);
    EXPECT_GT(MiddleOf(ButtonReading("Done")).y, 0.4f * Screen::Current->Size().y);
    Screen::Current->keyboardHeight = 0;
    auto type = [](const Ref<InputField>& field, const char* text) {
        field->Focus();
        field->SetText(text);
        field->Release();
        return field->Text();
    };
    EXPECT_EQ(type(prices->lowPriceText, ""), "0");
    EXPECT_EQ(type(prices->highPriceText, ""), "99999");
    // 149 becomes 100 and 2050 becomes 2000, and bad input falls back on these: 3000 as the low
    // price exceeds 2000 and gives way to 100, while an emptied high price returns to 2000.
    prices->rangeSlider->Set(149, 2050);
    EXPECT_EQ(type(prices->lowPriceText, "3000"), "100");
    EXPECT_EQ(type(prices->lowPriceText, "420"), "400");
    EXPECT_EQ(type(prices->highPriceText, ""), "2000");
    // There is no Release here: going back must also take over a price still being typed, so 510
    // arrives as 500.
    prices->lowPriceText->Focus();
    prices->lowPriceText->SetText("510");
    FindAll<FilterSubAttributeView>().at(0)->OnDeviceBack();
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("500-2000"));
    TapButton("Apply");
    EXPECT_EQ(Stored(FilterScreenName::ChampMarketplace).MinPriceRange, 500);
}

TEST_F(FilterViewTest, PricesAreRoundedWithinTheirBounds) {
    struct Case {
        float price;
        bool isLow;
        int32_t bound;
        float rounded;
    };
    // A low price of 4980 would round up to the upper bound of 5000, and a high price of 20 down
    // to 0, so both stay as they are. 99999 is not lifted past its bound to 100000. With a bound
    // of 100, prices are rounded to whole numbers instead, so 45.2 becomes 45.
    const Case cases[] = {{149, true, 99999, 100},   {150, true, 99999, 200},      {250, false, 99999, 200},
                          {4980, false, 5000, 5000}, {4980, true, 5000, 4980},     {20, false, 5000, 20},
                          {20, true, 5000, 0},       {99999, false, 99999, 99999}, {45.2f, true, 100, 45},
                          {60, false, 100, 60}};
    for (const Case& c : cases)
        EXPECT_EQ(FilterPriceRangeHandler::GetRoundOfHundred(c.price, c.isLow, {0, c.bound}), c.rounded) << c.price;
}

TEST_F(FilterViewTest, AnalyticsHearWhatWasSet) {
    auto analytics = FakeStrellBi::Use();
    // With isApplied left out, the event is reported as a reset.
    FilterBiData data{.FilterSet = {.Grades = {1}}, .ValidFilterTypes = {FilterType::Grade}};
    FilterBi("inventory_view").SendFilterOpenEvent("champs", Store().Revealed());
    FilterBi("inventory_view").SendFilterEvent("gear", data, {}, "Head");
    EXPECT_THAT(analytics->Sent(), testing::ElementsAre("inventory_view str_field0=view_open str_field10=, "
                                                        "str_field2=filter_sort_screen str_field4=champs int_field0=2",
                                                        "inventory_view str_field0=click str_field1=reset str_field10= "
                                                        "str_field2=filter_sort_screen str_field4=gear str_field5=Head "
                                                        "str_field7=grade: 1 str_field8= int_field0=0"));
}

}
