#pragma once

namespace match {

/// What the old game keeps among the device's preferences: whole numbers, 0 when absent.
struct PrototypeKeys {
    static constexpr const char* Diamonds = "Diamonds";
    /// With the mannequin's number: 1 when it was bought.
    static constexpr const char* Unlocked = "Unlocked";
    /// The chosen mannequin.
    static constexpr const char* Player = "Player";
    /// Counts the matches that were won; also the number of the next opponent.
    static constexpr const char* Match = "Match";

    /// Tournaments won.
    static constexpr const char* Tournament = "Tournament";
    /// Matches won in this one.
    static constexpr const char* TournamentMatch = "Tournament Match Number";

    // The bracket: slot 0 is the player's, and 1 his first opponent's.

    /// With the slot's number: what its character wears.
    static constexpr const char* Opponent = "Opponent ";
    /// The slots of those who win their first matches.
    static constexpr const char* PlayerOpponent = "Middle Layer Player Opponent";
    static constexpr const char* TopCharacter = "Middle Layer Top Character";
    static constexpr const char* BottomCharacter = "Middle Layer Bottom Character";
    /// Which of the last two reaches the final: 0 for the top one.
    static constexpr const char* Winner = "Middle Layer Winner";
};

}
