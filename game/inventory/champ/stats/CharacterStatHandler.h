#pragma once

#include <functional>
#include <string>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/VerticalLayout.h"
#include "game/character/ItemList.h"
#include "game/inventory/champ/info/InfoTabParts.h"
#include "game/ui/tabs/TabController.h"

namespace character {

class CharacterCosmeticsInfo;
class CharacterStatsInfo;

/// Beside a champ on his screen: his strengths, and on a second tab what makes up his looks.
class CharacterStatHandler : public Component, public IChampStats {
public:
    static constexpr const char *STATS_TAB = "Stats", *COSMETICS_TAB = "Cosmetics";
    static constexpr float MIN_SPACING = -2, MAX_SPACING = 18;

    /// The panel itself; this component stands on its parent.
    Ref<SceneObject> uiHolder;
    Ref<CanvasGroup> uiHolderGroup;
    Ref<Rect> statsPopupParent;
    Ref<Label> description;
    Ref<CharacterStatsInfo> statsInfo;
    Ref<CharacterCosmeticsInfo> cosmeticsInfo;
    Ref<VerticalLayout> layoutGroup;
    float panelSlideDuration = 0.3f;
    /// How far aside it stands while it is hidden.
    float uiTweenTarget = 320;
    Ref<TabController> tabController;
    std::function<void()> OnCloseCallback;

    /// At the right edge of the parent.
    static Ref<CharacterStatHandler> Make(SceneObject& parent);
    /// Tall screens have more room between the rows.
    static float SpacingFor(float heightOverWidth);

    void ShowPopup(bool show) override;
    void ShowStats(const Item& champ, const std::string& triggerSource) override;
    void ResetStatsTabsInfo() override;

    void Hide();
    void SetCharacter(const Item& record);
    /// From the left edge of the screen, and there again.
    void Show(bool show, bool withAnim);
    void InitializeStatsTab(const Item& record, const std::string& triggerSource);
    void InitializeCosmeticsTab();

    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnTabSelected(int index, Text tabName, bool available);
    void SendViewOpen(const char* tab) const;

    Item selectedModelData_;
    std::string triggerViewSource_;
    bool areCharactersStatsShowing_ = false;
};

}
