/*
 * Builds the texts and the background of a result page once, and fills them anew on every Show.
 * Make takes the gradient from the page's sheet, puts the celebration there too, and the two lines
 * of text into the body. Show writes through the references that Make has set, so Make comes
 * first.
 */
#include "game/battle/results/screen/ResultStage.h"

#include "engine/ui/Shadow.h"
#include "game/battle/results/ResultViewModelBase.h"
#include "game/battle/results/screen/Entrance.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/rewards/Glitter.h"
#include "game/ui/build/Build.h"

namespace battle {

namespace {

constexpr Color WinSky{0.42f, 0.2f, 0.72f, 1}, UsualSky{0.13f, 0.2f, 0.5f, 1}, LossSky{0.15f, 0.17f, 0.28f, 1};

}

Ref<ResultStage> ResultStage::Make(Page& page) {
    return page.sheet.Add<ResultStage>([&](ResultStage& stage) {
        stage.sky = page.sheet.Get<TwoColorGradient>();
        stage.celebration = &rewards::Celebration(page.sheet);
        SceneObject& titles = Column(page.body, {.gap = 0, .align = Align::Center});
        stage.headline = FixSize(WriteLine(titles, "", 104), {-1, 124});
        // The lower bound of the headline's size; Show sets the upper one to suit the text.
        stage.headline->fontSizeMin = Normal;
        stage.headline->Owner().Add<Shadow>([](Shadow& edge) { edge.color = Tone::Shade, edge.distance = {0, -6}; });
        Entrance::Give(stage.headline->Owner(), 2.4f, 0.2);
        stage.eventName = FixSize(WriteLine(titles, "", Normal), {-1, 38});
    });
}

void ResultStage::Show(const ResultViewModelBase& result) {
    // A game finished alone has no winner, yet it is celebrated like a win.
    bool hasPlayedAlone = result.MyResult() == GameResult::SINGLEPLAYER_COMPLETED;
    bool isHappy = result.MyResult() == GameResult::WIN || hasPlayedAlone;
    bool isPlain = hasPlayedAlone && result.ResultText().empty();
    headline->text = isPlain ? "Well Played" : result.ResultText();
    // The condition is the whole `isPlain || Big`, as || binds tighter than ?:, so "Well Played"
    // gets 104 as well.
    headline->fontSizeMax = isPlain || result.ResultTextMode() == ResultTextMode::Big ? 104 : 64;
    headline->color = isHappy ? Tone::Gold() : Tone::Text();
    auto event = result.FindEvent();
    eventName->text = event ? event->displayName.Str() : "";
    // Whatever is neither happy nor a loss, such as a lost connection, gets the usual sky.
    sky->color1 = isHappy ? WinSky : result.MyResult() == GameResult::LOSE ? LossSky : UsualSky;
    sky->color2 = Tone::Back();
    celebration->SetActive(isHappy);
}

}
