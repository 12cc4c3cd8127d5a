#pragma once

#include <string>

#include "engine/math/Math.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/ui/lobby/ICharacterInfoPanel.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/tabs/TabController.h"

namespace ui {
class TabUnavailableTooltip;
}

namespace character {

class CharacterInfo;
class CharacterSpawner;
class ChampTab;
class Toast;
struct CraftResponse;

/// The screen of a champ, over the lobby's stage, with a tab for all that can be done with him. It may be opened from
/// anywhere, and tells its opener when it closes.
class CharacterInfoPanel : public Panel, public launchpad::ICharacterInfoPanel {
public:
    /// The page that its opener wants back, and whether the player went back.
    static inline Global<Event<UiPage, bool>> OnHide;

    /// A tab beside "Info".
    struct Tab {
        Ref<ChampTab> content;
        /// What is switched on and off with it.
        Ref<SceneObject> place;
        /// Why the champ that is shown can't use it.
        Ref<TabUnavailableTooltip> tooltip;
    };

    /// The camera's place while "Info" is open; else it has that of the lobby.
    Vec3 characterInfoCameraPosition{0, 0, 0};
    float characterCameraTweenTime = 0.3f;
    Ref<CharacterInfo> characterInfo;
    Tab recruitment, sell, scrap;
    Ref<TabController> tabController;
    Ref<Toast> toast;
    Ref<SceneObject> toastParent;
    /// Away while a champ for an event is chosen.
    Ref<Button> homeButton;
    Ref<Label> headerText;
    Ref<character::CharacterSpawner> CharacterSpawner;
    std::string TriggerSource = "nft_view";

    void SetInfoPanelData(launchpad::CharacterInfoInit init) override;
    void Show() override;
    void Hide() override;
    void OnBack() override { isBackPressed_ = true; }
    /// The camera is close to the champ, or as in the lobby.
    void ShowBG(bool enable);
    void OnHomeButtonPressed();
    void OpenInfoTab();

    void OnCreated() override;

protected:
    virtual void ShowStage(bool show) = 0;

private:
    using Initializer = void (CharacterInfoPanel::*)();

    void RegisterListeners();
    void UnregisterListeners();
    Routine InitializeInfo();
    Item GetDisplayedCharacter() const;

    // Tabs.
    static Initializer GetTabInitializer(const Text& name);
    void InitializeTab(int index, Initializer initializer);
    void InitializeInfoTab();
    void InitializeRecruitmentTab();
    void InitializeSellTab();
    void InitializeScrapTab();
    /// Leaves the others.
    void Activate(const Tab* tab);
    void OpenTab(const Tab& tab, bool isAvailable, const char* section);
    /// The tab that was opened is closed to this champ: only he is seen.
    bool IsBare() const;
    void OnTabSelected(int index, Text name, bool available);
    void UpdateTabAvailableStates(const Item& champ);
    void UpdateForCarouselCharacter();
    void ShowUnavailableTooltip(const Tab& tab, const char* section, const Item& champ);
    void HideTooltips();
    void SendTabEvent(const std::string& section, const std::string& message);

    // What happens to champs.
    void OnDisplayedCharacterChanged(const Item& champ);
    void OnCharacterSelected(const Item& champ, bool initialSnap, bool prevCharacterSold);
    void OnListed(bool) { UpdateForCarouselCharacter(); }
    void OnLevelUp(const std::string&);
    void OnNftCraftResponse(bool success, const std::shared_ptr<CraftResponse>& response);
    void OnChampScrapComplete(const std::string& characterId);
    void OnRecruitmentAnimationComplete();

    // The stage.
    void MoveCamera(Vec3 to);
    void MoveCameraBack();
    void ZoomCamera(bool onShow, bool animate);
    void UpdateAnimationSetup(bool onCharacterInfoScreen);
    void SetCharAnimationActive(bool ready);

    std::string tabToInitialize_ = "Info", selectedTab_ = "Info";
    UiPage pageToOpenOnHide_ = UiPage::None;
    bool isBackPressed_ = false;
    Subscription onHideCallback_;
    Item displayedCharacter_;
    Ref<Toast> toastInstance_;
    Running start_, tooltipEnd_;
    /// The camera's own.
    float defaultFov_ = 0;
    TweenHandle zoom_;
};

}
