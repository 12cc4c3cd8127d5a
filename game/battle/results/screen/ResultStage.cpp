#include "game/battle/results/screen/ResultStage.h"

#include "engine/ui/Shadow.h"
#include "engine/ui/Widgets.h"
#include "game/battle/results/ResultViewModelBase.h"
#include "game/battle/results/screen/Entrance.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/rewards/Glitter.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/Turning.h"

namespace battle {

namespace {

constexpr Color WinSky{0.42f, 0.2f, 0.72f, 1}, UsualSky{0.13f, 0.2f, 0.5f, 1}, LossSky{0.15f, 0.17f, 0.28f, 1};

/// Scraps of paper that tumble down its rectangle, once. Their places follow from the time.
class Confetti : public Component {
public:
    std::vector<Ref<Rect>> scraps;

    void OnEnabled() override { age_ = 0, Scatter(); }
    void OnFrame() override { age_ += Time().FrameTime(), Scatter(); }

private:
    void Scatter() const {
        for (float number = 0; const Ref<Rect>& scrap : scraps) {
            ++number;
            auto share = [&](float step) { return std::fmod(number * step, 1.0f); };
            float fallen = (age_ - 3.5f * share(0.755f)) * (0.22f + 0.16f * share(0.57f));
            float swing = age_ * (2 + 3 * share(0.41f)) + number;
            scrap->Owner().SetActive(fallen > 0 && fallen < 1);
            scrap->anchorMin = scrap->anchorMax = {share(0.618f) + 0.03f * std::sin(swing), 1 - fallen};
            scrap->Place().SetLocalEuler({0, 0, 50 * swing});
            scrap->Place().SetLocalScale({1, 0.25f + 0.75f * std::abs(std::cos(1.7f * swing)), 1});
        }
    }

    float age_ = 0;
};

SceneObject& MakeCelebration(SceneObject& sheet) {
    SceneObject& party = Stretch(MakeWidget<Rect>("Celebration", sheet)->Owner());
    party.SetSiblingIndex(0);
    SceneObject& sun = Pin(MakeWidget<Rect>("Sun", party)->Owner(), {0.5f, 0.72f}, {0, 0});
    sun.Add<Turning>()->degreesPerSecond = 9;
    rewards::Sunburst(sun, 1500, Tone::Gold().WithAlpha(0.5f));
    const Color colors[] = {Tone::Gold(), Tone::Good(), Tone::Accent(), Tone::Bad(), Tone::Text()};
    party.Add<Confetti>([&](Confetti& confetti) {
        for (size_t i = 0; i < 70; ++i) {
            auto scrap = MakeWidget<Image>("Scrap", party, {16, 26});
            scrap->color = colors[i % std::size(colors)];
            scrap->catchesTouches = false;
            confetti.scraps.push_back(scrap->Get<Rect>());
        }
    });
    return party;
}

}

Ref<ResultStage> ResultStage::Make(Page& page) {
    return page.sheet.Add<ResultStage>([&](ResultStage& stage) {
        stage.sky = page.sheet.Get<TwoColorGradient>();
        stage.celebration = &MakeCelebration(page.sheet);
        SceneObject& titles = Column(page.body, {.gap = 0, .align = Align::Center});
        stage.headline = FixSize(WriteLine(titles, "", 104), {-1, 124});
        stage.headline->fontSizeMin = Normal;
        stage.headline->Owner().Add<Shadow>([](Shadow& edge) { edge.color = Tone::Shade, edge.distance = {0, -6}; });
        Entrance::Give(stage.headline->Owner(), 2.4f, 0.2);
        stage.eventName = FixSize(WriteLine(titles, "", Normal), {-1, 38});
    });
}

void ResultStage::Show(const ResultViewModelBase& result) {
    bool hasPlayedAlone = result.MyResult() == GameResult::SINGLEPLAYER_COMPLETED;
    bool isHappy = result.MyResult() == GameResult::WIN || hasPlayedAlone;
    bool isPlain = hasPlayedAlone && result.ResultText().empty();
    headline->text = isPlain ? "Well Played" : result.ResultText();
    headline->fontSizeMax = isPlain || result.ResultTextMode() == ResultTextMode::Big ? 104 : 64;
    headline->color = isHappy ? Tone::Gold() : Tone::Text();
    auto event = result.FindEvent();
    eventName->text = event ? event->displayName.Str() : "";
    sky->color1 = isHappy ? WinSky : result.MyResult() == GameResult::LOSE ? LossSky : UsualSky;
    sky->color2 = Tone::Back();
    celebration->SetActive(isHappy);
}

}
