#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/content/ContentInstance.h"
#include "engine/data/Enum.h"
#include "engine/render/DynamicBone.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/character/CharacterAnimState.h"
#include "game/character/ItemList.h"
#include "game/character/model/CharacterBase.h"
#include "game/character/model/FaceOption.h"

namespace character {

struct CharacterDisplayConfig;

ENUM(PropAttachPoint, Head, LeftHand, RightHand, Hat)

/// A champ in 3D. It puts the champ together from what its traits and its gear say, and plays how it stands, wakes up
/// and celebrates. Carousels, portraits, stories and matches all show champs through it.
class CharacterModel : public Component {
public:
    using Done = std::function<void()>;
    static constexpr const char* NEW_CHAMP_UPGRADE_TRIGGER = "NFT_Champ_Upgrade";

    // Set by the template.

    /// By which props know how to sit on this body.
    std::string characterType;
    Ref<CharacterBase> characterBase;
    /// The champ's own look: the names of these objects are the ids of its pieces.
    Ref<GearSlotItem> gearHead, gearHeadAcc, gearFeet, gearBody;
    Ref<Animator> animator;
    std::vector<FaceOption> faces;
    Ref<SkinnedMeshRenderer> facePlate;
    Ref<SceneObject> Head;
    Ref<SceneObject> leftHandPropAttach, rightHandPropAttach, hatPropAttach, headPropAttach;
    std::vector<std::string> wakeupTriggers{"wakeup01", "wakeup02"};

    // What is shown.

    std::shared_ptr<CharacterDisplayConfig> charOption;
    bool gameplayCharacter = false;
    bool storyCharacter = false;
    /// The trigger and clip of the signature animation; empty when the champ has none.
    std::string animationId;
    std::shared_ptr<Texture> faceTexture;
    std::string currentFaceExpression;
    std::string defaultFaceExpression = "neutral";
    std::vector<Ref<DynamicBone>> dynamicBones;
    /// Whether the idle pose may play.
    bool isReady = true;
    /// Chooses the next idle pose now and then on the selection screens.
    Running charSelectIdle;

    /// The template of the model that shows this champ; empty when there is none.
    static ContentReference<> TemplateOf(const CharacterModelInfoData& champ);

    // Putting the champ together. `onLoaded` is called once, also when something can't be loaded or the model goes.

    /// Everything. An inactive model stays as it is.
    void SetupCharacter(const Item& charModelData, bool isGamePlay, bool isRenderCharacter, bool updateAnimator,
                        Done onLoaded = nullptr, bool isStoryCharacter = false);
    /// Only the body's gear and the racket, also on an inactive model.
    void UpdateGear(const Item& charModelData, bool isGamePlay, bool updateAnimator, Done onLoaded = nullptr);

    // Faces and props. The answer is whether something is being loaded, `onLoaded` is called when that has ended.

    bool SetFace(const std::string& expression, Done onLoaded = nullptr);
    void SetCharacterFace(std::shared_ptr<Texture> faceTex);
    bool AddRacket(const Item& charModelData, Done onLoaded = nullptr);
    bool AddAccessory(Done onLoaded = nullptr);
    void AddCrown(Done onLoaded = nullptr) { AddProp(PropAttachPoint::Hat, "foundersCrown", std::move(onLoaded)); }
    /// In place of what the attach point holds. Always calls back.
    void AddProp(PropAttachPoint attachPoint, const std::string& propName, Done onLoaded = nullptr);
    /// Before the model is destroyed.
    void CleanUp();

    // Looks.

    /// Without an object the whole visible model, props included.
    void SetLayer(int layerId, Ref<SceneObject> object = {});
    /// Shows body and props in one material, as a silhouette.
    void SetMaterialOverride(const std::shared_ptr<Material>& overrideMaterial, bool disableFace);
    void SwitchToStandardMaterial();
    void EnableDynamicBones(bool enable);
    void SetPosition(Vec3 position, bool isLocalPosition);
    void SetRotation(Vec3 degrees, bool isLocalRotation);
    void SetScale(Vec3 scale) { Place().SetLocalScale(scale); }

    // The champ's metadata.

    /// Empty when it doesn't have the trait, which is logged.
    std::string GetAttribute(const std::string& attribute) const;
    std::string GetModelName() const;
    bool IsNftTraitMatched(std::string_view value) const;
    /// Compares the champ's generation with a level by ">", ">=", "<", "<=" or "=="; anything else is true.
    bool IsGenerationMatched(int unlockLevel, std::string_view comparisonOperator) const;
    const std::string& GetDefaultFaceExpression() const { return defaultFaceExpression; }
    std::shared_ptr<CharacterDisplayConfig> GetNftConfigData() const { return charOption; }
    void SetReady(bool ready) { isReady = ready; }

    // Animation.

    void PlayAnimation(CharacterAnimState animToPlay);
    /// Stands idle; in a match the signature animation comes first.
    void PlayAnimation();
    /// Asleep.
    void Inactive();
    void WakeUp();
    void SetActive();
    void GoToIdle();
    void InitialCharacterSelected();
    void CharacterSelectIdle();
    void CharacterSelectIdleStop() { charSelectIdle.Stop(); }
    void UpdateAnimController(bool characterDetailScreen);
    void PlayRecruitmentAnimation() { StartRoutine(PlayRecruitmentAnimationRoutine()); }
    void PlayLevelUpAnimation() { StartRoutine(PlayLevelUpAnimationRoutine()); }
    void PlayNewChampUpgradeAnimation() { StartRoutine(PlayNewChampUpgradeAnimationRoutine()); }
    /// Holds the last pose of a match for a while.
    void NFTAnimComplete();
    /// Holds still for a portrait. There are ten poses, and that of one who has lost.
    static constexpr int BeatenPose = 10;
    Routine PoseCharacter(int poseIndex);

private:
    struct Prop {
        std::string name;
        std::shared_ptr<ContentInstance> load;
    };
    /// How much an assembly has begun to load, and how much of it has ended.
    struct Loads {
        int begun = 0, ended = 0;
    };

    Routine SetupCharacterCo(Item charModelData, bool isGamePlay, bool isRenderCharacter, bool reloadAll,
                             bool updateAnimator, bool isStoryCharacter);
    bool SetupBody(const Item& charModelData, bool isRenderCharacter, const Done& onLoaded);
    static std::string FindEquippedRacket(const Item& charModelData);
    Routine SetupAnimator();

    static constexpr PropAttachPoint attachPoints[] = {PropAttachPoint::LeftHand, PropAttachPoint::RightHand,
                                                       PropAttachPoint::Hat, PropAttachPoint::Head};
    Ref<SceneObject> AttachPoint(PropAttachPoint attachPoint) const;
    void RemoveProp(PropAttachPoint attachPoint);
    void FitProp(PropAttachPoint attachPoint, const std::shared_ptr<ContentInstance>& load);

    // Skipped without an animator.
    void Set(const char* parameter, bool value);
    void Fire(const std::string& trigger);
    void Unset(const std::string& trigger);
    void SetSpeed(float speed);
    void SetRootMotion(bool apply);
    float ClipLength(const std::string& clip) const;
    void UseAnimator(const std::shared_ptr<const AnimatorController>& controller,
                     const std::shared_ptr<const Avatar>& avatar);

    Routine SetupAnimController(bool characterDetailScreen);
    Routine CharacterSelectIdleCo();
    Routine PostNFTAnimIdle();
    Routine PlayRecruitmentAnimationRoutine();
    Routine PlayLevelUpAnimationRoutine();
    Routine PlayNewChampUpgradeAnimationRoutine();
    Routine RenableAnimation();

    std::map<PropAttachPoint, Prop> attachedProps_;
    /// Of the props, while an override material is on.
    std::unordered_map<Ref<MeshRenderer>, std::vector<std::shared_ptr<Material>>> standardMaterials_;
};

}
