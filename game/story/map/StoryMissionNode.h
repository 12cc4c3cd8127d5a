#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/render/Material.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/character/carousel/ChampWindow.h"
#include "game/story/data/Stage.h"
#include "game/story/map/StoryCharacterCarousel.h"

namespace story {

/// One stage on the map: its reward while it is locked, its opponent once it is open, and him beaten afterwards.
class StoryMissionNode : public Component {
public:
    // The states of the button's and the path's animators.
    static constexpr const char *NodeLocked = "StoryMission_Node_Locked", *NodeUnlock = "StoryMission_Node_Unlock",
                                *NodeUnlocked = "StoryMission_Node_Unlocked",
                                *NodeComplete = "StoryMission_Node_Complete", *NodePress = "StoryMission_Node_Press";
    static constexpr const char *PathEmpty = "StoryMission_Path_Empty", *PathFill = "StoryMission_Path_Fill",
                                *PathFull = "StoryMission_Path_Full";
    static constexpr const char* AnimationOffset = "AnimationOffset";

    Ref<character::CharacterSpawner> characterSpawner;
    Ref<ChampWindow> champWindow;
    std::shared_ptr<const AnimatorController> characterAnimatorController;
    /// Of a boss who isn't revealed yet.
    std::shared_ptr<Material> hiddenMaterial;
    Ref<Button> selectorButton;
    Ref<Image> shadowImage, rewardImage;
    /// The first node has no path.
    Ref<Animator> buttonAnimator, pathAnimator;
    /// Only a boss has one.
    Ref<SceneObject> chestHolder;
    Ref<SceneObject> lockedContent, unlockingContent, unlockedContent, completedContent;
    Ref<ParticleSystem> starTrail;
    std::vector<Ref<ParticleSystem>> effectsToStopOnUnlock, unlockingEffects, rewardEffects;
    bool bossNode = false;
    /// May be absent.
    Ref<SceneObject> tutorialFinger;

    /// Both with the node's index.
    Event<int> OnMissionNodeTapped, OnMissionNodeReady;

    /// Without a champ the node stays empty, but can be played.
    void Initialize(int nodeIndex, character::Item characterModelInfoData, MissionNodeState missionNodeState,
                    std::shared_ptr<const Stage> currentStage, float shadowHue);
    /// With the path that leads to it.
    void SetShown(bool shown);
    void UpdateState(MissionNodeState nodeState);
    void OnNodeSelected();
    void StopTrailVFX();
    MissionNodeState State() const { return missionNodeState_; }

private:
    void SpawnChamp();
    void OnChampLoaded(const character::SpawnedChamp& champ);
    void OnChampTapped(const std::string&) { OnNodeSelected(); }

    void DropChest();
    void LoadReward();
    void ShowReward(bool show, bool animate);

    Routine ShowState();
    void ShowContentOf(MissionNodeState state);
    void PlayPath(const char* state);
    Routine HideLockedContentAfterEffects();
    Routine ShowChamp(double delay);
    Routine Reveal();
    Routine ShowDefeat();
    void ScaleChampUp();
    Ref<character::CharacterModel> Model() const;

    int nodeIndex_ = 0;
    MissionNodeState missionNodeState_ = MissionNodeState::Locked;
    std::shared_ptr<const Stage> currentStage_;
    character::Item characterModelInfoData_;
    character::SpawnedChamp characterViewModel_;
    Ref<StoryCharacterCarousel> storyCharacterCarousel_;
    /// He has come, or won't.
    bool isChampSettled_ = false;
    /// It has been revealed once.
    bool unlocked_ = false;
    bool readyToShowReward_ = false, downloadingReward_ = false, enableShadowBoss_ = false;
    Running showingState_, showingChamp_;
};

}
