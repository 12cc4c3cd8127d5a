/*
 * Runs one round of the ladder in a popup: it shows the levels, plays a video and hands out the
 * reward once the server has booked it. Open makes the popup, and Show fixes the ladder and the
 * level for the whole round. A tap saves the status as text and plays the video; OnVideoEnded then
 * either frees the button again or starts the wait for that text to change. OnHideCompleted closes
 * the popup, and Close gives the opener his answer.
 */
#include "game/ads/ladder/AdRewardsInfoPopup.h"

#include "game/ads/AdsHandler.h"
#include "game/ads/LateReward.h"
#include "game/ads/ladder/AdLadderHandler.h"
#include "game/ads/ladder/LadderSteps.h"
#include "game/api/AppModule.h"
#include "game/api/ConnectionManager.h"
#include "game/common/images/Pixvane.h"
#include "game/rewards/Glitter.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/build/Build.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/ui/popup/CommonPopUps.h"

namespace ads {

namespace {

constexpr const char* Tag = "AdRewardsInfoPopup";

/// It changes with each video that is booked.
std::string LadderStatus() { return WriteJson(AdLadderHandler::Instance()->AdsLadderStatus); }

void Fill(AdRewardsInfoPopup& popup, PopupCard& card) {
    popup.titleText = card.title;
    popup.bundleImage = rewards::ShiningIcon(card.body, "gift", 200, Tone::Gold());
    popup.steps = &Row(card.body, {.gap = 14, .align = Align::Center});
    popup.buyButton = Share(Tappable(card.buttons, "WATCH", Tone::Gold()));
    popup.buyButtonText = LabelOf(popup.buyButton);
    Icon(popup.buyButton->Owner(), "video", 48)->Owner().SetAsFirstSibling();
    popup.buyButton->onClick.Bind(Ref(&popup), &AdRewardsInfoPopup::OnBuyClicked);
    popup.rectTransformToRebuild = {popup.steps, &card.card};
}

}

void AdRewardsInfoPopup::Register() {
    Templates::Register(Template, [] {
        auto popup =
            MakeFeaturePopup<AdRewardsInfoPopup>("AdRewardsInfoPopup", {.title = "Free rewards", .close = true}, &Fill);
        return Ref<SceneObject>(&popup->Owner());
    });
}

void AdRewardsInfoPopup::Open(const Ladder& ladder, std::function<void(bool)> onClose) {
    if (auto popup = rewards::InstantiatePopup<AdRewardsInfoPopup>(Template))
        popup->Show(ladder, std::move(onClose));
    else
        onClose(false);
}

void AdRewardsInfoPopup::Show(const Ladder& ladder, std::function<void(bool)> callback) {
    ladder_ = ladder;
    adCompletedCallback_ = std::move(callback);
    const auto& status = AdLadderHandler::Instance()->AdsLadderStatus;
    // A negative level would wrap to a huge size_t, so it counts as 0, as does a status that
    // hasn't come yet.
    ladderLevel_ = static_cast<size_t>(std::max(0, status ? status->CurrentLevel() : 0));
    Show(0);
    Initialize();
}

void AdRewardsInfoPopup::Show(float delay) {
    Owner().SetActive(true);
    PopupBase::Show(delay);
}

void AdRewardsInfoPopup::Initialize() {
    LadderSteps::Show(*steps, ladder_, ladderLevel_);
    const gameContent::UiMetaData* look = ladder_.UiMetaData(ladderLevel_);
    // A level without texts of its own keeps the title and the button text that Fill has set; its
    // steps are drawn by then.
    if (!look) return;
    titleText->text = look->Title.Str();
    buyButtonText->text = look->CtaText.Str();
    if (!look->BannerImageUrl.IsEmpty())
        Pixvane::Get()
            .load(api::AppModule::GetAssetUrl(look->BannerImageUrl.Str()))
            .into(bundleImage)
            .setCached(true)
            .start();
    RebuildAtEndOfFrame(*this, rectTransformToRebuild);
}

void AdRewardsInfoPopup::OnBuyClicked() {
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    // Stops a second tap and, through OnDeviceBack, keeps the back key from hiding the popup until
    // the outcome is known.
    buyButton->interactable = false;
    // Taken before the video, since the server may book it before OnVideoEnded runs. A later
    // snapshot could already hold the change, and the wait would then never see one.
    statusBefore_ = LadderStatus();
    AdsHandler::Instance()->ShowAdd(
        ladder_.PlacementId.Str(), "ad_widget", WhileAlive(this, &AdRewardsInfoPopup::OnVideoEnded),
        {{"placementAbVariant", ToText(AdLadderHandler::AbVariant())}, {"adLocation", "AdsWidget"}});
}

void AdRewardsInfoPopup::OnVideoEnded(EAdFinishedState state) {
    CustomLogger::Log(Tag, "Callback of watch Ad at Widget Ladder " + EnumName(state));
    hasAdCompletedSuccessfully_ = state == EAdFinishedState::Finished;
    if (hasAdCompletedSuccessfully_)
        StartRoutine(WaitForRewardCollection());
    else
        buyButton->interactable = true;
}

/// Shows what the server has booked. One that it refuses ends with an apology. Out of its reach nothing was refused:
/// the network tells the server of the video once it can.
Routine AdRewardsInfoPopup::WaitForRewardCollection() {
    co_await Seconds(0.1);
    // ladderLevel_ is still the level from Show, so this is the reward of the video just watched
    // even if the status has moved on.
    const auto* won = ladder_.RewardsForLevel(ladderLevel_);
    if (!won) {
        CustomLogger::Log(Tag, "No rewards found for this level");
        Hide(0);
        co_return;
    }
    CustomLogger::Log(Tag, fmt::format("Rewards found for this level: {}", won->size()));
    // Any code but 0 counts as reached, errors such as 500 too. If no answer comes, it stays
    // false.
    isServerInReach_ = false;
    AdLadderHandler::Instance()->FetchUsersAdMetaData(
        WhileAlive(this, [this](const auto& answer) { isServerInReach_ = answer.responseCode != 0; }));
    // Waits for the stored status to differ from the text saved before the video, or for the time
    // to run out. The whole record is compared, not CurrentLevel(): on a ladder of one video that
    // is 0 before, and 0 again afterwards because claimedAllLevels is set.
    for (double end = Time().realTime + BookingTime; LadderStatus() == statusBefore_; co_await NextFrame()) {
        if (Time().realTime < end) continue;
        isServerInReach_ ? CommonPopUps::ShowSomethingWentWrong() : ShowRewardIsLate();
        Hide(0);
        co_return;
    }
    rewards::Rewards list = rewards::RewardHelper::ToRewardsList(*won);
    rewards::RewardsFlowManager::CollectRewards(list, WhileAlive(this, [this] { Hide(0); }));
}

/// It stays from the tap on its button until the reward is collected, or there was none.
bool AdRewardsInfoPopup::OnDeviceBack() {
    if (buyButton->interactable) Hide(0);
    return true;
}

void AdRewardsInfoPopup::OnHideCompleted() { Close(); }

void AdRewardsInfoPopup::Close() {
    TellOpener();
    PopupBase::Close();
}

void AdRewardsInfoPopup::TellOpener() {
    // Both Close and OnDestroyed come here; the exchange empties the callback first, so it runs
    // once. The answer tells of the video, so it is true even when the server refused the reward.
    if (auto callback = std::exchange(adCompletedCallback_, nullptr)) callback(hasAdCompletedSuccessfully_);
}

}
