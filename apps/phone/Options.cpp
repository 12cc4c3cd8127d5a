#include "apps/phone/Options.h"

#include <charconv>

const char* const Options::usage = R"(Plays a match against a bot and tells it point by point.
  --play             you play, in a window: swipe to hit, tap to run
  --level 1..3       how well the bot plays (2)
  --online           two phones play each other through a match server, over UDP; with --play in two windows
  --seed N           another match (1); the same number repeats a match against a bot, but not an online one
  --pictures FOLDER  saves a picture of the screen every second
  --real-time        as long as a match takes
  --log              also what the game logs
)";

namespace {

constexpr std::pair<std::string_view, bool Options::*> switches[] = {{"--play", &Options::play},
                                                                     {"--online", &Options::online},
                                                                     {"--real-time", &Options::realTime},
                                                                     {"--log", &Options::showLog}};

bool ReadNumber(std::string_view text, auto& number) {
    auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end();
}

bool Set(Options& options, std::string_view name, std::string_view value) {
    if (name == "--seed") return ReadNumber(value, options.seed);
    if (name == "--level") return ReadNumber(value, options.level) && options.level >= 1 && options.level <= 3;
    if (name != "--pictures") return false;
    options.pictureFolder = value;
    return !value.empty() && !value.starts_with("--");
}

}

std::optional<Options> Options::Parse(std::span<char*> words) {
    Options options;
    for (size_t i = 0; i < words.size(); ++i) {
        std::string_view word = words[i];
        auto known = std::ranges::find(switches, word, [](auto& entry) { return entry.first; });
        if (known != std::end(switches))
            options.*known->second = true;
        else if (++i == words.size() || !Set(options, word, words[i]))
            return {};
    }
    return options;
}
