/*
 * Runs the recruit tab: shows whether a champ can recruit and at what price, orders the new champ
 * and shows how it went. Initialize starts over for each champ, fills the status and the price,
 * and subscribes to the carousel's selection and to the answer. A click sends the order through
 * NFTCraftingUseCase. OnNftCraftResponse then writes the result and, after a success, starts the
 * pass flight and the processing panel, at whose end OnRecruitmentAnimationComplete is raised.
 */
#include "game/inventory/champ/recruit/RecruitmentInfo.h"

#include "engine/tween/Tween.h"
#include "game/character/ChampEvents.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/inventory/champ/recruit/NFTCraftingUseCase.h"
#include "game/inventory/champ/recruit/RecruitStatus.h"
#include "game/inventory/champ/recruit/RecruitmentHowToPopup.h"
#include "game/inventory/champ/recruit/RecruitmentProcessingPanel.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiManager.h"

namespace character {

void RecruitmentInfo::OnCreated() {
    recruitButton->onClick.Add(this, &RecruitmentInfo::OnRecruitClicked);
    infoButton->onClick.Add(this, &RecruitmentInfo::OnInfoClicked);
    CharacterModelInfo::Instance()->OnRecruitSlotAdded.Add(this, &RecruitmentInfo::OnRecruitSlotAdded);
}

bool RecruitmentInfo::IsSelected() const { return champ_ == *CharacterDataHandler::SelectedCharacter; }

void RecruitmentInfo::Initialize(Ref<CharacterSpawner> spawner, const Item& champ, const std::string& triggerSource) {
    // Ends what may still run for the champ before: his subscriptions, the flight of the pass and
    // the presentation.
    Reset();
    spawner_ = spawner;
    champ_ = champ;
    // The click sends this number and not the count of that moment, so the order fits the price on
    // the screen even if his data has changed since.
    shownRecruits_ = champ->GetUsedRecruitSlotsCount();
    triggerSource_ = triggerSource;
    UiManager::SetUiPage(UiPage::CharacterRecruit);
    ShowStatus();
    requirementsViewHandler->SetVisible(true);
    requirementsViewHandler->Initialize(champ);
    // A listed champ is never ready, even with a free slot and everything paid for.
    bool isReady = !champ->listed && RecruitStatus::CanRecruit(champ);
    recruitButton->interactable = isReady;
    // The order of the two tests matters: the flag is only used up when the button is ready, so
    // news that comes too early is kept for a later opening.
    if (isReady && std::exchange(isBannerNews_, false)) Tween::PunchScale(banner, Vec3(0.05f), 0.5);
    if (spawner)
        selection_ = spawner->OnCharacterSelection.Add(std::bind_front(&RecruitmentInfo::OnCharacterSelected, this));
    // Held as a subscription, so that after Reset an answer no longer reaches the tab.
    answer_ = CharactersModelInfoUseCase::OnNftCraftResponse->Add(
        std::bind_front(&RecruitmentInfo::OnNftCraftResponse, this));
    CharacterInfoBi().SendRecruitmentInfoBi("view_open", triggerSource, "recruit", champ, IsSelected());
    howToPopup->Owner().SetActive(false);
}

void RecruitmentInfo::Reset() {
    selection_ = {};
    answer_ = {};
    requirementsViewHandler->Reset();
    processingPanel->Hide();
}

void RecruitmentInfo::ShowStatus() {
    characterName->text = champ_->GetCharacterDisplayName(true).Str();
    // Sets only the text. The tier stays 0, which does no harm, as it is read only when the text
    // is empty.
    RecruitStatus status = champ_->listed ? RecruitStatus{"CANNOT RECRUIT WHILE LISTED"}
                                          : RecruitStatus::Of(*champ_, RecruitStatus::CanRecruit(champ_));
    statusText->text = status.text;
    statusText->Owner().SetActive(!status.text.empty());
    nextRecruitInfo->SetActive(status.text.empty());
    if (status.text.empty())
        nextRecruitTier->Initialize(status.unlockTier, status.unlockGrade, champ_->GetMaximumGrade(), true);
}

// Off until the tab is opened again, whatever the answer.
void RecruitmentInfo::OnRecruitClicked() {
    // The second test stops another click from ordering twice, since the next line switches the
    // button off.
    if (!champ_ || !recruitButton->interactable) return;
    recruitButton->interactable = false;
    NFTCraftingUseCase::CraftNft(champ_->characterId.Str(), shownRecruits_);
    CharacterInfoBi().SendRecruitmentInfoBi("click", triggerSource_, "recruit", champ_, IsSelected());
}

void RecruitmentInfo::OnInfoClicked() {
    if (champ_) CharacterInfoBi().SendRecruitPassInfoClickBi(champ_, IsSelected());
    howToPopup->Show();
}

// Unless he was sold, the button stays with the champ whose price is shown.
void RecruitmentInfo::OnCharacterSelected(const Item& champ, bool, bool prevCharacterSold) {
    if (prevCharacterSold) Initialize(spawner_, champ, triggerSource_);
}

void RecruitmentInfo::OnNftCraftResponse(bool isSuccess, const std::shared_ptr<CraftResponse>&) {
    // The result takes the place of the tier row, which may have been showing instead of the
    // status.
    nextRecruitInfo->SetActive(false);
    statusText->Owner().SetActive(true);
    statusText->text = isSuccess ? RecruitStatus::Success : RecruitStatus::Failed;
    // After a failure the price stays in view and no animation plays.
    if (!isSuccess) return;
    requirementsViewHandler->passFlight->Play();
    processingPanel->Show(spawner_, WhileAlive(this, [] { (*ChampEvents::OnRecruitmentAnimationComplete)(); }));
}

}
