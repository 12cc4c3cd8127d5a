#pragma once

#include <map>
#include <optional>

#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/common/lifetime/Singleton.h"
#include "game/messaging/IGlobalResourceListener.h"
#include "game/messaging/IMessageReceiver.h"

namespace messaging {

/// Hands each command of the user's global item to its listener. Whatever is malformed or unknown is dropped.
class GlobalMessageReceiver : public Singleton<GlobalMessageReceiver>, public IMessageReceiver {
public:
    /// Who is to listen; asked whenever the channel is set up.
    static inline Global<Query<Ref<IGlobalResourceListener>>> GlobalResource;
    /// The next challenge screen must fetch fresh data.
    static inline Global<Event<>> OnChallengeRefreshRequired;

    void Initialize(Ref<IGlobalResourceListener> globalResourceListener) {
        globalResourceListener_ = globalResourceListener;
    }

    void OnSubscribedToItemName(const std::string&) override {}
    void OnUnSubscribedFromItemName(const std::string&) override {}
    void OnMessageReceived(const std::string& message) override;

    /// The latest data of a command, kept for screens that come later.
    std::optional<Json> GetDataFromQueue(const std::string& command) const;
    void RemoveDataFromQueue(const std::string& command) { queueData_.erase(command); }
    void AddDataToQueue(const std::string& command, Json data);

private:
    Ref<IGlobalResourceListener> globalResourceListener_;
    std::map<std::string, Json> queueData_;
};

}
