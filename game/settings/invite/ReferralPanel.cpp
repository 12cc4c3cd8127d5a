/*
 * Lets a player enter a friend's code, sends it and shows the outcome. The reward text is made
 * once in OnCreated and reused by the texts of each showing. Show resets the form to Idle; typing
 * enables the DONE button, whose press starts Send. That routine waits for the driver and ends in
 * OnAccepted, which locks the form until the next Show, or in OnRefused, after which another code
 * can be tried. The value of state_ decides whether typing and presses count.
 */
#include "game/settings/invite/ReferralPanel.h"

#include "engine/tween/Tween.h"
#include "game/api/AppModule.h"
#include "game/authentication/ReferralRewards.h"
#include "game/authentication/UserService.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/core/device/DeviceUtils.h"
#include "game/settings/bi/SettingsViewBi.h"
#include "game/settings/invite/ReferralDriver.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/widgets/LoadingButton.h"

namespace settings {

using authentication::UserService;
using gameContent::RewardType;

namespace {

constexpr const char* Question = "Did a friend invite you?";
constexpr Color White{1, 1, 1}, Grey{0.5f, 0.5f, 0.5f};

// Swings the scale up to 1.2 and back while enabled. Disabling kills the tween and restores 1, or
// the picture would stay at whatever size it had just reached.
class Throb : public Component {
public:
    void OnEnabled() override { motion_ = Tween::Scale(this, 1.2f, 0.4).Ease(Ease::InOutSine).BackAndForth(); }
    void OnDisabled() override {
        motion_.Kill();
        Place().SetLocalScale(Vec3(1));
    }

private:
    TweenHandle motion_;
};

void Report(const char* action, const char* status, const std::string& code) {
    SettingsViewBi::Instance->SendReferralEvents(action, "add_referral_code", status, code);
}

}

void ReferralPanel::Register() {
    RegisterPanel<ReferralPanel>(PanelType::ReferralPanel, "panels/referral", {.title = "Referral code", .back = true},
                                 [](ReferralPanel& panel, Page& page) { panel.Build(page); });
}

void ReferralPanel::Build(Page& page) {
    // Added before anything can be pressed, because Send uses the driver without a null test.
    referralDriver_ = page.root.Add<ReferralDriver>();
    m_backButton = page.back;
    SceneObject& card = Column(page.body, {.gap = 20, .inset = 32, .color = Tone::Card(), .align = Align::Center});
    m_giftAnimator = Icon(Centered(card), "gift", 140)->Owner().Add<Throb>();
    m_rewardTagText = WriteLine(card, "", Large, Tone::Gold());
    m_CongratsText = WriteLine(card, Question, Large);

    SceneObject& row = Row(card);
    referInputField = Grow(TextField(row, "Your friend's user name or code"));
    referInputField->onChanged.Add(this, &ReferralPanel::OnReferralValueChanges);
    m_rightTick = &Icon(row, "tick", 56)->Owner();
    m_wrongTick = &Icon(row, "no_attempts", 56)->Owner();
    inputBar = Divider(card).Get<Image>();
    m_rewardText = WriteLine(card, "");

    Ref<Button> done = Tappable(card, "DONE", Tone::Good());
    done->onClick.Add(this, &ReferralPanel::OnClickDone);
    m_ButtonText = LabelOf(done);
    m_doneButton = WithLoading(done);
}

void ReferralPanel::OnCreated() {
    AccountPanel::OnCreated();
    Guarded("Referral", [this] { rewardValue_ = Summarise(UserService::GetReferralRewardData().refereeRewards); });
}

// Joins the rewards into one line, each as icon and amount. Cash 5 and tickets 100 give "[cash]5 +
// [ticket]100 + ", and cutting the last two characters removes the final "+ ". Other reward types
// and amounts of zero or less are left out; if nothing remains the result is empty.
std::string ReferralPanel::Summarise(const std::vector<gameContent::RewardsList>& rewards) {
    std::string summary;
    for (const auto& reward : rewards) {
        RewardType type = reward.dailyRewardType;
        std::string icon;
        if (type == RewardType::DepositCurrency || type == RewardType::BonusCurrency)
            icon = cashSpriteData.GetFormat(CurrencyType::RealCurrency);
        else if (type != RewardType::VirtualCurrency)
            continue;
        else if (reward.currencyType == GameConfigManager::Instance->GetTicketCurrency())
            icon = "  " + ticketSpriteData.GetFormat(CurrencyType::TicketCurrency);
        else
            icon = coinSpriteData.GetFormat(CurrencyType::VirtualCurrency);
        if (reward.amount > 0) summary += Fill("{0}{1} + ", icon, reward.amount);
    }
    return summary.empty() ? summary : summary.substr(0, summary.size() - 2);
}

// Undoes what an earlier acceptance or refusal left behind: the locked field, the moving gift, the
// ticks and the grey bar. The button starts disabled because the field starts empty.
void ReferralPanel::Show() {
    state_ = State::Idle;
    referInputField->SetTextSilently("");
    referInputField->interactable = true;
    m_CongratsText->text = Question;
    m_ButtonText->text = "DONE";
    m_doneButton->SetInteractable(false);
    ShowOffer();
    m_rewardTagText->text = rewardValue_;
    m_giftAnimator->SetEnabled(false);
    HideTicks();
    inputBar->color = White;
    Report("view_open", "", "");
    AccountPanel::Show();
}

void ReferralPanel::ShowOffer() {
    // The same label also shows the refusal icon, so the sprite asset is set again before the
    // gift's text.
    giftSpriteData.SetSpriteAsset(m_rewardText);
    m_rewardText->text = giftSpriteData.GetFormat() + "Get  " + rewardValue_;
}

void ReferralPanel::HideTicks() {
    SetVisible(m_rightTick, false);
    SetVisible(m_wrongTick, false);
}

// Does nothing while a code is being sent or after one was accepted. The first edit after a
// refusal removes the cross and brings the offer back in place of the error; later edits find the
// cross hidden and stop early.
void ReferralPanel::OnReferralValueChanges(const std::string& text) {
    if (state_ != State::Idle) return;
    m_doneButton->SetInteractable(!text.empty());
    if (!m_wrongTick->ActiveInHierarchy()) return;
    HideTicks();
    ShowOffer();
}

void ReferralPanel::OnClickDone() {
    // A second press during sending, or one after acceptance, starts no further request.
    if (state_ == State::Idle) StartPersistent(Send(referInputField->Text()));
}

// Takes the code by value: the copy lives in the coroutine's frame and outlasts the wait, whatever
// happens to the field's text.
Routine ReferralPanel::Send(std::string code) {
    // Held in the coroutine's frame, so it lasts across the wait and ends with the routine.
    BackKeyBlock staysHere;
    state_ = State::Sending;
    HideTicks();
    referInputField->Release();
    m_backButton->interactable = false;
    m_doneButton->ShowLoading(true);
    authentication::ReferralData body{UserService::GetUserId(), api::AppModule::GetAppId(), code,
                                      DeviceUtils::GetPlatformCode()};
    co_await referralDriver_->UpdateReferral(body);

    m_doneButton->ShowLoading(false);
    m_backButton->interactable = true;
    const api::NetworkResponse& response = referralDriver_->NetworkResponse();
    // Set before the handlers run. Accepted stays until the next Show, while a refusal returns to
    // Idle so that typing and pressing count again.
    state_ = response.isSuccess ? State::Accepted : State::Idle;
    response.isSuccess ? OnAccepted(code) : OnRefused(code, response.responseCode);
}

void ReferralPanel::OnAccepted(const std::string& code) {
    Report("click", "valid_code", code);
    m_doneButton->SetInteractable(false);
    referInputField->interactable = false;
    m_giftAnimator->SetEnabled(true);
    // The code is also written to the stored user, if there is one; without one the panel still
    // shows the success.
    if (auto appUser = UserService::RetrieveAppUser()) {
        appUser->user->referralCode = code;
        UserService::SaveUser(appUser);
    }
    inputBar->color = Grey;
    m_CongratsText->text = "Referral GiftBox is Yours !";
    m_rewardText->text = "You Won " + rewardValue_;
    SetVisible(m_rightTick, true);
    (*OnReferralUpdateSuccessfull)();
    Report("state_change", "valid_code", code);
}

void ReferralPanel::OnRefused(const std::string& code, int64_t responseCode) {
    Report("click", "invalid_code", code);
    SetVisible(m_wrongTick, true);
    Report("state_change", "invalid_code", code);
    // Code 0 is treated as a missing connection: a popup takes the place of the "Invalid" text,
    // and the cross is removed by the callback given to it.
    if (responseCode == 0) return CommonPopUps::ShowNoInternetPopup(WhileAlive(this, &ReferralPanel::HideTicks));
    invalidCodeSpriteData.SetSpriteAsset(m_rewardText);
    m_rewardText->text = invalidCodeSpriteData.GetFormat() + " Invalid referral code";
    inputBar->color = White;
}

}
