#pragma once

#include <string>

#include "engine/data/Decimal.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/core/device/IDeviceBackListener.h"

namespace settings {

/// Asks for all of the player's winnings to be paid out, at most once a day.
class WithdrawPopup : public Component, public IDeviceBackListener {
public:
    /// The least winnings that are paid out.
    static constexpr int kWithdrawMinimumLimit = 25;
    static constexpr int64_t PauseInMilliseconds = 86'400'000;
    static constexpr const char *LAST_WITHDRAWAL_KEY = "LAST_WITHDRAWAL_KEY", *PAYPAL_ID_KEY = "PAYPAL_ID_KEY",
                                *EMAIL_ID_KEY = "EMAIL_ID_KEY";

    /// The form, the result and the wait: one at a time.
    Ref<SceneObject> withdrawContainer, successContainer, loadingContainer;
    Ref<SceneObject> errorContainer;
    Ref<Button> withdrawButton;
    Ref<InputField> payPalIDinputField, emailIDinputField;
    Ref<Label> withdrawAmountText, successMessageTitle, successMessage;

    /// Inactive, below something that fills the screen.
    static Ref<WithdrawPopup> Make(SceneObject& parent);
    /// Another user has signed in: the stored addresses and the wait were the last one's.
    static void ForgetUser(const std::string& newUserId);

    /// What a withdraw button does: with too little the player is told so.
    void ShowIfEnoughIsWon();
    void Show();
    void Hide() { Owner().SetActive(false); }
    void OnPaypalInputFieldChange(const std::string& text);
    void OnEmailInputFieldChange(const std::string&) { CheckForm(); }
    void OnWithdrawPressed();

    bool OnDeviceBack() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowOnly(const Ref<SceneObject>& container);
    void FillForm();
    void CheckForm();
    void SendRequest(const std::string& id, const std::string& emailID);
    void ShowSuccessContainer(bool isSuccess);
    void ShowNetworkError();

    Decimal withdrawAmount_;
    std::string initialPaypalText_;
    bool biEventForChangeSent_ = false;
    bool isSending_ = false;
};

}
