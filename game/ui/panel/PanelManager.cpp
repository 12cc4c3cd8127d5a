/*
 * Keeps the registered panels in a table by type, and the types the player can go back through on
 * a stack. Showing, replacing and going back change the stack, then look the panels up in the
 * table to activate or deactivate them. Static panels are kept off the stack. Because the stack
 * holds types, an entry can outlive its panel; such entries are dropped when the top is next shown
 * or hidden. Panels from the content are instantiated on demand, register themselves when they are
 * created, and then take the same path as the others.
 */
#include "game/ui/panel/PanelManager.h"

#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/core/content/ContentSceneObjectInstantiator.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace ui {

namespace {

constexpr std::string_view Tag = "Panel";

void LogPanel(std::string_view action, PanelType type) {
    CustomLogger::Log(Tag, fmt::format("{} {}", action, EnumName(type)));
}

std::vector<std::string> Names(const auto& types) {
    std::vector<std::string> names;
    for (PanelType type : types) names.push_back(EnumName(type));
    return names;
}

}

void PanelManager::OnCreated() {
    errorPopup.type = PopUpTypes::YES;
    errorPopup.yesString = "OK";
    errorPopup.hasCloseButton = true;
    errorPopup.title = "SCENE ERROR";
    errorPopup.message = "There is more than one type of the same Panel in the Scene";
    // Reset works on the current Instance, so it must empty the former manager before this one
    // takes its place.
    if (*Instance) Reset(true);
    Instance = this;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
    Ref<GameConfigManager> settings = *GameConfigManager::Instance;
    if (auto lookup = settings ? settings->ContentPanelLookup() : nullptr) lookup->CreateLookup();
}

// ---- the table

void PanelManager::RegisterPanel(PanelType type, const Ref<Panel>& panel) {
    if (!*Instance) return;
    PanelManager& manager = **Instance;
    // None can't be a key: it stands for an empty stack in TopPanel and for the top panel in
    // HidePanel.
    if (type == PanelType::None) {
        manager.ShowError("A None type panel cannot be registered");
        LogError("None panel cannot be registered: {}", panel->Owner().name);
        return;
    }
    if (CheckAvailability(type)) {
        LogError("PANElll:::::{}", EnumName(type));
        manager.ShowError("There is more than one type of the same Panel in the Scene");
        LogError("Panel already defined. Check if no more than one panel type exists in the scene{}", EnumName(type));
    }
    // After a report of a duplicate the later panel still takes the entry, so lookups find that
    // one.
    manager.panelTable[type] = panel;
}

void PanelManager::UnregisterPanel(PanelType type) {
    if (*Instance) Instance->panelTable.erase(type);
}

Ref<Panel> PanelManager::GetRegisteredPanel(PanelType type) {
    if (!*Instance) return {};
    auto found = Instance->panelTable.find(type);
    return found == Instance->panelTable.end() ? nullptr : found->second;
}

// A panel can be opened if it is there already or if the content lookup lists it.
bool PanelManager::CanOpen(PanelType type) { return CheckAvailability(type) || IsListed(type, ""); }

bool PanelManager::IsListed(PanelType type, const std::string& panelClass) {
    return ContentPanelLookup::Find(type, panelClass);
}

void PanelManager::UnloadTwin(PanelType type) {
    if (ContentPanelLookup::classLookup->contains(type)) Unload({type});
}

// Gives the type on top even when its panel is gone, and None for an empty stack.
PanelType PanelManager::TopPanel() {
    return *Instance && !Instance->panelStack.empty() ? Instance->panelStack.back() : PanelType::None;
}

std::vector<std::string> PanelManager::GetStack() {
    // Lists the top first: after A and then B were pushed, the result is B, A.
    return *Instance ? Names(std::vector(Instance->panelStack.rbegin(), Instance->panelStack.rend()))
                     : std::vector<std::string>();
}

std::vector<std::string> PanelManager::GetStack(const Ref<Component>& reporter) {
    return reporter ? GetStack() : std::vector<std::string>();
}

std::vector<std::string> PanelManager::GetRegisteredPanels() {
    std::vector<std::string> names;
    if (*Instance)
        for (auto& [type, panel] : Instance->panelTable)
            if (panel) names.push_back(EnumName(type));
    return names;
}

// ---- showing

void PanelManager::ActivatePanel(const Ref<Panel>& panel) {
    if (!*Instance || !panel) return;
    // One that is enabled already won't tell that it is ready.
    if (panel->ActiveAndEnabled())
        LoadingScreen::HideGenericLoading();
    else
        panel->OnReady.Add(*Instance, &PanelManager::OnPanelReady);
    // Must come after the handler is added, since enabling the panel raises OnReady.
    panel->SetActive(true);
}

void PanelManager::DeactivatePanel(const Ref<Panel>& panel) {
    if (*Instance && panel) panel->SetActive(false);
}

void PanelManager::OnPanelReady(Panel& panel) {
    CustomLogger::Log("OnPanelReady Triggered");
    // OnReady is raised at each enabling, so the handler leaves after the first; ActivatePanel
    // adds it anew when needed.
    panel.OnReady.Remove(this, &PanelManager::OnPanelReady);
    LoadingScreen::HideGenericLoading();
}

void PanelManager::ShowPanel(PanelType type, bool hidePreviousPanel) {
    if (!*Instance) return CustomLogger::LogError("NO instance");
    LogPanel("Showing", type);
    Ref<Panel> panel = GetRegisteredPanel(type);
    auto& stack = Instance->panelStack;
    // Showing the top panel again adds no second entry. It also has to return before the next
    // step, which would hide the very panel that is wanted.
    if (!stack.empty() && stack.back() == type) return ActivatePanel(panel);
    // Comes before the push, while the top of the stack is still the previous panel.
    if (hidePreviousPanel) DeactivatePanel(LastShownPanel());
    if (panel) {
        if (panel->isStaticPanel) return ActivatePanel(panel);
        stack.push_back(type);
    }
    // An unregistered type has pushed nothing, so this activates the former top again, even if it
    // was hidden just now.
    ShowTopPanel();
}

// Drops entries without a panel until a living one is on top: with A, B, C and only A alive, A is
// shown. On the way back the panel gets OnReturn with the type that was left, otherwise it is
// activated.
void PanelManager::ShowTopPanel(bool isBack, PanelType prevPanel) {
    if (!*Instance) return;
    while (!Instance->panelStack.empty() && !LastShownPanel()) Instance->Pop();
    Ref<Panel> panel = LastShownPanel();
    if (!panel) return;
    if (isBack)
        panel->OnReturn(prevPanel);
    else
        ActivatePanel(panel);
}

void PanelManager::ReplacePanel(PanelType panelType) {
    if (!*Instance || Instance->panelStack.empty()) return;
    // The panel beneath isn't shown in between: replacing B by C turns A, B into A, C.
    DeactivatePanel(GetRegisteredPanel(Instance->Pop("Popping")));
    Ref<Panel> panel = GetRegisteredPanel(panelType);
    if (!panel) return;
    if (!panel->isStaticPanel) Instance->panelStack.push_back(panelType);
    ActivatePanel(panel);
}

// ---- going back

PanelType PanelManager::Pop(std::string_view action) {
    // The stack must not be empty here; callers check that first.
    PanelType type = panelStack.back();
    LogPanel(action, type);
    panelStack.pop_back();
    return type;
}

// False means that the stack was empty, the panel refused, or its OnBack changed the top. Going
// back from the last panel still gives true, though nothing is left to show.
bool PanelManager::PrevPanel(bool skipOnBack, bool forceBack) {
    if (!*Instance || Instance->panelStack.empty()) return false;
    PanelType prev = TopPanel();
    if (Ref<Panel> panel = LastShownPanel()) {
        if (!skipOnBack) panel->OnBack();
        bool refuses = panel && !panel->isBackAllowed && !forceBack;
        // OnBack may have shown or hidden panels itself. Popping after that would remove the wrong
        // entry.
        if (refuses || TopPanel() != prev) return false;
        Instance->Pop();
        DeactivatePanel(panel);
    } else {
        // The entry isn't popped here; ShowTopPanel drops it because it has no panel.
        Instance->TellMissing(prev);
    }
    ShowTopPanel(true, prev);
    return true;
}

void PanelManager::HidePanel(PanelType type, bool shouldPopIfTop, bool showPreviousPanel) {
    if (!*Instance) return;
    // Only hiding the top can change the stack. A panel further down is deactivated but keeps its
    // entry, so going back can still reach it.
    if (type == PanelType::None || type == TopPanel()) return HideTopPanel(shouldPopIfTop, showPreviousPanel);
    if (Ref<Panel> panel = GetRegisteredPanel(type))
        DeactivatePanel(panel);
    else
        CustomLogger::LogError(fmt::format("The panel {} is not registered.", EnumName(type)));
}

void PanelManager::HideTopPanel(bool popFromStack, bool showPreviousPanel) {
    if (!*Instance) return;
    auto& stack = Instance->panelStack;
    while (!stack.empty() && !LastShownPanel()) {
        Instance->TellMissing(stack.back());
        Instance->Pop();
    }
    if (stack.empty()) return;
    DeactivatePanel(LastShownPanel());
    // Without the pop the hidden panel stays on top, and a later ShowPanel of its type activates
    // it again.
    if (!popFromStack) return;
    PanelType hidden = Instance->Pop();
    Ref<Panel> previous = LastShownPanel();
    // A previous panel that was hidden when it was covered has IsShowing off and stays hidden.
    // PrevPanel, in contrast, brings it back.
    if (showPreviousPanel && previous && previous->IsShowing) previous->OnReturn(hidden);
}

void PanelManager::TellMissing(PanelType type) {
    std::string message =
        fmt::format("The paneltype {} refers to a null panel. Please share screenshot to developers", EnumName(type));
    CustomLogger::Log(message);
    // The log gets each case, but a popup that is already open isn't joined by another.
    if (PopUp::IsPopUpShowing()) return;
    // A copy, so that the shared popup keeps its own message.
    PopUpConfig popup = errorPopup;
    popup.message = message;
    PopUp::Show(popup);
}

void PanelManager::ShowError(const std::string& message) {
    errorPopup.message = message;
    PopUp::Show(errorPopup);
}

// ---- the stack alone

void PanelManager::PopPanelsTill(PanelType type, bool callHide) {
    // The wanted type stays on top: A, B, C till A leaves A. If it isn't on the stack, all entries
    // go. Without callHide the panels themselves remain as they are.
    while (*Instance && !Instance->panelStack.empty() && TopPanel() != type) {
        PanelType popped = Instance->Pop();
        if (callHide) DeactivatePanel(GetRegisteredPanel(popped));
    }
}

void PanelManager::PopPanelsTill(bool callHide, const std::vector<PanelType>& types) {
    // No type could match an empty list, and the loop would empty the whole stack.
    if (types.empty()) return;
    while (*Instance && !Instance->panelStack.empty() && std::ranges::find(types, TopPanel()) == types.end()) {
        PanelType popped = Instance->Pop("Popping");
        if (callHide) DeactivatePanel(GetRegisteredPanel(popped));
    }
}

// The last one becomes the top, but none is activated. Unregistered panels are skipped, and
// without a manager the lookup finds none, so Instance isn't touched.
void PanelManager::PushPanels(const std::vector<PanelType>& panels) {
    for (PanelType type : panels)
        if (Ref<Panel> panel = GetRegisteredPanel(type); panel && !panel->isStaticPanel)
            Instance->panelStack.push_back(type);
}

void PanelManager::ClearStack() {
    if (!*Instance) return;
    CustomLogger::Log(Tag, "ClearStack");
    Instance->panelStack.clear();
}

void PanelManager::ClearStackAndPush(PanelType panelType) {
    if (!*Instance) return;
    CustomLogger::Log(Tag, "ClearStackAndPush");
    // The top has to be read before the stack is cleared. PushPanels then drops it if it has no
    // panel any more.
    PanelType kept = panelType == PanelType::None ? TopPanel() : panelType;
    Instance->panelStack.clear();
    PushPanels({kept});
}

// Neither kind of reset hides or destroys a panel. The hard one also forgets which panels are
// registered.
void PanelManager::Reset(bool hardReset) {
    if (!*Instance) return;
    CustomLogger::Log(Tag, "Reset");
    Instance->panelStack.clear();
    if (hardReset) Instance->panelTable.clear();
}

// ---- panels that come with the content

void PanelManager::GetOrInstantiatePanel(PanelType panelType, PanelCallback<> OnComplete, Ref<SceneObject> parent,
                                         uint8_t siblingIndex, const std::string& panelClass) {
    if (!*Instance) return;
    // Looks the panel up when it is called, not now, so it finds one that has registered in the
    // meantime and otherwise passes null.
    auto answer = [panelType, OnComplete = std::move(OnComplete)] {
        if (OnComplete) OnComplete(GetRegisteredPanel(panelType));
    };
    if (CheckAvailability(panelType)) return answer();
    auto place = [panelType, siblingIndex, answer](Ref<SceneObject> object) {
        if (object) object->SetSiblingIndex(siblingIndex);
        if (object && !CheckAvailability(panelType))
            LogError(
                "{} is not in the content lookup: {} was made, but no such panel registered. Is its root active, and "
                "does its OnCreated call Panel::OnCreated?",
                EnumName(panelType), object->name);
        // Answers after a failure too, so that callers waiting for the panel can go on.
        answer();
    };
    ContentSceneObjectInstantiator::InstantiateAssetAsync(panelType, parent, place, panelClass);
    // It has no answer for panels that don't come with the content.
    if (!IsListed(panelType, panelClass)) answer();
}

// Creates nothing: without a callback it can't wait for the content, so it returns a registered
// panel or logs and returns null.
Ref<Panel> PanelManager::GetOrInstantiatePanel(PanelType panelType, Ref<SceneObject>, uint8_t) {
    if (!*Instance) return {};
    Ref<Panel> panel = GetRegisteredPanel(panelType);
    if (!panel) LogError("{} is not registered in lookup table.", EnumName(panelType));
    return panel;
}

void PanelManager::ShowContentPanel(PanelType panelType, bool hidePreviousPanel, Ref<SceneObject> parent,
                                    uint8_t siblingIndex, PanelCallback<> OnComplete, bool ignoreLoader,
                                    const std::string& panelClass) {
    if (!*Instance) return;
    // Decided once, before loading, so that the callback knows whether a loading screen was put up
    // here.
    bool covered = !ignoreLoader && !CheckAvailability(panelType);
    if (covered) LoadingScreen::ShowGenericLoading("Loading...");
    auto show = [=](Ref<Panel> panel) {
        if (!panel) {
            // When the panel exists, ActivatePanel sees to the loading screen; without one it has
            // to be hidden here.
            if (covered) LoadingScreen::HideGenericLoading();
            return;
        }
        // Runs before the panel is shown, so the caller can set it up first.
        if (OnComplete) OnComplete(panel);
        ShowPanel(panelType, hidePreviousPanel);
    };
    GetOrInstantiatePanel(panelType, show, parent, siblingIndex, panelClass);
}

Ref<Panel> PanelManager::ShowInstantiatablePanel(PanelType panelType, bool hidePreviousPanel, Ref<SceneObject> parent,
                                                 uint8_t siblingIndex) {
    Ref<Panel> panel = GetOrInstantiatePanel(panelType, parent, siblingIndex);
    if (panel) ShowPanel(panelType, hidePreviousPanel);
    return panel;
}

// Loads one panel after another, each callback passing on the rest: {A, B} becomes {B}, then {},
// which calls OnComplete. A panel that couldn't be made doesn't stop the chain, and the result is
// true regardless.
void PanelManager::LoadPanels(std::function<void(bool)> OnComplete, Ref<SceneObject> parent,
                              const std::vector<PanelType>& panelTypes) {
    if (!*Instance) return;
    if (panelTypes.empty()) {
        if (OnComplete) OnComplete(true);
        return;
    }
    std::vector<PanelType> others(panelTypes.begin() + 1, panelTypes.end());
    auto next = [=](Ref<Panel>) { LoadPanels(OnComplete, parent, others); };
    GetOrInstantiatePanel(panelTypes.front(), next, parent);
}

// Destroying a panel takes it out of the table through its OnDestroyed. The stack isn't changed,
// so its type stays there until the entry is dropped.
void PanelManager::Unload(const std::vector<PanelType>& panelTypes) {
    for (PanelType type : panelTypes)
        if (Ref<Panel> panel = GetRegisteredPanel(type)) DestroyNow(&panel->Owner());
}

// ---- messages

void PanelManager::SendMessage(PanelType type, const std::vector<std::any>& args) {
    // A message to an unregistered panel is lost without a log entry.
    if (Ref<Panel> panel = GetRegisteredPanel(type)) panel->ReceiveMessage(args);
}

void PanelManager::DeepLinkTo(PanelType panelType) {
    // By default the panel answers by showing itself and hiding the previous one; a derived panel
    // may do otherwise.
    if (Ref<Panel> panel = GetRegisteredPanel(panelType)) panel->OnDeepLink();
}

}
