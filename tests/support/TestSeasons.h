/*
 * Stands in for the season calendar with seasons that a test builds by `Make` and assigns to
 * `active` and `next`. Remaining times are worked out from the server time at each call, so they
 * run down as that clock advances, while progress and card type stay as the test set them.
 */
#pragma once

#include "engine/date/Now.h"
#include "game/challenges/ISeasonCalendar.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/ChallengeDataEvent.h"

/// A calendar whose seasons a test sets.
struct TestSeasons : challenges::ISeasonCalendar {
    Season active, next;
    std::optional<Progress> progress;
    std::string cardType = "challenge_progress";
    /// The triggers with which the quests were opened.
    std::vector<std::string> opened;

    static std::shared_ptr<TestSeasons> Use() {
        // The test and `Current` share this object, so changes made through the returned pointer
        // show at once to code that asks the calendar.
        auto seasons = std::make_shared<TestSeasons>();
        *Current = seasons;
        return seasons;
    }
    /// It starts in so many seconds, and its rewards can be claimed for a minute longer than it lasts.
    static Season Make(const std::string& name, int startsIn, int duration) {
        auto season = std::make_shared<gameContent::ChallengeDataEvent>();
        season->seasonChallengeName = name;
        season->startAt = core::TimeUtility::GetServerTime() + startsIn;
        season->duration = duration;
        season->rewardsCollectionBuffer = 60;
        return season;
    }

    Season ActiveSeason() const override { return active; }
    Season NextSeason() const override { return next; }
    std::optional<Progress> UserProgress() const override { return progress; }
    // A season made with `startsIn` 10 and `duration` 100 has 110 s left now and 80 s left 30 s
    // later. Nothing stops at zero: 130 s from now it gives -20, while the buffer, 60 s longer,
    // still gives 40.
    int GetSeasonRemainingTime() const override { return active ? UntilStart(active) + active->duration : 0; }
    int GetPreSeasonBufferTime() const override { return next ? UntilStart(next) : 0; }
    int GetBufferRemainingTime() const override {
        return active ? GetSeasonRemainingTime() + active->rewardsCollectionBuffer : 0;
    }
    std::string GetSeasonTitle() const override { return TitleOf(active); }
    std::string GetUpcomingSeasonTitle() const override { return TitleOf(next); }
    std::string GetChallengeCardType() const override { return cardType; }
    std::string GetSeasonState() const override { return "season_" + cardType; }
    int GetDailyChallengeIndex() const override { return 3; }
    void CheckForNewChallenges() override {}
    void CheckQuestNotification() override {}
    void ShowChallengeViewScreen(const std::string& triggerSource) override { opened.push_back(triggerSource); }

private:
    // Negative once the season has started. The callers check for a null season first.
    static int UntilStart(const Season& season) { return int(season->startAt - core::TimeUtility::GetServerTime()); }
    static std::string TitleOf(const Season& season) {
        return season ? season->seasonChallengeName.Str() : "Season Ended";
    }
};
