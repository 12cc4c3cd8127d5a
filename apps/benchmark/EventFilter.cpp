/*
 * Times one call of FilterValidGameEvents over 500 events, each with a rule in JSON and a lock.
 * The player's data is saved first, for the rules to be judged against. The app runs with a
 * temporary folder as its home, which is removed once the app is gone.
 */
#include "apps/benchmark/EventFilter.h"

#include <chrono>
#include <filesystem>

#include "engine/app/App.h"
#include "engine/device/Device.h"
#include "game/api/AppModule.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"

using namespace gameContent;

namespace {

constexpr int Events = 500;

/// Four in five are open to the player.
std::shared_ptr<BattleEvent> MakeEvent(int id) {
    auto event = std::make_shared<BattleEvent>();
    event->id = id;
    // Indexing without assigning is enough to insert an entry with default data for this game.
    event->gameIdToGameDataMap[api::AppModule::GetGameId()];
    // Doubled braces are fmt's way to write a single one, so the lone {} takes the threshold for
    // the wallet. It goes through 0, 4, 8, 12 and 16; a wallet of 12.50 reaches all but the last,
    // which leaves 400 of the 500 events.
    event->jsonLogicFilters = fmt::format(R"({{"and": [{{">=": [{{"var": "wallet"}}, {}]}},
        {{">=": [{{"var": "appAndroidVersion"}}, "1.2.0"]}}, {{"<": [{{"var": "trueSkills"}}, 30]}},
        {{"or": [{{"==": [{{"var": "countryCode"}}, "US"]}}, {{">": [{{"var": "dsi"}}, 7]}}]}}]}})",
                                          id % 5 * 4);
    event->unlockLogic = R"([{">=": [{"var": "minXpLevel"}, 5]}, {"GearLock": {">=": [{"var": "RARE"}, 4]}}])";
    return event;
}

void Measure() {
    SceneObject::Make()->Add<GameConfigManager>();
    // Compared as plain text, "1.10.0" comes before "1.2.0", so the rule on the version holds only
    // if its parts are compared as numbers. dsi is below 7, and the country satisfies that "or".
    // There is no trueSkills here, so that part of the rule meets a missing value.
    ReaderWriter::SaveData(Constant::USER_JSON_LOGIC, R"({"wallet": 12.50, "depositWinAmount": 10, "userId": "42",
        "currency": "USD", "userRole": "REGULAR", "countryCode": "US", "dsi": 3.5, "appAndroidVersion": "1.10.0"})");
    StaticDataUseCase& data = *StaticDataUseCase::Instance();
    // Made before the clock starts, so that building the events isn't measured.
    for (int id = 0; id < Events; ++id) data.BattleEvents.push_back(MakeEvent(id));

    auto before = std::chrono::steady_clock::now();
    size_t passed = data.FilterValidGameEvents().size();
    std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - before;
    fmt::print("{:8.2f} ms  filtering {} events with rules, of which {} pass and get their locks\n", time.count(),
               Events, passed);
}

}

void MeasureEventFilter() {
    // mkdtemp overwrites the six X in place, so it needs this writable buffer, and home then holds
    // the folder's real name.
    std::string home = std::filesystem::temp_directory_path() / "darize-XXXXXX";
    if (!mkdtemp(home.data())) throw std::runtime_error("There is no room for the phone's files.");
    {
        // In a block of its own, so that the app is destroyed before its home is deleted.
        App phone;
        phone([&] {
            Device::Current->packaged = "content";
            Device::Current->home = home;
            Measure();
        });
    }
    std::filesystem::remove_all(home);
}
