/*
 * Collects the strings that app and server must spell alike: adapters, fields, message keys and
 * commands. GlobalMessageReceiver reads a push with the two keys and compares the command with the
 * constants in its table. A changed value compiles without complaint, but the commands it stood
 * for are then no longer recognised.
 */
#pragma once
// The fixed names of the real-time channel.

#include <array>

namespace messaging::LSMessageConstants {

// Marks lines in the app's own log and is not part of any message.
inline constexpr const char* LOG_TAG = "LSMODULE";
inline constexpr const char* LS_ADAPTER_SET = "QELHost";
/// All messages of the app share it, so the server processes them in the order in which they were sent.
inline constexpr const char* MESSAGE_SEQUENCE = "app";

inline constexpr const char* MESSAGE_FIELD = "message";
inline constexpr const char* TIMESTAMP_FIELD = "timestamp";
// The type and length follow from the entries: two const char pointers, the message first.
inline constexpr std::array SUBSCRIPTION_FIELDS{MESSAGE_FIELD, TIMESTAMP_FIELD};
// In this mode each update is an event of its own, not a new value that replaces the last.
inline constexpr const char* SUBSCRIPTION_MODE_DISTINCT = "DISTINCT";

inline constexpr const char* GLOBAL_MESSAGING_ADAPTER = "GLOBAL_MESSAGING_ADAPTER";
inline constexpr const char* MATCH_MAKING_ADAPTER = "MATCH_MAKING_ADAPTER";
inline constexpr const char* GAME_SESSION_ADAPTER = "GAME_SESSION_ADAPTER";

// Its value in a push selects the listener's method.
inline constexpr const char* COMMAND_KEY = "command";
// What stands under this key is handed on whole; a push without it is dropped.
inline constexpr const char* DATA_KEY = "data";

// The commands of the global item.
inline constexpr const char* REAL_WALLET_UPDATE = "REAL_WALLET_UPDATE";
inline constexpr const char* VIRTUAL_WALLET_UPDATE = "VIRTUAL_WALLET_UPDATE";
inline constexpr const char* USER_XP_UPDATE = "USER_XP_UPDATE";
inline constexpr const char* TRUE_SKILLS_UPDATE = "TRUE_SKILLS_UPDATE";
// Unlike most of its neighbours this value is in words with spaces, as are the arena and points
// updates. Making them uniform would stop them from matching.
inline constexpr const char* CHALLENGE_EVENT_UPDATE = "Challenge Event Update";
inline constexpr const char* ARENA_CHALLENGE_EVENT_UPDATE = "Arena Challenge Event Update";
inline constexpr const char* GAME_RESULT_UPDATE = "GAME_RESULT_UPDATE";
inline constexpr const char* USER_BATTLE_DETAIL_UPDATE = "USER_BATTLE_DETAIL_UPDATE";
inline constexpr const char* CHARACTER_XP_UPDATE = "CHARACTER_XP_UPDATE";
// Also the key under which the receiver stores this command's data, so readers of the store should
// use the constant.
inline constexpr const char* CHARACTER_AUTO_UPDATE = "CHARACTER_AUTO_UPDATE";
inline constexpr const char* CREDIT_MINT_PASS = "CREDIT_MINT_PASS";
inline constexpr const char* FLOW_BLOCKCHAIN_CALLBACK = "FLOW_BLOCKCHAIN_CALLBACK";
inline constexpr const char* CHARACTER_SOLD = "CHARACTER_SOLD";
inline constexpr const char* CHARACTER_GEAR_REWARD = "CHARACTER_GEAR_REWARD";
inline constexpr const char* LOOTBOX_REWARD_COMMAND_V2 = "LOOTBOX_REWARD_COMMAND_V2";
inline constexpr const char* ENTRY_COUNT_UPDATE = "ENTRY_COUNT_UPDATE";
inline constexpr const char* ENERGY_REGEN_CHANGED = "ENERGY_REGEN_CHANGED";
inline constexpr const char* CHALLENGE_POINTS_UPDATE = "Challenge Points Update";
inline constexpr const char* SHOP_USER_METADATA = "SHOP_USER_METADATA";
inline constexpr const char* ADS_LADDER_STATUS_LS_RESPONSE = "ADS_LADDER_STATUS_LS_RESPONSE";
/// The older form, which the app ignores.
inline constexpr const char* LOOTBOX_REWARD_COMMAND = "LOOTBOX_REWARD_COMMAND";

}
