/*
 * Parses a message into a command name and its data, looks the name up in a table and calls the
 * matching method of the current listener. Two commands do more: one raises an event for the
 * challenge screens, and one has its data stored under its name for later readers. Both happen
 * whether or not a listener is set.
 */
#include "game/messaging/GlobalMessageReceiver.h"

#include "game/messaging/LSMessageConstants.h"

namespace messaging {

using namespace LSMessageConstants;

namespace {

constexpr const char* Tag = "GlobalMessageReceiver";

// Pairs a command with a pointer to a virtual method, so the call reaches the listener's own
// override.
struct Command {
    std::string_view name;
    void (IGlobalResourceListener::*operation)(const Json&);
};

// Names are compared exactly, including case and spaces. A new command needs a constant, a method
// in the interface and a row here; without the row it is dropped.
constexpr Command Commands[] = {
    {REAL_WALLET_UPDATE, &IGlobalResourceListener::UserWalletRecieved},
    {VIRTUAL_WALLET_UPDATE, &IGlobalResourceListener::VirtualWalletReceived},
    {USER_XP_UPDATE, &IGlobalResourceListener::UserXPUpdateReceived},
    {TRUE_SKILLS_UPDATE, &IGlobalResourceListener::TrueSkillsUpdateReceived},
    {CHALLENGE_EVENT_UPDATE, &IGlobalResourceListener::ChallengeEventUpdated},
    {ARENA_CHALLENGE_EVENT_UPDATE, &IGlobalResourceListener::ArenaEventUpdated},
    {GAME_RESULT_UPDATE, &IGlobalResourceListener::GameResultUpdateReceived},
    {USER_BATTLE_DETAIL_UPDATE, &IGlobalResourceListener::ArenaBattleResultReceived},
    {CHARACTER_XP_UPDATE, &IGlobalResourceListener::CharacterXpUpdateReceived},
    {CHARACTER_AUTO_UPDATE, &IGlobalResourceListener::CharacterAutoUpdateReceived},
    {CREDIT_MINT_PASS, &IGlobalResourceListener::MintPassCreditUpdateRecieved},
    {FLOW_BLOCKCHAIN_CALLBACK, &IGlobalResourceListener::FlowBlockchainResponseReceived},
    {CHARACTER_SOLD, &IGlobalResourceListener::CharacterSoldReceived},
    {CHARACTER_GEAR_REWARD, &IGlobalResourceListener::CharacterGearDataReceived},
    {LOOTBOX_REWARD_COMMAND_V2, &IGlobalResourceListener::LootBoxRewardDataReceived},
    {ENTRY_COUNT_UPDATE, &IGlobalResourceListener::EntryCountUpdateReceived},
    {ENERGY_REGEN_CHANGED, &IGlobalResourceListener::EnergyRegenChanged},
    {CHALLENGE_POINTS_UPDATE, &IGlobalResourceListener::ChallengePointsUpdated},
    {SHOP_USER_METADATA, &IGlobalResourceListener::ShopUserMetadataReceived},
    {ADS_LADDER_STATUS_LS_RESPONSE, &IGlobalResourceListener::AdsLadderStatusReceived},
};

}

void GlobalMessageReceiver::OnMessageReceived(const std::string& message) {
    CustomLogger::Log("GlobalResource", "OnMessageReceived " + message);
    Json push = Json(message).AsJson();
    const Json* data = push.Find(DATA_KEY);
    std::string name = push[COMMAND_KEY].AsText();
    auto command = std::ranges::find(Commands, name, &Command::name);
    // This return comes before the listener, the event and the store, so a message without data
    // has no effect beyond the log line.
    if (command == std::end(Commands) || !data) return;

    if (globalResourceListener_)
        std::invoke(command->operation, *globalResourceListener_, *data);
    else
        CustomLogger::Log(Tag, "Nobody listens for " + name);
    // The listener has finished by now, so whoever refreshes on this event comes after it. The
    // comparison is by content because name is a std::string.
    if (name == CHALLENGE_EVENT_UPDATE) (*OnChallengeRefreshRequired)();
    // Stored after the listener's call: a listener that reads the store from within its callback
    // still finds the previous data, or none.
    if (name == CHARACTER_AUTO_UPDATE) AddDataToQueue(name, *data);
}

// Gives a copy and leaves the entry in place; it stays until RemoveDataFromQueue or newer data of
// the same command.
std::optional<Json> GlobalMessageReceiver::GetDataFromQueue(const std::string& command) const {
    auto found = queueData_.find(command);
    if (found == queueData_.end()) return std::nullopt;
    return found->second;
}

void GlobalMessageReceiver::AddDataToQueue(const std::string& command, Json data) {
    // The new data is stored either way. The flag is false when the key was there already, so the
    // line reports a replacement, not a failure.
    if (!queueData_.insert_or_assign(command, std::move(data)).second)
        CustomLogger::Log(Tag, "AddDataToQueue -- Data overriding, key already present -- KEY: " + command);
}

}
