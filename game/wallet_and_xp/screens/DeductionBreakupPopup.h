#pragma once

#include "game/ui/panel/Panel.h"
#include "game/wallet_and_xp/screens/BreakupEntity.h"
#include "game/wallet_and_xp/screens/RulesEntity.h"

namespace wallet_and_xp {

/// Shows from which of the player's money a fee will be taken, and the event's rules, and asks him to go on.
class DeductionBreakupPopup : public Panel {
public:
    /// With false: the player has gone back.
    static inline Global<Event<bool>> OnClose;

    Ref<SceneObject> breakupEntityTemplate, rulesEntityTemplate;
    /// They hold the parts, the total, and the rules.
    Ref<SceneObject> breakupRT, totalRT, rulesRT;
    std::vector<Ref<SceneObject>> rebuildRTs;

    /// Before it is shown. The last of the lines is the total.
    void SetPopupinfo(std::function<void()> OnConfirm, std::vector<DeductData> deductDatas,
                      std::shared_ptr<DeductResourceRequest> deductRequest);
    void Show() override;
    void Hide() override;
    void OnConfirmClick();
    void OnBack() override;

private:
    void ShowLines();
    void ShowRules();

    std::function<void()> onConfirm_;
    std::vector<DeductData> deductDatas_;
    std::shared_ptr<DeductResourceRequest> deductRequest_;
    std::vector<Ref<BreakupEntity>> instantiatedBreakups_;
    std::vector<Ref<RulesEntity>> instantiatedRules_;
};

}
