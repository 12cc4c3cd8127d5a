/*
 * Turns one champ into two portrait files, the usual one and the beaten one. `Render` shows the
 * holder with the right background, spawns the champ and waits for it, has `Capture` pose and save
 * it twice, then cleans up and calls back. The holder, the champ's place and the render texture
 * serve every render, so one must have ended before the next begins; `CharacterRenderer` waits for
 * the callback for that reason.
 */
#include "game/character/portrait/CharacterRendererView.h"

#include "engine/device/Device.h"
#include "engine/picture/Png.h"
#include "engine/storage/DataFolder.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/BlobBoneShadow_BoneTracker.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/ResizeTool.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/common/threading/LoadBarrier.h"
#include "game/core/presentation/Layer.h"
#include "game/core/text/StringExtensions.h"
#include "game/ui/OptionalParts.h"

namespace character {

void CharacterRendererView::OnCreated() { PersistentObjectManager::DontDestroyOnLoad(&Owner(), true); }

void CharacterRendererView::RenderCharacter(const Item& champ, std::function<void()> onComplete) {
    StartRoutine(Render(champ, std::move(onComplete)));
}

void CharacterRendererView::Prepare(const CharacterModelInfoData& champ) {
    holder->SetActive(true);
    SetBG(champ);
}

void CharacterRendererView::SetBG(const CharacterModelInfoData& champ) {
    auto config = champ.CharacterConfig();
    // A champ without a config or a rarity gets the common background. Upper case is needed to
    // match the names in `rarityBGs`.
    std::string rarity = config && !config->rarity.IsEmpty() ? ToUpper(config->rarity.Str()) : "COMMON";
    for (const RarityBG& entry : rarityBGs) SetVisible(entry.background, entry.name == rarity);
    if (!rarityBGs.empty() && !std::ranges::count(rarityBGs, rarity, &RarityBG::name))
        SetVisible(rarityBGs.front().background, true);
}

Routine CharacterRendererView::Render(Item champ, std::function<void()> onComplete) {
    CustomLogger::Log("Starting render: " + champ->Name().Str());
    Prepare(*champ);
    // Shared with the spawner's callback, which fills it while this routine is waiting at the
    // barrier.
    auto spawned = std::make_shared<SpawnedChamp>();
    LoadBarrier barrier;
    spawner->SpawnCharacter(
        champ, characterParent,
        [spawned, arrived = barrier.Expect()](const SpawnedChamp& made) {
            *spawned = made;
            arrived();
        },
        true, false);
    co_await barrier.Wait();
    // Without a champ only the capture is left out. Clean-up and callback must still happen, or
    // the queue in `CharacterRenderer` would stop for good.
    if (*spawned) co_await Capture(*spawned);
    co_await CleanUp(champ, *spawned);
    if (onComplete) onComplete();
}

Routine CharacterRendererView::Capture(SpawnedChamp champ) {
    // The studio's camera draws this layer alone, so the champ would be missing from the picture
    // without it.
    champ->View->SetLayer(Layer::CharacterRender);
    if (blobBoneTracker) blobBoneTracker->FindBones(&champ->View->Owner());
    // The display name decides the pose, so a champ that is portrayed anew under the same name
    // keeps it.
    co_await champ->View->PoseCharacter(StringExtensions::HashToInt(champ->GetDisplayName(), 3, 12) % 10);
    std::string file = CharacterRenderer::FileOf(*champ->Data);
    Guarded("CharacterRenderer", [&] { Save(file); });
    co_await champ->View->PoseCharacter(CharacterModel::BeatenPose);
    // Same file name below the beaten folder, which is where `CharacterRenderer::BeatenUrl` looks.
    Guarded("CharacterRenderer", [&] { Save(CharacterRenderer::BeatenFolder + file); });
}

void CharacterRendererView::Save(const std::string& file) const {
    Texture portrait(renderTexture->Read());
    // Overwrites whatever alpha the render left, so that the saved picture has no see-through
    // spots.
    for (Pixel& pixel : std::span(portrait.pixels.Data(), portrait.pixels.Area())) pixel.a = 255;
    ResizeTool::Resize(portrait, renderWidth, renderHeight, Texture::Filter::Bilinear);
    Data().Write(file, EncodePng(portrait.pixels));
}

Routine CharacterRendererView::CleanUp(Item champ, SpawnedChamp spawned) {
    CustomLogger::Log("Starting cleanup for: " + champ->Name().Str());
    if (spawned) {
        spawned->View->Owner().SetActive(false);
        spawned->View->CleanUp();
    }
    DestroyChildren(characterParent);
    // Puts the callback at least one frame later, even if the spawner answered at once without a
    // champ.
    co_await NextFrame();
    CustomLogger::Log("Finalized cleanup for: " + champ->Name().Str());
    // Has to come before the callback: that may start the next render, which switches the holder
    // on again.
    holder->SetActive(false);
}

}
