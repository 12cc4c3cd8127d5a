#pragma once

#include <optional>
#include <string>

#include "game/gameContent/data/EntryFee.h"
#include "game/gameContent/data/Repetition.h"

namespace gameContent {
struct BattleEvent;
}

namespace tournament {

struct BattleSessionResult;

/// How far a tournament has come for a player who has entered it.
struct Completion {
    /// It has had enough players; and his result is there too.
    bool isComplete = false, isCalculated = false;

    /// The standings may be null.
    static Completion Of(const gameContent::BattleEvent& event, const BattleSessionResult* standings);
};

/// What the Play button before a match says and does.
struct PlayState {
    static constexpr const char* RESULT_CALCULATING_FORMAT_TEXT =
        "CONTINUE \n <size=50%>WAITING FOR PLAYERS TO FINISH PLAYING. CHECK BACK SOON.";

    struct Facts {
        gameContent::EventDisplayStatus status{};
        bool requirementsMet = true;
        /// The level that the player lacks, in words; empty when he has it.
        std::string lackingLevel;
        /// He was found too poor before, and no popup may lead him to the shop.
        bool isBlockedByFunds = false;
        Completion completion;
    };

    std::string caption;
    /// It can be tapped.
    bool isFree = false;
    /// A tap shows how the tournament ended, and starts nothing.
    bool showsResult = false;
    /// The step of the fee that stands beside the caption.
    std::optional<gameContent::EntryFeeList> fee;

    static PlayState Of(const gameContent::BattleEvent& event, const Facts& facts);
};

}
