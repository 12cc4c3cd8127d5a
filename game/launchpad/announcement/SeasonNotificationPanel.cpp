/*
 * Shows the season's announcement over the other panels. Show resets the view, reads the button's
 * settings and fills in the texts, then asks for the picture; the button stays hidden until
 * OnDownloadComplete, which ends the loader and decides whether the button can be pressed. Hide
 * drops the loader and switches the panel off at once. isUp_ pairs the two, so that the back key
 * is registered once for each showing.
 */
#include "game/launchpad/announcement/SeasonNotificationPanel.h"

#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Widgets.h"
#include "game/api/AppModule.h"
#include "game/challenges/ISeasonCalendar.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/images/CustomImages.h"
#include "game/launchpad/bi/SeasonTouchPointBi.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/ScreenTransition.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/XP.h"

namespace launchpad {

using challenges::ISeasonCalendar;

namespace {

constexpr int SecondsInADay = 86400;

// Zero without a calendar, which callers treat like a season that is over.
int SeasonRemainingTime() {
    return *ISeasonCalendar::Current ? (*ISeasonCalendar::Current)->GetSeasonRemainingTime() : 0;
}
int BufferRemainingTime() {
    return *ISeasonCalendar::Current ? (*ISeasonCalendar::Current)->GetBufferRemainingTime() : 0;
}

bool IsBattlePassOpen() {
    // Also guards the next line: without a calendar both times are 0, so the null pointer is not
    // followed.
    if (SeasonRemainingTime() <= 0 && BufferRemainingTime() <= 0) return false;
    auto progress = (*ISeasonCalendar::Current)->UserProgress();
    auto xp = wallet_and_xp::XP::Instance()->Get();
    // With an unlock level of 5, a player on level 4 is kept out and one on level 5 is let in.
    // Missing progress or XP data does not lock it.
    if (progress && xp && xp->level < progress->seasonQuestUnlockLevel) return false;
    return PanelManager::CanOpen(PanelType::BattlePassPanel);
}

void FillPanel(SeasonNotificationPanel& panel, Page& page) {
    SceneObject& frame = Grow(Centered(page.body));
    panel.seasonDetailsImage = Icon(frame, "");
    panel.seasonDetailsImage->sprite = std::make_shared<Sprite>(std::make_shared<Texture>(Bitmap(1, 1)));
    Stretch(panel.seasonDetailsImage->Owner());
    // Behind the picture, for the time without one.
    Icon(frame, "message", 200)->Owner().SetAsFirstSibling();

    panel.statusParent = &Centered(page.body);
    panel.status = Pill(*panel.statusParent, "");
    panel.battlePassButton = Share(Tappable(page.footer, "Season rewards", Tone::Good()));
    panel.battlePassButton->onClick.Bind(Ref(&panel), &SeasonNotificationPanel::OnRacketPassButtonClicked);
    panel.ctaButtonText = LabelOf(panel.battlePassButton);
}

}

void SeasonNotificationPanel::Register() {
    RegisterPanel<SeasonNotificationPanel>(PanelType::SeasonNotificationPanel, "panels/season_announcement",
                                           {.title = "News", .back = true, .order = SortingOrder::Overlay}, FillPanel);
}

void SeasonNotificationPanel::Show() {
    // Stores true and returns the former value, so a second call while it is up does nothing.
    if (std::exchange(isUp_, true)) return;
    loader_.emplace();
    // Button and picture may be left from the last showing; they stay hidden until
    // OnDownloadComplete brings them back.
    SetVisible(battlePassButton, false);
    SetPartEnabled(seasonDetailsImage, false);
    MoveImmediately();
    Owner().SetActive(true);
    // Before UpdateUI, which takes the button's text from this data and, once the picture is done,
    // its visibility.
    GetButtonData();
    UpdateUI();
    SeasonTouchPointBi().SendSeasonTouchPointBi("popup", "annoucements_popup", "", "", "", "", false);
}

void SeasonNotificationPanel::MoveImmediately() {
    RegisterBackButtonListener();
    ScreenTransition::ShowTransition();
    // The slide of the last hiding would switch it off at its end.
    Tween::Kill(Owner().Child(0));
    // The middle of the screen: a width of 1080 gives 540.
    MoveTo(static_cast<float>(Screen::Current->width / 2), true);
}

void SeasonNotificationPanel::Hide() {
    // The base is called only after a Show. The two lines below run in any case, so a loader does
    // not outlive the panel's hiding.
    if (std::exchange(isUp_, false)) Panel::Hide();
    loader_.reset();
    Owner().SetActive(false);
}

void SeasonNotificationPanel::GetButtonData() {
    // Cleared first, so that if the stored data cannot be read the defaults remain: the button
    // keeps its text and stays hidden.
    buttonData_ = {};
    Guarded(RemoteConfig::ANNOUNCEMENT_SEASON_BUTTON, [&] {
        buttonData_ = FromStored<AnnouncementSeasonButton>(GameConfigManager::Instance->GetAnnouncementButtonData());
    });
}

void SeasonNotificationPanel::UpdateUI() {
    UpdateSeasonImage();
    int left = SeasonRemainingTime();
    // Shown during the season and the buffer after it. With 0 seconds left and a buffer of 3600 it
    // reads "Season Ended"; with both at 0 it is hidden, though its text is still set.
    statusParent->SetActive(left >= 1 || BufferRemainingTime() >= 1);
    status->text =
        left < 1
            ? "Season Ended"
            : Fill("{0} Ends in {1}", seasonChallengeTimeTextSpriteData.GetFormat(),
                   TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(left, left < SecondsInADay, true, false));
    if (!buttonData_.button_text.IsEmpty()) ctaButtonText->text = buttonData_.button_text;
}

void SeasonNotificationPanel::UpdateSeasonImage() {
    std::string path = CustomImage("Announcement_1");
    std::string imageURL = path.empty() ? "" : api::AppModule::GetAssetUrl(path);
    // The picture from this address is already up, so it is not asked for again.
    if (imageURL == lastUsedImageUrl_) imageURL.clear();
    // The sprite from before the request is kept for comparison: only a different one proves that
    // a picture came. After a failure the old address stays, so the next showing tries the new one
    // again.
    auto finish = WhileAlive(this, [this, imageURL, before = seasonDetailsImage->sprite] {
        if (seasonDetailsImage->sprite != before) lastUsedImageUrl_ = imageURL;
        OnDownloadComplete();
    });
    ShowPicture(seasonDetailsImage, imageURL, finish);
}

// Called whether or not the sprite has changed, so a failed picture does not hold back the button.
void SeasonNotificationPanel::OnDownloadComplete() {
    loader_.reset();
    SetPartEnabled(seasonDetailsImage, true);
    SetVisible(battlePassButton, buttonData_.button_switch);
    SeasonButtonInteractable(IsBattlePassOpen());
}

void SeasonNotificationPanel::SeasonButtonInteractable(bool interactable) {
    SetInteractable(battlePassButton, interactable);
    ctaButtonText->SetAlpha(interactable ? regularTitleAlpha : dimTitleAlpha);
}

void SeasonNotificationPanel::OnRacketPassButtonClicked() {
    CtaTouchPointBi().SendCtaTouchPointBi();
    // Hidden first, since this panel is sorted as an overlay and could cover the battle pass.
    PanelManager::HidePanel(PanelType::SeasonNotificationPanel, true, true);
    PanelManager::ShowContentPanel(PanelType::BattlePassPanel, false);
}

}
