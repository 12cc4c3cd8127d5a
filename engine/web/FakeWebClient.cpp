/*
 * Answers web requests from scripted lines or local files. Send records the request and, unless a
 * hold applies, works out the response at once, but only queues its delivery. A callback in each
 * frame's network phase empties that queue and finishes the calls. Held calls wait for Release or
 * for the client's end.
 */
#include "engine/web/FakeWebClient.h"

#include <fstream>
#include <iterator>
#include <utility>

#include "engine/app/App.h"
#include "engine/device/Device.h"
#include "engine/web/IncomingFile.h"
#include "engine/web/LocalFile.h"

namespace engine {

class FakeWebClient::Call : public WebCall, public std::enable_shared_from_this<Call> {
public:
    Call(WebRequest request, WebAnswer onAnswer, std::weak_ptr<Answers> answers)
        : WebCall(std::move(onAnswer)), request(std::move(request)), answers_(std::move(answers)) {}

    void Abort() override { Answer({.error = "Aborted"}); }

    void Answer(WebResponse answer) {
        // The first answer counts: a held call that was aborted stays in waiting_, and what
        // Release gives it later is ignored.
        if (std::exchange(answered_, true)) return;
        if (answer.IsSuccess() && !request.saveTo.empty()) answer = Save(std::move(answer));
        // The queued function keeps the call alive until its turn. The pointer to the queue is
        // weak because the queue owns such functions, and a strong one would close a cycle.
        if (auto answers = answers_.lock())
            answers->push_back([self = shared_from_this(), answer = std::move(answer)] { self->Finish(answer); });
    }

    const WebRequest request;

private:
    WebResponse Save(WebResponse answer) const {
        IncomingFile file(request.saveTo);
        file.Write(answer.body);
        if (auto failure = file.Complete(request.checkFile); !failure.empty()) return {.error = failure};
        answer.body.clear();
        return answer;
    }

    std::weak_ptr<Answers> answers_; // belong to the app
    bool answered_ = false;
};

// Finds the pieces between stars one after the other, with any text around them. For "a*c" on
// "xabcx", "a" is found and "bcx" remains, in which "c" is found. An empty pattern matches
// everything. After the last piece star + 1 wraps to 0, so nothing more is removed.
static bool Matches(std::string_view url, std::string_view pattern) {
    for (size_t star = 0; star != std::string_view::npos; pattern.remove_prefix(std::min(star + 1, pattern.size()))) {
        star = pattern.find('*');
        auto piece = pattern.substr(0, star);
        size_t found = url.find(piece);
        if (found == std::string_view::npos) return false;
        url.remove_prefix(found + piece.size());
    }
    return true;
}

FakeWebClient::FakeWebClient() : answers_(std::make_shared<Answers>()) {
    // The callback shares the queue, so answers queued by the destructor can still be delivered.
    App::Current().EachFrame(Phase::Network, [answers = answers_] {
        // Emptied before the answers run: a request sent by one of them goes into the new list and
        // waits for the next turn.
        for (auto& answer : std::exchange(*answers, {})) Guarded("web answer", answer);
    });
}

FakeWebClient::~FakeWebClient() {
    for (auto& call : waiting_) call->Answer({.error = "The web client was closed"});
}

void FakeWebClient::On(std::string method, std::string url, WebResponse answer) {
    On(std::move(method), std::move(url), [answer = std::move(answer)](const WebRequest&) { return answer; });
}

void FakeWebClient::On(std::string method, std::string url, Script script) {
    lines_.push_back({std::move(method), std::move(url), std::move(script)});
}

void FakeWebClient::Release() {
    // The hold ends first, so requests that a script sends while the waiting calls are answered
    // are not held.
    held_.reset();
    for (auto& call : std::exchange(waiting_, {})) call->Answer(Answer(call->request));
}

// With 5 requests recorded and 3 counted before, this gives 2 and remembers 5.
size_t FakeWebClient::CountNew() { return requests.size() - std::exchange(counted_, requests.size()); }

std::shared_ptr<WebCall> FakeWebClient::Send(WebRequest request, WebAnswer onAnswer) {
    requests.push_back(request);
    auto call = std::make_shared<Call>(std::move(request), std::move(onAnswer), answers_);
    bool isHeld = held_ && Matches(call->request.url, *held_);
    isHeld ? waiting_.push_back(call) : call->Answer(Answer(call->request));
    return call;
}

WebResponse FakeWebClient::Answer(const WebRequest& request) const {
    // Backwards, so that a later line overrides an earlier one.
    for (auto line = lines_.rbegin(); line != lines_.rend(); ++line)
        if ((line->method.empty() || line->method == request.method) && Matches(request.url, line->url))
            return line->script(request);
    if (IsWebAddress(request.url)) return {.error = "No scripted answer for " + request.method + " " + request.url};
    // An unknown name gives an empty path, which fails to open and ends as a 404.
    std::ifstream file(FindLocalFile(request.url, Device::Current->packaged), std::ios::binary);
    if (!file) return {.status = 404};
    return {.status = 200, .body = {std::istreambuf_iterator<char>(file), {}}};
}

}
