#include "game/messaging/LSMessageSender.h"

#include "game/authentication/UserEncryptedKey.h"
#include "game/common/threading/MainThreadDispatcher.h"
#include "game/common/threading/TimeUtils.h"
#include "game/messaging/EncryptedMessagePayload.h"
#include "game/messaging/LSClientMessageListener.h"
#include "game/messaging/LSMessageConstants.h"

namespace messaging {

using authentication::UserEncryptedKey;
using namespace LSMessageConstants;

namespace {

constexpr double SecondsBetweenMessages = 0.15;
constexpr int VectorLength = 16;

Global<bool> inProgress;

/// Frees the sender also when its routine is stopped.
struct Turn {
    Turn() { inProgress = true; }
    Turn(const Turn&) = delete;
    ~Turn() { inProgress = false; }
};

/// None without a usable session key.
std::optional<std::string> Envelope(const std::string& jsonString) try {
    std::string vector = UserEncryptedKey::CreateRandomString(VectorLength);
    Bytes cipher = UserEncryptedKey::Encrypt(jsonString, Base64Decode(UserEncryptedKey::SessionKey()), vector);
    return ToJson(EncryptedMessagePayload{Base64Encode(cipher), Base64Encode(vector)}).ToString();
} catch (const CryptoError& failure) {
    CustomLogger::LogError(LOG_TAG, fmt::format("The message can't be encrypted: {}", failure.what()));
    return std::nullopt;
}

}

Routine LSMessageSender::SendMessageWithWait(std::string jsonString, bool retryIfReconnecting,
                                             std::function<void()> successCallBack,
                                             std::function<void()> failureCallBack) {
    while (*inProgress) co_await NextFrame();
    std::optional<std::string> envelope = Envelope(jsonString);
    if (!envelope || client_.expired()) {
        MainThreadDispatcher::AddJob(std::move(failureCallBack));
        co_return;
    }
    Turn turn;
    CustomLogger::Log(LOG_TAG, fmt::format("Send message {}, {}", TimeUtils::CurrentTimeMillis(), jsonString));
    StreamMessage message{std::move(*envelope), MESSAGE_SEQUENCE, retryIfReconnecting};
    if (successCallBack || failureCallBack)
        message.listener =
            std::make_shared<LSClientMessageListener>(std::move(successCallBack), std::move(failureCallBack));
    client_.lock()->Send(std::move(message));
    co_await RealSeconds(SecondsBetweenMessages);
    CustomLogger::Log(LOG_TAG, fmt::format("send message {} done", TimeUtils::CurrentTimeMillis()));
}

}
