#pragma once

#include <functional>
#include <string>

#include "apps/phone/Folder.h"
#include "apps/phone/HostShell.h"
#include "engine/app/App.h"

/// A phone on which the app has just been opened. With a `match` it goes straight there and a player touches its
/// screen; only then does the same seed always give the same match against a bot.
class Phone {
public:
    struct Setup {
        uint64_t seed = 1;
        bool showLog = false;
        /// Tells the match as text.
        bool tells = true;
        /// Nobody touches the screen but who runs the program.
        bool byHand = false;
        /// Called on the phone when its data is there.
        std::function<gameInteraction::MatchInfo()> match;

        /// A scene for developers, without the app around it.
        std::string scene;
        /// The files of an earlier run, which are kept. Empty: the phone was never used.
        std::string home;
        /// For the whole app: called on the phone, and points it at its back end.
        std::function<void()> connect;
    };

    explicit Phone(const Setup& setup);

    bool Done() const { return app_.Quitting(); }
    bool Failed() const { return host_ && host_->failed; }
    void Step(double seconds) {
        if (!Done()) app_.Step(seconds);
    }
    engine::App& GetApp() { return app_; }
    std::string Title() const { return host_ ? "Darize: " + host_->match.myInfo->userName : "Darize"; }

private:
    void OpenApp(const Setup& setup);
    void OpenMatch(const Setup& setup);
    void OpenScene(const Setup& setup);

    Folder home_;
    engine::App app_;
    engine::Ref<HostShell> host_;
};
