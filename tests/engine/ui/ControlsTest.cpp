/*
 * Drives the controls as a player and the game's code would, and checks their values, their
 * captions and the order of what they tell. The fixture makes the app before the canvas, and
 * Make() puts an image on that canvas and adds the control under test to the same object. Taps and
 * drags go through points on the screen, while Set, Type and the like act on a control directly.
 * Silent setters change a value without calling the listeners, so the tests compare lists of what
 * was told.
 */
#include "engine/text/Strings.h"
#include "engine/text/Unicode.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/RangeSlider.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;

namespace {

struct Controls : testing::Test {
    TestApp app;
    Ref<Canvas> canvas = MakeCanvas("canvas");

    template <class T>
    Ref<T> Make(std::string name = "", Vec2 place = {0, 0}) {
        auto image = MakeWidget<Image>(std::move(name), canvas->Owner());
        image->GetRect().anchoredPosition = place;
        return image->Owner().Add<T>();
    }
};

struct Shop : Component {
    int visits = 0;
    void Open() { ++visits; }
};

using Strings = std::vector<std::string>;

}

TEST_F(Controls, AShutOffButtonIgnoresTapsButNotCode) {
    auto shop = canvas->Owner().Add<Shop>();
    auto button = Make<Button>();
    button->onClick.Add(shop, &Shop::Open);
    auto group = canvas->Owner().Add<CanvasGroup>();
    // Compares the count before and after, so the answer doesn't depend on earlier visits.
    auto tapCounts = [&] {
        int before = shop->visits;
        Tap(button);
        return shop->visits != before;
    };
    EXPECT_TRUE(tapCounts());
    button->interactable = false;
    EXPECT_FALSE(tapCounts());
    EXPECT_EQ(button->StateColor(), button->colors.disabled);
    // Calling the event from code goes past the interactable flag: one visit came from the first
    // tap, this is the second.
    button->onClick();
    EXPECT_EQ(shop->visits, 2);
    button->interactable = true;
    group->interactable = false;
    EXPECT_FALSE(tapCounts());
    group->interactable = true;
    button->SetEnabled(false);
    EXPECT_FALSE(tapCounts());
}

TEST_F(Controls, WhatTheSceneBoundToAButtonOutlastsRemoveAllAndIsCopied) {
    auto shop = canvas->Owner().Add<Shop>();
    auto button = Make<Button>();
    button->onClick.Bind(shop, &Shop::Open);
    button->onClick.Add(shop, &Shop::Open);
    // Removes what Add() put in and leaves what Bind() did, so the next call brings one visit
    // instead of two.
    button->onClick.RemoveAll();
    button->onClick();
    EXPECT_EQ(shop->visits, 1);

    // The copy's binding still points to the same shop, which is why its click raises the same
    // counter. Assigning an empty event afterwards drops even the bound handler.
    auto copy = Clone(button, Ref<SceneObject>(&canvas->Owner()));
    copy->onClick();
    EXPECT_EQ(shop->visits, 2);
    button->onClick = {};
    button->onClick();
    EXPECT_EQ(shop->visits, 2);
}

TEST_F(Controls, AToggleGroupTurnsTheOldOneOffFirst) {
    auto group = canvas->Owner().Add<ToggleGroup>();
    // The second toggle stands 200 units aside, clear of the first, which is 100 wide, so a tap
    // reaches just one of them.
    Ref<Toggle> first = Make<Toggle>("first"), second = Make<Toggle>("second", {200, 0});
    Strings changes;
    std::vector<Subscription> listening;
    for (auto& toggle : {first, second}) {
        toggle->group = group;
        listening.push_back(toggle->onChanged.Add(
            [&changes, toggle](bool on) { changes.push_back(toggle->Owner().name + (on ? " on" : " off")); }));
    }
    // Empties the list while comparing it, so each call sees what was told since the one before.
    auto expect = [&](Strings expected) { EXPECT_EQ(std::exchange(changes, {}), expected); };

    first->SetSilently(true);
    expect({});
    Tap(second);
    expect({"first off", "second on"});
    EXPECT_EQ(group->Active(), second);
    // Without allowAllOff a tap on the toggle that is on can't turn it off, and nothing is told.
    Tap(second);
    expect({});
    EXPECT_TRUE(second->Value());

    group->allowAllOff = true;
    Tap(second);
    expect({"second off"});
    first->SetSilently(true);
    // Turning the second on silently also turns the first off silently. SetAllOff() does tell, so
    // "second off" is the one entry that follows.
    second->SetSilently(true);
    EXPECT_FALSE(first->Value());
    group->SetAllOff();
    expect({"second off"});
}

TEST_F(Controls, ASliderStaysWithinItsLimitsAndTellsOfChanges) {
    auto slider = Make<Slider>();
    std::vector<float> told;
    auto listening = slider->onChanged.Add([&](float value) { told.push_back(value); });
    slider->minValue = 2;
    slider->maxValue = 10;
    EXPECT_EQ(slider->Value(), 2);
    // -1 is held at 2, which the slider already has, so nothing is told. The repeated 4.4 is told
    // once, and 99 becomes 10.
    for (float value : {-1.0f, 4.4f, 4.4f, 99.0f}) slider->Set(value);
    slider->SetSilently(5);
    slider->wholeNumbers = true;
    // With whole numbers 6.5 becomes 6, and (6 - 2) / (10 - 2) is the 0.5 expected below.
    slider->Set(6.5f);
    EXPECT_EQ(told, (std::vector<float>{4.4f, 10, 6}));
    EXPECT_EQ(slider->Normalized(), 0.5f);

    Vec2 middle = MiddleOf(slider);
    Drag(middle, middle + Vec2(1000, 0));
    EXPECT_EQ(slider->Value(), 10);
    slider->interactable = false;
    Tap(slider);
    EXPECT_EQ(slider->Value(), 10);
}

TEST_F(Controls, TheHandlesOfARangeStayInOrder) {
    auto range = Make<RangeSlider>();
    range->GetRect().SetSize({400, 50});
    range->maxValue = 400;
    range->highHandle = MakeWidget<Rect>("high", range->Owner());
    std::vector<Vec2> told;
    auto listening = range->onChanged.Add([&](float low, float high) { told.push_back({low, high}); });
    range->SetSilently(100, 300);
    range->Set(100, 300);
    EXPECT_TRUE(told.empty());
    EXPECT_EQ(range->highHandle->anchorMax.x, 0.75f);

    Vec2 middle = MiddleOf(range);
    // Turns a value into a point on the screen. The range is 400 units wide for 400 values, so a
    // unit is a value and 200 lies in the middle; the scale factor makes pixels of units.
    auto at = [&](float value) { return middle + Vec2(value - 200, 0) * canvas->ScaleFactor(); };
    // 290 is nearest to the high handle at 300, so that one moves.
    Drag(at(290), at(350));
    EXPECT_NEAR(range->High(), 350, 0.01);
    // This takes the low handle at 100 and pulls it past the high one at 350, where it has to
    // stop.
    Drag(at(110), at(390));
    EXPECT_EQ(range->Low(), range->High());
    // Both lie together; the player can still pull them apart, either way.
    Drag(at(360), at(500));
    EXPECT_EQ(range->High(), 400);
    EXPECT_EQ(told.back(), Vec2(range->Low(), 400));
    // Both ends are held within the limits and put in order: 500 becomes 400, -3 becomes 0, and
    // listeners get the lower one first.
    range->Set(500, -3);
    EXPECT_EQ(told.back(), Vec2(0, 400));
}

TEST_F(Controls, AnInputFieldTakesWhatItsKindAndLimitAllow) {
    struct Case {
        InputField::Content content;
        const char* typed;
        const char* text;
    };
    using Content = InputField::Content;
    for (Case test :
         {Case{Content::Standard, "Zoë\n & Co, and more", "Zoë & Co"}, Case{Content::Integer, "-1-2.5x", "-125"},
          Case{Content::Integer, "٢۵ ०", "250"}, Case{Content::Decimal, "1.2.5", "1.25"},
          Case{Content::Decimal, "٢٫٥", "2.5"}, Case{Content::Decimal, "۲،۵", "2,5"},
          Case{Content::Alphanumeric, "a b_c۹", "abc9"}, Case{Content::Email, "a@b@c d", "a@bcd"},
          Case{Content::Pin, "12-34", "1234"}, Case{Content::Phone, "+4 (9)-1+", "+491"}}) {
        auto field = Make<InputField>();
        field->content = test.content;
        // Counts characters, not bytes: "Zoë & Co" is 8 characters long but 9 bytes in UTF-8.
        // Signs that the content refuses use up none of the limit, as the dropped line break
        // shows.
        field->characterLimit = 8;
        field->Type(test.typed);
        EXPECT_EQ(field->Text(), test.text);
        // The caret counts UTF-16 units and stands behind the last sign that was accepted.
        EXPECT_EQ(field->Caret(), static_cast<int>(ToUtf16(test.text).size()));
    }
}

TEST_F(Controls, AnInputFieldEditsAtItsCaret) {
    auto field = Make<InputField>();
    auto label = MakeLabel("text", field->Owner(), "");
    field->label = label;
    field->SetText("añb");
    // Two units in is behind the "ñ", although that letter takes two bytes in UTF-8.
    field->SetCaret(2);
    field->Type("x");
    EXPECT_EQ(field->Text(), "añxb");
    field->SetSelection(1, 3);
    EXPECT_EQ(field->SelectedText(), "ñx");
    // Typing replaces the selection, which gives "a-b" with the caret behind the dash, so Erase()
    // takes the dash.
    field->Type("-");
    field->Erase();
    EXPECT_EQ(field->Text(), "ab");
    EXPECT_EQ(label->text, "ab");
    field->content = InputField::Content::Decimal;
    field->SetText("2.5");
    field->SetCaret(1);
    // A second point is refused in the middle of a number too, not just at its end.
    field->Type(".");
    EXPECT_EQ(field->Text(), "2.5");
    field->content = InputField::Content::Password;
    field->SetText("secret");
    EXPECT_EQ(label->text, "******");
}

TEST_F(Controls, WhoTypesGoesOnBehindWhatTheCodeHasWritten) {
    auto field = Make<InputField>();
    auto tidied = field->onChanged.Add([&](const std::string& text) {
        // Writes back while the field is telling. The silent setter keeps this from calling the
        // handler again.
        if (text.starts_with('.')) field->SetTextSilently("0" + text);
    });
    for (const char* key : {".", "5", "2"}) field->Type(key);
    EXPECT_EQ(field->Text(), "0.52");
    field->SetText("50");
    field->SetCaret(0);
    // The "." gives ".50", which the handler turns into "0.50". The caret keeps its distance of
    // two from the end, so the "2" lands behind the point; were it to keep its index, the result
    // would be "02.50".
    for (const char* key : {".", "2"}) field->Type(key);
    EXPECT_EQ(field->Text(), "0.250");
    auto filled = Make<InputField>();
    filled->SetText("250");
    filled->Erase();
    EXPECT_EQ(filled->Text(), "25");
}

TEST_F(Controls, AnInputFieldTellsOfChangesAndFocus) {
    Ref<InputField> name = Make<InputField>("name"), mail = Make<InputField>("mail", {0, 300});
    Strings told;
    auto changed = name->onChanged.Add([&](const std::string& text) {
        told.push_back("changed " + text);
        // The nested call tells "changed AB" and then writes "AB" once more. That is no change, so
        // nothing is told and the recursion ends.
        name->SetText(ToUpper(text)); // writes back into the field that is telling
    });
    auto selected = name->onSelected.Add([&](const std::string&) { told.push_back("selected"); });
    auto ended = name->onEndEdit.Add([&](const std::string& text) { told.push_back("ended " + text); });
    auto left = name->onDeselected.Add([&](const std::string&) { told.push_back("deselected"); });

    Tap(name);
    EXPECT_TRUE(name->Focused());
    name->Type("ab");
    // Told to nobody now, but the end of the edit reports this text.
    name->SetTextSilently("cd");
    Tap(mail);
    EXPECT_TRUE(mail->Focused());
    EXPECT_EQ(told, (Strings{"selected", "changed ab", "changed AB", "ended cd", "deselected"}));
    Tap(Vec2(1, 1));
    EXPECT_FALSE(Control::Selected());
    mail->Focus();
    mail->Owner().SetActive(false);
    EXPECT_FALSE(mail->Focused());
}

TEST_F(Controls, ADropdownKeepsOneOfItsOptions) {
    auto dropdown = Make<Dropdown>();
    dropdown->caption = MakeLabel("caption", dropdown->Owner(), "");
    int told = 0;
    auto listening = dropdown->onChanged.Add([&](int) { ++told; });
    // Filling an empty dropdown shows its first option without telling, because the value stays 0.
    dropdown->AddOptions({"none", "easy", "hard"});
    EXPECT_EQ(dropdown->caption->text, "none");
    // Too high an index is held at the last option. Of the changes here this is the one that is
    // told; clearing the options goes back to 0 in silence.
    dropdown->Set(9);
    EXPECT_EQ(dropdown->caption->text, "hard");
    EXPECT_EQ(told, 1);
    dropdown->ClearOptions();
    EXPECT_EQ(dropdown->Value(), 0);
    EXPECT_EQ(told, 1);
}
