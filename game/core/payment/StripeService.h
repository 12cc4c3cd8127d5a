#pragma once

#include <functional>
#include <optional>
#include <string>

#include "game/Namespaces.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace core {

/// Serves the phone's own view for card payments: makes its server calls, and tells the player how the payment ended.
/// The view sends each message by its name to the object named like this class, with one text.
class StripeService : public PersistentComponentSingleton<StripeService> {
public:
    bool IsShowingStripePopup = false;
    /// The player has seen the outcome.
    std::function<void()> OnStripeDone;

    void ShowSpinner(const std::string& = "");
    void HideSpinner(const std::string& = "");
    void StripePaymentOptionSelectedAndPaymentInitiated(const std::string& = "");
    /// {"path": "/wallet/...", "body": ...}
    void MakeServerCall(const std::string& data);

    // Outcomes wait for the next frame.

    /// With the server's answer.
    void UpdateSuccessMessage(const std::string& answer) { successMessage_ = answer; }
    void UpdateErrorMessage(const std::string& error) { errorMessage_ = error; }
    void UpdateCancelledMessage(const std::string& message) { cancelledMessage_ = message; }
    void TogglePaymentFailed(const std::string& = "") { paymentFailed_ = true; }

    void OnFrame() override;

private:
    void HandleSuccess(const std::string& answer);
    void HandleProcessError(const std::string& error);
    void HandleFailure(int64_t status);
    void HandleCancel();

    void ShowOutcome(const std::string& heading, const std::string& message, const std::string& button);
    void RaiseDone();

    std::optional<std::string> successMessage_, errorMessage_, cancelledMessage_;
    bool paymentFailed_ = false;
};

}
