/*
 * Turns the words of the command line into Options with two tables, one of switches and one of
 * options that take a path. Parse walks the words once: a switch sets its flag, while another
 * known name takes the next word as its value, which Set stores and judges. After the walk Parse
 * settles which options go together, and lets those that keep files or choose a back end or a
 * scene turn play on. What it can't accept ends in std::invalid_argument, so the caller gets no
 * half-read Options.
 */
#include "apps/phone/Options.h"

#include <charconv>

const char* const Options::usage =
    R"(Tells a new player's first day: the lesson, quick play, a contest, the arena, events, a tournament, the story, the
leaderboard, quests, the battle pass, his profile and his champ. Days later he wins a chest and trades champs; a friend recruits one.
  --play             you play, in a window: swipe to hit, tap to run. The SMS is printed here
  --keep FOLDER      you play, and the phone's files stay there for the next time
  --backend FOLDER   you play against a running `backend`, which names this folder when it starts
  --match            straight into a match against a bot
  --level 1..3       the same, and how well the bot plays (2)
  --seed N           the same, and which match (1): a number repeats it
  --online           the back end matches two phones, which meet in a match, a tournament and on the market;
                     with --play in two windows
  --scene NAME       you try one of the developers' scenes: Harness, Trajectories, MannequinShop, Bracket, ChampDemo
  --pictures FOLDER  saves the screen: at each step of the story, else every second
  --sound FILE       records what is heard, as a WAV file
  --real-time        as long as it takes a player
  --log              also what the game logs
)";

namespace {

// An entry here is enough for Parse to know a switch; the usage text is kept separately.
constexpr std::pair<std::string_view, bool Options::*> switches[] = {{"--play", &Options::play},
                                                                     {"--match", &Options::match},
                                                                     {"--online", &Options::online},
                                                                     {"--real-time", &Options::realTime},
                                                                     {"--log", &Options::showLog}};

// TakesValue recognises these and Set stores them, so a new path needs no code of its own.
constexpr std::pair<std::string_view, std::string Options::*> paths[] = {{"--pictures", &Options::pictureFolder},
                                                                         {"--sound", &Options::soundFile},
                                                                         {"--keep", &Options::keepFolder},
                                                                         {"--scene", &Options::scene},
                                                                         {"--backend", &Options::backendFolder}};

bool ReadNumber(std::string_view text, auto& number) {
    auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    // The number must fill the whole text: "12x" leaves end before the x and is refused.
    return error == std::errc() && end == text.end();
}

auto PathNamed(std::string_view name) {
    return std::ranges::find(paths, name, [](auto& entry) { return entry.first; });
}

bool TakesValue(std::string_view name) {
    return name == "--seed" || name == "--level" || PathNamed(name) != std::end(paths);
}

bool Set(Options& options, std::string_view name, std::string_view value) {
    // A seed or a level implies a match, which is why the conflict message in Parse names both.
    options.match |= name == "--seed" || name == "--level";
    if (name == "--seed") return ReadNumber(value, options.seed);
    if (name == "--level") return ReadNumber(value, options.level) && options.level >= 1 && options.level <= 3;
    // Only a name that TakesValue has accepted may get here, as an unknown one would dereference
    // the end of the table.
    options.*PathNamed(name)->second = value;
    // In "--keep --play" the next option isn't taken for the folder: the value counts as missing.
    return !value.empty() && !value.starts_with("--");
}

}

Options Options::Parse(std::span<char*> words) {
    Options options;
    for (size_t i = 0; i < words.size(); ++i) {
        std::string_view word = words[i];
        auto known = std::ranges::find(switches, word, [](auto& entry) { return entry.first; });
        if (known != std::end(switches))
            options.*known->second = true;
        else if (!TakesValue(word))
            throw std::invalid_argument(fmt::format("There is no option \"{}\".", word));
        else if (++i == words.size() || !Set(options, word, words[i]))
            throw std::invalid_argument(fmt::format("{} has no value, or a wrong one.", word));
    }
    if (options.keepFolder.empty() && options.backendFolder.empty() && options.scene.empty()) return options;
    if (options.match || options.online)
        throw std::invalid_argument(
            "--keep, --backend and --scene don't go with --match, --level, --seed and --online.");
    // So --keep alone opens a window, as if --play had been given.
    options.play = true;
    return options;
}
