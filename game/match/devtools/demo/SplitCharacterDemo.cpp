/*
 * Fills seven dropdowns from lists of gear, triggers, rackets and materials, and turns each choice
 * into a change on one champ. For gear, animations and materials the index is looked up again in
 * the dropdown's own options, so the text on display is also the id or trigger that is passed on.
 * A material choice changes nothing on the champ by itself: it sets `materialId`, which later gear
 * choices read.
 */
#include "game/match/devtools/demo/SplitCharacterDemo.h"

namespace match {

namespace {

constexpr const char *none = "None", *idle = "Post_NFT_Idle";

template <class T>
SplitCharacterDemo::Names NamesOf(const std::vector<Ref<T>>& parts) {
    SplitCharacterDemo::Names names;
    for (const auto& part : parts) {
        if constexpr (std::is_same_v<T, SceneObject>)
            names.push_back(part->name);
        else
            names.push_back(part->Owner().name);
    }
    return names;
}

const std::string& OptionOf(const Dropdown& selector, int index) {
    return selector.Options().at(static_cast<size_t>(index));
}

}

// With `addNone` the selector is one entry ahead of `list`: index 0 is "None", and list entry 0
// stands at index 1.
void SplitCharacterDemo::SetOptions(Dropdown& selector, Names& list, bool addNone, const Names& append) {
    list.insert(list.end(), append.begin(), append.end());
    selector.ClearOptions();
    if (addNone) selector.AddOptions({none});
    selector.AddOptions(list);
}

void SplitCharacterDemo::OnCreated() {
    struct Picker {
        Ref<Dropdown> selector;
        void (SplitCharacterDemo::*choose)(int);
        Names options;
        bool addNone = false;
        Names append = {};
    };
    for (Picker& picker : std::vector<Picker>{
             {headAccSelect, &SplitCharacterDemo::HeadAccSelected, NamesOf(headAcc), false, headAccAppend},
             {headSelect, &SplitCharacterDemo::HeadSelected, NamesOf(heads)},
             {bodySelect, &SplitCharacterDemo::BodySelected, NamesOf(bodies), false, bodiesAppend},
             {handsAndFeetSelect, &SplitCharacterDemo::HandsAndFeetSelected, NamesOf(feet), false, feetAppend},
             {animSelect, &SplitCharacterDemo::AnimSelected, animOptions, true},
             {racketSelect, &SplitCharacterDemo::RacketSelected, NamesOf(rackets), true},
             {materialSelect, &SplitCharacterDemo::MaterialSelected, materialOptions}}) {
        SetOptions(*picker.selector, picker.options, picker.addNone, picker.append);
        picker.selector->onChanged.Add(this, picker.choose);
    }
    // Dresses the champ with the first option of each gear list. Each needs at least one entry,
    // since `at` in `OptionOf` throws for an index out of range.
    HeadAccSelected(0);
    HeadSelected(0);
    BodySelected(0);
    HandsAndFeetSelected(0);
}

void SplitCharacterDemo::Attach(gear::GearLocation location, const Dropdown& selector, int index) {
    const std::string& item = OptionOf(selector, index);
    if (item != none) characterBase->AttachItem(location, item, materialId, false, false);
}

void SplitCharacterDemo::AnimSelected(int index) {
    auto animator = characterBase->Get<Animator>();
    animator->SetBool(idle, false);
    const std::string& trigger = OptionOf(*animSelect, index);
    if (trigger == none) return;
    animator->SetTrigger(trigger);
    animator->SetBool(idle, true);
    StartRoutine(DisableIdle(animator));
}

Routine SplitCharacterDemo::DisableIdle(Ref<Animator> animator) {
    co_await Seconds(6);
    animator->SetBool(idle, false);
}

void SplitCharacterDemo::MaterialSelected(int index) { materialId = OptionOf(*materialSelect, index); }

/// The first entry is no racket.
void SplitCharacterDemo::RacketSelected(int index) {
    int child = 0;
    // `++child` counts from 1, so index 0 matches no child and hides them all, while index 2 shows
    // the second. The labels come from `rackets`, so that list has to keep the order of the
    // children.
    for (const auto& racket : handPropAttach->Children()) racket->SetActive(++child == index);
}

}
