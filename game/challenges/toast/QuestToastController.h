#pragma once

#include <deque>

#include "game/challenges/toast/QuestToastData.h"

namespace challenges {

class ToastCardView;

/// Shows toasts one after the other: each slides in, fills its bar and slides out.
class QuestToastController : public Component {
public:
    /// The card that shows stands below it.
    Ref<SceneObject> questToastView;
    /// The template.
    Ref<ToastCardView> questCardView;
    // Seconds. The remote settings may change all four.
    float toastAppearTimeDelay = 1, setProgressDelay = 1.5f, toastHideTimeDelay = 1.5f;
    int numberOfToast = 4;

    /// At the top of a canvas of its own.
    static Ref<QuestToastController> Make(SceneObject& parent);

    void Show(const std::vector<QuestToastData>& list);
    /// At once, and those that wait too.
    void Hide();
    /// A setting that the document lacks stays as it is.
    void loadRemoteToastDisplayData();

    void OnCreated() override;
    void OnFrame() override;

private:
    void ShowNext();
    void ShowToast(const QuestToastData& data);
    void OnToastHideComplete();

    std::deque<QuestToastData> toastDataList_;
    Ref<SceneObject> currentToast_;
};

}
