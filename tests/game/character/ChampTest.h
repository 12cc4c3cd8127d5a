/*
 * Lets tests write a collection as short words instead of full server answers. MakeItem turns a
 * phrase into the JSON of one item; Own sends a list of these through the store's own parser, and
 * ReadItem turns one into a record that the store doesn't hold. FixedFees replaces the price
 * source, so that a test decides by two numbers what is affordable.
 */
#pragma once

#include "engine/web/FakeWebClient.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/UserService.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/ItemFees.h"
#include "game/common/lifetime/ServiceLocator.h"
#include "game/common/remoteconfig/EngineRemoteConfigService.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gear/GearModelInfo.h"
#include "game/gear/GearModelInfoUseCase.h"
#include "tests/support/SignedInPlayer.h"

using namespace engine;
using namespace character;

/// A signed-in player who owns nothing yet.
class ChampTest : public SignedInPlayer {
protected:
    static CharacterModelInfo& Store() { return *CharacterModelInfo::Instance(); }

    /// By "id type" or "id type style".
    static void Own(std::initializer_list<std::string_view> items) {
        Json list;
        for (std::string_view item : items) list.Add(MakeItem(item));
        Store().HandleCharactersModelInfo(list.ToString());
    }
    // Needs at least an id and a type, since both words are read unchecked. The type is copied as
    // written, so tests can try other spellings.
    static Json MakeItem(std::string_view item) {
        std::vector<std::string> parts = Split(item, " ");
        uint32_t number = 0;
        // Derives a repeatable number from the id: "ab" gives 97 * 31 + 98 = 3105. Longer ids wrap
        // around, which is well defined for unsigned numbers.
        for (char c : parts[0]) number = number * 31 + static_cast<uint8_t>(c);
        Json config = Json().Set("generation", 1).Set("display", Json().Set("Name", "Name of " + parts[0]));
        if (parts.size() > 2) config.Set("traits", Json().Add(Json().Set("name", "Style").Set("value", parts[2])));
        return Json()
            .Set("id", number)
            .Set("characterId", parts[0])
            .Set("characterType", parts[1])
            .Set(parts[1] == "DEFAULT" ? "defaultCharacter" : "nft", config);
    }
    static Item ReadItem(std::string_view item) { return FromJson<Item>(MakeItem(item)); }

    static std::string Ids(const Items& items) {
        std::vector<std::string> ids;
        for (const Item& item : items) ids.push_back(item->characterId);
        return Join(ids, " ");
    }
};

/// A wallet in which everything costs the same.
class FixedFees : public ItemFees {
public:
    explicit FixedFees(float price, float balance) : price(price), balance(balance) {}
    // The returned object is the one installed as Current, so a test can change its balance or
    // nextSlot afterwards and the game code sees it.
    static std::shared_ptr<FixedFees> Use(float price, float balance) {
        auto fees = std::make_shared<FixedFees>(price, balance);
        Current = fees;
        return fees;
    }

    bool AreLoaded() const override { return true; }
    Fee FetchCharacterUpgradeFee(const CharacterModelInfoData&) const override { return Price(); }
    Fee GetGearUpgradeFees(const CharacterModelInfoData&) const override { return Price(); }
    Fee GetGearSlotFee(const CharacterModelInfoData&, const std::string&) const override { return Price(); }
    int GetNextSlotRewardForTier(const CharacterModelInfoData&) const override { return nextSlot; }
    bool HasSufficientBalance(const gameContent::Costs& costs) const override {
        // Each cost is compared with the whole balance, not with what the others leave. A cost
        // equal to the balance is affordable, and an empty list passes.
        return std::ranges::all_of(costs, [&](const auto& cost) { return cost.amount <= balance; });
    }
    bool IsZeroBalance(const gameContent::Costs& costs) const override {
        return std::ranges::all_of(costs, [](const auto& cost) { return cost.amount == 0; });
    }

    float price, balance;
    int nextSlot = -1;

private:
    Fee Price() const { return std::make_shared<gameContent::Costs>(gameContent::Costs{{.amount = price}}); }
};
