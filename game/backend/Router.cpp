/*
 * Turns a request into an answer. Begin looks for the first route that fits, Run checks the caller
 * and calls the handler, and Attempt makes answers of exceptions. When a handler returns a Later,
 * its work is done outside of Attempt, and Finish gets the answer in a second run through the
 * books.
 */
#include "game/backend/Router.h"

#include "engine/text/Query.h"
#include "game/backend/books/Books.h"

namespace backend {

namespace {

using Parts = std::vector<std::string>;

/// What stands in the pattern's braces; none when the path doesn't fit.
std::optional<OrderedMap<std::string, std::string>> Match(const Parts& pattern, const Parts& path) {
    // Only the last part decides this, so a "{name...}" belongs at the end of a pattern.
    bool takesRest = pattern.back().ends_with("...}");
    // The rest needs at least one part: "a/{b...}" fits "a/x" and "a/x/y", but not "a".
    if (takesRest ? path.size() < pattern.size() : path.size() != pattern.size()) return {};
    OrderedMap<std::string, std::string> values;
    for (size_t i = 0; i < pattern.size(); ++i) {
        std::string_view part = pattern[i];
        // Asked before the plain brace, which would fit as well. Of the 9 characters in
        // "{file...}" one goes in front and four behind, which leaves "file".
        if (part.ends_with("...}"))
            values[part.substr(1, part.size() - 5)] = DecodeQuery(Join(std::span(path).subspan(i), "/"));
        else if (part.starts_with('{'))
            values[part.substr(1, part.size() - 2)] = DecodeQuery(path[i]);
        else if (part != path[i])
            return {};
    }
    return values;
}

/// What it refuses, or fails at, becomes an answer.
template <class F>
auto Attempt(const std::string& what, F&& work) -> decltype(work()) {
    try {
        return TheBooks().Do(work);
    } catch (const Refusal& refusal) {
        return refusal.ToAnswer();
    } catch (...) {
        // A Refusal is a normal answer and isn't logged. Anything else is, and the caller learns
        // no more than a general 500.
        LogCaught(what);
        return Refusal::Failure().ToAnswer();
    }
}

}

void Router::Add(std::string method, std::string_view pattern, Handler handler) {
    // Begin takes the first fit, so a new route goes in front to win over older ones.
    routes_.insert(routes_.begin(), {std::move(method), Split(pattern, "/"), false, std::move(handler)});
}

void Router::AddOpen(std::string method, std::string_view pattern, Handler handler) {
    Add(std::move(method), pattern, std::move(handler));
    // Add has just put this route in front.
    routes_.front().isOpen = true;
}

WebResponse Router::Answer(const WebRequest& request) const {
    Outcome outcome = Begin(request);
    const Later* later = std::get_if<Later>(&outcome);
    if (!later) return std::get<WebResponse>(outcome);
    later->work();
    return Finish(*later);
}

WebResponse Router::Finish(const Later& later) { return Attempt("later answer", later.answer); }

Router::Outcome Router::Begin(const WebRequest& request) const {
    // Without a "?" find returns npos, and substr takes the whole url.
    std::string path = request.url.substr(0, request.url.find('?'));
    // The test counts as 0 or 1, so "/a/b" splits like "a/b". Match decodes only after this split,
    // so an encoded slash doesn't cut a part in two.
    Parts parts = Split(std::string_view(path).substr(path.starts_with('/')), "/");
    for (const Route& route : routes_) {
        if (route.method != request.method) continue;
        auto values = Match(route.pattern, parts);
        // A pattern without "{app}" gets appId_ as its default and passes. With another app's id
        // the search goes on to the next route.
        if (values && values->Get("app", appId_) == appId_) return Run(route, {request, std::move(*values)});
    }
    LogWarning("The back end has no answer for {:.20} {:.200}", request.method, path);
    return Refusal{404, "not_found", "There is no such call."}.ToAnswer();
}

Router::Outcome Router::Run(const Route& route, Call call) const {
    return Attempt(route.method + " " + Join(route.pattern, "/"), [&] {
        if (!route.isOpen) call.session = authenticate(call.Token());
        const std::string* user = call.path.Find("user");
        // Nobody is signed in on an open route, so a pattern with "{user}" is refused there
        // whatever the id.
        if (user && (route.isOpen || *user != call.session.userId))
            throw Refusal{403, "other_user", "A user may only ask about himself."};
        return route.handler(call);
    });
}

}
