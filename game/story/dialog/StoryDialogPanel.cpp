/*
 * Plays a talk between the player's champ and the stage's opponent line by line, then leads into
 * the mission brief or back to the match. SetViewMode has to come before Show, which looks up the
 * stage and calls LoadDialog to start RunDialog. That routine waits in PlayLine on flags set from
 * outside: typingComplete_ by the text typing, tapped_ by a tap. The last line and Skip both end
 * in EndLines, and OnBriefingComplete finally runs the callback. dialog_ holds the running
 * routine, which Hide stops.
 */
#include "game/story/dialog/StoryDialogPanel.h"

#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/core/audio/AudioManager.h"
#include "game/story/FirstVisit.h"
#include "game/story/StoryMissionService.h"
#include "game/story/StoryOpponent.h"
#include "game/story/bi/StoryBi.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/SortingOrder.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace story {

using character::CharacterDataHandler;

namespace {

/// After so long the lines begin without a champ who is still loading.
constexpr double SecondsOfPatience = 3;

const StoryBiData& BiData() { return *StoryMissionService::Instance()->GetStoryBiData(); }

void PlayScrollSound() { AudioManager::Instance()->PlaySFX("Character_Scroll"); }

Ref<character::CharacterModel> ModelOf(const StoryDialogPanel::Side& side) {
    return side.champ ? side.champ->View : nullptr;
}

StoryPlace SamplePlace() {
    auto chapter = std::make_shared<Chapter>();
    Stage& stage = chapter->Stages.emplace_back();
    stage.Name = "Sample stage";
    stage.GameConfig.GameDataOverride.GameSpecificParams.OpponentModel.UserName = "Sample opponent";
    stage.PreMatchDialogues = {{.DialogueText = "Ready to lose?"}, {.DialogueText = "Just serve.", .IsSelf = true}};
    // The stage pointer shares ownership of the whole chapter, so the stage stays valid for as
    // long as either pointer is held.
    return {.chapter = chapter, .stage = {chapter, &stage}};
}

}

void StoryDialogPanel::OnCreated() {
    Panel::OnCreated();
    contentBlocker->alpha = 1;
}

void StoryDialogPanel::OnStart() {
    Panel::OnStart();
    if (debug) PanelManager::ShowPanel(type, false);
}

void StoryDialogPanel::SetViewMode(bool isPreGameDialog, bool wonMatch, std::function<void()> onDialogComplete) {
    preGameDialog_ = isPreGameDialog;
    wonMatch_ = wonMatch;
    onDialogComplete_ = std::move(onDialogComplete);
}

void StoryDialogPanel::Show() {
    // A second Show while the panel is up does nothing, so it can't start the talk over.
    if (std::exchange(isUp_, true)) return;
    UiManager::SetUiPage(UiPage::StoryMissionBrief);
    // After a match it has to cover that one's displays.
    Get<Canvas>()->sortingOrder = preGameDialog_ ? SortingOrder::Screen : SortingOrder::Overlay;
    missionBrief->Hide(true);
    Panel::Show();
    Owner().SetActive(true);
    StoryPlace place = debug ? SamplePlace() : StoryMissionService::Instance()->Place();
    // With no current place an empty chapter and stage stand in. The code below can then read both
    // without null checks, and finds no lines to play.
    currentChapter_ = place ? place.chapter : std::make_shared<Chapter>();
    currentMission_ = place ? place.stage : std::make_shared<Stage>();
    LoadDialog();
}

void StoryDialogPanel::Hide() {
    if (!std::exchange(isUp_, false)) return;
    dialog_.Stop();
    Tween::Kill(tapToContinue);
    backKeyBlock_.reset();
    Panel::Hide();
}

void StoryDialogPanel::LoadDialog() {
    SetBackground(currentChapter_->UiConfig.DialogBgUrl);
    bool mayGoBack = preGameDialog_ && !FirstVisit::IsOn();
    // After a match and on a first visit the back key is blocked for as long as this object
    // exists. OnBriefingComplete and Hide both release it.
    if (!mayGoBack) backKeyBlock_.emplace();
    // After a match the champs are kept, so that PlaceChamp can go on with those already standing.
    if (preGameDialog_) ClearChamps();
    // Undoes the zero scale that OnBriefingComplete leaves on both champs.
    for (Side* side : {&left, &right}) side->window->container->transform.SetLocalScale(1);
    skipped_ = isComplete_ = promptShowing_ = false;
    prompt_ = nullptr;
    dialogAnimator->Rebind();
    SetVisible(backButton, mayGoBack);
    textTyping->OnTypingComplete = WhileAlive(this, [this] { typingComplete_ = true; });
    StartRoutine(dialog_, RunDialog());
    LoadingScreen::HideGenericLoading();
}

// ---- background and champs

void StoryDialogPanel::SetBackground(const Text& path) {
    background->Show(path, WhileAlive(this, &StoryDialogPanel::RevealContent));
}

void StoryDialogPanel::RevealContent() {
    // Each line sets a background too, so this is often reached with the cover already gone.
    if (contentBlocker->alpha == 0) return;
    Tween::Kill(contentBlocker);
    Tween::Fade(contentBlocker, 0, 0.25);
}

void StoryDialogPanel::ClearChamps() {
    for (const auto& window : {left.window, right.window, missionBrief->opponentHolder}) window->Clear();
    left.champ = right.champ = nullptr;
}

/// One who is still there from the last dialog goes on.
void StoryDialogPanel::PlaceChamp(Side& side, character::Item champ, const char* trigger) {
    auto stand = [this, &side, trigger](const character::SpawnedChamp& spawned) {
        side.champ = spawned;
        // Cleared even when nothing was spawned, so a failed load doesn't hold up RunDialog for
        // its full patience.
        side.isLoading = false;
        if (!spawned) return;
        side.window->Take(spawned);
        spawned->View->animator->controller = characterAnimatorController;
        spawned->View->animator->speed = 1;
        Trigger(spawned->View->animator, trigger);
        // The brief shows the same model as the dialog, not a second one.
        if (&side == &right) missionBrief->SetOpponentModel(spawned);
    };
    side.window->container->transform.SetLocalPosition(Vec3(0));
    if (ModelOf(side)) return stand(side.champ);
    side.isLoading = true;
    side.window->Spawn(characterSpawner, std::move(champ), WhileAlive(this, stand));
}

// ---- the lines

std::vector<const Dialogue*> StoryDialogPanel::Lines() const {
    // The pointers lead into currentMission_ and are good only while that stage is held. After a
    // match a line typed "win" becomes "WIN" and is kept only if the match was won; other types
    // are dropped.
    std::vector<const Dialogue*> lines;
    for (const Dialogue& line :
         preGameDialog_ ? currentMission_->PreMatchDialogues : currentMission_->PostMatchDialogues)
        if (preGameDialog_ || ToUpper(line.DialogueType.Str()) == (wonMatch_ ? "WIN" : "LOSS")) lines.push_back(&line);
    return lines;
}

Routine StoryDialogPanel::RunDialog() {
    SetVisible(skipButton, true);
    // Before the champs, since the player may skip while they load.
    missionBrief->Initialize(currentMission_, nullptr,
                             WhileAlive(this, [this](const Stage&) { OnBriefingComplete(); }));
    PlaceChamp(left, *CharacterDataHandler::SelectedCharacter, "DialogPlayer");
    // Both champs come after the brief's Initialize, which sets its model to null. A champ who
    // still stands is handed over at once and would be lost again in the other order.
    PlaceChamp(right, StoryOpponent(*currentMission_).champ, "DialogOpponent");
    double latest = Time().GameTime() + SecondsOfPatience;
    // When the patience runs out the lines start anyway. A champ who loads later is still placed
    // by his callback.
    co_await Until([this, latest] { return (!left.isLoading && !right.isLoading) || Time().GameTime() >= latest; });

    for (const Dialogue* line : Lines()) {
        prompt_ = line;
        StoryBi(StoryBi::StoryView).SendDialogViewBi(BiData(), *line);
        SetBackground(currentMission_->UiConfig.BgDisplayImage);
        co_await PlayLine(*line);
        StoryBi(StoryBi::StoryView).SendDialogClickBi(BiData(), *line, "continue");
    }
    EndLines();
}

// The line is taken by value, so the routine keeps its own copy through all its waits.
Routine StoryDialogPanel::PlayLine(Dialogue line) {
    // The first line always counts as a new speaker. With the player, the player and then the
    // opponent talking, the old prompt is hidden first only before the third line.
    bool isNewSpeaker = !promptShowing_ || lastDialogWasPlayer_ != line.IsSelf;
    dialogAnimator->SetBool(AnimateCharacter, isNewSpeaker);
    if (promptShowing_ && isNewSpeaker) {
        dialogAnimator->SetTrigger(HideDialog);
        PlayScrollSound();
        co_await Seconds(0.5);
    }
    dialogAnimator->SetTrigger(ShowDialog);
    PlayScrollSound();
    promptShowing_ = true;
    lastDialogWasPlayer_ = line.IsSelf;
    Tween::Kill(tapToContinue);
    tapToContinue->alpha = 0;
    ShowLine(line);

    co_await EndOfFrame();
    ForceRebuild(Ref<Component>(dialogRect));
    co_await Seconds(0.65);
    if (auto speaker = ModelOf(line.IsSelf ? left : right)) Trigger(speaker->animator, "Talk");
    textTyping->typing = true;
    co_await Until([this] { return typingComplete_; });

    // Forgets taps made while the text was still typing, so that they don't carry the player past
    // a line he hasn't read.
    tapped_ = false;
    Tween::Fade(tapToContinue, 1, 1).BackAndForth();
    co_await Until([this] { return tapped_; });
}

void StoryDialogPanel::ShowLine(const Dialogue& line) {
    Side& speaker = line.IsSelf ? left : right;
    // The speaker moves to x 0, while the listener goes to 1 on the left or -1 on the right.
    Tween::MoveLocalX(left.window->container, line.IsSelf ? 0 : 1, 0.25);
    Tween::MoveLocalX(right.window->container, line.IsSelf ? -1 : 0, 0.25);
    for (Side* side : {&left, &right}) {
        SetVisible(side->arrow, side == &speaker);
        SetVisible(side->header, side == &speaker);
        side->title->text = line.IsSelf ? StoryBi::PlayerChamp : currentMission_->Params().OpponentModel.UserName.Str();
    }
    dialogText->text = line.DialogueText.Str();
    textTyping->ResetTyping();
    // Has to be cleared for each line, or PlayLine would take the last line's completion for this
    // one's.
    typingComplete_ = false;
    // The champ may still be loading or may have failed to load. The line then plays without a
    // face.
    if (auto model = ModelOf(speaker))
        model->SetFace(line.Expression.IsEmpty() ? model->GetDefaultFaceExpression() : line.Expression.Str());
}

void StoryDialogPanel::EndLines() {
    // From here on Tapped has no effect and Skip returns at once.
    skipped_ = true;
    promptShowing_ = false;
    if (prompt_) dialogAnimator->SetTrigger(HideDialog);
    SetVisible(skipButton, false);
    // A skip may come before the background has loaded, and the cover must not stay over the
    // brief.
    RevealContent();
    preGameDialog_ ? missionBrief->Show(0.5f) : OnBriefingComplete();
}

void StoryDialogPanel::Skip() {
    if (!isUp_ || skipped_) return;
    // Stopped first, since RunDialog would otherwise play on and reach EndLines a second time.
    dialog_.Stop();
    dialogAnimator->SetBool(AnimateCharacter, true);
    if (prompt_) StoryBi(StoryBi::StoryView).SendDialogClickBi(BiData(), *prompt_, "skip");
    EndLines();
}

// ---- the ways out

bool StoryDialogPanel::OnDeviceBack() {
    GoBack();
    return true;
}

void StoryDialogPanel::GoBack() {
    // Once the briefing is complete there is no way back, even if the device's key is pressed.
    if (!isUp_ || isComplete_) return;
    PanelManager::PrevPanel();
    missionBrief->Hide(true);
}

void StoryDialogPanel::OnBriefingComplete() {
    isComplete_ = true;
    backKeyBlock_.reset();
    SetVisible(backButton, false);
    // Shrunk instead of cleared, so that the models are still there for the dialog after the
    // match.
    for (Side* side : {&left, &right}) side->window->container->transform.SetLocalScale(0);
    if (!preGameDialog_) {
        PanelManager::HidePanel(type, true, false);
    } else {
        if (character::Item champ = StoryOpponent(*currentMission_, true).champ) {
            CharacterDataHandler::OpponentCharacterSelected(champ);
            character::CharacterRenderer::RenderCharacter(champ, true);
        }
        StartRoutine(dialog_, LeaveWhenForgotten());
    }
    // The member is emptied before the call, so the callback runs once at most, and a new one set
    // from inside it is not wiped.
    if (auto done = std::exchange(onDialogComplete_, nullptr)) done();
}

/// The way into the match hides it. One that ends earlier, in the lobby, only clears the stack.
Routine StoryDialogPanel::LeaveWhenForgotten() {
    co_await Until([this] { return std::ranges::count(PanelManager::Instance->panelStack, type) == 0; });
    SetActive(false);
}

}
