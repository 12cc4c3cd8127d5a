/*
 * Collects the strings that go into analytics events, so that the same thing is spelled the same
 * way wherever it is reported. Only the values leave the game: a constant can be renamed freely,
 * while a changed value no longer matches the events sent before. Several names share a value, and
 * some values differ from what their name suggests, so look at the value before using one. They
 * are plain character pointers: `==` compares addresses, and joining two with `+` needs a
 * `std::string` on one side.
 */
#pragma once

#include <string>

#include "game/Namespaces.h"
#include "game/ui/panel/UiPage.h"

namespace bi {

/// The words that events use for what the player sees and does.
class BiConstants {
public:
    // The name of a page as events report it. Pages may share a name, so it can't be turned back
    // into a page.
    static std::string GetBIName(ui::UiPage page);

    /// Parameters that go with every event.
    struct StrellBiResParameterConstants {
        // These are keys and not values. The number at the end is part of the key, and the prefix
        // tells whole numbers from strings.
        static constexpr const char* RES_INT_FIELD3 = "res_int_field3";
        static constexpr const char* RES_INT_FIELD4 = "res_int_field4";
        // `BiEventService::SetKinoaSessionId` keeps the session id under this key, so another use
        // of it as a common parameter would collide with that.
        static constexpr const char* RES_STR_FIELD0 = "res_str_field0";
    };

    static constexpr const char* NOT_ELIGIBLE = "not_eligible";
    // The value speaks of an insufficient balance; search the events for that and not for the
    // constant's name.
    static constexpr const char* LOW_BALANCE = "insufficient_balance";
    static constexpr const char* NFT_VIEW = "nft_view";
    // Reported as a click, although the name speaks of a view. `NFT_VIEW` does end in "view".
    static constexpr const char* PG_NFT_VIEW = "playground_nft_click";
    static constexpr const char* PRE_TOURNEY_VIEW = "pretourney_loadout";

    // Match road.
    static constexpr const char* EVENT_PVP_BATTLE = "pvp_battle";
    // Has no "pvp" in its value, unlike its neighbours, so a filter on that prefix misses it.
    static constexpr const char* EVENT_SELECTION = "event_selection";
    static constexpr const char* EVENT_PVP_TUTORIAL = "pvp_tutorial";
    static constexpr const char* EVENT_PVP_MATCHMAKING = "pvp_matchmaking";
    static constexpr const char* EVENT_PVP_GAMEPLAY = "pvp_gameplay";
    static constexpr const char* EVENT_PVP_RESULT = "pvp_result";
    // The counterpart for tournaments is `TOURNAMENT_GAME_END`; the prefix of the value is what
    // tells the two apart.
    static constexpr const char* PVP_GAME_END = "pvp_game_end";
    // Has the same value as `FUE_GAME_SELECTED`. Where both are used, another parameter must tell
    // the first-user experience from a normal choice.
    static constexpr const char* ACTION_GAME_SELECTED = "game_selected";
    static constexpr const char* ACTION_CANCEL_MATCHMAKING = "cancel_matchmaking";
    static constexpr const char* ACTION_FIND_ANOTHER_MATCH = "find_another_match";
    static constexpr const char* ACTION_EXIT = "exit";
    // The same word as `MATCH_TYPE_REMATCH`: here it is what the player does, there the kind of
    // match.
    static constexpr const char* ACTION_REMATCH = "rematch";
    static constexpr const char* ACTION_MATCH_OTHER = "match_other";
    static constexpr const char* ACTION_ADD_FUNDS = "add_funds";
    static constexpr const char* ACTION_LEADERBOARD = "leaderboard";
    // Not to be confused with `ACTION_AUTO`, whose value is the shorter "auto". The two are
    // different actions in the reports.
    static constexpr const char* ACTION_AUTO_PROCEED = "auto_proceed";
    static constexpr const char* ACTION_AUTO = "auto";
    // "finding_a_match" and the "looking_for_match" of `LOOKING_FOR_MATCH` are separate values, so
    // swapping one constant for the other changes the event.
    static constexpr const char* FINDING_MATCH = "finding_a_match";
    static constexpr const char* RESULT_PENDING_BI = "pending";
    // The value is just "history", without a word about matches, so the event needs something else
    // to say whose history it is.
    static constexpr const char* MATCH_HISTORY = "history";

    // Match states and triggers.
    static constexpr const char* STATE_START_MATCHMAKING = "start_matchmaking";
    static constexpr const char* STATE_MATCHMAKING_IN_PROGRESS = "matchmaking_in_progress";
    static constexpr const char* LOOKING_FOR_MATCH = "looking_for_match";
    static constexpr const char* STATE_MATCH_FOUND = "match_found";
    static constexpr const char* STATE_MATCH_NOT_FOUND = "match_not_found";
    static constexpr const char* MATCHMAKING_INITIATED = "matchmaking_initiated";
    static constexpr const char* TOAST_MESSAGES = "toast_messages";
    // Differs from `LOOKING_FOR_MATCH` in that it speaks of a new opponent.
    static constexpr const char* STATE_LOOKING_FOR_NEW_OPPONENT = "looking_for_new_opponent";
    static constexpr const char* STATE_WAITING_FOR_OPPONENT = "waiting_for_opponent";
    static constexpr const char* STATE_GAME_START = "game_start";
    static constexpr const char* STATE_GAME_OVER = "game_over";
    // Equal to `CONTEXT_EXIT_WARNING`. Only the parameter that carries it shows whether a state or
    // a context is meant.
    static constexpr const char* STATE_EXIT_WARNING = "exit_warning";
    static constexpr const char* STATE_CONFIRM_EXIT = "confirm_exit";
    static constexpr const char* STATE_WAITING_FOR_RESULT = "waiting_for_result";
    // The three outcomes of a finished match. `RESULT_PENDING_BI` is the value for a result that
    // isn't known yet.
    static constexpr const char* STATE_WON = "won";
    static constexpr const char* STATE_LOST = "lost";
    static constexpr const char* STATE_TIE = "tie";
    static constexpr const char* TRIGGER_GAME_RESULT_RECEIVED = "game_result_received";
    // Who left is part of the trigger: this one is for the opponent and the next for the player.
    // `MATCH_ABANDONED` names neither.
    static constexpr const char* TRIGGER_OPPONENT_ABANDONED = "opponent_abandoned";
    static constexpr const char* TRIGGER_SELF_ABANDONED = "self_abandoned";
    static constexpr const char* TRIGGER_PAUSE_RESUME = "pause_resume";
    static constexpr const char* MATCH_TYPE_REGULAR = "regular";
    static constexpr const char* MATCH_TYPE_REMATCH = "rematch";
    // The same value as `FUE`, so a search for "fue" finds both the match type and the general
    // word.
    static constexpr const char* MATCH_TYPE_FUE = "fue";
    static constexpr const char* CONTEXT_PLAYER_JOINED = "player_joined";
    static constexpr const char* CONTEXT_OPPONENT_GAME_LOADING = "opponent_game_loading";
    static constexpr const char* CONTEXT_OPPONENT_DISCONNECTED = "opponent_disconnected";
    static constexpr const char* CONTEXT_EXIT_WARNING = "exit_warning";
    static constexpr const char* GAME_TYPE_ASYNC = "async";
    static constexpr const char* GAME_TYPE_BATTLE = "battle";
    static constexpr const char* GAME_TYPE_TOURNAMENT = "tournament";
    // The value is "real_time" and doesn't mention PvP. It stands against the two asynchronous
    // types that follow.
    static constexpr const char* TYPE_PVP_MATCH = "real_time";
    // The asynchronous types tell apart how a session comes about: this one opens a new session,
    // the next is matched against one that is pending.
    static constexpr const char* TYPE_ASYNC_PLAY = "create_new_session";
    static constexpr const char* TYPE_ASYNC_MATCH = "matched_vs_pending_session";
    // Written in mixed case, unlike the lower-case words around it. Comparisons that heed case
    // must use it exactly so; the same goes for `TIME_BASED` and `ROUND_BASED`.
    static constexpr const char* BATTLE_MATCH = "BattleMatchData";
    static constexpr const char* RACKET_BATTLE = "racket_battle";
    static constexpr const char* INTERNET_DISCONNECTED = "internet_disconnected";
    // The connection is back, whereas `RECONNECTING` is for the time in which it is still being
    // restored.
    static constexpr const char* RECONNECTED = "reconnected";
    static constexpr const char* RECONNECTING = "reconnecting";
    static constexpr const char* MATCH_ABANDONED = "match_abandoned";
    static constexpr const char* TIME_BASED = "TimeBased";
    static constexpr const char* ROUND_BASED = "RoundBased";

    // Views.
    static constexpr const char* MATCHMAKING_VIEW = "matchmaking_view";
    // The value has an underscore between "game" and "loader" that the constant's name lacks.
    static constexpr const char* GAMELOADER_VIEW = "game_loader_view";
    static constexpr const char* TUTORIAL_VIEW = "tutoral_view";
    static constexpr const char* GAME_VIEW = "game_view";
    static constexpr const char* RESULT_VIEW = "result_view";
    static constexpr const char* MATCH_CARD = "match_card";
    static constexpr const char* SHOP_VIEW = "shop_view";
    // Ends in "click", though it stands among the views.
    static constexpr const char* INVENTORY_NFT = "inventory_nft_click";
    static constexpr const char* MARKETPLACE_BUY_POPUP = "marketplace_buy_popup";
    static constexpr const char* SHOP_BUY_POPUP = "shop_buy_popup";
    static constexpr const char* BOTTOM_MENU = "bottom_menu";
    // Capitals and a space, unlike the other values in this group. It isn't the popup, which is
    // `UPGRADE_REWARD_POPUP`.
    static constexpr const char* UPGRADE_REWARDS = "UPGRADE REWARDS";
    static constexpr const char* LOOT_BOX_LOADING = "lootbox_loading";
    static constexpr const char* NFT_LOADING_COMPLETE = "nft_loading_complete";
    static constexpr const char* PERMISSION_TEASER_NON_BLOCKING_NAGGING = "permissions_teaser_non_blocking_nagging";
    static constexpr const char* OTP_SCREEN_WARNING_POPUP = "otp_screen_warning_popup";
    static constexpr const char* SOCIAL_LEADERBOARD = "social_leaderboard";
    static constexpr const char* USER_PROFILE = "user_profile";
    // Without the "_view" that `MATCHMAKING_VIEW` has, so the two count as different places.
    static constexpr const char* MATCH_MAKING = "matchmaking";
    static constexpr const char* SHARDS_SCREEN = "shards_screen";
    // Reported as "inventory". `GetBIName` gives "Inventory" with a capital for the inventory
    // page, which is another value wherever case counts.
    static constexpr const char* LOADOUT = "inventory";
    static constexpr const char* BATTLE_INFO_POPUP = "battle_info_popup";
    static constexpr const char* TOURNAMENT_INFO_POPUP = "tournament_info_popup";
    static constexpr const char* INFO_POPUP = "info_popup";
    // The value has a "z", as do those of `MERCHANDIZING_WIDGET` and `MERCHANDISING`, however the
    // constant itself is spelled.
    static constexpr const char* MERCHANDISE_POPUP = "merchandizing_popup";
    static constexpr const char* UPGRADE_REWARD_POPUP = "upgrade_reward_popup";
    // The value begins with "nft_", which the name leaves out.
    static constexpr const char* XP_PROGRESS_BAR = "nft_xp_progress_bar";
    static constexpr const char* WIDGET = "widget";
    static constexpr const char* AD_WIDGET = "ad_widget";
    static constexpr const char* MERCHANDIZING_WIDGET = "merchandizing_widget";

    // Tournaments and scores.
    static constexpr const char* TOURNAMENT_BATTLE = "tournament_battle";
    static constexpr const char* TOURNAMENT_GAMEPLAY = "tournament_gameplay";
    static constexpr const char* TOURNAMENT_RESULT = "tournament_result";
    static constexpr const char* SINGLE_ENTRY = "single_entry";
    static constexpr const char* MULTI_ENTRY = "multi_entry";
    static constexpr const char* BEST_SCORE = "best_score";
    static constexpr const char* TOTAL_SCORE = "total_score";
    // Reported as the "last" score, while `RECENT` keeps the word "RECENT".
    static constexpr const char* RECENT_SCORE = "last_score";
    static constexpr const char* TOTAL_WINS = "total_wins";
    // The short forms in capitals are values of their own and don't match `BEST_SCORE`,
    // `TOTAL_SCORE` and `RECENT_SCORE`.
    static constexpr const char* BEST = "BEST";
    static constexpr const char* TOTAL = "TOTAL";
    static constexpr const char* RECENT = "RECENT";
    static constexpr const char* SINGLE_PLAYER = "single_player";
    // Names the information itself; its popup has a separate value in `BATTLE_INFO_POPUP`.
    // Tournaments have the same pair.
    static constexpr const char* BATTLE_INFO = "battle_info";
    static constexpr const char* TOURNAMENT_ENTRY = "tournament_entry";
    static constexpr const char* TOURNAMENT_INFO = "tournament_info";
    static constexpr const char* TOURNAMENT_DETAILS = "details";
    // The same value as the general `CONFIRM`, so the word alone doesn't show that a tournament
    // was confirmed.
    static constexpr const char* TOURNAMENT_CONFIRM = "confirm";
    static constexpr const char* CANCEL = "cancel";
    static constexpr const char* TOURNAMENT_GAME_END = "tournament_game_end";

    // Generic actions and values.
    static constexpr const char* ACTION_NEXT = "next";
    static constexpr const char* ACTION_SKIP = "skip";
    // In the past form, "failed", unlike "next" and "skip" beside it.
    static constexpr const char* ACTION_FAIL = "failed";
    static constexpr const char* ACTION_DONE = "done";
    static constexpr const char* VIEW_OPEN = "view_open";
    static constexpr const char* CLICK = "click";
    static constexpr const char* VIEW_GONE = "view_gone";
    static constexpr const char* POPUP = "popup";
    // A second name for the value of `POPUP`. Either gives the same event, and a change to one
    // must be made to the other.
    static constexpr const char* POP_UP = "popup";
    static constexpr const char* ADD_MONEY = "add_money";
    static constexpr const char* CONFIRM = "confirm";
    static constexpr const char* WARNING = "warning";
    static constexpr const char* BACK = "back";
    static constexpr const char* CHANGE_TAB = "change_tab";
    static constexpr const char* ACTIVE = "active";
    static constexpr const char* INACTIVE = "inactive";
    // A string, so it belongs among the string parameters. A numeric parameter takes the number -1
    // instead.
    static constexpr const char* INVALID_VALUE = "-1";
    static constexpr const char* SOURCE = "source";
    // Written in camel case, unlike most keys here, and it must stay so to match.
    static constexpr const char* REQUEST_ID = "requestId";
    static constexpr const char* INFO = "info";
    static constexpr const char* APP_LAUNCH = "app_launch";
    static constexpr const char* LOADING_COMPLETE = "loading_complete";

    // First-user experience, spinner and boosters.
    static constexpr const char* FUE = "fue";
    static constexpr const char* FUE_GAME_SELECTED = "game_selected";
    static constexpr const char* ONBOARDING = "onboarding";
    static constexpr const char* SPINNER = "spinner";
    // Begins with "spin_" and not "spinner_", like `SPIN_REWARD`.
    static constexpr const char* SPINNER_REWARD_INFO = "spin_reward_info";
    static constexpr const char* SPIN = "spin";
    static constexpr const char* SPIN_REWARD = "spin_reward";
    // The value doesn't mention the spinner, while the claim with a multiplier has a value of its
    // own.
    static constexpr const char* SPINNER_CLAIM_REWARD = "claim_reward";
    static constexpr const char* MULTIPLIER_CLAIM_REWARD = "multiplier_claim_reward";
    static constexpr const char* SPINNER_CLAIM_JACKPOT = "claim_jackpot";
    static constexpr const char* XP_BOOSTER = "xp_booster";
    static constexpr const char* COIN_BOOSTER = "coin_booster";
    static constexpr const char* QUICK_PLAY = "quick_play";

    // Meta game, champs and gear.
    static constexpr const char* LEVEL_UP = "level_up";
    // Meant to follow another word and brings its own underscore: "upgrade" becomes
    // "upgrade_gear". Adding a separator before it would double the underscore.
    static constexpr const char* GEAR_SUFFIX = "_gear";
    static constexpr const char* META_GAME = "meta_game";
    static constexpr const char* ADD_REFERRAL_CODE = "add_referral_code";
    static constexpr const char* VALID_CODE = "valid_code";
    static constexpr const char* INVALID_CODE = "invalid_code";
    static constexpr const char* ARENA = "arena";
    static constexpr const char* SELECT_ARENA = "select_arena";
    static constexpr const char* COLLECTIBLES = "collectibles";
    static constexpr const char* PELLMAR_TOKEN = "pellmar_token";
    static constexpr const char* RALLY_TOKEN = "rally_token";
    static constexpr const char* CONTEST = "contest";
    static constexpr const char* PLAYGROUND = "playground";
    static constexpr const char* GAME_SETTINGS = "game_settings";
    static constexpr const char* NFT_OPTIONS = "nft_options";
    static constexpr const char* NFT_SELECTED = "nft_selected";
    static constexpr const char* PRODUCT_CLICKED = "product_clicked";
    static constexpr const char* STATS = "stats";
    static constexpr const char* COSMETICS = "cosmetics";
    static constexpr const char* UPGRADE = "upgrade";
    // The value is only "equipped", so the event must say elsewhere that it is about gear.
    static constexpr const char* GEAR_EQUIPPED = "equipped";
    static constexpr const char* GEAR_NOT_EQUIPPED = "not_equipped";
    static constexpr const char* RECRUITMENT_SUCCESS = "recruitment_success";
    static constexpr const char* RECRUIT = "recruit";
    static constexpr const char* RECRUIT_PASS = "recruit_pass";
    static constexpr const char* MERCHANDISING = "merchandizing";
    // The skip itself; the popup that asks about it has the longer value below. The season pass
    // has the same pair, so a step and its popup can be counted apart.
    static constexpr const char* SKIP_MILESTONE = "skip_milestone";
    static constexpr const char* SKIP_MILESTONE_POPUP = "skip_milestone_popup";
    static constexpr const char* MILESTONE_REWARD_CARD = "milestone_reward_card";
    static constexpr const char* BUY_SEASON_PASS = "buy_season_pass";
    static constexpr const char* BUY_SEASON_PASS_POPUP = "buy_season_pass_popup";
};

}
