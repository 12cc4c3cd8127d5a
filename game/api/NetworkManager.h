#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/data/JsonType.h"
#include "engine/scene/SceneObject.h"
#include "game/api/NetworkResponse.h"
#include "game/api/WebRequestMethod.h"

namespace engine {
struct WebRequest;
}

namespace api {

/// Whether tokens, keys or sign-in data travel in a call. Then neither its query nor its bodies reach a log or an
/// event.
enum class Privacy { Open, Sensitive };

/// The one way to our servers: adds what every call carries and hands back one answer. The first scene has the client;
/// a second one destroys itself.
///
///     NetworkManager::Instance->StartWebRequest(AppModule::GetBaseAPIUrl("wallet/boosters"), WebRequestMethod::POST,
///                                               booster, WhileAlive(this, &Shop::OnBought));
class NetworkManager : public Component {
public:
    using Callback = std::function<void(const NetworkResponse&)>;
    using Headers = OrderedMap<std::string, std::string>;

    static inline Global<Ref<NetworkManager>> Instance;
    /// Our server refused the signed-in user's token. The caller hears of it afterwards.
    static inline Global<Event<>> OnUnauthorized;
    /// Our server did what it was asked.
    static inline Global<Event<>> OnSuccess;

    /// The body is any record, or nullptr for none. The callback comes once, on the main thread; the routine ends after
    /// it. The source names the calling feature in the event that reports a failure.
    template <class T>
    Running StartWebRequest(std::string url, WebRequestMethod method, const T& body, Callback callback = nullptr,
                            Headers additionalHeaders = {}, std::string triggerSource = {},
                            Privacy privacy = Privacy::Open) {
        return Start({std::move(url), method, BodyText(body), std::move(callback), std::move(additionalHeaders),
                      std::move(triggerSource), privacy});
    }

    /// For callers that leave the usual failures to us: 404, 403 and no answer. False for everything else.
    static bool HandleNetworkStatusCode(int64_t responseCode);

    static void SendAPIFailedBI(const std::string& url, const std::string& payload, const std::string& triggerSource,
                                const NetworkResponse& response);

    void OnCreated() override;

private:
    struct Call {
        std::string url;
        WebRequestMethod method;
        Text body;
        Callback callback;
        Headers additionalHeaders;
        std::string triggerSource;
        Privacy privacy;

        bool IsSensitive() const { return privacy == Privacy::Sensitive; }
        /// As it may be logged and reported.
        std::string ShownUrl() const { return IsSensitive() ? url.substr(0, url.find('?')) : url; }
    };

    template <class T>
    static Text BodyText(const T& body) {
        if constexpr (std::is_null_pointer_v<T>) {
            return Text::None();
        } else {
            auto isAbsent = JsonTypeOf<T>::value.absent;
            return isAbsent && isAbsent(&body) ? Text::None() : Text(WriteJson(body));
        }
    }
    Running Start(Call call);
    Routine Send(Call call);
    static WebRequest MakeRequest(const Call& call);
    static void Report(const Call& call, const NetworkResponse& response);
};

}
