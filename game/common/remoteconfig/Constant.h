/*
 * Gathers the fixed names and texts that would otherwise be typed again wherever they're used,
 * along with a few addresses. The constants are compile-time data: as static constexpr members
 * they're inline since C++17 and need no definition in a source file. The addresses are functions,
 * because their values come from Links at run time, so the links have to be in place before one is
 * called. A constant's C++ name can change freely, but its text may already be in stored data,
 * remote settings or reports and has to go on matching them.
 */
#pragma once

#include <string>

#include "game/common/remoteconfig/StorageKey.h"

namespace common {

/// Names and texts that several features share.
class Constant {
public:
    // Keys of what the app stores.
    static constexpr StoredNumber ZANDOR_DEVICE_ID{"zandorDeviceId"};
    // A plain const char* key says nothing about the kind of value behind it, unlike the
    // StoredNumber and StoredJson keys, so reader and writer have to agree on it by themselves.
    // Comparing two such pointers with == compares addresses, not characters; wrap one in
    // std::string_view to compare the text.
    static constexpr const char* IDFA_PERMISSION = "idfa_permission";
    static constexpr const char* JWT = "jwt";
    static constexpr StoredJson UTM_DATA{"UTM_DATA"};
    // This key and the next differ by the prefix "app": userJsonString and appUserJsonString are
    // two entries, and writing one leaves the other as it was.
    static constexpr StoredJson USER_JSON_STRING_KEY{"userJsonString"};
    static constexpr StoredJson APP_USER_JSON_STRING_KEY{"appUserJsonString"};
    static constexpr StoredJson APP_USER_RENEW_TOKEN_STRING_KEY{"appUserRenewTokenString"};
    static constexpr const char* USER_WALLET_INFO = "userWalletInfo";
    static constexpr StoredJson USER_XP_INFO{"userXpInfo"};
    // The stored text is longer than the constant suggests, so a search of stored data needs
    // userTrueSkillInfo.
    static constexpr StoredJson USER_TS_INFO{"userTrueSkillInfo"};
    static constexpr StoredJson USER_JSON_LOGIC{"userJsonLogic"};
    // Starts with a capital letter, unlike userJsonLogic above. Use the constant instead of typing
    // the text: in an exact match, userResourcesJsonLogic would be another key.
    static constexpr StoredJson USER_RESOURCES_JSON_LOGIC{"UserResourcesJsonLogic"};
    static constexpr const char* REDEEMED_STARTER_OFFER = "redeemedStarterOffer";
    static constexpr const char* SUGGESTED_USER_NAME = "suggestedUserName";
    static constexpr const char* TEMPORARY_FIRST_NAME = "temporary_first_name";
    static constexpr const char* TEMPORARY_LAST_NAME = "temporary_last_name";
    static constexpr const char* CURRENT_SEASON_TITLE = "current_season_title";
    static constexpr const char* OPENED_PURCHASE = "lastOpenedPurchase";
    // Kept apart from the A/B test's country code below, so changing one doesn't move the other.
    static constexpr const char* USER_COUNTRY_ISO_CODE = "USER_COUNTRY_ISO_CODE";
    static constexpr const char* ABTEST_COUNTRY_ISO_CODE = "ABTEST_COUNTRY_ISO_CODE";
    static constexpr const char* SPINNER_TIMER = "SPINNER_TIMER";
    // The texts of the spin keys drop the _KEY ending of their constants: LAST_SPIN_TIME_KEY holds
    // "LAST_SPIN_TIME".
    static constexpr StoredNumber LAST_SPIN_TIME_KEY{"LAST_SPIN_TIME"};
    static constexpr StoredNumber SPIN_RESET_TIME_KEY{"SPIN_RESET_TIME"};
    // Carries the same text as SPIN_COUNT below, so both name one entry: a 3 stored under this
    // constant is the 3 read under the other. Treat a write through either as a write to both.
    static constexpr StoredNumber REMAINING_SPIN_COUNT{"SPIN_COUNT"};
    static constexpr StoredNumber SPIN_COUNT{"SPIN_COUNT"};
    static constexpr StoredNumber SPIN_REMAINING_DAYS_KEY{"SPIN_REMAINING_DAYS"};
    // The text has the plural TIMERS where the constant has TIMER. Changing the text would leave
    // values stored so far behind under the old key.
    static constexpr const char* SPIN_TIMER_COMPLETED = "SPIN_TIMERS_COMPLETED";
    static constexpr StoredNumber SPINNER_TIME_ELAPSED{"SPINNER_TIME_ELAPSED"};
    static constexpr StoredNumber FUE_VIEW_NUMBER{"FUE_VIEW_NUMBER"};
    static constexpr StoredNumber GAME_RESULT_COUNT{"GameResultCount"};
    static constexpr StoredJson PENDING_MATCHES{"PendingMatches"};
    static constexpr const char* MUSIC_AUDIO_LEVEL = "MUSIC_AUDIO_LEVEL";
    static constexpr const char* SOUNDFX_AUDIO_LEVEL = "SOUNDFX_AUDIO_LEVEL";
    // These two texts keep KEY but leave out DISPLAY. The counts are separate entries, so
    // resetting NUDGE_SESSION_COUNT_KEY doesn't touch NUDGE_COUNT_KEY.
    static constexpr StoredNumber NUDGE_DISPLAY_COUNT_KEY{"NUDGE_COUNT_KEY"};
    static constexpr StoredNumber NUDGE_SESSION_DISPLAY_COUNT_KEY{"NUDGE_SESSION_COUNT_KEY"};
    static constexpr StoredJson NUDGE_COOLDOWN_TIME{"NUDGE_COOLDOWN_TIME"};
    static constexpr StoredJson NUDGE_CONSUMED_PACK_COOLDOWN_TIME{"NUDGE_CONSUMED_PACK_COOLDOWN_TIME"};
    // The counterpart for coins is COIN_ACTIVE_DURATION further down, with the text
    // totalCoinRewardTime. This text has no XP in it, so the word Coin alone tells the pair apart.
    static constexpr const char* XP_ACTIVE_DURATION = "totalRewardTime";
    // A yes-or-no name with a number's type: neither of the two key types used here is for a bool,
    // so the state is kept as a number.
    static constexpr StoredNumber IS_XP_MULTI_READY{"XPMultiReady"};
    static constexpr const char* XP_BOOSTER_REWARD_COLLECTED_TIME = "XP_BoosterRewardTime";
    static constexpr const char* XP_BOOSTER_REMAINING_TIME = "XP_BOOSTER_REMAINING_TIME";
    static constexpr StoredNumber XP_BOOSTER_MULTIPLIER{"XP_BOOSTER_MULTIPLIER"};
    // The next three keys are for coins, yet their texts also begin with XP_. Two of them, such as
    // XP_BOOSTER_COIN_MULTIPLIER, even begin with XP_BOOSTER_, so a search or clean-up by that
    // prefix would take coin entries along with the XP ones.
    static constexpr const char* XP_BOOSTER_COIN_REWARD_COLLECTED_TIME = "XP_CoinBoosterRewardTime";
    static constexpr const char* COIN_BOOSTER_REMAINING_TIME = "XP_BOOSTER_COIN_REMAINING_TIME";
    static constexpr StoredNumber COIN_BOOSTER_MULTIPLIER{"XP_BOOSTER_COIN_MULTIPLIER"};
    // This JSON entry and IS_DAILY_XP_BOOSTER_ACTIVE have different keys, so a change to one
    // doesn't reach the other by itself. The coin booster has the same pair.
    static constexpr StoredJson DAILY_XP_ACTIVE_BOOSTER{"DAILY_XP_ACTIVE_BOOSTER"};
    static constexpr StoredJson DAILY_COIN_ACTIVE_BOOSTER{"DAILY_COIN_ACTIVE_BOOSTER"};
    static constexpr const char* IS_DAILY_XP_BOOSTER_ACTIVE = "IS_DAILY_XP_BOOSTER_ACTIVE";
    static constexpr const char* IS_DAILY_COIN_BOOSTER_ACTIVE = "IS_DAILY_COIN_BOOSTER_ACTIVE";
    static constexpr const char* COIN_ACTIVE_DURATION = "totalCoinRewardTime";
    static constexpr StoredNumber IS_COIN_MULTI_READY{"CoinMultiReady"};
    static constexpr const char* LAST_SERVER_TIME = "LastServerTime";
    static constexpr const char* APP_LAUNCH_TIME = "APP_LAUNCH_TIME";
    static constexpr const char* FIRST_SESSION_TIME = "FIRST_SESSION_TIME";
    static constexpr const char* FIRST_SESSION_STARTED = "FIRST_SESSION_STARTED";
    // A time kept as JSON, like NUDGE_COOLDOWN_TIME, while LAST_SPIN_TIME is a number: the name of
    // a time key doesn't tell its format, the type does.
    static constexpr StoredJson TOTAL_TIME_SPENT{"TOTAL_TIME_SPENT"};
    static constexpr const char* UA_ADD_TO_WISH_LIST_STATUS = "UA_ADD_TO_WISH_LIST_STATUS";
    static constexpr const char* UA_CUSTOMIZE_PRODUCT_STATUS = "UA_CUSTOMIZE_PRODUCT_STATUS";
    static constexpr const char* UA_INITIATE_CHECKOUT_STATUS = "UA_INITIATE_CHECKOUT_STATUS";
    static constexpr const char* UA_ADD_PAYMENT_INFO_STATUS = "UA_ADD_PAYMENT_INFO_STATUS";
    static constexpr const char* UA_DONATE_STATUS = "UA_DONATE_STATUS";
    static constexpr StoredNumber Next_Claim_Reward_TIME{"Next_Claim_Reward_TIME"};
    static constexpr StoredNumber Reset_Claim_Reward_TIME{"Reset_Claim_Reward_TIME"};
    static constexpr StoredNumber NEW_CHARACTER_REVEAL{"NEW_CHARACTER_REVEAL"};
    static constexpr const char* LAST_PLAYED_BATTLE = "LAST_PLAYED_BATTLE";
    // The text looks like the name of a constant, but kCharacterSelectionKey is the stored key
    // itself.
    static constexpr const char* SELECTED_CHARACTER_KEY = "kCharacterSelectionKey";
    static constexpr StoredJson SOLD_NFT_IDS{"SoldNFTIds"};
    // The TEMP_ prefix is in the constants only: the three highscore keys are stored without it,
    // whereas TEMP_ENV below has it in its text as well.
    static constexpr StoredNumber TEMP_OLD_SEASON_HIGHSCORE{"old_season_highscore"};
    static constexpr StoredNumber TEMP_CURRENT_SEASON_HIGHSCORE{"current_season_highscore"};
    static constexpr const char* TEMP_NEW_SEASON_HIGHSCORE_ACHIEVED_TIME = "new_season_highscore_time";
    static constexpr const char* ENCRYPTED_PELLMAR_KEY = "ENCRYPTED_PELLMAR_KEY";
    static constexpr StoredJson USER_USED_ACCESS_CODE_KEY{"UserUsedAccessCode"};
    static constexpr StoredJson WHITE_LISTED_USER_KEY{"IsWhitelistedUser"};
    static constexpr StoredJson USER_ALLOWED_GAMEPLAY_WITH_OUT_ACCESS_CODE_KEY{"AllowGameplayWithoutAccessCode"};
    static constexpr const char* IS_APP_INSTALLED = "IS_APP_INSTALLED";
    static constexpr const char* NEW_EVENT_ADDED = "New_Event_Added";
    static constexpr StoredNumber MISSION_CHAPTER_LENGTH{"Mission_Chapter_Length"};
    static constexpr StoredJson ACTIVE_SEASON_CHALLENGE_IDS{"Active_Season_Challenge_Ids"};
    static constexpr const char* ACTIVE_KICKOFF_SHOWN = "ACTIVE_KICKOFF_SHOWN";
    static constexpr StoredNumber NEW_CHALLENGE_ADDED{"New_Challenge_Added"};
    static constexpr StoredNumber SAVED_CHALLENGE_DAY{"saved_challenge_day"};
    static constexpr StoredNumber UNLOCK_ANIMATION_PLAYED{"UnlockAnimationPlayed"};
    static constexpr StoredJson FUE_SAVE_DATA_KEY{"fue_save_data"};
    static constexpr const char* FUE_PVP_EVENT = "fue_pvp_event";
    static constexpr StoredNumber FUE_TUTORIAL_COMPLETE{"fue_tutorial_complete"};
    // This and the next three are separate keys, so marking one finger tap as seen leaves the
    // other three unseen.
    static constexpr const char* FUE_QUEST_FINGER_TAP_SEEN = "fue_quest_finger_tap_seen";
    static constexpr const char* FUE_QUEST_CLAIM_FINGER_TAP_SEEN = "fue_quest_claim_finger_tap_seen";
    static constexpr const char* FUE_CHARACTER_PANEL_BACK_FINGER_TAP_SEEN = "fue_character_panel_back_finger_tap_seen";
    static constexpr const char* FUE_GEAR_CLOSE_FINGER_TAP_SEEN = "fue_gear_close_finger_tap_seen";
    static constexpr StoredNumber SHOULD_SHOW_FUE{"should_show_fue"};
    static constexpr StoredNumber USER_MISSION_PROGRESS{"user_mission_progress"};
    static constexpr StoredJson COMBINED_AB_TEST_VARIATION_WITH_STRING_VALUE{
        "combined_ab_test_variation_with_string_value"};
    static constexpr StoredNumber TEMP_ENV{"TEMP_ENV"};
    static constexpr const char* SHOP_ITEM_GROUP_IDS = "shop_item_group_ids";
    static constexpr StoredJson NEXT_KINOA_POPUP_COOLDOWN_EPOCHTIME{"nextKinoaPopupCooldownEpochTime"};
    static constexpr const char* SHOW_MISSION_MAP_TAPPY_FINGER = "show_mission_map_tappy_finger";

    // How a user signed up.
    static constexpr const char* SIGN_UP_MEDIUM_FIREBASE = "FIREBASE_PHONE_OTP";
    static constexpr const char* SIGN_UP_MEDIUM_ZANDOR = "ZANDOR_PHONE_OTP";
    static constexpr const char* SIGN_UP_MEDIUM_NO_OTP = "NO_OTP";
    static constexpr const char* SIGN_UP_MEDIUM_FIREBASE_APPLE = "FIREBASE_APPLE";
    static constexpr const char* SIGN_UP_MEDIUM_GUEST = "GUEST";
    static constexpr const char* SIGN_UP_MEDIUM_FACEBOOK = "FACEBOOK";
    static constexpr const char* SIGN_UP_MEDIUM_GOOGLE = "GOOGLE";
    // Also the ending of FIREBASE_PHONE_OTP and ZANDOR_PHONE_OTP. Compare the whole text: a search
    // for PHONE_OTP inside a value would match all three.
    static constexpr const char* SIGN_UP_MEDIUM_PHONE = "PHONE_OTP";

    // Tags of log lines.
    static constexpr const char* CHAMP_TEMPLATE_ERROR = "Champ Template Error";
    static constexpr const char* GEAR_DATA_ERROR = "Gear Data Error";
    static constexpr const char* CURRENCY_REWARD_DATA_ERROR = "Currency Reward Data Error";
    // The text is shorter than the constant, so filter a log for Grade Data Error, without Levels.
    static constexpr const char* GRADE_LEVELS_DATA_ERROR = "Grade Data Error";
    // Goes first in the call, ahead of the message, as in
    // EngineRemoteConfigService::ApplyRemoteSettings. A fixed tag lets related lines be found
    // together even when their wording differs.
    static constexpr const char* DBG_STARTUP = "Startup";
    static constexpr const char* DBG_AUDIO = "Audio";
    static constexpr const char* REWARD_ANIM_ERROR = "Reward Anim Error";
    static constexpr const char* DBG_BULLSEYE = "Bullseye";
    // In snake case, unlike the tags above, and without the word Error, so a filter on that word
    // misses it.
    static constexpr const char* SERVER_FAILURES = "server_failures";

    // What a server call was for; reported when it fails.
    static constexpr const char* API_SOURCE_LOOTBOX = "LootBox";
    // The sources have no common spelling: MarketPlace, Ticket-Mechanic and User_Management stand
    // side by side. Where failures are grouped by this text, a changed spelling would count as a
    // new source.
    static constexpr const char* API_SOURCE_MARKETPLACE = "MarketPlace";
    static constexpr const char* API_SOURCE_LEADERBOARD = "LeaderBoard";
    static constexpr const char* API_SOURCE_SPINNER = "Spinner";
    static constexpr const char* API_SOURCE_DEVICE_CREATION = "DeviceCreation";
    static constexpr const char* API_SOURCE_GEARS = "Gears";
    static constexpr const char* API_SOURCE_MATCH_STATS = "MatchStats";
    static constexpr const char* API_SOURCE_WALLET = "Wallet";
    static constexpr const char* API_SOURCE_IAP = "IAP";
    static constexpr const char* API_SOURCE_CHARACTER = "Character";
    static constexpr const char* API_SOURCE_TICKET_MECHANIC = "Ticket-Mechanic";
    static constexpr const char* API_SOURCE_CRAFTING = "Crafting";
    static constexpr const char* API_SOURCE_SHOP = "Shop";
    static constexpr const char* API_SOURCE_GAME_CONTENT = "GameContent";
    static constexpr const char* API_SOURCE_CHARACTER_FEE_REWARD_CONFIG = "Character_Fee_Reward_config";
    static constexpr const char* API_SOURCE_UNCLASSIFIED = "Unclassified";
    static constexpr const char* API_SOURCE_NFT_TEMPLATE = "NFT_Template";
    static constexpr const char* API_SOURCE_SERVER_AB_TEST = "Server_AB_TEST";
    static constexpr const char* API_SOURCE_BLOCKCHAIN = "Blockchain";
    static constexpr const char* API_SOURCE_GAME_CHALLENGE = "GameChallenge";
    static constexpr const char* API_SOURCE_USER_MANAGEMENT = "User_Management";
    static constexpr const char* API_SOURCE_EARN_MORE = "EarnMore";
    static constexpr const char* API_SOURCE_CASH_PRODUCT = "CashProduct";
    static constexpr const char* API_SOURCE_USER_XP = "UserXP";
    static constexpr const char* API_SOURCE_ADS = "Ads";

    // Keys of remote settings.
    static constexpr const char* EVENT_DAILY_LIMIT = "EVENT_DAILY_LIMIT";
    // Unlike the TEMP_ constants among the storage keys, this one names a remote setting.
    // EngineRemoteConfigService looks for such a key among the fetched values first and then in
    // the default document.
    static constexpr const char* TEMP_CURRENT_SEASON_START = "current_season_start";
    static constexpr const char* FIREBASE_AB_TEST_LIST = "firebase_abtest_list";
    static constexpr const char* SWITCH_TO_HOME_SCREEN = "switch_to_home_screen";
    // EngineRemoteConfigService matches keys exactly, so case matters: asking for
    // "ENABLE_QUICK_PLAY" wouldn't find enable_quick_play, while EVENT_DAILY_LIMIT above really is
    // in capitals.
    static constexpr const char* ENABLE_QUICK_PLAY = "enable_quick_play";
    static constexpr const char* PLAYGROUND_BUTTON_DISPLAY_NAME = "playground_button_display_name";
    static constexpr const char* BOT_GEAR_ABILITY_FX_ENABLED = "bot_gear_ability_fx_enabled";
    static constexpr const char* ENABLE_ANNOUNCEMENT_IN_STORY = "enable_announcement_in_story";

    // Names and fields of A/B tests.
    static constexpr const char* ADS_LADDER_AB_TEST_KEY = "AdsLadderABTest_tessivo.ralvanto";
    static constexpr const char* APP_EVENTS_AB_TEST = "EventsABTest_Variant";
    static constexpr const char* APP_ECONOMY_AB_TEST = "EconomyABTest_Variant";
    static constexpr const char* CHALLENGES_VARIANT_NUMBER = "variantNumber";
    static constexpr const char* ADS_AB_VARIANT_KEY = "abVariant";
    static constexpr const char* ADS_VARIANT_LEVELS_KEY = "variantLevels";

    // Folders, screens and texts.
    static constexpr const char* PROFILE_PIC_DIR = "profile_pic";
    // Like profile_pic above, a bare name without separators; the code that builds a path has to
    // add them.
    static constexpr const char* STATIC_DATA_DIR = "staticdata_dir";
    static constexpr const char* EVENT_MODE_CARD_BASE_TEMPLATE_NAME = "EventModeCardBase";
    // {0} takes one value: filled with X, the text begins "Install X, play games". Keep the
    // placeholder when rewording, or the value has nowhere to go.
    static constexpr const char* SHARE_TEXT = "Install {0}, play games and win real cash.";
    static constexpr const char* PVP_SYNC_MATCH = "PVP MATCH";
    // The constant speaks of an async match, the text of a bot, so a search for the visible words
    // won't lead to code that is named after async.
    static constexpr const char* PVP_ASYNC_MATCH = "BOT CHALLENGE";
    static constexpr const char* SPINNER_ICON_TEXT = "DAILY SPINNER";
    static constexpr const char* SPINNER_TIMER_COMPLETE_TEXT = "Free Spin";
    static constexpr const char* SLOT_XP_MULTIPLIER = "XPMultiplier";
    // The text is VirtualCurrencyMultiplier, so looking for the word Coin in the data finds
    // nothing.
    static constexpr const char* SLOT_COIN_MULTIPLIER = "VirtualCurrencyMultiplier";
    static constexpr const char* BATTLE_ENTRY_KEY = "battle_entry";
    static constexpr const char* CONFIRM_KEY = "confirm";
    // Neither this text nor the next ends in a space, so whatever follows has to bring one:
    // "Active for" joined directly to "2h" would read "Active for2h".
    static constexpr const char* Get_FROM = "Get from";
    static constexpr const char* ACTIVATE_FOR = "Active for";
    static constexpr const char* TO_RIGHT = "to_right";
    static constexpr const char* TO_LEFT = "to_left";
    static constexpr const char* MOENGAGE_IN_APP_POPUP = "MoengageInAppPopup";
    static constexpr const char* PROFILE_VIEW = "profile_view";
    static constexpr const char* INVENTORY_VIEW = "inventory_view";
    static constexpr const char* LEADERBOARD_VIEW = "leaderboard_view";
    static constexpr const char* MARKETPLACE_VIEW = "marketplace_view";
    static constexpr const char* MISC_POPUPS = "miscellaneous_popups";
    static constexpr const char* CHAMP_INFO = "CHAMP INFO";
    // Takes one value for {0}: with RALLY_KEY filled in, for example, it reads "Choose Rally".
    static constexpr const char* CHAMP_INFO_FILTERED = "Choose {0}";
    static constexpr const char* GENESIS_NFT = "genesisNft";
    // Also found inside other texts here, such as nft_sold and inventory_nft_click, so compare it
    // as a whole.
    static constexpr const char* NFT = "nft";
    static constexpr const char* DEFAULT = "DEFAULT";
    static constexpr const char* GEAR_REWARD_SUBTEXT = "Check your inventory to equip and manage the new gear";
    static constexpr const char* AGILITY_KEY = "Agility";
    static constexpr const char* STAMINA_KEY = "Stamina";
    static constexpr const char* SERVE_KEY = "Serve";
    static constexpr const char* RALLY_KEY = "Rally";
    // One word with a small m, though the constant separates SHOT and MAKER; "ShotMaker" would not
    // be equal to it.
    static constexpr const char* SHOT_MAKER_KEY = "Shotmaker";
    static constexpr const char* CHAMPS_TAB = "Champs";
    static constexpr const char* PASSES_TAB = "Passes";
    static constexpr const char* GEAR_TAB = "Gear";
    static constexpr const char* OTHER_TAB = "Other";
    static constexpr const char* INFO_TAB = "Info";
    static constexpr const char* SELL_TAB = "Sell";
    static constexpr const char* RECRUIT_TAB = "Recruit";
    static constexpr const char* SCRAP_TAB = "Scrap";
    static constexpr const char* EVENTS_DAILY_TAB = "Daily Events";
    static constexpr const char* EVENTS_SEASONAL_TAB = "Seasonal Events";
    static constexpr const char* TOURNAMENT_LOBBY_OVERVIEW_TAB = "Overview";
    static constexpr const char* TOURNAMENT_LOBBY_LEADERBOARD_TAB = "Leaderboard";
    static constexpr const char* END_SALE = "end_sale";
    static constexpr const char* LIST_FOR_SALE = "list_for_sale";
    static constexpr const char* UPDATE_LISTING = "update_listing";
    static constexpr const char* PRICE = "price";
    static constexpr const char* ERROR_MESSAGE = "error_message";
    static constexpr const char* LISTED = "listed";
    static constexpr const char* LISTING_UPDATED = "listing_updated";
    static constexpr const char* END_SALE_POP_UP = "end_sale_pop_up";
    static constexpr const char* NFT_SOLD = "nft_sold";
    // The start of buy_pop_up, just as end_sale is the start of end_sale_pop_up. A prefix test for
    // the shorter text accepts the longer one too, so test for equality or try the longer one
    // first.
    static constexpr const char* BUY = "buy";
    static constexpr const char* BI_TRANSACTION_SUCCESSFUL = "transaction_successful";
    static constexpr const char* BI_TRANSACTION_FAILED = "transaction_failed";
    // The text says balance where the constant says funds; reports have to be searched for
    // insufficient_balance.
    static constexpr const char* BI_INSUFFICIENT_FUNDS = "insufficient_balance";
    static constexpr const char* BUY_POP_UP = "buy_pop_up";
    static constexpr const char* RECRUIT_PASS_INFO = "recruit_pass_info";
    static constexpr const char* STILL_PROCESSING = "still_processing";
    static constexpr const char* OPENSEA_RALVANTO_GENESIS = "ralvanto-genesis";
    static constexpr const char* OPENSEA = "OPENSEA";
    static constexpr const char* ETHEREUM_ICON_NAME = "icon_ethereum";
    static constexpr const char* EDIT_LISTING_SCREEN = "edit_listing_screen";
    static constexpr const char* EDIT_LISTING_POPUP = "edit_listing_popup";
    static constexpr const char* EDIT_THE_LISTING = "edit_the_listing";
    static constexpr const char* LISTING_SCREEN = "listing_screen";
    // This text and the next begin with code_, the third with access_code_. A prefix test for
    // access_code would catch the disabled feature and miss the used and the invalid code.
    static constexpr const char* ACCESS_CODE_ALREADY_USED = "code_already_used";
    static constexpr const char* ACCESS_CODE_INVALID = "code_invalid";
    static constexpr const char* ACCESS_CODE_FEATURE_DISABLED = "access_code_feature_disabled";
    static constexpr const char* CLAIM_BUTTON_TEXT = "claim";
    static constexpr const char* INVENTORY_NFT_CLICK = "inventory_nft_click";
    static constexpr const char* AUDIO_SFX = "audio_sfx";
    static constexpr const char* NO_ATTEMPTS_LEFT = "No Attempts Left";
    static constexpr const char* TOURNAMENT_FULL = "Tournament Full";
    static constexpr const char* DEFAULT_CHAMP = "default_champ";
    static constexpr const char* GENESIS_CATEGORY_NAME = "Duvodev Orudiv";
    static constexpr const char* DEFAULT_CATEGORY_NAME = "Default Champs";
    static constexpr const char* GENESIS = "genesis";
    static constexpr const char* FUE_CHARACTER_PANEL_CLOSE_TAPPY_FINGER_STEP = "fue_character_panel_close_tappy_finger";
    static constexpr const char* FUE_PLAYGROUND_QUEST_STEP = "fue_playground_quest";
    // Lacks the fue_ that the neighbouring steps begin with, so picking steps by that prefix would
    // leave this one out.
    static constexpr const char* FUE_PLAYGROUND_GEAR_STEP = "playground_gear";
    static constexpr const char* FUE_QUEST_CLOSE_FINGER_TAP_STEP = "fue_quest_back_tappy_finger";
    static constexpr const char* FUE_GEAR_EQUIP_POST_SLOT_UNLOCK = "fue_gear_equip_post_slot_unlock";
    static constexpr const char* FUE_GEAR_SLOT_UNLOCK = "fue_gearslot_unlock";
    static constexpr const char* FUE_BATTLE_PASS_SHOP_PURCHASE = "fue_battle_pass_shop_purchase";
    static constexpr const char* FUE_QUEST_SHOP_PURCHASE = "fue_quest_shop_purchase";
    static constexpr const char* FUE_PLAYGROUND_SHOP_PURCHASE = "fue_playground_shop_purchase";
    static constexpr const char* FUE_SHOP_PURCHASE = "fue_shop_purchase";
    static constexpr const char* USER_LOGIN_FIELD_FOR_BI = "res_int_field3";
    static constexpr const char* BRONZE_LOOTBOX = "Bronze";
    static constexpr const char* SILVER_LOOTBOX = "Silver";
    static constexpr const char* GOLD_LOOTBOX = "Gold";
    // The trailing space is part of the text: joined to GOLD_LOOTBOX it gives "MYSTERY Gold".
    // Trimming it would run the two words together.
    static constexpr const char* MYSTERY = "MYSTERY ";
    static constexpr const char* MOBLIE_ADVERT = "moblie_advert";
    static constexpr const char* INSUFFICIENCY_POPUP_TITLE = "NOT ENOUGH CURRENCY";
    // Says "it" without naming the currency, so the same sentence serves whichever one has run
    // short.
    static constexpr const char* INSUFFICIENCY_POPUP_SUBTITLE =
        "You can buy more of it in the shop to complete this action.";
    static constexpr const char* INSUFFICIENCY_POPUP_YES_BTN = "GO TO SHOP";
    static constexpr const char* KINOA_MSG_ID = "kinoaInAppMessageId";
    static constexpr const char* KINOA_UUID = "kinoaUuid";
    static constexpr const char* APP_VERSION = "app_version";
    static constexpr const char* LOGIN_NOW_TITLE = "LOGIN NOW";
    // Needs a label that understands bold tags, or the tags show up as text. {0} takes a verb:
    // with BUY it reads "unlock the ability to buy the champ".
    static constexpr const char* GUEST_USER_MARKET_PLACE_BLOCK =
        "<b>Login from your profile to unlock the ability to {0} the champ</b>";
    // Has the 8-4-4-4-12 grouping of a UUID and its 36 characters, so it fits where length or
    // layout counts. Its letters go beyond a to f, so it can't equal a real UUID, and a strict
    // parser would refuse it.
    static constexpr const char* SERVER_DUMMY_USER_ID = "pellmars-mars-mars-mars-pellmarsmars";
    // The same character occurs four times in SERVER_DUMMY_USER_ID, so splitting a text at it cuts
    // that id into five pieces.
    static constexpr const char* SERVER_DEL = "-";

    // Texts of two lines.
    static constexpr const char* LEVELUP_REWARDS = "LEVEL UP!\nREWARDS";
    // The line break is part of the text: QUEST stands above REWARD, and a label needs the height
    // for both. With a space instead, the break would depend on the label's width.
    static constexpr const char* QUEST_REWARD = "QUEST\nREWARD";
    static constexpr const char* SEASON_REWARD = "SEASON\nREWARD";
    static constexpr const char* UPGRADE_REWARD = "UPGRADE\nREWARDS";
    static constexpr const char* SPINNER_REWARD = "DAILY SPIN\nREWARD";
    static constexpr const char* SPINNER_MEGA_REWARD = "MEGA \nREWARD";
    static constexpr const char* REQUIREMENTS_NOT_MET = "Change Loadout to\nmeet Requirements";
    static constexpr const char* REQUIRED_ITEM_NOT_AVAILABLE = "Inventory does not\nmeet Requirements";
    // In a mail link this has to be percent-encoded first: a space becomes %20, the ampersand %26
    // and the line break %0A. A raw ampersand would end the subject and start another field.
    static constexpr const char* EMAIL_HELP_SUBJECT_REPORT_CREATOR = "Help & Feedback :\n[Creator Report]";

    // Addresses, which the build sets in "settings/links.json".
    /// With three parts of a path to fill in.
    static std::string IMAGE_URL_LINK_3_PARAM();
    // The result is a temporary string, so a pointer from c_str() on it is valid only until the
    // end of the full expression. Keep the string in a variable when the pointer has to live
    // longer.
    static std::string OPENSEA_LINK();
    static std::string OPENSEA_COLLECT_LINK();
    static std::string CDN_DEFAULT_PROFILE_GIF_URL();
    static std::string STATIC_CONTENT_URL();
    static std::string EMAIL_HELP_SEND_TO();

    // A plain int, so the compiler doesn't check the unit: a timer that counts milliseconds needs
    // 20 * 1000 = 20000.
    static constexpr int GAMEREADY_EXPIRED_WAIT_TIME = 20; // seconds
    // Works as a mark only where -1 can't be a real value, as with a count or an index. Test for
    // it before converting to an unsigned type, where -1 turns into the largest value.
    static constexpr int INVALID_VALUE = -1;
};

}
