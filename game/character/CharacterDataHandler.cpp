/*
 * Keeps the champ list, the player's choice, the opponent and the lobby's models in globals that
 * the static methods share. `Initialize` waits for the store's champs, takes over its list, loads
 * assets and bot rules, and selects the first champ; the saved choice is only read by
 * `GetActiveCharacterData`. Lookups turn a condition into an index in the list and the index into
 * a champ, so a miss ends in null or a fallback.
 */
#include "game/character/CharacterDataHandler.h"

#include "game/character/BotConfig.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/References.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/KeyValuePairData.h"

namespace character {

namespace {

constexpr const char* Tag = "CharacterDataHandler";

// The empty static list stands in while `CharactersInfo` is null, so the lookups below need no
// null check of their own.
const Items& Options() {
    static const Items None;
    return *CharacterDataHandler::CharactersInfo ? **CharacterDataHandler::CharactersInfo : None;
}

template <class Test>
int IndexOf(Test test) {
    auto found = std::ranges::find_if(Options(), test);
    return found != Options().end() ? static_cast<int>(found - Options().begin()) : -1;
}

// Any index outside the list gives null, so callers may pass the -1 of a failed `IndexOf` or the
// last index of an empty list.
Item OptionAt(int index) {
    return index >= 0 && index < std::ssize(Options()) ? Options()[static_cast<size_t>(index)] : nullptr;
}

bool IsDefaultType(const Item& champ) { return EqualsIgnoreCase(champ->characterType, Constant::DEFAULT); }

// Gives the end iterator when the champ isn't in the lobby, which callers must check. It reads
// `Data` of the entries it passes, so that must be set in each.
auto FindSpawned(const std::string& characterId) {
    return std::ranges::find(*CharacterDataHandler::SpawnedCharacters, characterId,
                             [](const SpawnedChamp& spawned) { return spawned->Data->characterId.Str(); });
}

void SetActive(const Item& champ, bool isActive) {
    champ->IsActive = isActive;
    champ->AnimState = isActive ? CharacterAnimState::IDLE : CharacterAnimState::INACTIVE;
}

}

// Choosing.

void CharacterDataHandler::CharacterSelectionChanged(const Item& newConfig) {
    const Item champ = newConfig; // it may be one of the fields that change here
    const Item& previous = *PreviouslySelectedCharacter;
    // This is the champ chosen before the current one: after A and B, choosing C puts A to sleep
    // while B stays active until the next choice. `previous` refers to the global itself, so it
    // has to be used before the assignment below changes it.
    if (previous && previous != *SelectedCharacter) SetActive(previous, false);
    PreviouslySelectedCharacter = *SelectedCharacter;
    // `GetActiveCharacterData` compares with this same form of the name, so both calls must pass
    // the same argument.
    ReaderWriter::SaveData(Constant::SELECTED_CHARACTER_KEY, champ->GetCharacterDisplayName(false).Str());
    SelectedCharacter = champ;
    SetActive(champ, true);
    (*OnCharacterChanged)(champ);
}

// Null clears the opponent. Otherwise the planned outcome and bot profiles are written on the
// champ itself, where all who share that item see them.
void CharacterDataHandler::OpponentCharacterSelected(const Item& newConfig, const Text& botOutCome,
                                                     std::vector<int64_t> botProfiles) {
    OpponentCharacter = newConfig;
    if (!newConfig) return;
    newConfig->IsOpponent = true;
    newConfig->MatchBotOutCome = botOutCome;
    newConfig->MatchBotProfiles = std::move(botProfiles);
}

void CharacterDataHandler::SetCharacterOptions(const ItemList& champs) {
    if (champs) CharactersInfo = champs;
}

// Finding.

Item CharacterDataHandler::GetActiveCharacterData() {
    Text chosen = ReaderWriter::GetData(Constant::SELECTED_CHARACTER_KEY);
    // Without the `IsNone` check, a champ without a name could match when nothing was saved. A
    // miss gives -1, which becomes 0, the first champ.
    int index =
        IndexOf([&](const Item& champ) { return !chosen.IsNone() && champ->GetCharacterDisplayName(false) == chosen; });
    return OptionAt(std::max(index, 0));
}

Item CharacterDataHandler::GetLastCharacterData() { return OptionAt(static_cast<int>(Options().size()) - 1); }

// Falls back to the first champ, whereas `GetDefaultCharacter` falls back to the selected one, so
// the two can differ when no champ has the default type.
int CharacterDataHandler::GetDefaultCharacterIndex() { return std::max(IndexOf(IsDefaultType), 0); }

Item CharacterDataHandler::GetDefaultCharacter() {
    Item champ = OptionAt(IndexOf(IsDefaultType));
    return champ ? champ : *SelectedCharacter;
}

std::string CharacterDataHandler::GetSelectedCharacterProfilePic() {
    auto config = *SelectedCharacter ? (*SelectedCharacter)->CharacterConfig() : nullptr;
    return config && config->display ? config->display->profile_url() : "";
}

// Searches the store's revealed champs, not `CharactersInfo`.
Item CharacterDataHandler::GetCharacterById(const std::string& characterId) {
    return CharacterModelInfo::Instance()->FindRevealed(characterId);
}

int CharacterDataHandler::GetBotCharacterIndex(std::optional<int> botId) {
    if (!botId || *botId <= 999'999) return 0;
    // For example, bot id 1000042 gives 42 and so the champ with `nftIndex` 42. Ids up to 999999,
    // and numbers that no champ has, give index 0.
    int index = IndexOf([nftIndex = *botId % 1000](const Item& champ) {
        auto config = champ->CharacterConfig();
        return config && config->nftIndex == nftIndex;
    });
    return std::max(index, 0);
}

Text CharacterDataHandler::GetCharacterName(std::optional<int> botId) {
    Item champ = OptionAt(GetBotCharacterIndex(botId));
    return champ ? champ->GetCharacterDisplayName(false) : Text();
}

// The champs in the lobby.

void CharacterDataHandler::CharacterSpawned(const SpawnedChamp& character, int insertIndex) {
    auto& spawned = *SpawnedCharacters;
    // An index past the end is cut to the size, as an insertion beyond the end would be undefined:
    // 9 among three champs appends.
    spawned.insert(
        insertIndex < 0 ? spawned.end() : spawned.begin() + std::min<ptrdiff_t>(insertIndex, std::ssize(spawned)),
        character);
}

void CharacterDataHandler::UpdateCharacter(const Item& characterUpdate, bool uiCharacter, bool allowRender) {
    auto found = FindSpawned(characterUpdate->characterId);
    if (found == SpawnedCharacters->end()) return;
    const SpawnedChamp& spawned = *found;
    // Set before the check for a model, so an entry without one gets the new data too.
    spawned->Data = characterUpdate;
    if (!spawned->View) return;
    spawned->View->UpdateGear(characterUpdate, !uiCharacter, false, [characterUpdate, allowRender] {
        if (allowRender) (*OnPortraitOutdated)(characterUpdate);
    });
}

SpawnedChamp CharacterDataHandler::RemoveCharacter(const std::string& characterId) {
    auto spawned = FindSpawned(characterId);
    if (spawned == SpawnedCharacters->end()) return {};
    // Copied first, because erasing ends the iterator and could drop the last hold on the entry.
    SpawnedChamp removed = *spawned;
    SpawnedCharacters->erase(spawned);
    if (removed->View) {
        removed->View->CleanUp();
        Destroy(&removed->View->Owner());
    }
    return removed;
}

// Loading.

Routine CharacterDataHandler::LoadCharacterOptions() {
    if (!*CharactersInfo) {
        CharactersInfo = CharacterModelInfo::Instance()->revealedCharacterModelInfos;
        SelectedCharacter = OpponentCharacter = OptionAt(0);
    }
    co_await References::LoadChampAssets();
}

Routine CharacterDataHandler::WaitForChamps() {
    while (CharacterModelInfo::Instance()->Revealed().empty()) {
        CharacterModelInfo::Instance()->FetchCharacters();
        // Ends as soon as champs are there, even if the fetch is still running, or when the fetch
        // stops without any.
        co_await Until([] {
            CharacterModelInfo& store = *CharacterModelInfo::Instance();
            return !store.isCharacterFetching || !store.Revealed().empty();
        });
        // The pause keeps a failing fetch from being restarted at once, over and over; there is no
        // limit to the attempts.
        if (CharacterModelInfo::Instance()->Revealed().empty()) co_await RealSeconds(5); // it failed
    }
}

Routine CharacterDataHandler::Initialize() {
    co_await WaitForChamps();
    CharactersInfo = CharacterModelInfo::Instance()->revealedCharacterModelInfos;
    CustomLogger::Log(Tag, *CharacterModelOptions ? "Asset already downloaded." : "Downloading asset...");
    co_await References::LoadChampAssets();
    LoadBotConfig();
    // Needs the list assigned above. With no previous champ, the first change of selection puts
    // none to sleep.
    SelectedCharacter = OptionAt(0);
    PreviouslySelectedCharacter = nullptr;
}

void CharacterDataHandler::LoadBotConfig() {
    // Cleared first, so that rules from an earlier load don't remain if the new ones can't be had.
    AdaptiveBotConfigs = nullptr;
    Guarded(Tag, [] {
        AdaptiveBotConfigs = GameServices::RemoteConfig().GetData<std::shared_ptr<AdaptiveBotConfigOptions>>(
            RemoteConfig::ADAPTIVE_BOT_CONFIG);
    });
}

void CharacterDataHandler::LoadBotConfigData(const gameContent::KeyValuePairData& keyValuePairData) {
    const std::string* text = keyValuePairData.FindExact(EconomyTest::KeyOf(RemoteConfig::BOT_CONFIG));
    // The text is parsed into a new object before the pointer changes, so whoever holds the old
    // settings keeps them intact. If the entry doesn't pass the check, the old settings stay.
    if (keyValuePairData.Require(text, Tag, "Error while fetching bot config data"))
        BotConfig = std::make_shared<const BotConfigOptions>(FromJson<BotConfigOptions>(*text));
}

}
