/*
 * Dresses the champ in lent gear, shows its ability buttons, and has the bot feed balls until
 * enough returns and activations are counted or the attempts run out. Run starts WaitForInput,
 * which lends the gear and listens to the buttons; the first click then starts the practice, and
 * later ones add to the count. End stops the abilities, removes the listener and puts the champ's
 * own record back.
 */
#include "game/match/lesson/FueDrill5.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/CharacterModel.h"
#include "game/core/audio/AudioManager.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfo.h"
#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/lesson/AbilityButtons.h"
#include "game/match/players/CourtCharacter.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace fue {

namespace {

Ref<character::CharacterModel> ModelOf(const match::GameManager& scene) {
    auto champ = scene.playerView.As<match::CourtCharacter>();
    return champ ? champ->characterModel : nullptr;
}

Ref<match::GearAbilityUIManager> Buttons(const match::GameManager& scene) {
    return scene.gearAbilityUi.As<match::GearAbilityUIManager>();
}

}

// Without a match, a model or the gear buttons the common Init is left out, because the routines
// below use all three.
void FueDrill5::Init(const FueStepData& data) {
    if (game() && ModelOf(Scene()) && Buttons(Scene())) FueDrillCommon::Init(data);
}

void FueDrill5::Run() {
    if (!BeginRun()) return;
    // The present values are handed over as fallbacks, 4 by default.
    requiredAbilityActivations = Count("required_ability_activations", requiredAbilityActivations);
    requiredBallReturns = Count("required_ball_returns", requiredBallReturns);
    if (const std::string* text = Setting("progress_text"); text && !text->empty()) progressText = *text;
    if (requiredAbilityActivations > 0) ShowProgress();
    IsRunning = true;
    StartRoutine(WaitForInput());
}

Routine FueDrill5::WaitForInput() {
    SetVisible(FueReferences->blueBG, false);
    SetupGear();
    co_await Seconds(1);
    // The match can end during any wait, so it is looked up again after each one before it is
    // used.
    if (!game()) co_return;
    ShowDialog();
    ShowAbilityButtons();
    IsCompleted = false;
    // Without a button there would be no end.
    if (!HasAbilities()) co_return Continue();
    Buttons(Scene())->OnActiveAbilityButtonClicked.Add(this, &FueDrill5::OnActiveAbilityButtonClicked);
    match::GameInstance& match = *game();
    match.matchInProgress = match.serving = true; // abilities are for the time before a serve
    match.player->targetPosition = match.player->position;
    match.player->allowMovement = true;
}

void FueDrill5::OnActiveAbilityButtonClicked(Ref<match::GearAbilityUIButton>, const std::string&) {
    ++abilitiesActivated;
    ShowProgress();
    botHit = true;
    AudioManager::Instance()->PlaySfxType(activityBtnAudioClip, false);
    // practice_ is set while StartPractice lives, so further clicks don't start a second feeder
    // beside the first.
    if (!practice_) StartRoutine(practice_, StartPractice());
}

Routine FueDrill5::StartPractice() {
    co_await Seconds(1);
    // The drill may have moved on during the second's pause; feeding balls then would disturb what
    // follows.
    if (!IsRunning || !game()) co_return;
    botHit = game()->matchInProgress = true;
    StartRoutine(SendBotHits(0.5));
    // Both counts must be reached: with 4 of each required, 6 returns and 3 activations aren't
    // enough, and the feeding goes on.
    co_await Until([this] { return IsGoalMet() || IsOutOfAttempts(); });
    botHit = false;
    FueReferences->ShowSkipTutorial(false);
    // When the attempts have run out short of the goal, the step moves on without the check mark.
    if (!IsGoalMet()) co_return Continue();
    ShowCompleted(WhileAlive(this, [this] { Continue(); }));
    co_await Until([] { return false; }); // another tap on a button begins nothing new
}

void FueDrill5::ShowProgress() {
    // The shown counts are capped at what is required, so a fifth return of four still reads 4/4,
    // while ballsReturned itself goes on counting.
    FueDrillCommon::ShowProgress(Fill(progressText, std::min(ballsReturned, requiredBallReturns), requiredBallReturns,
                                      std::min(abilitiesActivated, requiredAbilityActivations),
                                      requiredAbilityActivations));
}

void FueDrill5::End() {
    FueReferences->progressMessage->SetActive(false);
    if (auto buttons = Buttons(Scene())) {
        buttons->StopAbilityQueue();
        for (const auto& button : buttons->abilityButtons) // their time won't run out on buttons that are hidden
            if (button && button->IsActive())
                buttons->OnAbilityDurationEnd(button->StatsAffected(), button->Target(), *button->GearAbilities);
        buttons->OnActiveAbilityButtonClicked.Remove(this, &FueDrill5::OnActiveAbilityButtonClicked);
        buttons->DisableUninitializedButtons(true);
    }
    // The record is null when SetupGear lent nothing, and the champ then stays as he is. The
    // exchange empties the field, so he is dressed back only once.
    if (ownRecord_ && game()) Wear(std::exchange(ownRecord_, nullptr));
    FueDrillCommon::End();
}

// ---- what the champ wears

void FueDrill5::SetupGear() {
    // Returns before ownRecord_ is set, so that End has nothing to put back.
    if (StepData.CustomData.empty()) return CustomLogger::LogError(Name, "No gear data in custom data found");
    ownRecord_ = game()->player->characterConfig;
    if (!ownRecord_) return;
    std::vector<character::MicroGearModel> lent;
    for (const auto& settings : StepData.CustomData)
        for (const char* slot : {"Headwear", "Outfit", "Feet", "Racket"}) {
            // A slot that the settings don't name, or whose name finds no gear, is left out; the
            // other slots are still lent.
            const std::string* name = settings.Find(slot);
            auto item = name ? gear::GearModelInfo::Instance()->FindGear(*name) : nullptr;
            if (item)
                lent.push_back({.templateName = *name,
                                .grade = 1,
                                .gearId = *name,
                                .setId = item->SetId,
                                .gearSlot = slot,
                                .rarity = "COMMON",
                                .playStyle = item->GetPlaystyle()});
        }
    character::Item copy = ownRecord_->Clone();
    copy->useBotGear = true;
    copy->SetGameplayGear(std::move(lent));
    Wear(copy);
}

// Serves both lending and giving back. The match's player, the abilities and the visible model
// change together here, or he would look one way and play another. The manager and the model may
// be missing, and are then passed over.
void FueDrill5::Wear(const character::Item& champ) {
    game()->player->SetChamp(champ);
    if (auto abilities = *gear::GearAbilityManager::Instance) {
        abilities->InitializeGearAbilities(champ, true, false, false, false);
        abilities->Initialized = true;
    }
    if (auto model = ModelOf(Scene())) model->UpdateGear(champ, true, false);
}

}
