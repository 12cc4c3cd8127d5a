/*
 * Plays the celebration of an upgraded champ in order: Initialize puts up a screen blocker, and
 * Begin fades the background in, waits for the spawner, spawns the champ, opens the reward pages
 * and hides the panels behind. The pages report back to OnRewardCollected, which starts the
 * closing fade, empties the champ window and has the panels brought back. disabledPanels_ carries
 * from one end to the other which panels were hidden.
 */
#include "game/inventory/champ/levelup/CharacterUpgradeView.h"

#include "engine/tween/Tween.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/carousel/ChampWindow.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/model/CharacterModel.h"
#include "game/inventory/champ/levelup/CharacterUpgradeRewardFlowHandler.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace character {

void CharacterUpgradeView::Initialize(std::shared_ptr<CharacterUpgradeInfo> record,
                                      CharacterUpgradeInfo::OnRewardsLeft onComplete) {
    info_ = std::move(record);
    onComplete_ = std::move(onComplete);
    backKey_.emplace();
    // Remembers that the blocker is up, so OnDestroyed can take it down if the view goes before
    // Begin is through.
    isBlocking_ = true;
    LoadingScreen::ShowScreenBlocker();
    backgroundCanvasGroup->alpha = 0;
    StartRoutine(Begin());
}

Routine CharacterUpgradeView::Begin() {
    co_await Tween::Fade(backgroundCanvasGroup, 1, canvasFadeInDuration);
    // A missing spawner counts as ready, or the wait would never end and the blocker would stay
    // up.
    co_await Until([spawner = characterSpawner] { return !spawner || spawner->IsInitialized; });
    SpawnChamp();
    StartRewardFlow();
    HideAllOverlayCanvas();
    LoadingScreen::HideBlocker();
    isBlocking_ = false;
}

void CharacterUpgradeView::OnDestroyed() {
    if (isBlocking_) LoadingScreen::HideBlocker();
}

void CharacterUpgradeView::SpawnChamp() {
    const Items& champs = CharacterModelInfo::Instance()->Revealed();
    auto found = std::ranges::find(champs, info_->CharacterInfoData->GetNftId(),
                                   [](const Item& champ) { return champ->GetNftId(); });
    // No match only costs the champ's entrance; the reward pages open all the same.
    if (found == champs.end() || !champWindow) return;
    champWindow->Spawn(
        characterSpawner, *found, WhileAlive(this, [this](const SpawnedChamp& champ) {
            if (!champ) return;
            Ref<SceneObject> place = champWindow->container;
            // The container is moved, not the champ himself. By default it starts 0.1 up at half
            // size and reaches 0 and full size together after 0.5 seconds; InBack first pulls the
            // other way, so it rises a little before it drops.
            place->transform.SetLocalPosition({0, characterYPosition, 0});
            place->transform.SetLocalScale(animInitialScale);
            Tween::Scale(place, 1, animDuration).Ease(animEaseType);
            if (audio) audio->PlayChampEntrySfx();
            Tween::MoveLocal(place, {0, 0, 0}, animDuration).Ease(animEaseType).OnComplete(WhileAlive(this, [this] {
                if (audio) audio->PlayChampDropSfx();
            }));
            champ->View->PlayNewChampUpgradeAnimation();
        }));
}

void CharacterUpgradeView::StartRewardFlow() {
    auto onEnd = WhileAlive(this, &CharacterUpgradeView::OnRewardCollected);
    rewardsFlowHandler_ =
        rewards::InstantiatePopup<CharacterUpgradeRewardFlowHandler>(CharacterUpgradeRewardFlowHandler::Template);
    // If the popup can't be made, all the rewards go on at once as left over, so the end of the
    // view is still reached.
    if (rewardsFlowHandler_)
        rewardsFlowHandler_->Initialize(info_->CharacterInfoData, info_->rewardsLists, onEnd);
    else
        onEnd(info_->rewardsLists);
}

// ---- the panels behind it

void CharacterUpgradeView::HideAllOverlayCanvas() {
    PanelType top = PanelManager::TopPanel();
    for (PanelType type : overlayPanelsToDisable) {
        // With the default list and the champ's info panel on top, nothing is hidden and
        // RestorePanels has nothing to bring back.
        if (type == PanelType::LaunchpadPanel && top == PanelType::CharacterInfoPanel) continue;
        Ref<Panel> panel = PanelManager::GetRegisteredPanel(type);
        // Panels that are already off aren't noted, or RestorePanels would open them.
        if (!panel || !panel->Owner().ActiveInHierarchy()) continue;
        disabledPanels_.push_back(type);
        if (type != top) {
            panel->Owner().SetActive(false);
            continue;
        }
        Tween::KillAll();
        Tween::Fade(panel->Owner().GetOrAdd<CanvasGroup>(), 0, canvasFadeInDuration).OnComplete([panel] {
            SetVisible(panel, false);
        });
    }
}

void CharacterUpgradeView::RestorePanels() {
    std::vector<PanelType> types = std::exchange(disabledPanels_, {});
    // Holds its own copy of the list, since it may run after a fade, when this function has long
    // returned.
    auto restoreAll = [types] {
        for (PanelType type : types) SetVisible(PanelManager::GetRegisteredPanel(type), true);
    };
    bool hidTop = std::ranges::count(types, PanelManager::TopPanel()) > 0;
    Ref<Panel> top = hidTop ? PanelManager::LastShownPanel() : Ref<Panel>();
    if (!top) return restoreAll();
    SetVisible(top, true);
    auto group = top->Owner().GetOrAdd<CanvasGroup>();
    group->alpha = 0;
    Tween::KillAll(this);
    Tween::Fade(group, 1, canvasFadeOutDuration).OnComplete(restoreAll);
}

// ---- the end

void CharacterUpgradeView::OnRewardCollected(const gameContent::Costs& remaining) {
    TweenSequence()
        .Append(Tween::Fade(backgroundCanvasGroup, 0, canvasFadeOutDuration))
        .Id(this)
        .OnComplete(WhileAlive(this, [this, remaining] {
            backKey_.reset();
            Destroy(&Owner());
            if (onComplete_) onComplete_(remaining);
        }));
    if (champWindow) champWindow->Clear();
    RestorePanels();
}

}
