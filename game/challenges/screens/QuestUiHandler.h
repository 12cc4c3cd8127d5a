#pragma once

#include <array>

#include "game/challenges/screens/QuestToolTip.h"
#include "game/ui/tabs/TabControllerBase.h"

namespace challenges {

class ChallengeCardView;
class QuestUiView;

/// The tabs of the quest screen: which are shown, which are locked, which is open. It opens on the one that
/// `References::SelectedQuestTab` remembers, and scrolls its page to the first reward that waits.
class QuestUiHandler : public launchpad::TabControllerBase {
public:
    /// By `QuestTab`.
    std::array<Ref<QuestUiView>, 4> views;
    Ref<QuestToolTip> questToolTip;
    /// Of the tab that is open.
    Ref<QuestUiView> currentView;

    void Initialize() override;
    std::function<void()> GetTabInitializer(const Text& name) override;
    std::vector<std::string> SetTabsToDisable() override;
    void RegisterEvents() override;
    void UnregisterEvents() override;

    void OnEnabled() override { RegisterEvents(); }
    void OnDisabled() override;

private:
    void Choose(const std::string& tabName);
    void Open(const Ref<QuestUiView>& view);
    void LockQuest();
    void UpdateTabTitle();
    void OnQuestSectionEnter();
    Routine AutoScrollInitial();
    Ref<ChallengeCardView> CardToScrollTo() const;

    Running autoScroll_;
};

}
