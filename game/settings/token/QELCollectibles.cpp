/*
 * Shows the player's champs as a long list of cards and keeps it in step with reveals. Entering
 * the tab rebuilds characterModelInfos from the shared CharacterModelInfo, and the list then asks
 * CardAt for cards by their index in it. When a champ is revealed, its entry is replaced where it
 * stands and the list is refreshed, without a new sort. When a card's timer runs out, the
 * characters are fetched again.
 */
#include "game/settings/token/QELCollectibles.h"

#include "engine/ui/Layout.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/inventory/CharacterItem.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/bi/ShopFlowBi.h"

namespace settings {

using character::CharacterModelInfo;
using character::Item;
using character::Items;
using inventory::CharacterItem;

namespace {

// Appends the champs to the list in ascending order of one config field. They are taken by value,
// so filtering and sorting leave the caller's collection alone. Those without a config must go
// first, as the sort reads the config unchecked. Keys 7, 3, none, 3 come out as 3, 3, 7, with the
// two 3s in their former order.
template <class Key>
void AppendBy(Key character::CharacterDisplayConfig::* key, Items champs, Items& list) {
    std::erase_if(champs, [](const Item& champ) { return !champ->CharacterConfig(); });
    std::ranges::stable_sort(champs, {}, [key](const Item& champ) { return (*champ->CharacterConfig()).*key; });
    list.insert(list.end(), champs.begin(), champs.end());
}

}

Ref<QELCollectibles> QELCollectibles::Make(SceneObject& parent) {
    SceneObject& box = Stretch(Column(parent));
    box.SetActive(false);
    return box.Add<QELCollectibles>([&](QELCollectibles& tab) {
        tab.noCollectibles = &Column(box, {.gap = 20, .inset = 48, .align = Align::Center});
        Icon(Centered(*tab.noCollectibles), "champs", 160);
        Write(*tab.noCollectibles, "No collectibles yet", Large);
        tab.list = LongList(box, {.itemHeight = 480, .item = {}, .gap = 16}, &CharacterItem::Fill);
    });
}

void QELCollectibles::OnCreated() {
    CharacterModelInfo::Instance()->OnNewCharacterRevealed.Add(this, &QELCollectibles::LoadNewRevealedItem);
    // Before the cards are made: one whose time is over says so at once.
    CharacterItem::OnTimerCompleteAction->Add(this, &QELCollectibles::FetchCharacters);
}

void QELCollectibles::EnterState(const Text& triggerSource) {
    QELStates::EnterState(triggerSource);
    Owner().SetActive(true);
    Init(); // each time: champs are bought and sold in between
    ReaderWriter::SetBool(Constant::NEW_CHARACTER_REVEAL, false);
    // Reads what Init has just filled, so it can't move above it.
    SetVisible(noCollectibles, characterModelInfos.empty());
    launchpad::ShopFlowShopViewEvent("view_open", "collectibles", ViewName).Send();
}

void QELCollectibles::Init() {
    // The size below and the indexes in CardAt both refer to the new order.
    SetTheCharactersOrder();
    list->Init(static_cast<int>(characterModelInfos.size()), WhileAlive(this, &QELCollectibles::CardAt));
}

// Two separate appends keep the groups apart, whatever their keys. Unrevealed champs with times
// 200 and 100 and revealed ones numbered 9 and 4 give 100, 200, 4, 9. Clearing first prevents
// duplicates on the next entry.
void QELCollectibles::SetTheCharactersOrder() {
    using Token = character::CharacterDisplayConfig;
    characterModelInfos.clear();
    AppendBy(&Token::RevealTimestamp, CharacterModelInfo::Instance()->UnRevealedCharacterModelInfos,
             characterModelInfos);
    AppendBy(&Token::nftIndex, CharacterModelInfo::Instance()->Revealed(), characterModelInfos);
}

Ref<ListItem> QELCollectibles::CardAt(int index) {
    auto item = list->NewItem(LongListItem);
    // The champ is looked up when the card is made, so after an entry is replaced a refresh is
    // enough to show it.
    item->Get<CharacterItem>()->Initialize(characterModelInfos[index]);
    ForceRebuild(&item->Owner()); // secret champs have lower cards
    return item;
}

// Finds the revealed counterpart of each hidden entry by its nftId and puts it in the same slot,
// so no card jumps and the count stays right. The entry moves to its place among the revealed ones
// at the next Init.
void QELCollectibles::LoadNewRevealedItem() {
    const Items& revealed = CharacterModelInfo::Instance()->Revealed();
    for (Item& shown : characterModelInfos) {
        // No check for a config is needed here: AppendBy let in none without one, and the search
        // below accepts a replacement only if it has one. The revealed collection itself gives no
        // such promise.
        if (!shown->CharacterConfig()->IsNonRevealedNFT()) continue;
        auto found = std::ranges::find_if(revealed, [&](const Item& champ) {
            return champ->CharacterConfig() && champ->CharacterConfig()->nftId == shown->CharacterConfig()->nftId;
        });
        if (found != revealed.end()) shown = *found;
    }
    list->Refresh();
}

void QELCollectibles::FetchCharacters() { CharacterModelInfo::Instance()->FetchCharacters(); }

}
