/*
 * Shows one prize as a picture with an amount below it. Make leaves the item inactive, and either
 * Initialize, for currencies and loot boxes, or SetGearReward, for a picture from a URL, switches
 * it on.
 */
#include "game/tournament/prizes/TournamentLobbyPrizeRewardItem.h"

#include "engine/ui/Widgets.h"
#include "game/common/images/Pixvane.h"
#include "game/ui/build/Build.h"
#include "game/ui/currency/CurrencyIcons.h"

namespace tournament {

// Stands in until a prize is set, and when a prize has no picture of its own.
constexpr const char* AnyPrize = "gift";

Ref<TournamentLobbyPrizeRewardItem> TournamentLobbyPrizeRewardItem::Make(SceneObject& parent, Vec2 size) {
    SceneObject& column = FixSize(Column(parent, {.gap = 0, .align = Align::Center}), size);
    column.name = "Prize";
    column.SetActive(false);
    return column.Add<TournamentLobbyPrizeRewardItem>([&](TournamentLobbyPrizeRewardItem& item) {
        item.icon = ui::Icon(Grow(MakeWidget<Rect>("Picture", column)->Owner()), AnyPrize);
        Stretch(item.icon->Owner());
        // The amount takes at most a third of the height: 76 allows about 25.
        item.rewardValueText = WriteLine(column, "", std::min(Large, size.y / 3), Tone::Gold());
        item.rewardValueText->bold = true;
        item.rewardValueRoot = &item.rewardValueText->Owner();
    });
}

void TournamentLobbyPrizeRewardItem::Initialize(const std::string& rewardValue, gameContent::RewardType type,
                                                const std::string& currencyType, const std::string& lootBoxName) {
    Owner().SetActive(true);
    (*CurrencyIcons::LoadCurrencyIcon)(type, currencyType, Text(), icon);
    // The hook may leave the icon without a sprite, and the prize should still show something.
    if (!icon->sprite) icon->sprite = NamedPicture(AnyPrize);
    rewardValueRoot->SetActive(lootBoxName.empty());
    // For a loot box the old text stays, out of sight because its root is off.
    if (lootBoxName.empty()) rewardValueText->text = rewardValue;
}

void TournamentLobbyPrizeRewardItem::SetGearReward(const std::string& url) {
    const Vec2 size{100, 100};
    Owner().SetActive(true);
    // Gear gets a square in place of the size given to Make, set both for the layout and on the
    // rectangle itself.
    FixSize(Owner(), size).Get<Rect>()->SetSize(size);
    rewardValueRoot->SetActive(false);
    Pixvane::Get().load(url).into(icon).setCached(true).start();
}

}
