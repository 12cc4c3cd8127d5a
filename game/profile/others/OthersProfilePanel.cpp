/*
 * Shows another player's names and picture, and lets him be reported from a menu laid over the
 * sheet. The user arrives in a message, which has to come before Show, since Show fills the labels
 * from the stored copy. The same copy and the trigger source then feed the open and close events
 * and the report.
 */
#include "game/profile/others/OthersProfilePanel.h"

#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/gameContent/bi/ProfileViewBi.h"
#include "game/profile/ProfileScreens.h"
#include "game/profile/others/OtherUserUseCase.h"
#include "game/ui/panel/PanelManager.h"

namespace profile {

namespace {

void AddMenu(OthersProfilePanel& panel, Page& page) {
    SignButton(page.header, "…", Tone::Quiet())->onClick.Add(&panel, &OthersProfilePanel::OnMenuClick);
    panel.reportGO = &Cover(page.sheet, Tone::Shade, "Menu")->Owner();
    SceneObject& safe = SafeColumn(*panel.reportGO);
    Spacer(safe);
    SceneObject& menu = Column(safe, {.gap = 16, .inset = 24, .color = Tone::Card()});
    Tappable(menu, "Report this player", Tone::Bad())->onClick.Add(&panel, &OthersProfilePanel::ReportUser);
    Tappable(menu, "Cancel", Tone::Quiet())->onClick.Add(&panel, &ProfilePanel::GoBack);
    // Hidden until OnMenuClick. OnBack reads this same active state to tell whether the menu is
    // open.
    panel.reportGO->SetActive(false);
}

void FillPanel(OthersProfilePanel& panel, Page& page) {
    panel.fullNameText_h = page.title;
    SceneObject& card = Column(page.body, {.inset = 40, .color = Tone::Card(), .align = Align::Center});
    panel.othersProfilePicUpdater = AddPictureFrame(Centered(card), 300).Add<OthersProfilePicUpdater>();
    panel.fullNameText = WriteLine(card, "", Title);
    panel.userNameText = WriteLine(card, "", Normal, Tone::Dim());
    AddMenu(panel, page);
}

}

void RegisterOthersProfile() {
    RegisterPanel<OthersProfilePanel>(PanelType::OthersProfilePanel, "panels/others_profile",
                                      {.title = "Player", .back = true}, FillPanel);
}

void OthersProfilePanel::ReceiveMessage(const std::vector<std::any>& args) {
    // A shorter message is dropped whole, so the user and trigger source of the one before stay.
    if (args.size() < 2) return;
    // The sender must wrap a real std::string: a bare literal is held as a const char* and makes
    // this cast throw.
    triggerSource = std::any_cast<std::string>(args[0]);
    // The pointer form gives null for another type instead of throwing, so such a message clears
    // the stored user.
    auto* sent = std::any_cast<authentication::User>(&args[1]);
    user = sent ? std::optional(*sent) : std::nullopt;
}

void OthersProfilePanel::Show() {
    Owner().SetActive(true);
    ListenToBackKey(true);
    // The panel stays open with its labels as they were, and sends no open event. OnBack makes the
    // same check, so no close event follows either.
    if (!user) return CustomLogger::LogError("user is null!");
    fullNameText_h->text = fullNameText->text = StripTags(user->fullName());
    userNameText->text = StripTags(user->userName.Str());
    othersProfilePicUpdater->SetPic(user->profileImage.Str(), false);
    ProfileViewBi::Instance->SendOthersProfileOpenEvent(triggerSource, user->HasProfilePicture(), user->id);
}

void OthersProfilePanel::Hide() {
    Owner().SetActive(false);
    ListenToBackKey(false);
}

void OthersProfilePanel::OnBack() {
    // With the menu open, going back only hides it; it takes a second step back to leave the panel
    // and send the close event.
    if (reportGO->ActiveSelf()) return reportGO->SetActive(false);
    if (user) ProfileViewBi::Instance->SendOthersProfileCloseEvent(triggerSource, user->HasProfilePicture(), user->id);
    PanelManager::PrevPanel(true, true);
}

void OthersProfilePanel::ReportUser() {
    if (user) OtherUserUseCase::Get()->ReportCreator(*user);
}

}
