#pragma once

#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace challenges {
class ISeasonCalendar;
}
namespace gameContent {
struct ChallengeDataEvent;
}
namespace engine {
class Animator;
}

namespace launchpad {

enum class SeasonBannerPlacement { None, Playground, BattlePass, Events };

enum class SeasonPhase {
    /// The next one is announced.
    Coming,
    Running,
    /// It has ended, but its rewards can still be claimed.
    Collecting,
    Over,
};
SeasonPhase PhaseOf(const challenges::ISeasonCalendar& calendar);

/// The season's banner: its title, and how long it is until it starts or ends. Hidden in an app without seasons, and
/// from players below their level.
class SeasonUiInfo : public Component {
public:
    /// Whenever a banner's countdown reaches zero.
    static inline Global<Event<>> OnSeasonTimerEnded;

    Ref<Label> title;
    // These may be absent.
    Ref<Label> status;
    Ref<SceneObject> timerParent, seasonEnded, seasonProgressbar;
    Ref<Animator> seasonBannerIdleAnim;
    Ref<Image> seasonBgImage;
    Ref<Button> button;
    /// The whole banner, below this object.
    Ref<SceneObject> seasonBgParent;

    InlineTextSpriteData seasonChallengeTimeTextSpriteData{.spriteIndexOrName = "clock"};
    std::shared_ptr<Sprite> seasonBgDefaultSprite;
    SeasonBannerPlacement seasonBannerPlacement = SeasonBannerPlacement::None;
    /// The large style: capitals, and all units of the time.
    bool isSeasonTimer = false;
    /// After the season: the calendar's title in place of the name that was seen last.
    bool showEndedSeasonTitle = false;
    int timerUpdateInterval = 1;
    float dimTitleAlpha = 0.5f, regularTitleAlpha = 1;

    /// As wide as its column.
    static Ref<SeasonUiInfo> Make(SceneObject& parent, SeasonBannerPlacement placement);

    void UpdateUI();
    void SetSeasonBg();
    /// Empty without a picture.
    std::string GetSeasonBgURL() const;
    std::string GetLabelText() const { return title->text; }

    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAppFocused(bool) override;

private:
    std::string TitleIn(SeasonPhase phase, const challenges::ISeasonCalendar& calendar) const;
    std::string CountdownText(bool isPreseasonTimer, int secondsLeft);
    Routine StartTimer(bool isPreseasonTimer, int seconds);
    Routine CheckUpcomingSeason();

    std::shared_ptr<const gameContent::ChallengeDataEvent> shownSeason_;
    Running displayTimerRoutine_, checkForUpcomingSeason_;
};

}
