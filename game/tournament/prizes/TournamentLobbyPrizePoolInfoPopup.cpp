/*
 * Shows an event's banner rules as a numbered list in a popup that is built once and reused.
 * ShowPopup stores the rules and the callback, then Show switches the object on and writes the
 * text before the base class takes over. OKAY leads to Hide, and OnHideCompleted runs the callback
 * and switches the object off again.
 */
#include "game/tournament/prizes/TournamentLobbyPrizePoolInfoPopup.h"

#include "game/core/text/StringExtensions.h"
#include "game/ui/build/Build.h"

namespace tournament {

using Popup = TournamentLobbyPrizePoolInfoPopup;

Ref<Popup> Popup::Make(SceneObject& screen) {
    return MakeFeaturePopup<Popup>("PrizeInfo", {.title = ADDITIONAL_INFO}, [&](Popup& popup, PopupCard& card) {
        card.root.SetActive(false);
        card.root.SetParent(&screen);
        // Stretched and scaled only after the move, since both depend on the new parent.
        Stretch(card.root).transform.SetLocalScale(1);
        popup.titleText = card.title;
        popup.infoText = Write(card.body, "");
        popup.infoText->alignment = Align::MiddleLeft;
        popup.okayButton = Share(Tappable(card.buttons, "OKAY", Tone::Good()));
    });
}

void Popup::ShowPopup(gameContent::BannerRulesText bannerRules, std::function<void()> onHidden) {
    bannerRulesText = std::move(bannerRules);
    onHideCompleted = std::move(onHidden);
    // Removed before it is added, so that showing the popup twice without hiding it leaves one
    // handler.
    okayButton->onClick.Remove(this, &Popup::OnOkayClicked);
    okayButton->onClick.Add(this, &Popup::OnOkayClicked);
    Show(0);
}

void Popup::Show(float delay) {
    Owner().SetActive(true);
    SetInfo();
    PopupBase::Show(delay);
}

void Popup::SetInfo() {
    std::string lines;
    // Each line ends in the character at which the list builder splits the text.
    for (const gameContent::TextAttribute& line : bannerRulesText.textAttributes) lines += line.text.Str() + "\n";
    titleText->text = bannerRulesText.title.IsNone() ? ADDITIONAL_INFO : bannerRulesText.title.Str();
    infoText->text =
        StringExtensions::BuildBulletedList(StringExtensions::ReplaceOldBoldWithNewBoldFormat(lines), '\n', "{0}. ", 8);
}

void Popup::Hide(float delay) {
    okayButton->onClick.Remove(this, &Popup::OnOkayClicked);
    PopupBase::Hide(delay);
}

void Popup::OnHideCompleted() {
    PopupBase::OnHideCompleted();
    // The callback is emptied before it runs, so a later hide can't run it again.
    if (auto hidden = std::exchange(onHideCompleted, nullptr)) hidden();
    Owner().SetActive(false);
}

}
