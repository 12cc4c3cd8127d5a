#pragma once

#include <array>

#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace settings {

/// The settings' tools for testers: money, a skill rating, and another server environment.
class DebugSection : public Component {
public:
    enum Currency { Ticket, Seasonal, Virtual, Real };
    /// The feedback shows in place of the row.
    struct Credit {
        Ref<SceneObject> rowContainer;
        Ref<InputField> input;
        Ref<Label> feedback;
    };

    /// By `Currency`.
    std::array<Credit, 4> credits;
    Ref<InputField> trueSkillInput, envChangeInput;

    /// Fills a column.
    static Ref<DebugSection> Make(SceneObject& column);

    void HideFeedback();
    void OnDebugAddTicketCurrency() { Add(Ticket); }
    void OnDebugAddSeasonalCurrency() { Add(Seasonal); }
    void OnDebugAddVirtualCurrency() { Add(Virtual); }
    void OnDebugAddRealCurrency() { Add(Real); }
    void OnDebugSetTrueSkill();
    void OnDebugEnvChangeClicked();

private:
    void Add(Currency currency);
    Routine TellOutcome(Credit credit, bool success);
};

}
