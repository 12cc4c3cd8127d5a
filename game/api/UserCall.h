#pragma once

#include <string>
#include <string_view>

#include "game/Namespaces.h"
#include "game/api/NetworkManager.h"
#include "game/api/QueryUtil.h"

namespace api {

/// A call to one of our services about the signed-in user: "{service}/apps/{app}/users/{user}/{endpoint}". The query
/// keeps the order in which it is made.
///
///     UserCall("character", "scrap", Constant::API_SOURCE_CHARACTER).With("characterId",
///     id).WithPlatform().Post(onAnswer);
class UserCall {
public:
    using Callback = NetworkManager::Callback;

    /// The source names the feature in the event that reports a failure.
    UserCall(std::string_view service, std::string_view endpoint, std::string source);
    /// For the calls whose address has another form.
    static UserCall At(std::string url, std::string source) { return {std::move(url), std::move(source)}; }

    UserCall& With(std::string key, Text value);
    UserCall& With(const QueryUtil::Pairs& pairs);
    UserCall& WithHeader(const std::string& name, std::string value);
    UserCall& WithPlatform();
    /// For players in the economy test, with a variant from this one on.
    UserCall& WithEconomyVariant(int lowest = INT32_MIN);
    /// Names the purchase by a "requestId", under which the server books it once. While no answer has come, the same
    /// wish keeps its id: who asks again doesn't pay again.
    UserCall& Paying(std::string wish);
    /// The same for what is bought only once, such as the next grade of a piece: the wish is its id. So another phone
    /// of the player's that doesn't know of it yet hears what was bought, and pays nothing.
    UserCall& PayingOnce(std::string wish) { return With("requestId", std::move(wish)); }
    /// Keeps query and bodies out of logs and events.
    UserCall& Sensitive();

    void Get(Callback onAnswer) const { Send(WebRequestMethod::GET, nullptr, std::move(onAnswer)); }
    template <class T = std::nullptr_t>
    void Post(Callback onAnswer, const T& body = nullptr) const {
        Send(WebRequestMethod::POST, body, std::move(onAnswer));
    }

private:
    UserCall(std::string url, std::string source) : url_(std::move(url)), source_(std::move(source)) {}

    template <class T>
    void Send(WebRequestMethod method, const T& body, Callback onAnswer) const {
        NetworkManager::Instance->StartWebRequest(QueryUtil::AddQueries(url_, query_), method, body,
                                                  Settling(std::move(onAnswer)), headers_, source_, privacy_);
    }
    Callback Settling(Callback onAnswer) const;

    std::string url_;
    std::string source_;
    std::string wish_;
    QueryUtil::Pairs query_;
    NetworkManager::Headers headers_;
    Privacy privacy_ = Privacy::Open;
};

}
