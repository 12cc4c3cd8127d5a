#pragma once

#include "game/gameContent/data/ShopItemDto.h"
#include "game/ui/widgets/NewBannerInfo.h"

namespace shop {

enum class ShopSpecialItemState { NEW, LOW_STOCK, ENDING_SOON, LABELS_ONLY };

/// A ribbon with an item's labels, and with the one that follows from its state.
class ShopItemBanner : public NewBannerInfo {
public:
    using Item = std::shared_ptr<gameContent::ShopItemDto>;

    static constexpr const char* LOW_STOCK_FORMAT = "ONLY {0} LEFT";
    static constexpr const char* ENDING_SOON = "ENDING SOON";
    static constexpr const char* CUSTOM_LABELS_SEPARATOR = " | ";

    /// Over the upper edge of a card.
    static Ref<ShopItemBanner> Make(SceneObject& card);

    using NewBannerInfo::Initialize;
    /// An item that isn't new has no banner for being new.
    void Initialize(const Item& itemData, ShopSpecialItemState state, bool additionalConditionMet);
    /// Without anything to say, it hides.
    void UpdateBannerState(ShopSpecialItemState state);
    /// The label of the state alone.
    const std::string& GetLabelText() const { return itemStateText_; }
    void MarkSeen() override;

private:
    std::string StateLabel(ShopSpecialItemState state) const;

    Item itemData_;
    std::string itemStateText_;
};

}
