#pragma once

#include <functional>

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/character/carousel/ChampWindow.h"
#include "game/gear/GearSlotView.h"
#include "game/story/data/Stage.h"
#include "game/tournament/icons/EventIcon.h"
#include "game/tournament/prizes/TournamentLobbyPrizeRewardItem.h"

namespace story {

/// What a stage holds: opponent, mode, gear and rewards, above the button that starts it.
class StoryMissionBrief : public Component {
public:
    /// Over the whole parent.
    static Ref<StoryMissionBrief> Make(SceneObject& parent);

    Ref<CanvasGroup> canvasGroup;
    Ref<Rect> briefContent, briefBody;
    Ref<Label> titleText, subtitleText, eventTypeText;
    Ref<Image> eventTypeImage;
    Ref<ChampWindow> opponentHolder;
    Ref<Label> champNameText, seasonText, rarityText, playStyleText;
    std::vector<launchpad::EventIcon> eventIcons;
    std::vector<Ref<inventory::GearSlotView>> gearSlots;
    Ref<SceneObject> rewardsHolder;
    Ref<tournament::TournamentLobbyPrizeRewardItem> rewardItemTemplate;
    Ref<Button> playButton;

    /// The opponent's model may be null, and come later.
    void Initialize(std::shared_ptr<const Stage> currentStage, character::SpawnedChamp opponentModel,
                    std::function<void(const Stage&)> onComplete);
    void SetOpponentModel(character::SpawnedChamp opponentModel);
    void Show(float delay);
    void Hide(bool immediate);
    void PlayButtonPressed();

private:
    void ShowMode();
    void ShowOpponent();
    void ShowRewards();
    void FitLayout();
    Routine Appear(float delay);
    void PoseOpponent();

    std::shared_ptr<const Stage> currentStage_;
    character::SpawnedChamp opponentModel_;
    std::function<void(const Stage&)> onComplete_;
    /// From the start of its fading in until it is to hide.
    bool isOpen_ = false;
    Running appearing_;
};

}
