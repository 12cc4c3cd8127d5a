#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/character/CharacterDisplay.h"
#include "game/core/data/Attribute.h"

namespace character {

/// "video/mp4", "image/png" and its address.
struct Media {
    engine::Text mediaType;
    engine::Text file;
};
RECORD(Media, mediaType, file)

/// The metadata of an item's token.
struct CharacterDisplayConfig {
    int id = 0;
    engine::Text appId;
    /// -1 when there is none.
    int nftIndex = 0;
    engine::Text blockchain;
    engine::Text nftId;
    engine::Text contractId;
    engine::Text type;
    /// The name of an `NFTRarity`; empty is common.
    engine::Text rarity;
    engine::Text preRevealImageUrl;
    engine::Text ownerAddress;
    engine::Text ownerUserId;
    /// The player who holds a genesis champ now, and alone may sell it.
    engine::Text tempOwnerAddress;
    engine::Text tempOwnerUserId;
    std::optional<int> RevealTimestamp;
    /// From 0; -1 for default champs and bots.
    int generation = 0;
    engine::Text regenerationRate;
    std::vector<Attribute> traits;
    std::shared_ptr<CharacterDisplay> display;
    std::vector<Media> media;
    engine::Text collectionName;
    std::optional<bool> minted;
    engine::Text category;

    bool IsBot() const { return category == "bot"; }
    bool FoundersCrown() const;
    /// Not revealed yet, so that its play style is a secret.
    bool IsNonRevealedNFT() const { return GetNftPlayStyle() == "Secret..."; }
    int GetGeneration() const { return generation + 1; }
    /// Stores "COMMON" when there is none.
    const std::string& GetNFTRarity();
    engine::Text GetDisplayName(bool uppercase) const;

    /// The first trait of that name; null when there is none.
    const Attribute* FindTrait(std::string_view name) const;
    /// Empty without any traits, absent when only this one is missing.
    engine::Text GetTrait(std::string_view name) const;
    engine::Text GetNftPlayStyle() const { return GetTrait(TraitType::Style); }
    engine::Text GetNftCharacter() const { return GetTrait(TraitType::Character); }

    /// What players read for a play style; absent when the list of names doesn't have it.
    static engine::Text GetPlayStyleDisplayName(const std::string& playStyle);
};
RECORD(CharacterDisplayConfig, id, appId, nftIndex, blockchain, nftId, contractId, type, rarity, preRevealImageUrl,
       ownerAddress, ownerUserId, tempOwnerAddress, tempOwnerUserId, RevealTimestamp, generation, regenerationRate,
       traits, display, media, collectionName, minted, category, IsBot, FoundersCrown)

}
