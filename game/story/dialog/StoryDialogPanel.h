#pragma once

#include <optional>

#include "engine/animation/Animator.h"
#include "engine/ui/Canvas.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/story/data/Chapter.h"
#include "game/story/dialog/StoryMissionBrief.h"
#include "game/story/dialog/TextTyping.h"
#include "game/story/views/Backdrop.h"
#include "game/ui/panel/Panel.h"

namespace story {

/// The player's champ and the stage's opponent talk: before the match, where the brief follows, and after it.
class StoryDialogPanel : public Panel {
public:
    // What the dialog's animator knows.
    static constexpr const char *AnimateCharacter = "AnimateCharacter", *ShowDialog = "ShowDialog",
                                *HideDialog = "HideDialog";

    /// One of the two who talk.
    struct Side {
        Ref<ChampWindow> window;
        Ref<SceneObject> arrow, header;
        Ref<Label> title;
        /// Null while he isn't there.
        character::SpawnedChamp champ;
        bool isLoading = false;
    };

    /// Makes its template known.
    static void Register();

    Ref<Backdrop> background;
    /// Covers all until the background is in.
    Ref<CanvasGroup> contentBlocker;
    Ref<character::CharacterSpawner> characterSpawner;
    std::shared_ptr<const AnimatorController> characterAnimatorController;
    /// The player's, and the opponent's.
    Side left, right;
    Ref<CanvasGroup> tapToContinue;
    Ref<Label> dialogText;
    Ref<TextTyping> textTyping;
    Ref<Animator> dialogAnimator;
    Ref<Rect> dialogRect;
    Ref<StoryMissionBrief> missionBrief;
    Ref<Button> backButton, skipButton;
    /// For trying it alone: it plays a stage of its own.
    bool debug = false;

    /// Before it is shown. The dialog after a match hides itself before it calls back.
    void SetViewMode(bool isPreGameDialog, bool wonMatch, std::function<void()> onDialogComplete);
    void Show() override;
    void Hide() override;
    void Tapped() { tapped_ = !skipped_; }
    void Skip();
    void GoBack();
    bool OnDeviceBack() override;

    void OnCreated() override;
    void OnStart() override;

private:
    void LoadDialog();
    void SetBackground(const Text& path);
    void RevealContent();
    void ClearChamps();
    void PlaceChamp(Side& side, character::Item champ, const char* trigger);

    std::vector<const Dialogue*> Lines() const;
    Routine RunDialog();
    Routine PlayLine(Dialogue line);
    void ShowLine(const Dialogue& line);
    void EndLines();
    void OnBriefingComplete();
    Routine LeaveWhenForgotten();

    std::shared_ptr<const Chapter> currentChapter_;
    std::shared_ptr<const Stage> currentMission_;
    bool preGameDialog_ = true, wonMatch_ = true;
    std::function<void()> onDialogComplete_;
    /// The line on the screen; null before the first.
    const Dialogue* prompt_ = nullptr;
    bool promptShowing_ = false, lastDialogWasPlayer_ = false;
    bool tapped_ = false, typingComplete_ = false, skipped_ = false;
    /// Between `Show` and `Hide`.
    bool isUp_ = false;
    bool isComplete_ = false;
    std::optional<BackKeyBlock> backKeyBlock_;
    Running dialog_;
};

}
