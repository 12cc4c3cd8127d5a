#pragma once

#include <memory>

#include "game/gameContent/EventList.h"
#include "game/launchpad/home/LockTooltip.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace launchpad {

/// The match that one tap starts: its fee and prize on one line, or the level that it needs.
class QuickPlay : public Component {
public:
    static constexpr const char* SEPARATOR = "|";
    static constexpr float BATTLE_DETAILS_SHOW_TWEEN_DURATION = 0.25f;

    /// It slides from (0, 0) to where the scene has put it.
    Ref<Rect> battleDetailsHolder;
    Ref<Label> battleDetailsText;
    InlineTextSpriteData maxAttemptsSpriteData, entryIconSpriteData, rewardsIconSpriteData;
    CurrencyTextSpriteData currencySpriteData;
    Ref<Rect> rectTransformToRebuild;
    Color separatorColor{0, 0, 0};
    Ref<SceneObject> lockIcon;
    LockTooltip tooltip;

    void UpdateQuickPlayView(std::shared_ptr<gameContent::BattleEvent> currentBattleData);
    /// A locked event shows the tooltip instead.
    void StartMatch();
    void SetToolTip() const { tooltip.ShowBetween(0.6f, 0.97f); }

    void OnCreated() override;

private:
    bool HasEvent() const;
    std::string DetailsLine();

    Vec2 initialAnchoredPosition_{0, 0};
    std::shared_ptr<gameContent::BattleEvent> currentBattleEvent_;
};

}
