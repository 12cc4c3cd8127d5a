#pragma once

#include <functional>
#include <string>

#include "apps/phone/HostShell.h"
#include "engine/app/App.h"

/// A phone that was never used, with the match scene open and a player who touches its screen. The same seed always
/// gives the same match against a bot.
class Phone {
public:
    struct Setup {
        uint64_t seed = 1;
        bool showLog = false;
        /// Where the player's champ stands in the collection that ships, and the opponent's.
        size_t champ = 0, opponentChamp = 1;
        /// Tells the match as text.
        bool tells = true;
        /// Nobody touches the screen but who runs the program.
        bool byHand = false;
        /// Called on the phone when its data is there.
        std::function<gameInteraction::MatchInfo()> match;
    };

    explicit Phone(const Setup& setup);

    bool Done() const { return app_.Quitting(); }
    bool Failed() const { return host_->failed; }
    void Step(double seconds) {
        if (!Done()) app_.Step(seconds);
    }
    engine::App& GetApp() { return app_; }
    std::string Title() const { return "Darize: " + host_->match.myInfo->userName; }

private:
    struct Folder {
        Folder();
        ~Folder();
        std::string path;
    };

    Folder home_;
    engine::App app_;
    engine::Ref<HostShell> host_;
};
