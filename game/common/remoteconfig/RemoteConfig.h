/*
 * Gathers the texts under which remote settings are looked up, together with shared objects that
 * hold settings in parsed form. Code that needs a single value passes one of the constants to
 * IRemoteConfigService, which does the lookup; the structs give shape to settings that are JSON
 * objects. The parsed objects are static, so the whole program shares them, and they hold their
 * defaults until something fills them. Readers that depend on fetched values should therefore wait
 * for OnConfigLoaded and still cope with defaults, since the event is also raised when no
 * configuration will come.
 */
#pragma once

#include "engine/app/Global.h"
#include "engine/data/Record.h"
#include "engine/event/Event.h"
#include "game/common/remoteconfig/OSRemoteConfig.h"

namespace common {

/// The keys of the remote settings, and the few settings that are parsed when a configuration arrives.
///
///     GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED)
class RemoteConfig {
public:
    // The defaults are the closed state: a record built without data disallows token matches and
    // has no texts to show.
    struct TokenMatchMaintenanceData {
        bool AllowTokenMatch = false;
        std::string Cta;
        std::string Message;
        std::string Title;
    };
    // One message for one gear subtype. In JSON the subtype is called "subType", so the member's
    // name does not occur there.
    struct SlotUnlockMessage {
        std::string GearSubType;
        std::string Message;
    };
    // Two separate lists with the same kind of entry. The JSON has the form
    // {"gearSlotUnlockMessage": [{"subType": "a", "message": "b"}], "inGameSlotUnlockMessage":
    // []}. A vector keeps the order of the entries and does not stop a subtype from occurring
    // twice, so a lookup has to decide which one counts.
    struct SlotUnlockMessages {
        std::vector<SlotUnlockMessage> GearSlotUnlockMessage;
        std::vector<SlotUnlockMessage> InGameSlotUnlockMessage;
    };
    // Read through GetData, an absent setting gives the defaults below: no games played, an empty
    // placement and a wait of 10. Ask for an optional where that must be told apart from a setting
    // that was really sent.
    struct TappyFingerData {
        int64_t GamesPlayed = 0;
        std::string Placement;
        // Not zero by default, so code that works with a default record still waits. Its JSON key
        // is "nag_wait_time", while the count of games uses the camel-case "gamesPlayed".
        float NagWaitTime = 10;
    };
    // A record and not a plain text, so the setting is a JSON object such as {"display_name":
    // "a"}.
    struct DisplayConfig {
        std::string DisplayName;
    };

    /// Raised each time a configuration was applied, and when there is none to come.
    static inline engine::Global<engine::Event<>> OnConfigLoaded;
    // Until it is filled, the version members hold the placeholder words from OSRemoteConfig, such
    // as "Force Update Version", and not version numbers. Code that compares versions has to
    // expect them.
    static inline engine::Global<OSRemoteConfig> OSConfig;
    /// By the server's error code.
    static inline engine::Global<engine::OrderedMap<std::string, std::string>> OnboardingErrorCustomMessages;
    // AllowTokenMatch is false until this is filled, so a reader that comes too early sees token
    // matches disallowed.
    static inline engine::Global<TokenMatchMaintenanceData> TokenMaintenanceData;
    /// The default document of the engine's provider.
    static inline engine::Global<engine::Json> defaultJObject;

    // The text on the right is what the lookup uses; the C++ name is only for callers. A name can
    // be changed freely, but a text only together with the configuration that supplies it.
    // GetString returns empty text for an unknown key, so a misspelled text shows up as a missing
    // value and not as an error. The constants are plain character pointers: comparing two of them
    // with == compares addresses, so convert one to a string_view first.
    static constexpr const char* TOKEN_MATCH_MAINTENANCE_DATA = "token_match_maintenance_data";
    static constexpr const char* MAX_TIER_REACHED = "max_tier_reached";
    static constexpr const char* REAL_CURRENCY = "real_currency";
    static constexpr const char* BETA_TOKEN_ENABLED = "beta_token_enabled";
    // This text and the next are in capitals, unlike their neighbours. Upper and lower case are
    // mixed throughout the list without a rule, so copy a text exactly and don't derive it from
    // the constant's name.
    static constexpr const char* CRYPTO_APP = "CRYPTO_APP";
    static constexpr const char* CASH_GAME_MIN_AGE = "CASH_GAME_MIN_AGE";
    static constexpr const char* DAILY_QUEST_UNLOCK_FORMAT = "daily_quest_unlock_format";
    static constexpr const char* SEASONAL_QUEST_UNLOCK_FORMAT = "seasonal_quest_unlock_format";
    static constexpr const char* SEASONAL_EVENT_UNLOCK_FORMAT = "seasonal_event_unlock_format";
    static constexpr const char* QUICK_PLAY_EVENT_UNLOCK_FORMAT = "quick_play_event_unlock_format";
    static constexpr const char* PLAYGROUND_EVENT_UNLOCK_FORMAT = "playground_event_unlock_format";
    static constexpr const char* INVITE_TEXT = "invite_text";
    static constexpr const char* RMG_SUBTITLE_TEXT = "rmg_subtitle_text";
    static constexpr const char* RMG_TITLE_TEXT = "rmg_title_text";
    static constexpr const char* SHARE_SUBTITLE_TEXT = "share_subtitle_text";
    static constexpr const char* SHARE_TITLE_TEXT = "share_title_text";
    static constexpr const char* VMG_SUBTITLE_TEXT = "vmg_subtitle_text";
    static constexpr const char* VMG_TITLE_TEXT = "vmg_title_text";
    // A few constants are in lower case like their texts, here and further down. The spelling of
    // the name has no effect on the lookup.
    static constexpr const char* ad_text = "ad_text";
    static constexpr const char* AUTO_PROCEED_NEW_GAME_ABTEST = "auto_proceed_new_game_abtest";
    static constexpr const char* CONTEST_EVENTS_FILTER_ABTEST = "contest_events_filter_abtest";
    // The text is not the name: it starts with an additional "n" and contains "battle". Searching
    // a configuration for "async_refund_time" does not find this setting.
    static constexpr const char* async_refund_time = "nasync_battle_refund_time";
    static constexpr const char* firebase_login_regions = "firebase_login_regions";
    static constexpr const char* FILTER_PRICE_RANGE_VALUES = "filter_price_range_values";
    // Name and text have nothing in common but the ending. Look for "collectibles_data" in a
    // configuration.
    static constexpr const char* CURRENCY_DATA = "collectibles_data";
    // The same text is also the key of the list inside FueExperienceData. The two are written
    // separately, so changing one leaves the other as it was.
    static constexpr const char* FUE_EXPERIENCE = "fue_experience";
    static constexpr const char* CHARACTER_PLAY_STYLE = "character_play_style";
    static constexpr const char* DEFAULT_GEAR = "default_gear";
    static constexpr const char* TAPPY_FINGER_DATA = "tappy_finger_data";
    static constexpr const char* TOAST_DISPLAY_CONFIG = "toast_display_config";
    static constexpr const char* ANNOUNCEMENT_SEASON_BUTTON = "announcement_season_button";
    static constexpr const char* ENABLE_INSUFFICIENCY_FLOW = "enable_insufficiency_flow";
    static constexpr const char* KINOA_POPUP_COOLDOWN = "kinoa_popup_cooldown";
    static constexpr const char* SLOT_UNLOCK_MESSAGES = "slot_unlock_messages";
    static constexpr const char* ENABLE_KINOA_FLOW = "enable_kinoa_flow";
    static constexpr const char* DELETE_KINOA_MESSAGE_IF_KINOA_DISABLED = "delete_kinoa_message_if_kinoa_disabled";
    static constexpr const char* MAX_ABILITY_SHOT_COUNT = "max_ability_shot_count";
    // The lower and upper bound are two independent settings, and nothing here keeps the first
    // below the second. Code that uses both must be ready for a pair in the wrong order.
    static constexpr const char* PRE_SCRAP_MIN_REWARD_PERCENTAGE = "PRE_SCRAP_MIN_REWARD_PERCENTAGE";
    static constexpr const char* PRE_SCRAP_MAX_REWARD_PERCENTAGE = "PRE_SCRAP_MAX_REWARD_PERCENTAGE";
    // Easily confused with GEAR_SLOT_LOCKED further down, whose text is
    // "gear_slot_locked_feature". They are different settings.
    static constexpr const char* GEAR_SLOT_LOCK = "gear_slot_lock";
    static constexpr const char* SHOP_TAB_NAME = "shop_tab_name";
    static constexpr const char* AD_RETRY_DURATION = "ad_retry_duration";
    static constexpr const char* AD_UNAVAILABLE_INFO = "ad_unavailable_info";
    static constexpr const char* ADS_LOCATION_PLACEMENT_DATA = "ads_location_placement_data";
    static constexpr const char* HOME_WIDGETS_DATA = "home_widgets_data";
    static constexpr const char* BOT_CONFIG = "bot_config";
    static constexpr const char* ADAPTIVE_BOT_CONFIG = "adaptive_bot_config";
    static constexpr const char* FORCED_SERVER_IP = "forced_server_ip";
    static constexpr const char* SERVER_REGIONS = "server_regions";
    // One key for each platform. Nothing here picks between them, so the caller has to ask for the
    // one that fits the device.
    static constexpr const char* CONFIG_IOS = "config_ios";
    static constexpr const char* CONFIG_ANDROID = "config_android";
    static constexpr const char* ADD_MONEY_OFFER_SUBTITLE_TEXT = "add_money_offer_subtitle_text";
    // The text ends in a capital "US" although the rest is in lower case.
    static constexpr const char* ADD_MONEY_SPECIAL_OFFER_US = "add_money_special_offer_US";
    static constexpr const char* ADD_MONEY_STARTER_OFFER_TIME_LIMIT = "add_money_starter_offer_time_limit";
    static constexpr const char* ADD_MONEY_STARTER_TITLE_TEXT = "add_money_starter_title_text";
    // The keys of this popup don't share one style: description and title are in capitals, while
    // the button text and the version are in lower case. The optional update below is split in the
    // same way.
    static constexpr const char* FORCE_UPDATE_POPUP_DESCRIPTION = "FORCE_UPDATE_POPUP_DESCRIPTION";
    static constexpr const char* FORCE_UPDATE_POPUP_TITLE = "FORCE_UPDATE_POPUP_TITLE";
    static constexpr const char* FORCE_UPDATE_POPUP_CTA_TEXT = "force_update_popup_cta_text";
    // A setting of its own, apart from the member ForceUpdateVersion of OSRemoteConfig, which is
    // recorded under a different spelling.
    static constexpr const char* FORCE_UPDATE_VERSION = "force_update_version";
    static constexpr const char* OPTIONAL_UPDATE_POPUP_DESCRIPTION = "OPTIONAL_UPDATE_POPUP_DESCRIPTION";
    static constexpr const char* OPTIONAL_UPDATE_POPUP_TITLE = "OPTIONAL_UPDATE_POPUP_TITLE";
    static constexpr const char* OPTIONAL_UPDATE_POPUP_CTA_TEXT = "optional_update_popup_cta_text";
    // The name gives no unit. Find out from the code that reads the value before changing it.
    static constexpr const char* OPTIONAL_UPDATE_TIME_INTERVAL = "OPTIONAL_UPDATE_TIME_INTERVAL";
    static constexpr const char* OPTIONAL_UPDATE_VERSION = "optional_update_version";
    // States its unit, as SECONDS_PER_ROUND does. AD_RETRY_DURATION, SMS_RESEND_DURATION and
    // BOOSTER_DURATION don't, so seconds can't be taken for granted there.
    static constexpr const char* REMATCH_TIME_IN_SECONDS = "REMATCH_TIME_IN_SECONDS";
    static constexpr const char* GAME_RESTRICTED_REGIONS = "game_restricted_regions";
    static constexpr const char* FUE_DATA = "fue_data";
    // GetBool falls back to false unless the caller passes another default. A flag that should
    // count as on when it is absent needs true as the second argument.
    static constexpr const char* FUE_ENABLED = "fue_enabled";
    static constexpr const char* FUE_PRACTICE_MATCH_ENABLED = "fue_practice_match_enabled";
    static constexpr const char* FUE_ALLOW_SKIP_TUTORIAL = "fue_allow_skip_tutorial";
    static constexpr const char* FUE_SKIP_TUTORIAL_CONFIG = "fue_skip_tutorial_config";
    static constexpr const char* FUE_FIRST_COIN_MATCH_NAME = "FUE_FIRST_COIN_MATCH_NAME";
    static constexpr const char* FUE_FIRST_CASH_MATCH_NAME = "FUE_FIRST_CASH_MATCH_NAME";
    static constexpr const char* FUE_POINTS_TO_WIN = "fue_points_to_win";
    // This key and the two after it have twins below that begin with "ftue_" instead of "fue_".
    // One letter separates the texts, but each names its own setting, and a value under one is not
    // found under the other.
    static constexpr const char* FUE_STEP_DATA = "fue_step_data";
    static constexpr const char* FUE_GAMEPLAY = "fue_gameplay";
    static constexpr const char* FUE_CONTEXTUAL = "fue_contextual";
    static constexpr const char* FTUE_CONTEXTUAL = "ftue_contextual";
    static constexpr const char* FTUE_STEP_DATA = "ftue_step_data";
    static constexpr const char* FTUE_GAMEPLAY = "ftue_gameplay";
    static constexpr const char* MIN_PHONE_NUMBER_LENGTH = "min_phone_number_length";
    static constexpr const char* REFERRAL_REWARD = "REFERRAL_REWARD";
    static constexpr const char* ENABLED_REFERRAL = "ENABLED_REFERRAL";
    static constexpr const char* profile_completion_reward = "profile_completion_reward";
    static constexpr const char* CONTEST_RULES_URL = "contest_rules_url";
    static constexpr const char* PRIVACY_URL = "privacy_url";
    static constexpr const char* TERMS_CONDITIONS_URL = "terms_conditions_url";
    static constexpr const char* GAME_ACCOUNT_REMOVAL_URL = "game_account_removal_url";
    // The only address key in this group whose text is in capitals.
    static constexpr const char* DISCORD_URL = "DISCORD_URL";
    static constexpr const char* PIXEL_EVENT_WEBVIEW_URL = "pixel_event_webview_url";
    static constexpr const char* GAME_DOWNLOAD_URL = "game_download_url";
    static constexpr const char* GAME_SHARE_BASE_URL = "game_share_base_url";
    static constexpr const char* GAME_SUPPORT_URL = "game_support_url";
    static constexpr const char* GAME_ANDROID_APP_URL = "game_android_app_url";
    static constexpr const char* GAME_IOS_APP_URL = "game_ios_app_url";
    static constexpr const char* FB_EVENT_SPENT_CREDITS = "fb_event_spent_credits";
    static constexpr const char* FB_EVENT_INITIATE_CHECKOUT = "fb_event_initiate_checkout";
    static constexpr const char* FB_EVENT_ADD_PAYMENT_INFO = "fb_event_add_payment_info";
    static constexpr const char* FB_EVENT_ADD_TO_WISHLIST = "fb_event_add_to_wishlist";
    static constexpr const char* FB_EVENT_CUSTOMIZE_PRODUCT = "fb_event_customize_product";
    static constexpr const char* FB_EVENT_DONATE = "fb_event_donate";
    static constexpr const char* UA_VALID_PAUSE_SESSION_LENGTH = "ua_valid_pause_session_length";
    static constexpr const char* APP_TRACKING_PERMISSION_IN_START = "app_tracking_permission_in_start";
    static constexpr const char* LOCAL_CURRENCY_CONVERSION_TO_USD = "local_currency_conversion_to_usd";
    static constexpr const char* SMS_VERIFICATION = "sms_verification";
    static constexpr const char* SMS_MAX_RESEND = "SMS_MAX_RESEND";
    static constexpr const char* SMS_RESEND_DURATION = "SMS_RESEND_DURATION";
    static constexpr const char* OTP_DIGIT_COUNT = "OTP_DIGIT_COUNT";
    static constexpr const char* ZANDOR_MAX_SMS_VERIFICATION_ATTEMPTS = "zandor_max_sms_verification_attempts";
    static constexpr const char* OTP_INSTRUCTIONS = "OTP_INSTRUCTIONS";
    static constexpr const char* DEVICE_BANNED = "device_banned";
    static constexpr const char* BOOSTER_MULTIPLIER = "BOOSTER_MULTIPLIER";
    static constexpr const char* BOOSTER_DURATION = "BOOSTER_DURATION";
    static constexpr const char* XP_MULTIPLIER_PRICE = "XP_MULTIPLIER_PRICE";
    static constexpr const char* COIN_MULTIPLIER_PRICE = "COIN_MULTIPLIER_PRICE";
    static constexpr const char* WIN_POPUP_ENABLED = "win_popup_enabled";
    static constexpr const char* TIMER_FOR_ONE_POINT_TWO_X = "TIMER_FOR_ONE_POINT_TWO_X";
    static constexpr const char* SECONDS_PER_ROUND = "SECONDS_PER_ROUND";
    static constexpr const char* BONUS_MESSAGE = "BONUS_MESSAGE";
    // This text is the beginning of the next one. Compare keys as a whole, since a search by
    // prefix would also hit the count for a session. The same holds for
    // "recruitment_info_tool_tip" and its title.
    static constexpr const char* STATIC_NUDGE_DISPLAY_COUNT = "static_nudge_display_count";
    static constexpr const char* STATIC_NUDGE_DISPLAY_COUNT_IN_SESSION = "static_nudge_display_count_in_session";
    static constexpr const char* STATIC_NUDGE_COOLDOWN_DAY = "static_nudge_cooldown_day";
    // The 24 here and the 48 below belong to the key texts. They stay the same whatever value is
    // stored, so a different number needs a new key.
    static constexpr const char* STATIC_NUDGE_CONSUMED_COOLDOWN_24 = "static_nudge_consumed_cooldown_24";
    static constexpr const char* STATIC_NUDGE_CONSUMED_COOLDOWN_48 = "static_nudge_consumed_cooldown_48";
    static constexpr const char* NUDGE_TIME_FACTOR = "nudge_time_factor";
    static constexpr const char* FUE_MESSAGES = "fue_messages";
    static constexpr const char* BLOCKCHAIN_BASE_URL = "blockchain_base_url";
    static constexpr const char* CANNON_Y_ROTATION_LIMIT = "cannon_y_rotation_limit";
    static constexpr const char* SIGN_UP_MEDIUM = "sign_up_medium";
    // OnboardingErrorCustomMessages above is the parsed form, ordered and looked up by error code.
    static constexpr const char* ONBOARDING_ERROR_CUSTOM_MESSAGES = "onboarding_error_custom_messages";
    static constexpr const char* MAX_CHARACTERS_TO_PRELOAD = "max_characters_to_preload";
    static constexpr const char* CHARACTERS_TO_PRELOAD = "characters_to_preload";
    static constexpr const char* LEVEL_LOCK_TIPS = "level_lock_tips";
    static constexpr const char* CHARACTER_TIER_LOCK_TIPS = "character_tier_lock_tips";
    static constexpr const char* NFT_GENERATION_LOCK_TIPS = "nft_generation_lock_tips";
    static constexpr const char* NFT_METADATA_LOCK_TIPS = "nft_metadata_lock_tips";
    static constexpr const char* CHAMP_GENERATION_LOCK_TIPS = "champ_generation_lock_tips";
    static constexpr const char* CHAMP_GRADE_LOCK_TIPS = "champ_grade_lock_tips";
    static constexpr const char* CHAMP_RARITY_LOCK_TIPS = "champ_rarity_lock_tips";
    static constexpr const char* GEAR_GRADE_LOCK_TIPS = "gear_grade_lock_tips";
    static constexpr const char* GEAR_RARITY_LOCK_TIPS = "gear_rarity_lock_tips";
    static constexpr const char* GEAR_PLAYSTYLE_LOCK_TIPS = "gear_playstyle_lock_tips";
    static constexpr const char* GEAR_SET_LOCK_TIPS = "gear_set_lock_tips";
    static constexpr const char* GEAR_SLOT_LOCKED = "gear_slot_locked_feature";
    static constexpr const char* ENERGY_REGEN_TIP_DATA = "energy_regen_tip_data";
    static constexpr const char* SHARD_TOOLTIP_DATA = "shard_tooltip_data";
    static constexpr const char* CHAMP_RECRUIT_PASS_SELL_DESCRIPTION = "champ_recruit_pass_sell_description";
    static constexpr const char* GEAR_MINT_PASS_SELL_DESCRIPTION = "gear_mint_pass_sell_description";
    // The ending "_KEY" is found only in the C++ name, not in the text.
    static constexpr const char* BAD_PING_THRESHOLD_KEY = "bad_ping_threshold";
    static constexpr const char* PING_UPDATE_TIMER = "ping_update_timer";
    static constexpr const char* RECRUITMENT_INFO_TOOL_TIP = "recruitment_info_tool_tip";
    static constexpr const char* RECRUITMENT_INFO_TOOL_TIP_TITLE = "recruitment_info_tool_tip_title";
    // The text lacks the word "marketplace", so the short "new_item_duration" must not be reused
    // for other items.
    static constexpr const char* MARKETPLACE_NEW_ITEM_DURATION = "new_item_duration";
    static constexpr const char* HOW_TO_GET_CASH_CURRENCY_TITLE = "how_to_get_cash_currency_title";
    static constexpr const char* HOW_TO_GET_SEASONAL_CURRENCY_TITLE = "how_to_get_seasonal_currency_title";
    static constexpr const char* HOW_TO_GET_CASH_CURRENCY_DESC = "how_to_get_cash_currency_desc";
    static constexpr const char* HOW_TO_GET_SEASONAL_CURRENCY_DESC = "how_to_get_seasonal_currency_desc";
    static constexpr const char* IAP_MERCHANDISE_DATA = "iap_merchandise_data";
    static constexpr const char* NUDGES_DATA = "nudges_data";
    static constexpr const char* NUDGE_TRIGGERS_DATA = "nudge_triggers_data";
    static constexpr const char* TOURNAMENT_INFO_POPUP_TITLE = "tournament_info_popup_title";
    static constexpr const char* TOURNAMENT_INFO_POPUP_DETAILS = "tournament_info_popup_details";
    static constexpr const char* OPEN_ACCESS_POPUP_DESCRIPTION = "open_access_popup_description";
    static constexpr const char* SHARE_ACCESS_CODE_DESCRIPTION = "share_access_code_description";
    static constexpr const char* SHARE_ACCESS_CODE_MESSAGE = "share_access_code_message";
    static constexpr const char* INPUT_ACCESS_CODE_DESCRIPTION = "input_access_code_description";
    static constexpr const char* DEBUG_LOG_ENABLED = "debug_log_enabled";
    static constexpr const char* DEBUG_LOG_TYPES_ALLOWED = "debug_log_types_allowed";
    static constexpr const char* LEADERBOARD_RANK_TIP = "leaderboard_rank_tip";
    static constexpr const char* DEBUG_PROXY_ENABLED = "debug_proxy_enabled";
    static constexpr const char* CLEAN_WIN_POINTS = "clean_win_points";
    static constexpr const char* ERROR_LOGS_POPUP_ENABLED = "error_logs_popup_enabled";
};

// The members are listed without texts, so they go by their own spelling, capitals included.
// Renaming one changes the format, whereas the records below pair each member with a fixed text
// and can be renamed freely.
RECORD(RemoteConfig::TokenMatchMaintenanceData, AllowTokenMatch, Cta, Message, Title)
RECORD(RemoteConfig::SlotUnlockMessage, (GearSubType, "subType"), (Message, "message"))
RECORD(RemoteConfig::SlotUnlockMessages, (GearSlotUnlockMessage, "gearSlotUnlockMessage"),
       (InGameSlotUnlockMessage, "inGameSlotUnlockMessage"))
RECORD(RemoteConfig::TappyFingerData, (GamesPlayed, "gamesPlayed"), (Placement, "placement"),
       (NagWaitTime, "nag_wait_time"))
RECORD(RemoteConfig::DisplayConfig, (DisplayName, "display_name"))

}
