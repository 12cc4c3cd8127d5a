/*
 * Queues requests for portraits and passes them one at a time to a studio that is spawned for the
 * first of them. `RenderCharacter` adds to the queue, `RenderNext` hands the front entry to the
 * view, and the view's callback starts the next. `waitToRender` is set while a render runs;
 * `spawningRenderer` stays set once the studio is there and is cleared only if making it failed.
 */
#include "game/character/portrait/CharacterRenderer.h"

#include <deque>

#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/portrait/CharacterRendererView.h"
#include "game/character/portrait/PortraitStudio.h"
#include "game/core/content/ContentAssetLookup.h"
#include "game/core/content/ContentSceneObjectInstantiator.h"

namespace character {

namespace {

constexpr const char* StudioAddress = "champs/portrait-studio";
constexpr std::string_view Opaque = "_Inventory", Transparent = "_Inventory_T";

struct RenderItem {
    Item ModelInfoData;
    std::function<void()> OnComplete;
};

Global<std::deque<RenderItem>> renderQueue;
Global<Ref<CharacterRendererView>> rendererView;
Global<bool> spawningRenderer, waitToRender;

/// A name may come from the other player's phone. It must lead neither out of the folder nor to an own champ's file.
std::string Encoded(std::string_view name) {
    std::string safe;
    for (char sign : name) {
        auto byte = static_cast<unsigned char>(sign);
        // Bytes from 0x80 up pass unchanged, which keeps UTF-8 letters whole. Signs that matter in
        // a path are written as hex: "/" becomes "%2F" and "." becomes "%2E".
        bool isPlain = byte >= 0x80 || std::isalnum(byte) || sign == ' ' || sign == '-' || sign == '_';
        safe += isPlain ? std::string(1, sign) : fmt::format("%{:02X}", byte);
    }
    // A champ with an id has a file like "7_Inventory.png", so the name "7_Inventory" turns into
    // "7%5FInventory". An empty name gives a bare "%", which no other name can, as a percent sign
    // in a name becomes "%25".
    return safe.empty() ? "%" : Replace(safe, Opaque, "%5FInventory");
}

std::string FileNamed(std::string_view name, std::string_view suffix) {
    return fmt::format("CharRender/{}{}.png", Encoded(name), suffix);
}

void OnStudioMade(Ref<SceneObject> studio) {
    if (studio) {
        rendererView = studio->Get<CharacterRendererView>();
        return CharacterRenderer::RenderNext();
    }
    spawningRenderer = false; // the next request tries again
    // No studio will serve these requests, but whoever waits for them must go on. The queue is
    // emptied and the flag cleared first, so a callback may ask for a new render.
    for (const RenderItem& item : std::exchange(*renderQueue, {}))
        if (item.OnComplete) item.OnComplete();
}

void RenderAnew(const Item& champ) { CharacterRenderer::RenderCharacter(champ, true); }

}

void CharacterRenderer::Register() {
    Templates::Register(StudioAddress, &MakePortraitStudio);
    (*ContentAssetLookup::assetLookup)[ContentAssetType::CharacterRenderer] = {StudioAddress};
    // Removed before it is added, so that registering twice leaves one listener.
    CharacterDataHandler::OnPortraitOutdated->Remove(&RenderAnew);
    CharacterDataHandler::OnPortraitOutdated->Add(&RenderAnew);
}

std::string CharacterRenderer::FileOf(const CharacterModelInfoData& champ, bool useTransparentImage) {
    // Without an id the display name has to do, and both kinds of image share one file. Id 12
    // gives "CharRender/12_Inventory.png", or "CharRender/12_Inventory_T.png" for the transparent
    // one.
    if (champ.id == 0) return FileNamed(champ.GetCharacterDisplayName(false).Str(), "");
    return FileNamed(std::to_string(champ.id), useTransparentImage ? Transparent : Opaque);
}

bool CharacterRenderer::TryGetRenderUrl(const CharacterModelInfoData& champ, std::string& url,
                                        bool useTransparentImage) {
    std::string file = FileOf(champ, useTransparentImage);
    url = Data().PathOf(file);
    return Data().HasFile(file);
}

std::string CharacterRenderer::BeatenUrl(const std::string& url) {
    std::string folder = Data().Path() + "/";
    // The beaten folder goes between the data folder and the rest: "CharRender/12_Inventory.png"
    // is looked up as "Beaten/CharRender/12_Inventory.png". A url from elsewhere comes back
    // unchanged.
    std::string file = url.starts_with(folder) ? BeatenFolder + url.substr(folder.size()) : "";
    return !file.empty() && Data().HasFile(file) ? folder + file : url;
}

void CharacterRenderer::ClearCharacterRender(const std::string& characterId) {
    Data().Delete(FileNamed(characterId, Opaque));
}

void CharacterRenderer::RenderCharacter(const Item& champ, bool forceUpdate, std::function<void()> onComplete) {
    if (!forceUpdate && Data().HasFile(FileOf(*champ))) return;
    renderQueue->push_back({champ, std::move(onComplete)});
    // Only the first request spawns the studio. Those that come before it is ready just wait in
    // the queue, because `RenderNext` returns without a view.
    if (std::exchange(*spawningRenderer, true)) return RenderNext();
    ContentSceneObjectInstantiator::InstantiateAssetAsync(ContentAssetType::CharacterRenderer, {}, &OnStudioMade);
}

void CharacterRenderer::RenderNext() {
    if (!*rendererView || renderQueue->empty() || *waitToRender) return;
    waitToRender = true;
    RenderItem item = std::move(renderQueue->front());
    renderQueue->pop_front();
    (*rendererView)->RenderCharacter(item.ModelInfoData, [onComplete = item.OnComplete] {
        // Must be cleared before `RenderNext`, which would otherwise return at once and leave the
        // queue standing. The next render is therefore started before this champ's own callback
        // runs.
        waitToRender = false;
        RenderNext();
        if (onComplete) onComplete();
    });
}

}
