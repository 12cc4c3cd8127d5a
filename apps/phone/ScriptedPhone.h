#pragma once

#include "apps/phone/Options.h"
#include "apps/phone/Phone.h"
#include "apps/phone/Servers.h"
#include "engine/script/Hand.h"
#include "engine/speaker/Recording.h"

namespace engine {
class ScrollView;
}

/// A phone that was never used, beside a back end of its own, in the hand of a script. Both clocks run as fast as they
/// can, but by the wall clock while the phone waits for an answer: else time-outs would fire and tokens expire.
class ScriptedPhone : public engine::Hand {
public:
    explicit ScriptedPhone(Options options = {}, bool tells = true);

    /// Opens the app, runs the script inside it, and closes it. The files stay for the next time.
    void Use(const std::function<void()>& script, int phone = 0);
    /// The same with a second phone beside it. The script is inside neither: the hand is on the one that it enters.
    void UseTwo(const std::function<void(engine::App& first, engine::App& second)>& script);
    /// Of the first phone (0) or the second, for whoever opens it.
    Phone::Setup SetupOf(int phone, bool byHand = false);
    /// Saves the screen, if pictures are asked for, once it has come to rest.
    void Picture(std::string_view name, double rest = 0.5);
    /// Lets so much time pass, and then all calls come back.
    void Rest(double seconds);
    /// In long frames, until the back end's clock next stands so many seconds into one of these periods.
    void PassTimeUntil(int period, int seconds);

    /// Drags its content up by so many units, or down, and lets go without a swing.
    void Scroll(const engine::ScrollView& view, float units);
    /// Until this text is in the upper half of its list, or the list ends.
    void ScrollTo(const std::string& text);
    /// The same for a text further down in a long list, which makes its rows when they come into view.
    void ScrollTo(const engine::ScrollView& list, const std::string& text);

    std::string Home(int phone = 0) const { return fmt::format("{}/phone{}", folder_.Path(), phone); }
    Servers& Server() { return server_; }
    /// What this thread has worked. On a busy machine the wall clock would also count the work of others.
    static double ThreadMilliseconds();
    /// So many milliseconds of that time took the phone's last frame, without painting.
    double LastFrameCost() const { return lastFrameCost_; }
    /// The same of the longest one that this script runs.
    double LongestFrameOf(const std::function<void()>& script);
    /// Frames keep to the wall clock, as they do on a real phone.
    bool realTime;
    /// They get their lesson and their first steps, as everybody does outside of scripts.
    bool guidesNewPlayers = false;
    /// What they are shown after the lesson: names with commas, or nothing for all that ship.
    std::string hints;

protected:
    double Step() override;

private:
    Options options_;
    bool tells_;
    int pictures_ = 0;
    double lastFrameCost_ = 0, longestFrame_ = 0;
    bool isPassingTime_ = false;
    std::optional<engine::Recording> recording_;
    std::vector<engine::App*> open_;
    Folder folder_;
    Servers server_;
};
