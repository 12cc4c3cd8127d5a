/*
 * Drives the guided steps of a new player. Static data fills the name lists and step data,
 * InitStepData turns them and the saved progress into linear and contextual steps, and step
 * objects then register under those names. OnFrame, once Init has given the callbacks, works
 * through the linear steps by linearIndex_ and otherwise picks a contextual one. A started step
 * reports back through its events: initialized, run completed, end. Their handlers save the
 * progress and move current_ on, so a call into a step may change the lists and current_ under the
 * running code.
 */
#include "game/fue/FueManager.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "game/authentication/UserService.h"
#include "game/common/logging/CustomLogger.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/configuration/GameConstants.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/startup/StartupHooks.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/wallet_and_xp/XP.h"

namespace fue {

using gameContent::KeyValuePairData;
using wallet_and_xp::XP;

namespace {

constexpr const char* Tag = "FueManager";

void Log(const std::string& line) { CustomLogger::Log(Tag, line); }

/// None when the server has no such table for this player, or one that can't be read.
template <class T>
std::optional<T> ReadTable(const KeyValuePairData& data, const char* key, const char* name) {
    const std::string* text = data.Require(data.FindExact(EconomyTest::KeyOf(key)), Tag,
                                           Fill("Error while fetching {0} cms config data", name));
    std::optional<T> table;
    if (text) Guarded(Tag, [&] { table = FromStored<T>(*text); });
    return table;
}

std::vector<std::string> ReadNames(const KeyValuePairData& data, const char* key, const char* name,
                                   const char* remoteKey) {
    // A table that is there but empty counts as an answer: the remote setting is asked only when
    // the table is missing or unreadable.
    if (auto names = ReadTable<std::vector<std::string>>(data, key, name)) return *names;
    return SplitNonEmpty(GameServices::RemoteConfig().GetString(remoteKey), ",");
}

void OnStaticData(gameContent::StaticDataTypes type, gameContent::DataOrigin) {
    if (type != gameContent::StaticDataTypes::REMOTE_CONFIG_KEY_VALUE_PAIRS) return;
    const KeyValuePairData& pairs = gameContent::StaticDataUseCase::Instance()->keyValuePairs;
    FueManager::Instance()->SetFueContextualData(pairs);
    FueManager::Instance()->SetFueGamePlayData(pairs);
    FueManager::Instance()->SetFueStepData(pairs);
}

}

// ---- the lists

void FueManager::Register() {
    gameContent::CachedCategory::OnLoaded->Add(&OnStaticData);
    // The app may be starting for the second time in this process, with another player.
    splash::StartupHooks::InitFueStepData->Add(+[] {
        // StartOver comes first, because InitStepData returns at once while areListsBuilt_ is
        // still set.
        Instance()->StartOver();
        Instance()->InitStepData();
    });
    authentication::UserService::OnUserChanged->Add(+[](const std::string&) { Instance()->ForgetUser(); });
}

void FueManager::SetFueContextualData(const KeyValuePairData& data) {
    contextualNames_ = ReadNames(data, "ftue_contextual", "contextual", RemoteConfig::FUE_CONTEXTUAL);
}

void FueManager::SetFueGamePlayData(const KeyValuePairData& data) {
    gameplayNames_ = ReadNames(data, "ftue_gameplay", "gameplay", RemoteConfig::FUE_GAMEPLAY);
}

void FueManager::SetFueStepData(const KeyValuePairData& data) {
    // This replaces the old data even when the server has none, and with it the pointers that
    // GetStepData gave out. If the remote setting gives nothing either, no step can be added.
    stepDataConfig_ =
        ReadTable<FueStepDataConfig>(data, "ftue_step_data", data.KeyValuePairs.empty() ? "stepdata" : "step data");
    if (stepDataConfig_) return;
    Guarded(Tag, [&] {
        stepDataConfig_ =
            GameServices::RemoteConfig().GetData<std::optional<FueStepDataConfig>>(RemoteConfig::FUE_STEP_DATA);
    });
}

void FueManager::InitStepData() {
    // Nothing is built when the lists exist, the stored flag is off or, below, the remote setting
    // disables the lessons. In the last two cases areListsBuilt_ stays false, and RegisterStep
    // turns each step away.
    if (areListsBuilt_ || !ReaderWriter::GetBool(Constant::SHOULD_SHOW_FUE)) return;
    progress_ = {};
    Guarded(Tag, [&] { progress_ = ReaderWriter::GetData<FueSaveData>(Constant::FUE_SAVE_DATA_KEY); });
    if (!GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED)) return;
    // A save without items loses its other fields too, so a stored AllStepsCompleted with no step
    // behind it can't end the lessons.
    if (progress_.Items.Size() == 0) progress_ = {};
    FueFlowCompleted = progress_.AllStepsCompleted;
    areListsBuilt_ = true;

    auto skip = [&](const std::string& name, const char* reason) {
        progress_.SetStepProgress(name, true);
        Log("Skipping " + name + " because user " + reason);
    };
    for (const std::string& delivered : gameplayNames_) {
        const std::string& name = gameplay_.emplace_back(Trim(delivered));
        AddFueStep(name, false);
        if (XP::Level() > 1) skip(name, "is already past level 1");
    }
    for (const std::string& delivered : contextualNames_) {
        std::string name = Trim(delivered);
        AddFueStep(name, true);
        if (IsAlreadyCompleted(name)) skip(name, "has crossed required level");
    }
    // Steps that are no longer delivered mustn't hold up the end.
    for (auto& [name, item] : progress_.Items)
        if (!dataByName_.Find(name)) item.IsCompleted = true;
    Save();
    if (!linear_.empty()) linearIndex_ = 0;
}

void FueManager::AddFueStep(const std::string& name, bool isContextual) {
    const FueStepData* data = GetStepData(name);
    if (!data) return CustomLogger::LogError(Tag, "Could not find fue step data for " + name + ". Ignoring this step.");
    Log("Assigning step data for " + name);
    (isContextual ? contextual_ : linear_).push_back(name);
    // A copy, because stepDataConfig_ may be replaced while the lesson goes on.
    dataByName_[name] = *data;
    if (!progress_.Items.Find(name)) progress_.SetStepData(name, false, isContextual);
}

bool FueManager::IsAlreadyCompleted(const std::string& name) const {
    if (progress_.IsStepCompleted(name)) return true;
    const FueStepData* data = GetStepData(name);
    if (!data || data->CompletionRequirements.empty() || !XP::Instance()->Get()) return false;
    // Only the first requirement counts. With an account_level of 3, a player at level 4 is past
    // the step and one at level 3 isn't.
    const int32_t* level = data->CompletionRequirements.front().Find("account_level");
    return level && XP::Level() > *level;
}

void FueManager::Init(Callbacks callbacks) {
    callbacks_ = std::move(callbacks);
    isInitialized_ = true;
}

// Goes back to the first linear step but leaves progress_ and the registered steps alone, so
// RunLinearPhase passes over those already completed.
void FueManager::BeginLesson(Callbacks callbacks) {
    Init(std::move(callbacks));
    current_ = next_ = nullptr;
    if (!linear_.empty()) linearIndex_ = 0;
}

// Resets the memory only; what is stored stays until ForgetUser deletes it or Save writes over it.
void FueManager::StartOver() {
    // Loops over a copy, since UnregisterStep erases from registered_.
    for (const auto& step : std::vector(registered_))
        if (step) UnregisterStep(*step);
    FueFlowCompleted = FueTutorialCompleted = areListsBuilt_ = isInitialized_ = false;
    progress_ = {};
    linear_ = contextual_ = gameplay_ = {};
    dataByName_ = {};
    current_ = next_ = nullptr;
    linearIndex_ = -1;
    callbacks_ = {};
}

void FueManager::ForgetUser() {
    // With "FUEMatchCompleted" gone, Utility::IsFueMatchCompleted answers false for the next
    // player.
    constexpr std::string_view learnt[] = {Constant::FUE_SAVE_DATA_KEY,
                                           Constant::FUE_VIEW_NUMBER,
                                           Constant::FUE_QUEST_FINGER_TAP_SEEN,
                                           Constant::FUE_QUEST_CLAIM_FINGER_TAP_SEEN,
                                           Constant::FUE_GEAR_CLOSE_FINGER_TAP_SEEN,
                                           "FUEMatchCompleted"};
    StartOver();
    for (std::string_view key : learnt) ReaderWriter::DeleteData(key);
    for (const char* lessons : {battle::GameConstants::TUT_VIEW_COUNT_KEY, battle::GameConstants::TUT_COMPLETE_KEY})
        ReaderWriter::DeleteAllThatBeginWith(lessons);
}

void FueManager::Save() const { ReaderWriter::SaveData(Constant::FUE_SAVE_DATA_KEY, progress_); }

// ---- what steps ask for

void FueManager::RegisterStep(Ref<IFueStep> step) {
    Log("Registering step " + step->Name);
    // Steps that come before InitStepData aren't kept; they must register again afterwards.
    if (!areListsBuilt_) return;
    if (FindRegistered(step->Name)) return Log("Fue step " + step->Name + " already registered. Ignoring.");
    step->OnFueAction.Add(this, &FueManager::OnStepAction);
    step->OnFueStepInitialized.Add(this, &FueManager::OnStepInitialized);
    step->OnFueStepRunCompleted.Add(this, &FueManager::OnStepRunCompleted);
    step->OnFueStepEnd.Add(this, &FueManager::OnStepEnd);
    // A step finished in an earlier session arrives as completed, so OnFrame passes over it
    // instead of starting it.
    step->IsCompleted = progress_.IsStepCompleted(step->Name);
    registered_.push_back(step);
}

void FueManager::UnregisterStep(IFueStep& step) {
    Log("Unregistering step " + step.Name);
    if (!FindRegistered(step.Name)) return;
    if (step.IsRunning) {
        step.IsInitialized = step.IsRunning = false;
        current_ = nullptr;
        CustomLogger::LogWarning(Tag, "Unregistering step " + step.Name + " while it is running!");
    }
    step.OnFueAction.Remove(this, &FueManager::OnStepAction);
    step.OnFueStepInitialized.Remove(this, &FueManager::OnStepInitialized);
    step.OnFueStepRunCompleted.Remove(this, &FueManager::OnStepRunCompleted);
    step.OnFueStepEnd.Remove(this, &FueManager::OnStepEnd);
    // By address: a second object of the same name, which RegisterStep refused, passes the check
    // above but mustn't remove the first.
    std::erase_if(registered_, [&](const auto& other) { return other.Get() == &step; });
}

void FueManager::MarkStepCompleted(const std::string& name) {
    if (progress_.Items.Find(name)) KeepCompleted(name);
}

void FueManager::MarkStepCompleted(const IFueStep& step) { KeepCompleted(step.Name); }

/// Also when the app is killed in the next moment.
void FueManager::KeepCompleted(const std::string& name) {
    progress_.SetStepProgress(name, true);
    Save();
    Device::Current->Save();
}

void FueManager::SkipGameplayFue() {
    // In lesson order, because each OnStepEnd makes the next step the current one. With A current
    // and B after it, A ends, B becomes current and is ended in the next turn.
    for (const std::string& name : Names(gameplay_)) {
        Ref<IFueStep> step = GetFueStepByName(name);
        if (!step || progress_.IsStepCompleted(name)) continue;
        if (step->IsRunning) step->OnFueStepEnd(*step);
        MarkStepCompleted(name);
        // Listeners of the end event may have destroyed the step.
        if (!step) continue;
        step->IsCompleted = true;
        // If the step was running as the current one, its event has already moved current_ on, and
        // this call just logs a warning. A current step that hadn't begun moves the lesson on
        // here.
        OnStepEnd(*step);
    }
}

// ---- questions

bool FueManager::IsAnyFueStepRunning() const {
    return std::ranges::any_of(registered_, [](const auto& step) { return step && step->IsRunning; });
}

bool FueManager::IsStepRunning(const std::string& name) const {
    Ref<IFueStep> step = GetFueStepByName(name);
    return step && step->IsRunning;
}

// Ignores case, unlike GetFueStepByName, so "Map" can't register beside "map".
Ref<IFueStep> FueManager::FindRegistered(const std::string& name) const {
    for (const auto& step : registered_)
        if (step && EqualsIgnoreCase(step->Name, name)) return step;
    return nullptr;
}

Ref<IFueStep> FueManager::GetFueStepByName(const std::string& name) const {
    for (const auto& step : registered_)
        if (step && step->Name == name) return step;
    return nullptr;
}

const FueStepData* FueManager::GetStepData(const std::string& name) const {
    if (!stepDataConfig_) return nullptr;
    for (const FueStepData& data : stepDataConfig_->FueSteps)
        if (EqualsIgnoreCase(data.Name, name)) return &data;
    return nullptr;
}

// An empty list counts as done, so a player without contextual steps can finish.
bool FueManager::AreDone(const Names& names) const {
    return std::ranges::all_of(names, [this](const auto& name) { return IsFueStepCompleted(name); });
}

bool FueManager::IsValidFueStep(const std::string& name) const { return dataByName_.Find(name); }

bool FueManager::IsUserSignUpBeforeFue() const {
    const std::string line = "fue_user_signup Trigger Value ";
    const FueStepData* data = GetStepData("fue_user_signup");
    bool isBefore = data && std::ranges::any_of(data->CustomData, [&](const auto& settings) {
                        const std::string* trigger = settings.Find("trigger_condition");
                        if (trigger) Log(line + *trigger);
                        return trigger && *trigger == "login_before_fue";
                    });
    Log(line + (isBefore ? "is true" : "is false"));
    return isBefore;
}

int32_t FueManager::GetViewNumber() { return ReaderWriter::GetInt(Constant::FUE_VIEW_NUMBER); }

void FueManager::IncreaseFueNumber() { ReaderWriter::SetInt(Constant::FUE_VIEW_NUMBER, GetViewNumber() + 1); }

// ---- running. Inside any call a step may end, register others or be destroyed.

void FueManager::OnFrame() {
    std::erase_if(registered_, [](const auto& step) { return !step; });
    if (!isInitialized_) return;
    // Whatever the last name was, and also when the player needs no lesson.
    if (FueFlowCompleted || !HasLinearStepsLeft()) TellTutorialCompleted();
    // With nothing registered the linear phase must wait, since it passes over each step it can't
    // find.
    if (FueFlowCompleted || registered_.empty()) return;
    if (HasLinearStepsLeft()) RunLinearPhase();
    // Reached also when the linear phase found no registered step, so a contextual one may run in
    // between.
    if (!current_) return RunContextualPhase();
    if (!current_->IsCompleted && !current_->IsRunning && !current_->IsInitialized) StartStep(*current_);
}

void FueManager::LookUpLinearSteps() {
    current_ = FindRegistered(linear_[linearIndex_]);
    next_ = linearIndex_ + 1 < std::ssize(linear_) ? FindRegistered(linear_[linearIndex_ + 1]) : nullptr;
}

void FueManager::GoToNextLinearStep() {
    LookUpLinearSteps();
    // The callback is copied, since it may call BeginLesson and so replace callbacks_ while it
    // runs.
    if (auto tell = callbacks_.nextStep) tell(linearIndex_);
}

void FueManager::RunLinearPhase() {
    if (!current_) LookUpLinearSteps();
    if (current_ && !current_->IsCompleted) return;
    // Reached with a completed step or with none. A step that isn't registered is passed over, one
    // in each frame: with {A, B} and only B registered, the first frame moves to index 1 and the
    // next finds B.
    ++linearIndex_;
    if (!current_) return;
    if (HasLinearStepsLeft()) return GoToNextLinearStep();
    CheckTutorialCompleted();
    TellTutorialCompleted();
    current_ = next_ = nullptr;
}

void FueManager::RunContextualPhase() {
    // Counted by index, because a started step may change contextual_. The first step in the list
    // that gets initialized keeps current_; the others wait their turn.
    for (size_t place = 0; place < contextual_.size(); ++place) {
        Ref<IFueStep> step = GetFueStepByName(contextual_[place]);
        if (!step) continue;
        // Set before StartStep, because OnStepInitialized and OnStepEnd may read it while Init
        // still runs.
        current_ = step;
        next_ = nullptr;
        if (step->IsCompleted) {
            UnregisterStep(*step); // or this would be checked in each frame
            if (CheckTutorialCompleted()) return;
        } else if (step->IsRunning) {
            return;
        } else if (!step->IsInitialized) {
            StartStep(*step);
            if (step && step->IsInitialized) return;
        }
    }
    current_ = nullptr;
}

void FueManager::StartStep(IFueStep& step) {
    progress_.CurrentStep = step.Name;
    if (const FueStepData* data = dataByName_.Find(step.Name)) return step.Init(*data);
    // FindRegistered ignores case, so a miss is followed by a search that does the same: "Intro"
    // finds the data of "intro".
    for (const auto& [name, data] : dataByName_)
        if (EqualsIgnoreCase(name, step.Name)) return step.Init(data);
}

bool FueManager::CheckTutorialCompleted() {
    FueTutorialCompleted = !HasLesson();
    // The tutorial may be over while contextual steps are still open; the whole flow needs both,
    // and only then is the progress saved here.
    FueFlowCompleted = FueTutorialCompleted && AreDone(contextual_);
    progress_.CurrentStep.clear();
    progress_.AllStepsCompleted = FueFlowCompleted;
    if (FueFlowCompleted) {
        Save();
        Log("*** Fue flow completed ***");
    }
    if (FueTutorialCompleted) ReaderWriter::SetBool(Constant::FUE_TUTORIAL_COMPLETE, true);
    return FueFlowCompleted;
}

void FueManager::TellTutorialCompleted() {
    // Taking the callback out first makes it run once for each Init, though OnFrame comes here
    // again and again, and keeps a new one that the callback itself may set through BeginLesson.
    if (auto tell = std::exchange(callbacks_.tutorialCompleted, nullptr)) tell();
}

void FueManager::OnStepInitialized(IFueStep& step) {
    IncreaseFueNumber();
    Log(step.Name + " initialized");
    progress_.CurrentStep = current_ ? current_->Name : "";
    Save();
    // Last, because Run may end or destroy the step at once.
    step.Run();
}

void FueManager::OnStepRunCompleted(IFueStep& step) {
    Log(step.Name + " run completed");
    // Cleared before End, or UnregisterStep would take the step for an interrupted one, warn and
    // clear current_.
    step.IsRunning = false;
    MarkStepCompleted(step);
    step.End();
}

void FueManager::OnStepAction(bool correct) {
    Log(Fill("Fue action completed for {0}. Action: {1}, {2}", current_ ? current_->Name : "", correct, linearIndex_));
    if (auto tell = callbacks_.actionCompleted) tell(correct, linearIndex_);
}

void FueManager::OnStepEnd(IFueStep& step) {
    // A step that isn't current must not move linearIndex_; this also catches a second end of the
    // same step, as in SkipGameplayFue.
    if (!current_ || current_->Name != step.Name)
        return CustomLogger::LogWarning(Tag, "Step ended but not current step, skipping. step=" + step.Name +
                                                 ", currentStep=" + (current_ ? current_->StepData.Name : ""));
    Log(step.Name + " step ended");
    UnregisterStep(step);
    ++linearIndex_;
    if (HasLinearStepsLeft()) return GoToNextLinearStep();
    TellTutorialCompleted();
    current_ = nullptr;
    CheckTutorialCompleted();
}

}
