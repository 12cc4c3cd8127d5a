/*
 * Gathers the battle flow's fixed strings in one struct: key beginnings, player messages, session
 * prefixes, separators and context words. They are compile-time `const char*` pointers with no
 * state, so == between two of them compares addresses, not letters.
 */
#pragma once

namespace battle {

/// Keys, texts and words of the battle flow.
struct GameConstants {
    static constexpr const char* TUT_VIEW_COUNT_KEY = "TUT_VIEW_COUNT_";
    static constexpr const char* TUT_COMPLETE_KEY = "TUT_COMPLETE_";
    static constexpr const char* MESSAGE_ITS_OVER = "That's All Folks!";
    static constexpr const char* MESSAGE_ALL_LEFT = "All Opponents Left";
    // The apostrophe is the typographic one, three bytes in UTF-8: the text has 10 characters but
    // 12 bytes, and doesn't equal one typed with a plain apostrophe.
    static constexpr const char* MESSAGE_TIMES_UP = "Time’s Up!";
    static constexpr const char* MESSAGE_LOAD_FAIL = "Sorry! Game couldn't load";
    static constexpr const char* MATCHMAKING_PREFIX = "matchmakingSession";
    static constexpr const char* GAMESESSION_PREFIX = "gameSession";
    static constexpr const char* DELEM = "_";
    static constexpr const char* SUB_ITEM_DEL = "::";
    static constexpr const char* CONTEXT_PLAYER_LEFT = "player_left";
    static constexpr const char* CONTEXT_PLAYER_JOINED = "player_joined";
    static constexpr const char* CONTEXT_OPPONENT_GAME_LOADING = "opponent_game_loading";
    static constexpr const char* CONTEXT_OPPONENT_DISCONNECTED = "opponent_disconnected";
    static constexpr const char* CONTEXT_EXIT_WARNING = "exit_warning";
};

}
