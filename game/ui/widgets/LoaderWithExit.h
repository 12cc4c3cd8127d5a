#pragma once

#include <string>

namespace ui {

/// The loader of a screen that waits for its server. Above it stands a ‹: like the back key it leaves the screen. It is
/// there for as long as its owner keeps it, which is until the answer has come or the screen hides:
///
///     std::optional<LoaderWithExit> loader_;
class LoaderWithExit {
public:
    explicit LoaderWithExit(const std::string& message);
    /// An hourglass.
    LoaderWithExit();
    LoaderWithExit(const LoaderWithExit&) = delete;
    ~LoaderWithExit() { hide_(); }

private:
    void (*hide_)();
};

}
