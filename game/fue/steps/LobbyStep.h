#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/fue/IFueStep.h"
#include "game/ui/panel/UiPage.h"

namespace fue {

/// Something that a new player is shown in the lobby. Each step says where and when it is wanted, what it points at and
/// what ends it; this base finds the moment, shows the guide and puts all back. A step whose screen or target goes
/// waits for its next chance.
class LobbyStep : public Component, public IFueStep {
public:
    enum class Shows { Words, Finger, Nothing };

    struct Plan {
        /// The page that must be open; none for any.
        UiPage page = UiPage::None;
        Shows shows = Shows::Words;
        /// For analytics, which hears of words only: where it differs from that, and a part of it.
        UiPage view = UiPage::None;
        const char* subView = "";
        /// A tap on the shade or the words ends the step, too; from so many seconds on.
        bool endsWithAnyTap = false;
        double deafSeconds = 0;
        /// It also ends after the time that its data gives.
        bool endsByItself = false;
        bool blocksBackKey = false;
        /// Its data may have a rule that must hold.
        bool hasTrigger = false;
    };

    void Init(const FueStepData& data) final;
    void Run() final;
    void End() override;

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

protected:
    LobbyStep(const char* name, const Plan& plan) : plan_(plan) { Name = name; }

    /// Its own conditions; asked in each frame, also while it shows. It may call `Complete` when there is nothing left
    /// to show.
    virtual bool IsWanted() = 0;
    /// What it points at; none for words alone. The widget stays free of the shade.
    virtual Ref<Rect> Target() { return nullptr; }
    /// Which of the step's dialogs shows.
    virtual size_t Dialog() const { return 0; }
    /// "{0}" in the words is a coin.
    virtual std::string Describe(const std::string& description);
    /// For a step that shows nothing, or has no data for it. It is over at once.
    virtual void OnSilentRun();
    /// The guide shows. Listeners that belong to this time are kept in `listeners_`.
    virtual void OnShown() {}
    virtual void OnHidden() {}
    virtual void OnTargetTapped() { Complete(); }
    /// The button of the words, or any tap.
    virtual void OnContinue() { Complete(); }

    /// The player has done it, or doesn't need it.
    void Complete();
    /// Ends the guide now, and the step when the page has come. If it doesn't, the step waits again.
    void CompleteAt(UiPage page);
    void WaitAgain();
    /// Other words while the guide shows.
    void Say(const std::string& title, const std::string& description);
    /// From the first of the step's settings that has it; empty without any.
    std::string Setting(const std::string& key) const;

    std::vector<Subscription> listeners_;

private:
    const DialogBoxData* Words() const;
    bool IsSeen();
    bool FollowsTrigger() const;
    void Hide();
    void Speak();
    void TargetTapped() { OnTargetTapped(); }
    void Continue() { OnContinue(); }
    Routine AwaitPage(UiPage page);
    void Note(const char* event) const;

    Plan plan_;
    /// Since when the player could follow it, or couldn't while it shows; and when that was last looked at.
    std::optional<double> freeSince_, lostSince_;
    double lastLook_ = 0;
    bool isShown_ = false;
    /// What the shade leaves free.
    Ref<Rect> pointedAt_;
    Ref<Button> targetButton_;
    std::optional<BackKeyBlock> backKey_;
    Running leaving_, closing_;
};

}
