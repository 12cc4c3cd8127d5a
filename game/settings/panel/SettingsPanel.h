/*
 * The game's own settings, an extension of SettingsPanelBase that must define OnShareClicked
 * because the base leaves it pure.
 */
#pragma once

#include <array>
#include <memory>

#include "engine/ui/Image.h"
#include "game/settings/panel/SettingsPanelBase.h"

namespace ui {
struct Page;
}
namespace api {
struct NetworkResponse;
}

namespace settings {

class DebugSection;

/// The game's settings.
class SettingsPanel : public SettingsPanelBase {
public:
    /// Silent, and audible.
    using VolumeSprites = std::array<std::shared_ptr<Sprite>, 2>;

    Ref<DebugSection> debugSection;
    Ref<SceneObject> submitLogsSection, pendingUpdate;
    VolumeSprites musicSprites, soundSprites;
    Ref<Image> musicHandleImage, soundHandleImage;

    static void Register();

    void Show() override;
    // The base subscribes its sliders through pointers to virtual members, so these two overrides
    // run on a slider change by themselves. Subscribing them again in OnStart would run them twice
    // for one change.
    void OnMusicValueChanged(float value) override;
    void OnSoundFXValueChanged(float value) override;
    void OnShareClicked() override;
    void OnShareAccessCodeClicked();
    void OnOptionalAppUpdate();
    void OnLoggingSubmitLogs();

    void OnStart() override;

private:
    void Build(Page& page);
    void OnRemovalConfirmed() override;
    void OnAccessCodeFlag(const api::NetworkResponse& response);

    bool awaitsFlag_ = false;
};

}
