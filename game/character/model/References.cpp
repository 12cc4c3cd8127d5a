/*
 * Keeps one holder of shared champ assets alive across scenes and hands its contents to
 * `CharacterDataHandler`. Options held inline are copied over at once; the two content assets are
 * loaded first, and each is then handed over, or null after a logged error.
 */
#include "game/character/model/References.h"

#include "game/character/CharacterDataHandler.h"
#include "game/common/lifetime/PersistentObjectManager.h"

namespace character {

namespace {

/// The asset as its own shared record; null when it could not be loaded.
template <class T>
std::shared_ptr<T> AssetOf(const std::shared_ptr<ContentLoad<T>>& load) {
    // The pointer shares ownership of the whole load, so the asset inside it lives as long as
    // anyone holds the result.
    if (load->Succeeded()) return {load, &load->asset};
    CustomLogger::LogError("References", load->Error());
    return nullptr;
}

}

Routine References::LoadChampAssets() {
    Ref<References> holder = *Instance;
    // Both must be there to count as loaded, so after a failure of either one the next call tries
    // again.
    bool isLoaded = *CharacterDataHandler::CharacterModelOptions && *CharacterDataHandler::NFTAttributeMaps;
    if (!holder || isLoaded) co_return;
    CharacterDataHandler::CharacterAnimationOptions =
        std::make_shared<character::CharacterAnimationOptions>(holder->characterAnimationOptions);
    CharacterDataHandler::NFTProps = std::make_shared<character::NFTProps>(holder->nftPropOptions);
    auto models = holder->characterModels.Load();
    auto mapping = holder->nftAttributeMaps.Load();
    co_await models;
    co_await mapping;
    CharacterDataHandler::CharacterModelOptions = AssetOf(models);
    CharacterDataHandler::NFTAttributeMaps = AssetOf(mapping);
}

void References::OnCreated() {
    // A later holder destroys its own object and leaves `Instance` pointing to the first.
    if (*Instance) return Destroy(&Owner());
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), true);
    Instance = this;
}

}
