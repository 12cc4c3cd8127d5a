#pragma once

namespace engine {

/// State of a running component that a copy of it doesn't take over: there it begins anew.
///
///     struct Playing { double since = 0; };
///     NotCopied<Playing> playing_;
template <class T>
struct NotCopied : T {
    NotCopied() = default;
    NotCopied(const NotCopied&) : T() {}
    NotCopied& operator=(const NotCopied&) = default;
};

}
