/*
 * Brings embedded games onto the device and onto the screen, by two routes. To open a game,
 * InitGame queues it, Open fetches its catalogue and OpenScene loads the scene; loadingCatalog and
 * loadingScene keep each of these steps to one at a time, and each step looks at its queue again
 * when it ends. To download a game, Download fetches the catalogue and then the content key by
 * key, without a queue. Both routes share FetchCatalog with its set of loaded catalogues, and both
 * tell their outcome through Report.
 */
#include "game/common/gameInteraction/GameLoader.h"

#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/input/Screen.h"
#include "engine/routine/Routines.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/text/Strings.h"
#include "engine/web/WebClient.h"
#include "game/common/content/ContentAssetLoader.h"
#include "game/common/threading/TimeUtils.h"

namespace gameInteraction {

namespace {

constexpr double ProgressInterval = 0.5;

/// Empties the queue and answers its last entry; the others are cancelled.
template <class T, class F>
std::optional<T> TakeNewest(std::deque<T>& queue, F cancel) {
    // Works from the oldest on: with A, B and C queued, A and B are cancelled in that order and C
    // is returned.
    while (!queue.empty()) {
        T taken = std::move(queue.front());
        queue.pop_front();
        if (queue.empty()) return taken;
        cancel(taken);
    }
    return std::nullopt;
}

// The clock can be set back between the two readings; without the clamp, a difference of -5 would
// turn into 4294967291 in the cast.
uint32_t MillisSince(int64_t start) {
    return static_cast<uint32_t>(std::max<int64_t>(TimeUtils::CurrentTimeMillis() - start, 0));
}

std::string FailureText(std::string_view what, const std::string& error) {
    return fmt::format("{} fail::exception:{}::result:null::status: Failed", what, error.empty() ? "null" : error);
}

// Keeps just the file name: "x/y/cat.json" becomes "/Android/cat.json" under the packaged path.
std::string LocalCatalog(const std::string& assetLocation) {
    return Packaged().Path() + "/Android/" + Split(assetLocation, "/").back();
}

}

void GameLoader::Report(const Message& message) {
    // Without a listener a message is dropped, not kept for later.
    if (!pellmarGameStateListener) return;
    Guarded("game state listener", [&] { pellmarGameStateListener->OnGameStateUpdated(message); });
}

// ---- opening

void GameLoader::InitGame(const PellmarGameData& gameData) {
    CustomLogger::Log("Game Interaction", "InitGame:: " + WriteJson(gameData));
    catalogToLoadQ.push_back(gameData);
    LoadCatalog();
}

// Returns at once while a catalogue is being fetched, so requests pile up in the queue; Open calls
// this again when it is done, and the newest of them wins.
void GameLoader::LoadCatalog() {
    if (loadingCatalog) return;
    auto newest = TakeNewest(catalogToLoadQ, [this](const PellmarGameData& gameData) {
        Report(PellmarGameState::LoadingCancelled(gameData.sceneAddress));
    });
    if (newest) StartPersistent(Open(*newest));
}

// Takes its data by value, because the routine goes on after the caller's reference may be gone.
Routine GameLoader::Open(PellmarGameData gameData) {
    IsSceneLoading = true;
    loadingCatalog = true;
    std::string error = co_await FetchCatalog(gameData.assetLocation);
    // Must be cleared before the LoadCatalog call at the end, which would otherwise return at once
    // and leave the queue waiting.
    loadingCatalog = false;
    if (error.empty()) {
        sceneToLoadQ.push_back(gameData.sceneAddress);
        LoadScene();
    } else {
        IsSceneLoading = false;
        Report(PellmarGameState::LoadingFailed(gameData.sceneAddress));
    }
    LoadCatalog();
}

void GameLoader::LoadScene() {
    if (loadingScene) return;
    auto newest =
        TakeNewest(sceneToLoadQ, [this](const Text& address) { Report(PellmarGameState::LoadingCancelled(address)); });
    if (newest) StartPersistent(OpenScene(*newest));
}

Routine GameLoader::OpenScene(Text sceneAddress) {
    // Set before the first wait, so that a LoadScene call in the meantime leaves its address in
    // the queue.
    loadingScene = true;
    IsSceneLoading = true;
    Screen::Current->orientation = Orientation::Portrait;
    auto scene = Content::LoadScene(sceneAddress);
    co_await scene;
    loadingScene = false;
    IsSceneLoading = false;
    if (scene->Succeeded()) {
        Report(PellmarGameState::Loaded(sceneAddress));
    } else {
        CustomLogger::LogError("Content", "Scene loading failed " + sceneAddress);
        Report(PellmarGameState::LoadingFailed(sceneAddress));
    }
    // Runs after success and failure alike, to pick up a scene that was queued during the load.
    LoadScene();
}

// ---- downloading

void GameLoader::DownloadGame(const PellmarGameData& gameData) {
    CustomLogger::Log("Game Interaction", "DownloadGame:: " + WriteJson(gameData));
    StartPersistent(Download(gameData));
}

// Runs its stages one after another and stops at the first that fails. Nothing holds back a second
// call, so several downloads can run side by side.
Routine GameLoader::Download(PellmarGameData gameData) {
    int64_t start = TimeUtils::CurrentTimeMillis();
    std::string error = co_await FetchCatalog(gameData.assetLocation);
    if (!error.empty()) {
        Report(PellmarGameState::DownloadFailed(gameData, FailureText("Catlog download", error)));
        co_return;
    }
    // The same start goes to each stage, so the reported times count from the beginning of the
    // whole download, catalogue included.
    bool arrived = co_await FetchContent(gameData.sceneAddress, gameData, &PellmarGameState::DownloadProgress, start);
    if (!arrived) co_return;
    CustomLogger::Log("Game Interaction] DownloadGame: Download complete for " + gameData.sceneAddress);
    // Missing labels count as an empty list, which leads straight to the completion message.
    for (const std::string& label : gameData.addressableLabels.value_or(std::vector<std::string>())) {
        arrived = co_await FetchContent(label, gameData, &PellmarGameState::DownloadExtraProgress, start);
        if (!arrived) co_return;
    }
    Report(PellmarGameState::DownloadComplete(gameData, MillisSince(start)));
}

// Reports its own failure, so a caller that gets false just has to stop.
Task<bool> GameLoader::FetchContent(std::string key, PellmarGameData gameData, ProgressMessage message, int64_t start) {
    auto download = Content::Download(key);
    // Runs beside the download rather than being awaited, so that progress is told while the wait
    // below goes on.
    StartPersistent(ReportProgress(download, gameData, message));
    co_await download;
    if (download->Succeeded()) {
        Report(message(gameData, download->Progress(), MillisSince(start)));
        co_return true;
    }
    CustomLogger::LogError("Content", "Game Interaction] DownloadGame: Download failed for " + gameData.sceneAddress);
    Report(PellmarGameState::DownloadFailed(gameData, FailureText("content predownload", download->Error())));
    co_return false;
}

// Reports at once and then every half second until the download is done. The duration is sent as 0
// here; FetchContent sends the measured time with its last progress message.
Routine GameLoader::ReportProgress(std::shared_ptr<Operation> download, PellmarGameData gameData,
                                   ProgressMessage message) {
    while (!download->Done()) {
        Report(message(gameData, download->Progress(), 0));
        co_await Seconds(ProgressInterval);
    }
}

// ---- catalogues

Task<std::string> GameLoader::FetchCatalog(std::string assetLocation) {
    // Just catalogues that loaded are remembered, so a failed one is tried again at the next
    // request.
    if (loadedCatlogs.contains(assetLocation)) co_return "";
    CustomLogger::Log("Loading catalog " + assetLocation);
    // The location is awaited first because finding it also sets the load path, which has to be in
    // place before the catalogue starts to load.
    auto catalog = Content::LoadCatalogue(co_await GetCatalogLocation(assetLocation));
    co_await catalog;
    if (!catalog->Succeeded()) {
        CustomLogger::LogError("Content", "[Game Interaction] Catalog loading status failed");
        co_return catalog->Error();
    }
    CustomLogger::Log("Content", "Catalog " + assetLocation + " loaded");
    loadedCatlogs.insert(assetLocation);
    co_return "";
}

Task<std::string> GameLoader::GetCatalogLocation(std::string assetLocation) {
    if (co_await IsALocalCatalog(assetLocation)) {
        ContentAssetLoader::SetLoadPath(Packaged().Path());
        co_return LocalCatalog(assetLocation);
    }
    auto segments = Split(assetLocation, "/");
    // Drops the last two segments: "base/v1/Android/cat.json" gives "base/v1". The minimum keeps
    // the size from wrapping below zero; a location of one segment gives an empty path.
    segments.resize(segments.size() - std::min<size_t>(segments.size(), 2));
    ContentAssetLoader::SetLoadPath(Join(segments, "/"));
    co_return assetLocation;
}

// Finds out by requesting the packaged copy: a status of 404 means it isn't there, 200 means it
// is.
Task<bool> GameLoader::IsALocalCatalog(std::string assetLocation) {
    CustomLogger::Log("GameLoader", "IsALocalCatalog::assetLocation " + assetLocation);
    auto request = Web().Send({.url = LocalCatalog(assetLocation)});
    co_await Until([request] { return request->IsDone(); });
    co_return request->Response().status < 400;
}

}
