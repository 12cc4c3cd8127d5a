/*
 * Takes a step from waiting to done. Init is polled until screen and target have stayed free for a
 * while, then announces the step; Run puts up the guide; OnFrame watches that the target stays;
 * Complete marks the step at the manager. WaitAgain sends an announced step back to polling. Hide
 * undoes what Run set up, and the ways out of showing pass through it, because the guide is shared
 * between steps.
 */
#include "game/fue/steps/LobbyStep.h"

#include "engine/input/Screen.h"
#include "engine/routine/Calls.h"
#include "game/character/EnumExtensions.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/jsonlogic/JsonLogic.h"
#include "game/fue/FueManager.h"
#include "game/fue/bi/FueBi.h"
#include "game/fue/guide/Guide.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/UiManager.h"

namespace fue {

namespace {

/// Screens slide in, and a first match begins by itself a moment after the home page has come.
constexpr double SecondsUntilSettled = 0.5;
/// What covers it for a moment, such as a turn of the phone, changes nothing.
constexpr double SecondsUntilLost = 0.2;
/// Finding out what lies over a target takes its time.
constexpr double SecondsBetweenLooks = 0.2;
/// So long it wasn't asked: another step has shown meanwhile.
constexpr double SecondsUntilForgotten = 0.5;
constexpr double SecondsUntilPage = 5;

const SceneObject& TopOf(const SceneObject& object) {
    const SceneObject* top = &object;
    while (top->ParentObject()) top = top->ParentObject();
    return *top;
}

// An object is within itself; null, when nothing was hit, is within nothing.
bool IsWithin(const SceneObject* object, const SceneObject& above) {
    while (object && object != &above) object = object->ParentObject();
    return object;
}

/// Nothing of another screen lies there.
bool IsUncovered(Vec2 point, const SceneObject& screen) {
    Ref<SceneObject> hit = Guide::Below(point);
    return !hit || &TopOf(*hit) == &TopOf(screen);
}

bool CanBeTapped(const Rect& target) {
    if (!target.ActiveAndEnabled()) return false;
    // The point tested is the middle between two corners: (0, 0) and (100, 40) give (50, 20).
    auto corners = target.WorldCorners();
    Ref<SceneObject> hit = Guide::Below(Vec2(corners[0] + corners[2]) / 2.0f);
    if (auto control = target.Owner().GetInChildren<Control>())
        return control->interactable && IsWithin(hit.Get(), target.Owner());
    return !hit; // a champ is seen between the widgets
}

}

// ---- what the manager asks

// A waiting step is asked in each frame, so it must cost next to nothing.
void LobbyStep::Init(const FueStepData& data) {
    // Copied while the name is empty; OnEnabled empties it, so a screen that comes back takes
    // fresh data.
    if (StepData.Name.empty()) StepData = data;
    // It may have been done out of turn.
    if (FueManager::Instance()->IsFueStepCompleted(Name)) IsCompleted = true;
    if (IsCompleted) return;
    // IsCompleted is asked again because IsWanted may itself call Complete.
    if (!Owner().ActiveInHierarchy() || !IsWanted() || IsCompleted) return freeSince_.reset();
    const double now = Time().realTime, pause = now - lastLook_;
    if (pause < SecondsBetweenLooks) return;
    lastLook_ = now;
    if (!IsSeen()) return freeSince_.reset();
    // With looks at 10.0, 10.25 and 10.5 the step is announced at 10.5. A longer pause than
    // SecondsUntilForgotten starts the span anew, since nobody knows what happened in between.
    if (!freeSince_ || pause > SecondsUntilForgotten) freeSince_ = now;
    if (now - *freeSince_ < SecondsUntilSettled) return;
    // Asked last, as it writes the player's figures to JSON. A rule that fails restarts the
    // settling time, which also keeps this from running at each look.
    if (!FollowsTrigger()) return freeSince_.reset();
    Note("Init called");
    // Set before the event, so that a listener that calls WaitAgain finds a step that can go back.
    IsInitialized = true;
    OnFueStepInitialized(*this);
}

void LobbyStep::Run() {
    Note("Run called");
    if (IsRunning) return;
    IsRunning = true;
    // isShown_ is still false here, so the Hide within Complete leaves the shared guide alone.
    if (!Words()) {
        OnSilentRun();
        return Complete();
    }
    // Set before anything is put up: Hide does nothing without it.
    isShown_ = true;
    if (plan_.blocksBackKey) backKey_.emplace();
    if (plan_.shows == Shows::Words)
        Speak();
    else
        Guide::Shared().Show({}, pointedAt_ = Target());
    Guide::Shared().ShowFinger(Words()->ButtonData.NagWaitTime);
    Guide::Shared().OnContinue.Add(this, &LobbyStep::Continue);
    targetButton_ = pointedAt_ ? pointedAt_->Owner().GetInChildren<Button>() : nullptr;
    if (targetButton_) targetButton_->onClick.Add(this, &LobbyStep::TargetTapped);
    if (int seconds = Words()->DisplayTime; plan_.endsByItself && seconds > 0)
        StartRoutine(closing_, CallAfter(seconds, [this] { Complete(); }));
    OnShown();
}

void LobbyStep::Speak() {
    AudioManager::Instance()->PlaySFX("UIpopup");
    Say(Words()->Title, Words()->Description);
    const UiPage view = plan_.view == UiPage::None ? plan_.page : plan_.view;
    if (view != UiPage::None)
        FueBi().FueCallOut(Words()->Description, Name, EnumExtensions::ToBiString(view), plan_.subView);
}

// Unlike Complete, this doesn't mark the step at the manager; only this object counts as
// completed.
void LobbyStep::End() {
    Note("End called");
    Hide();
    IsCompleted = true;
    OnFueStepEnd(*this);
}

// ---- its life

// Screens of one kind may have the same step, so only that of the screen which shows is known.
void LobbyStep::OnEnabled() {
    if (leaving_ || FueManager::Instance()->IsFueStepCompleted(Name)) return;
    StepData = {};
    FueManager::Instance()->RegisterStep(this);
}

void LobbyStep::OnFrame() {
    if (!isShown_) return;
    // What it asks for may also be done in another way.
    if (FueManager::Instance()->IsFueStepCompleted(Name)) return Complete();
    // A list may have made its cards anew.
    if (IsWanted() && IsSeen() && pointedAt_ == Target()) return lostSince_.reset();
    // A target lost at 4.0 and back at 4.1 clears lostSince_; one still missing after 4.2 makes
    // the step wait again.
    if (!lostSince_) lostSince_ = Time().realTime;
    if (Time().realTime - *lostSince_ > SecondsUntilLost) WaitAgain();
}

void LobbyStep::OnDisabled() {
    // CompleteAt expects that its screen may go. The step stays registered meanwhile, and
    // AwaitPage settles the rest.
    if (leaving_) return;
    WaitAgain();
    FueManager::Instance()->UnregisterStep(*this);
}

void LobbyStep::OnDestroyed() {
    Hide();
    if (auto manager = FueManager::Instance()) manager->UnregisterStep(*this);
}

// A second call does nothing, so a tap, a timer and IsWanted may each end the step. Hide comes
// before the event; otherwise it could take away the guide of a step that a listener starts.
void LobbyStep::Complete() {
    if (IsCompleted) return;
    Hide();
    Note("Run completed");
    FueManager::Instance()->MarkStepCompleted(Name);
    IsCompleted = true;
    OnFueStepRunCompleted(*this);
}

void LobbyStep::CompleteAt(UiPage page) {
    Hide();
    // Persistent, because the wait has to go on when the change of page disables this screen.
    leaving_ = StartPersistent(AwaitPage(page));
}

Routine LobbyStep::AwaitPage(UiPage page) {
    const double end = Time().realTime + SecondsUntilPage;
    co_await Until([=] { return *UiManager::CurrentUiPage == page || Time().realTime > end; });
    // The wait also ends when the time is up, so the page is compared once more.
    if (*UiManager::CurrentUiPage == page) co_return Complete();
    WaitAgain();
    // Makes up for OnDisabled, which left the step registered while the page was awaited.
    if (!Owner().ActiveInHierarchy()) FueManager::Instance()->UnregisterStep(*this);
}

void LobbyStep::WaitAgain() {
    // Only a step that was announced and isn't done can go back; others have nothing to undo.
    if (IsCompleted || !IsInitialized) return;
    Hide();
    IsRunning = IsInitialized = false;
    freeSince_.reset();
    lostSince_.reset();
    FueManager& manager = *FueManager::Instance();
    // Another step may be the current one by now, and must keep its place.
    if (manager.GetCurrentStep().Get() == this) manager.SetCurrentStepAsNull();
}

void LobbyStep::Hide() {
    // The flag falls first, so a repeated or nested call returns here and can't close a guide that
    // another step has put up since.
    if (!std::exchange(isShown_, false)) return;
    if (plan_.shows == Shows::Words) AudioManager::Instance()->PlaySFX("UIclose");
    closing_.Stop();
    Guide::Shared().Hide();
    Guide::Shared().OnContinue.Remove(this, &LobbyStep::Continue);
    if (targetButton_) targetButton_->onClick.Remove(this, &LobbyStep::TargetTapped);
    targetButton_ = nullptr;
    backKey_.reset();
    listeners_.clear();
    OnHidden();
}

// ---- what it shows

const DialogBoxData* LobbyStep::Words() const {
    if (plan_.shows == Shows::Nothing || Dialog() >= StepData.DialogBoxes.size()) return nullptr;
    return &StepData.DialogBoxes[Dialog()];
}

void LobbyStep::OnSilentRun() { CustomLogger::Log("Error", "DialogBox Data is null or empty"); }

// Needs a current dialog, as Words() is read unchecked. The target is taken anew along with the
// words; otherwise OnFrame would take a changed one for lost.
void LobbyStep::Say(const std::string& title, const std::string& description) {
    const ButtonData& button = Words()->ButtonData;
    std::string hint = Setting("tap_text");
    if (hint.empty()) hint = "Tap to continue";
    Guide::Shared().Show({.title = title,
                          .text = Describe(description),
                          .button = button.Text,
                          .canPressButton = button.IsEnabled,
                          .goesOnAtAnyTap = plan_.endsWithAnyTap,
                          .deafSeconds = plan_.deafSeconds,
                          .hint = hint},
                         pointedAt_ = Target());
}

std::string LobbyStep::Describe(const std::string& description) { return Fill(description, "<sprite=coin>"); }

std::string LobbyStep::Setting(const std::string& key) const {
    for (const auto& settings : StepData.CustomData)
        if (const std::string* value = settings.Find(key)) return *value;
    return "";
}

bool LobbyStep::IsSeen() {
    if (plan_.page != UiPage::None && *UiManager::CurrentUiPage != plan_.page) return false;
    if (Ref<Rect> target = Target()) return CanBeTapped(*target);
    if (plan_.shows != Shows::Nothing && !plan_.endsWithAnyTap) return false; // there would be no way on
    // Without a target the middle of the display decides: what lies there must belong to the
    // step's own screen, or there must be nothing.
    return IsUncovered(Vec2(Screen::Current->Size()) / 2.0f, Owner());
}

bool LobbyStep::FollowsTrigger() const {
    return !plan_.hasTrigger || StepData.TriggerCriteria.IsEmpty() ||
           JsonLogic::Holds(StepData.TriggerCriteria,
                            WriteJson((*launchpad::LobbyHooks::PlayerFigures)().value_or(Json())));
}

void LobbyStep::Note(const char* event) const { CustomLogger::Log(Name, event); }

}
