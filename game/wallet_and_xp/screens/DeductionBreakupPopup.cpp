/*
 * Keeps what SetPopupinfo was given until Show turns it into lines and rules. The entities for
 * both are pooled: Provide clones what is lacking and hides what is left over, and UpdateUI
 * switches the used ones on again. Confirming empties the inputs, hides the panel and only then
 * runs the stored callback.
 */
#include "game/wallet_and_xp/screens/DeductionBreakupPopup.h"

#include "engine/scene/Clone.h"
#include "engine/ui/Layout.h"
#include "game/ui/panel/PanelManager.h"

namespace wallet_and_xp {

namespace {

/// The pool has at least so many entities afterwards, and those beyond are hidden.
template <class Entity>
void Provide(std::vector<Ref<Entity>>& pool, size_t count, const Ref<SceneObject>& model,
             const Ref<SceneObject>& parent) {
    while (pool.size() < count) pool.push_back(Clone(model, parent)->template Get<Entity>());
    // A pool of 5 that needs 3 keeps all 5 and hides entities 3 and 4.
    for (size_t i = count; i < pool.size(); ++i) pool[i]->Hide();
}

}

void DeductionBreakupPopup::SetPopupinfo(std::function<void()> OnConfirm, std::vector<DeductData> deductDatas,
                                         std::shared_ptr<DeductResourceRequest> deductRequest) {
    onConfirm_ = std::move(OnConfirm);
    deductDatas_ = std::move(deductDatas);
    deductRequest_ = std::move(deductRequest);
}

void DeductionBreakupPopup::Show() {
    Owner().SetActive(true);
    RegisterBackButtonListener();
    ShowLines();
    ShowRules();
    for (const Ref<SceneObject>& box : rebuildRTs) MarkForRebuild(box);
}

void DeductionBreakupPopup::ShowLines() {
    Provide(instantiatedBreakups_, deductDatas_.size(), breakupEntityTemplate, breakupRT);
    // Of three deductions, 0 and 1 go to breakupRT and 2 goes to totalRT. The parent is given each
    // time because a pooled line may have been the total before.
    for (size_t i = 0; i < deductDatas_.size(); ++i)
        instantiatedBreakups_[i]->UpdateUI(deductDatas_[i], i + 1 == deductDatas_.size() ? totalRT : breakupRT);
}

void DeductionBreakupPopup::ShowRules() {
    size_t count = deductRequest_ ? deductRequest_->rules.size() : 0;
    Provide(instantiatedRules_, count, rulesEntityTemplate, rulesRT);
    for (size_t i = 0; i < count; ++i)
        instantiatedRules_[i]->UpdateUI(deductRequest_->rules[i], count == 1 ? RulesEntity::Unnumbered : int(i));
}

void DeductionBreakupPopup::Hide() {
    UnregisterBackButtonListener();
    Owner().SetActive(false);
}

// The inputs go first: whoever is told may show the popup again.
void DeductionBreakupPopup::OnConfirmClick() {
    // Copied first, since SetPopupinfo overwrites the member.
    std::function<void()> onConfirm = onConfirm_;
    SetPopupinfo(nullptr, {}, nullptr);
    PanelManager::HidePanel(type, true, true);
    if (onConfirm) onConfirm();
}

void DeductionBreakupPopup::OnBack() {
    (*OnClose)(false);
    SetPopupinfo(nullptr, {}, nullptr);
    PanelManager::HidePanel(type, true, true);
}

}
