#pragma once

#include <variant>

#include "game/backend/Call.h"

namespace backend {

/// The second half of a call whose work would hold up everybody else.
struct Later {
    /// Runs beside the main thread, and may use nothing of the app.
    std::function<void()> work;
    /// Answers then, as a piece of work of its own.
    std::function<WebResponse()> answer;
};

/// Finds the route of a request, and lets only those through who may use it.
///
/// In a pattern "{name}" stands for one part of the path, and "{name...}" for all the rest. "{app}" must be this app,
/// and "{user}" the caller himself.
///
///     routes.Add("GET", "wallet/users/{user}/walletSummary", [this](const Call& call) { return Reply(...); });
class Router {
public:
    using Outcome = std::variant<WebResponse, Later>;
    using Handler = std::function<Outcome(const Call&)>;

    explicit Router(std::string appId) : appId_(std::move(appId)) {}

    /// For signed-in users. Of two routes that fit, the later one answers.
    void Add(std::string method, std::string_view pattern, Handler handler);
    /// For anybody.
    void AddOpen(std::string method, std::string_view pattern, Handler handler);

    Outcome Begin(const WebRequest& request) const;
    static WebResponse Finish(const Later& later);
    /// Both, and what lies between them, inside the call.
    WebResponse Answer(const WebRequest& request) const;

    /// Whose access token this is; throws a `Refusal` when it is nobody's.
    std::function<Session(const std::string& token)> authenticate;

private:
    struct Route {
        std::string method;
        std::vector<std::string> pattern;
        bool isOpen = false;
        Handler handler;
    };

    Outcome Run(const Route& route, Call call) const;

    std::string appId_;
    std::vector<Route> routes_;
};

}
