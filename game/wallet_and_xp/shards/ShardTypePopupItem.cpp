/*
 * Fills one row of the shard list with its icon, its shortened balance and its timer mark; the
 * balance is read once in the call, so a later change needs another call.
 */
#include "game/wallet_and_xp/shards/ShardTypePopupItem.h"

#include "game/core/text/IntExtensions.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace wallet_and_xp {

void ShardTypePopupItem::Initialize(const ShardCategoryData& category, const ShardTypeData& type) {
    Owner().name = category.ShardCategoryName + "_" + type.ShardTypeName + " Item";
    icon->sprite =
        CurrencyIconConfig::Instance()->ShardsConfig->GetIconForShard(category.ShardCategory, type.ShardType);
    valueText->text = IntExtensions::FormatUsingAbbrevation(Wallet::Instance()->AmountOf(type.CurrencyType()), 1000);
    SetVisible(timerIcon, category.IsDynamic());
}

}
