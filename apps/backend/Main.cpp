// The game's servers on this machine: accounts, content, matchmaking and the real-time channel.

#include <csignal>
#include <cstdlib>

#include "engine/app/SystemClock.h"
#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "engine/text/Parse.h"
#include "game/backend/Backend.h"
#include "game/backend/games/Referee.h"
#include "game/backend/store/StandInReceipts.h"
#include "game/backend/store/StorePurchases.h"

using namespace engine;

namespace {

// The defaults in brackets are plain text. Those in force stand in ReadOptions and, for
// --match-server, in backend::Rules, so a change there has to be repeated here.
constexpr const char* Usage = R"(backend [options]
  --folder FOLDER      its keys and state (build/backend)
  --port N             8443; 0 takes any free one
  --address IP         where it listens (127.0.0.1)
  --host NAME          by which phones find it: also an IP address (localhost)
  --per-address N      connections that one address may have (500)
  --content FOLDER     what it serves (content)
  --match-server HOST  where phones meet for a match (127.0.0.1)
  --store NAME         who vouches for app-store receipts (none); "stand-in" believes made-up ones
  --ads NAME           who vouches for watched videos (none); "stand-in" believes what phones say
  --traders NAME       who is on the market beside the players (none); "stand-in" simulates sellers and buyers
)";

// The type that a signal handler may write to while other code reads it. Serve's handler sets it
// and its frame callback looks at it.
volatile std::sig_atomic_t stopped = 0;

using Options = std::map<std::string, std::string>;

// Takes the words in pairs of name and value. The map of defaults is also the list of known names,
// so a new option needs an entry here. Gives nothing if a name is unknown, a value is missing or a
// value is out of range; if a name comes twice, the later value counts.
std::optional<Options> ReadOptions(std::span<char*> words) {
    Options options{{"--folder", "build/backend"}, {"--port", "8443"},
                    {"--address", "127.0.0.1"},    {"--host", "localhost"},
                    {"--content", "content"},      {"--per-address", "500"},
                    {"--store", "none"},           {"--ads", "none"},
                    {"--traders", "none"},         {"--match-server", backend::Rules().matchServer}};
    for (size_t i = 0; i < words.size(); i += 2) {
        // With an odd number of words the last name has no value: for three words, i is 2 and i +
        // 1 equals the size. This has to be asked before the next line reads words[i + 1].
        if (!options.contains(words[i]) || i + 1 == words.size()) return {};
        options[words[i]] = words[i + 1];
    }
    // Text that is no number becomes UINT32_MAX and so fails the same test as 65536 does. 0
    // passes, as it asks for any free port.
    if (Parse<uint32_t>(options["--port"]).value_or(UINT32_MAX) > UINT16_MAX) return {};
    if (Parse<uint32_t>(options["--per-address"]).value_or(0) == 0) return {};
    for (const char* outside : {"--store", "--ads", "--traders"})
        if (options[outside] != "none" && options[outside] != "stand-in") return {};
    return options;
}

// Flushes after the line, because output into a pipe or file is otherwise held back until a buffer
// is full.
void Say(const std::string& line) {
    std::puts(line.c_str());
    std::fflush(stdout);
}

void Tell(const backend::Sms& sms) { Say(sms.ToText()); }

// Expects options that ReadOptions has let through: the results of Parse are dereferenced unasked,
// and the cast of the port relies on its range having been tested. The server is a local, so it
// lives until Run returns.
void Serve(App& app, const Options& options) {
    Device::Current->home = options.at("--folder");
    Device::Current->packaged = options.at("--content");
    backend::Backend server({.address = options.at("--address"),
                             .host = options.at("--host"),
                             .port = static_cast<uint16_t>(*Parse<uint32_t>(options.at("--port"))),
                             .mostFromAddress = *Parse<uint32_t>(options.at("--per-address")),
                             .rules = {.asksForUserName = true,
                                       .believesVideos = options.at("--ads") == "stand-in",
                                       .hasTraders = options.at("--traders") == "stand-in",
                                       .matchServer = options.at("--match-server")},
                             .sendSms = Tell});
    if (options.at("--store") == "stand-in")
        server.Get<backend::StorePurchases>().CheckReceiptsWith(std::make_unique<backend::StandInReceipts>());
    server.Get<backend::Referee>().address = options.at("--match-server");
    Say(fmt::format("The back end answers at {}. Phones find it through {}", server.Url(), Data().Path()));

    std::signal(SIGPIPE, SIG_IGN); // whoever reads the output may go
    // Little is allowed inside a signal handler, so it sets the flag and leaves the quitting to
    // the next frame's callback.
    for (int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { stopped = 1; });
    FollowSystemClock(); // so that tokens and codes run out in time
    app.EachFrame(Phase::Input, [&] {
        if (stopped) app.Quit();
    });
    app.Run(200);
}

}

// Exits with 0 after --help, 2 for options that can't be read and 1 when an exception ends Serve.
// --help counts only as the sole word; beside others it is an unknown option.
int main(int count, char** words) {
    if (count == 2 && words[1] == std::string_view("--help")) {
        fmt::print("{}", Usage);
        return 0;
    }
    std::optional<Options> options = ReadOptions({words + 1, words + count});
    if (!options) {
        std::fputs(Usage, stderr);
        return 2;
    }
    App app;
    try {
        app([&] { Serve(app, *options); });
    } catch (const std::exception& error) {
        fmt::print(stderr, "The back end can't start: {}\n", error.what());
        return 1;
    }
}
