#pragma once

#include <functional>
#include <string>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace character {

/// A line on a part of a screen that fades in, stays for a moment, fades out and is gone. It shows itself in its first
/// frame, and ends with the part of the screen. For a line above all screens there is `ToastNotification`.
class Toast : public Component {
public:
    Ref<Label> messageText;
    float timeToFadeIn = 0.25f, timeBeforeFadeOut = 3, timeToFadeOut = 0.5f;
    std::string toastMessage = "Coming Soon";

    /// Switched off, to be copied. It lies over its parent's middle and takes no room there.
    static Ref<Toast> MakeTemplate(SceneObject& parent);
    /// Shows a copy below the parent, unless `shown` still is one. Nothing happens without a template.
    static void ShowOnce(Ref<Toast>& shown, const Ref<Toast>& original, const Ref<SceneObject>& parent,
                         const std::string& message);

    void Initialize(const std::string& message) { SetMessage(message); }
    void Initialize(const std::string& message, float timeToShow, std::function<void()> onToastDurationComplete);
    void SetMessage(const std::string& message);
    /// From the beginning of the fade-in to that of the fade-out.
    void SetDuration(float duration) { durationToDisplay_ = duration; }
    /// Without the callback.
    void Delete();

    void OnCreated() override;
    void OnStart() override { StartRoutine(showRoutine_, Show()); }
    void OnDisabled() override { Delete(); }

private:
    Routine Show();

    Running showRoutine_;
    Ref<CanvasGroup> canvasGroup_;
    float durationToDisplay_ = 0;
    std::function<void()> onComplete_;
};

}
