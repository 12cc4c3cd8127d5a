/*
 * Turns the fee for a champ's next recruit into rows that set what the player holds against what
 * he needs. Initialize fetches the fee from RecruitStatus, fills the lasting pass row and adds new
 * rows below it, first for real money and then for each virtual currency. The amounts held are
 * read at that moment, so a change in the wallet shows only after another Initialize. Reset takes
 * the added rows away, and Initialize begins with it so that the rows of two champs don't mix.
 */
#include "game/inventory/champ/recruit/RecruitmentRequirementsViewHandler.h"

#include "game/character/CharacterModelInfo.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/inventory/champ/recruit/RecruitStatus.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/PassConfig.h"
#include "game/wallet_and_xp/shards/ShardsConfig.h"

namespace character {

using gameContent::RewardCharacterType;
using gameContent::RewardsList;
using gameContent::RewardType;
using wallet_and_xp::CurrencyIconConfig;
using wallet_and_xp::Wallet;

namespace {

bool IsPass(const RewardsList& line) {
    return line.rewardType == RewardType::NFT && line.CharacterType == RewardCharacterType::MINT_PASS;
}

// A deposit line of 0, or one in another currency than the configured real one, doesn't count as
// money and gets no row.
bool IsMoney(const RewardsList& line) {
    return line.rewardType == RewardType::DepositCurrency && line.amount > 0 &&
           line.currencyCode == GameConfigManager::Instance->GetRealCurrencyCode();
}

// Tries the special cases first: real money, then tickets, then shards. Whatever is left goes by
// the general name of the virtual currency.
std::string NameOf(const RewardsList& line) {
    const GameConfigManager& config = **GameConfigManager::Instance;
    if (IsMoney(line)) return ToUpper(config.GetRealCurrencyDisplayName(false));
    if (line.currencyType == config.GetTicketCurrency()) return ToUpper(config.GetTicketCurrencyDisplayName());
    if (auto shard = ParseEnum<wallet_and_xp::ShardType>(line.currencyType.Str()))
        return ToUpper(CurrencyIconConfig::Instance()->ShardsConfig->GetShardTypeName(*shard).Str());
    return ToUpper(config.GetVirtualCurrencyName());
}

int HeldOf(const RewardsList& line) {
    // Real money has a balance of its own, while the rest is looked up by currency type.
    return IsMoney(line) ? Wallet::Instance()->RealBalance().ToInt() : Wallet::Instance()->AmountOf(line.currencyType);
}

}

Ref<RecruitmentRequirementsViewHandler> RecruitmentRequirementsViewHandler::Make(SceneObject& parent,
                                                                                 Ref<SceneObject> passTarget) {
    SceneObject& rows = Column(parent, {.gap = 8});
    return rows.Add<RecruitmentRequirementsViewHandler>([&](RecruitmentRequirementsViewHandler& handler) {
        // Made first, so it stays on top of the rows that are added to the same column later.
        handler.requirementMintPassView = RecruitmentRequirementView::Make(rows);
        auto icon = handler.requirementMintPassView->icon;
        icon->sprite = wallet_and_xp::PassConfig::SharedIcon("MINT_PASS");
        handler.passFlight = rows.Add<RecruitPassFlight>(
            [&](RecruitPassFlight& flight) { flight.icon = icon, flight.target = passTarget; });
    });
}

void RecruitmentRequirementsViewHandler::Initialize(const Item& champ) {
    Reset();
    // No champ is treated like no fee: the pass row is hidden and no others are added.
    auto fee = champ ? RecruitStatus::FeeOf(*champ) : nullptr;
    requirementMintPassView->Owner().SetActive(fee != nullptr && std::ranges::any_of(*fee, IsPass));
    if (!fee) return;
    // Of passes and of money only the first line is shown, but of virtual currencies every one. A
    // fee of 1 pass, 500 tickets and 20 shards gives three rows.
    if (auto passes = std::ranges::find_if(*fee, IsPass); passes != fee->end())
        requirementMintPassView->Initialize("RECRUIT PASS", CharacterModelInfo::Instance()->GetMintPassCount(),
                                            int(passes->amount), !champ->listed);
    if (auto money = std::ranges::find_if(*fee, IsMoney); money != fee->end())
        AddRequirementView(*money, !champ->listed);
    for (const RewardsList& line : *fee)
        if (line.rewardType == RewardType::VirtualCurrency) AddRequirementView(line, !champ->listed);
}

void RecruitmentRequirementsViewHandler::AddRequirementView(const RewardsList& line, bool isEnabled) {
    auto view = RecruitmentRequirementView::Make(Owner());
    CurrencyIconConfig::Instance()->LoadCurrencyIcon(line, view->icon);
    view->Initialize(NameOf(line), HeldOf(line), int(line.amount), isEnabled);
    AddedRequirementViews.push_back(view);
}

void RecruitmentRequirementsViewHandler::Reset() {
    passFlight->Reset();
    // The list is emptied before the rows are destroyed, and a row that has already gone is passed
    // over.
    for (const auto& view : std::exchange(AddedRequirementViews, {}))
        if (view) Destroy(&view->Owner());
}

std::vector<std::string> RecruitmentRequirementsViewHandler::GetAllUnfulfilledRequirements() const {
    std::vector<std::string> missing;
    // A row with 2 of 3 adds its name, one with 3 of 3 doesn't. The names come in the order of the
    // rows.
    auto add = [&](const RecruitmentRequirementView& view) {
        if (!view.RequirementsMet()) missing.push_back(view.RequirementID());
    };
    add(*requirementMintPassView);
    for (const auto& view : AddedRequirementViews) add(*view);
    return missing;
}

}
