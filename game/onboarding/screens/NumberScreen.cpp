/*
 * Builds the screen for the phone number: a country button beside a number field, with a second
 * page for choosing the country. That page isn't registered as a panel; it hangs inactive under
 * the number panel, which also handles its Back and Done. The country's code and the number stay
 * apart on screen, as they do in UserData.
 */
#include "game/onboarding/screens/Screens.h"
#include "game/onboarding/ui/NumberInputPanel.h"
#include "game/onboarding/ui/countrySelection/Cell.h"

namespace onboarding {

namespace {

using countrySelection::Cell;
using countrySelection::CountryCodeSelector;

// Lays out a list row with blank texts. Cell keeps references to the parts that differ between
// countries, so a row can be given its country later. The code has a fixed width of 84, which lets
// the names start at the same place.
void FillCountryRow(SceneObject& row) {
    row.Add<Cell>([&](Cell& cell) {
        cell.button = MakeTappable(row);
        cell.countryCodeText = FixSize(Write(row, "", Normal, Tone::Gold()), {84, -1});
        cell.countryNameText = Grow(WriteLine(row, ""));
        cell.tickGO = &Icon(row, "tick")->Owner();
    });
}

Ref<CountryCodeSelector> MakeCountryPicker(NumberInputPanel& panel) {
    Page page = MakePage("Countries", {.title = "Your country", .back = true, .order = SortingOrder::FeaturePopup});
    page.root.SetParent(&panel.Owner());
    page.root.SetActive(false);
    page.back->onClick.Bind(&panel, &NumberInputPanel::OnBack);
    Ref<ListView> list = LongList(page.body, {.item = {.gap = 16, .inset = 20, .color = Tone::Card()}}, FillCountryRow);
    // Done is what calls OnCountryCodeSelected; a tap on a row is left to its Cell.
    Share(Tappable(page.footer, "Done", Tone::Good()))->onClick.Bind(&panel, &NumberInputPanel::OnCountryCodeSelected);
    return page.root.Add<CountryCodeSelector>([&](CountryCodeSelector& selector) {
        // The scroll view sits on the list's own object and refers back to that list, so the list
        // must exist first.
        selector.scrollView = list->Owner().Add<countrySelection::ScrollView>();
        selector.scrollView->list = list;
    });
}

void Fill(NumberInputPanel& panel, Page& page) {
    SceneObject& form = Form(page, "phone", "What's your number?");

    SceneObject& row = Row(form, {.gap = 16});
    // "+1" is what the label reads until the panel sets countryCodeText.
    auto country = FixSize(Tappable(row, "+1", Tone::Quiet()), {168, 92});
    country->Owner().name = "Country";
    country->onClick.Bind(&panel, &NumberInputPanel::OnCountryCodeClick);
    panel.countryCodeText = LabelOf(country);
    panel.countryCodeText->fontSize = Large;
    Icon(country->Owner(), "arrow_down", 24);

    panel.inputField = Grow(TextField(row, "Phone number", Large));
    panel.inputField->content = InputField::Content::Phone;
    // Counts what is in this field, without the calling code. UserData joins the two later: "+1"
    // and "5550100" give "+15550100".
    panel.inputField->characterLimit = 15;
    panel.inputField->onChanged.Bind(&panel, &NumberInputPanel::OnNumberChanged);
    panel.inputField->onSelected.Bind(&panel, &NumberInputPanel::OnInputFieldSelect);

    panel.phoneNumberInstructions = Write(form, "", Normal, Tone::Dim());
    // Reads "Sending..." in spite of the field's name. The panel gets the text's object rather
    // than the text, so it can switch the whole line on; it starts switched off.
    panel.verifyingText = &Write(form, OnBoardingController::CODE_SENDING, Normal, Tone::Gold())->Owner();
    panel.verifyingText->SetActive(false);
    panel.showVerifyingTextOnContinue = true;

    // Takes up the free width of the header, so Skip ends up at its far end.
    Spacer(page.header);
    auto skip = LinkButton(page.header, "Skip");
    skip->onClick.Bind(&panel, &NumberInputPanel::OnSkipButtonClick);
    panel.skipOTPButton = &skip->Owner();
    panel.countryCodeSelector = MakeCountryPicker(panel);
}

}

void RegisterNumberScreen() {
    RegisterPanel<NumberInputPanel>(PanelType::NumberInputPanel, "panels/number_input", {.back = true}, Fill);
}

}
