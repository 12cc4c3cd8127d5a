/*
 * Shows a season as a banner with a picture, a title and a countdown that fit the phase it is in.
 * UpdateUI is the centre: it asks PhaseOf for the phase, sets every part from it and starts the
 * countdown where there is one. It runs at the start, on enabling, on a change of focus, when a
 * countdown ends and when the regular check finds another season. The picture stands apart from
 * this and is set once, in OnStart. The calendar may be absent, in which case the banner is
 * hidden.
 */
#include "game/challenges/screens/SeasonUiInfo.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Widgets.h"
#include "game/api/AppModule.h"
#include "game/challenges/ISeasonCalendar.h"
#include "game/challenges/screens/QuestSeasonProgressBar.h"
#include "game/common/images/Pixvane.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/gameContent/images/CustomImages.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/XP.h"

namespace launchpad {

using challenges::ISeasonCalendar;

namespace {

// The first dereference reaches the global's value, the second the calendar itself, which may be
// null.
ISeasonCalendar::Season ActiveSeason() {
    return *ISeasonCalendar::Current ? (*ISeasonCalendar::Current)->ActiveSeason() : nullptr;
}

// While the player's progress or XP is unknown the season counts as unlocked. Reaching the unlock
// level is enough: with 5 required, level 4 is locked and level 5 is not.
bool IsLocked(const ISeasonCalendar& calendar) {
    auto progress = calendar.UserProgress();
    auto xp = wallet_and_xp::XP::Instance()->Get();
    if (!progress || !xp || xp->level >= progress->seasonQuestUnlockLevel) return false;
    CustomLogger::Log("SeasonUiInfo", "Season not unlocked. Season banner will not be shown.");
    return true;
}

// An empty result makes SetSeasonBg use the default sprite. That happens for None, and for
// Playground and BattlePass when the season or its UI data is missing; other placements share one
// header picture.
std::string PicturePath(SeasonBannerPlacement placement) {
    using enum SeasonBannerPlacement;
    if (placement == None) return "";
    if (placement != Playground && placement != BattlePass) return CustomImage("Events_Header");
    auto season = ActiveSeason();
    if (!season || !season->UIMetaData) return "";
    return placement == Playground ? season->UIMetaData->PlaygroundSeasonBannerUrl
                                   : season->UIMetaData->SeasonBannerUrl;
}

}

// The coming season is tested first, so it wins over one that still runs. It counts as coming only
// within its own lead time: with extraTimeBeforeStart at 3600, a start in 7200 seconds is ignored
// and one in 1800 is announced.
SeasonPhase PhaseOf(const ISeasonCalendar& calendar) {
    int untilNext = calendar.GetPreSeasonBufferTime();
    if (auto next = calendar.NextSeason(); next && untilNext > 0 && next->extraTimeBeforeStart >= untilNext)
        return SeasonPhase::Coming;
    if (calendar.GetSeasonRemainingTime() > 0) return SeasonPhase::Running;
    return calendar.GetBufferRemainingTime() > 0 ? SeasonPhase::Collecting : SeasonPhase::Over;
}

// The component sits on the outer column, while seasonBgParent is the card inside it. Hiding the
// card thus leaves the component active, and its regular check can bring the banner back.
Ref<SeasonUiInfo> SeasonUiInfo::Make(SceneObject& parent, SeasonBannerPlacement placement) {
    SceneObject& place = Column(parent);
    return place.Add<SeasonUiInfo>([&](SeasonUiInfo& banner) {
        SceneObject& card = Row(place, {.gap = 16, .inset = 10, .color = Tone::Card()});
        banner.seasonBannerPlacement = placement;
        banner.seasonBgParent = &card;
        banner.button = MakeTappable(Stretch(MakeWidget<Rect>("Button", card)->Owner()));
        banner.seasonBgDefaultSprite = NamedPicture("medal");
        banner.seasonBgImage = Icon(card, "medal", 72);
        SceneObject& texts = Grow(Column(card, {.gap = 0}));
        banner.title = WriteLine(texts, "", Normal + 2);
        banner.title->bold = true;
        banner.status = WriteLine(texts, "", Small, Tone::Gold());
        // The status line is its own timer parent, so hiding the timer hides the "Season Ended"
        // text of the collecting phase with it.
        banner.timerParent = &banner.status->Owner();
        banner.seasonEnded = &WriteLine(texts, "Season Ended", Small, Tone::Dim())->Owner();
        banner.seasonProgressbar = &challenges::QuestSeasonProgressBar::Make(texts, 36)->Owner();
    });
}

void SeasonUiInfo::OnStart() {
    UpdateUI();
    SetSeasonBg();
}

// The running season's title is saved while it is known, because TitleIn reads it back once the
// season is over.
void SeasonUiInfo::OnEnabled() {
    if (auto season = ActiveSeason())
        ReaderWriter::SaveData(Constant::CURRENT_SEASON_TITLE, season->seasonChallengeName.Str());
    UpdateUI();
    StartRoutine(checkForUpcomingSeason_, CheckUpcomingSeason());
}

// Both routines are started again on enabling, the countdown by way of UpdateUI.
void SeasonUiInfo::OnDisabled() {
    displayTimerRoutine_.Stop();
    checkForUpcomingSeason_.Stop();
}

// The flag is ignored: losing focus refreshes the banner just as gaining it does, and the
// countdown is set anew from the calendar.
void SeasonUiInfo::OnAppFocused(bool) {
    if (ActiveAndEnabled()) UpdateUI();
}

void SeasonUiInfo::UpdateUI() {
    using enum SeasonPhase;
    const auto& calendar = *ISeasonCalendar::Current;
    // Noted before the early return, so that CheckUpcomingSeason compares with the latest refresh
    // even if the banner is hidden.
    shownSeason_ = ActiveSeason();
    bool isShown = calendar && !IsLocked(*calendar);
    SetVisible(seasonBgParent, isShown);
    if (!isShown) return SetVisible(seasonEnded, false);

    SeasonPhase phase = PhaseOf(*calendar);
    bool canBeOpened = phase == Running || phase == Collecting;
    // A countdown left running would write over the status text that is set below for the new
    // phase.
    displayTimerRoutine_.Stop();
    title->text = TitleIn(phase, *calendar);
    SetVisible(seasonEnded, phase == Over);
    SetVisible(timerParent, phase != Over);
    // While rewards are being collected the banner can still be opened and shows the progress,
    // although its status already says that the season has ended.
    SetVisible(seasonProgressbar, canBeOpened);
    SetInteractable(button, canBeOpened);
    SetPartEnabled(seasonBannerIdleAnim, phase == Running);
    title->color.a = phase == Over ? dimTitleAlpha : regularTitleAlpha;
    if (phase == Collecting) SetText(status, "Season Ended");
    if (phase == Coming) StartRoutine(displayTimerRoutine_, StartTimer(true, calendar->GetPreSeasonBufferTime()));
    if (phase == Running) StartRoutine(displayTimerRoutine_, StartTimer(false, calendar->GetSeasonRemainingTime()));
}

// The cases run from the most specific to the general. A name or text that is not set falls
// through to the calendar's season title.
std::string SeasonUiInfo::TitleIn(SeasonPhase phase, const ISeasonCalendar& calendar) const {
    using enum SeasonPhase;
    auto active = calendar.ActiveSeason();
    if (phase == Coming && isSeasonTimer) return calendar.GetUpcomingSeasonTitle();
    if (phase == Coming && active && !active->seasonChallengeName.IsNone()) return active->seasonChallengeName;
    if (phase == Collecting && active && !active->postSeasonBannerText.IsNone()) return active->postSeasonBannerText;
    if (phase == Over && !showEndedSeasonTitle) return ReaderWriter::GetData(Constant::CURRENT_SEASON_TITLE);
    return calendar.GetSeasonTitle();
}

std::string SeasonUiInfo::CountdownText(bool isPreseasonTimer, int secondsLeft) {
    // True below a full day: 86399 seconds count as the last day, 86400 do not.
    bool isLastDay = secondsLeft < TimeUtility::DayInSeconds;
    std::string clock = seasonChallengeTimeTextSpriteData.GetFormat();
    if (isSeasonTimer)
        return clock + (isPreseasonTimer ? "SEASON STARTS IN: " : "SEASON ENDS IN: ") +
               TimeUtility::ConvertSecondsToDayHrMinFormat(secondsLeft, isLastDay, true, false);
    return clock + (isPreseasonTimer ? "Starts in " : "Ends in ") +
           TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(secondsLeft, isLastDay, true, false);
}

Routine SeasonUiInfo::StartTimer(bool isPreseasonTimer, int seconds) {
    // The end is fixed in server time and the rest is worked out from it at each step, so late
    // wake-ups do not add up. With 150 seconds and an interval of 60 the text shows about 150, 90
    // and 30 seconds before the loop ends.
    const int64_t end = TimeUtility::GetServerTime() + seconds;
    for (; seconds > 0; seconds = SecondsUntil(end)) {
        SetText(status, CountdownText(isPreseasonTimer, seconds));
        co_await Seconds(timerUpdateInterval);
    }
    (*OnSeasonTimerEnded)();
    // The phase has changed by now, so the banner is drawn again after the listeners have been
    // told.
    UpdateUI();
}

Routine SeasonUiInfo::CheckUpcomingSeason() {
    while (true) {
        // The wait comes first in the loop, so the early continues below cannot make it spin.
        co_await Seconds(2);
        const auto& calendar = *ISeasonCalendar::Current;
        if (!calendar) continue;
        // One that has begun while the app lay aside comes only with the player's record.
        bool isComing = !calendar->ActiveSeason() && calendar->NextSeason();
        // A season that is coming, with none active, causes a refresh on every round, even though
        // the active season is unchanged.
        if (calendar->ActiveSeason() == shownSeason_ && !isComing) continue;
        UpdateUI();
        // UpdateUI dims the title when it finds the phase over, which can be the case before the
        // next season's lead time begins; the title is brought back to its regular strength here.
        if (isComing) title->color.a = regularTitleAlpha;
    }
}

// An empty path is passed on as empty and not turned into an asset address, since SetSeasonBg
// takes emptiness as the sign to use the default sprite.
std::string SeasonUiInfo::GetSeasonBgURL() const {
    std::string path = PicturePath(seasonBannerPlacement);
    return path.empty() ? "" : api::AppModule::GetAssetUrl(path);
}

void SeasonUiInfo::SetSeasonBg() {
    if (!seasonBgImage) return;
    std::string address = GetSeasonBgURL();
    if (address.empty()) return SetSprite(seasonBgImage, seasonBgDefaultSprite);
    Pixvane::Get().load(address).into(seasonBgImage).setCached(true).start();
}

}
