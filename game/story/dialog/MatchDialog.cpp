/*
 * Gives the match's manager a dialog component whenever a match scene loads, and holds the match's
 * closing callback until the panel is done.
 */
#include "game/story/dialog/MatchDialog.h"

#include "game/match/scene/GameManager.h"
#include "game/match/scene/MatchScene.h"
#include "game/story/dialog/StoryDialogPanel.h"
#include "game/ui/panel/PanelManager.h"

namespace story {

namespace {

void JoinMatch(const Scenes::Scene& scene) {
    Ref<match::GameManager> manager = *match::GameManager::Instance;
    if (scene.name == match::MatchScene::name && manager)
        manager->storyDialog = Ref<match::IStoryDialog>(manager->Owner().Add<MatchDialog>());
}

}

void MatchDialog::Register() {
    // Removing it first keeps a repeated call from adding two dialogs to one match.
    Scenes::Loaded->Remove(&JoinMatch);
    Scenes::Loaded->Add(&JoinMatch);
}

/// Over the game-play panel, which must not notice it.
void MatchDialog::Show(bool wonMatch, const match::Done& onClosed) {
    auto show = [wonMatch, onClosed](Ref<StoryDialogPanel> dialog) {
        // Without a panel the callback still has to run, or the match would wait forever.
        if (!dialog) return onClosed();
        dialog->SetViewMode(false, wonMatch, onClosed);
        PanelManager::ShowPanel(PanelType::StoryDialogPanel, false);
    };
    PanelManager::GetOrInstantiatePanel<StoryDialogPanel>(PanelType::StoryDialogPanel, WhileAlive(this, show));
}

}
