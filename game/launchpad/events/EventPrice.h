#pragma once

#include <optional>
#include <string>

#include "engine/data/Decimal.h"
#include "engine/data/Text.h"
#include "engine/object/Ref.h"
#include "game/Namespaces.h"

namespace engine {
class Image;
class Label;
}
namespace gameContent {
struct BattleEvent;
}

namespace launchpad {

/// What an event costs and promises, as its cards say it. The first player count that it lists decides.
struct EventPrice {
    /// "$2.50", or "100" beside the picture of the game's own currency.
    struct Tag {
        std::string text;
        bool isVirtual = false;

        /// The picture, which may be absent, shows for a virtual amount only.
        void ShowOn(const Ref<Label>& label, const Ref<Image>& picture) const;
    };
    /// What all ranks win together.
    struct Pool {
        Decimal cash, bonus, tickets;
        /// Every virtual reward but tickets.
        Decimal coins;
        /// Of the last range with winnings.
        Text currency;
    };

    /// The real fee, else the first virtual one. A free event has an empty text.
    static Tag Fee(const gameContent::BattleEvent& event);
    /// The real reward when the first range has one, else that range's first virtual one, else an empty text. None
    /// when the event lists no rewards at all.
    static std::optional<Tag> Prize(const gameContent::BattleEvent& event);
    /// The real reward after its currency's symbol.
    static std::string CashPrize(const gameContent::BattleEvent& event);
    // The first such reward of the first range; 0 without one.
    static Decimal TicketPrize(const gameContent::BattleEvent& event);
    static Decimal CoinPrize(const gameContent::BattleEvent& event);
    static Pool PrizePool(const gameContent::BattleEvent& event);

    /// Without zeros at the end of its fraction: 10.5, 100.
    static Decimal Normalize(Decimal amount);
};

}
