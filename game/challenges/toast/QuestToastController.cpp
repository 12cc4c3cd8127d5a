/*
 * Shows a queue of quest toasts one at a time, each a fresh clone of a hidden template card.
 * Callbacks chain the steps: slide in, fill the bar, slide out, destroy the clone, take the next.
 * The front entry of the queue belongs to the toast in view and is popped only once that toast has
 * hidden. When the queue runs empty, ToastManager's isShowing flag is cleared.
 */
#include "game/challenges/toast/QuestToastController.h"

#include "engine/scene/Clone.h"
#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/challenges/toast/QuestToast.h"
#include "game/challenges/toast/ToastBi.h"
#include "game/challenges/toast/ToastCardView.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/panel/PanelManager.h"

namespace challenges {

namespace {

/// Above screens and their headers, below every popup.
constexpr int Order = SortingOrder::Overlay + 10;
/// The buttons in a screen's upper corners, such as its way back, stay within reach.
constexpr float CornerRoom = Touchable + 8;
/// On the home page the button of the quests stands there, to which the guide may point meanwhile.
constexpr float RightCornerRoom = CornerRoom + 24;

/// The lobby's header stays in sight: it shows what the toast's reward adds to.
float RoomAbove() {
    return PanelManager::TopPanel() == PanelType::LaunchpadPanel ? launchpad::LobbyPage::HeaderHeight : 16;
}

}

Ref<QuestToastController> QuestToastController::Make(SceneObject& parent) {
    SceneObject& layer = MakeLayer("QuestToasts", Order);
    layer.SetParent(&parent);
    return layer.Add<QuestToastController>([&](QuestToastController& made) {
        // The holder takes the width between the two spacers, which keep the screen's corners
        // free. Its row lies in a column whose top padding OnFrame moves.
        SceneObject& row = Row(SafeColumn(layer), {.gap = 0});
        Spacer(row, CornerRoom);
        made.questToastView = &Grow(FixSize(MakeWidget<Rect>("Holder", row)->Owner(), {-1, ToastCardView::Height}));
        Spacer(row, RightCornerRoom);
        made.questCardView = ToastCardView::Make(*made.questToastView);
    });
}

void QuestToastController::OnCreated() {
    // Read at once for settings that are already there, and again whenever a configuration
    // arrives.
    loadRemoteToastDisplayData();
    RemoteConfig::OnConfigLoaded->Add(this, &QuestToastController::loadRemoteToastDisplayData);
}

/// The screen may change while a toast is in view.
void QuestToastController::OnFrame() {
    constexpr float partPerSecond = 12;
    if (!currentToast_) return;
    float& above = questToastView->GetInParents<VerticalLayout>()->padding.top;
    // Covers a share of the remaining way each frame: at 60 frames a second 12/60, or a fifth. The
    // limit of 1 keeps a frame longer than 1/12 s from overshooting.
    above = Lerp(above, RoomAbove(), std::min(1.0f, partPerSecond * Time().FrameTime()));
}

void QuestToastController::loadRemoteToastDisplayData() {
    GameConfigManager::Instance->GetToastDisplayData();
    const auto& document = GameConfigManager::Instance->ToastDisplayData;
    if (!document) return;
    // Casts the entry's value to the setting's own type, so the whole number and the delays share
    // one reader.
    auto read = [&]<class T>(const char* name, T& setting) {
        auto entry = std::ranges::find(document->ToastDisplayConfig, name, &ToastDisplayRemoteData::displayParamName);
        if (entry != document->ToastDisplayConfig.end()) setting = static_cast<T>(entry->value);
    };
    read("numberoftoast", numberOfToast);
    read("toastappeartimedelay", toastAppearTimeDelay);
    read("toasthidetimedelay", toastHideTimeDelay);
    read("setprogressdelay", setProgressDelay);
}

void QuestToastController::Show(const std::vector<QuestToastData>& list) {
    // With numberOfToast at 4, a list of six gives its first four and a list of two gives both. A
    // negative setting gives none.
    toastDataList_.assign(list.begin(), list.begin() + std::clamp(numberOfToast, 0, int(list.size())));
    ShowNext();
}

void QuestToastController::ShowNext() {
    if (toastDataList_.empty())
        ToastManager::Instance()->isShowing = false;
    else
        ShowToast(toastDataList_.front());
}

void QuestToastController::ShowToast(const QuestToastData& data) {
    currentToast_ = Clone(&questCardView->Owner(), questToastView);
    Ref<ToastCardView> card = currentToast_->Get<ToastCardView>();
    Ref<QuestToast> toast = currentToast_->Get<QuestToast>();
    card->Initialize(data);
    // Runs when the slide in has ended, so a toast is reported only once it is in view. The hide
    // delay is read when the bar has filled, not now.
    auto onShown = [this, data, card, toast] {
        ToastBi().SendShowToastBi(data);
        card->UpdateProgress(setProgressDelay, true, [this, toast] { toast->Hide(toastHideTimeDelay); });
    };
    toast->Show(toastAppearTimeDelay, onShown, WhileAlive(this, &QuestToastController::OnToastHideComplete));
}

void QuestToastController::OnToastHideComplete() {
    Destroy(currentToast_);
    toastDataList_.pop_front();
    ShowNext();
}

// Skips the slide out. The queue is emptied before ShowNext, which then starts no toast and only
// clears the showing flag.
void QuestToastController::Hide() {
    Destroy(currentToast_);
    toastDataList_.clear();
    ShowNext();
}

}
