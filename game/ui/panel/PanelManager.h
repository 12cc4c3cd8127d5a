#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/popup/PopUpConfig.h"

namespace ui {

/// Leads from one panel to the next and back. It knows the registered panel of each type, and a stack of types whose
/// top is on the screen. A type may lie on the stack more than once, and its panel may be gone: such entries are
/// dropped when they come to the top.
///
///     PanelManager::ShowPanel(PanelType::WalletPanel);
///     PanelManager::PrevPanel();
class PanelManager : public Component {
public:
    /// After the build's settings, which list the content's panels.
    static constexpr int scriptOrder = -600;

    template <class T = Panel>
    using PanelCallback = std::function<void(Ref<T>)>;
    static constexpr uint8_t LastSibling = 255;

    static inline Global<Ref<PanelManager>> Instance;

    std::map<PanelType, Ref<Panel>> panelTable;
    std::vector<PanelType> panelStack;
    PopUpConfig errorPopup;

    // Showing.

    /// A type that is on top already is just shown again.
    static void ShowPanel(PanelType type, bool hidePreviousPanel = true);
    static void ShowTopPanel(bool isBack = false, PanelType prevPanel = PanelType::None);
    /// Puts it in the place of the top one.
    static void ReplacePanel(PanelType panelType);
    static void ActivatePanel(const Ref<Panel>& panel);
    static void DeactivatePanel(const Ref<Panel>& panel);

    // Going back. The panel below hears `OnReturn` with the type that was left.

    /// False when there was nothing to leave, or the panel didn't let go.
    static bool PrevPanel(bool skipOnBack = false, bool forceBack = false);
    /// None stands for the top one.
    static void HidePanel(PanelType type = PanelType::None, bool shouldPopIfTop = false, bool showPreviousPanel = true);
    /// The panel below is only told when it was never hidden.
    static void HideTopPanel(bool popFromStack = true, bool showPreviousPanel = true);

    // The stack alone: nothing is shown, nobody is told.

    /// The type itself stays.
    static void PopPanelsTill(PanelType type, bool callHide = false);
    static void PopPanelsTill(bool callHide, const std::vector<PanelType>& types);
    static void PushPanels(const std::vector<PanelType>& panels);
    static void ClearStack();
    /// None stands for the top one.
    static void ClearStackAndPush(PanelType panelType = PanelType::None);
    static void Reset(bool hardReset = false);

    // Panels that come with the content when they are first needed.

    /// The callback may fill the panel before it is shown.
    static void ShowContentPanel(PanelType panelType, bool hidePreviousPanel = true, Ref<SceneObject> parent = {},
                                 uint8_t siblingIndex = LastSibling, PanelCallback<> OnComplete = nullptr,
                                 bool ignoreLoader = false, const std::string& panelClass = "");
    /// Only those that are there.
    static Ref<Panel> ShowInstantiatablePanel(PanelType panelType, bool hidePreviousPanel = true,
                                              Ref<SceneObject> parent = {}, uint8_t siblingIndex = LastSibling);
    static Ref<Panel> GetOrInstantiatePanel(PanelType panelType, Ref<SceneObject> parent = {},
                                            uint8_t siblingIndex = LastSibling);
    static void GetOrInstantiatePanel(PanelType panelType, PanelCallback<> OnComplete, Ref<SceneObject> parent = {},
                                      uint8_t siblingIndex = LastSibling, const std::string& panelClass = "");
    /// One after another; nothing is shown.
    static void LoadPanels(std::function<void(bool)> OnComplete, Ref<SceneObject> parent,
                           const std::vector<PanelType>& panelTypes);
    static void Unload(const std::vector<PanelType>& panelTypes);

    // Who is there.

    static void RegisterPanel(PanelType type, const Ref<Panel>& panel);
    static void UnregisterPanel(PanelType type);
    static Ref<Panel> GetRegisteredPanel(PanelType type);
    static bool CheckAvailability(PanelType type) { return static_cast<bool>(GetRegisteredPanel(type)); }
    /// It is there, or comes with the content. Ask before giving up anything that only the panel would give back.
    static bool CanOpen(PanelType type);
    static PanelType TopPanel();
    static PanelType LastShownPanelType() { return TopPanel(); }
    static Ref<Panel> LastShownPanel() { return GetRegisteredPanel(TopPanel()); }
    /// Names, the top one first.
    static std::vector<std::string> GetStack();
    /// None without the log viewer.
    static std::vector<std::string> GetStack(const Ref<Component>& reporter);
    static std::vector<std::string> GetRegisteredPanels();

    static void SendMessage(PanelType type, const std::vector<std::any>& args);
    static void DeepLinkTo(PanelType panelType);

    // The same for callers who know the panel's class; a panel of another class reads as none.
    template <class T>
    static bool CanOpen(PanelType type) {
        return GetRegisteredPanel<T>(type) || IsListed(type, ClassOf<T>());
    }
    /// Where the type has several templates, `T::PanelClass` chooses one, and a panel of another class is unloaded.

    template <class T>
    static void ShowContentPanel(PanelType panelType, bool hidePreviousPanel = true, Ref<SceneObject> parent = {},
                                 uint8_t siblingIndex = LastSibling,
                                 std::type_identity_t<PanelCallback<T>> OnComplete = nullptr,
                                 bool ignoreLoader = false) {
        if (!GetRegisteredPanel<T>(panelType)) UnloadTwin(panelType);
        ShowContentPanel(panelType, hidePreviousPanel, parent, siblingIndex, As<T>(std::move(OnComplete)), ignoreLoader,
                         ClassOf<T>());
    }
    template <class T>
    static Ref<T> ShowInstantiatablePanel(PanelType panelType, bool hidePreviousPanel = true,
                                          Ref<SceneObject> parent = {}, uint8_t siblingIndex = LastSibling) {
        return ShowInstantiatablePanel(panelType, hidePreviousPanel, parent, siblingIndex).template As<T>();
    }
    template <class T>
    static Ref<T> GetOrInstantiatePanel(PanelType panelType, Ref<SceneObject> parent = {},
                                        uint8_t siblingIndex = LastSibling) {
        return GetOrInstantiatePanel(panelType, parent, siblingIndex).template As<T>();
    }
    template <class T>
    static void GetOrInstantiatePanel(PanelType panelType, std::type_identity_t<PanelCallback<T>> OnComplete,
                                      Ref<SceneObject> parent = {}, uint8_t siblingIndex = LastSibling) {
        GetOrInstantiatePanel(panelType, As<T>(std::move(OnComplete)), parent, siblingIndex);
    }
    template <class T>
    static Ref<T> GetRegisteredPanel(PanelType type) {
        return GetRegisteredPanel(type).template As<T>();
    }

    void OnCreated() override;

private:
    template <class T>
    static std::string ClassOf() {
        if constexpr (requires { T::PanelClass; }) return T::PanelClass;
        return "";
    }
    static bool IsListed(PanelType type, const std::string& panelClass);
    static void UnloadTwin(PanelType type);

    template <class T>
    static PanelCallback<> As(PanelCallback<T> callback) {
        if (!callback) return nullptr;
        return [callback = std::move(callback)](Ref<Panel> panel) { callback(panel.As<T>()); };
    }

    /// Answers the type that was on top.
    PanelType Pop(std::string_view action = "Poping");
    void TellMissing(PanelType type);
    void ShowError(const std::string& message);
    void OnPanelReady(Panel& panel);
};

}
