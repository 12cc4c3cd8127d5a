#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/common/lifetime/ComponentSingleton.h"
#include "game/fue/FueSaveData.h"
#include "game/fue/IFueStep.h"

namespace gameContent {
struct KeyValuePairData;
}

namespace fue {

/// Runs a new player's guided steps, one at a time, and remembers which he has done. The linear ones are those of the
/// tutorial match and follow each other; the contextual ones wait in the lobby for their moment.
class FueManager : public PersistentComponentSingleton<FueManager> {
public:
    struct Callbacks {
        std::function<void()> tutorialCompleted = nullptr, tutorialSkipped = nullptr;
        /// With the new linear index.
        std::function<void(int)> nextStep = nullptr;
        /// Whether it was right, and the linear index.
        std::function<void(bool, int)> actionCompleted = nullptr;
    };

    /// Every listed step is completed; every linear one.
    bool FueFlowCompleted = false, FueTutorialCompleted = false;

    /// Joins the start-up.
    static void Register();

    // From the server's tables, else from the remote settings.
    void SetFueContextualData(const gameContent::KeyValuePairData& data);
    void SetFueGamePlayData(const gameContent::KeyValuePairData& data);
    void SetFueStepData(const gameContent::KeyValuePairData& data);

    /// Builds the lists, once, and only for a new player while the steps are switched on. Until then none can register.
    void InitStepData();
    /// Nothing runs before it.
    void Init(Callbacks callbacks);
    bool IsInitialized() const { return isInitialized_; }
    /// The same for a match whose steps are about to register: the linear ones are looked for from the first on.
    void BeginLesson(Callbacks callbacks);
    /// Some linear step is still to be done.
    bool HasLesson() const { return !AreDone(linear_); }
    /// As at the app's first start, but for what the server has delivered.
    void StartOver();
    /// Whoever plays now has learnt nothing yet.
    void ForgetUser();

    // For the steps.

    void RegisterStep(Ref<IFueStep> step);
    void UnregisterStep(IFueStep& step);
    /// Nothing for a name without an entry.
    void MarkStepCompleted(const std::string& name);
    void MarkStepCompleted(const IFueStep& step);
    void SetCurrentStepAsNull() { current_ = nullptr; }
    void SkipGameplayFue();

    // Names are compared exactly, but for `GetStepData`.

    bool IsFueStepCompleted(const std::string& name) const { return progress_.IsStepCompleted(name); }
    /// It is listed, and not completed.
    bool IsStillToCome(const std::string& name) const { return IsValidFueStep(name) && !IsFueStepCompleted(name); }
    bool IsAnyFueStepRunning() const;
    bool IsStepRunning(const std::string& name) const;
    Ref<IFueStep> GetFueStepByName(const std::string& name) const;
    /// Null when there is none.
    const FueStepData* GetStepData(const std::string& name) const;
    bool IsValidFueStep(const std::string& name) const;
    /// Empty without any.
    std::string GetLastGameplayStep() const { return gameplay_.empty() ? "" : gameplay_.back(); }
    bool IsLastGameplayStepCompleted() const { return IsFueStepCompleted(GetLastGameplayStep()); }
    Ref<IFueStep> GetCurrentStep() const { return current_; }
    Ref<IFueStep> GetNextStep() const { return next_; }
    bool IsUserSignUpBeforeFue() const;

    /// How many steps have been shown.
    static int32_t GetViewNumber();
    static void IncreaseFueNumber();

    void OnFrame() override;

protected:
    void Init() override {}
    /// What the server has delivered comes only once, so it outlives a restart of the app.
    void Recorded() override { PersistentObjectManager::DontDestroyOnLoad(&Owner(), true); }

private:
    using Names = std::vector<std::string>;

    void AddFueStep(const std::string& name, bool isContextual);
    bool IsAlreadyCompleted(const std::string& name) const;
    void Save() const;
    void KeepCompleted(const std::string& name);
    bool AreDone(const Names& names) const;
    /// Ignoring case.
    Ref<IFueStep> FindRegistered(const std::string& name) const;

    bool HasLinearStepsLeft() const { return linearIndex_ >= 0 && linearIndex_ < std::ssize(linear_); }
    void LookUpLinearSteps();
    void GoToNextLinearStep();
    void RunLinearPhase();
    void RunContextualPhase();
    void StartStep(IFueStep& step);
    bool CheckTutorialCompleted();
    void TellTutorialCompleted();

    void OnStepInitialized(IFueStep& step);
    void OnStepRunCompleted(IFueStep& step);
    void OnStepAction(bool correct);
    void OnStepEnd(IFueStep& step);

    // As delivered.
    std::optional<FueStepDataConfig> stepDataConfig_;
    Names gameplayNames_, contextualNames_;

    FueSaveData progress_;
    bool areListsBuilt_ = false, isInitialized_ = false;
    /// Only the gameplay list also has the names without data.
    Names linear_, contextual_, gameplay_;
    OrderedMap<std::string, FueStepData> dataByName_;
    std::vector<Ref<IFueStep>> registered_;
    Ref<IFueStep> current_, next_;
    int linearIndex_ = -1;
    Callbacks callbacks_;
};

}
