#pragma once

#include <memory>
#include <vector>

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/gameContent/data/Repetition.h"
#include "game/gameContent/events/EventModeSelectData.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"
#include "game/ui/widgets/Lift.h"

namespace launchpad {

/// A lively quick-play button with one for changing the mode beside it. It shows a mode's current event, and tells when
/// that is over. Times are in seconds, angles in degrees.
class QuickPlayView : public Component {
public:
    Ref<Button> quickPlayButton, changeButton;
    Ref<Label> quickPlayTitle, changeTitle;
    /// Lights that come and go over the buttons.
    Ref<Image> quickPlayMask, changeMask;
    Ref<Image> changeSmallGear, changeLargeGear, gameModeIcon;
    Ref<Label> maxPlayersText, rewardAmountText, entryFeeAmount;
    InlineTextSpriteData maxAttemptsSpriteData{.spriteIndexOrName = "no_attempts"};
    CurrencyTextSpriteData currencySpriteData;
    std::vector<Ref<SceneObject>> rectTransformToRebuild;

    float QUICKPLAY_INTRO_STARTING_SCALE = 0.6f, QUICKPLAY_INTRO_OVERSHOT_SCALE = 1.1f, QUICKPLAY_INTRO_END_SCALE = 1;
    float QUICKPLAY_INTRO_OVERSHOT_DURATION = 0.15f, QUICKPLAY_INTRO_END_DURATION = 0.1f;
    float DURATION_TO_WAIT_UNTIL_PLAYGROUND_SLIDES_IN = 0.2f, DURATION_TO_WAIT_UNTIL_LOOP_BEGINS = 5;
    float WAIT_DURATION_BETWEEN_QUICKPLAY_AND_CHANGE = 4, QUICKPLAY_WAIT_DURATION_BEFORE_SHINE = 2;
    float QUICKPLAY_ROTATION_AMOUNT = 5, QUICKPLAY_ROTATION_DURATION = 0.125f;
    float QUICKPLAY_SCALE_AMOUNT = 0.15f, QUICKPLAY_SCALE_DURATION = 0.15f;
    float CHANGE_ROTATION_AMOUNT = 180, CHANGE_ROTATION_DURATION = 3;
    float QUICKPLAY_MASK_FADE_DURATION = 0.25f, CHANGE_MASK_FADE_DURATION = 0.25f;

    /// The event that shows was the last one played, and has ended.
    Event<> OnEventEnded;

    /// As wide as its column.
    static Ref<QuickPlayView> Make(SceneObject& parent);

    void UpdateQuickPlayView(const EventModeSelectData& data);
    void UpdateEntryFee();

    /// It pops up, and then loops.
    void StartIntroAnimation();
    /// The two buttons take turns.
    void StartLoopingAnimation(bool ignoreDelay);
    void StartQuickPlayAnimationSequence();
    void StartChangeAnimationSequence();
    /// Ends all animations.
    void ResetQuickPlayView();

    // For the steps that guide a new player. `PutBack` undoes a lift.
    void SetQuickPlayInteractive(bool on) { quickPlayButton->interactable = on; }
    void SetChangeButtonInteractable(bool on) { changeButton->interactable = on; }
    Lift SetupQuickPlayBtnForFue() { return SetupButtonFUE(quickPlayButton); }
    Lift SetupChangeBtnForFue() { return SetupButtonFUE(changeButton); }
    static Lift SetupButtonFUE(const Ref<Button>& button);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override { ResetChangeQuickPlay(); }

private:
    void ResetToPlayButton(gameContent::EventDisplayStatus status, bool);
    void ResetQuickPlay();
    void ResetChange();
    void ResetChangeQuickPlay();

    TweenHandle intro_, looping_, quickPlaySequence_, changeSequence_;
    Vec3 titleRotation_{0}, titleScale_{1}, smallGearRotation_{0}, largeGearRotation_{0};
    float quickPlayMaskAlpha_ = 0, changeMaskAlpha_ = 0;
    std::shared_ptr<gameContent::BattleEvent> currentBattleEvent_;
};

}
