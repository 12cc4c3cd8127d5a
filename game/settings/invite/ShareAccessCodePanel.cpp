/*
 * Shows the access code that the player can share next, with the number left, and leads to the
 * community when none is left. Show clears the old codes and requests new ones; OnCodes counts the
 * answer into codes_, and Render turns codes_ into cells, counter and button. The main button
 * reads the same codes_ when pressed, so its label and its action agree. Sharing opens the share
 * sheet and reports the click and the outcome to analytics.
 */
#include "game/settings/invite/ShareAccessCodePanel.h"

#include "engine/device/Device.h"
#include "engine/text/Strings.h"
#include "game/authentication/AccessCodeHandler.h"
#include "game/authentication/UserAccessCodeDto.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/platform/ShareSheet.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/text/StringExtensions.h"
#include "game/settings/bi/ShareBi.h"
#include "game/settings/invite/Invitation.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/popup/CommonPopUps.h"

namespace settings {

using onboarding::AccessCodeState;

namespace {

constexpr int CellCount = 6;
constexpr float IndentPercent = 5;

// Splits the remote text at its line breaks and makes each piece an item of the list, so the
// number of rules is set by the configuration.
std::string Rules() {
    std::string text = GameServices::RemoteConfig().GetString(RemoteConfig::SHARE_ACCESS_CODE_DESCRIPTION);
    return StringExtensions::BuildBulletedList(Split(StringExtensions::ReplaceOldBoldWithNewBoldFormat(text), "\n"),
                                               "{0}.", IndentPercent, IndentPercent);
}

}

void ShareAccessCodePanel::Register() {
    RegisterPanel<ShareAccessCodePanel>(PanelType::ShareAccessCodePanel, "panels/share_access_code",
                                        {.title = "Access codes", .back = true},
                                        [](ShareAccessCodePanel& panel, Page& page) { panel.Build(page); });
}

void ShareAccessCodePanel::Build(Page& page) {
    slides = true;
    SceneObject& card = Column(page.body, {.gap = 28, .inset = 32, .color = Tone::Card(), .align = Align::Center});
    Icon(Centered(card), "key", 140);
    SceneObject& cells = Centered(card);
    for (int i = 0; i < CellCount; ++i) {
        SceneObject& cell = FixSize(Row(cells, {.color = Tone::Back(), .align = Align::Center}), {88, 112});
        // Image and label are added in pairs, as Render uses one index for both lists.
        charactersImages.push_back(cell.Get<Image>());
        currentCharacters.push_back(Write(cell, "-", Title, Tone::Gold()));
    }
    SceneObject& count = Centered(card);
    Write(count, "Codes left", Normal, Tone::Dim());
    codesAvailableAndTotalCount = Write(count, "", Large);
    descriptionText = Write(List(page.body, {.inset = 12}), "");

    shareButton = Tappable(page.body, "SHARE", Tone::Good());
    shareButton->onClick.Add(this, &ShareAccessCodePanel::OnButton);
    buttonText = LabelOf(shareButton);
    Ref<Button> link = LinkButton(page.body, "Find more codes in the community");
    link->onClick.Add(this, &ShareAccessCodePanel::OpenDiscordLink);
    discordLinkSceneObject = &link->Owner();
}

void ShareAccessCodePanel::Show() {
    // Cleared first, so that without a connection or after a failed request Render shows 0/0 and
    // the community button, not the codes of an earlier showing.
    codes_ = {};
    AccountPanel::Show();
    descriptionText->text = Rules();
    if (Device::Current->reachability == Reachability::NotReachable) {
        CommonPopUps::ShowNoInternetPopup();
        return Render();
    }
    // Until the answer it isn't known what the button is for.
    shareButton->interactable = false;
    // Both ways through OnCodes end in Render, which enables the button again.
    onboarding::AccessCodeHandler::Instance()->FetchAccessCodes(WhileAlive(this, &ShareAccessCodePanel::OnCodes));
}

void ShareAccessCodePanel::Hide() {
    AccountPanel::Hide();
    Owner().SetActive(false);
}

// Counts active and available codes as left and the whole list as the total. One active, two
// available and one in another state show as "3/4", with the active one in the cells. If several
// are active, the last in the list is shown.
void ShareAccessCodePanel::OnCodes(const api::NetworkResponse& response) {
    if (response.responseCode != 200) return Render();
    std::vector<onboarding::UserAccessCodeDto> codes;
    // A body that can't be read counts as an empty list, whatever the attempt has put into it.
    if (!TryReadJson(response.data, codes)) codes.clear();
    codes_ = {.total = static_cast<int>(codes.size())};
    for (const auto& code : codes) {
        if (code.State == AccessCodeState::ACTIVE) codes_.active = code.AccessCode;
        if (code.State == AccessCodeState::ACTIVE || code.State == AccessCodeState::AVAILABLE) ++codes_.available;
    }
    ShareBi::Instance->SendAccessCodeViewOpenBi(codes_.active, codes_.available, codes_.total);
    Render();
}

void ShareAccessCodePanel::Render() {
    bool hasCodes = codes_.available > 0;
    codesAvailableAndTotalCount->text = Fill("{0}/{1}", codes_.available, codes_.total);
    buttonText->text = hasCodes ? "SHARE" : "FIND MORE CODES ON DISCORD";
    shareButton->interactable = true;
    // Hidden when no code is left, because the main button then opens the same link.
    SetVisible(discordLinkSceneObject, hasCodes);
    // Codes are left but none is active, so there is nothing to spell out: the cells keep what
    // they had.
    if (hasCodes && codes_.active.empty()) return;
    // Without codes each cell gets a dash. A code of four characters fills four of the six cells
    // and hides the other two; of one longer than six, the first six characters are shown.
    std::string shown = hasCodes ? codes_.active : std::string(charactersImages.size(), '-');
    for (size_t cell = 0; cell < charactersImages.size(); ++cell) {
        SetVisible(charactersImages[cell], cell < shown.size());
        if (cell < shown.size()) currentCharacters[cell]->text = shown.substr(cell, 1);
    }
}

void ShareAccessCodePanel::OpenDiscordLink() {
    UrlOpener::Open(GameServices::RemoteConfig().GetString(RemoteConfig::DISCORD_URL));
    ShareBi::Instance->SendFindMoreAccessCodeBi(codes_.available, codes_.total);
}

void ShareAccessCodePanel::Share() {
    // Codes may be left without one being active; then there is nothing to send, and the press
    // does nothing.
    if (codes_.active.empty()) return;
    std::string text = Invitation(codes_.active).text;
    (*ShareSheet::Open)(text, [text, codes = codes_](bool shared, const std::string& app) {
        // Start and outcome are both reported here, since the chosen app isn't known earlier. The
        // codes were copied when the sheet opened, so a later fetch or the closing of the panel
        // doesn't change the report.
        ShareBi::Instance->SendShareAccessCodeMediumBi("invite_initiated", app, text, codes.active, {}, codes.available,
                                                       codes.total);
        ShareBi::Instance->SendShareAccessCodeMediumBi("invite_callback", app, {}, codes.active,
                                                       shared ? "sent" : "cancelled", codes.available, codes.total);
    });
    ShareBi::Instance->SendShareAccessCodeClickBi(codes_.active, codes_.available, codes_.total);
}

}
