// What the steps that complete a profile look like.

#include "game/profile/ProfileScreens.h"
#include "game/profile/edit/EditProfileProgressHandler.h"
#include "game/profile/edit/FirstAndLastNamePopup.h"
#include "game/profile/edit/GenderSelectionPopup.h"
#include "game/profile/edit/ProfilePicSelectionPopup.h"
#include "game/profile/edit/ProfileRewardPopup.h"
#include "game/ui/layout/KeyboardFollower.h"

namespace profile {

namespace {

// The start that the steps share: animation, progress strip and confirm button. Step needs an
// inOutAnim and an OnConfirm that can be reached from here. The button is returned so that a step
// that saves can give it a loading state.
template <class Step>
Ref<Button> BeginStep(Step& step, PopupCard& card, const char* action) {
    step.inOutAnim = AddInOutAnimation(card);
    EditProfileProgressHandler::Make(card.body);
    Ref<Button> confirm = AddConfirmButton(card, action);
    confirm->onClick.Add(&step, &Step::OnConfirm);
    return confirm;
}

void FillNames(FirstAndLastNamePopup& step, PopupCard& card) {
    step.loadingButton = WithLoading(BeginStep(step, card, "Next"));
    step.firstNameIF = TextField(card.body, "First name");
    step.lastNameIF = TextField(card.body, "Last name");
    // One handler serves both fields, so it runs whichever of them changes.
    for (const auto& field : {step.firstNameIF, step.lastNameIF})
        field->onChanged.Add(&step, &FirstAndLastNamePopup::OnInputFieldChange);
    card.card.Add<KeyboardFollower>()->factor = 0.5f;
}

void FillGender(GenderSelectionPopup& step, PopupCard& card) {
    step.loadingButton = WithLoading(BeginStep(step, card, "Next"));
    SceneObject& choices = Column(card.body, {.gap = 0, .inset = 20, .color = Tone::Back()});
    // The group accepts that no toggle is on, so no choice is forced on the player.
    step.genderToggleGroup = choices.Add<ToggleGroup>([](ToggleGroup& group) { group.allowAllOff = true; });
    // The first pair is spelled out to give the list its element type. The number becomes the name
    // of the toggle's object, and the word is its label.
    for (auto [number, name] : {std::pair("1", "Male"), {"2", "Female"}, {"3", "Non-binary"}}) {
        Ref<Toggle> toggle = step.genderToggles.emplace_back(CheckBox(choices, name));
        toggle->Owner().name = number;
        toggle->group = step.genderToggleGroup;
        toggle->onChanged.Add(&step, &GenderSelectionPopup::OnGenderChanged);
    }
}

void FillPicture(ProfilePicSelectionPopup& step, PopupCard& card) {
    // The returned button is not kept, so loadingButton stays empty. Show allows for that but Save
    // doesn't, so a step built this way must not call Save.
    BeginStep(step, card, "Add picture");
    AddOwnPicture(Centered(card.body), 200);
    Write(card.body, "Your opponents will see it.", Normal, Tone::Dim());
}

// Built without BeginStep, so it has no progress strip. Going back is disallowed, and unlike the
// steps its registration doesn't set close, so the collect button is what the player is given to
// go on.
void FillReward(ProfileRewardPopup& popup, PopupCard& card) {
    popup.isBackAllowed = false;
    popup.anim = Animate(card);
    Icon(Centered(card.body), "confetti", 150);
    Write(card.body, "Thank you! This is for you:");
    SceneObject& amount = Centered(card.body);
    Icon(amount, "coin", 72);
    popup.rewardAmountText = WriteLine(amount, "Coins", Title, Tone::Gold());
    Ref<Button> collect = AddConfirmButton(card, "Collect");
    collect->onClick.Add(&popup, &ProfileRewardPopup::OnRewardCollect);
    popup.collectButton = &collect->Owner();
    popup.rewardFlyConfig = {.rewardTemplate = "rewards/flying/coin", .parent = &card.content};
}

}

// Ties each panel type to the function that fills its card. The first three are types that
// MissingSteps can return; the fourth is the one that ShowReward opens.
void RegisterEditSteps() {
    RegisterCard(PanelType::FirstAndLastNamePopup, "panels/profile_names",
                 {.title = "What's your name?", .close = true}, FillNames);
    RegisterCard(PanelType::GenderSelectionPopup, "panels/profile_gender", {.title = "Your gender", .close = true},
                 FillGender);
    RegisterCard(PanelType::ProfilePicSelectionPanel, "panels/profile_picture",
                 {.title = "Your picture", .close = true}, FillPicture);
    RegisterCard(PanelType::ProfileRewardPanel, "panels/profile_reward", {.title = "Profile complete"}, FillReward);
}

}
