/*
 * Builds a popup for a chest, asks the server what may drop from it and lists the answer. `Make`
 * lays out the parts with the list hidden, `Show` fills in the title and the certain reward at
 * once and then sends the request, and `OnAnswer` either shows a message or sizes and starts the
 * list. The list pulls its rows through `CardAt`, which reads `drops_` by index. `CardFor` is the
 * one place that matches a reward to a kind of row, for the rows as well as for the height.
 */
#include "game/shop/popups/ShopLootBoxDropsInfoPopUp.h"

#include "engine/ui/Widgets.h"
#include "game/api/NetworkResponse.h"
#include "game/shop/page/DarizeShopTab.h"
#include "game/shop/popups/drops/ShopLootBoxGuaranteedItemImageLoader.h"
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardChampInfo.h"
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardCurrencyInfo.h"
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardGearInfo.h"
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardPassInfo.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/ListItems.h"

namespace shop {

using gameContent::Reward;
using gameContent::RewardCharacterType;
using gameContent::RewardType;

namespace {

constexpr float ListHeight = 560, CardHeight = 120, GearCardHeight = 260, Gap = 10;
// The names join two places: `FillPopup` registers a row under each, and `CardAt` asks for a row
// by what `CardFor` returns. A new kind of row needs both.
constexpr const char *ChampCard = "LootBoxPopupPossibleRewardItem_Champ",
                     *GearCard = "LootBoxPopupPossibleRewardItem_Gear",
                     *PassCard = "LootBoxPopupPossibleRewardItem_Pass",
                     *CurrencyCard = "LootBoxPopupPossibleRewardItem_Currency";

// The trait is tested first, so the character type does not matter for it. Whatever matches no
// test gets the currency row.
const char* CardFor(const Reward& reward) {
    if (reward.RewardType == RewardType::NftTrait) return ChampCard;
    if (reward.CharacterType == RewardCharacterType::GEAR) return GearCard;
    return reward.CharacterType == RewardCharacterType::MINT_PASS ? PassCard : CurrencyCard;
}

LongListStyle StyleOf(float height) {
    return {.itemHeight = height, .item = {.gap = 16, .inset = 14, .color = Tone::Back()}, .gap = Gap};
}

// Adds up the rows with a gap for each, the last included, and stops at `ListHeight`. Two currency
// rows and one of gear need 130 + 130 + 270 = 530; a third currency row would make 660, which is
// cut to 560. The comparison with `GearCard` is one of pointers, which works because `CardFor`
// returns that very constant.
float HeightFor(const std::vector<LootBoxDropsInfo>& drops) {
    float height = 0;
    for (const LootBoxDropsInfo& drop : drops)
        height += (CardFor(drop.Reward) == GearCard ? GearCardHeight : CardHeight) + Gap;
    return std::min(height, ListHeight);
}

template <std::derived_from<ShopPossibleLootBoxDropRewardInfoBase> Card>
void FillCard(SceneObject& row) {
    row.Add<Card>([&](Card& card) { card.Fill(row); });
}

// Parts are stacked in the order in which they are added here. The texts start empty and get their
// words from `Show` and `OnAnswer`.
void FillPopup(ShopLootBoxDropsInfoPopUp& popup, PopupCard& card) {
    popup.titleText = card.title;
    SceneObject& certain = Row(card.body, {.gap = 20, .inset = 14, .color = Tone::Back()});
    popup.guaranteedItemImageParent = &certain;
    popup.guaranteedItemImageLoader =
        certain.Add<ShopLootBoxGuaranteedItemImageLoader>([&](ShopLootBoxGuaranteedItemImageLoader& loader) {
            loader.background = certain.Get<Image>();
            loader.image = Icon(certain, "", 110);
        });
    popup.guaranteedItemText = Share(Write(certain, ""));
    popup.possibleDropsText = Write(card.body, "", Normal, Tone::Dim());
    popup.loading = &LoadingDots(Centered(card.body), 28);
    popup.dropsContent = &Column(card.body);
    // Stays inactive until `OnAnswer` has drops to show, so after a failure only the message is
    // seen.
    popup.dropsContent->SetActive(false);
    popup.loopGridView =
        LongList(*popup.dropsContent, StyleOf(CardHeight), FillCard<ShopPossibleLootBoxDropRewardCurrencyInfo>);
    AddListItem(popup.loopGridView, CurrencyCard, StyleOf(CardHeight),
                FillCard<ShopPossibleLootBoxDropRewardCurrencyInfo>);
    AddListItem(popup.loopGridView, PassCard, StyleOf(CardHeight), FillCard<ShopPossibleLootBoxDropRewardPassInfo>);
    AddListItem(popup.loopGridView, ChampCard, StyleOf(CardHeight), FillCard<ShopPossibleLootBoxDropRewardChampInfo>);
    // The height must be the one that `HeightFor` counts for gear, or the list's frame would not
    // fit its rows.
    AddListItem(popup.loopGridView, GearCard, StyleOf(GearCardHeight), FillCard<ShopPossibleLootBoxDropRewardGearInfo>);
}

}

Ref<ShopLootBoxDropsInfoPopUp> ShopLootBoxDropsInfoPopUp::Make() {
    // Lives until the popup has been made. The blank title below is replaced in `Show` when the
    // item has metadata.
    AreaHue hue(DarizeShopTab::Hue);
    return MakeFeaturePopup<ShopLootBoxDropsInfoPopUp>(
        "LootBoxDrops", {.title = " ", .close = true, .order = SortingOrder::FeaturePopup + 1}, FillPopup);
}

// Needs an item that is not null. The certain reward comes from the item itself, so it is on show
// before the request is sent.
void ShopLootBoxDropsInfoPopUp::Show(Item item) {
    itemData_ = std::move(item);
    if (const auto* look = itemData_->UiMetaData()) titleText->text = ToUpper(look->Title.Str());
    ShowGuaranteed();
    Show(0);
    auto box = std::ranges::find(itemData_->RewardsList, RewardType::LootBox, &Reward::RewardType);
    // Without a chest among the rewards there is no name to ask for, so no request is sent and the
    // dots go away.
    if (box == itemData_->RewardsList.end()) return SetVisible(loading, false);
    ShopHandler::Instance()->FetchLootBoxDropsInfoData(box->Name.Str(),
                                                       WhileAlive(this, &ShopLootBoxDropsInfoPopUp::OnAnswer));
}

void ShopLootBoxDropsInfoPopUp::ShowGuaranteed() {
    const auto* look = itemData_->UiMetaData();
    const std::vector<Reward> certain = look ? look->GuaranteedItemList : std::vector<Reward>();
    SetVisible(guaranteedItemImageParent, !certain.empty());
    // This return also guards the image loader, which reads the metadata and the first entry of
    // the list without checking either.
    if (certain.empty()) return;
    guaranteedItemImageLoader->LoadImage(itemData_, false);
    auto described = std::ranges::find_if(certain, [](const Reward& reward) {
        return reward.RewardType == RewardType::NFT || reward.RewardType == RewardType::RewardInfo;
    });
    SetVisible(guaranteedItemText, described != certain.end());
    if (described != certain.end()) guaranteedItemText->text = ToUpper(described->Description.Str());
}

void ShopLootBoxDropsInfoPopUp::OnAnswer(const api::NetworkResponse& answer) {
    SetVisible(loading, false);
    // A code of 0 is told as a missing connection. Any other code but 200, and a 200 whose data
    // cannot be read, get the general message.
    if (answer.responseCode != 200 || !TryReadJson(answer.data, drops_)) {
        possibleDropsText->text = answer.responseCode == 0 ? "No Connection" : "The chances could not be loaded.";
        return;
    }
    possibleDropsText->text = "POSSIBLE DROPS:";
    FixSize(*dropsContent, {-1, HeightFor(drops_)}).SetActive(true);
    // Comes after `drops_` has been read, since the count is taken from it and `CardAt` looks into
    // it for each row.
    loopGridView->Init(static_cast<int>(drops_.size()), WhileAlive(this, &ShopLootBoxDropsInfoPopUp::CardAt));
}

Ref<ListItem> ShopLootBoxDropsInfoPopUp::CardAt(int index) {
    auto item = loopGridView->NewItem(CardFor(drops_[index].Reward));
    // Fetched by its base type, so one call serves every kind of row; the virtual methods choose
    // the name and the picture.
    item->Get<ShopPossibleLootBoxDropRewardInfoBase>()->Initialize(drops_[index]);
    return item;
}

void ShopLootBoxDropsInfoPopUp::OnHideCompleted() {
    // `Close` may destroy the popup and `itemData_` with it. The copy keeps the item for the
    // event, which is static and does not need the popup.
    Item item = itemData_;
    Close();
    (*OnPopupHideComplete)(item);
}

}
