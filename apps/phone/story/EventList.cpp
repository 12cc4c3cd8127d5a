/*
 * Reads the event list card by card, then plays one event that the present champ isn't fit for
 * until another is chosen. MeetARequirement runs the chapter; FindInList and PlayFromList also
 * serve other chapters. All visits begin with a tap on "Events", so the phone must be on a page
 * with that button, and GoHome comes between one visit and the next.
 */
#include "apps/phone/story/EventList.h"

#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/ui/panel/PanelManager.h"

using namespace launchpad;

namespace {

using Card = EventModeSelectCard;

constexpr const char *PickyEvent = "Rare Birds", *RareChamp = "Korva", *FirstChamp = "Dadiz";

// The panel is looked up only once it is on top, because the reference that goes back to the
// caller points into it.
ListView& WaitForList(ScriptedPhone& phone) {
    phone.WaitFor("the list", [] { return PanelManager::TopPanel() == PanelType::EventModeSelectPanel; });
    phone.WaitForButton("‹");
    phone.Rest(1); // the cards pop in
    auto panel = PanelManager::GetRegisteredPanel<EventModeSelectPanel>(PanelType::EventModeSelectPanel);
    return *panel->eventInfo->loopGridView;
}

// A locked card tells only its lock text. Otherwise the active requirement rows are joined, and
// the answer is empty if there are none.
std::string DemandsOf(const Card& card) {
    if (card.eventLockedView->Owner().ActiveInHierarchy()) return Read(card.eventLockedView->lockedText);
    std::vector<std::string> demands;
    for (const auto& row : card.eventRequirementsView->requirementTexts)
        if (row->Owner().ActiveInHierarchy()) demands.push_back(Read(row->requirementText));
    return Join(demands, "; ");
}

// Only the first amount counts. One of "COINS" reads "1 coin": the last letter is cut, which suits
// units with a one-letter plural ending.
std::string AmountOf(const auto& amounts) {
    if (amounts.empty()) return "";
    int64_t amount = amounts.front().AmountValue().ToInt64();
    std::string unit = ToLower(amounts.front().CurrencyType.Str());
    if (amount == 1) unit.pop_back();
    return fmt::format("{} {}", amount, unit);
}

// Cash entry goes before the fee list. An empty list, or a first fee without amounts, ends up as
// "free".
std::string FeeOf(const gameContent::BattleEvent& event) {
    if (event.IsCashEntryBattle()) return "cash";
    std::string fee = event.entryFeeList.empty() ? "" : AmountOf(event.entryFeeList.front().virtualAmountList);
    return fee.empty() ? "free" : fee;
}

void ReadTheList(ScriptedPhone& phone) {
    phone.Tap("Events");
    ListView& list = WaitForList(phone);
    Tell("He scrolls through all that is on, with what it costs and what it asks of him:\n");
    for (int index = 0; index < list.Count(); ++index) {
        // The condition itself does the scrolling: each time the card isn't shown yet, it takes a
        // picture and moves on by 0.8 of the view. With a view 1000 high that is 800, so a fifth
        // stays in sight and cards at the edge aren't passed over.
        phone.WaitFor("the next card", [&] {
            if (list.ShownItem(index)) return true;
            phone.Picture("list");
            phone.Scroll(*list.scroll, list.scroll->ViewSize().y * 0.8f);
            return false;
        });
        const Card& card = *list.ShownItem(index)->Get<Card>();
        Tell("    {}",
             Trim(fmt::format("{:<18}{:<12}{}", Read(card.titleText), FeeOf(*card.BattleEvent()), DemandsOf(card))));
    }
    phone.Picture("list");
    GoHome(phone);
}

}

Ref<Card> FindInList(ScriptedPhone& phone, const std::string& name) {
    phone.Tap("Events");
    ListView& list = WaitForList(phone);
    phone.ScrollTo(*list.scroll, name);
    return LabelReading(name)->Owner().GetInParents<Card>();
}

void PlayFromList(ScriptedPhone& phone, const std::string& name) {
    phone.TapAt(MiddleOf(FindInList(phone, name)->playButton));
}

void MeetARequirement(ScriptedPhone& phone) {
    // The list changes under his finger when an event begins or ends. After every tenth minute none does for a while.
    phone.PassTimeUntil(600, 2);
    ReadTheList(phone);
    PlayFromList(phone, PickyEvent);
    constexpr const char* Refusal = "Change Loadout to\nmeet Requirements";
    phone.WaitForText(Refusal);
    phone.Picture("unmet", 1);
    Tell("\nHe tries \"{}\", but {} won't do: \"{}\".", PickyEvent, ChampName(), Read(LabelReading(Refusal)));
    GoHome(phone);

    ChooseChamp(phone, RareChamp);
    // The list was left to change champs, so the card is looked up again.
    Ref<Card> card = FindInList(phone, PickyEvent);
    phone.Picture("met");
    Tell("So he goes home and chooses {}. Now the card lets him in.", ChampName());
    phone.TapAt(MiddleOf(card->playButton));
    MeetABot(phone);
    PlayMatch(phone, Form::Best);
    ReadTheResult(phone);
    LeaveResult(phone);
    // Leaving this result leads to the event list, not to the lobby, so that is what must be
    // waited for before going home.
    WaitForList(phone);
    GoHome(phone);
    ChooseChamp(phone, FirstChamp);
    Tell("\"Continue\" takes him back to the list, and from there he goes home, to {}.", ChampName());
}
