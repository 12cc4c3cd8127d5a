/*
 * Builds and runs a popup that lists the ways to earn champ points. `Register` stores a recipe for
 * the template and listens for the wish to see it; `Open` makes a copy, and `ShowPopup` fills that
 * copy before it starts to show. The confirm button hides it, and the end of the hiding destroys
 * it, so one copy serves a single showing.
 */
#include "game/inventory/champ/info/CharacterEarnMoreChampPointsPopup.h"

#include "game/battle/results/scripts/ChampProgressViews.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/build/Build.h"
#include "game/ui/theme/CollectionHue.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace character {

using gameContent::RewardType;

namespace {

// Labels are made blank here, as `Initialize` writes their texts at each showing. The reward card
// is a pattern for the rows, so it is switched off and doesn't appear as an entry itself.
void Fill(CharacterEarnMoreChampPointsPopup& popup, PopupCard& card) {
    popup.titleText = card.title;
    popup.descriptionText = Write(card.body, "", Normal, Tone::Dim());
    SceneObject& rows = Grid(card.body, {184, 220});
    Ref<rewards::UpgradeRewardsUITemplate> original = rewards::MakeRewardCard(card.body);
    original->Owner().SetActive(false);
    popup.upgradePopupRewardsView = card.body.Add<rewards::UpgradePopupRewardsView>([&](auto& view) {
        view.rewardsViewRoot = &rows;
        view.UpgradeRewardsUITemplate = original;
    });
    popup.confirmButton = Share(Tappable(card.buttons, "Got it", Tone::Good()));
}

}

void CharacterEarnMoreChampPointsPopup::Register() {
    Templates::Register(Template, [] {
        AreaHue hue(inventory::CollectionHue::Champs);
        auto popup = MakeFeaturePopup<CharacterEarnMoreChampPointsPopup>(
            "CharacterEarnMoreChampPointsPopup", {.title = " ", .order = SortingOrder::Rewards}, &Fill);
        return Ref<SceneObject>(&popup->Owner());
    });
    battle::ChampProgressNews::OnEarnMorePopupWanted->Add(+[] { Open(WaysToEarn()); });
}

void CharacterEarnMoreChampPointsPopup::Open(const std::vector<Row>& rows) {
    // Without an instance of the template nothing is shown.
    if (auto popup = rewards::InstantiatePopup<CharacterEarnMoreChampPointsPopup>(Template)) popup->ShowPopup(rows);
}

std::vector<CharacterEarnMoreChampPointsPopup::Row> CharacterEarnMoreChampPointsPopup::WaysToEarn() {
    const GameConfigManager& config = **GameConfigManager::Instance;
    auto way = [](RewardType type, const std::string& currency, const std::string& name) {
        return Row{spinner::RewardsConfig::SharedIcon(type, currency), name, ""};
    };
    // These names do double duty: they pick the icon as the currency and are printed as the
    // entry's name. Gear works likewise with a fixed word, while shards look up their icon by one
    // key and print another name.
    std::string money = config.GetRealCurrencyDisplayName(false), tickets = config.GetTicketCurrencyDisplayName(),
                passes = config.GetMintPassDisplayName();
    return {way(RewardType::DepositCurrency, money, money), way(RewardType::Gear, "GEAR", "GEAR"),
            way(RewardType::Ticket, tickets, tickets),
            way(RewardType::VirtualCurrency, "ANY_S", config.GetShardCurrencyDisplayName()),
            way(RewardType::MintPass, passes, passes)};
}

void CharacterEarnMoreChampPointsPopup::Initialize(const std::vector<Row>& rows) {
    titleText->text = "KEEP EARNING\nCHAMP POINTS";
    descriptionText->text = "Earn Champ Points to upgrade your Champ.";
    upgradePopupRewardsView->Initialize(rows);
    // `Fill` doesn't set this entry, so a popup built there stops here.
    if (!realCurrencyEntry) return;
    realCurrencyEntry->SetRewardIcon(GameConfigManager::Instance->GetRealCurrencyIcon(), "");
    realCurrencyEntry->SetRewardText(GameConfigManager::Instance->GetRealCurrencyCode());
}

void CharacterEarnMoreChampPointsPopup::ShowPopup(const std::vector<Row>& rows) {
    Initialize(rows);
    Show(0);
}

void CharacterEarnMoreChampPointsPopup::Show(float delay) {
    // The object is switched on before the base starts to show it, and the rewards hear of it
    // last, when their rows are already filled.
    Owner().SetActive(true);
    PopupBase::Show(delay);
    upgradePopupRewardsView->OnParentPopupShown();
}

void CharacterEarnMoreChampPointsPopup::OnEnabled() {
    PopupBase::OnEnabled();
    // Added on enabling and removed on disabling, so that switching the popup off and on doesn't
    // leave two answers to one tap.
    confirmButton->onClick.Add(this, &CharacterEarnMoreChampPointsPopup::OnConfirmed);
}

void CharacterEarnMoreChampPointsPopup::OnDisabled() {
    PopupBase::OnDisabled();
    confirmButton->onClick.Remove(this, &CharacterEarnMoreChampPointsPopup::OnConfirmed);
}

void CharacterEarnMoreChampPointsPopup::OnHideCompleted() {
    PopupBase::OnHideCompleted();
    (*OnHide)(true);
    // Comes after the event, so its listeners are called before the popup is given up.
    Destroy(&Owner());
}

}
