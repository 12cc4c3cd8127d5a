#pragma once

#include <optional>

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/story/data/Chapter.h"
#include "game/story/map/StoryMissionNode.h"
#include "game/story/views/Backdrop.h"
#include "game/ui/panel/Panel.h"

namespace story {

class StoryDialogPanel;

/// The map of the chapter in which the player stands. A tap on the open stage leads to its dialog.
class StoryPanel : public Panel {
public:
    /// Makes its template known.
    static void Register();

    Ref<Label> titleText;
    Ref<Button> backButton;
    Ref<Backdrop> background;
    Ref<Image> ribbonImage;
    /// Seen while the player's place is fetched.
    Ref<CanvasGroup> mapContentBlocker;
    Ref<Canvas> headerCanvas;
    /// In the order of the path.
    std::vector<Ref<StoryMissionNode>> missionNodes;

    /// For trying the map alone: a tap wins the stage, and then opens the next one or switches to this dialog.
    bool debug = false, switchToDebugDialog = false;
    Ref<SceneObject> debugDialog;

    void Show() override;
    void Hide() override;
    void OnMissionNodeTapped(int nodeIndex);
    void OnMissionNodeReady(int) { HandleBackButton(true); }

    void OnCreated() override;
    void OnStart() override;
    /// It is ready only when its background is.
    void OnEnabled() override {}

private:
    Routine FetchProgression();
    void GiveUp();
    void ShowChapter();
    void SetBackground();
    void RevealMap();
    void LayOutNodes();
    void HandleBackButton(bool show);

    Routine StartStage(int nodeIndex);
    void ShowDialog(Ref<StoryDialogPanel> dialog);
    void WinForDebugging(int nodeIndex);

    std::shared_ptr<const Chapter> currentChapter_;
    /// The index of the node that opens.
    int unlockedLevelCount_ = 0;
    /// Between `Show` and `Hide`.
    bool isUp_ = false;
    bool processingTap_ = false;
    std::optional<BackKeyBlock> backKeyBlock_;
    Running fetching_, freeingBack_, startingStage_;
    Subscription dialogSlide_;
};

}
