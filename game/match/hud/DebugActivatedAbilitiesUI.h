#pragma once

#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace match {

/// Lets developers try the abilities of a gear item with other durations and cooldowns. They count when the gear
/// abilities are built the next time. Players never see it.
class DebugActivatedAbilitiesUI : public engine::Component {
public:
    /// One ability.
    struct Row {
        engine::Ref<engine::Label> label, durationText, cooldownText;
        engine::Ref<engine::Toggle> toggle;
        engine::Ref<engine::Slider> duration, cooldown;
    };

    // Set by the scene.

    Row abilityOne, abilityTwo;
    engine::Ref<engine::Button> openBtn, closeBtn;
    engine::Ref<engine::CanvasGroup> myCanvasGrp;

    /// Shows the player's gear in this slot, if it has abilities.
    void Initialize(const std::string& gearLocation);
    void OpenMenu() { SetOpen(true); }
    void CloseMenu() { SetOpen(false); }
    void OnStart() override;

    static std::string SetDurationText(float seconds);
    static std::string SetCooldownText(float seconds);

private:
    void SetOpen(bool open);
    void Bind(Row& row, const std::string& abilityId);
    /// As the row's controls stand now.
    static void Override(const Row& row);

    std::vector<engine::Subscription> listeners_;
};

}
