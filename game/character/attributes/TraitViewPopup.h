#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "game/character/attributes/CharacterInfoTraitView.h"
#include "game/ui/popup/PopupBase.h"

namespace character {

/// All traits of a champ. Once it has opened, a tap beside it closes it.
class TraitViewPopup : public PopupBase {
public:
    std::vector<Ref<CharacterInfoTraitView>> characterInfoTraitViews;

    /// Inactive until it is shown.
    static Ref<TraitViewPopup> Make();

    void ShowPopup(const CharacterDisplayConfig& config, std::string triggerSource,
                   std::function<void()> onHideCompleted);
    const std::string& TriggerViewSource() const { return triggerViewSource_; }

    void OnCreated() override;
    void Show(float delay) override;
    void Hide(float delay) override;
    void OnShowCompleted() override;
    void OnHideCompleted() override;

private:
    void OnBlockerTapped() { Hide(0); }

    std::string triggerViewSource_;
    std::function<void()> onHideCompleted_;
    Ref<Button> blockerButton_;
};

}
