#pragma once

#include <memory>
#include <string>

#include "game/Namespaces.h"

namespace gameContent {
struct BattleEvent;
}

namespace tournament {

struct BattleSessionResult;

/// What the screen before a match tells analytics, for a tournament or a plain match.
struct PreTourneyReport {
    std::shared_ptr<gameContent::BattleEvent> event;
    /// May be null.
    std::shared_ptr<BattleSessionResult> standings;
    /// The open tab and the other one, in lower case.
    std::string section, otherSection;
    std::string displayedInfo;

    void Shown() const;
    void TabChanged() const;
    void Started(bool cannotPay) const;
    void LoadoutClicked() const;
    void Cancelled() const { Decided("cancel", "cancel"); }

private:
    void Decided(const char* tournamentAction, const char* matchAction) const;
    void SendTournament(const char* action, const std::string& name, const char* context = nullptr) const;
    void SendMatch(const char* action, const std::string& name) const;
};

}
