#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/character/CharacterViewModel.h"
#include "game/character/carousel/Carousel.h"
#include "game/character/model/CharacterModelOptions.h"
#include "game/gameContent/EventList.h"

namespace character {

struct CraftResponse;
struct NftMarketplaceListingDto;

/// Makes 3D champs of the player's collection, and keeps the carousel in step with that and with his selection.
class CharacterSpawner : public Component {
public:
    using Done = std::function<void()>;
    /// Gets null for a champ that can't be shown.
    using OnSpawned = std::function<void(const SpawnedChamp&)>;

    /// Loaded when the shared ones aren't yet.
    ContentReference<CharacterModelOptions> characterModels;
    /// Holds the models that aren't in the carousel. It has to stay active: they are dressed there.
    Ref<SceneObject> idleItemParent;
    Ref<Carousel> carousel;
    /// Only spawns single models on request.
    bool isRendererSpawner = false;
    /// An empty collection is fetched first.
    bool useRealData = true;

    /// The champ to show; when empty, the stored selection.
    std::string CharacterName;
    /// The next enabling refreshes the carousel.
    bool carouselNeedsUpdating = false;
    bool IsInitialized = false;
    bool CarouselInitialized = false;
    /// Taps on champs are ignored.
    bool BlockCharacterSelection = false;

    /// The champ, false, and whether the one before it was sold.
    Event<const Item&, bool, bool> OnCharacterSelection;
    Event<> OnCharactersSpawned;
    /// For each champ that comes later.
    Event<> OnNewCharactersAdded;
    Event<> OnCharacterTap;

    // Single models, 0.4 units high.

    void SpawnCharacter(const Item& champ, Ref<SceneObject> modelHolder, OnSpawned OnCompleted, bool isRenderCharacter,
                        bool isStoryCharacter);
    /// Out of sight.
    void InitializeCharacter(const Item& champ, OnSpawned OnCompleted);

    // The carousel.

    /// Adds the champs that are missing and puts all into the inventory's order.
    void RefreshCarousel(Done refreshCompletedCallback = nullptr);
    /// The selected champ comes first, then those that an event allows, then the others. Null: no event.
    void UpdateCharacterList(const std::shared_ptr<gameContent::BattleEvent>& battleEvent);
    /// Last with a negative index. No callback comes for a champ that can't be shown.
    void AddCharacter(const Item& champ, int insertIndex = -1, Done onComplete = nullptr);
    void RemoveCharacter(const std::string& characterId);
    void MoveToSelectedCharacter();
    void ResetCameraToNormalPosition() { carousel->ResetCameraToNormalPosition(); }

    /// With `initialSnap` the selection stays, and is only told again.
    void OnCharacterSelected(const Item& charData, bool initialSnap, bool prevCharacterSold, bool updateName);
    void OnCharacterSelected(Ref<CarouselItem> item, bool initialSnap);
    void OnCharacterTapped();

    // Finding. Null when there is none.

    static Item GetSelectedItem(std::string_view charName);
    static SpawnedChamp GetViewModelFromData(const Item& champ);
    Item GetCharacterFromCarousel(std::string_view name) const { return ChampAt(carousel->GetItemIndex(name)); }
    Item GetCurrentDisplayedCharacter() const { return ChampAt(carousel->currentCharacterIndex); }
    Item ChampAt(int index) const;
    /// An NFT champ that isn't for sale, else a default champ.
    Item GetFirstNFTOrDefaultCharacter() const;
    /// Of the first champ that is no default champ; 0 when there is none.
    int GetDefaultNFTIndex() const;
    /// Whether its play style is one of these; true without any.
    static bool HasNftTrait(const std::vector<std::string>& values, const CharacterViewModel& champ);
    /// The lobby is on top with nothing above it, and the tutorial is over.
    static bool AllowCharacterUpdate();

    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Routine Initialize();
    Routine LoadModelOptions();
    Routine SpawnCharacters();
    void DiscardModels();
    /// `onArrived` is not called when the champ can't be shown, or all are spawned anew meanwhile.
    void SpawnForCarousel(const Item& champ, int insertIndex, OnSpawned onArrived);
    Routine Refresh();
    void MoveToPool();
    SpawnedChamps InListOrder() const;
    std::string NameToShow() const;
    int FindIndex(bool (*test)(const CharacterModelInfoData&)) const;

    void OnNftCraftResponseReceived(bool isSuccess, const std::shared_ptr<CraftResponse>& response);
    void OnChampRewardResponseReceived(const Items& champs);
    Routine AddRewardedCharacterAfterDelay(Items champs, float delay);
    void OnNftPurchaseSuccessful(const Item& item);
    void HandleNftSoldEvent(const NftMarketplaceListingDto& listing);
    void OnNewCharacterRevealed() { carouselNeedsUpdating = true; }

    ItemList characterOptions_;
    Done refreshCarouselCompleteCallback_;
    Running spawning_, refreshing_;
    /// Counts how often all were spawned anew.
    int generation_ = 0;
    int underWay_ = 0;
};

}
