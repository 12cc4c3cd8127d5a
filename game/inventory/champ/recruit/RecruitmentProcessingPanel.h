#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace character {

class CharacterSpawner;
class RecruitmentRequirementsViewHandler;

/// From the pass that flies away to the new champ, who presents himself.
class RecruitmentProcessingPanel : public Component {
public:
    /// When the tab makes room, the champ comes, and the player may go on; and the end, in seconds.
    static constexpr double HideUiAt = 2, ChampAt = 2.5, SkipAt = 4, End = 8;

    Ref<SceneObject> activationView, unlockedView;
    Ref<Button> tapToSkipButton;
    /// Away while the champ is presented.
    std::vector<Ref<SceneObject>> disableOnRecruitAnimation;
    Ref<RecruitmentRequirementsViewHandler> requirementsViewHandler;

    static Ref<RecruitmentProcessingPanel> Make(SceneObject& parent);

    void Show(Ref<CharacterSpawner> spawner, std::function<void()> onEnd);
    void Hide();
    void OnCreated() override;

private:
    Routine Present();
    Routine PresentChamp();
    void AnimationComplete();
    void SetTabVisible(bool isVisible);
    void PlayCharacterIntroAnimation();

    Ref<CharacterSpawner> spawner_;
    std::function<void()> onEnd_;
    Running presentation_;
};

}
