/*
 * Lets the player confirm that a champ is to be scrapped, after showing what he gets for him. Show
 * with a champ prepares the title and the picture and fetches the rewards, and only a good answer
 * in OnRewards leads on to Show(0). The rewards stay in rewardsList_, from which the confirm
 * report is written as well. The result of the scrapping is handled by a free function that Keeper
 * hands to the base, as it must work without the popup. Closing without scrapping calls
 * onDeclined.
 */
#include "game/inventory/champ/scrap/ChampScrapPopup.h"

#include "game/character/ChampEvents.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/ScrapResponseModel.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/rewards/UpgradeRewardsUITemplate.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace character {

namespace {

constexpr const char *SCRAP_TITLE_FORMAT = "SCRAP\n{0}", *CHAMP_NAME_FORMAT = "<size={0}%>{1}</size>";

// Prefers the rendered picture, then the card picture of his configuration. The result is empty
// when he has no configuration, no display or no thumbnail.
std::string PictureOf(const CharacterModelInfoData& champ, bool transparent) {
    std::string url;
    if (CharacterRenderer::TryGetRenderUrl(champ, url, transparent)) return url;
    auto config = champ.CharacterConfig();
    if (!config || !config->display || config->display->thumbnail.IsEmpty()) return "";
    return config->display->GetNFTCardUrl(transparent);
}

/// His gear comes off. His screen may have gone by now.
void KeepScrappedChamp(const Item&, const std::string&, const ScrapResponseModel& answer) {
    // The answer brings its own copies of the gear, so the new parent is written to the items that
    // the player holds. Gear that isn't found is passed over.
    for (const Item& gear : answer.gears)
        if (Item held = CharacterModelInfo::Instance()->FindGear(gear->characterId))
            held->gearParentId = gear->gearParentId;
    // Without a champ in the answer only the gear is updated, and OnScrapComplete isn't raised.
    if (!answer.champ) return;
    // Before the event, so that its listeners already find him recorded as scrapped.
    CharacterModelInfo::Instance()->AddScrappedCharacter(answer.champ->characterId);
    (*ChampEvents::OnScrapComplete)(answer.champ->characterId);
}

}

void ChampScrapPopup::Show(const Item& champ, const std::string& triggerSource) {
    // First, because SetImage and FetchRewards take the champ from ScrappedItem().
    Prepare(champ, triggerSource);
    blockerButton->onClick.Add(this, &ScrapPopup::ClosePopUp);
    // The inner Fill sets the size of the name, the outer one puts it on the line below "SCRAP".
    titleText->text = Fill(SCRAP_TITLE_FORMAT,
                           Fill(CHAMP_NAME_FORMAT, champNameFontSizePercentage, champ->GetCharacterDisplayName(false)));
    SetImage();
    PreShow();
    FetchRewards();
}

void ChampScrapPopup::SetImage() {
    if (!champImage) return;
    // Both stay off until the picture is there, so that no empty or outdated one shows. A
    // transparent picture then goes without the background.
    SetPartEnabled(champBG, false);
    SetPartEnabled(champImage, false);
    auto onEnd = WhileAlive(this, [this] {
        SetPartEnabled(champImage, true);
        SetPartEnabled(champBG, !useTransparentChampImage);
    });
    ShowPicture(champImage, PictureOf(*ScrappedItem(), useTransparentChampImage), onEnd);
}

void ChampScrapPopup::FetchRewards() {
    const CharacterModelInfoData& champ = *ScrappedItem();
    CharacterRewardConfigData wanted{.eventType = "CHAMP_SCRAP", .configType = "REWARD"};
    wanted.configKeyMap.LEVEL = ToText(champ.level);
    wanted.configKeyMap.PLAY_STYLE = champ.GetNftPlayStyle();
    wanted.configKeyMap.RARITY = CharacterModelUtility::GetRarityAsString(champ);
    // No variant and a negative one both count as 0, while 2 stays 2.
    wanted.abTestVariantNo = std::max(0, EconomyTest::VariantNo().value_or(0));
    wallet_and_xp::UserWalletUseCase::Instance()->FetchCharacterScrapFeeRewardConfigs(
        wanted, WhileAlive(this, &ChampScrapPopup::OnRewards));
}

void ChampScrapPopup::OnRewards(int64_t code, const std::optional<gameContent::Costs>& rewards) {
    // The answer may come when the popup is already closing, and is dropped then.
    if (IsLeaving()) return;
    if (code != 200) {
        ShowScrapFailed();
        // Goes straight to the end of hiding. As nothing was scrapped, this calls onDeclined too.
        return OnHideCompleted();
    }
    // A good answer without a list counts as an empty one, and the popup opens without rewards.
    rewardsList_ = rewards.value_or(gameContent::Costs());
    // Passed by address, so it has to be the member and not the argument, which ends with this
    // call.
    InitializeRewards(&rewardsList_);
    Show(0);
}

void ChampScrapPopup::AddReward(const ScrapReward& reward, const Ref<SceneObject>& row) {
    auto card = Clone(rewardTemplate, row);
    card->Owner().SetActive(true);
    card->Owner().name = Fill("Reward {0}", EnumName(reward.type));
    if (!reward.currencyType.IsEmpty()) card->Owner().name += "_" + reward.currencyType.Str();
    // A reward of any shard is given no currency type here, though its icon is still chosen by the
    // one it has.
    card->InitializeView({spinner::RewardsConfig::SharedIcon(reward.type, reward.currencyType), reward.amount},
                         reward.isAnyShard ? Text() : reward.currencyType, true);
}

void ChampScrapPopup::SetInputs(bool interactable) {
    ScrapPopup::SetInputs(interactable);
    // A tap on the blocker closes the popup, so it is locked and released along with the other
    // buttons.
    SetInteractable(blockerButton, interactable);
}

void ChampScrapPopup::SendConfirmBi() const {
    CharacterInfoBi().SendCharacterInfoBi({.type = "click",
                                           .value = "confirm_scrap",
                                           .context = "scrap_pop_up",
                                           .triggerSource = TriggerSource(),
                                           .section = "scrap",
                                           .champ = ScrappedItem(),
                                           .message = WriteJson(rewardsList_)});
}

void ChampScrapPopup::OnHideCompleted() {
    // Before the base finishes hiding, and only if nothing was scrapped. The callback may be left
    // unset.
    if (!IsScrapped() && onDeclined) onDeclined();
    ScrapPopup::OnHideCompleted();
}

// A plain function that holds no pointer to the popup, so it can still run when the popup has
// gone.
ScrapPopup::Keep ChampScrapPopup::Keeper() const { return &KeepScrappedChamp; }

}
