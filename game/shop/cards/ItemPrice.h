#pragma once

#include <optional>
#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

/// What an item costs, as the buttons that buy it say it. Only the first line of its cost is shown, but the player must
/// be able to pay all of them.
struct ItemPrice {
    /// `None` can't be bought: it has no price.
    enum class Kind { None, Free, Currency, Store, Video };

    Kind kind = Kind::None;
    std::string text = "N/A";
    /// Its icon stands beside the text. Only currencies and videos have one.
    std::optional<gameContent::Reward> currency;
    /// The player has less of the game's currencies than it costs.
    bool isTooDear = false;

    static ItemPrice Of(const gameContent::ShopItemDto& item);

    Color Ground() const;
    Color TextColor() const;
    /// The icon is hidden where there is none. Each part may be absent.
    void ShowOn(const Ref<Label>& label, const Ref<Image>& icon, const Ref<Image>& ground) const;
};

}
