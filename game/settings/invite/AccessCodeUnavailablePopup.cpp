/*
 * Builds a popup with a remotely configured description and a button that opens the share sheet
 * with an invitation made without an access code. The sheet's callback sends the start and end
 * events and then hides the popup, which destroys itself once it is hidden; so a new one has to be
 * made for the next showing.
 */
#include "game/settings/invite/AccessCodeUnavailablePopup.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/platform/ShareSheet.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/settings/bi/SettingsViewBi.h"
#include "game/settings/invite/Invitation.h"
#include "game/ui/build/Build.h"

namespace settings {

Ref<AccessCodeUnavailablePopup> AccessCodeUnavailablePopup::Make() {
    auto fill = [](AccessCodeUnavailablePopup& popup, PopupCard& card) {
        Icon(Centered(card.body), "confetti", 140);
        popup.descriptionText = Write(card.body, "");
        popup.shareButton = Share(Tappable(card.buttons, "Invite a friend", Tone::Good()));
        popup.shareButton->onClick.Add(&popup, &AccessCodeUnavailablePopup::OnShareButtonClicked);
    };
    return MakeFeaturePopup<AccessCodeUnavailablePopup>("OpenAccess", {.title = Heading, .close = true}, fill);
}

void AccessCodeUnavailablePopup::Show(float delay) {
    Owner().SetActive(true);
    PopupBase::Show(delay);
    descriptionText->text = GameServices::RemoteConfig().GetString(RemoteConfig::OPEN_ACCESS_POPUP_DESCRIPTION);
    SettingsViewBi::Instance->SendAccessCodeInactivePopupBi(Heading, descriptionText->text);
}

void AccessCodeUnavailablePopup::OnShareButtonClicked() {
    Invitation invitation;
    (*ShareSheet::Open)(invitation.text, [invitation, popup = Ref(this)](bool shared, const std::string& app) {
        invitation.ReportStart(app);
        invitation.ReportEnd(shared, app);
        // The popup may be gone by the time the sheet answers, so the reference is tested; the
        // events above need only the copied invitation.
        if (popup) popup->Hide(0);
    });
    SettingsViewBi::Instance->SendShareClickOnInactivePopupBi();
}

}
