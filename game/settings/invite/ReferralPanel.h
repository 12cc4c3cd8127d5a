/*
 * Declares the panel for entering a friend's referral code. Its handlers share state_, which
 * decides whether input is taken, and rewardValue_, which feeds the offer and the success text.
 * Requests go through the IReferralDriver interface, so the panel doesn't depend on how they are
 * sent.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/settings/AccountPanel.h"
#include "game/settings/invite/IReferralDriver.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace gameContent {
struct RewardsList;
}
namespace ui {
class LoadingButton;
struct Page;
}

namespace settings {

/// Takes the code of the friend who invited a new player, and tells what that brings.
class ReferralPanel : public AccountPanel {
public:
    // Fired for an accepted code, after the user has been saved, so listeners can already read the
    // new code from there.
    static inline Global<Event<>> OnReferralUpdateSuccessfull;

    Ref<Label> m_rewardText, m_rewardTagText, m_CongratsText, m_ButtonText;
    /// Moves the gift while it is enabled.
    Ref<Component> m_giftAnimator;
    Ref<InputField> referInputField;
    Ref<Image> inputBar;
    Ref<SceneObject> m_rightTick, m_wrongTick;
    Ref<Button> m_backButton;
    Ref<LoadingButton> m_doneButton;
    InlineTextSpriteData giftSpriteData{"gift"}, cashSpriteData, ticketSpriteData, coinSpriteData,
        invalidCodeSpriteData{"no_attempts"};

    static void Register();

    void Show() override;
    void OnClickDone();
    void OnReferralValueChanges(const std::string& text);

    void OnCreated() override;

private:
    // Idle goes to Sending on a press, then to Accepted or back to Idle; Show returns to Idle.
    enum class State { Idle, Sending, Accepted };

    void Build(Page& page);
    std::string Summarise(const std::vector<gameContent::RewardsList>& rewards);
    void ShowOffer();
    void HideTicks();
    Routine Send(std::string code);
    void OnAccepted(const std::string& code);
    void OnRefused(const std::string& code, int64_t responseCode);

    Ref<IReferralDriver> referralDriver_;
    // Made once in OnCreated; empty if no reward could be listed.
    std::string rewardValue_;
    State state_ = State::Idle;
};

}
