#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/data/Text.h"
#include "engine/event/Event.h"
#include "engine/routine/Routine.h"
#include "game/Namespaces.h"
#include "game/character/AdaptiveBotConfigOptions.h"
#include "game/character/CharacterViewModel.h"
#include "game/character/ItemList.h"

namespace gameContent {
struct KeyValuePairData;
}

namespace character {

struct BotConfigOptions;
struct CharacterAnimationOptions;
struct CharacterModelOptions;
struct NFTAttributeMapping;
struct NFTProps;

/// Which champ the player has chosen, which others there are, and how bots play.
class CharacterDataHandler {
public:
    /// Usually the store's own list, so that both change together. Null until set.
    static inline Global<ItemList> CharactersInfo;
    static inline Global<Item> SelectedCharacter;
    static inline Global<Item> PreviouslySelectedCharacter;
    /// In the coming match.
    static inline Global<Item> OpponentCharacter;
    static inline Global<Event<const Item&>> OnCharacterChanged;
    /// The lobby has a model for every champ.
    static inline Global<bool> AreAllCharactersLoaded;

    // What turns a champ's traits into models, props and animations. Null until loaded.
    static inline Global<std::shared_ptr<character::CharacterModelOptions>> CharacterModelOptions;
    static inline Global<std::shared_ptr<character::NFTAttributeMapping>> NFTAttributeMaps;
    static inline Global<std::shared_ptr<character::NFTProps>> NFTProps;
    static inline Global<std::shared_ptr<character::CharacterAnimationOptions>> CharacterAnimationOptions;

    // Null until loaded.
    static inline Global<std::shared_ptr<const BotConfigOptions>> BotConfig;
    static inline Global<std::shared_ptr<const AdaptiveBotConfigOptions>> AdaptiveBotConfigs;

    // Choosing.

    /// Remembered by the champ's display name.
    static void CharacterSelectionChanged(const Item& newConfig);
    /// Nothing clears it.
    static void OpponentCharacterSelected(const Item& newConfig, const Text& botOutCome = {},
                                          std::vector<int64_t> botProfiles = {});
    /// The champ that the carousel shows; without one it is the selected champ.
    static void SetCarouselCharacter(const Item& champ) { carouselCharacter_ = champ; }
    static Item CarouselCharacter() { return *carouselCharacter_ ? *carouselCharacter_ : *SelectedCharacter; }
    /// Null leaves the list that there is.
    static void SetCharacterOptions(const ItemList& champs);

    // Finding. Null when there is no champ at all.

    /// The champ that was chosen last, also in an earlier run of the app, else the first one.
    static Item GetActiveCharacterData();
    static Item GetLastCharacterData();
    static int GetDefaultCharacterIndex();
    static Item GetDefaultCharacter();
    static std::string GetSelectedCharacterProfilePic();
    static Item GetCharacterById(const std::string& characterId);
    /// The champ that a bot plays: the last three digits of a long bot id are the champ's `nftIndex`.
    static int GetBotCharacterIndex(std::optional<int> botId);
    static Text GetCharacterName(std::optional<int> botId);

    // The champs in the lobby.

    static inline Global<SpawnedChamps> SpawnedCharacters;
    /// The champ looks different now; its portrait has to be made again.
    static inline Global<Event<const Item&>> OnPortraitOutdated;

    /// Last with a negative index.
    static void CharacterSpawned(const SpawnedChamp& character, int insertIndex);
    static void UpdateCharacter(const Item& characterUpdate, bool uiCharacter, bool allowRender);
    /// Destroys its model. Null when it had none.
    static SpawnedChamp RemoveCharacter(const std::string& characterId);
    static void ClearCharacters() { SpawnedCharacters->clear(); }

    // Loading.

    /// The player's champs and what shows them, each unless it is there.
    static Routine LoadCharacterOptions();
    /// Fetches the player's champs when there are none, again and again.
    static Routine WaitForChamps();
    /// Waits until the player's champs have come, and selects the first.
    static Routine Initialize();
    /// From the remote settings.
    static void LoadBotConfig();
    /// From the server's tables.
    static void LoadBotConfigData(const gameContent::KeyValuePairData& keyValuePairData);

private:
    static inline Global<Item> carouselCharacter_;
};

}
