/*
 * Sorts the rewards into pages and shows them one at a time. A tap hides the open page, whose hide
 * callback runs CollectRewards for the next one; with no page left, the object is destroyed and
 * the completion callback runs. Buttons stay locked from the tap until the new page has slid in,
 * so one tap can't move two pages on.
 */
#include "game/rewards/pages/LootboxRewardsHandler.h"

#include "game/ui/OptionalParts.h"

namespace rewards {

void LootboxRewardsHandler::Initialize(const LootBoxRewardData& lootBoxRewardData,
                                       std::function<void()> onRewardCollectedAction,
                                       std::function<void(const Gradient&)> onBackgroundGradient) {
    if (lootBoxRewardData.Rewards.empty()) CustomLogger::Log("Lootbox Reward", "Lootbox reward data is null or empty");
    onComplete = Once(std::move(onRewardCollectedAction));
    updateBackgroundGradientCallback = std::move(onBackgroundGradient);
    for (const Ref<Button>& button : {nextButton, continueButton, tappableBgButton})
        button->onClick.Add(this, &LootboxRewardsHandler::OnButtonClick);
    pages_ = LootBoxPages(lootBoxRewardData.Rewards);
    // Done before the first page, so that ShowRewardPage has a template to clone and the button
    // choice counts only pages that will appear.
    std::erase_if(pages_, [this](const LootBoxPage& page) { return !pageTemplates[page.kind]; });
    CollectRewards();
}

void LootboxRewardsHandler::OnButtonClick() {
    SetButtonsInteractable(false);
    // Hiding comes round to CollectRewards through the callback given to the page, so calling it
    // here as well would skip a page.
    if (currentRewardPage)
        currentRewardPage->HidePage();
    else
        CollectRewards();
}

void LootboxRewardsHandler::CollectRewards() {
    SetButtonsInteractable(false);
    if (pages_.empty()) {
        Destroy(&Owner());
        return onComplete();
    }
    LootBoxPage page = std::move(pages_.front());
    pages_.pop_front();
    // Judged after the page has left the queue: of three pages, the first two show the next button
    // and the last shows the continue button.
    SetVisible(nextButton, !pages_.empty());
    SetVisible(continueButton, pages_.empty());
    ShowRewardPage(page);
}

void LootboxRewardsHandler::ShowRewardPage(const LootBoxPage& page) {
    if (updateBackgroundGradientCallback) updateBackgroundGradientCallback(GradientOf(page));
    currentRewardPage = Clone(pageTemplates[page.kind], rewardsHolder);
    currentRewardPage->Owner().SetActive(true);
    // WhileAlive ties both callbacks to this pager, as the page's tweens may end after it is gone.
    currentRewardPage->Initialize(page.entries, WhileAlive(this, [this] { SetButtonsInteractable(true); }),
                                  WhileAlive(this, &LootboxRewardsHandler::CollectRewards));
}

// The first entry speaks for the whole page, so a page must hold at least one. Recruit passes take
// the legendary colours whatever their rarity.
const Gradient& LootboxRewardsHandler::GradientOf(const LootBoxPage& page) const {
    const Text& rarity = page.entries.front().Rarity;
    if (page.kind == LootBoxPage::Kind::RecruitPass || EqualsIgnoreCase(rarity, "LEGENDARY"))
        return legendaryRarityGradient;
    return EqualsIgnoreCase(rarity, "EPIC") ? epicRarityGradient : defaultGradient;
}

void LootboxRewardsHandler::SetButtonsInteractable(bool interactable) {
    for (const Ref<Button>& button : {nextButton, continueButton, tappableBgButton})
        button->interactable = interactable;
}

}
