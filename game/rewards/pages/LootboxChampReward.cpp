/*
 * Shows a champ's card once the champ has turned up in the shared list of received ones. The card
 * stays transparent while it waits, then either fills in its name, views, background and picture,
 * or reports failure when the time is up. Collecting takes the champ off the list.
 */
#include "game/rewards/pages/LootboxChampReward.h"

#include "engine/ui/Layout.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/EnumExtensions.h"
#include "game/common/images/Pixvane.h"
#include "game/rewards/WaitForPush.h"

namespace rewards {

using character::CharacterDisplay;
using character::Item;

namespace {

// Returns a reference, so erasing from it changes the shared list itself.
character::Items& Received() { return character::CharacterModelInfo::Instance()->ChampsReceivedFromLS; }

}

void LootboxChampReward::PopulateRewardData() {
    canvasGroup->alpha = 0;
    auto onEnd = [this](bool arrived) { arrived ? PopulateChampData() : onRewardFailedToShow(); };
    // The test also stores the champ it finds, which is why PopulateChampData can use
    // characterData without looking again.
    StartRoutine(WaitForPush({.hasArrived = [this] { return (characterData = FindChamp()) != nullptr; },
                              .seconds = WAIT_TIME_FOR_LS_RESPONSE,
                              .onEnd = WhileAlive(this, onEnd)}));
}

// Compares traits as text and returns the first match, or null when there is none yet.
Item LootboxChampReward::FindChamp() const {
    const std::string traits = EnumExtensions::GetAttributesString(rewardData.traits);
    for (const Item& champ : Received())
        if (champ->GetAttributeString() == traits) return champ;
    return nullptr;
}

void LootboxChampReward::PopulateChampData() {
    canvasGroup->alpha = 1;
    characterNameText->text = characterData->GetCharacterDisplayName(true).Str();
    for (const Ref<IChampView>& view : views)
        if (view) view->ShowChamp(characterData);
    const int rank = character::CharacterModelUtility::GetRarityAsInt(*characterData);
    // A rank outside the list leaves the background as it was.
    if (rank >= 0 && rank < std::ssize(rarityBgs)) rarityBGImage->sprite = rarityBgs[rank];
    LoadPicture();
    for (const Ref<Rect>& layout : layoutsToRebuild) ForceRebuild(layout);
}

void LootboxChampReward::LoadPicture() {
    auto showStandIn = WhileAlive(this, [this](const std::string&) { characterImage->sprite = comingSoonSprite; });
    auto config = characterData->CharacterConfig();
    if (!config || !config->display || config->display->thumbnail.IsEmpty()) return showStandIn("");
    Pixvane::Get()
        .load(characterData->defaultCharacter ? CharacterDisplay::DefaultTransparentCardBgUrl()
                                              : config->display->GetNFTCardUrl(true))
        .into(characterImage)
        .setLoadingPlaceholder(loadingTexture)
        .setCached(false)
        .withErrorAction(showStandIn)
        .start();
}

void LootboxChampReward::OnRewardCollected() {
    // Keeps a later card with the same traits from finding this champ again. After a timeout there
    // is no champ to remove.
    if (characterData) std::erase(Received(), characterData);
    MarqueeRewardBase::OnRewardCollected();
}

}
