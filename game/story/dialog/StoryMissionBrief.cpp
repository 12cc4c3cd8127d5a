/*
 * Fills a card with what a stage holds, fades it in, and passes the stage to a callback when play
 * is pressed. Initialize comes first: it stores the stage, model and callback that the other
 * methods read, and leaves the card hidden. Show starts the Appear routine, and Hide stops it. The
 * opponent's model may come at any time through SetOpponentModel, so both that and Appear place
 * and pose it. isOpen_ decides whether the button works and whether a new model is posed at once.
 */
#include "game/story/dialog/StoryMissionBrief.h"

#include "engine/input/Screen.h"
#include "engine/scene/Clone.h"
#include "engine/tween/Tween.h"
#include "game/api/AppModule.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/model/CharacterModel.h"
#include "game/core/data/RewardsList.h"
#include "game/story/StoryMissionService.h"
#include "game/story/StoryOpponent.h"
#include "game/story/bi/StoryBi.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"

namespace story {

namespace {

const StoryBiData& BiData() { return *StoryMissionService::Instance()->GetStoryBiData(); }

}

void StoryMissionBrief::Initialize(std::shared_ptr<const Stage> currentStage, character::SpawnedChamp opponentModel,
                                   std::function<void(const Stage&)> onComplete) {
    currentStage_ = std::move(currentStage);
    opponentModel_ = std::move(opponentModel);
    onComplete_ = std::move(onComplete);
    // Also stops an Appear left from an earlier stage, which would open the card by itself.
    Hide(true);
    titleText->text = currentStage_->Name.Str();
    subtitleText->text = currentStage_->Description.Str();
    ShowMode();
    ShowOpponent();
    ShowRewards();
    FitLayout();
}

void StoryMissionBrief::ShowMode() {
    using enum gameContent::EventSelectModeType;
    // Stages with BattleMatchData look for the Battle icon, others for OneVsOne. If none is
    // listed, text and picture are emptied so that nothing remains from the last stage.
    auto icon = std::ranges::find(eventIcons, currentStage_->Params().BattleMatchData ? Battle : OneVsOne,
                                  &launchpad::EventIcon::ModeType);
    eventTypeText->text = icon != eventIcons.end() ? icon->IconName : "";
    eventTypeImage->sprite = icon != eventIcons.end() ? icon->IconSprite : nullptr;
}

void StoryMissionBrief::ShowOpponent() {
    using namespace character;
    StoryOpponent opponent(*currentStage_);
    const Item& champ = opponent.champ;
    champNameText->text = champ ? champ->GetCharacterDisplayName(false).Str() : opponent.name.Str();
    seasonText->text = champ ? opponent.seasonName.Str() : "";
    rarityText->text = champ ? CharacterModelUtility::GetRarityAsString(*champ) : "";
    playStyleText->text = champ ? CharacterDisplayConfig::GetPlayStyleDisplayName(champ->GetNftPlayStyle()).Str() : "";
    // Switches the label's parent, so that what surrounds an empty fact goes with it. Without a
    // champ all three disappear.
    for (const auto& fact : {seasonText, rarityText, playStyleText})
        fact->Owner().ParentObject()->SetActive(!fact->text.empty());
    for (const auto& slot : gearSlots) slot->Initialize(champ);
}

void StoryMissionBrief::ShowRewards() {
    // The card can be filled again for another stage, and the old rewards would otherwise stay in
    // the list.
    DestroyChildren(rewardsHolder);
    for (const Reward& reward : currentStage_->Rewards) {
        auto type = ParseEnum<gameContent::RewardType>(reward.RewardType.Str(), {.anyCase = true});
        std::string gearPicture = reward.IsGear() ? currentStage_->GetRewardUrl() : "";
        // Leaves out types that can't be parsed, and gear without a picture, since a picture is
        // all that SetGearReward gets.
        if (!type || (reward.IsGear() && gearPicture.empty())) continue;
        auto item = Clone(rewardItemTemplate, rewardsHolder);
        if (reward.IsGear())
            item->SetGearReward(gearPicture);
        else
            item->Initialize(ToText(reward.Amount), *type, reward.CurrencyType.Str(), reward.DisplayName.Str());
        if (reward.IsLootBox()) ShowPicture(item->icon, api::AppModule::GetAssetUrl(reward.LootBoxPicture()));
    }
}

void StoryMissionBrief::FitLayout() {
    if (Screen::Current->height / Screen::Current->width > 1) return;
    // Fixed values, not changes to the present ones, so filling the card again doesn't shift it
    // further.
    briefContent->sizeDelta = {-50, -25};
    briefContent->anchoredPosition = {0, -25};
    briefBody->Place().SetLocalScale({1, 0.96f, 1});
}

void StoryMissionBrief::SetOpponentModel(character::SpawnedChamp opponentModel) {
    opponentModel_ = std::move(opponentModel);
    // While the card is hidden the model is only remembered. Appear puts it into the holder later.
    if (!Owner().ActiveSelf()) return;
    opponentHolder->Take(opponentModel_);
    if (isOpen_) PoseOpponent();
}

void StoryMissionBrief::Show(float delay) {
    Owner().SetActive(true);
    StartRoutine(appearing_, Appear(delay));
    StoryBi(StoryBi::Battle).SendMissionInfoPopupBi(BiData());
}

Routine StoryMissionBrief::Appear(float delay) {
    opponentHolder->Take(opponentModel_);
    Ref<SceneObject> frame = opponentHolder->Owner().ParentObject();
    frame->transform.SetLocalScale(0);
    co_await Seconds(delay);
    isOpen_ = canvasGroup->blocksTouches = true;
    Tween::Scale(frame, 1, 0.15);
    co_await Tween::Fade(canvasGroup, 1, 0.1);
    PoseOpponent();
}

void StoryMissionBrief::PoseOpponent() {
    if (!opponentModel_ || !opponentModel_->View) return;
    Trigger(opponentModel_->View->animator, "DialogOpponent");
    // Speed 0 holds the model still in its pose. PlaceChamp sets it back to 1 when the same model
    // talks again.
    opponentModel_->View->animator->speed = 0;
}

void StoryMissionBrief::Hide(bool immediate) {
    appearing_.Stop();
    Tween::Kill(canvasGroup);
    isOpen_ = canvasGroup->blocksTouches = false;
    if (!immediate) {
        // The object has to stay active until the fade is over, and is switched off only then.
        Tween::Fade(canvasGroup, 0, 0.1).OnComplete(WhileAlive(this, [this] { Owner().SetActive(false); }));
        return;
    }
    canvasGroup->alpha = 0;
    Owner().SetActive(false);
}

void StoryMissionBrief::PlayButtonPressed() {
    // Hide clears isOpen_ at once, so a second press during the fade can't complete the briefing
    // twice.
    if (!isOpen_) return;
    Hide(false);
    onComplete_(*currentStage_);
    StoryBi(StoryBi::Battle).SendPlayClickBi(BiData());
}

}
