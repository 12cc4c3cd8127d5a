#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/tween/Ease.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/inventory/champ/levelup/CharacterUpgradeAudioPlayer.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfo.h"
#include "game/ui/panel/PanelType.h"

namespace story {
class ChampWindow;
}

namespace character {

class CharacterSpawner;
class CharacterUpgradeRewardFlowHandler;

/// Celebrates a champ's new grade over the whole screen: he drops in, and the pages of what he has gained follow. The
/// back key does nothing meanwhile.
class CharacterUpgradeView : public Component {
public:
    static constexpr const char* Template = "popups/champ_upgraded";

    Ref<CharacterSpawner> characterSpawner;
    Ref<story::ChampWindow> champWindow;
    Ref<CanvasGroup> backgroundCanvasGroup;
    Ref<CharacterUpgradeAudioPlayer> audio;
    float canvasFadeOutDuration = 0.35f, canvasFadeInDuration = 0.35f;
    float animDuration = 0.5f;
    Ease animEaseType = Ease::InBack;
    Vec3 animInitialScale{0.5f, 0.5f, 0.5f};
    /// How far above his place he begins.
    float characterYPosition = 0.1f;
    /// What would be seen through the background.
    std::vector<PanelType> overlayPanelsToDisable{PanelType::LaunchpadPanel};

    static void Register();

    void Initialize(std::shared_ptr<CharacterUpgradeInfo> record, CharacterUpgradeInfo::OnRewardsLeft onComplete);

    void OnDestroyed() override;

private:
    Routine Begin();
    void SpawnChamp();
    void StartRewardFlow();
    void HideAllOverlayCanvas();
    void OnRewardCollected(const gameContent::Costs& remaining);
    void RestorePanels();

    std::shared_ptr<CharacterUpgradeInfo> info_;
    CharacterUpgradeInfo::OnRewardsLeft onComplete_;
    std::vector<PanelType> disabledPanels_;
    std::optional<BackKeyBlock> backKey_;
    Ref<CharacterUpgradeRewardFlowHandler> rewardsFlowHandler_;
    bool isBlocking_ = false;
};

}
