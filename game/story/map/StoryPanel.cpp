/*
 * Brings the player from the map into a match. Show fetches his progress if that is needed;
 * ShowChapter then sets the background and lays out the nodes, and the panel reports itself ready
 * when the background is done. A tap runs StartStage, which opens the dialog, and the dialog is
 * given StartMatch to call. Callbacks can come after Hide, so those that touch the back key, the
 * loading screen or the tap lock check isUp_ first.
 */
#include "game/story/map/StoryPanel.h"

#include "engine/routine/Calls.h"
#include "engine/text/Parse.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/core/audio/AudioManager.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/story/FirstVisit.h"
#include "game/story/StoryMissionService.h"
#include "game/story/StoryOpponent.h"
#include "game/story/bi/StoryBi.h"
#include "game/story/dialog/StoryDialogPanel.h"
#include "game/story/views/HueShift.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace story {

namespace {

/// The way back is free after so long, whatever the nodes do.
constexpr double SecondsUntilBack = 5;

StoryMissionService& Service() { return *StoryMissionService::Instance(); }

// With unlocking at 2, nodes 0 and 1 are Complete, 2 is Unlocking and 3 is Locked. Unlocked is
// left out, since a node gets there by itself after its reveal.
MissionNodeState StateOf(int node, int unlocking) {
    using enum MissionNodeState;
    return node < unlocking ? Complete : node == unlocking ? Unlocking : Locked;
}

void StartMatch() {
    battle::BattleFlowCoordinator& flow = *battle::BattleFlowCoordinator::Instance();
    if (flow.IsUnderWay()) return;
    FirstVisit::End();
    // An event that he only looked at would be where the result leads.
    launchpad::EventModeSelectHooks::LastSelectedBattle = nullptr;
    battle::BattleUtility::StartBattle(nullptr);
    flow.battleSession->IsStoryMode = true;
}

}

void StoryPanel::OnCreated() {
    if (debug)
        AudioManager::Instance()->PreloadAllClips([] {});
    else
        mapContentBlocker->alpha = 0;
    Panel::OnCreated();
    for (const auto& node : missionNodes) {
        node->OnMissionNodeTapped.Add(this, &StoryPanel::OnMissionNodeTapped);
        node->OnMissionNodeReady.Add(this, &StoryPanel::OnMissionNodeReady);
    }
}

void StoryPanel::OnStart() {
    Panel::OnStart();
    headerCanvas->mode = Canvas::Mode::Overlay;
    if (const StoryMissionData* story = Service().StoryData())
        ReaderWriter::SetInt(Constant::MISSION_CHAPTER_LENGTH, static_cast<int>(story->Data.Chapters.size()));
}

void StoryPanel::Show() {
    if (std::exchange(isUp_, true)) return;
    UiManager::SetUiPage(UiPage::StoryMode);
    Panel::Show();
    Owner().SetActive(true);
    if (Service().NeedsProgression())
        StartRoutine(fetching_, FetchProgression());
    else
        ShowChapter();
}

void StoryPanel::Hide() {
    if (!std::exchange(isUp_, false)) return;
    for (Running* routine : {&fetching_, &freeingBack_, &startingStage_}) routine->Stop();
    // A stopped StartStage can't clear this any more, and the map would take no taps when it is
    // shown again. The block below goes too, so that the back key works on the next panel.
    processingTap_ = false;
    backKeyBlock_.reset();
    Panel::Hide();
}

// ---- the chapter

/// Meanwhile everybody may go back, also on his first visit.
Routine StoryPanel::FetchProgression() {
    mapContentBlocker->alpha = 1;
    for (const auto& node : missionNodes) node->SetShown(false);
    SetVisible(backButton, true);
    backButton->interactable = true;
    LoadingScreen::HideGenericLoading();
    // Shared with the callback, because the answer may come after Hide has stopped this routine
    // and its own variables are gone.
    auto code = std::make_shared<std::optional<int64_t>>();
    Service().GetUserProgression([code](int64_t answer) { *code = answer; });
    co_await Until([code] { return code->has_value(); });
    *code == 200 ? ShowChapter() : GiveUp();
}

void StoryPanel::GiveUp() {
    LoadingScreen::HideGenericLoading();
    PanelManager::PrevPanel();
    CommonPopUps::ShowSomethingWentWrong();
}

void StoryPanel::ShowChapter() {
    StoryPlace place = Service().Place();
    if (!place) return GiveUp();
    currentChapter_ = place.chapter;
    // With stageIndex 4, node 4 opens. A finished story adds 1, so in a chapter of five stages
    // nodes 0 to 4 are Complete and none opens.
    unlockedLevelCount_ = place.stageIndex + Service().StoryProgression()->LastChapterAndStageCompleted;
    mapContentBlocker->alpha = 0;
    titleText->text = currentChapter_->Name.Str();
    SetBackground();
    LayOutNodes();
    Service().CreateStoryBiData(place.stage, currentChapter_->Id);
    StoryBi(StoryBi::StoryView).SendMapViewBi(*Service().GetStoryBiData());
}

void StoryPanel::SetBackground() {
    const ChapterUiConfig& look = currentChapter_->UiConfig;
    if (auto hue = Parse<float>(look.RibbonHue.Str())) ribbonImage->material->Set(HueShift::Property, *hue);
    background->Show(look.BackgroundUrl, WhileAlive(this, &StoryPanel::RevealMap));
}

void StoryPanel::RevealMap() {
    if (!isUp_) return;
    OnReady(*this);
    LoadingScreen::HideGenericLoading();
    AudioManager::Instance()->PlaySFX("Menu_Slide");
}

void StoryPanel::LayOutNodes() {
    const std::vector<Stage>& stages = currentChapter_->Stages;
    std::vector<const Stage*> withChamp;
    for (const Stage& stage : stages)
        if (StoryOpponent(stage).champ) withChamp.push_back(&stage);

    // Comes before the nodes are set up, since a beaten boss reports ready from his ShowState, and
    // this would take the way back from the player again.
    HandleBackButton(false);
    StartRoutine(freeingBack_, CallAfter(SecondsUntilBack, [this] { HandleBackButton(true); }));
    float shadowHue = Parse<float>(currentChapter_->UiConfig.ShadowHue.Str()).value_or(0);
    for (size_t i = 0; i < missionNodes.size(); ++i) {
        StoryMissionNode& node = *missionNodes[i];
        node.SetShown(i < stages.size());
        if (i >= stages.size()) continue;
        // If stages 0, 2 and 4 have champs, node 1 gets the one of stage 2, and node 3 that of
        // stage 0, as 3 % 3 is 0. If no stage has one, the nodes do without.
        auto champ = withChamp.empty() ? nullptr : StoryOpponent(*withChamp[i % withChamp.size()], stages[i]).champ;
        int index = static_cast<int>(i);
        // The pointer leads to the stage but shares ownership of the whole chapter, so the stage
        // lives as long as a node holds it.
        node.Initialize(index, champ, StateOf(index, unlockedLevelCount_), {currentChapter_, &stages[i]}, shadowHue);
    }
}

/// A first visit leads only forward, if there is a stage to play: on a new phone the story may be over already.
void StoryPanel::HandleBackButton(bool show) {
    if (!isUp_) return;
    // With six stages and five nodes, a count of 5 leaves nothing to open, since only five stages
    // have a node.
    bool hasOpenStage = unlockedLevelCount_ < std::min(std::ssize(currentChapter_->Stages), std::ssize(missionNodes));
    bool leadsBack = !FirstVisit::IsOn() || !hasOpenStage;
    SetVisible(backButton, leadsBack);
    backButton->interactable = show;
    // The back key follows the button. A block that is already held is dropped before the new one
    // is made, so repeated calls leave just one.
    if (show && leadsBack)
        backKeyBlock_.reset();
    else
        backKeyBlock_.emplace();
}

// ---- into a stage

void StoryPanel::OnMissionNodeTapped(int nodeIndex) {
    // The order matters: a tap after Hide must not set processingTap_, because no StartStage would
    // run to clear it.
    if (!isUp_ || std::exchange(processingTap_, true)) return;
    StartRoutine(startingStage_, StartStage(nodeIndex));
    StoryBi(StoryBi::StoryView).SendMapClickBi(*Service().GetStoryBiData());
}

Routine StoryPanel::StartStage(int nodeIndex) {
    co_await Seconds(0.5);
    for (const auto& node : missionNodes) node->StopTrailVFX();
    if (debug)
        WinForDebugging(nodeIndex);
    else
        PanelManager::GetOrInstantiatePanel<StoryDialogPanel>(PanelType::StoryDialogPanel,
                                                              WhileAlive(this, &StoryPanel::ShowDialog));
    co_await Seconds(0.5);
    processingTap_ = false;
}

/// The player may have left while it was loaded.
void StoryPanel::ShowDialog(Ref<StoryDialogPanel> dialog) {
    if (!dialog || PanelManager::TopPanel() != type) return;
    dialog->SetViewMode(true, true, &StartMatch);
    PanelManager::ShowPanel(PanelType::StoryDialogPanel, false);
    dialogSlide_ = dialog->OnSlideAnimationComplete.Add([this] {
        PanelManager::HidePanel(type, false, true);
        // One slide is enough; a later one of the same dialog would hide the map again.
        dialogSlide_ = {};
    });
}

void StoryPanel::WinForDebugging(int nodeIndex) {
    auto next = static_cast<size_t>(nodeIndex) + 1;
    missionNodes[next - 1]->UpdateState(MissionNodeState::Complete);
    if (switchToDebugDialog) return SetVisible(debugDialog, true);
    // Nodes beyond the chapter's stages are switched off, so they are left out here.
    if (next < missionNodes.size() && missionNodes[next]->ActiveAndEnabled())
        missionNodes[next]->UpdateState(MissionNodeState::Unlocking);
}

}
