/*
 * Builds the two screens on which a new player fills in a profile: names, gender and date of birth
 * on one, the user name on the other. The fields report changes to their panel, which holds
 * references to them and reads the values. Neither screen makes a button for going on; the overlay
 * has one.
 */
#include "engine/ui/ToggleGroup.h"
#include "game/onboarding/screens/Screens.h"
#include "game/onboarding/ui/UserAdditionalInfoPanel.h"
#include "game/onboarding/ui/UsernameSelectonPanel.h"

namespace onboarding {

namespace {

constexpr std::pair<GenderType, const char*> Genders[] = {
    {GenderType::MALE, "Male"}, {GenderType::FEMALE, "Female"}, {GenderType::NON_BINARY, "Non-binary"}};

// Makes one toggle per entry of Genders, in the table's order, and genderToggles keeps that order.
void AddGenders(UserAdditionalInfoPanel& panel, SceneObject& form) {
    SceneObject& row = Row(form, {.gap = 16});
    // With all toggles allowed off, a choice can be taken back, which fits the optional gender in
    // UserData.
    panel.genderToggleGroup = row.Add<ToggleGroup>([](ToggleGroup& group) { group.allowAllOff = true; });
    for (auto [gender, name] : Genders) {
        Ref<Toggle> toggle = CheckBox(row, name);
        LabelOf(toggle)->wrapping = false;
        // The object is named after the enum's number, "3" for NON_BINARY, so the shared handler
        // can tell the toggles apart. Renumbering GenderType changes these names.
        toggle->Owner().name = std::to_string(static_cast<int>(gender));
        toggle->group = panel.genderToggleGroup;
        toggle->onChanged.Bind(&panel, &UserAdditionalInfoPanel::OnGenderChanged);
        panel.genderToggles.push_back(toggle);
    }
}

void FillDetails(UserAdditionalInfoPanel& panel, Page& page) {
    SceneObject& form = Form(page, "wave", "Tell us about you");
    SceneObject& names = Row(form, {.gap = 16});
    panel.firstNameIF = Share(TextField(names, "First name"));
    panel.lastNameIF = Share(TextField(names, "Last name"));
    // Both fields call one handler, so a change in either means looking at both.
    for (const Ref<InputField>& field : {panel.firstNameIF, panel.lastNameIF})
        field->onChanged.Bind(&panel, &UserAdditionalInfoPanel::OnNamesChanges);
    AddGenders(panel, form);

    SceneObject& birthday = Row(form, {.gap = 16, .inset = 24, .color = Tone::Card()});
    // The whole card is the button: the date is picked after a tap, not typed here. The label
    // grows and so pushes the value to the far end.
    MakeTappable(birthday)->onClick.Bind(&panel, &UserAdditionalInfoPanel::OnDOB_Click);
    Grow(Write(birthday, "Date of birth"));
    panel.dobText = Write(birthday, "");
    // Not applied here; the panel keeps it for the time when no date is chosen.
    panel.dobUnselectedColor = Tone::Dim().WithAlpha(0.7f);
}

void FillUserName(UsernameSelectonPanel& panel, Page& page) {
    SceneObject& form = Form(page, "player", "Pick a user name");
    Write(form, "This is what your opponents will see.", Normal, Tone::Dim());
    panel.userNameIF = TextField(form, "User name", Large);
    panel.userNameIF->onChanged.Bind(&panel, &UsernameSelectonPanel::OnUserNameChanged);
    panel.suggestedUserNameText = Write(form, "");
}

}

void RegisterProfileScreens() {
    // The details page asks for no back button, while the user name page does.
    RegisterPanel<UserAdditionalInfoPanel>(PanelType::UserAdditionalInfoPanel, "panels/user_additional_info", {},
                                           FillDetails);
    RegisterPanel<UsernameSelectonPanel>(PanelType::UsernameSelectonPanel, "panels/username_selection", {.back = true},
                                         FillUserName);
}

}
