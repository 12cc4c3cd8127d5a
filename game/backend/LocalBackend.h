#pragma once

#include "game/backend/Backend.h"

namespace backend {

/// A back end with an app of its own, for a program or test that runs it beside its phones and steps them all.
///
///     LocalBackend server(folder);
///     phone([&] { server.Connect(); });              // before its first scene
///     phone.Step(frame), server.Step(frame);         // real calls need real milliseconds, too
///     Type(server.sms.back().code);
class LocalBackend {
public:
    /// Its clock begins where the current app's stands, if there is one.
    explicit LocalBackend(std::string home, Backend::Settings settings = {}, std::string content = "content");
    ~LocalBackend();

    /// Points the current app, a phone, at this back end: see `UseBackend`.
    void Connect() const;
    /// Answers what has come, and moves its clock.
    void Step(double seconds) { app_->Step(seconds); }

    /// Gone without a word, until it comes back on the same port with what it has stored, and the same rules.
    void Kill();
    void Restart();

    /// For a change of its rules or services: `server([](Backend& b) { b.GetRules().inviteOnly = true; })`. What it
    /// changes in the books is committed; references to records end with it.
    template <class F>
    decltype(auto) operator()(F&& work) {
        return (*app_)([&]() -> decltype(auto) {
            Committed committed;
            return work(backend_.value());
        });
    }
    /// Through which a phone in another process finds it.
    const std::string& DataFolder() const { return dataFolder_; }
    App& GetApp() { return *app_; }

    /// Every message that it has sent.
    std::vector<Sms> sms;

private:
    struct Committed {
        ~Committed() {
            Guarded("back end", [] { TheBooks().Commit(); });
        }
    };

    void Start(const App* timeKeeper);

    std::string home_, content_, dataFolder_;
    Backend::Settings settings_;
    std::unique_ptr<App> app_;
    std::optional<Backend> backend_;
};

}
