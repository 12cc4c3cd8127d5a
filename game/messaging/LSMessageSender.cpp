/*
 * Encrypts messages and passes them to the streaming client, keeping a timed distance between
 * them. A call to SendMessageWithWait puts a Letter into waiting_, and its routine looks once a
 * frame whether the shared inProgress flag is down, then sends and holds the flag for 0.15
 * seconds. A pause of the app goes around this: SendAll empties the queue at once, and the hasLeft
 * mark tells the routines that wake later that their letter is gone.
 */
#include "game/messaging/LSMessageSender.h"

#include "game/authentication/UserEncryptedKey.h"
#include "game/common/threading/MainThreadDispatcher.h"
#include "game/common/threading/TimeUtils.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/messaging/EncryptedMessagePayload.h"
#include "game/messaging/LSClientMessageListener.h"
#include "game/messaging/LSMessageConstants.h"

namespace messaging {

using authentication::UserEncryptedKey;
using namespace LSMessageConstants;

namespace {

constexpr double SecondsBetweenMessages = 0.15;
constexpr int VectorLength = 16;

// Shared by all senders, so one that replaces another still keeps its distance from the last
// message.
Global<bool> inProgress;

/// Frees the sender also when its routine is stopped.
struct Turn {
    Turn() { inProgress = true; }
    Turn(const Turn&) = delete;
    ~Turn() { inProgress = false; }
};

/// None without a usable session key.
std::optional<std::string> Envelope(const std::string& jsonString) try {
    // A fresh vector for each message. It travels beside the cipher, since decrypting needs both.
    std::string vector = UserEncryptedKey::CreateRandomString(VectorLength);
    Bytes cipher = UserEncryptedKey::Encrypt(jsonString, Base64Decode(UserEncryptedKey::SessionKey()), vector);
    return ToJson(EncryptedMessagePayload{Base64Encode(cipher), Base64Encode(vector)}).ToString();
} catch (const CryptoError& failure) {
    CustomLogger::LogError(LOG_TAG, fmt::format("The message can't be encrypted: {}", failure.what()));
    return std::nullopt;
}

}

// Held by the queue and by the waiting routine alike, so that one can send it and the other can
// see that it has left.
struct LSMessageSender::Letter {
    std::string json;
    bool retryIfReconnecting = false;
    std::function<void()> onSuccess, onFailure;
    bool hasLeft = false;
};

LSMessageSender::LSMessageSender(std::weak_ptr<StreamingClient> client)
    : client_(std::move(client)), pauses_(core::DeviceBackManager::OnApplicationPauseEvent->Add([this](bool paused) {
          // Set before the queue is emptied and kept until the app returns, so that a message that
          // comes during the pause is sent straight away too.
          isAside_ = paused;
          if (paused) SendAll();
      })) {}

Routine LSMessageSender::SendMessageWithWait(std::string jsonString, bool retryIfReconnecting,
                                             std::function<void()> successCallBack,
                                             std::function<void()> failureCallBack) {
    auto letter = std::make_shared<Letter>(std::move(jsonString), retryIfReconnecting, std::move(successCallBack),
                                           std::move(failureCallBack));
    waiting_.push_back(letter);
    if (isAside_) SendAll();
    while (*inProgress && !letter->hasLeft) co_await NextFrame();
    if (letter->hasLeft) co_return;
    // Out of the queue before it is sent, or a pause during the turn would send it a second time.
    std::erase(waiting_, letter);
    // A failed send takes no turn, so the next letter needn't wait 0.15 seconds for it.
    if (!Send(*letter)) co_return;
    Turn turn;
    co_await RealSeconds(SecondsBetweenMessages);
    CustomLogger::Log(LOG_TAG, fmt::format("send message {} done", TimeUtils::CurrentTimeMillis()));
}

void LSMessageSender::SendAll() {
    // Takes no turns: three waiting letters leave one right after the other.
    for (const auto& letter : std::exchange(waiting_, {})) {
        letter->hasLeft = true;
        Send(*letter);
    }
}

bool LSMessageSender::Send(Letter& letter) {
    std::optional<std::string> envelope = Envelope(letter.json);
    if (!envelope || client_.expired()) {
        MainThreadDispatcher::AddJob(std::move(letter.onFailure));
        return false;
    }
    CustomLogger::Log(LOG_TAG, fmt::format("Send message {}, {}", TimeUtils::CurrentTimeMillis(), letter.json));
    StreamMessage message{std::move(*envelope), MESSAGE_SEQUENCE, letter.retryIfReconnecting};
    if (letter.onSuccess || letter.onFailure)
        message.listener =
            std::make_shared<LSClientMessageListener>(std::move(letter.onSuccess), std::move(letter.onFailure));
    client_.lock()->Send(std::move(message));
    return true;
}

}
