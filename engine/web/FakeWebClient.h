#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/web/WebClient.h"

namespace engine {

/// A network whose answers come from a script, at the earliest in the next frame's network turn. What no line of the
/// script covers fails as without a network; files of the device and of the app are still read.
class FakeWebClient : public WebClient {
public:
    using Script = std::function<WebResponse(const WebRequest&)>;

    FakeWebClient();
    ~FakeWebClient() override;

    /// Answers requests of this method (empty: any) whose address contains `url`, in which * stands for any text.
    /// The line added last counts.
    void On(std::string method, std::string url, WebResponse answer);
    void On(std::string method, std::string url, Script script);

    /// While held, requests stay under way: all, or those whose address contains `url`.
    void Hold(std::string url = "") { held_ = std::move(url); }
    void Release();

    std::vector<WebRequest> requests; // all, in the order of sending
    /// How many were sent since the last call; asked after each step, the number of the frame.
    size_t CountNew();

    std::shared_ptr<WebCall> Send(WebRequest request, WebAnswer onAnswer = {}) override;

private:
    class Call;
    using Answers = std::vector<std::function<void()>>;
    struct Line {
        std::string method;
        std::string url;
        Script script;
    };
    WebResponse Answer(const WebRequest& request) const;

    std::shared_ptr<Answers> answers_;
    std::vector<Line> lines_;
    std::vector<std::shared_ptr<Call>> waiting_;
    size_t counted_ = 0;
    std::optional<std::string> held_;
};

}
